/*
 * Keeps the touch controls beside the map in step with the map and the screen. OnEnabled fits
 * canvas and padding, shows the controls only for touch input, and starts FollowActions, which a
 * frame later takes over the state of the marker actions and then follows their changes. The
 * buttons change only their look; a drag on the map shuts the pointers out through
 * HandleDragStateChanged.
 */
#include "input/touch/action_layer_map_controls.h"

#include <algorithm>

#include "core/game_manager.h"
#include "engine/async/waits.h"
#include "engine/math/approach.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/screen.h"
#include "input/murkwell_input_manager.h"
#include "input/touch/hold_indicators.h"
#include "settings/resolution_helper.h"
#include "ui/safe_area.h"
#include "windows/map_window.h"

namespace murkwell {

void ActionLayerMapButton::SetEnabled(bool isEnabled) {
    const Colour& colour = isEnabled ? enabledColor : disabledColor;
    icon->SetColour(colour);
    text->SetColour(colour);
    if (holdProgressController) holdProgressController->SetEnabled(isEnabled);
}

void ActionLayerMapControls::OnEnabled() {
    StartRoutine(FollowActions());
    Listen(Game().Map->OnDraggingStateChanged, &ActionLayerMapControls::HandleDragStateChanged);
    Listen(Input().OnInputChanged, &ActionLayerMapControls::HandleInputChanged);
    FitScreen();
    safeAreaPanel->SetNewSafeAreaPadding({.right = RightPadding()});
    HandleInputChanged();
}

// As large as the height of a tablet or the width of a phone allows: the side that is 0 doesn't count.
void ActionLayerMapControls::FitScreen() {
    canvasScaler->referenceSize = ResolutionHelper::IsTabletAspectRatio() ? Vector2(0, 720) : Vector2(1280, 0);
}

// By then the map shows its markers.
Routine ActionLayerMapControls::FollowActions() {
    co_await NextFrame();
    const MapWindow& map = *Game().Map;
    // The events report changes only, so the buttons get their present state first.
    OnRemoveMarkerStatusChanged(map.HasCurrentlySelectedMarker());
    OnRemoveAllMarkerStatusChanged(map.NumberOfMarkers() > 0);
    if (!map.RemoveMarkerAction) co_return; // the plain map has none
    Listen(map.RemoveMarkerAction->OnEnableStatusChanged, &ActionLayerMapControls::OnRemoveMarkerStatusChanged);
    // The check above covers the remove action alone; this one must exist whenever that does.
    Listen(map.RemoveAllMarkersAction->OnEnableStatusChanged, &ActionLayerMapControls::OnRemoveAllMarkerStatusChanged);
}

// What a notch covers there already counts.
int ActionLayerMapControls::RightPadding() const {
    if (ResolutionHelper::IsTabletAspectRatio()) return minimumPadding;
    const Rect area = Screen::SafeArea();
    // Only what the safe area doesn't already give is added. On a screen 2340 wide with a safe
    // area from 100 to 2300 and a minimum of 100, this is 2300 + 100 - 2340 = 60; with a safe area
    // ending at 2200 it would be -40, so 0.
    return std::max(RoundHalfToEven(area.x + area.width + minimumPadding - Screen::width), 0);
}

void ActionLayerMapControls::HandleInputChanged() { container->SetActive(Input().IsUsingTouchInput()); }

void ActionLayerMapButton::Describe(TypeBuilder<ActionLayerMapButton>& type) {
    using Button = ActionLayerMapButton;
    type.Base<Component>();
    type.Fields<&Button::enabledColor, &Button::disabledColor, &Button::icon, &Button::text,
                &Button::holdProgressController>();
}

void ActionLayerMapControls::Describe(TypeBuilder<ActionLayerMapControls>& type) {
    using Controls = ActionLayerMapControls;
    type.Base<Component>();
    type.Fields<&Controls::removeMarkerButton, &Controls::removeAllMarkerButton, &Controls::canvasScaler,
                &Controls::raycaster, &Controls::safeAreaPanel, &Controls::minimumPadding, &Controls::container>();
}

} // namespace murkwell
