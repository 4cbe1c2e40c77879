/*
 * Spreads infection between touching fish at intervals of game time. OnFrame waits until the
 * interval has passed and then TryInfect goes through storage, the current trawl net and the
 * inventory in turn. In each grid the infected fish are collected first, then each cell around
 * them gets a random roll. The time of the last attempt is kept in the save as well as in the
 * component, so the wait carries on after loading. Only growth on board is told to the player.
 */
#include "items/infection_helper.h"

#include <algorithm>
#include <ranges>

#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/managers.h"
#include "engine/math/random.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

using Fish = Shared<FishItemInstance>;

// Makes a separate list, so the grid may change while a caller walks through it.
std::vector<Fish> InfectedIn(const SerializableGrid& grid) {
    auto fish = grid.GetAllItemsOfType<FishItemInstance>(ItemType::GENERAL, ItemSubtype::FISH);
    std::erase_if(fish, [](const Fish& one) { return !one->isInfected; });
    return fish;
}

// From its last cell to the first.
std::vector<IntVector2> CellsBelow(SerializableGrid& grid, const FishItemInstance& fish) {
    // Holds copies of the coordinates, so the caller keeps no pointers to cells while it infects
    // fish.
    std::vector<IntVector2> cells;
    const auto& dimensions = fish.GetItemData<SpatialItemData>()->dimensions;
    for (const auto* cell : grid.GetCellsAffectedByObjectAtPosition(dimensions, fish.GetPosition())) {
        cells.push_back({cell->x, cell->y});
    }
    std::ranges::reverse(cells);
    return cells;
}

Fish HealthyFishAt(SerializableGrid& grid, int x, int y) {
    const GridCellData* cell = grid.GetCell(x, y);
    // Empty for a position without a cell, which lets the caller probe past the edges of the grid.
    const auto fish = cell ? cell->spatialItemInstance.As<FishItemInstance>() : nullptr;
    if (!fish || fish->isInfected) return {};
    const auto species = fish->GetItemData<FishItemData>();
    return species && species->CanBeInfected() ? fish : nullptr;
}

// Each pair of touching cells is another chance.
bool TryInfectAround(SerializableGrid& grid, const IntVector2& cell, bool canBecomeAberration) {
    bool hasSpread = false;
    for (int x = cell.x - 1; x <= cell.x + 1; ++x) {
        for (int y = cell.y - 1; y <= cell.y + 1; ++y) {
            // The square includes the middle cell, but an infected fish there is turned down, as
            // are aberrations.
            const Fish neighbour = HealthyFishAt(grid, x, y);
            // The roll is drawn only when there is a healthy fish. With a chance of 0.25, a roll
            // of 0.1 infects and one of 0.25 doesn't.
            if (!neighbour || Random::Value() >= Config().itemInfectionSpreadChance) continue;
            Grids().InfectItem(neighbour, grid, canBecomeAberration);
            hasSpread = true;
        }
    }
    return hasSpread;
}

void WarnOfInfection(const std::string& key) {
    Screens().ShowNotificationWithColor(NotificationType::SPOOKY_EVENT, key, MurkwellColorTypeEnum::CRITICAL);
}

} // namespace

void InfectionHelper::OnEnabled() { gameTimeOfLastInfect = Record().LastInfectTime(); }

void InfectionHelper::OnFrame() {
    const float now = Clock().TimeAndDay();
    if (now - gameTimeOfLastInfect <= Config().itemInfectionSpreadIntervalDays) return;
    // Counts from now, not from the end of the interval, so a long jump in time brings one attempt
    // and no series of them.
    gameTimeOfLastInfect = now;
    Record().SetLastInfectTime(now);
    TryInfect();
}

void InfectionHelper::TryInfect() {
    CustomDebug::EditorLog("[InfectionHelper] TryInfect()");
    const SaveData& save = Record();
    TryInfectGrid(save.Storage(), true);
    if (const auto net = save.GetGridByKey(save.GetCurrentTrawlNetGridKey())) TryInfectGrid(*net, true);
    // Must be counted before the inventory's turn, since the comparison below needs both numbers.
    const int before = GetNumInfected();
    if (!TryInfectGrid(save.Inventory(), true)) return;
    const int after = GetNumInfected();
    if (before == 0 && after > 0) {
        return CustomDebug::EditorLogError(
            "[InfectionCoroutine] TryInfect() infection somehow spread despite there being no infected present.");
    }
    // The message depends on how many were ill before: a rise from 1 to 3 uses the first key, a
    // rise from 2 to 3 the second.
    if (after > before)
        WarnOfInfection(before == 1 ? "notification.infection-spread-1" : "notification.infection-spread-n");
}

// Those that fall ill now don't pass it on yet.
bool InfectionHelper::TryInfectGrid(SerializableGrid& grid, bool canBecomeAberration) {
    bool hasSpread = false;
    for (const auto& fish : InfectedIn(grid)) {
        for (const auto& cell : CellsBelow(grid, *fish)) {
            // This operator doesn't stop at the first success, so the remaining cells still get
            // their rolls.
            hasSpread |= TryInfectAround(grid, cell, canBecomeAberration);
        }
    }
    return hasSpread;
}

int InfectionHelper::GetNumInfected() const { return static_cast<int>(InfectedIn(Hold()).size()); }

void InfectionHelper::Describe(TypeBuilder<InfectionHelper>& type) { type.Base<Component>(); }

} // namespace murkwell
