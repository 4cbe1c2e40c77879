#pragma once

#include "fishing/poi.h"

namespace murkwell {

// The boat can travel from one to its partner.
class TeleportAnchorPOI final : public POI {
public:
    Ref<TeleportAnchorPOI> PairedAnchor;
    bool canBeRetrieved = false; // by the player, who placed it

    static void Describe(TypeBuilder<TeleportAnchorPOI>& type);

private:
    void OnEnabled() override;
};

} // namespace murkwell
