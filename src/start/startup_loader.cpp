/*
 * Gets the program ready between splash and title. Load does the work as one routine: world size,
 * language and upgrades, then straight to the game when there is a banked id, or else through the
 * drawing warm-up to the title. Meanwhile OnFrame counts the time and shows the attention grabber
 * once its delay has passed.
 */
#include "start/startup_loader.h"

#include <cmath>

#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "engine/console/log.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/drawing.h"
#include "engine/render/environment.h"
#include "saves/save_manager.h"
#include "start/scene_loader.h"
#include "upgrades/upgrade_manager.h"

namespace murkwell {

void StartupLoader::OnCreated() {
    CustomDebug::EditorLog("[StartupLoader] OnCreated()");
    splashContent->SetActive(false);
}

void StartupLoader::OnFirstFrame() {
    CustomDebug::EditorLog("[StartupLoader] OnFirstFrame()");
    StartRoutine(Load());
}

void StartupLoader::OnFrame() {
    timeSinceLoad += engine::Time::delta;
    if (attentionGrabber && timeSinceLoad > attentionEnableTime) attentionGrabber->SetActive(true);
}

Routine StartupLoader::Load() {
    CustomDebug::EditorLog("[StartupLoader] Load()");
    const GameManager& game = Game();
    Environment::worldSize = game.GameConfigData->worldSize;
    while (!Localisation::IsReady()) {
        // Rounded to the nearest whole number: a progress of 0.426 is logged as 43%.
        const auto percentage = std::lround(Localisation::Progress() * 100);
        CustomDebug::EditorLog("Loading Language: " + std::to_string(percentage) + "%");
        co_await NextFrame();
    }
    co_await LoadUpgrades();
    if (game.hasBankedId()) {
        game.Loader->LoadGameFromStartup();
        co_return;
    }
    // Only a player without save files gets this content, hidden since OnCreated, and the five
    // seconds that go with it.
    if (!game.SaveManager->HasAnySaveFiles()) {
        splashContent->SetActive(true);
        co_await Seconds(5);
    }
    while (engine::Drawing::WarmUp()) co_await NextFrame();
    RequestTitle();
}

// When it fails, each game tries again.
Routine StartupLoader::LoadUpgrades() {
    CustomDebug::EditorLog("Loading Upgrades");
    try {
        const auto upgrades = Game().UpgradeManager->LoadData();
        co_await upgrades;
    } catch (...) {
        // Logged and not thrown on, so Load still reaches the title or the game.
        engine::Log::Caught("[StartupLoader] Load()");
    }
}

void StartupLoader::RequestTitle() {
    controlPromptGroup->SetActive(false);
    // Lets one request through: a further call doesn't start another change of scenes.
    if (hasReceivedInput) return;
    hasReceivedInput = true;
    Game().Loader->LoadTitleFromStartup();
}

void StartupLoader::Describe(TypeBuilder<StartupLoader>& type) {
    type.Base<Component>();
    type.Fields<&StartupLoader::splashContent, &StartupLoader::controlPromptGroup, &StartupLoader::attentionGrabber,
                &StartupLoader::attentionEnableTime>();
}

} // namespace murkwell
