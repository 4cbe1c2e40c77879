#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "sound/audio_enums.h"

namespace engine {
class AudioClip;
class Scene;
class SceneContent;
} // namespace engine

namespace murkwell {

class LoadingScreen;

// Moves the player between splash, title, intro and game. The first scene stays; the others come and go beside it, one
// change after the other. A game that can't be loaded leads back to the title, which says so.
class SceneLoader final : public Component {
public:
    static inline bool BetweenScenes = false; // behind the cover

    Ref<murkwell::LoadingScreen> LoadingScreen;

    void LoadSplash();
    void LoadStartupFromSplash();
    void LoadTitleFromStartup();
    void LoadGameFromStartup(); // like the next ones, the game of the last slot
    void LoadGameFromTitle(bool canCreateNew);
    void LoadGameFromActivityCard();
    void LoadGameFromCutscene();
    void ReloadGame();
    void LoadTitleFromGame();
    void ReloadTitle();

    static void Describe(TypeBuilder<SceneLoader>& type);

private:
    // One change of scenes, from its first field to its last. The cover stays up from one change to another that
    // doesn't show it, until one hides it.
    struct SceneSwitchRequest {
        SnapshotType unloadMixerSnapshot = SnapshotType::NONE;
        bool showLoadingScreenOnUnload = false;
        Ref<Scene> SceneLoader::*unloadHandle = nullptr;
        void (SceneLoader::*unloadCallback)() = nullptr; // not called when there was no scene to unload
        Ref<Scene> SceneLoader::*loadHandle = nullptr;
        AssetReference<SceneContent> loadSceneReference = {};
        void (SceneLoader::*loadCallback)() = nullptr;
        SnapshotType loadMixerSnapshot = SnapshotType::NONE;
        bool hideLoadingScreenOnLoad = false;
    };

    void OnCreated() override;
    void OnFirstFrame() override;
    Task<void> WaitForConsoleManager();

    void Switch(SceneSwitchRequest request);
    Routine DoSwitchSceneRequest(SceneSwitchRequest request);
    Routine Unload(SceneSwitchRequest request);
    Routine Load(SceneSwitchRequest request);
    Routine LoadScene(Ref<Scene> SceneLoader::*handle, AssetReference<SceneContent> reference);
    Routine FadeLoadingScreen(bool show);
    void TransitionToSnapshot(SnapshotType snapshot) const;

    void TellGameUnloaded();
    void Unpause();
    void WelcomeBack();
    void Call(void (SceneLoader::*callback)());

    void LoadLastGame() { LoadLast(false); }
    void LoadLastOrNewGame() { LoadLast(true); }
    void ReloadLastGame();
    void LoadLast(bool canCreateNew);
    Routine TryLast(bool canCreateNew);
    void StartGameScene();
    Routine TryGameScene();
    Routine LoadGameScene();
    Routine WaitForSaveData() const;
    Routine LoadContent() const;
    Routine MakeGame();
    Routine ShowGame();
    void ShowIntro();
    void GiveUp(const std::string& reasonKey);

    Ref<Scene> splashSceneHandle;
    Ref<Scene> startupSceneHandle;
    Ref<Scene> titleSceneHandle;
    Ref<Scene> gameSceneHandle;
    Ref<Scene> cutsceneSceneHandle;
    float snapshotTransitionDurationSec = 0;
    AssetReference<SceneContent> splashSceneReference;
    AssetReference<SceneContent> startupSceneReference;
    AssetReference<SceneContent> titleSceneReference;
    AssetReference<SceneContent> cutsceneSceneReference;
    AssetReference<SceneContent> gameSceneReference;
    AssetReference<AudioClip> sceneLoadChimeSFX;

    bool isSwitching = false;
    bool isLoadingScene = false;                // the title anew
    Ref<Scene> SceneLoader::*leaving = nullptr; // until it is unloaded
    std::string failureKey;                     // what the title has to tell
};

} // namespace murkwell
