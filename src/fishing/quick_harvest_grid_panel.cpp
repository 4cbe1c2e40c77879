#include "fishing/quick_harvest_grid_panel.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void QuickHarvestGridPanel::Describe(TypeBuilder<QuickHarvestGridPanel>& type) { type.Base<Component>(); }

} // namespace murkwell
