#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_source.h"
#include "engine/objects/component.h"

namespace murkwell {

class BuoyantObject;
class PlayerController;
class UpgradeData;

// The engine, as high and as loud as the boat is fast. Monsters that hold the boat drown it out.
class PlayerEngineAudio final : public Component {
public:
    Ref<PlayerController> playerControllerRef;
    Ref<AudioSource> audioSource;
    Ref<AudioSource> attachedMonsterLoopingAudioSource;
    Ref<AudioSource> oozeAudioSource;
    float velocityModifier = 0; // 1 / the speed at which it is highest and loudest
    float minPitch = 0;
    float maxPitch = 0;
    float minVolume = 0;
    float maxVolume = 0;
    float oozeMinPitch = 0;
    float oozeMaxPitch = 0;
    float oozeMinVolume = 0;
    float oozeMaxVolume = 0;
    float oozeChangeModifier = 0; // the share of the way to its new volume in a second
    float oozeVelocityModifier = 0;
    float autoMoveVelocityModifier = 0; // while the boat moves by itself
    float autoMovePitchModifier = 0;

    static void Describe(TypeBuilder<PlayerEngineAudio>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnUpgradesChanged(Asset<UpgradeData> upgradeData);
    void UpdateEngine(float speed, float pitchFactor);
    void UpdateOoze(float speed);

    bool shouldUpdateOoze = false;
};

// The water along the hull.
class BoatWakeAudio final : public Component {
public:
    Ref<AudioSource> audioSource;
    Ref<PlayerController> playerControllerRef;
    float velocityModifier = 0; // 1 / the speed at which it is loudest
    float minVolume = 0;
    float maxVolume = 0;

    static void Describe(TypeBuilder<BoatWakeAudio>& type);

private:
    void OnCreated() override { audioSource->volume = minVolume; }
    void OnFrame() override;
};

// The sea, as loud as it is rough around a floating body.
class HeavyWavesAudio final : public Component {
public:
    Ref<AudioSource> audioSource;
    Ref<BuoyantObject> buoyantObject;
    float minSteepness = 0;
    float maxSteepness = 1;
    float minVolume = 0;
    float maxVolume = 1;

    static void Describe(TypeBuilder<HeavyWavesAudio>& type);

private:
    void OnFrame() override;
};

} // namespace murkwell
