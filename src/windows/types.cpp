#include "windows/types.h"

#include "engine/reflection/type_builder.h"
#include "windows/map_element_scale_maintainer.h"
#include "windows/map_labels.h"
#include "windows/map_marker_data.h"
#include "windows/map_pointers.h"
#include "windows/map_stamp_config.h"
#include "windows/map_stamp_container.h"
#include "windows/map_window.h"
#include "windows/selectable_map_marker.h"
#include "windows/spyglass_map_stamp.h"

namespace murkwell {

void AddWindowTypes() {
    Types::Add<DockLabel>();
    Types::Add<MapElementScaleMaintainer>();
    Types::Add<MapHarvestPOIMarker>();
    Types::Add<MapMarkerData>();
    Types::Add<MapMarkerLocation>();
    Types::Add<MapStamp>();
    Types::Add<MapStampConfig>();
    Types::Add<MapStampContainer>();
    Types::Add<MapWindow>();
    Types::Add<PointerEventHandler>();
    Types::Add<SimpleDragReceiver>();
    Types::Add<SpyglassMapStamp>();
    Types::Add<ZoneLabel>();
}

} // namespace murkwell
