/*
 * Brings the game up, keeps its clocks, and controls play, pausing and access to the saves. The
 * first frame starts a coroutine that waits for the platform, signs in, opens the saves and then
 * starts the services the game can do without; HasLoadedAsyncManagers is set at its end. BeginGame
 * and EndGame bracket play through IsPlaying and CanPause, which the settings pause and some
 * console commands look at. State changes are made before the matching event is raised, so
 * handlers see the new state.
 */
#include "core/game_manager.h"

#include <stdexcept>

#include "core/application_events.h"
#include "core/build_info.h"
#include "core/custom_debug.h"
#include "core/data_loader.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "engine/assets/object_template.h"
#include "engine/audio/audio.h"
#include "engine/audio/audio_clip.h"
#include "engine/canvas/canvas.h"
#include "engine/console/log.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/environment.h"
#include "engine/render/window.h"
#include "engine/services/adaptive_performance.h"
#include "engine/services/application.h"
#include "hold/grid_manager.h"
#include "input/murkwell_input_manager.h"
#include "items/item_manager.h"
#include "platform/achievement_manager.h"
#include "platform/adpf_profile_manager.h"
#include "platform/analytics_manager.h"
#include "platform/console_manager.h"
#include "platform/sign_in_manager.h"
#include "points/poi_manager.h"
#include "saves/save_data.h"
#include "saves/save_manager.h"
#include "sea/time_controller.h"
#include "settings/display_utils.h"
#include "settings/settings_save_data.h"
#include "sound/audio_player.h"
#include "sound/vibration_manager.h"
#include "start/scene_loader.h"
#include "texts/language_manager.h"
#include "ui/screen_side_switcher.h"
#include "ui/ui_controller.h"
#include "upgrades/upgrade_manager.h"

namespace murkwell {
namespace {

constexpr float clockLength = 1000; // seconds

// Seconds that a service of the platform may take, of real time.
constexpr double longestWait = 3;

// For what the game can do without: what goes wrong is logged, and what takes too long is left to itself.
Task<void> Try(Task<void> step) {
    // The step is polled once a frame and not awaited, so the caller goes on either way. A step
    // begun at 10 s is given up at the first frame at or after 13 s.
    const double end = engine::Time::realNow + longestWait;
    while (!step.IsDone() && engine::Time::realNow < end) co_await NextFrame();
}

// Subtracts one length and so keeps the overshoot: 999.5 plus 1 gives 1000.5, which becomes 0.5.
// That is enough as long as one step is shorter than clockLength.
float Advanced(float clock, float seconds) {
    clock += seconds;
    return clock >= clockLength ? clock - clockLength : clock;
}

} // namespace

// Resuming sets the scale to 1, not to an earlier value, and calls don't nest: one resume ends any
// number of stops.
void GameManager::StopTimeAndSound(bool stop) {
    engine::Time::scale = stop ? 0 : 1;
    Audio::isListenerPaused = stop;
}

void GameManager::OnCreated() {
    CustomDebug::Init();
    CustomDebug::EditorLog("[GameManager] OnCreated()");
    engine::Log::isPrinted = false; // the console shows it
    Instance = this;
    MakeAudioPlayer();
    // SetFeature does nothing while BuildInfo is empty, so it depends on TakeBuildInfo having
    // received a result.
    if (buildInfoReference.IsSet())
        Assets::Load<murkwell::BuildInfo>(buildInfoReference, {this, &GameManager::TakeBuildInfo});
    // Only begins the work; the coroutine started in OnFirstFrame waits for Initialized.
    if (ConsoleManager) ConsoleManager->Init();
}

// The coroutine isn't awaited, so the commands are added while it is still waiting. Without a
// ConsoleManager it isn't started, and the commands are added all the same.
void GameManager::OnFirstFrame() {
    CustomDebug::EditorLog("[GameManager] OnFirstFrame()");
    if (ConsoleManager) WaitForAllAsyncManagers();
    AddTerminalCommands();
}

void GameManager::MakeAudioPlayer() {
    if (!managerAudioAssetRef.IsSet()) return;
    // Nothing here waits for the player; the callback only reports a failure, and start-up goes on
    // without sound.
    InstanceHandle::Make(managerAudioAssetRef, object,
                         {this, [](Ref<SceneObject> made) {
                              if (!made) CustomDebug::LogError("[GameManager] The audio player can't be loaded");
                          }});
}

Task<void> GameManager::WaitForAllAsyncManagers() {
    CustomDebug::EditorLog("[GameManager] WaitForAllAsyncManagers()");
    while (!ConsoleManager->Initialized) co_await NextFrame();
    co_await NextFrame();
    SignInManager = MakeShared<murkwell::SignInManager>();
    // Because of Try, a sign-in that hangs holds up the opening of the saves for about longestWait
    // and no longer.
    const auto signingIn = Try(SignInManager->Init());
    co_await signingIn;
    POIManager = MakeShared<murkwell::POIManager>();
    const auto starting = StartSaveManager();
    const bool canSave = co_await starting;
    // HasLoadedAsyncManagers stays unset here, and StartSaveManager has already asked the
    // application to quit.
    if (!canSave) co_return;
    const auto startingOthers = StartOptionalManagers();
    co_await startingOthers;
    HasLoadedAsyncManagers = true;
    CustomDebug::EditorLog("[GameManager] WaitForAllAsyncManagers() Finished");
}

// The game goes on without those that fail.
Task<void> GameManager::StartOptionalManagers() {
    // Each service has a guard of its own, so that one that fails doesn't keep the next from being
    // started.
    engine::Guarded("[VibrationManager] Init()", [this] {
        if (VibrationManager) VibrationManager->Init();
    });
    if (AchievementManager) {
        // This Init is a task that may take many frames, hence Try with its time limit in place of
        // a plain guarded call.
        const auto achieving = Try(AchievementManager->Init());
        co_await achieving;
    }
    engine::Guarded("[AdpfProfileManager]", [this] {
        if (!AdaptivePerformance::Instance()) return;
        AdpfProfileManager = MakeShared<murkwell::AdpfProfileManager>(adpfDeviceScalerProfileScaler);
    });
    engine::Guarded("[AnalyticsManager] Init()", [this] {
        if (AnalyticsManager) AnalyticsManager->Init();
    });
}

// The first clock follows the time scale and forced passage, so it stands still during a pause;
// the second runs on unscaled time and keeps going.
void GameManager::OnFrame() {
    gameTime = Advanced(gameTime, FrameTime());
    unscaledTime = Advanced(unscaledTime, engine::Time::unscaledDelta);
    Environment::gameTime = gameTime;
    GlobalShaderValues().SetFloat("_UnscaledTime", unscaledTime);
}

// Nothing goes without it.
Task<bool> GameManager::StartSaveManager() {
    try {
        const auto starting = SaveManager->InitAsync();
        co_await starting;
        co_return true;
    } catch (const std::exception& error) {
        CustomDebug::LogError(std::string("[SaveManager] InitAsync() ") + error.what());
        Window::ShowNote("Murkwell", std::string("The game can't keep saves here: ") + error.what());
    }
    // Reached after a failure only, since success returns above. The status is set before Quit so
    // that the process ends with it, and the false keeps the start-up from going on if Quit
    // returns.
    Application::exitStatus = 1;
    Application::Quit();
    co_return false;
}

// Time may be empty, and then the plain delta counts. During forced passage a delta of 0.02 with a
// modifier of 5, for example, gives 0.1.
float GameManager::FrameTime() const {
    const bool isHurried = Time && Time->IsTimePassingForcefully();
    return engine::Time::delta * (isHurried ? GameConfigData->forcedTimePassageSpeedModifier : 1);
}

// Others may have changed the frame rate meanwhile. A service that adapts it keeps it for itself.
void GameManager::OnApplicationFocus(bool focused) {
    if (!focused || AdaptivePerformance::IsInCharge()) return;
    const auto settings = SettingsSaveData();
    // Without loaded settings, -1 is passed on in place of a chosen rate.
    DisplayUtils::SetFrameRate(settings ? DisplayUtils::RefreshRateAt(settings->frameRate) : -1);
}

void GameManager::TakeBuildInfo(Asset<murkwell::BuildInfo> loaded) {
    // An empty result leaves the present BuildInfo as it is and raises no event.
    if (!loaded) return;
    BuildInfo = loaded;
    ApplicationEvents::Instance->TriggerBuildInfoChanged();
}

void GameManager::AddTerminalCommands() {
    // The handlers read arguments.front() without a check of their own, so they rely on getting an
    // argument. For each of them 1 means on and any other number off.
    Console::Add(
        this,
        {{"func.map", &GameManager::AllowAdvancedMap, 1, 1, "Enables or disables the advanced map functionality."},
         {"func.photo", &GameManager::AllowPhotoMode, 1, 1, "Enables or disables photo mode."},
         {"func.savecrash", &GameManager::ForceSaveCrash, 1, 1, "Enables or disables forced save crashes."},
         {"func.savebad", &GameManager::ForceBadSave, 1, 1, "Enables or disables writing bad data."},
         {"func.loadbad", &GameManager::ForceBadLoad, 1, 1, "Enables or disables loading bad data."}});
}

void GameManager::AllowAdvancedMap(const ConsoleArguments& arguments) {
    SetFeature(&murkwell::BuildInfo::advancedMap, arguments);
}
void GameManager::AllowPhotoMode(const ConsoleArguments& arguments) {
    SetFeature(&murkwell::BuildInfo::photoMode, arguments);
}

// The pointer to member lets both feature commands share the check for play and the event. The
// event is the same one that TakeBuildInfo raises, so listeners handle a command just like a
// finished load.
void GameManager::SetFeature(bool murkwell::BuildInfo::*feature, const ConsoleArguments& arguments) {
    if (IsPlaying) {
        return CustomDebug::EditorLogError(
            "Please don't run this command during gameplay! Return to the main menu and apply it there.");
    }
    if (!BuildInfo) return;
    (*BuildInfo).*feature = arguments.front().Int() == 1;
    ApplicationEvents::Instance->TriggerBuildInfoChanged();
}

// Unlike the feature commands, the three save switches don't look at IsPlaying, so they can be
// changed during play.
void GameManager::ForceSaveCrash(const ConsoleArguments& arguments) {
    SaveManager->forceCrashDuringSave = arguments.front().Int() == 1;
}
void GameManager::ForceBadSave(const ConsoleArguments& arguments) {
    SaveManager->forceSaveBadData = arguments.front().Int() == 1;
}
void GameManager::ForceBadLoad(const ConsoleArguments& arguments) {
    SaveManager->forceLoadBadData = arguments.front().Int() == 1;
}

Shared<SaveData> GameManager::SaveData() const { return SaveManager->activeSaveData; }

// Gives null when there is no SaveManager, which OnApplicationFocus handles; SaveData above needs
// one to be set.
Shared<SettingsSaveData> GameManager::SettingsSaveData() const {
    return SaveManager ? SaveManager->activeSettingsData : nullptr;
}

float GameManager::ScaleFactor() const { return canvasScaler->ScaleFactor(); }

// Null while there is no AudioPlayer, so callers must cope with having no clip.
Asset<AudioClip> GameManager::DefaultSubmitAudio() const {
    return AudioPlayer ? AudioPlayer->DefaultSubmitAudio : nullptr;
}

void GameManager::BeginGame() {
    CustomDebug::EditorLog("[GameManager] BeginGame()");
    // Both flags are set before OnGameStarted, so a handler already finds the game playing and may
    // pause it.
    IsPlaying = true;
    CanPause = true;
    OnGameStarted.Raise();
    // The first save of a new game comes before there is anybody to tell of it.
    if (UI && SaveManager->hasSaveFailed) UI->ShowNotification(NotificationType::ERROR, "notification.save.failed");
}

void GameManager::EndGame() {
    CustomDebug::EditorLog("[GameManager] EndGame()");
    // Cleared before OnGameEnded, so handlers see the game as over and PauseAndShowSettings
    // refuses.
    IsPlaying = false;
    CanPause = false;
    if (GridManager) GridManager->TakeBackHeldObject(); // before the items are forgotten
    OnGameEnded.Raise();
}

// Time and sound go on.
void GameManager::GameOver(GameOverMode endMode) {
    CustomDebug::EditorLog("[GameManager] GameOver()");
    EndGame();
    // Comes after OnGameEnded was raised; the other modes show no dialog here.
    if (endMode == GameOverMode::DEATH) UI->ShowGameOverDialog();
}

void GameManager::Save() {
    CustomDebug::EditorLog("[GameManager] Save()");
    SaveManager->Save();
}

void GameManager::SaveSettings() {
    CustomDebug::EditorLog("[GameManager] SaveSettings()");
    SaveManager->SaveSettings();
}

void GameManager::OnActivityCardSelected(const std::string& activityId) {
    // An id is kept only until the platform is initialised, and a second card chosen before then
    // replaces the first.
    if (ConsoleManager->Initialized) return;
    CustomDebug::Log("BANKING ACTIVITY CARD ID!");
    bankedID = activityId;
}

void GameManager::PauseAndShowSettings() {
    CustomDebug::EditorLog("[GameManager] PauseAndShowSettings()");
    // IsPaused, CanPause and CanUnpause go from false, true, false to true, false, true here, and
    // back in UnpauseAndDismissSettings. A repeated call therefore does nothing and raises no
    // second event.
    if (IsPaused || !CanPause) return;
    StopTimeAndSound(true);
    IsPaused = true;
    CanPause = false;
    CanUnpause = true;
    GameEvents::Instance->TriggerPauseChange(true);
}

void GameManager::UnpauseAndDismissSettings() {
    CustomDebug::EditorLog("[GameManager] UnpauseAndDismissSettings()");
    // PauseLite doesn't set CanUnpause, so after an earlier settings pause has ended, a lite pause
    // isn't lifted here but by UnpauseLite.
    if (!IsPaused || !CanUnpause) return;
    StopTimeAndSound(false);
    IsPaused = false;
    CanPause = true;
    CanUnpause = false;
    // Leaving for the title ends the game first.
    if (GameEvents::Instance) GameEvents::Instance->TriggerPauseChange(false);
}

// Ignores CanPause and raises no event, so it also works outside play and listeners of
// OnPauseChange don't hear of it. While it lasts, PauseAndShowSettings returns early because
// IsPaused is true.
void GameManager::PauseLite() {
    CustomDebug::EditorLog("[GameManager] PauseLite()");
    StopTimeAndSound(true);
    IsPaused = true;
}

// Pair this with PauseLite only. After PauseAndShowSettings it would resume time but leave
// CanPause false and raise no event.
void GameManager::UnpauseLite() {
    CustomDebug::EditorLog("[GameManager] UnpauseLite()");
    StopTimeAndSound(false);
    IsPaused = false;
}

// The total is rounded, the reported change is not: 10.10 plus 0.128 is passed to SetFunds as
// 10.23, while the event carries 0.128. A negative amount takes money away, and zero raises no
// event.
void GameManager::AddFunds(const Decimal& changeAmount) {
    if (changeAmount == 0) return;
    const auto save = SaveData();
    save->SetFunds((save->Funds() + changeAmount).Rounded(2));
    GameEvents::Instance->TriggerPlayerFundsChanged(save->Funds(), changeAmount);
}

void GameManager::Describe(TypeBuilder<GameManager>& type) {
    type.Base<Component>();
    // Managers that start-up makes itself, such as SignInManager and POIManager, aren't among
    // these fields.
    type.Fields<&GameManager::GameConfigData, &GameManager::SaveManager, &GameManager::VibrationManager,
                &GameManager::ConsoleManager, &GameManager::Loader, &GameManager::LanguageManager,
                &GameManager::ItemManager, &GameManager::DataLoader, &GameManager::UpgradeManager, &GameManager::Input,
                &GameManager::ScreenSideSwitcher, &GameManager::canvasScaler, &GameManager::buildInfoReference,
                &GameManager::managerAudioAssetRef, &GameManager::adpfDeviceScalerProfileScaler>();
    type.Property<&GameManager::HasLoadedAsyncManagers>("HasLoadedAsyncManagers");
    type.Property<&GameManager::IsPaused>("IsPaused");
    type.Property<&GameManager::IsPlaying>("IsPlaying");
    type.Property<&GameManager::SaveData>("SaveData");
}

} // namespace murkwell
