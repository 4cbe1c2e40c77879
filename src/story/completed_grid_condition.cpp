/*
 * Judges whether the contents of a quest grid meet a condition. Each condition carries its own
 * targets and reads them against the grid's spatialItems; the grid is taken as const, and no
 * result is kept between calls. The two conditions on type and subtype share HoldsOnly, which
 * turns a grid down as soon as one foreign item lies in it, while the others ignore what they
 * don't look for or ask for an empty grid.
 */
#include "story/completed_grid_condition.h"

#include <algorithm>

#include "core/enum_helper.h"
#include "engine/reflection/type_builder.h"
#include "items/serializable_grid.h"

namespace murkwell {
namespace {

// True for an empty grid, as all_of is, so the callers' own counts must decide that case. One item
// without spatial data makes it false.
bool HoldsOnly(const SerializableGrid& grid, ItemType itemType, ItemSubtype itemSubtype) {
    return std::all_of(grid.spatialItems.begin(), grid.spatialItems.end(), [&](const auto& item) {
        const auto data = item->template GetItemData<SpatialItemData>();
        return data && EnumHelper::Contains(itemType, data->itemType) &&
               EnumHelper::Contains(itemSubtype, data->itemSubtype);
    });
}

} // namespace

bool ItemCountCondition::Evaluate(const SerializableGrid& grid) const { return CountItems(grid) >= count; }

int ItemCountCondition::CountItems(const SerializableGrid& grid) const {
    // Linked aberrations matter only if the wanted item is itself a fish; for anything else the
    // cast gives null and the comparison by id is all that is left.
    const bool countsAberrations = allowLinkedAberrations && item.As<FishItemData>();
    return static_cast<int>(std::count_if(grid.spatialItems.begin(), grid.spatialItems.end(), [&](const auto& one) {
        // An item with the wanted id counts whatever the flag says. With two of the wanted fish
        // and one aberration whose nonAberrationParent is that fish, the result is 3 with
        // allowLinkedAberrations and 2 without.
        if (one->id == item->id) return true;
        const auto fish = countsAberrations ? one->template GetItemData<FishItemData>() : nullptr;
        return fish && fish->isAberration && fish->nonAberrationParent && fish->nonAberrationParent->id == item->id;
    }));
}

bool EmptyCondition::Evaluate(const SerializableGrid& grid) const { return grid.spatialItems.empty(); }

bool CellCountOfItemTypeAndSubtypeCondition::Evaluate(const SerializableGrid& grid) const {
    if (!HoldsOnly(grid, itemType, itemSubtype)) return false;
    int cells = 0;
    // The data is used without a null check because HoldsOnly has just found it on each item, so
    // that test has to stay first. Items of 2 and 3 cells add up to 5, which meets a target of 5
    // or less.
    for (const auto& item : grid.spatialItems) cells += item->GetItemData<SpatialItemData>()->GetSize();
    return cells >= targetCellCount;
}

// One item too many fails here: 4 matching items do not meet a target of 3.
bool ExactCountOfItemTypeAndSubtypeCondition::Evaluate(const SerializableGrid& grid) const {
    return HoldsOnly(grid, itemType, itemSubtype) && static_cast<int>(grid.spatialItems.size()) == targetItemCount;
}

bool AberrationCountCondition::Evaluate(const SerializableGrid& grid) const {
    const auto isAberrant = [](const auto& item) {
        const auto fish = item->template GetItemData<FishItemData>();
        return fish && fish->isAberration;
    };
    // Other items may lie beside the aberrations without harm. A target of 0 is met by any grid,
    // even an empty one.
    return std::count_if(grid.spatialItems.begin(), grid.spatialItems.end(), isAberrant) >= targetItemCount;
}

void CompletedGridCondition::Describe(TypeBuilder<CompletedGridCondition>&) {}

void ItemCountCondition::Describe(TypeBuilder<ItemCountCondition>& type) {
    type.Base<CompletedGridCondition>();
    type.Fields<&ItemCountCondition::item, &ItemCountCondition::count, &ItemCountCondition::allowLinkedAberrations>();
}

void EmptyCondition::Describe(TypeBuilder<EmptyCondition>& type) { type.Base<CompletedGridCondition>(); }

void CellCountOfItemTypeAndSubtypeCondition::Describe(TypeBuilder<CellCountOfItemTypeAndSubtypeCondition>& type) {
    type.Base<CompletedGridCondition>();
    type.Fields<&CellCountOfItemTypeAndSubtypeCondition::itemType, &CellCountOfItemTypeAndSubtypeCondition::itemSubtype,
                &CellCountOfItemTypeAndSubtypeCondition::targetCellCount>();
}

void ExactCountOfItemTypeAndSubtypeCondition::Describe(TypeBuilder<ExactCountOfItemTypeAndSubtypeCondition>& type) {
    type.Base<CompletedGridCondition>();
    type.Fields<&ExactCountOfItemTypeAndSubtypeCondition::itemType,
                &ExactCountOfItemTypeAndSubtypeCondition::itemSubtype,
                &ExactCountOfItemTypeAndSubtypeCondition::targetItemCount>();
}

void AberrationCountCondition::Describe(TypeBuilder<AberrationCountCondition>& type) {
    type.Base<CompletedGridCondition>();
    type.Fields<&AberrationCountCondition::targetItemCount>();
}

} // namespace murkwell
