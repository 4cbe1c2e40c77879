#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "items/item_data.h"

namespace murkwell {

class MurkwellPlayerActionHold;
class MurkwellPlayerActionPress;
class TeleportAnchorPOI;

// Offers to travel to the partner of an anchor, and to take back one that the player has placed.
class TeleportAnchorPOIHandler final : public Component {
public:
    Asset<SpatialItemData> itemData;                    // of an anchor that is taken back
    Ref<murkwell::TeleportAnchorPOI> TeleportAnchorPOI; // offered now
    bool IsHandlerActive = false;

    void Activate(Ref<murkwell::TeleportAnchorPOI> anchor);
    void Deactivate();

    static void Describe(TypeBuilder<TeleportAnchorPOIHandler>& type);

private:
    void OnCreated() override;
    void OnPressTeleportComplete();
    void OnPressRetrieveComplete();
    void RemoveAnchor();

    Shared<MurkwellPlayerActionPress> retrieveAction;
    Shared<MurkwellPlayerActionPress> retrieveActionSecondary;
    Shared<MurkwellPlayerActionHold> teleportAction;
};

} // namespace murkwell
