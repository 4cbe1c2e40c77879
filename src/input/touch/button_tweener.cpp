/*
 * Shows a button by scaling it up from nothing, and hides it by scaling it down and deactivating
 * the object once that is done. A running scaleOutTween marks a button as already hidden, although
 * its object is still active.
 */
#include "input/touch/button_tweener.h"

#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/tweens/transform_tweens.h"

namespace murkwell {

void ButtonTweener::SetVisilibity(bool visible, float secondsToVanish) {
    // While it shrinks, a second hide returns here, but a show goes on, ends the shrinking and
    // grows the button anew.
    if (visible == (object->IsActiveSelf() && !scaleOutTween.IsRunning())) return;
    Tweens::KillAll(*transform);
    if (visible) {
        object->SetActive(true);
        TweenScale(*transform, Vector3(1), usualSeconds).From(Vector3(0));
    } else {
        scaleOutTween = TweenScale(*transform, Vector3(0), secondsToVanish).From(Vector3(1));
        scaleOutTween.OnCompleted(this, &ButtonTweener::Vanish);
    }
}

void ButtonTweener::Vanish() { object->SetActive(false); }

// Nobody would see the rest.
void ButtonTweener::OnDisabled() {
    // A shrinking cut short must still deactivate the object, or it would come back along with its
    // parent.
    if (!scaleOutTween.IsRunning()) return;
    scaleOutTween.Kill();
    Vanish();
}

void ButtonTweener::Describe(TypeBuilder<ButtonTweener>& type) { type.Base<Component>(); }
void InteractButtonTweener::Describe(TypeBuilder<InteractButtonTweener>& type) { type.Base<ButtonTweener>(); }

} // namespace murkwell
