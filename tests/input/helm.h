#pragma once

#include "core/application_events.h"
#include "core/build_info.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/input/devices.h"
#include "input/murkwell_input_manager.h"
#include "saves/save_manager.h"
#include "settings/settings_save_data.h"
#include "support/test_game.h"
#include "types.h"

// A running game that consists of its input alone.
class Helm : public engine::Trackable {
    struct GameTypes {
        GameTypes() { murkwell::AddGameTypes(); }
    } types;

public:
    TestEngine engine;
    engine::Ref<murkwell::MurkwellInputManager> input;
    engine::Shared<murkwell::SettingsSaveData> settings = engine::MakeShared<murkwell::SettingsSaveData>();

    Helm() {
        using namespace murkwell;
        const auto managers = SceneObject::Make("Managers");
        managers->Add<ApplicationEvents>();
        const auto game = managers->Add<GameManager>();
        game->SaveManager = managers->Add<SaveManager>();
        game->SaveManager->activeSettingsData = settings;
        managers->Add<GameEvents>();
        input = game->Input = managers->Add<MurkwellInputManager>();
        engine.RunFrames(1);
        game->BeginGame();
        input->SetActiveActionLayer(ActionLayer::BASE);
    }

    murkwell::MurkwellControlBindings& Controls() { return *input->Controls; }

    // Adds the action, ready to be pressed.
    template <class Action, class... Arguments>
    engine::Shared<Action> Offer(Arguments&&... arguments) {
        const auto action = engine::MakeShared<Action>("prompt", std::forward<Arguments>(arguments)...);
        input->AddActionListener({action}, murkwell::ActionLayer::BASE);
        engine.RunFrames(1);
        return action;
    }

    void Set(std::string_view control, float value) {
        engine::Devices::SetValue(engine::Devices::FindControl(control), value);
        engine.RunFrames(1);
    }
    void Press(std::string_view control) { Set(control, 1); }
    void Release(std::string_view control) { Set(control, 0); }
    void Tap(std::string_view control) {
        Press(control);
        Release(control);
    }
    void Touch(bool isDown) {
        engine::Devices::SetTouch(1, {50, 60}, isDown);
        engine.RunFrames(1);
    }
};
