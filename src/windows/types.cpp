#include "windows/types.h"

#include "engine/reflection/type_builder.h"
#include "windows/map_marker_data.h"

namespace murkwell {

void AddWindowTypes() { Types::Add<MapMarkerData>(); }

} // namespace murkwell
