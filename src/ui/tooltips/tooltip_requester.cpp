/*
 * Turns selection and pointer events into requests to show or clear a tooltip, sent through
 * ApplicationEvents with the requester itself as the argument. Selecting or entering asks at once.
 * Leaving depends on the device: after touch, a deselect waits one frame and then checks where the
 * selection went, while other devices clear directly. The derived requesters carry the content,
 * and the ability one also holds back its request while an item is held.
 */
#include "ui/tooltips/tooltip_requester.h"

#include "abilities/ability_data.h"
#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/async/waits.h"
#include "engine/canvas/event_system.h"
#include "engine/input/devices.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "input/murkwell_input_manager.h"
#include "input/on_screen_control_manager.h"
#include "items/item_data.h"
#include "items/item_instance.h"
#include "ui/tabbed_panel.h"
#include "ui/tooltips/tooltip_ui.h"
#include "upgrades/recipe_data.h"
#include "upgrades/upgrade_data.h"

namespace murkwell {
namespace {

bool WasTouchedLast() { return Input().CurrentDeviceStyle() == DeviceStyle::TOUCH; }

} // namespace

void TooltipRequester::OnCreated() {
    // Replaces an attach point set beforehand. The object must lie below a TabbedPanel, since the
    // result is used unchecked.
    if (besidePanel) overrideAttachPoint = RectTransform::Of(object->GetInParents<TabbedPanel>(true)->object.Get());
}

void TooltipRequester::Request() { ApplicationEvents::Instance->TriggerUITooltipRequested(this); }
void TooltipRequester::RequestClear() { ApplicationEvents::Instance->TriggerUITooltipClearRequested(this, false); }
void TooltipRequester::OnForceDeselect() { ApplicationEvents::Instance->TriggerUITooltipClearRequested(this, true); }

void TooltipRequester::OnSelect(const CanvasEvent&) { Request(); }
void TooltipRequester::OnPointerEnter(const PointerEvent&) { Request(); }

void TooltipRequester::OnPointerExit(const PointerEvent& event) {
    // After touch the pointer's exit says nothing about the tooltip; OnDeselect handles that case
    // instead.
    if (event.hasFullyLeft && !WasTouchedLast()) RequestClear();
}

void TooltipRequester::OnDeselect(const CanvasEvent&) {
    // An object that is no longer active clears at once instead of starting a routine to check
    // later.
    if (WasTouchedLast() && object->IsActive()) {
        StartRoutine(CheckStillActivePostDeselect());
    } else {
        RequestClear();
    }
}

// Keeps the tooltip from outlasting its requester when no deselect or exit comes first.
void TooltipRequester::OnDisabled() { RequestClear(); }
void TooltipRequester::OnDestroyed() { RequestClear(); }

Routine TooltipRequester::CheckStillActivePostDeselect() {
    // During the deselect the next selection may not be settled yet, so the check waits for the
    // following frame.
    co_await NextFrame();
    if (!KeepsTooltip()) RequestClear();
}

// A finger may go from here into the tooltip itself.
bool TooltipRequester::KeepsTooltip() const {
    const auto selected = EventSystem::Selected();
    // With nothing selected, the tooltip stays if the pointer is on an on-screen control, so that
    // touching a control does not take it away.
    if (!selected) return OnScreenControlManager::HasControlAt(Devices::PointerPosition());
    const auto tooltip = Game().Tooltip;
    // The tooltip may be absent, in which case only a selection below this requester keeps it.
    return selected->IsBelow(*object) || (tooltip && selected->IsBelow(*tooltip->object));
}

void AbilityTooltipRequester::OnSelect(const CanvasEvent& event) {
    const auto grids = Game().GridManager;
    // Without a grid manager nothing is requested either, as the holding state cannot be asked.
    if (grids && !grids->IsCurrentlyHoldingObject()) TooltipRequester::OnSelect(event);
}

// Goes through the check in OnSelect; the base version would request directly and skip it.
void AbilityTooltipRequester::OnPointerEnter(const PointerEvent& event) { AbilityTooltipRequester::OnSelect(event); }

void TooltipRequester::Describe(TypeBuilder<TooltipRequester>& type) {
    type.Base<Component>();
    type.Fields<&TooltipRequester::forceTooltipIntoAnchoredPosition, &TooltipRequester::overrideAttachPoint,
                &TooltipRequester::besidePanel>();
}

void SpatialItemTooltipRequester::Describe(TypeBuilder<SpatialItemTooltipRequester>& type) {
    type.Base<TooltipRequester>();
    type.Fields<&SpatialItemTooltipRequester::SpatialItemData, &SpatialItemTooltipRequester::TooltipMode,
                &SpatialItemTooltipRequester::RecipeData>();
}

void NonSpatialItemTooltipRequester::Describe(TypeBuilder<NonSpatialItemTooltipRequester>& type) {
    type.Base<TooltipRequester>();
}

void UpgradeTooltipRequester::Describe(TypeBuilder<UpgradeTooltipRequester>& type) {
    type.Base<TooltipRequester>();
    type.Fields<&UpgradeTooltipRequester::upgradeData>();
}

void TextTooltipRequester::Describe(TypeBuilder<TextTooltipRequester>& type) {
    type.Base<TooltipRequester>();
    type.Fields<&TextTooltipRequester::localizedTitleKey, &TextTooltipRequester::localizedDescriptionKey,
                &TextTooltipRequester::titleTextColor, &TextTooltipRequester::descriptionTextColor,
                &TextTooltipRequester::icon>();
}

void AbilityTooltipRequester::Describe(TypeBuilder<AbilityTooltipRequester>& type) {
    type.Base<TooltipRequester>();
    type.Fields<&AbilityTooltipRequester::abilityData, &AbilityTooltipRequester::RecipeData>();
}

} // namespace murkwell
