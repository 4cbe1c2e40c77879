/*
 * Sets up a small game in the order that its parts depend on: scene, settings and save, item and
 * upgrade data, record, quests, and then the start of play. Tests derive from it or create one,
 * put items in the hold and read back ids and notifications.
 */
#pragma once

#include "boat/player_stats.h"
#include "core/data_loader.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "engine/math/random.h"
#include "engine/objects/scene.h"
#include "items/item_manager.h"
#include "saves/save_data_template.h"
#include "sea/time_controller.h"
#include "story/quest_manager.h"
#include "support/bare_game.h"
#include "upgrades/upgrade_manager.h"

// A new game at a small harbour: 100 in funds, and an engine in a hold of 4 × 3 cells.
class Harbour : public BareGame {
public:
    Harbour() : BareGame("cargo") {
        using namespace murkwell;
        // The managers come with the scene, so Game() can't be used before this.
        Scenes::Load("scenes/harbour");
        engine.RunFrames(2);
        murkwell::Game().SaveManager->activeSettingsData = MakeShared<SettingsSaveData>();
        // Builds a fresh save from the template for each harbour, so tests don't share one.
        murkwell::Game().SaveManager->activeSaveData = MakeShared<SaveData>(*murkwell::Config().saveDataTemplate);
        murkwell::Items().Load();
        murkwell::Game().UpgradeManager->LoadData();
        murkwell::Game().DataLoader->Load();
        engine.RunFrames(2);
        murkwell::Record().Init();
        // Has to exist before the game is reported as loaded, or it would miss that event.
        SceneObject::Make("Quests")->Add<QuestManager>();
        Scenes::FindObject("Boat", true)->SetActive(true);
        ApplicationEvents::Instance->TriggerGameLoaded();
        murkwell::Game().BeginGame();
        // Added last, so notifications from the start aren't collected.
        murkwell::Events().OnNotificationTriggered.Add(
            this, [this](NotificationType, const std::string& key) { notifications.push_back(key); });
    }
    // The script of random numbers outlives the harbour and would otherwise reach the next test.
    ~Harbour() override { engine::Random::Script({}); }

    template <class T>
    engine::Asset<T> Kind(const std::string& id) {
        return murkwell::Items().GetItemDataById<T>(id);
    }
    template <class T = murkwell::SpatialItemInstance>
    engine::Shared<T> Put(const std::string& id, int x, int y) {
        const auto item = murkwell::Items().CreateItem<T>(id);
        // The false sets this apart from the Put of Market, which passes true.
        murkwell::Hold().AddObjectToGridData(item, {x, y, 0}, false);
        return item;
    }
    std::vector<std::string> IdsInHold() {
        std::vector<std::string> ids;
        for (const auto& item : murkwell::Hold().spatialItems) ids.push_back(item->id);
        return ids;
    }
    std::vector<std::string> TakeNotifications() { return std::exchange(notifications, {}); }

private:
    std::vector<std::string> notifications;
};
