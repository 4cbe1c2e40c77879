// Sick fish, and what the dark water leaves in the hold.
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/managers.h"
#include "engine/math/random.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "hold/grid_ui.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "sound/vibration_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

// Gives null for a missing cell, for a cell without a fish and for a fish that can't be infected,
// so callers need a single test. Whether the fish is already infected isn't looked at.
Shared<FishItemInstance> FishAt(int x, int y) {
    const GridCellData* cell = Hold().GetCell(x, y);
    auto fish = cell ? cell->spatialItemInstance.As<FishItemInstance>() : nullptr;
    return fish && fish->GetItemData<FishItemData>()->CanBeInfected() ? fish : nullptr;
}

void Warn(NotificationType type, const std::string& key) {
    Screens().ShowNotificationWithColor(type, key, MurkwellColorTypeEnum::CRITICAL);
}

} // namespace

// The fish is infected first and only then, by chance, swapped for an aberration. It is taken by
// value, so the instance stays alive while the grid lets go of it during the swap.
void GridManager::InfectItem(Shared<FishItemInstance> fish, SerializableGrid& grid, bool canBecomeAberrations) {
    fish->Infect();
    if (canBecomeAberrations && Random::Value() < Config().infectionAberrationSwapChance) {
        Items().ReplaceFishWithAberration(fish, grid, true, true);
    }
}

void GridManager::InfectItemAtInventoryPosition(int x, int y) {
    CustomDebug::EditorLog("[GridManager] InfectItemAtInventoryPosition(" + std::to_string(x) + ", " +
                           std::to_string(y) + ")");
    const auto fish = FishAt(x, y);
    if (!fish) return;
    InfectItem(fish, Hold(), false);
    Warn(NotificationType::SPOOKY_EVENT, "notification.infection-start");
}

void GridManager::InfectRandomItemInInventory() {
    CustomDebug::EditorLog("[GridManager] InfectRandomItemInInventory()");
    auto allFish = Hold().GetAllItemsOfType<FishItemInstance>(ItemType::GENERAL, ItemSubtype::FISH);
    // Healthy fish are sorted out before the draw, so a pick is sure to be a new infection. With
    // none left the method ends before Random::Pick, and without a warning.
    std::erase_if(allFish, [](const auto& fish) {
        return fish->isInfected || !fish->template GetItemData<FishItemData>()->CanBeInfected();
    });
    if (allFish.empty()) return;
    InfectItem(Random::Pick(allFish), Hold(), false);
    Warn(NotificationType::SPOOKY_EVENT, "notification.infection-start");
}

void GridManager::TryAddDarkSplashToInventory() {
    CustomDebug::EditorLog("[GridManager] TryAddDarkSplashToInventory()");
    IntVector3 position;
    // Without room for the splash nothing else happens either: no warning, no shaking and no
    // infection.
    if (!Hold().FindRandomPositionForObject(darkSplashItemData.Get(), position)) return;
    const auto splash = Items().CreateItem<SpatialItemInstance>(darkSplashItemData.Get());
    Hold().AddObjectToGridData(splash, position, true, {this, &GridManager::PostCreateDarkSplash});
    Warn(NotificationType::DARK_SPLASH_ADDED, "notification.dark-splash-added");
    Shake(darkSplashVibrationData);
    InfectFishAround({position.x, position.y});
}

// A fish that touches the place with several cells is in danger for each of them.
void GridManager::InfectFishAround(const IntVector2& place) {
    // Covers the eight neighbours, diagonals included: for a splash at 4, 2 these are columns 3 to
    // 5 and rows 1 to 3 without the middle. With a chance of 0.1, a fish on two of these cells is
    // infected with 1 - 0.9 * 0.9 = 0.19.
    for (int x = place.x - 1; x <= place.x + 1; ++x) {
        for (int y = place.y - 1; y <= place.y + 1; ++y) {
            // The fish is looked up anew for each cell, because InfectItem may have replaced it
            // with an aberration at an earlier one.
            const auto fish = IntVector2(x, y) == place ? nullptr : FishAt(x, y);
            if (!fish || fish->isInfected) continue;
            if (Random::Value() < Config().darkSplashInfectionChance) {
                InfectItem(fish, Hold(), true);
            }
        }
    }
}

// Handed to AddObjectToGridData as a callback, since the effect needs the position of the grid
// object. It is skipped while the inventory grid is not on view.
void GridManager::PostCreateDarkSplash(Ref<GridObject> gridObject) {
    CustomDebug::EditorLog("[GridManager] PostCreateDarkSplash()");
    const auto inventory = Screens().inventoryGrid;
    if (!darkSplashSpawnVFX || !inventory || !inventory->object->IsActive()) return;
    Instantiate(darkSplashSpawnVFX, gridObject->Position(), {1, 0, 0, 0}, darkSplashSpawnVFXContainer);
}

void GridManager::DebugInfect(const ConsoleArguments& arguments) {
    if (arguments.size() == 2) {
        InfectItemAtInventoryPosition(arguments[0].Int(), arguments[1].Int());
    } else {
        InfectRandomItemInInventory();
    }
}

} // namespace murkwell
