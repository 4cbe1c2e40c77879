#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "input/ui_element_action_activator.h"

namespace murkwell {

// The buttons and sticks on the screen of a phone.
class OnScreenControlManager final : public Component {
public:
    // Under the finger that went down last; there may be none.
    Ref<UIElementActionActivator> ActiveActionTouchInputElement;

    bool IsShowingOnScreenControls() const { return false; }

    static void Describe(TypeBuilder<OnScreenControlManager>& type);
};

} // namespace murkwell
