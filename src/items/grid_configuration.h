#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/math/vectors.h"
#include "items/item_enums.h"

namespace murkwell {

class ItemData;

// What some cells of a layout accept in place of what the others do.
struct CellGroupConfiguration {
    std::vector<IntVector2> cells;
    ItemType itemType = ItemType::NONE;
    ItemSubtype itemSubtype = ItemSubtype::NONE;
    bool isHidden = false;
    bool damageImmune = false;

    static void Describe(TypeBuilder<CellGroupConfiguration>& type);
};

// The layout of a grid: its size and what its cells accept.
class GridConfiguration final : public DataAsset {
public:
    std::vector<CellGroupConfiguration> cellGroupConfigs; // a later one wins where two name a cell
    ItemType mainItemType = ItemType::NONE;
    ItemSubtype mainItemSubtype = ItemSubtype::NONE;
    Asset<ItemData> mainItemData; // when set, nothing else is accepted
    bool itemsInThisBelongToPlayer = false;
    bool canAddItemsInQuestMode = false;
    bool hasUnderlay = false;
    int columns = 0;
    int rows = 0;

    int GetSize() const { return columns * rows; }

    static void Describe(TypeBuilder<GridConfiguration>& type);
};

} // namespace murkwell
