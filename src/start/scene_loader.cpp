/*
 * Moves the program between splash, start-up, title, cutscene and game. The public methods
 * describe a move as a SceneSwitchRequest and pass it to Switch, which drops a second request to
 * leave the same scene. DoSwitchSceneRequest then carries requests out one at a time, first the
 * unloading half and then the loading half, either of which may be absent. Callbacks run inside
 * these halves and may ask for a further switch, which waits until the present one is over. The
 * scene handles, leaving and isSwitching are the state that ties this together.
 */
#include "start/scene_loader.h"

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/assets/scene_content.h"
#include "engine/audio/audio_clip.h"
#include "engine/console/log.h"
#include "engine/objects/lifecycle.h"
#include "engine/objects/scene.h"
#include "engine/reflection/type_builder.h"
#include "platform/console_manager.h"
#include "saves/save_manager.h"
#include "sound/audio_player.h"
#include "start/auto_splitter_data.h"
#include "start/loading_screen.h"
#include "start/title_controller.h"
#include "ui/dialog_manager.h"

namespace murkwell {

void SceneLoader::OnCreated() { CustomDebug::EditorLog("[SceneLoader] OnCreated()"); }

void SceneLoader::OnFirstFrame() {
    CustomDebug::EditorLog("[SceneLoader] OnFirstFrame()");
    if (const auto game = Scenes::Find("game")) { // it was opened beside the first scene
        // With the game scene already open, the way through splash, start-up and title is left
        // out.
        Scenes::SetActive(game);
    } else {
        WaitForConsoleManager();
    }
}

Task<void> SceneLoader::WaitForConsoleManager() {
    // Looks again about every 0.03 real seconds, and the splash isn't loaded until the console
    // manager is ready.
    while (!Game().ConsoleManager->Initialized) {
        CustomDebug::EditorLog("Waiting for ConsoleManager.Initialized");
        co_await RealSeconds(0.03);
    }
    LoadSplash();
}

void SceneLoader::LoadSplash() {
    CustomDebug::EditorLog("[SceneLoader] LoadSplash()");
    // There is no scene to leave yet, so without an unload handle the request goes straight to its
    // loading half.
    Switch({.loadHandle = &SceneLoader::splashSceneHandle, .loadSceneReference = splashSceneReference});
}

// Without a save the start-up scene has something to show; else the cover stays until the title.
void SceneLoader::LoadStartupFromSplash() {
    CustomDebug::EditorLog("[SceneLoader] LoadStartupFromSplash()");
    Switch({.showLoadingScreenOnUnload = true,
            .unloadHandle = &SceneLoader::splashSceneHandle,
            .loadHandle = &SceneLoader::startupSceneHandle,
            .loadSceneReference = startupSceneReference,
            .loadMixerSnapshot = SnapshotType::MENU,
            .hideLoadingScreenOnLoad = !Game().SaveManager->HasAnySaveFiles()});
}

void SceneLoader::LoadTitleFromStartup() {
    CustomDebug::EditorLog("[SceneLoader] LoadTitleFromStartup()");
    // The counterpart of LoadStartupFromSplash: with a save the cover is still up from there, so
    // it is raised only when there is none.
    Switch({.showLoadingScreenOnUnload = !Game().SaveManager->HasAnySaveFiles(),
            .unloadHandle = &SceneLoader::startupSceneHandle,
            .loadHandle = &SceneLoader::titleSceneHandle,
            .loadSceneReference = titleSceneReference,
            .loadMixerSnapshot = SnapshotType::MENU,
            .hideLoadingScreenOnLoad = true});
}

void SceneLoader::LoadGameFromStartup() {
    CustomDebug::EditorLog("[SceneLoader] LoadGameFromStartup()");
    // There is no loading half. The unload callback takes over once the start-up scene is gone.
    Switch({.showLoadingScreenOnUnload = !Game().SaveManager->HasAnySaveFiles(),
            .unloadHandle = &SceneLoader::startupSceneHandle,
            .unloadCallback = &SceneLoader::LoadLastOrNewGame});
}

void SceneLoader::LoadGameFromTitle(bool canCreateNew) {
    CustomDebug::EditorLog(std::string("[SceneLoader] LoadGameFromTitle(") + (canCreateNew ? "True)" : "False)"));
    // Switch would refuse the repeat as well, but only after the closing of the title had been
    // announced a second time.
    if (leaving == &SceneLoader::titleSceneHandle) return;
    ApplicationEvents::Instance->TriggerTitleClose();
    Switch({.unloadMixerSnapshot = SnapshotType::LOADING,
            .showLoadingScreenOnUnload = true,
            .unloadHandle = &SceneLoader::titleSceneHandle,
            .unloadCallback = canCreateNew ? &SceneLoader::LoadLastOrNewGame : &SceneLoader::LoadLastGame});
}

void SceneLoader::LoadGameFromActivityCard() {
    // Unload runs its callback only if the scene was there. With no title to leave the game would
    // not begin, so the method is called directly.
    if (!titleSceneHandle) {
        CustomDebug::EditorLog("[SceneLoader] LoadGameFromActivityCard(). Title screen is invalid");
        return LoadLastOrNewGame();
    }
    CustomDebug::EditorLog("[SceneLoader] LoadGameFromActivityCard(). Title screen is valid");
    Switch({.unloadMixerSnapshot = SnapshotType::LOADING,
            .showLoadingScreenOnUnload = true,
            .unloadHandle = &SceneLoader::titleSceneHandle,
            .unloadCallback = &SceneLoader::LoadLastOrNewGame});
}

void SceneLoader::LoadGameFromCutscene() {
    CustomDebug::EditorLog("[SceneLoader] LoadGameFromCutscene()");
    Switch({.unloadMixerSnapshot = SnapshotType::LOADING,
            .showLoadingScreenOnUnload = true,
            .unloadHandle = &SceneLoader::cutsceneSceneHandle,
            .unloadCallback = &SceneLoader::StartGameScene});
}

void SceneLoader::ReloadGame() {
    CustomDebug::EditorLog("[SceneLoader] ReloadGame()");
    Switch({.unloadMixerSnapshot = SnapshotType::LOADING,
            .showLoadingScreenOnUnload = true,
            .unloadHandle = &SceneLoader::gameSceneHandle,
            .unloadCallback = &SceneLoader::ReloadLastGame});
}

void SceneLoader::LoadTitleFromGame() {
    CustomDebug::EditorLog("[SceneLoader] LoadTitleFromGame()");
    // Has to come before EndGame, or a second request would end the same game twice before Switch
    // refused it.
    if (leaving == &SceneLoader::gameSceneHandle) return;
    engine::Guarded(*this, "EndGame", [] { Game().EndGame(); }); // the way out stays open
    AutoSplitterData::isRunning = 0;
    // TellGameUnloaded runs between the halves, when the game scene is gone and the title hasn't
    // begun to load. WelcomeBack runs when the title is there but still covered.
    Switch({.unloadMixerSnapshot = SnapshotType::LOADING,
            .showLoadingScreenOnUnload = true,
            .unloadHandle = &SceneLoader::gameSceneHandle,
            .unloadCallback = &SceneLoader::TellGameUnloaded,
            .loadHandle = &SceneLoader::titleSceneHandle,
            .loadSceneReference = titleSceneReference,
            .loadCallback = &SceneLoader::WelcomeBack,
            .loadMixerSnapshot = SnapshotType::MENU,
            .hideLoadingScreenOnLoad = true});
}

void SceneLoader::ReloadTitle() {
    // isLoadingScene is set just below and cleared in Load once a scene is there, so repeated
    // calls in between do nothing.
    if (isLoadingScene || !titleSceneHandle || leaving == &SceneLoader::titleSceneHandle) return;
    isLoadingScene = true;
    CustomDebug::Log("[SceneLoader] ReloadTitle()");
    ApplicationEvents::Instance->TriggerTitleClose();
    // The title is both left and loaded through one handle. Unload waits for the old scene to go
    // before Load writes the new one into it.
    Switch({.showLoadingScreenOnUnload = true,
            .unloadHandle = &SceneLoader::titleSceneHandle,
            .loadHandle = &SceneLoader::titleSceneHandle,
            .loadSceneReference = titleSceneReference,
            .loadMixerSnapshot = SnapshotType::MENU,
            .hideLoadingScreenOnLoad = true});
}

void SceneLoader::TellGameUnloaded() { ApplicationEvents::Instance->TriggerGameUnloaded(); }

void SceneLoader::Unpause() {
    Game().CanUnpause = true;
    Game().UnpauseAndDismissSettings();
}

void SceneLoader::WelcomeBack() {
    Unpause();
    // The key is emptied as it is read, so a later return to the title doesn't tell of the same
    // failure again.
    const std::string reason = std::exchange(failureKey, {});
    if (!reason.empty()) Scenes::FindFirst<TitleController>()->TellOfFailure(reason);
}

// A scene is left once: the first request decides where to.
void SceneLoader::Switch(SceneSwitchRequest request) {
    if (request.unloadHandle && request.unloadHandle == leaving) return;
    // Marked here and not in the routine, which may have to wait its turn, so a repeat is refused
    // from this moment on. Unload clears it. Requests without a scene to leave aren't held back by
    // it.
    if (request.unloadHandle) leaving = request.unloadHandle;
    StartRoutine(DoSwitchSceneRequest(std::move(request)));
}

// The request is taken by value because the routine outlives the call that made it.
Routine SceneLoader::DoSwitchSceneRequest(SceneSwitchRequest request) {
    while (isSwitching) co_await NextFrame();
    // Nothing suspends between the end of the wait and this line, so of several waiting requests
    // only one gets through.
    isSwitching = true;
    CustomDebug::EditorLog("[SceneLoader] DoSwitchSceneRequest()");
    if (request.unloadHandle) co_await Unload(request);
    if (request.loadHandle) co_await Load(request);
    isSwitching = false;
}

Routine SceneLoader::Unload(SceneSwitchRequest request) {
    TransitionToSnapshot(request.unloadMixerSnapshot);
    // The cover is fully up before the scene is unloaded, so the player doesn't see it disappear.
    if (request.showLoadingScreenOnUnload) co_await FadeLoadingScreen(true);
    const Ref<Scene> scene = this->*request.unloadHandle;
    if (scene) Scenes::Unload(scene);
    // Noted before the wait, which lasts until the reference has become empty and can no longer
    // tell.
    const bool wasThere = bool(scene);
    while (scene) co_await NextFrame();
    // Cleared before the callback, so that a switch it asks for isn't taken for a repeat of this
    // one.
    leaving = nullptr;
    // Questions that were open in the scene would otherwise outlast it.
    if (const auto& dialogs = Game().DialogManager) dialogs->DismissDialogs();
    // If there was no scene the callback is skipped, though a loading half still follows.
    if (wasThere) Call(request.unloadCallback);
}

// What goes wrong in it doesn't leave the cover up.
void SceneLoader::Call(void (SceneLoader::*callback)()) {
    // A request may leave its callback empty, and then nothing runs.
    if (callback) engine::Guarded(*this, "callback", [&] { (this->*callback)(); });
}

Routine SceneLoader::Load(SceneSwitchRequest request) {
    co_await LoadScene(request.loadHandle, request.loadSceneReference);
    // Comes before the callback, so ReloadTitle is no longer held back by this flag when the
    // callback runs.
    isLoadingScene = false;
    // Runs while a raised cover is still up, so what it changes is in place when the scene comes
    // into view.
    Call(request.loadCallback);
    TransitionToSnapshot(request.loadMixerSnapshot);
    if (request.hideLoadingScreenOnLoad) co_await FadeLoadingScreen(false);
}

Routine SceneLoader::LoadScene(Ref<Scene> SceneLoader::*handle, AssetReference<SceneContent> reference) {
    const Callback<Ref<Scene>> activate{this, [](Ref<Scene> loaded) { Scenes::SetActive(loaded); }};
    // The handle is written as soon as loading starts, not when it ends. An empty result ends the
    // wait below at once.
    const Ref<Scene> scene = this->*handle = Scenes::Load(reference.address, activate);
    while (scene && !scene->IsLoaded()) co_await NextFrame();
}

Routine SceneLoader::FadeLoadingScreen(bool show) {
    // Both flags go up before the cover starts to appear and come down only after it has gone, so
    // they span the whole change, including the time between two requests.
    if (show) AutoSplitterData::isLoading = BetweenScenes = true;
    // An animated Fade lowers its finished flag before it returns, so the wait below can't mistake
    // the end of an earlier fade for this one.
    LoadingScreen->Fade(show, true);
    while (!LoadingScreen->HasAnimatedLoadingScreen()) co_await NextFrame();
    if (!show) AutoSplitterData::isLoading = BetweenScenes = false;
}

void SceneLoader::TransitionToSnapshot(SnapshotType snapshot) const {
    const auto& sounds = Game().AudioPlayer;
    // NONE leaves the present mix as it is, and a missing audio player is tolerated.
    if (sounds && snapshot != SnapshotType::NONE) {
        sounds->TransitionToSnapshot(snapshot, snapshotTransitionDurationSec);
    }
}

void SceneLoader::Describe(TypeBuilder<SceneLoader>& type) {
    type.Base<Component>();
    type.Fields<&SceneLoader::LoadingScreen, &SceneLoader::snapshotTransitionDurationSec,
                &SceneLoader::splashSceneReference, &SceneLoader::startupSceneReference,
                &SceneLoader::titleSceneReference, &SceneLoader::cutsceneSceneReference,
                &SceneLoader::gameSceneReference, &SceneLoader::sceneLoadChimeSFX>();
    // Registered by name, like the one below, so that content can call it without code.
    type.Method<&SceneLoader::LoadTitleFromGame>("LoadTitleFromGame");
    type.Method<&SceneLoader::ReloadGame>("ReloadGame");
}

} // namespace murkwell
