/*
 * Gives the rest of the game short names for the managers and records. The calls go through
 * Game(), which follows GameManager::Instance, except Events(), which has an instance of its own.
 * Nothing is cached, so a manager that is replaced is picked up by the next call.
 */
#include "core/managers.h"

#include "abilities/player_ability_manager.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "hold/grid_manager.h"
#include "input/murkwell_input_manager.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "settings/settings_save_data.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/quest_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {

// The record is dereferenced unchecked, and it is empty until one is loaded or made, so call this
// only once a game has its save.
SaveData& Record() { return *Game().SaveData(); }
SettingsSaveData& Settings() { return *Game().SettingsSaveData(); }
GridManager& Grids() { return *Game().GridManager; }
MurkwellInputManager& Input() { return *Game().Input; }
GameManager& Game() { return *GameManager::Instance; }
TimeController& Clock() { return *Game().Time; }
GameConfigData& Config() { return *Game().GameConfigData; }
SerializableGrid& Hold() { return Record().Inventory(); }
MurkwellDialogueRunner& Runner() { return *Game().DialogueRunner; }
ItemManager& Items() { return *Game().ItemManager; }
GameEvents& Events() { return *GameEvents::Instance; }
PlayerAbilityManager& Abilities() { return *Game().PlayerAbilities; }
QuestManager& Quests() { return *Game().QuestManager; }
UIController& Screens() { return *Game().UI; }

} // namespace murkwell
