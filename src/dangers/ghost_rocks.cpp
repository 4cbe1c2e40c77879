/*
 * Shows and hides rocks by the player's sanity, the time of day and the distance to the boat.
 * FindRocks has to fill the list first; then OnFrame works through it a few rocks at a time and
 * keeps its place in rockCheckIndex. Each rock holds its own threshold and distance, which
 * CanBeSeen reads, and UpdateRock applies the answer unless the rock would vanish before the
 * player's eyes.
 */
#include "dangers/ghost_rocks.h"

#include <algorithm>

#include "boat/boat_place.h"
#include "boat/player.h"
#include "core/game_manager.h"
#include "dangers/player_sanity.h"
#include "engine/math/random.h"
#include "engine/objects/scene.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/renderer.h"
#include "sea/time_controller.h"

namespace murkwell {

void GhostRockManager::FindRocks() { allGhostRocks = Scenes::FindAll<GhostRock>(true); }

void GhostRockManager::OnFrame() {
    if (!Game().Player || allGhostRocks.empty()) return;
    if (Time::now > timeOfLastSanityAssignment + timeBetweenSanityAssignments) AssignThresholds();
    const float sanity = Game().Player->Sanity->CurrentSanity();
    // A negative setting would turn into a huge number as an unsigned count, so it is raised to 0,
    // which checks none.
    const auto count = static_cast<std::size_t>(std::max(rocksToCheckPerFrame, 0));
    // The last group is cut at the end of the list: ten rocks at four per frame take three frames,
    // with 4, 4 and 2, and then it starts over.
    const std::size_t end = std::min(rockCheckIndex + count, allGhostRocks.size());
    for (; rockCheckIndex < end; ++rockCheckIndex) UpdateRock(*allGhostRocks[rockCheckIndex], sanity);
    if (rockCheckIndex == allGhostRocks.size()) rockCheckIndex = 0;
}

void GhostRockManager::AssignThresholds() {
    timeOfLastSanityAssignment = Time::now;
    for (const auto& rock : allGhostRocks) {
        // Each rock draws its own value, so they do not all appear at the same moment as sanity
        // falls.
        rock->SanityThreshold = Random::Range(ghostRockConfig->sanityThresholdMin, ghostRockConfig->sanityThresholdMax);
    }
}

// One that is looked at never vanishes.
void GhostRockManager::UpdateRock(GhostRock& ghostRock, float currentSanity) const {
    // Must come before CanBeSeen, which judges by this stored distance.
    ghostRock.DistanceFromPlayer = DistanceToBoat(ghostRock);
    const bool canBeSeen = CanBeSeen(ghostRock, currentSanity);
    // Nothing to do if the state is right already. A shown rock that ought to go waits until a
    // later check finds it out of view.
    if (canBeSeen == ghostRock.IsShowing || (ghostRock.IsShowing && ghostRock.rockRenderer->IsVisible())) return;
    ghostRock.rockMeshObject->SetActive(canBeSeen);
    ghostRock.IsShowing = canBeSeen;
}

bool GhostRockManager::CanBeSeen(const GhostRock& rock, float currentSanity) const {
    const float time = Clock().Time();
    // Day is what lies between the end and the start of the haunting: with an end of 0.25 and a
    // start of 0.75, 0.5 is day and 0.9 is night. The end must be the smaller of the two.
    const bool isDay = time < ghostRockConfig->spawnStartTime && time > ghostRockConfig->spawnEndTime;
    if (currentSanity > rock.SanityThreshold || isDay) return false;
    // The near limit only keeps rocks from appearing right beside the boat. One that is already
    // there may be approached, while the far limit holds for both.
    const bool isTooNear = !rock.IsShowing && rock.DistanceFromPlayer < ghostRockConfig->minDistanceThreshold;
    return !isTooNear && rock.DistanceFromPlayer <= ghostRockConfig->maxDistanceThreshold;
}

void GhostRock::Describe(TypeBuilder<GhostRock>& type) {
    type.Base<Component>();
    type.Fields<&GhostRock::rockMeshObject, &GhostRock::rockRenderer>();
    type.Property<&GhostRock::IsShowing>("IsShowing");
}
void GhostRockConfig::Describe(TypeBuilder<GhostRockConfig>& type) {
    type.Base<DataAsset>();
    type.Fields<&GhostRockConfig::sanityThresholdMax, &GhostRockConfig::sanityThresholdMin,
                &GhostRockConfig::spawnStartTime, &GhostRockConfig::spawnEndTime,
                &GhostRockConfig::minDistanceThreshold, &GhostRockConfig::maxDistanceThreshold>();
}
void GhostRockManager::Describe(TypeBuilder<GhostRockManager>& type) {
    type.Base<Component>();
    type.Fields<&GhostRockManager::ghostRockConfig, &GhostRockManager::timeBetweenSanityAssignments,
                &GhostRockManager::rocksToCheckPerFrame>();
}

} // namespace murkwell
