/*
 * Turns focus and pointer events on a researchable thing into showing or hiding the window's
 * research prompt. Selecting or entering goes through OfferResearch, which puts up the prompt if
 * CanBeResearched is set and takes it down otherwise. Leaving goes through ForcedDeselect, which
 * clears the tooltip, the prompt and the touch activator together. The clearer does similar work
 * for a press on the ground behind, and gives up the focus as well.
 */
#include "windows/researchable_selectable.h"

#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/input/devices.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "input/murkwell_input_manager.h"
#include "input/on_screen_control_manager.h"
#include "input/ui_element_action_activator.h"
#include "ui/tabbed_panel_container.h"
#include "ui/tooltips/tooltip_requester.h"
#include "ui/ui_controller.h"
#include "ui/ui_focus_object.h"
#include "windows/research_window.h"

namespace murkwell {
namespace {

// Things that are switched off with the scene may outlive the window.
void HidePrompt(ActionLayer layer) {
    const auto game = GameManager::Instance;
    // Each step is checked, since a call from OnDisabled or OnDestroyed may come when the game,
    // its UI or its input is already gone.
    const auto window = game && game->UI ? game->UI->researchWindow : nullptr;
    if (window && game->Input) window->HideResearchPrompt(layer);
}

void ClearTooltipOn(const SceneObject& object) {
    if (const auto tooltip = object.Get<SpatialItemTooltipRequester>()) tooltip->OnForceDeselect();
}

} // namespace

void ResearchableSelectable::OnEnabled() {
    Listen(Screens().researchWindow->tabbedPanel->OnTabChanged, &ResearchableSelectable::OnTabChanged);
    // Off until a finger has been lifted from it once; OnPointerUp then switches it on, so the
    // first touch selects and a later one can hold.
    touchActionActivator->SetEnabled(false);
}

bool ResearchableSelectable::OfferResearch() {
    const bool isHolding = Grids().IsCurrentlyHoldingObject();
    if (CanBeResearched && !isHolding) {
        Screens().researchWindow->ShowResearchPrompt(promptCompleteAction, actionLayer);
    } else {
        HidePrompt(actionLayer);
    }
    // Depends only on the held item, not on CanBeResearched: a locked or finished entry still
    // takes the focus and only goes without a prompt.
    return !isHolding;
}

void ResearchableSelectable::OnSelect(const CanvasEvent& event) {
    if (OfferResearch()) UISelectable::OnSelect(event);
}

void ResearchableSelectable::OnPointerEnter(const PointerEvent& event) {
    if (OfferResearch()) UISelectable::OnPointerEnter(event);
}

void ResearchableSelectable::OnPointerUp(const PointerEvent& /*event*/) { touchActionActivator->SetEnabled(true); }

void ResearchableSelectable::OnDeselect(const CanvasEvent& event) {
    // To hold the prompt by touch, the finger may have to go to an on-screen control. That must
    // not count as leaving, or the prompt would vanish under the finger.
    const bool isOnControl =
        Input().IsUsingTouchInput() && OnScreenControlManager::HasControlAt(Devices::PointerPosition());
    const bool isLeft = Input().GetActiveActionLayer() == ActionLayer::UI_WINDOW && Game().UIFocusObject &&
                        Game().UIFocusObject->IsTargetObject(object);
    if (isOnControl || !isLeft) return;
    ForcedDeselect();
    UISelectable::OnDeselect(event);
}

void ResearchableSelectable::OnPointerExit(const PointerEvent& event) {
    // Only a mouse leaves by moving away. For other devices the entry stays selected here, and so
    // does an entry whose pointer has not fully left.
    if (!event.hasFullyLeft || !Input().IsUsingKeyboardMouse()) return;
    UISelectable::OnPointerExit(event); // with its frame, whatever layer is on by now
    ForcedDeselect();
}

void ResearchableSelectable::ForcedDeselect() {
    ClearTooltipOn(*object);
    ApplicationEvents::Instance->TriggerUITooltipClearRequested({}, false);
    HidePrompt(actionLayer);
    touchActionActivator->SetEnabled(false);
}

void ResearchableSelectable::OnDisabled() {
    // Clears only its own tooltip and prompt, without the general request to clear tooltips that
    // ForcedDeselect sends.
    ClearTooltipOn(*object);
    HidePrompt(actionLayer);
    UISelectable::OnDisabled();
}

void ResearchableSelectable::OnDestroyed() {
    HidePrompt(actionLayer);
    UISelectable::OnDestroyed();
}

void ResearchableSelectableClearer::OnPointerDown(const PointerEvent& event) {
    // A press that carries an item or lands on an on-screen control is meant for something else,
    // so the focus and the prompt stay.
    if (Grids().IsCurrentlyHoldingObject() || OnScreenControlManager::HasControlAt(event.position)) return;
    if (Game().UIFocusObject) Game().UIFocusObject->ClearFocusObject({}, true);
    HidePrompt(actionLayer);
    ApplicationEvents::Instance->TriggerUITooltipClearRequested({}, true);
}

void ResearchableSelectable::Describe(TypeBuilder<ResearchableSelectable>& type) {
    type.Base<UISelectable>();
    type.Fields<&ResearchableSelectable::actionLayer, &ResearchableSelectable::touchActionActivator>();
    type.Property<&ResearchableSelectable::CanBeResearched>("CanBeResearched");
}

void ResearchableSelectableClearer::Describe(TypeBuilder<ResearchableSelectableClearer>& type) {
    type.Base<Component>();
    type.Fields<&ResearchableSelectableClearer::actionLayer>();
}

} // namespace murkwell
