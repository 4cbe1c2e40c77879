#include "screens/grid_object.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void GridObject::Describe(TypeBuilder<GridObject>& type) { type.Base<Component>(); }

} // namespace murkwell
