/*
 * Holds the item on offer and the single press action that is added and removed as offers come and
 * go.
 */
#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class ItemPOI;
class MurkwellPlayerActionPress;

// Offers to collect a floating item.
class ItemPOIHandler final : public Component {
public:
    // The member hides the class of the same name in here, hence the qualified murkwell::ItemPOI.
    Ref<murkwell::ItemPOI> ItemPOI; // offered now
    bool IsHandlerActive = false;

    void Activate(Ref<murkwell::ItemPOI> itemPOI);
    void Deactivate();

    static void Describe(TypeBuilder<ItemPOIHandler>& type);

private:
    void OnCreated() override;
    void OnPressComplete();

    Shared<MurkwellPlayerActionPress> collectItemAction;
};

} // namespace murkwell
