#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

class TeleportAnchorPOI;

// Offers to travel to the partner of an anchor.
class TeleportAnchorPOIHandler final : public Component {
public:
    Ref<murkwell::TeleportAnchorPOI> TeleportAnchorPOI; // offered now
    bool IsHandlerActive = false;

    void Activate(Ref<murkwell::TeleportAnchorPOI> anchor);
    void Deactivate();

    static void Describe(TypeBuilder<TeleportAnchorPOIHandler>& type);
};

} // namespace murkwell
