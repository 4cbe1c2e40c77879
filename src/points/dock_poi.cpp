/*
 * Enters each dock in the POI manager on its first frame and searches that list for berths near a
 * place. A dock that hasn't had its first frame isn't found.
 */
#include "points/dock_poi.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "core/game_manager.h"
#include "docks/dock.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "points/poi_manager.h"

namespace murkwell {

bool DockPOI::IsBerthNear(const Vector3& place) {
    constexpr float clearWater = 20; // metres
    const auto isNear = [&place](const Ref<Transform>& berth) {
        const Vector3 way = berth->Position() - place;
        // Height is left out. A berth 12 metres off in x and 16 in z is exactly 20 away, and so
        // not near.
        return glm::length(Vector2(way.x, way.z)) < clearWater;
    };
    return std::ranges::any_of(Game().POIManager->GetDockPOIs(), [&isNear](const auto& moorings) {
        return moorings && std::ranges::any_of(moorings->dockSlots, isNear);
    });
}

void DockPOI::OnFirstFrame() { Game().POIManager->AddPOI(POIType::Dock, this); }

void DockPOI::Describe(TypeBuilder<DockPOI>& type) {
    type.Base<POI>();
    type.Fields<&DockPOI::dockSlots, &DockPOI::dock>();
}

} // namespace murkwell
