#include "windows/map_marker_data.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void MapMarkerData::Describe(TypeBuilder<MapMarkerData>& type) {
    type.Base<DataAsset>();
    type.Fields<&MapMarkerData::x, &MapMarkerData::z, &MapMarkerData::mapMarkerType>();
}

} // namespace murkwell
