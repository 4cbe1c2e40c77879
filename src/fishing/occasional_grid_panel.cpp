#include "fishing/occasional_grid_panel.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void OccasionalGridPanel::Describe(TypeBuilder<OccasionalGridPanel>& type) { type.Base<Component>(); }

} // namespace murkwell
