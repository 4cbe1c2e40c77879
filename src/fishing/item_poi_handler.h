#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

class ItemPOI;

// Offers to collect a floating item.
class ItemPOIHandler final : public Component {
public:
    Ref<murkwell::ItemPOI> ItemPOI; // offered now
    bool IsHandlerActive = false;

    void Activate(Ref<murkwell::ItemPOI> itemPOI);
    void Deactivate();

    static void Describe(TypeBuilder<ItemPOIHandler>& type);
};

} // namespace murkwell
