#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/reflection/enum_table.h"
#include "items/item_enums.h"

namespace murkwell {

class SpatialItemData;

struct ShopItemData {
    Asset<SpatialItemData> itemData;
    int count = 0;
    float chance = 1; // of each one; for what is always in stock

    static void Describe(TypeBuilder<ShopItemData>& type);
};

struct PhaseLinkedShopData {
    std::vector<ShopItemData> itemData;
    int phase = 0; // the world's, from which on they are sold

    static void Describe(TypeBuilder<PhaseLinkedShopData>& type);
};

struct DialogueLinkedShopData {
    enum class RequireMode { ANY, ALL };

    std::vector<ShopItemData> itemData;
    std::vector<std::string> dialogueNodes; // that were visited
    RequireMode requireMode = RequireMode::ANY;

    bool IsUnlocked() const;
    static void Describe(TypeBuilder<DialogueLinkedShopData>& type);
};
EnumTable Describe(DialogueLinkedShopData::RequireMode);

// What a shop sells.
class ShopData final : public DataAsset {
public:
    std::vector<ShopItemData> alwaysInStock;
    std::vector<PhaseLinkedShopData> phaseLinkedShopData;
    std::vector<DialogueLinkedShopData> dialogueLinkedShopData;
    std::vector<ItemSubtype> itemSubtypesFromResearchPool; // sold once researched
    int countOfEachItemFromResearchPool = 0;

    std::vector<Asset<SpatialItemData>> GetNewStock() const; // each piece by itself

    static void Describe(TypeBuilder<ShopData>& type);
};

} // namespace murkwell
