#include "screens/types.h"

#include "engine/reflection/type_builder.h"
#include "screens/grid_cell.h"
#include "screens/grid_object.h"
#include "screens/map_marker_data.h"

namespace murkwell {

void AddScreenTypes() {
    Types::Add<GridCell>();
    Types::Add<GridObject>();
    Types::Add<MapMarkerData>();
}

} // namespace murkwell
