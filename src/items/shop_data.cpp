#include "items/shop_data.h"

#include <algorithm>

#include "core/managers.h"
#include "engine/math/random.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {
namespace {

using Stock = std::vector<Asset<SpatialItemData>>;

void AddAll(Stock& stock, const std::vector<ShopItemData>& offer) {
    for (const auto& item : offer) stock.insert(stock.end(), std::max(item.count, 0), item.itemData);
}

void AddByChance(Stock& stock, const std::vector<ShopItemData>& offer) {
    for (const auto& item : offer) {
        for (int unit = 0; unit < item.count; ++unit) {
            if (Random::Value() < item.chance) stock.push_back(item.itemData);
        }
    }
}

} // namespace

bool DialogueLinkedShopData::IsUnlocked() const {
    const MurkwellDialogueRunner& dialogue = Runner();
    return requireMode == RequireMode::ANY ? dialogue.GetHasVisitedAnyNodes(dialogueNodes)
                                           : dialogue.GetHasVisitedAllNodes(dialogueNodes);
}

Stock ShopData::GetNewStock() const {
    const SaveData& save = Record();
    Stock stock;
    AddByChance(stock, alwaysInStock);
    for (const auto& item : save.GetResearchedItemData()) {
        if (!item || std::ranges::count(itemSubtypesFromResearchPool, item->itemSubtype) == 0) continue;
        stock.insert(stock.end(), std::max(countOfEachItemFromResearchPool, 0), item);
    }
    for (const auto& offer : phaseLinkedShopData) {
        if (offer.phase <= save.WorldPhase()) AddAll(stock, offer.itemData);
    }
    for (const auto& offer : dialogueLinkedShopData) {
        if (offer.IsUnlocked()) AddAll(stock, offer.itemData);
    }
    std::erase(stock, nullptr); // content that could not be read
    return stock;
}

EnumTable Describe(DialogueLinkedShopData::RequireMode) {
    using enum DialogueLinkedShopData::RequireMode;
    return {"RequireMode", {{"ANY", ANY}, {"ALL", ALL}}};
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
    type.Fields<&ShopData::alwaysInStock, &ShopData::phaseLinkedShopData, &ShopData::dialogueLinkedShopData,
                &ShopData::itemSubtypesFromResearchPool, &ShopData::countOfEachItemFromResearchPool>();
}

} // namespace murkwell
