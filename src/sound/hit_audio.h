#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_source.h"
#include "engine/objects/component.h"

// What hits the boat, and what holds on to it.
namespace murkwell {

// The hull against something. Content binds the boat's collisions to it.
class PlayerCollisionAudio final : public Component {
public:
    std::vector<AssetReference<AudioClip>> clipRefs;
    std::vector<AssetReference<AudioClip>> safeClipRefs; // of hits that do no harm

    void PlayRandom() const;
    void PlayRandomSafe() const;

    static void Describe(TypeBuilder<PlayerCollisionAudio>& type);
};

// Sounds from its place when the boat touches its collider.
class AudioPlayerOnCollision final : public Component {
public:
    std::vector<AssetReference<AudioClip>> clips;
    Asset<AudioGroup> audioMixerGroup;
    AudioRolloff rolloffMode = AudioRolloff::LOGARITHMIC;
    float min = 0; // metres
    float max = 0;
    bool use2DVolume = false;

    static void Describe(TypeBuilder<AudioPlayerOnCollision>& type);

private:
    void OnCollisionEntered(const Contact& contact) override;
    void OnTriggerEntered(Collider& other) override;
};

// Monsters that cling to the hull. The more there are, the louder they gnaw.
class AttachedMonsterAudio final : public Component {
public:
    Ref<AudioSource> attachedMonsterLoopingAudioSource;
    Asset<AudioClip> latchOnSFX;
    float maxVolume = 0;

    static void Describe(TypeBuilder<AttachedMonsterAudio>& type);

private:
    void OnEnabled() override;
    void OnFrame() override;
    void OnMonsterAttachedToPlayer();

    float currentVolumeTarget = 0;
};

} // namespace murkwell
