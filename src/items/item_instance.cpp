/*
 * Handles owned copies of items: finding their definition, wear and repair, comparison, infection
 * and saving. A copy saves its id and its own state, and looks up the shared definition when it is
 * first needed. Wear and repair both ask GetMaxDurability, so an item that doesn't wear, or whose
 * definition isn't found, is left as it is. Events are raised after the fields have changed, so
 * listeners see the new state.
 */
#include "items/item_instance.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "items/item_manager.h"

namespace murkwell {

Asset<ItemData> ItemInstance::FindItemData() const {
    // Only a successful search is remembered. A missing id is searched for and logged again on
    // each call, and callers get an empty handle.
    if (!_itemData) _itemData = Items().GetItemDataById<ItemData>(id);
    if (!_itemData) {
        CustomDebug::LogWarning("[ItemInstance] GetItemData() error: could not find itemData for item id: " + id);
    }
    return _itemData;
}

int NonSpatialItemInstance::CompareTo(const NonSpatialItemInstance* other) const {
    if (!other) return 1;
    // Puts new items first: a new one against an old one gives 0 - 1 = -1.
    return static_cast<int>(other->isNew) - static_cast<int>(isNew);
}

void SpatialItemInstance::SetIsOnDamagedCell(bool onDamagedCell) {
    // Keeps the event for real changes, so setting the same state again is silent.
    if (isOnDamagedCell == onDamagedCell) return;
    isOnDamagedCell = onDamagedCell;
    OnDamagedStatusChanged.Raise();
}

float SpatialItemInstance::GetMaxDurability() const {
    const auto data = GetItemData<SpatialItemData>();
    return data && data->damageMode == DamageMode::DURABILITY ? data->GetStartDurability() : 0;
}

void SpatialItemInstance::ChangeDurability(float changeInDays) {
    const float most = GetMaxDurability();
    // With a maximum of 10, a change of -3 takes 2 to 0, and one of 3 takes 9 to 10. No event is
    // raised, even when the item reaches its full durability this way.
    if (most > 0) durability = std::clamp(durability + changeInDays, 0.0f, most);
}

float SpatialItemInstance::GetMissingDurabilityAmount() const {
    const float most = GetMaxDurability();
    return most > 0 ? most - durability : 0;
}

void SpatialItemInstance::RepairToFullDurability() {
    const float most = GetMaxDurability();
    // Covers full items and those with a maximum of 0, so neither raises the event.
    if (most <= durability) return;
    durability = most;
    OnDurabilityRepaired.Raise();
}

bool SpatialItemInstance::Equals(const SpatialItemInstance* other) const {
    if (!other) return false;
    if (other == this) return true;
    // Compares kind, place and id only; two copies that differ in durability still count as equal.
    return typeid(*this) == typeid(*other) && GetPosition() == other->GetPosition() && id == other->id;
}

bool FishItemInstance::IsTrophySize() const { return size >= Config().trophyMaxSize; }

bool FishItemInstance::IsAberrant() const {
    const auto fish = GetItemData<FishItemData>();
    return fish && fish->isAberration;
}

void FishItemInstance::Infect() {
    isInfected = true;
    // Infection takes all freshness at once, and before the event.
    freshness = 0;
    OnInfected.Raise();
}

void ItemInstance::Describe(TypeBuilder<ItemInstance>& type) {
    type.Saveable();
    // The remembered definition isn't listed, as it can be found again from the id.
    type.Fields<&ItemInstance::id>();
}

void NonSpatialItemInstance::Describe(TypeBuilder<NonSpatialItemInstance>& type) {
    type.Base<ItemInstance>();
    type.Saveable();
    type.Fields<&NonSpatialItemInstance::isNew>();
}

void ResearchableItemInstance::Describe(TypeBuilder<ResearchableItemInstance>& type) {
    type.Base<NonSpatialItemInstance>();
    type.Saveable();
    type.Fields<&ResearchableItemInstance::isActive, &ResearchableItemInstance::progress>();
}

void SpatialItemInstance::Describe(TypeBuilder<SpatialItemInstance>& type) {
    type.Base<ItemInstance>();
    type.Saveable();
    type.Field<&SpatialItemInstance::isOnDamagedCell>("isOnDamagedCell").Private();
    type.Fields<&SpatialItemInstance::x, &SpatialItemInstance::y, &SpatialItemInstance::z,
                &SpatialItemInstance::durability, &SpatialItemInstance::seen>();
}

void FishItemInstance::Describe(TypeBuilder<FishItemInstance>& type) {
    type.Base<SpatialItemInstance>();
    type.Saveable();
    type.Fields<&FishItemInstance::size, &FishItemInstance::freshness, &FishItemInstance::isInfected>();
}

} // namespace murkwell
