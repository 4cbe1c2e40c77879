#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_mixer.h"
#include "engine/objects/component.h"

namespace engine {
class ImpulseSource;
class ParticleSystem;
} // namespace engine

namespace murkwell {

class VibrationData;

// Lets a field of floes burst: one burst at a time, wherever the boat is.
class IceBlockController final : public Component {
public:
    Asset<VibrationData> vibrationData;
    Ref<ImpulseSource> impulseSource;
    Ref<ParticleSystem> shatterEffect;
    std::vector<Asset<AudioClip>> shatterClips;
    Asset<AudioGroup> audioMixerGroup;
    float audioCloseDistance = 0;
    float audioFarDistance = 0;

    void OnIceBlockShatter(const Transform& floe);

    static void Describe(TypeBuilder<IceBlockController>& type);
};

// A floe. It bursts when the icebreaker rams it, and is back when the game is loaded again.
class IceBlock final : public Component {
public:
    Ref<IceBlockController> iceBlockController;

    void Randomize(); // for whoever strews floes: another turn and size

    static void Describe(TypeBuilder<IceBlock>& type);

private:
    void OnTriggerEntered(Collider& other) override;
};

} // namespace murkwell
