#pragma once

#include <vector>

#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_mixer.h"
#include "ooze/ooze_event.h"

namespace murkwell {

class PlayerDetector;

// A growth that bursts when the boat touches it, or when its time has come.
class OozeTumor final : public AnimatedOozeEvent {
public:
    void RequestEventFinish() override;

    static void Describe(TypeBuilder<OozeTumor>& type);

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnBanish() override;
    void OnSignal() override;
    void Explode();

    Asset<ObjectTemplate> oozeSplashVFX;
    Ref<PlayerDetector> playerDetector;
    Asset<AudioGroup> audioMixerGroup;
    std::vector<AssetReference<AudioClip>> popSFX;
};

} // namespace murkwell
