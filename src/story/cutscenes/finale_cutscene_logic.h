#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/assets/object_template.h"
#include "engine/audio/audio_clip.h"
#include "engine/math/curve.h"
#include "engine/objects/component.h"

namespace engine {
class Timeline;
class TimelinePlayer;
class VirtualCamera;
} // namespace engine

namespace murkwell {

class CreditsController;
class LighthouseBeam;
class VibrationData;

// Plays one of the story's two ends when a talk says so. Their timelines tell it what to do with the world, and end
// with the credits. It also lets the boat go again for talks that had steered it.
class FinaleCutsceneLogic final : public Component {
public:
    Curve lightFlickerCurve;
    float lightFlickerDurationSec = 0;
    Ref<murkwell::LighthouseBeam> lighthouseBeam;
    Ref<TimelinePlayer> director; // plays when it is switched on
    Asset<Timeline> badFinalePlayable;
    Asset<Timeline> goodFinalePlayable;
    AssetReference<ObjectTemplate> creditsPrefab;
    Ref<VirtualCamera> creditsVCam;
    float scrimAppearDurationSec = 0;
    float scrimDisppearDurationSec = 0;
    Ref<Transform> creditsPlayerPosition;
    AssetReference<AudioClip> goodCreditsTrackReference;
    AssetReference<AudioClip> badCreditsTrackReference;
    std::vector<Ref<SceneObject>> existingMarrowsObjects; // the town
    Asset<ObjectTemplate> ruinedMarrowsPrefab;
    // Moved by the timelines.
    bool shouldBumpSteepness = false;
    float waveBump = 0;
    float fogRemove = 0;
    Asset<VibrationData> vibrationType1, vibrationType2, vibrationType3, vibrationType4, vibrationType5;

    // From the timelines.
    void TransitionToWeather(const std::string& weatherName);
    void ToggleGameUI(bool enabled);
    void ToggleBoatModel(bool enabled);
    void FlickerBoatLights(bool enableAfterFinish);
    void ToggleScrim(bool enabled);
    void ToggleEngineAudio(bool enabled);
    void ToggleFinaleAudioSnapshot(float durationSec);
    void ToggleRegularAudioSnapshot(float durationSec);
    void PlayGoodCreditsMusic();
    void PlayBadCreditsMusic();
    void ToggleLighthousePointing(bool point);
    void DestroyRezazurAzerir();
    void OnVibrationType1SignalReceived() { Vibrate(1, vibrationType1); }
    void OnVibrationType2SignalReceived() { Vibrate(2, vibrationType2); }
    void OnVibrationType3SignalReceived() { Vibrate(3, vibrationType3); }
    void OnVibrationType4SignalReceived() { Vibrate(4, vibrationType4); }
    void OnVibrationType5SignalReceived() { Vibrate(5, vibrationType5); }
    void CutToCredits();

    static void Describe(TypeBuilder<FinaleCutsceneLogic>& type);

private:
    void OnCreated() override;
    void OnFrame() override;

    void PlayBadFinaleCutscene();
    void PlayGoodFinaleCutscene();
    void Play(const Asset<Timeline>& finale);
    void UnlockPlayerMovement();
    static void Vibrate(int number, const Asset<VibrationData>& vibration);
    void OnCreditsCompleted();

    InstanceHandle _creditsPrefabHandle;
    Ref<CreditsController> _creditsControllerInstance;
};

} // namespace murkwell
