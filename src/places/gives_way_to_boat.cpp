/*
 * Pushes an object sideways out of an ellipse that stands for the boat's hull. Each frame starts
 * again from the resting place kept in the first frame, so the object returns by itself once the
 * hull has passed.
 */
#include "places/gives_way_to_boat.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "boat/player.h"
#include "core/game_manager.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void GivesWayToBoat::OnFirstFrame() { home = Position(); }

void GivesWayToBoat::OnFrame() {
    const auto& boat = Game().Player;
    if (!boat) return;
    const Vector3 aside = boat->transform->Right(), middle = boat->Position();
    const float clearance = HalfWidthAt(glm::dot(home - middle, boat->transform->Forward()));
    // Taken from where it is now rather than from home, so it doesn't jump through the hull when
    // the boat's middle line crosses home.
    const float side = glm::dot(Position() - middle, aside) < 0 ? -1.0f : 1.0f; // on which it already is
    // With a clearance of 2 and home 0.5 out on that side, 1.5 is missing.
    const float missing = clearance - side * glm::dot(home - middle, aside);
    const Vector3 way = aside * (side * std::max(missing, 0.0f));
    transform->SetPosition(clearance > 0 ? home + Vector3(way.x, 0, way.z) : home);
}

float GivesWayToBoat::HalfWidthAt(float ahead) const {
    const float share = 2 * ahead / hullLength;
    return hullWidth / 2 * std::sqrt(std::max(1 - share * share, 0.0f));
}

void GivesWayToBoat::Describe(TypeBuilder<GivesWayToBoat>& type) {
    type.Base<Component>();
    type.Fields<&GivesWayToBoat::hullLength, &GivesWayToBoat::hullWidth>();
}

} // namespace murkwell
