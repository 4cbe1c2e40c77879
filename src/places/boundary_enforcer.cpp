/*
 * Measures at intervals how far the boat is from this object and answers at two radii: past the
 * soft one a warning shows, past the hard one an event is started. hasSpawnedLeviathan is kept
 * between checks, so that one trip outside does not start the event again and again.
 */
#include "places/boundary_enforcer.h"

#include "boat/boat_place.h"
#include "boat/player.h"
#include "core/game_manager.h"
#include "dangers/world_event_manager.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void BoundaryEnforcer::OnFrame() {
    if (!Game().Player || Time::now <= timeOfLastCheck + checkIntervalSec) return;
    timeOfLastCheck = Time::now;
    Check(DistanceToBoat(*this));
}

void BoundaryEnforcer::Check(float distance) {
    // With radii of 1000 and 1200, a boat at 1250 starts the event. Going back to 1100 and out
    // again starts no other; coming within 1000 first does.
    if (distance > mainHardBoundaryRadius && !hasSpawnedLeviathan && !IsAttackRunning()) {
        Game().WorldEventManager->DoEvent(leviathanAttackEvent);
        hasSpawnedLeviathan = IsAttackRunning(); // where the water is too shallow for it, the next check tries again
    }
    if (distance < mainSoftBoundaryRadius) hasSpawnedLeviathan = false;
    if (outOfBoundsWarning) outOfBoundsWarning->SetActive(distance > mainSoftBoundaryRadius);
}

bool BoundaryEnforcer::IsAttackRunning() const {
    const auto& current = Game().WorldEventManager->CurrentEvent;
    // Compares by name, so an event of that name begun elsewhere also holds back a new one.
    return current && current->worldEventData->name == leviathanAttackEvent->name;
}

void BoundaryEnforcer::Describe(TypeBuilder<BoundaryEnforcer>& type) {
    type.Base<Component>();
    type.Fields<&BoundaryEnforcer::outOfBoundsWarning, &BoundaryEnforcer::mainSoftBoundaryRadius,
                &BoundaryEnforcer::mainHardBoundaryRadius, &BoundaryEnforcer::leviathanAttackEvent,
                &BoundaryEnforcer::checkIntervalSec>();
}

} // namespace murkwell
