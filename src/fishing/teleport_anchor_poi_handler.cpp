/*
 * Remembers which anchor is on offer. Activate and Deactivate change the anchor and the flag
 * together, so the two agree.
 */
#include "fishing/teleport_anchor_poi_handler.h"

#include "engine/reflection/type_builder.h"
#include "fishing/teleport_anchor_poi.h"

namespace murkwell {

// The member hides the class of the same name, hence the namespace in the parameter.
void TeleportAnchorPOIHandler::Activate(Ref<murkwell::TeleportAnchorPOI> anchor) {
    TeleportAnchorPOI = anchor;
    IsHandlerActive = true;
}

void TeleportAnchorPOIHandler::Deactivate() {
    TeleportAnchorPOI = nullptr;
    IsHandlerActive = false;
}

void TeleportAnchorPOIHandler::Describe(TypeBuilder<TeleportAnchorPOIHandler>& type) { type.Base<Component>(); }

} // namespace murkwell
