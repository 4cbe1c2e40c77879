/*
 * Rocks its button by 15 degrees and back for as long as it is enabled. Each round starts the
 * next: 2 s of rest, 0.2 s out and 0.5 s back make 2.7 s.
 */
#include "input/touch/action_button_tweener.h"

#include "engine/reflection/type_builder.h"
#include "engine/tweens/transform_tweens.h"

namespace murkwell {

void ActionButtonTweener::Shake() {
    shake = Tweens::Sequence({TweenLocalRotation(*transform, {0, 0, -15}, 0.2f).Ease(Easing::OUT_CUBIC).Delay(2),
                              TweenLocalRotation(*transform, {0, 0, 0}, 0.5f).Ease(Easing::OUT_ELASTIC)});
    shake.OnCompleted(this, &ActionButtonTweener::Shake);
}

void ActionButtonTweener::OnDisabled() {
    shake.Kill();
    // The tween may have been stopped halfway, with the button still tilted.
    transform->SetLocalEulerAngles({0, 0, 0});
}

void ActionButtonTweener::Describe(TypeBuilder<ActionButtonTweener>& type) { type.Base<Component>(); }

} // namespace murkwell
