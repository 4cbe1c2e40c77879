/*
 * Describes the anchor to the type system as a POI.
 */
#include "harvest/teleport_anchor_poi.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void TeleportAnchorPOI::Describe(TypeBuilder<TeleportAnchorPOI>& type) { type.Base<POI>(); }

} // namespace murkwell
