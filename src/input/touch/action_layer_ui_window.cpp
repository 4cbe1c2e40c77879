/*
 * Shows the on-screen buttons that belong to the open windows, the held item, harvesting and the
 * intro. RefreshLayouts works from the windows now showing rather than from single events, so it
 * can catch up after a pause; it also derives enableTouchInput and ends with the held item's
 * buttons. Harvest events switch the harvest buttons separately. IsPointerOverUITouchControl
 * answers whether a place on the screen is taken by certain of these controls.
 */
#include "input/touch/action_layer_ui_window.h"

#include <algorithm>

#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/input/devices.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_poi.h"
#include "fishing/harvester.h"
#include "hold/grid_manager.h"
#include "input/murkwell_input_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

void ShowIf(const Ref<OnScreenButtonLayout>& layout, bool show) {
    if (layout) show ? layout->ShowButtons() : layout->HideButtons();
}

bool IsShown(const Ref<OnScreenButtonLayout>& layout) { return layout && layout->object->IsActiveSelf(); }

} // namespace

void ActionLayerUIWindow::EnableActionLayerImplementation() {
    ActionLayerImplementation::EnableActionLayerImplementation();
    OnGameWindowToggled();
    // Hidden until OnActivelyHarvestingChanged reports a harvest.
    Show(fullHarvestButton, false);
}

void ActionLayerUIWindow::OnEnabled() {
    if (!GameEvents::Instance) return;
    GameEvents& events = Events();
    Listen(events.OnGameWindowToggled, &ActionLayerUIWindow::OnGameWindowToggled);
    Listen(events.OnItemPickedUp, &ActionLayerUIWindow::UpdateHeldItemButtonStates);
    Listen(events.OnItemHoveredChanged, &ActionLayerUIWindow::UpdateHeldItemButtonStates);
    Listen(events.OnItemPlaceComplete, &ActionLayerUIWindow::UpdateHeldItemButtonStates);
    Listen(events.OnItemDestroyed, &ActionLayerUIWindow::UpdateHeldItemButtonStates);
    Listen(events.OnItemSold, &ActionLayerUIWindow::UpdateHeldItemButtonStates);
    Listen(events.OnItemRemovedFromCursor, &ActionLayerUIWindow::UpdateHeldItemButtonStates);
    RefreshLayouts(); // another device was used while windows came and went
}

void ActionLayerUIWindow::OnGameSceneLoaded() {
    Events().OnHarvestModeToggled.Add(this, &ActionLayerUIWindow::OnHarvestModeToggled);
    Events().OnActivelyHarvestingChanged.Add(this, &ActionLayerUIWindow::OnActivelyHarvestingChanged);
}

void ActionLayerUIWindow::OnHarvestModeToggled(bool showing) {
    // Closing returns before the player is touched; opening needs a player with a harvester.
    if (!showing) return ShowIf(harvestButtonLayout, false);
    const Harvester& harvester = *Game().Player->Harvester;
    ShowIf(harvestButtonLayout, harvester.HasMinigame());
    // With no current place to harvest, this is false and the rod is shown.
    const bool isSalvage = harvester.CurrentHarvestPOI && harvester.CurrentHarvestPOI->IsMurkwellPOI();
    Show(rodIcon, !isSalvage);
    Show(craneIcon, isSalvage);
}
void ActionLayerUIWindow::OnActivelyHarvestingChanged(bool harvesting) { Show(fullHarvestButton, harvesting); }

void ActionLayerUIWindow::OnGameWindowToggled() {
    // OnEnabled calls RefreshLayouts alone and so leaves the devices' state as it is.
    Devices::ClearState();
    RefreshLayouts();
}

// Without any window nothing is in the way of the canvases.
void ActionLayerUIWindow::RefreshLayouts() {
    // Hidden first, so that a window which has closed leaves no buttons behind.
    for (const auto& [type, layout] : baseButonLayouts) layout->HideButtons();
    const auto screens = Game().UI;
    // With windows open it starts as false, and one shown layout that wants touch is enough to
    // make it true. With two shown layouts, the first false and the second true, listeners hear
    // false and then true; the last value is the result.
    enableTouchInput = !screens || screens->showingWindowTypes.empty();
    for (const auto& [type, layout] : baseButonLayouts) {
        if (!screens || !screens->IsShowing(type)) continue;
        CustomDebug::LogWarning("Turning on " + NameOf(type));
        layout->ShowButtons();
        enableTouchInput |= layout->enableTouchInput;
        OnEnableTouchInputUpdated.Raise(enableTouchInput);
    }
    UpdateHeldItemButtonStates();
}

void ActionLayerUIWindow::UpdateHeldItemButtonStates() {
    const auto grids = Game().GridManager;
    ShowIf(holdingItemButtonLayout, grids && grids->GetCurrentlyFocusedObject());
}

void ActionLayerUIWindow::OnIntroCutsceneLoaded() {
    Input().OnInputChanged.Add(this, &ActionLayerUIWindow::UpdateCutsceneButton);
    // The event tells of changes only, so the device in use now is applied at once.
    UpdateCutsceneButton();
}

void ActionLayerUIWindow::OnIntroCutsceneFinished() {
    // Must name the same object and method as the Add in OnIntroCutsceneLoaded, or the cutscene
    // button would come back with the next change to touch.
    Input().OnInputChanged.Remove(this, &ActionLayerUIWindow::UpdateCutsceneButton);
    Show(cutsceneButton, false);
    Show(cutsceneCanvas, false);
}

void ActionLayerUIWindow::UpdateCutsceneButton() {
    const bool isTouched = Input().IsUsingTouchInput();
    Show(cutsceneButton, isTouched);
    Show(cutsceneCanvas, isTouched);
}

bool ActionLayerUIWindow::IsPointerOverUITouchControl(const Vector2& place) const {
    const auto hasButtonThere = [&](const Ref<OnScreenButtonLayout>& layout) {
        return IsShown(layout) && layout->HasButtonAt(place);
    };
    const auto covers = [&](const Ref<TouchButton>& button) {
        return button && button->IsActiveAndEnabled() && button->Contains(place);
    };
    // Absent or hidden layouts count as having no button. fullHarvestButton and cutsceneButton are
    // not asked, so a place on them alone gives false.
    return std::ranges::any_of(baseButonLayouts, [&](const auto& entry) { return hasButtonThere(entry.second); }) ||
           hasButtonThere(harvestButtonLayout) || hasButtonThere(holdingItemButtonLayout) || covers(tooltipBlocker) ||
           covers(researchButton);
}

void ActionLayerUIWindow::Describe(TypeBuilder<ActionLayerUIWindow>& type) {
    using Layer = ActionLayerUIWindow;
    type.Base<ActionLayerImplementation>();
    type.Fields<&Layer::cutsceneButton, &Layer::cutsceneCanvas, &Layer::baseButonLayouts, &Layer::harvestButtonLayout,
                &Layer::fullHarvestButton, &Layer::rodIcon, &Layer::craneIcon, &Layer::holdingItemButtonLayout,
                &Layer::researchButton, &Layer::tooltipBlocker>();
}

} // namespace murkwell
