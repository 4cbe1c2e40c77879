/*
 * Registers the tooltip component with its base and without fields.
 */
#include "ui/tooltip_ui.h"

#include "engine/reflection/type_builder.h"
#include "screens/grid_object.h"

namespace murkwell {

void TooltipUI::Describe(TypeBuilder<TooltipUI>& type) { type.Base<Component>(); }

} // namespace murkwell
