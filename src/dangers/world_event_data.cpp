/*
 * Counts items in the hold to decide whether an event's inventory conditions are met, and
 * describes the event data and its conditions for reflection. The conditions are evaluated through
 * their common base by the manager's item check, where each one listed for an event has to hold.
 */
#include "dangers/world_event_data.h"

#include <algorithm>

#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "items/serializable_grid.h"
#include "saves/save_data.h"

namespace murkwell {
namespace {

auto ItemsInHold(ItemType type, ItemSubtype subtype) { return Hold().GetAllItemsOfType(type, subtype); }

} // namespace

bool NumItemsOfTypeCondition::Evaluate() const {
    // The cast keeps the comparison signed. A minNumber of 0 holds even for an empty hold.
    return static_cast<int>(ItemsInHold(itemType, itemSubtype).size()) >= minNumber;
}

bool NumItemsOfSizeAndTypeCondition::Evaluate() const {
    const auto counts = [this](const Shared<SpatialItemInstance>& item) {
        const int cells = item->GetItemData<SpatialItemData>()->GetSize();
        // The size itself counts on both sides. With size 3, max takes items of up to 3 cells and
        // min those of 3 or more; with both set every item counts, with neither none does.
        return (max && cells <= size) || (min && cells >= size);
    };
    return std::ranges::count_if(ItemsInHold(itemType, itemSubtype), counts) >= minNumber;
}

// Has no fields of its own, but the conditions below name it as their base.
void InventoryCondition::Describe(TypeBuilder<InventoryCondition>&) {}
void NumItemsOfTypeCondition::Describe(TypeBuilder<NumItemsOfTypeCondition>& type) {
    type.Base<InventoryCondition>();
    type.Fields<&NumItemsOfTypeCondition::minNumber, &NumItemsOfTypeCondition::itemType,
                &NumItemsOfTypeCondition::itemSubtype>();
}
void NumItemsOfSizeAndTypeCondition::Describe(TypeBuilder<NumItemsOfSizeAndTypeCondition>& type) {
    type.Base<InventoryCondition>();
    type.Fields<&NumItemsOfSizeAndTypeCondition::minNumber, &NumItemsOfSizeAndTypeCondition::size,
                &NumItemsOfSizeAndTypeCondition::max, &NumItemsOfSizeAndTypeCondition::min,
                &NumItemsOfSizeAndTypeCondition::itemType, &NumItemsOfSizeAndTypeCondition::itemSubtype>();
}
// The field list is kept by hand, so a new field of the event data needs its entry here to be part
// of the type's description.
void WorldEventData::Describe(TypeBuilder<WorldEventData>& type) {
    type.Base<DataAsset>();
    type.Fields<&WorldEventData::eventType, &WorldEventData::prefab, &WorldEventData::dispelByBanish,
                &WorldEventData::dispelByFoghorn, &WorldEventData::foghornDispelTime,
                &WorldEventData::foghornDispelCount, &WorldEventData::minWorldPhase, &WorldEventData::minSanity,
                &WorldEventData::maxSanity, &WorldEventData::repeatDelay, &WorldEventData::weight,
                &WorldEventData::spawnStartTime, &WorldEventData::spawnEndTime, &WorldEventData::hasDuration,
                &WorldEventData::durationSec, &WorldEventData::hasMinDepth, &WorldEventData::minDepth,
                &WorldEventData::depthTestPath, &WorldEventData::isPath, &WorldEventData::depthPathNumChecks,
                &WorldEventData::forbidOoze, &WorldEventData::playerSpawnOffset, &WorldEventData::zoneTestOffset,
                &WorldEventData::doSafeZoneHitCheck, &WorldEventData::safeZoneHitCheckOffset,
                &WorldEventData::forbiddenZones, &WorldEventData::itemInventoryConditions,
                &WorldEventData::allowInPassiveMode>();
}

} // namespace murkwell
