/*
 * Measures distances and finds places relative to the boat, whose position is read from the
 * player's transform at each call.
 */
#include "boat/boat_place.h"

#include <glm/geometric.hpp>

#include "boat/player.h"
#include "core/game_manager.h"

namespace murkwell {

Transform& BoatTransform() { return *Game().Player->transform; }

float DistanceToBoat(const Component& thing) { return glm::distance(thing.Position(), BoatTransform().Position()); }

Vector3 PlaceBesideBoat(const Vector3& offset) {
    const Transform& boat = BoatTransform();
    // The offset's y is ignored: (2, 5, 10) means 2 to the right and 10 ahead, at height 0.
    const Vector3 place = boat.Position() + boat.Right() * offset.x + boat.Forward() * offset.z;
    return {place.x, 0, place.z};
}

} // namespace murkwell
