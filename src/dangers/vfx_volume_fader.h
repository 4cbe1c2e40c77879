#pragma once

#include "core/prelude.h"
#include "engine/async/routine.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"

namespace engine {
class Volume;
}

namespace murkwell {

// Fades how far a creature tints the picture around it. Where it stands is where the next fade begins.
class VFXVolumeFader final : public Component {
public:
    Ref<Volume> volume;
    bool fadeInOnAwake = false;
    float minBlendDistance = 0; // metres
    float maxBlendDistance = 0;
    float BlendDurationSec = 0;

    // To be started or waited for by a routine; they end with the fade.
    Routine FadeIn();
    Routine FadeOut();
    void FadeOut(float seconds);

    static void Describe(TypeBuilder<VFXVolumeFader>& type);

private:
    void OnCreated() override;
    Routine Fade(float blendDistance);

    Tween tweener;
};

} // namespace murkwell
