/*
 * Ages the fish in the player's inventory and storage as game time passes, and melts the ice
 * stowed with them. The loop measures how much of a day went by between two checks and hands it to
 * each grid in turn. There, ice shortens the time that counts, ice and fish both lose by that
 * shortened time, and fish with no freshness left may turn to rot.
 */
#include "items/freshness_coroutine.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "engine/async/waits.h"
#include "engine/math/number_format.h"
#include "engine/reflection/type_builder.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

using Stowed = std::vector<Shared<SpatialItemInstance>>;

Stowed IceIn(const SerializableGrid& grid) {
    // A copy, so that Melt can take blocks out of the grid while it walks this list.
    Stowed ice = grid.spatialItems;
    std::erase_if(ice, [](const auto& item) { return item->id.find("ice-block") == std::string::npos; });
    return ice;
}

int CellsOf(const Stowed& items) {
    int cells = 0;
    for (const auto& item : items) {
        // Cells count, not blocks: one block of 4 cells cools as much as four of 1.
        if (const auto data = item->GetItemData<SpatialItemData>()) cells += data->GetSize();
    }
    return cells;
}

// The time that ice feels to have passed, and fish beside so much of it.
float DaysBesideIce(const SerializableGrid& grid, int cooledCells, float days) {
    const GameConfigData& config = Config();
    const int most = config.cellsForMaxFreshnessLossReduction;
    // A limit of 0 or less gives a share of 0 and avoids the division; ice beyond the limit adds
    // nothing.
    const float share = most <= 0 ? 0 : std::min(static_cast<float>(cooledCells) / static_cast<float>(most), 1.0f);
    const float reduction = config.freshnessLossReductionCurve.Evaluate(share) * config.maxFreshnessLossReduction;
    // With 5 of 20 cells the share is 0.25. If the curve gives 0.5 there and the greatest
    // reduction is 0.6, the reduction is 0.3, and 0.1 days count as 0.07.
    const float cooledDays = (1 - reduction) * days;
    CustomDebug::EditorLog(
        "[FreshnessCoroutine] AdjustFreshnessForGrid(" + grid.GridConfiguration()->name + ", " + FormatNumber(days) +
        ") cooledCells: " + std::to_string(cooledCells) + " | propOfMaxReduction: " + FormatNumber(share) +
        " | reductionVal: " + FormatNumber(reduction) + " | actualVal: " + FormatNumber(1 - reduction) +
        " | coolingChange: " + FormatNumber(cooledDays) +
        " | fishChange: " + FormatNumber(config.freshnessLossPerDay * cooledDays));
    return cooledDays;
}

void Melt(SerializableGrid& grid, const Stowed& ice, float days) {
    // Durability is used up in days: a block with 0.05 left is gone after a step of 0.07.
    for (const auto& block : ice) block->durability -= days;
    for (const auto& block : ice) {
        if (block->durability <= 0) grid.RemoveObjectFromGridData(block, true);
    }
}

void Spoil(SerializableGrid& grid, float freshnessLoss) {
    for (const auto& fish : grid.GetAllItemsOfType<FishItemInstance>(ItemType::GENERAL, ItemSubtype::FISH)) {
        const float speed = fish->GetItemData<FishItemData>()->rotCoefficient;
        // A rotCoefficient of 2 spoils twice as fast. The floor matters for infected fish, which
        // ReplaceFishWithRot refuses and which stay in the grid at 0.
        fish->freshness = std::max(0.0f, fish->freshness - freshnessLoss * speed);
        if (fish->freshness <= 0) Items().ReplaceFishWithRot(fish, grid, false);
    }
}

} // namespace

Routine FreshnessCoroutine::ItemFreshnessLoop() {
    CustomDebug::EditorLog("[FreshnessCoroutine] ItemFreshnessLoop(" + FormatNumber(secondsBetweenChecks) + ")");
    while (Game().IsPlaying) {
        // Taken before the wait, so that the difference is game time, however fast the clock ran
        // meanwhile.
        const float before = Clock().TimeAndDay();
        co_await Seconds(secondsBetweenChecks);
        AdjustItemFreshness(Clock().TimeAndDay() - before);
    }
}

void FreshnessCoroutine::AdjustItemFreshness(float proportionOfDayJustElapsed) {
    // A clock that stood still or was set back changes nothing.
    if (proportionOfDayJustElapsed <= 0) return;
    const SaveData& save = Record();
    AdjustFreshnessForGrid(save.Inventory(), proportionOfDayJustElapsed);
    AdjustFreshnessForGrid(save.Storage(), proportionOfDayJustElapsed);
}

void FreshnessCoroutine::AdjustFreshnessForGrid(SerializableGrid& grid, float proportionOfDayJustElapsed) {
    const Stowed ice = IceIn(grid);
    const int cooledCells = CellsOf(ice);
    const float days =
        cooledCells > 0 ? DaysBesideIce(grid, cooledCells, proportionOfDayJustElapsed) : proportionOfDayJustElapsed;
    // The ice was counted before it melts, so a block that goes in this step still cools for the
    // whole of it.
    Melt(grid, ice, days);
    Spoil(grid, Config().freshnessLossPerDay * days);
}

void ItemManager::ReplaceFishWithRot(Shared<FishItemInstance> fish, SerializableGrid& grid, bool sendNotification) {
    if (fish->isInfected) return;
    const auto species = fish->GetItemData<SpatialItemData>();
    // Made before the fish is removed, so that a failure leaves the fish in place.
    const auto rot = species ? CreateItem<SpatialItemInstance>("rot") : nullptr;
    if (!rot) return;
    const auto& covered = grid.GetCellsAffectedByObjectAtPosition(species->dimensions, fish->GetPosition());
    if (covered.empty()) return;
    // Read before the grid changes, since covered is a buffer that later queries overwrite. Rot
    // lies unturned on the first cell found: for an unturned fish at (2, 3) whose first offset is
    // (1, 0), that is (3, 3).
    const IntVector3 place{covered.front()->x, covered.front()->y, 0};
    grid.RemoveObjectFromGridData(fish, true);
    grid.AddObjectToGridData(rot, place, true);
    // Spoil passes false, so fish that rot with time do so without a notice.
    if (!sendNotification) return;
    Screens().ShowNotificationWithColor(NotificationType::ROT, "notification.rot", MurkwellColorTypeEnum::CRITICAL);
}

void FreshnessCoroutine::Describe(TypeBuilder<FreshnessCoroutine>& type) {
    type.Base<Component>();
    type.Fields<&FreshnessCoroutine::secondsBetweenChecks>();
}

} // namespace murkwell
