/*
 * Keeps the offered item and the flag in step: Activate sets both and Deactivate clears both, so
 * no old item lingers.
 */
#include "fishing/item_poi_handler.h"

#include "engine/reflection/type_builder.h"
#include "fishing/item_poi.h"

namespace murkwell {

void ItemPOIHandler::Activate(Ref<murkwell::ItemPOI> itemPOI) {
    ItemPOI = itemPOI;
    IsHandlerActive = true;
}

void ItemPOIHandler::Deactivate() {
    ItemPOI = nullptr;
    IsHandlerActive = false;
}

void ItemPOIHandler::Describe(TypeBuilder<ItemPOIHandler>& type) { type.Base<Component>(); }

} // namespace murkwell
