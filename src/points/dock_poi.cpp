#include "points/dock_poi.h"

#include "core/game_manager.h"
#include "docks/dock.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "points/poi_manager.h"

namespace murkwell {

void DockPOI::OnFirstFrame() { Game().POIManager->AddPOI(POIType::Dock, this); }

void DockPOI::Describe(TypeBuilder<DockPOI>& type) {
    type.Base<POI>();
    type.Fields<&DockPOI::dockSlots, &DockPOI::dock>();
}

} // namespace murkwell
