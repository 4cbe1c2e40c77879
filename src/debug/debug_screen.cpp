/*
 * Hides the testers' panel at creation and adds the console command that shows it again; 1 opens
 * the panel, and any other whole number closes it.
 */
#include "debug/debug_screen.h"

#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void DebugScreen::OnCreated() {
    panel->SetActive(false);
    Console::Add(this, {{"debug.panel", &DebugScreen::Show, 1, 1,
                         "Shows buttons for testers without a keyboard [0 = off | 1 = on]"}});
}

void DebugScreen::Show(const ConsoleArguments& arguments) { panel->SetActive(arguments[0].Int() == 1); }

void DebugScreen::Describe(TypeBuilder<DebugScreen>& type) {
    type.Base<Component>();
    type.Fields<&DebugScreen::panel>();
}

} // namespace murkwell
