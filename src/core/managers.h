#pragma once

#include "core/prelude.h"

// What the rules of the game speak to most, while a game runs.
namespace murkwell {

class GameConfigData;
class GameEvents;
class GameManager;
class GridManager;
class ItemManager;
class MurkwellDialogueRunner;
class MurkwellInputManager;
class PlayerAbilityManager;
class QuestManager;
class SaveData;
class SerializableGrid;
class SettingsSaveData;
class TimeController;
class UIController;

SaveData& Record(); // of the game that runs
SettingsSaveData& Settings();
GridManager& Grids();
MurkwellInputManager& Input();
GameManager& Game();
TimeController& Clock();
GameConfigData& Config();
SerializableGrid& Hold();
MurkwellDialogueRunner& Runner();
ItemManager& Items();
GameEvents& Events();
PlayerAbilityManager& Abilities();
QuestManager& Quests();
UIController& Screens();

} // namespace murkwell
