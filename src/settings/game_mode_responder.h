#pragma once

#include "settings/setting_responder.h"

namespace murkwell {

// What goes on differently in another game mode.
class IGameModeResponder {
public:
    virtual ~IGameModeResponder() = default;
    virtual void OnGameModeChanged(GameMode gameMode) = 0;
};

// Tells the game mode to one of them.
class GameModeResponder final : public SettingResponder {
public:
    Ref<IGameModeResponder> linkedResponder;

    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;

    static void Describe(TypeBuilder<GameModeResponder>& type);
};

} // namespace murkwell
