/*
 * Describes for reflection the fields that all points share; ItemPOI builds on them by naming POI
 * as its base.
 */
#include "points/poi.h"

#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void POI::Describe(TypeBuilder<POI>& type) {
    type.Base<Component>();
    type.Fields<&POI::canBeGhostWindTarget, &POI::ghostWindTargetTransform, &POI::interactPointTargetTransform>();
}

} // namespace murkwell
