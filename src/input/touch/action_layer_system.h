#pragma once

#include "engine/input/touch_controls.h"
#include "input/touch/action_layer_implementation.h"

namespace murkwell {

// In the title and the settings.
class ActionLayerSystem final : public ActionLayerImplementation {
public:
    static void Describe(TypeBuilder<ActionLayerSystem>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnBindingRequested();
    void OnBindingEnded();

    Ref<TouchButton> rebindInputButtonTouchInterceptor; // while the game waits for a new key
};

} // namespace murkwell
