/*
 * Remembers the spot that is on offer, and keeps the flag in step with it.
 */
#include "harvest/harvest_poi_handler.h"

#include "engine/reflection/type_builder.h"
#include "harvest/harvest_poi.h"
#include "harvest/harvester.h"
#include "input/murkwell_player_action.h"

namespace murkwell {

void HarvestPOIHandler::OnCreated() {}
void HarvestPOIHandler::OnDestroyed() {}
// The namespace is needed because the member HarvestPOI hides the class. A second call replaces
// the spot.
void HarvestPOIHandler::Activate(Ref<murkwell::HarvestPOI> harvestPOI) {
    HarvestPOI = harvestPOI;
    IsHandlerActive = true;
}
void HarvestPOIHandler::Deactivate() {
    HarvestPOI = nullptr;
    IsHandlerActive = false;
}

void HarvestPOIHandler::Describe(TypeBuilder<HarvestPOIHandler>& type) { type.Base<Component>(); }

} // namespace murkwell
