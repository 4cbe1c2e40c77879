#pragma once

#include "core/prelude.h"
#include "engine/animation/animator.h"
#include "engine/canvas/image.h"
#include "engine/events/callback.h"
#include "engine/objects/component.h"

namespace murkwell {

// One point of research: filled, empty or just filling.
class ResearchNotch final : public Component {
public:
    Callback<> OnAnimationCompleteAction; // it is full

    void SetFilled(bool filled);
    void AnimateFill() { animator->SetTrigger("fill"); }

    static void Describe(TypeBuilder<ResearchNotch>& type);

private:
    void OnEnabled() override;
    void OnAnimationComplete(); // called by the animation

    Ref<Image> image;
    Ref<Image> fillImage;
    Ref<Animator> animator;
};

} // namespace murkwell
