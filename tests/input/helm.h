/*
 * Sets up the managers that input needs, starts a game on the BASE layer and offers shorthands for
 * pressing, releasing and touching. Each change of a control is followed by one frame, so Press is
 * already the first frame of a hold and Tap takes two. The settings are the SaveManager's own
 * object, so a test that edits them changes what the game reads.
 */
#pragma once

#include "core/build_info.h"
#include "core/game_events.h"
#include "engine/input/devices.h"
#include "input/murkwell_input_manager.h"
#include "support/bare_game.h"

// A running game that consists of its input alone.
class Helm : public BareGame {
public:
    engine::Ref<murkwell::MurkwellInputManager> input;
    engine::Shared<murkwell::SettingsSaveData> settings;

    Helm() {
        using namespace murkwell;
        const auto managers = MakeManagers();
        settings = murkwell::Game().SaveManager->activeSettingsData;
        // Comes before the input manager, which reacts to these events.
        managers->Add<GameEvents>();
        input = murkwell::Game().Input = managers->Add<MurkwellInputManager>();
        engine.RunFrames(1);
        murkwell::Game().BeginGame();
        input->SetActiveActionLayer(ActionLayer::BASE);
    }

    murkwell::MurkwellControlBindings& Controls() { return *input->Controls; }

    // Adds the action, ready to be pressed.
    template <class Action, class... Arguments>
    engine::Shared<Action> Offer(Arguments&&... arguments) {
        const auto action = engine::MakeShared<Action>("prompt", std::forward<Arguments>(arguments)...);
        input->AddActionListener({action}, murkwell::ActionLayer::BASE);
        // An action ignores a control that was down before it was ready, hence the frame.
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
