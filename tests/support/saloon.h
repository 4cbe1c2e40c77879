/*
 * Sets up a game from the real content folder without a title screen or scene. The constructor
 * makes the managers, hands them configuration, settings and a save, adds the canvas, lets two
 * frames pass and then begins the game. After that a test puts a screen on the canvas with Put and
 * reads its labels with TextOf.
 */
#pragma once

#include "boat/player_stats.h"
#include "core/data_loader.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "engine/assets/object_template.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/event_system.h"
#include "engine/text/text.h"
#include "hold/grid_manager.h"
#include "input/murkwell_input_manager.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "settings/settings_save_data_template.h"
#include "support/bare_game.h"
#include "texts/language_manager.h"
#include "ui/screen_side_switcher.h"
#include "ui/ui_controller.h"
#include "upgrades/upgrade_manager.h"

// A new game with the content that players get, and an empty canvas of 1280 × 720 units to put its screens on.
class Saloon : public BareGame {
public:
    engine::Ref<engine::SceneObject> canvas;

    Saloon() : BareGame("../../content") {
        using namespace murkwell;
        const auto managers = MakeManagers();
        const auto game = GameManager::Instance;
        game->GameConfigData = Assets::Get<GameConfigData>("config");
        game->SaveManager->activeSettingsData = Assets::Get<SettingsSaveDataTemplate>("first_settings")->GetData();
        // A copy, so that what a test changes in its save does not reach the template, which
        // belongs to the loaded configuration. The configuration has to be set before this line.
        game->SaveManager->activeSaveData = MakeShared<SaveData>(*game->GameConfigData->saveDataTemplate);
        game->LanguageManager = managers->Add<LanguageManager>();
        game->Input = Instantiate<MurkwellInputManager>(Assets::Get<ObjectTemplate>("ui/input"));
        game->ScreenSideSwitcher = managers->Add<ScreenSideSwitcher>();
        game->ItemManager = managers->Add<ItemManager>();
        // Load takes no arguments, so the label must be in place before the call.
        game->ItemManager->itemDataAssetLabelReference = "items";
        game->ItemManager->Load();
        game->DataLoader = managers->Add<DataLoader>();
        game->UpgradeManager = managers->Add<UpgradeManager>();
        game->UpgradeManager->LoadData();
        managers->Add<GameEvents>();
        Instantiate(Assets::Get<ObjectTemplate>("world/clock"));
        managers->Add<GridManager>();
        managers->Add<PlayerStats>();
        managers->Add<UIController>();
        canvas = RectTransform::Make("Screen")->object;
        canvas->Add<Canvas>()->referenceSize = {1280, 720};
        engine.RunFrames(2);
        murkwell::Record().Init();
        murkwell::Game().BeginGame();
    }

    // Makes the template at this address a child of the canvas. The frame that follows lets its
    // components run once before the test looks at them.
    engine::Ref<engine::SceneObject> Put(const std::string& address) {
        const auto made = engine::Instantiate(engine::Assets::Get<engine::ObjectTemplate>(address), canvas);
        engine.RunFrames(1);
        return made;
    }
    // The path starts at the object. It must lead to a child that has a Text itself, since neither
    // result is checked.
    static std::string TextOf(const engine::Ref<engine::SceneObject>& object, const std::string& path) {
        return object->FindChild(path)->Get<engine::Text>()->GetText();
    }
};
