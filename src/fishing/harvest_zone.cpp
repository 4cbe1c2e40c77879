/*
 * Keeps the shared list allZones in step with the zones that are enabled, and announces a zone
 * that appears once the scene is set up. The container remembers the first instance created, and
 * HarvestZones() reads from that one, so it must exist before the call.
 */
#include "fishing/harvest_zone.h"

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "start/game_scene_initializer.h"

namespace murkwell {

void HarvestZone::OnEnabled() {
    CustomDebug::EditorLog("Harvest Zone enabled " + Name());
    allZones.emplace_back(this);
    const auto& scene = GameSceneInitializer::Instance;
    // Zones that are enabled while the scene is still being set up stay quiet; otherwise each of
    // them would set off a refresh.
    if (scene && scene->IsDone()) {
        CustomDebug::EditorLog("[HarvestZone] " + Name() + " triggers a harvest zone refresh");
        Events().TriggerHarvestZoneBecomeActive();
    }
}

void HarvestZone::OnDisabled() { std::erase(allZones, Ref<HarvestZone>(this)); }

void HarvestZone::Rename() {
    object->name.clear();
    // The separator is left out while the name is empty: the ids cod and eel give "cod, eel".
    for (const auto& item : harvestableItems) object->name += (object->name.empty() ? "" : ", ") + item->id;
}

void HarvestZone::Describe(TypeBuilder<HarvestZone>& type) {
    type.Base<Zone>();
    type.Fields<&HarvestZone::harvestableItems, &HarvestZone::day, &HarvestZone::night>();
    type.Method<&HarvestZone::Rename>("Rename");
}

void HarvestZoneContainer::OnCreated() {
    if (!s_Instance) s_Instance = this;
}

void HarvestZoneContainer::Describe(TypeBuilder<HarvestZoneContainer>& type) {
    type.Base<Component>();
    type.Field<&HarvestZoneContainer::_zones>("zones");
}

} // namespace murkwell
