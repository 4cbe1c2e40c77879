/*
 * Plays out what a pot in the sea caught and how it wore since lastUpdate, in one go. Init looks
 * up the pot's data, lays out the grid and lists what can be caught here; the other steps build on
 * that. AdjustStockLevels then rolls for catches, and TryToCatch puts them in the grid.
 * AdjustDurability alone moves lastUpdate forward, so for one game time it has to come after
 * AdjustStockLevels, or no time is left to roll for.
 */
#include "fishing/serialized_crab_pot_poi_data.h"

#include <algorithm>

#include "boat/player.h"
#include "boat/player_stats.h"
#include "core/custom_debug.h"
#include "core/enum_helper.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/math/random.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_zone_detector.h"
#include "items/item_manager.h"
#include "sea/wave_controller.h"

namespace murkwell {
namespace {

// Bounds the loop in AdjustStockLevels: with a roll every half day it takes at most 2000 turns.
constexpr float longestAbsence = 1000; // days. Only a damaged save says more.

// Only fish go through CreateFishItem, which takes the aberration settings. A bonus of 0.5 is
// handed on as 1.5, and no bonus as 1.
Shared<SpatialItemInstance> MakeCatch(const SpatialItemData& item, float aberrationBonus) {
    ItemManager& items = Items();
    if (item.itemSubtype != ItemSubtype::FISH) return items.CreateItem<SpatialItemInstance>(&item);
    return items.CreateFishItem(item.id, FishAberrationGenerationMode::RANDOM_CHANCE, false,
                                FishSizeGenerationMode::ANY, 1 + aberrationBonus);
}

} // namespace

SerializedCrabPotPOIData::SerializedCrabPotPOIData(const SpatialItemInstance& pot, float x, float z, float yRotation)
    : x(x), z(z), deployableItemId(pot.id), durability(pot.durability), yRotation(yRotation) {
    Init();
    // Has to follow Init, which finds the data. A new pot waits one full interval before its first
    // roll.
    if (deployableItemData) timeUntilNextCatchRoll = deployableItemData->timeBetweenCatchRolls;
}

// May run again on the same pot: a grid that is already there is kept with its catch. An unknown
// pot gets an empty grid, but no layout, no listener and no list of items.
void SerializedCrabPotPOIData::Init() {
    deployableItemData = Items().GetItemDataById<DeployableItemData>(deployableItemId);
    if (!grid) grid = MakeShared<SerializableGrid>();
    if (!deployableItemData) return CustomDebug::LogError("There is no pot " + deployableItemId);
    grid->Init(deployableItemData->gridConfig, false);
    auto& zonesChanged = Events().OnHarvestZoneBecomeActive;
    // Removed before it is added, so that a second Init doesn't leave two listeners.
    zonesChanged.Remove(this, &SerializedCrabPotPOIData::RefreshCatchableItems);
    zonesChanged.Add(this, &SerializedCrabPotPOIData::RefreshCatchableItems);
    RefreshCatchableItems();
}

bool SerializedCrabPotPOIData::IsForMaterials() const {
    return deployableItemData &&
           std::ranges::count(deployableItemData->harvestableTypes, HarvestableType::MURKWELL) > 0;
}

void SerializedCrabPotPOIData::RefreshCatchableItems() {
    const Vector3 place(x, 0, z);
    // Must come before the loop, as CanCatch compares each item with this depth.
    depth = Game().WaveController->SampleWaterDepthAtPosition(place);
    items.clear();
    for (const auto& zone : Game().Player->HarvestZoneDetector->GetHarvestZonesForPoint(place)) {
        for (const auto& item : zone->harvestableItems) {
            // Zones can overlap. An item that two of them offer is listed once, so that it doesn't
            // enter the draw twice.
            if (CanCatch(*item) && std::ranges::count(items, item) == 0) items.push_back(item);
        }
    }
}

bool SerializedCrabPotPOIData::CanCatch(const HarvestableItemData& item) const {
    const GridConfiguration& layout = *deployableItemData->gridConfig;
    return item.canBeCaughtByPot && EnumHelper::Contains(layout.mainItemType, item.itemType) &&
           EnumHelper::Contains(layout.mainItemSubtype, item.itemSubtype) && item.CanCatchByDepth(depth, Config());
}

// Counts what lies in the pot, not what could still be caught. A large item counts as one, however
// many cells it covers.
float SerializedCrabPotPOIData::GetStockCount(bool /*ignoreTimeOfDay*/) const {
    return static_cast<float>(grid->spatialItems.size());
}

Asset<HarvestableItemData> SerializedCrabPotPOIData::GetFirstHarvestableItem() const {
    return items.empty() ? nullptr : items.front();
}

// Goes through the elapsed time in steps of one interval, with at most one roll a step. With an
// interval of 1, a full wait of 1 and 2.5 days gone, it rolls after the first and second step, and
// the last half day leaves a wait of 0.5. True when at least one item was added.
bool SerializedCrabPotPOIData::AdjustStockLevels(float newGameTime) {
    const float interval = deployableItemData->timeBetweenCatchRolls;
    // With an interval of 0 or less the loop below would never end.
    if (interval <= 0) return false;
    bool hasCaught = false;
    // A time before lastUpdate gives a negative span, and nothing happens.
    for (float left = std::min(newGameTime - lastUpdate, longestAbsence); left > 0; left -= interval) {
        timeUntilNextCatchRoll -= std::min(left, interval);
        // A worn-out pot still counts down but doesn't start a new wait, so it rolls on its next
        // step once it has durability again.
        if (timeUntilNextCatchRoll > 0 || durability <= 0) continue;
        if (Random::Value() < deployableItemData->catchRate) {
            const auto drawn = GetRandomHarvestableItem();
            if (!drawn) break; // it tries again as soon as something swims here
            if (TryToCatch(*drawn)) hasCaught = true;
        }
        // A failed roll and a full grid cost a whole interval too, just like a catch.
        timeUntilNextCatchRoll = interval;
    }
    return hasCaught;
}

// The drawn item may give way to a research item. Room is looked for twice: first for the kind, so
// that a full pot makes no item in vain, then for the item as made, whose position is the one
// used.
bool SerializedCrabPotPOIData::TryToCatch(const HarvestableItemData& drawn) {
    const float researchChance = Config().researchItemCrabPotSpawnChance;
    const SpatialItemData& kind = OrResearchItem(drawn, researchChance);
    IntVector3 position;
    if (grid->FindPositionForObject(&kind, position)) {
        const auto item = MakeCatch(kind, deployableItemData->aberrationBonus);
        // An aberration may take more room than its kind.
        if (grid->FindPositionForObject(item->GetItemData<SpatialItemData>().Get(), position)) {
            CustomDebug::EditorLog("[SerializedPlacedPOIData] CalculateCatchRoll() added " + item->id);
            grid->AddObjectToGridData(item, position, false);
            return true;
        }
    }
    CustomDebug::EditorLog("[SerializedPlacedPOIData] CalculateCatchRoll() but couldn't find space for " + kind.id);
    return false;
}

// Wears one day of durability for each day gone, less the researched share: 2 days with a modifier
// of 0.25 cost 1.5. True only in the call that brings it to 0; the next one finds nothing left and
// returns false.
bool SerializedCrabPotPOIData::AdjustDurability(float newGameTime) {
    const float maintenance = Game().PlayerStats->ResearchedEquipmentMaintenanceModifier;
    const float wear = (newGameTime - lastUpdate) * (1 - maintenance);
    lastUpdate = newGameTime;
    hadDurabilityRemaining = durability > 0;
    durability = std::clamp(durability - wear, 0.0f, deployableItemData->maxDurabilityDays);
    return hadDurabilityRemaining && durability <= 0;
}

// What is missing from this list has to be set again after loading. Init does so for the pot's
// data, the depth and the items.
void SerializedCrabPotPOIData::Describe(TypeBuilder<SerializedCrabPotPOIData>& type) {
    type.Saveable();
    type.Fields<&SerializedCrabPotPOIData::x, &SerializedCrabPotPOIData::z, &SerializedCrabPotPOIData::deployableItemId,
                &SerializedCrabPotPOIData::durability, &SerializedCrabPotPOIData::timeUntilNextCatchRoll,
                &SerializedCrabPotPOIData::lastUpdate, &SerializedCrabPotPOIData::grid,
                &SerializedCrabPotPOIData::hadDurabilityRemaining>();
}

} // namespace murkwell
