/*
 * Lists the three measures of a sea floor for the engine's type description.
 */
#include "sea/sea_floor.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void SeaFloor::Describe(TypeBuilder<SeaFloor>& type) {
    type.Base<Component>();
    type.Fields<&SeaFloor::depth, &SeaFloor::radius, &SeaFloor::slope>();
}

} // namespace murkwell
