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
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {

SaveData& Save() { return *GameManager::Instance->SaveData(); }
GridManager& Grids() { return *GameManager::Instance->GridManager; }
MurkwellInputManager& Input() { return *GameManager::Instance->Input; }
GameManager& Game() { return *GameManager::Instance; }
TimeController& Clock() { return *GameManager::Instance->Time; }
GameConfigData& Config() { return *GameManager::Instance->GameConfigData; }
SerializableGrid& Hold() { return GameManager::Instance->SaveData()->Inventory(); }
MurkwellDialogueRunner& Runner() { return *GameManager::Instance->DialogueRunner; }
ItemManager& Items() { return *GameManager::Instance->ItemManager; }
GameEvents& Events() { return *GameEvents::Instance; }
PlayerAbilityManager& Abilities() { return *GameManager::Instance->PlayerAbilities; }

} // namespace murkwell
