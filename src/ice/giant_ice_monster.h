#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/objects/component.h"

namespace engine {
class AudioSource;
}

// What is heard of the giant that stands frozen in the ice.
namespace murkwell {

// The more has happened in his ice, the tenser his heart beats, until he is left in peace.
class GiantIceMonsterHeartbeat final : public Component {
public:
    Ref<AudioSource> heartbeatAudioSource;
    std::vector<Asset<AudioClip>> heartbeatsNormal, heartbeatsMedium, heartbeatsTense;
    float timeBetweenBeatsMin = 0; // seconds
    float timeBetweenBeatsMax = 0;

    static void Describe(TypeBuilder<GiantIceMonsterHeartbeat>& type);

private:
    void OnCreated() override { DrawNextBeat(); }
    void OnFrame() override;
    void DrawNextBeat();
    void TryBeat();

    float timeUntilNextBeat = 0;
};

// The first sight of him has a sound of its own.
class GiantIceMonsterRevealSFXTrigger final : public Component {
public:
    Ref<AudioSource> audioSource;

    static void Describe(TypeBuilder<GiantIceMonsterRevealSFXTrigger>& type);

private:
    void OnTriggerEntered(Collider&) override { Reveal(); }
    void OnCollisionEntered(const Contact&) override { Reveal(); }
    void Reveal();
};

// His call, when a timeline switches it on.
class GiantIceMonsterTimelineCall final : public Component {
public:
    Ref<AudioSource> audioSource;
    std::vector<Asset<AudioClip>> callClips; // for the phases from 1 on

    static void Describe(TypeBuilder<GiantIceMonsterTimelineCall>& type);

private:
    void OnEnabled() override;
};

} // namespace murkwell
