/*
 * Names the fields and enum values of the shop data for the reflection system, from single offers
 * up to the whole shop, whose lists are made of the smaller types.
 */
#include "items/shop_data.h"

#include "engine/reflection/type_builder.h"
#include "items/item_data.h"

namespace murkwell {

EnumTable Describe(DialogueLinkedShopData::RequireMode) {
    using enum DialogueLinkedShopData::RequireMode;
    // A new mode has to be added here as well as in the enum.
    return EnumTable::Of<ANY, ALL>();
}

void ShopItemData::Describe(TypeBuilder<ShopItemData>& type) {
    type.Fields<&ShopItemData::itemData, &ShopItemData::count, &ShopItemData::chance>();
}

void PhaseLinkedShopData::Describe(TypeBuilder<PhaseLinkedShopData>& type) {
    type.Fields<&PhaseLinkedShopData::itemData, &PhaseLinkedShopData::phase>();
}

void DialogueLinkedShopData::Describe(TypeBuilder<DialogueLinkedShopData>& type) {
    type.Fields<&DialogueLinkedShopData::itemData, &DialogueLinkedShopData::dialogueNodes,
                &DialogueLinkedShopData::requireMode>();
}

void ShopData::Describe(TypeBuilder<ShopData>& type) {
    type.Base<DataAsset>();
    // A field left out of this list would stay unknown to reflection and keep its default.
    type.Fields<&ShopData::alwaysInStock, &ShopData::phaseLinkedShopData, &ShopData::dialogueLinkedShopData,
                &ShopData::itemSubtypesFromResearchPool, &ShopData::countOfEachItemFromResearchPool>();
}

} // namespace murkwell
