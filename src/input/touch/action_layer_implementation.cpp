/*
 * Registers the two switches shared by the touch layers, for touch input and the shortcut bar, as
 * reflected fields.
 */
#include "input/touch/action_layer_implementation.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void ActionLayerImplementation::Describe(TypeBuilder<ActionLayerImplementation>& type) {
    type.Base<Component>();
    type.Fields<&ActionLayerImplementation::enableTouchInput, &ActionLayerImplementation::enableShortcutBar>();
}

} // namespace murkwell
