/*
 * Registers the component types of the screens with the engine's type registry, in one call. Each
 * type is named by hand, so a new one needs both its header above and a line in the function.
 */
#include "screens/types.h"

#include "engine/reflection/type_builder.h"
#include "screens/cursor_proxy.h"
#include "screens/discard_control_prompt.h"
#include "screens/grid_cell.h"
#include "screens/grid_object.h"
#include "screens/grid_panel.h"
#include "screens/grid_touch_input_delayer.h"
#include "screens/grid_ui.h"
#include "screens/inventory_panel_tab.h"
#include "screens/map_marker_data.h"
#include "screens/net_tab.h"
#include "screens/repair_buttons.h"

namespace murkwell {

void AddScreenTypes() {
    // Registration takes the full type, so a forward declaration is not enough for the classes
    // below.
    Types::Add<CursorProxy>();
    Types::Add<DiscardControlPrompt>();
    Types::Add<GridCell>();
    Types::Add<GridObject>();
    Types::Add<GridTouchInputDelayer>();
    Types::Add<GridUI>();
    Types::Add<MapMarkerData>();
    Types::Add<RepairButton>();
    Types::Add<EnterRepairModeButton>();
    Types::Add<RepairAllButton>();
    Types::Add<GridPanel>();
    Types::Add<NetPanel>();
    Types::Add<NetTabShowQuery>();
    Types::Add<NetTabUI>();
    Types::Add<InventoryPanelTab>();
}

} // namespace murkwell
