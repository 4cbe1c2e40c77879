#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/audio/audio_clip.h"
#include "engine/objects/component.h"

namespace engine {
class AudioSource;
}

namespace murkwell {

class VibrationData;

// Feels for ooze at the boat's hull, where it holds the boat back, and around it, where it can be heard.
class PlayerOozeDetector final : public Component {
public:
    static void Describe(TypeBuilder<PlayerOozeDetector>& type);

private:
    void OnFrame() override;
    void DetectOoze();
    void SetOozeNear(bool isNear, const Vector3& place);
    void SetOozeFar(bool isFar);

    float detectionRepeatDelaySec = 0;
    float oozeNearLostDelaySec = 0;
    float oozeFarLostDelaySec = 0;
    std::vector<Ref<Transform>> nearDetectionPositions, farDetectionPositions;
    Asset<ObjectTemplate> oozeSplashVFX;
    Ref<AudioSource> oozeEntrySplashAudioSource;
    Asset<VibrationData> oozeEntryVibrationData;
    std::vector<Asset<AudioClip>> oozeEntrySplashSFX;
    Ref<AudioSource> oozeOtherworldAmbience;
    float oozeAmbienceFadeSpeedModifier = 0; // the share of the way in a second

    bool isOozeNear = false;
    bool isOozeFar = false;
    double timeOfLastDetection = 0;
    double timeOfLastOozeNear = 0;
    double timeOfLastOozeFar = 0;
};

} // namespace murkwell
