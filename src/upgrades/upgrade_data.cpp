/*
 * Answers what an upgrade costs in materials and how many cells it brings, and describes the
 * upgrade types for reflection.
 */
#include "upgrades/upgrade_data.h"

#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "story/quest_grid_config.h"

namespace murkwell {

// The materials come from the grid's configuration, not from the itemCost or upgradeCost fields,
// so gridConfig must be set.
std::vector<Shared<ItemCountCondition>> UpgradeData::GetItemCost() const { return gridConfig->ItemCosts(); }
GridKey UpgradeData::GetGridKey() const { return gridConfig->gridKey; }

// Adds up the cells of the groups: groups of 3 and 4 give 7, and no groups give 0. A cell listed
// in two groups counts twice.
int SlotUpgradeData::GetNewCellCount() const {
    std::size_t count = 0;
    for (const auto& group : cellGroupConfigs) count += group.cells.size();
    return static_cast<int>(count);
}

void UpgradeCost::Describe(TypeBuilder<UpgradeCost>& type) { type.Fields<&UpgradeCost::itemData, &UpgradeCost::num>(); }

void UpgradeData::Describe(TypeBuilder<UpgradeData>& type) {
    type.Base<DataAsset>();
    type.Fields<&UpgradeData::id, &UpgradeData::tier, &UpgradeData::sprite, &UpgradeData::gridConfig,
                &UpgradeData::titleKey, &UpgradeData::descriptionKey, &UpgradeData::monetaryCost,
                &UpgradeData::upgradeCost, &UpgradeData::itemCost, &UpgradeData::prerequisiteUpgrades>();
}

void HullUpgradeData::Describe(TypeBuilder<HullUpgradeData>& type) {
    type.Base<UpgradeData>();
    // A hull's cell count is a stored field, whereas a slot upgrade works its own out.
    type.Fields<&HullUpgradeData::hullGridConfiguration, &HullUpgradeData::engineAudioClip,
                &HullUpgradeData::newCellCount, &HullUpgradeData::hullSprite>();
}

void SlotUpgradeData::Describe(TypeBuilder<SlotUpgradeData>& type) {
    type.Base<UpgradeData>();
    type.Fields<&SlotUpgradeData::cellGroupConfigs, &SlotUpgradeData::isOfUseLater>();
}

} // namespace murkwell
