/*
 * Registers the hold's types with the reflection system in a single call.
 */
#include "hold/types.h"

#include "engine/reflection/type_builder.h"
#include "hold/cursor_proxy.h"
#include "hold/discard_control_prompt.h"
#include "hold/grid_cell.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "hold/grid_panel.h"
#include "hold/grid_touch_input_delayer.h"
#include "hold/grid_ui.h"
#include "hold/inventory_panel_tab.h"
#include "hold/net_tab.h"
#include "hold/repair_buttons.h"

namespace murkwell {

// A new type of the hold needs a line here and its header above, because Add takes the class
// itself as its template argument. A type left out is not registered by this call.
void AddHoldTypes() {
    Types::Add<CursorProxy>();
    Types::Add<DiscardControlPrompt>();
    Types::Add<GridCell>();
    Types::Add<GridObject>();
    Types::Add<GridTouchInputDelayer>();
    Types::Add<GridUI>();
    Types::Add<RepairButton>();
    Types::Add<EnterRepairModeButton>();
    Types::Add<RepairAllButton>();
    Types::Add<GridPanel>();
    Types::Add<NetPanel>();
    Types::Add<NetTabShowQuery>();
    Types::Add<NetTabUI>();
    Types::Add<InventoryPanelTab>();
    Types::Add<GridManager>();
}

} // namespace murkwell
