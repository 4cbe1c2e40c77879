/*
 * Registers docks as points of interest and keeps the water around their berths free.
 * ReasonAgainstDropAt goes through the berths of the registered docks and returns the key of a
 * notice, or null if the place will do.
 */
#include "fishing/dock_poi.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "docks/dock.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "fishing/poi_manager.h"

namespace murkwell {
namespace {

bool IsNear(const Vector3& place, const Ref<Transform>& berth) {
    const Vector3 way = berth->Position() - place;
    // Height doesn't count. A berth 3 along x and 4 along z is 5 away, and one exactly at the
    // limit isn't near.
    return glm::length(Vector2(way.x, way.z)) < Config().clearWaterAtMoorings;
}

} // namespace

const char* DockPOI::ReasonAgainstDropAt(const Vector3& place) {
    const auto& docks = Game().POIManager->GetDockPOIs();
    const bool isInTheWay = std::ranges::any_of(docks, [&place](const auto& moorings) {
        // The manager's list may hold empty entries, which are skipped.
        return moorings &&
               std::ranges::any_of(moorings->dockSlots, [&](const auto& berth) { return IsNear(place, berth); });
    });
    return isInTheWay ? "notification.too-near-moorings" : nullptr;
}

void DockPOI::OnFirstFrame() { Game().POIManager->AddPOI(POIType::Dock, this); }

void DockPOI::Describe(TypeBuilder<DockPOI>& type) {
    type.Base<POI>();
    type.Fields<&DockPOI::dockSlots, &DockPOI::dock>();
}

} // namespace murkwell
