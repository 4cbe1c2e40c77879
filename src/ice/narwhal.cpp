/*
 * Two components for the narwhal's ice wall. One passes the moment of breaking on to the wall's
 * animator and puts off the ice monster; the other counts the fish cells in a grid and shows the
 * matching object.
 */
#include "ice/narwhal.h"

#include "core/managers.h"
#include "engine/animation/animator.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "ice/ice_monster_spawner.h"
#include "saves/save_data.h"

namespace murkwell {
namespace {

constexpr float daysOfQuiet = 0.5f; // in which the ice monster stays away

} // namespace

void NarwhalIceWallAnimator::NarwhalIceWallBreakStart() {
    iceWallAnimator->SetTrigger("break");
    // Replaces the delay rather than adding to it, so it can shorten the wait too: 2 days left
    // become 0.5.
    IceMonsterSpawner::SetDelayForIceMonsterSpawn(daysOfQuiet);
}

void NarwhalIceWallBaitState::OnEnabled() {
    grid = Record().GetGridByKey(linkedGridKey);
    if (!grid) return;
    Listen(grid->OnContentsUpdated, &NarwhalIceWallBaitState::Apply);
    Apply();
}

int NarwhalIceWallBaitState::CountFishCells() const {
    int cells = 0;
    for (const auto& item : grid->GetAllItemsOfType(ItemType::GENERAL, ItemSubtype::FISH)) {
        // Counts cells, not fish: one of 2 cells and one of 3 make 5.
        cells += item->GetItemData<SpatialItemData>()->GetSize();
    }
    return cells;
}

void NarwhalIceWallBaitState::Apply() {
    const int cells = CountFishCells();
    std::size_t shown = 0;
    for (std::size_t index = 0; index < cellCounts.size(); ++index) {
        // The last threshold reached wins, hence the ascending order. With thresholds 0, 4 and 8
        // and 5 cells, the heap at index 1 is shown. Below the first threshold it stays at index
        // 0.
        if (cellCounts[index] <= cells) shown = index;
    }
    for (std::size_t index = 0; index < gameObjects.size(); ++index) gameObjects[index]->SetActive(index == shown);
}

void NarwhalIceWallAnimator::Describe(TypeBuilder<NarwhalIceWallAnimator>& type) {
    type.Base<Component>();
    type.Fields<&NarwhalIceWallAnimator::iceWallAnimator>();
    type.Method<&NarwhalIceWallAnimator::NarwhalIceWallBreakStart>("NarwhalIceWallBreakStart");
}
void NarwhalIceWallBaitState::Describe(TypeBuilder<NarwhalIceWallBaitState>& type) {
    type.Base<Component>();
    type.Fields<&NarwhalIceWallBaitState::linkedGridKey, &NarwhalIceWallBaitState::cellCounts,
                &NarwhalIceWallBaitState::gameObjects>();
}

} // namespace murkwell
