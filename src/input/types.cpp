#include "input/types.h"

#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "input/on_screen_control_manager.h"
#include "input/ui_element_action_activator.h"

namespace murkwell {

void AddInputTypes() {
    Types::Add<MurkwellInputManager>();
    Types::Add<OnScreenControlManager>();
    Types::Add<UIElementActionActivator>();
}

} // namespace murkwell
