/*
 * Switches between three sets of touch controls as windows open and close: one for the map, one
 * for upgrades and one for the other windows. OnEnabled makes up for a map that was opened
 * earlier, and OnDisabled hides all three sets.
 */
#include "input/touch/action_layer_popup_window.h"

#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "ui/ui_controller.h"

namespace murkwell {

void ActionLayerPopupWindow::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnUIWindowToggled, &ActionLayerPopupWindow::OnUIWindowToggled);
    // The player may take to fingers while the map is open.
    const auto& screens = Game().UI;
    if (screens && screens->IsShowing(UIWindowType::MAP)) Show(mapControls, true);
}

void ActionLayerPopupWindow::OnDisabled() {
    // The next OnEnabled looks at the map alone, so nothing may stay here from a window that has
    // closed since.
    for (const auto& controls : {mapControls, defaultControls, upgradeControls}) Show(controls, false);
}

void ActionLayerPopupWindow::OnUIWindowToggled(UIWindowType windowType, bool visible) {
    if (windowType == UIWindowType::UPGRADES) return Show(upgradeControls, visible);
    Show(windowType == UIWindowType::MAP ? mapControls : defaultControls, visible);
}

void ActionLayerPopupWindow::Describe(TypeBuilder<ActionLayerPopupWindow>& type) {
    using Layer = ActionLayerPopupWindow;
    type.Base<ActionLayerImplementation>();
    type.Fields<&Layer::mapControls, &Layer::defaultControls, &Layer::upgradeControls>();
}

} // namespace murkwell
