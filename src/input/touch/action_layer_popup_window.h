#pragma once

#include "input/touch/action_layer_implementation.h"
#include "ui/ui_enums.h"

namespace murkwell {

// In windows that lie over everything else. All of its objects may be absent.
class ActionLayerPopupWindow final : public ActionLayerImplementation {
public:
    static void Describe(TypeBuilder<ActionLayerPopupWindow>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUIWindowToggled(UIWindowType windowType, bool visible);

    Ref<SceneObject> mapControls;
    Ref<SceneObject> defaultControls;
    Ref<SceneObject> upgradeControls;
};

} // namespace murkwell
