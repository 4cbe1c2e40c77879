#include "input/on_screen_control_manager.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void OnScreenControlManager::Describe(TypeBuilder<OnScreenControlManager>& type) { type.Base<Component>(); }

} // namespace murkwell
