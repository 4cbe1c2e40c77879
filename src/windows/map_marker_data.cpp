/*
 * Copies an object's place in the scene into a marker asset, and describes both types to the
 * engine's reflection.
 */
#include "windows/map_marker_data.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

// Overwrites the asset's x and z; the height is dropped and mapMarkerType stays as it was.
void MapMarkerLocation::SetMapMarkerData() {
    mapMarkerData->x = Position().x;
    mapMarkerData->z = Position().z;
}

void MapMarkerData::Describe(TypeBuilder<MapMarkerData>& type) {
    type.Base<DataAsset>();
    type.Fields<&MapMarkerData::x, &MapMarkerData::z, &MapMarkerData::mapMarkerType>();
}

void MapMarkerLocation::Describe(TypeBuilder<MapMarkerLocation>& type) {
    type.Base<Component>();
    type.Fields<&MapMarkerLocation::mapMarkerData>();
    type.Method<&MapMarkerLocation::SetMapMarkerData>("SetMapMarkerData");
}

} // namespace murkwell
