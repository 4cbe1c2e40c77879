/*
 * Gives buttons a way to appear and vanish by scaling, with a faster exit for interact buttons on
 * request. The public overloads choose the time and leave the work to the protected one.
 */
#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"

namespace murkwell {

// Lets its button grow out of nothing and shrink away.
class ButtonTweener : public Component {
public:
    void SetVisilibity(bool visible) { SetVisilibity(visible, usualSeconds); }

    static void Describe(TypeBuilder<ButtonTweener>& type);

protected:
    static constexpr float usualSeconds = 0.25f;
    // secondsToVanish counts for shrinking; growing takes usualSeconds.
    void SetVisilibity(bool visible, float secondsToVanish);

private:
    void OnDisabled() override;
    void Vanish();

    Tween scaleOutTween;
};

class InteractButtonTweener final : public ButtonTweener {
public:
    void SetVisilibity(bool visible, bool tweenFast) {
        // The base must be named: this overload hides the inherited ones, and a plain call would
        // turn the float into a bool and call itself.
        ButtonTweener::SetVisilibity(visible, tweenFast ? 0.075f : usualSeconds);
    }

    static void Describe(TypeBuilder<InteractButtonTweener>& type);
};

} // namespace murkwell
