#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

enum class MapMarkerType { MAIN, SIDE, IRONHAVEN_WRECK };
inline EnumTable Describe(MapMarkerType) {
    using enum MapMarkerType;
    return EnumTable::Of<MAIN, SIDE, IRONHAVEN_WRECK>();
}

// A place of the world that quests and characters mark on the map.
class MapMarkerData final : public DataAsset {
public:
    float x = 0;
    float z = 0;
    MapMarkerType mapMarkerType = MapMarkerType::MAIN;

    static void Describe(TypeBuilder<MapMarkerData>& type);
};

// Marks the place of its object in a scene, for whoever writes the marker's data.
class MapMarkerLocation final : public Component {
public:
    Asset<MapMarkerData> mapMarkerData;

    void SetMapMarkerData();

    static void Describe(TypeBuilder<MapMarkerLocation>& type);
};

} // namespace murkwell
