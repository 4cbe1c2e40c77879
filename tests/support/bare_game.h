#pragma once

#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/input/devices.h"
#include "engine/objects/scene_object.h"
#include "saves/save_manager.h"
#include "settings/settings_save_data.h"
#include "support/test_game.h"
#include "types.h"

// A game that a test puts together from the managers it needs.
class BareGame : public engine::Trackable {
    struct GameTypes {
        GameTypes() { murkwell::AddGameTypes(); }
    } types;

public:
    TestEngine engine;

    // content is a folder below tests/content, or empty for none.
    explicit BareGame(const std::string& content = "") : engine(content) {}

    void Tap(std::string_view control) {
        for (const float value : {1.0f, 0.0f}) {
            engine::Devices::SetValue(engine::Devices::FindControl(control), value);
            engine.RunFrames(2);
        }
    }

protected:
    // The object for all of them, with those that every game has.
    engine::Ref<engine::SceneObject> MakeManagers() {
        using namespace murkwell;
        const auto managers = SceneObject::Make("Managers");
        managers->Add<ApplicationEvents>();
        const auto game = managers->Add<GameManager>();
        game->SaveManager = managers->Add<SaveManager>();
        game->SaveManager->activeSettingsData = MakeShared<SettingsSaveData>();
        return managers;
    }
};
