/*
 * A dialogue command hands one of two timelines to a shared director, and from then on the
 * timeline drives the scene. It does so by calling the methods bound in Describe and by moving
 * fields that OnFrame copies into the environment for as long as the director is enabled.
 * CutToCredits closes the sequence: it sets the boat down at a fixed place, then loads the credits
 * through a handle that is held until they report completion. While that handle is valid, further
 * calls make no second credits.
 */
#include "story/cutscenes/finale_cutscene_logic.h"

#include "boat/boat_model_proxy.h"
#include "boat/light_flicker_effect.h"
#include "boat/player.h"
#include "boat/player_controller.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/animation/timeline_player.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/environment.h"
#include "input/on_screen_control_manager.h"
#include "places/lighthouse_beam.h"
#include "sea/wave_controller.h"
#include "sea/weather_controller.h"
#include "sound/audio_player.h"
#include "sound/vibration_manager.h"
#include "start/auto_splitter_data.h"
#include "start/credits_controller.h"
#include "start/scene_loader.h"
#include "story/murkwell_dialogue_runner.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr float secondsToNewWeather = 10;

void LogCall(const std::string& call) { CustomDebug::EditorLog("[FinaleCutsceneLogic] " + call); }

} // namespace

// The strings are the names by which talks reach these methods, so they have to change together
// with the talks that use them.
void FinaleCutsceneLogic::OnCreated() {
    Runner().AddCommand("PlayBadFinaleCutscene", this, &FinaleCutsceneLogic::PlayBadFinaleCutscene);
    Runner().AddCommand("PlayGoodFinaleCutscene", this, &FinaleCutsceneLogic::PlayGoodFinaleCutscene);
    Runner().AddCommand("UnlockPlayerMovement", this, &FinaleCutsceneLogic::UnlockPlayerMovement);
}

// Until an end plays, the fog is left to others.
void FinaleCutsceneLogic::OnFrame() {
    if (!director->IsEnabled()) return;
    // Written on every frame while the director is enabled, even when fogRemove is 0, so a value
    // set elsewhere doesn't last during an end.
    Environment::fogRemoved = fogRemove;
    if (!shouldBumpSteepness) return;
    // The bump is added to the controller's own steepness anew each frame and so never piles up: a
    // steepness of 0.3 with a bump of 0.2 gives 0.5 on the first frame and 0.5 again on the next.
    Environment::waveSteepness = Game().WaveController->steepness + waveBump;
}

void FinaleCutsceneLogic::PlayBadFinaleCutscene() {
    LogCall("PlayBadFinaleCutscene()");
    Play(badFinalePlayable);
}
void FinaleCutsceneLogic::PlayGoodFinaleCutscene() {
    LogCall("PlayGoodFinaleCutscene()");
    Play(goodFinalePlayable);
}

void FinaleCutsceneLogic::Play(const Asset<Timeline>& finale) {
    Game().Player->IgnoreDamage();
    Events().TriggerCutsceneToggled(true);
    Game().AudioPlayer->RequestStingerStop(); // it has a music of its own
    // The timeline has to be in place before the director is enabled, because enabling starts it.
    // In the other order it would start with whatever it held before.
    director->timeline = finale;
    director->SetEnabled(true);
    AutoSplitterData::isRunning = 2;
}

// Talks call this by its command name, and CutToCredits calls it directly. Place and heading are
// steered by separate targets, so both are cleared; with one left, the controller would still have
// something to steer for.
void FinaleCutsceneLogic::UnlockPlayerMovement() {
    LogCall("UnlockPlayerMovement()");
    PlayerController& controller = *Game().Player->Controller;
    controller.ClearAutoMoveTarget();
    controller.ClearAutoRotateTarget();
}

void FinaleCutsceneLogic::TransitionToWeather(const std::string& weatherName) {
    WeatherController& weather = *Game().WeatherController;
    // Set before the change is requested, so that the change has this duration from its start.
    weather.TransitionDurationSec = secondsToNewWeather;
    weather.ChangeWeather(weatherName);
}

void FinaleCutsceneLogic::ToggleGameUI(bool enabled) {
    LogCall("ToggleGameUI(" + Written(enabled) + ")");
    Screens().ToggleGameUI(enabled);
    // The on-screen controls may be absent, and then only the ordinary game UI is switched.
    if (Game().OnScreenControlManager) Game().OnScreenControlManager->SetShortcutBarActive(enabled);
}

void FinaleCutsceneLogic::ToggleBoatModel(bool enabled) { Game().Player->ToggleBoatModel(enabled); }

// The curve and the duration are fields and thus the same for every flicker. Only what the lights
// do afterwards is chosen by the call.
void FinaleCutsceneLogic::FlickerBoatLights(bool enableAfterFinish) {
    Game().Player->BoatModelProxy->LightFlickerEffect->BeginFlicker(lightFlickerCurve, lightFlickerDurationSec,
                                                                    enableAfterFinish);
}

void FinaleCutsceneLogic::ToggleScrim(bool enabled) {
    LogCall("ToggleScrim()");
    // Each direction has its own duration. With 0.5 to appear and 2 to disappear, true passes 0.5
    // and false passes 2.
    Screens().ToggleHUDCoverScrim(enabled, enabled ? scrimAppearDurationSec : scrimDisppearDurationSec);
}

void FinaleCutsceneLogic::ToggleEngineAudio(bool enabled) {
    LogCall("ToggleEngineAudio()");
    Game().Player->ToggleBoatEngineAudio(enabled);
}

void FinaleCutsceneLogic::ToggleFinaleAudioSnapshot(float durationSec) {
    Game().AudioPlayer->TransitionToSnapshot(SnapshotType::MUSIC_ONLY, durationSec);
}
// Goes to the UNDOCKED mix whatever was heard before ToggleFinaleAudioSnapshot, since the earlier
// snapshot isn't remembered. The duration of either change comes from the timeline.
void FinaleCutsceneLogic::ToggleRegularAudioSnapshot(float durationSec) {
    Game().AudioPlayer->TransitionToSnapshot(SnapshotType::UNDOCKED, durationSec);
}

void FinaleCutsceneLogic::PlayGoodCreditsMusic() {
    Game().AudioPlayer->PlayMusic(goodCreditsTrackReference, AudioLayer::MUSIC_STINGER);
}
void FinaleCutsceneLogic::PlayBadCreditsMusic() {
    Game().AudioPlayer->PlayMusic(badCreditsTrackReference, AudioLayer::MUSIC_STINGER);
}

void FinaleCutsceneLogic::ToggleLighthousePointing(bool point) { lighthouseBeam->TogglePointToFinalePOI(point); }

// The old town is only made inactive, so the references in the list stay usable. The ruin is
// placed at the origin and not at the town's position, so the prefab's own offsets have to put its
// parts where they belong.
void FinaleCutsceneLogic::DestroyRezazurAzerir() {
    for (const auto& one : existingMarrowsObjects) one->SetActive(false);
    Instantiate(ruinedMarrowsPrefab, Vector3(0, 0, 0), Quaternion(1, 0, 0, 0));
}

// The signals carry no asset, so five small methods in the header each pass their own. The number
// serves only the log: 3 gives "OnVibrationType3SignalReceived()".
void FinaleCutsceneLogic::Vibrate(int number, const Asset<VibrationData>& vibration) {
    LogCall("OnVibrationType" + std::to_string(number) + "SignalReceived()");
    Shake(vibration);
}

void FinaleCutsceneLogic::CutToCredits() {
    LogCall("CutToCredits()");
    creditsVCam->SetEnabled(true);
    // Done before the boat is moved, or it could set off from its new place towards a target left
    // over from the scene.
    UnlockPlayerMovement();
    Game().Player->transform->SetPosition(creditsPlayerPosition->Position());
    Game().WeatherController->FinishChange(); // which has just begun when the end was skipped
    // A valid handle means that the credits were already made. The steps above may run again
    // without harm, but another instance would replace the handle and leave two listeners.
    // OnCreditsCompleted releases the handle.
    if (_creditsPrefabHandle.IsValid()) return;
    _creditsPrefabHandle = InstanceHandle::Make(creditsPrefab);
    // Waits here for the instance, because the lines below need its controller within this same
    // call.
    const auto credits = _creditsPrefabHandle.WaitForCompletion();
    if (!credits) {
        CustomDebug::LogError(
            "[FinaleCutsceneLogic] CutToCredits() can't show the credits. The game ends without them.");
        // Without credits there would be no completion to wait for, so the player is taken to the
        // title instead of being left at the credits camera.
        return Game().Loader->LoadTitleFromGame();
    }
    _creditsControllerInstance = credits->GetInChildren<CreditsController>(true);
    _creditsControllerInstance->SetCreditsMode(CreditsMode::SHOWING_IN_GAME);
    _creditsControllerInstance->OnCreditsCompleted.Add(this, &FinaleCutsceneLogic::OnCreditsCompleted);
}

void FinaleCutsceneLogic::OnCreditsCompleted() {
    // The listener is removed through the instance, so this comes before the reference is cleared.
    // The handle goes last, since releasing it gives up the object that the controller belongs to.
    _creditsControllerInstance->OnCreditsCompleted.Remove(this, &FinaleCutsceneLogic::OnCreditsCompleted);
    _creditsControllerInstance = nullptr;
    _creditsPrefabHandle.Release();
}

void FinaleCutsceneLogic::Describe(TypeBuilder<FinaleCutsceneLogic>& type) {
    using Logic = FinaleCutsceneLogic;
    type.Base<Component>();
    type.Fields<&Logic::lightFlickerCurve, &Logic::lightFlickerDurationSec, &Logic::lighthouseBeam, &Logic::director,
                &Logic::badFinalePlayable, &Logic::goodFinalePlayable, &Logic::creditsPrefab, &Logic::creditsVCam,
                &Logic::scrimAppearDurationSec, &Logic::scrimDisppearDurationSec, &Logic::creditsPlayerPosition,
                &Logic::goodCreditsTrackReference, &Logic::badCreditsTrackReference, &Logic::existingMarrowsObjects,
                &Logic::ruinedMarrowsPrefab, &Logic::shouldBumpSteepness, &Logic::waveBump, &Logic::fogRemove,
                &Logic::vibrationType1, &Logic::vibrationType2, &Logic::vibrationType3, &Logic::vibrationType4,
                &Logic::vibrationType5>();
    // Only what timelines call is bound by name here. The two Play commands and
    // UnlockPlayerMovement are missing because talks reach them through the runner.
    type.Method<&Logic::TransitionToWeather>("TransitionToWeather");
    type.Method<&Logic::ToggleGameUI>("ToggleGameUI");
    type.Method<&Logic::ToggleBoatModel>("ToggleBoatModel");
    type.Method<&Logic::FlickerBoatLights>("FlickerBoatLights");
    type.Method<&Logic::ToggleScrim>("ToggleScrim");
    type.Method<&Logic::ToggleEngineAudio>("ToggleEngineAudio");
    type.Method<&Logic::ToggleFinaleAudioSnapshot>("ToggleFinaleAudioSnapshot");
    type.Method<&Logic::ToggleRegularAudioSnapshot>("ToggleRegularAudioSnapshot");
    type.Method<&Logic::PlayGoodCreditsMusic>("PlayGoodCreditsMusic");
    type.Method<&Logic::PlayBadCreditsMusic>("PlayBadCreditsMusic");
    type.Method<&Logic::ToggleLighthousePointing>("ToggleLighthousePointing");
    type.Method<&Logic::DestroyRezazurAzerir>("DestroyRezazurAzerir");
    type.Method<&Logic::OnVibrationType1SignalReceived>("OnVibrationType1SignalReceived");
    type.Method<&Logic::OnVibrationType2SignalReceived>("OnVibrationType2SignalReceived");
    type.Method<&Logic::OnVibrationType3SignalReceived>("OnVibrationType3SignalReceived");
    type.Method<&Logic::OnVibrationType4SignalReceived>("OnVibrationType4SignalReceived");
    type.Method<&Logic::OnVibrationType5SignalReceived>("OnVibrationType5SignalReceived");
    type.Method<&Logic::CutToCredits>("CutToCredits");
}

} // namespace murkwell
