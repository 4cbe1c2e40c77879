/*
 * Leads from a stored save to a running game through a chain of coroutines. TryLast loads the
 * save, then TryGameScene runs LoadGameScene, which waits for the data, loads the content, builds
 * the scene and shows it. The steps report failure by throwing; the two Try routines catch that
 * and end in GiveUp, which returns to the title with a text key.
 */
#include <stdexcept>

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/data_loader.h"
#include "core/game_manager.h"
#include "engine/assets/scene_content.h"
#include "engine/audio/audio_clip.h"
#include "engine/console/log.h"
#include "engine/objects/scene.h"
#include "engine/objects/time.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "saves/save_manager.h"
#include "sound/audio_player.h"
#include "start/auto_splitter_data.h"
#include "start/game_scene_initializer.h"
#include "start/scene_loader.h"
#include "upgrades/upgrade_manager.h"

// The scene loader's way from a save to a game that can be played.
namespace murkwell {

void SceneLoader::ReloadLastGame() {
    TellGameUnloaded();
    LoadLastOrNewGame();
}

void SceneLoader::LoadLast(bool canCreateNew) { StartRoutine(TryLast(canCreateNew)); }

Routine SceneLoader::TryLast(bool canCreateNew) {
    const SaveManager& saves = *Game().SaveManager;
    std::string reason;
    try {
        const auto loading = Game().SaveManager->LoadLast(canCreateNew);
        co_await loading;
    } catch (const std::out_of_range&) {
        // For this exception the text depends on whether there is still a last save to load: if so
        // it is called corrupt, otherwise the general failure is shown. Other exceptions are
        // logged and get the general text.
        reason = saves.CanLoadLast() ? "popup.corrupt-save-identified" : "popup.load-failed";
    } catch (...) {
        engine::Log::Caught("SceneLoader");
        reason = "popup.load-failed";
    }
    // An empty reason means that the load went through.
    reason.empty() ? StartGameScene() : GiveUp(reason);
}

void SceneLoader::StartGameScene() { StartRoutine(TryGameScene()); }

Routine SceneLoader::TryGameScene() {
    bool hasFailed = false;
    try {
        co_await LoadGameScene();
    } catch (...) {
        engine::Log::Caught("[SceneLoader] LoadGameScene()");
        hasFailed = true;
    }
    if (hasFailed) GiveUp("popup.load-failed");
}

// The title is told what it has to say.
void SceneLoader::GiveUp(const std::string& reasonKey) {
    // The key is stored before the title is loaded, so that it is there when the title looks for
    // it.
    failureKey = reasonKey;
    LoadTitleFromGame();
}

Routine SceneLoader::LoadGameScene() {
    CustomDebug::EditorLog("[SceneLoader] LoadGameScene()");
    AutoSplitterData::isRunning = 1;
    engine::Time::scale = 1; // the waits would not end in a pause that somebody forgot
    co_await WaitForSaveData();
    // Until the intro has been viewed, this run ends with the cutscene; neither the content nor
    // the game's scene is loaded.
    if (!Record().HasViewedIntroCutscene()) {
        ShowIntro();
        co_return;
    }
    co_await LoadContent();
    Record().Init();
    co_await MakeGame();
    co_await ShowGame();
}

void SceneLoader::ShowIntro() {
    Switch({.loadHandle = &SceneLoader::cutsceneSceneHandle,
            .loadSceneReference = cutsceneSceneReference,
            .loadMixerSnapshot = SnapshotType::MENU,
            .hideLoadingScreenOnLoad = true});
}

Routine SceneLoader::ShowGame() {
    // Listeners to this event run while the loading screen still covers the scene. The game is
    // unpaused only after the fade, and the last event follows when it can be played.
    ApplicationEvents::Instance->TriggerGameLoaded();
    TransitionToSnapshot(SnapshotType::DOCKED_OUTDOORS);
    co_await Seconds(0.5);
    co_await FadeLoadingScreen(false);
    Unpause();
    if (const auto& sounds = Game().AudioPlayer) {
        sounds->PlaySFX(sceneLoadChimeSFX, AudioLayer::SFX_UI, 1, 1);
    }
    ApplicationEvents::Instance->TriggerGameStartable();
}

Routine SceneLoader::WaitForSaveData() const {
    // Looks every quarter of a second: after 60 waits the sum is 15, and if there is still no save
    // data it throws, which TryGameScene turns into a return to the title.
    for (float waited = 0; !Game().SaveData(); waited += 0.25f) {
        if (waited >= 15) throw std::runtime_error("Awaited SaveData for too long.");
        co_await Seconds(0.25);
    }
}

Routine SceneLoader::LoadContent() const {
    const GameManager& game = Game();
    // Both loads are started before either is awaited, so they can overlap.
    const auto items = game.ItemManager->Load();
    const auto others = game.DataLoader->Load();
    co_await items;
    co_await others;
    // Upgrade data that is already there is kept, so a later load in the same session skips this
    // step.
    if (game.UpgradeManager->HasLoadedUpgradeData()) co_return;
    const auto upgrades = game.UpgradeManager->LoadData();
    co_await upgrades;
}

Routine SceneLoader::MakeGame() {
    co_await LoadScene(&SceneLoader::gameSceneHandle, gameSceneReference);
    // Looked up only after the scene has loaded, because the initializer belongs to it.
    const auto initializer = GameSceneInitializer::Instance;
    if (!initializer) throw std::runtime_error("The game's scene has nobody to put the boat into it");
    // The loading isn't finished with the scene itself: each frame this asks whether the world is
    // in place, and a reported failure leaves by an exception.
    while (!initializer->IsDone()) {
        if (initializer->HasFailed()) throw std::runtime_error("The saved world can't be put back in place");
        co_await NextFrame();
    }
}

} // namespace murkwell
