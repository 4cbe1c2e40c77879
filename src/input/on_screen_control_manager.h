#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "fishing/poi_enums.h"
#include "input/ui_element_action_activator.h"

namespace murkwell {

// The buttons and sticks on the screen of a phone.
class OnScreenControlManager final : public Component {
public:
    // Under the finger that went down last; there may be none.
    Ref<UIElementActionActivator> ActiveActionTouchInputElement;
    bool IsPanelBackupBeingUsed = false; // the side panel shows its other content
    bool titleSettingsOpen = false;      // the settings lie over the title

    bool IsShowingOnScreenControls() const { return false; }
    void UpdateInteractPointVisibility(bool /*isVisible*/, InteractPointType /*interactPointType*/) {}
    bool IsPointerOverUITouchControl(const Vector2& /*pointerPos*/) const { return false; }
    void SetRetrieveButtonVisibility(bool /*isVisible*/) {}
    void SetDeployButtonVisibility(bool /*isVisible*/) {}

    // Of the game's own; false where it has none.
    static bool IsInUse();
    static bool HasControlAt(const Vector2& place);

    static void Describe(TypeBuilder<OnScreenControlManager>& type);
};

} // namespace murkwell
