#pragma once

#include "core/prelude.h"
#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_mixer.h"
#include "engine/objects/component.h"

namespace engine {
class Animator;
}

namespace murkwell {

// Roots that rise out of the water before a troubled mind, and sink again.
class TSRootWall final : public Component {
public:
    Asset<AudioClip> emergeClip;
    Asset<AudioClip> submergeClip;
    Ref<Animator> animator;
    Asset<AudioGroup> audioMixerGroup;
    float minTimeBetweenChecks = 0; // seconds
    float maxTimeBetweenChecks = 0;
    float minPlayerDistance = 0; // metres; a nearer boat is safe from them
    float maxPlayerDistance = 0;
    float playerSanityThreshold = 0;
    float sfxCloseDistance = 0;
    float sfxFarDistance = 0;

    void TryChangeState();

    static void Describe(TypeBuilder<TSRootWall>& type);

private:
    void OnEnabled() override;
    void OnFirstFrame() override { DrawNextCheck(); }
    void OnFrame() override;
    void DrawNextCheck();
    bool CanRise(float distance) const;

    bool isShowing = false;
    float timeUntilNextStateCheck = 0;
};

} // namespace murkwell
