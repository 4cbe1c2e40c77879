/*
 * Registers the debug components with the engine's types, one Types::Add for each and in
 * alphabetical order. A new component to be registered here needs its header above and its line in
 * AddDebugTypes.
 */
#include "debug/types.h"

#include "debug/debug_free_cam.h"
#include "debug/debug_screen.h"
#include "debug/figures.h"
#include "debug/probes.h"
#include "debug/shell_command.h"
#include "debug/shown_lines.h"
#include "debug/touch_debug_add_item_to_storage.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void AddDebugTypes() {
    Types::Add<DebugFreeCam>();
    Types::Add<DebugScreen>();
    Types::Add<FpsCounter>();
    Types::Add<GCUI>();
    Types::Add<OozeSamplingTestScript>();
    Types::Add<PlayerDepthMonitor>();
    Types::Add<ShellCommand>();
    Types::Add<ShownLines>();
    Types::Add<TouchDebugAddItemToStorage>();
}

} // namespace murkwell
