/*
 * Passes the current game mode to the one linked responder whenever that setting changes or
 * Refresh is called. Without settings nobody is called, and the linked responder keeps the mode it
 * was last told.
 */
#include "settings/game_mode_responder.h"

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "settings/settings_save_data.h"

namespace murkwell {

void GameModeResponder::OnSettingChanged(SettingType settingType) {
    if (settingType == SettingType::GAME_MODE) Refresh();
}

void GameModeResponder::Refresh() {
    if (const auto settings = Game().SettingsSaveData())
        linkedResponder->OnGameModeChanged(settings->CurrentGameMode());
}

void GameModeResponder::Describe(TypeBuilder<GameModeResponder>& type) {
    type.Base<SettingResponder>();
    type.Fields<&GameModeResponder::linkedResponder>();
}

} // namespace murkwell
