#include "screens/grid_cell.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void GridCell::Describe(TypeBuilder<GridCell>& type) { type.Base<Component>(); }

} // namespace murkwell
