#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_source.h"
#include "engine/objects/component.h"

namespace murkwell {

// Sounds from its place again and again, after pauses of changing length.
class IntermittentSFXPlayer final : public Component {
public:
    static inline bool playSFXClips = true; // for those who listen to the debug command

    std::vector<AssetReference<AudioClip>> assetReferences;
    Asset<AudioGroup> audioMixerGroup;
    AudioRolloff audioRolloffMode = AudioRolloff::LOGARITHMIC;
    float volumeScale = 0;
    float minDelaySec = 0;
    float maxDelaySec = 0;
    float minDistance = 0; // metres
    float maxDistance = 0;
    bool affectedByDebugCommand = false;

    static void Describe(TypeBuilder<IntermittentSFXPlayer>& type);

private:
    void OnCreated() override;
    void OnFrame() override;

    float timeUntilNextPlay = 0;
};

// A dolphin that comes out of the water. Content binds its jump to it.
class DolphinAudio final : public Component {
public:
    std::vector<Asset<AudioClip>> jumpAudioClips;
    Ref<AudioSource> audioSource;

    void PlayJumpSFX();

    static void Describe(TypeBuilder<DolphinAudio>& type);
};

} // namespace murkwell
