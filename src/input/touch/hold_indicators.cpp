/*
 * Shows that a button is held, either by a ring that fills or by a picture that turns. Both
 * controllers look up their action by its prompt when enabled and when the active action set
 * changes, then ask it every frame whether it is held. The ring also listens for completion, to
 * empty itself at once, and searches again when the input changes, as touch may use another
 * prompt. Draining and turning run on unscaled time.
 */
#include "input/touch/hold_indicators.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/managers.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "input/on_screen_control_manager.h"
#include "texts/language_manager.h"

namespace murkwell {
namespace {

constexpr float firstFill = 0.3f; // it is seen at once
constexpr float drainPerSecond = 2;

} // namespace

void ShowHoldProgress(Image& ring, const MurkwellPlayerActionHold& action, bool isHeld) {
    const float fill = ring.FillAmount();
    if (isHeld) {
        // The floor of 0.01 prevents a division by zero when no hold time is required.
        const float share = action.currentHoldTime / std::max(action.holdTimeRequiredSec, 0.01f);
        // The held time fills what firstFill leaves over: 1 of 2 seconds gives a share of 0.5, and
        // 0.5 * 0.7 + 0.3 = 0.65.
        ring.SetFillAmount(share * (1 - firstFill) + firstFill);
    } else if (fill > 0) {
        // A full ring is empty after half a second, and max stops it at zero.
        ring.SetFillAmount(std::max(fill - drainPerSecond * Time::unscaledDelta, 0.0f));
    }
}

void HoldProgressController::OnFirstFrame() {
    // ShowAlert(false) goes back to this colour.
    if (alertImage) defaultColor = alertImage->GetColour();
}

void HoldProgressController::OnEnabled() {
    progressImage->SetFillAmount(0);
    FindAction(Input().GetActiveActionSet());
    Listen(Input().OnPlayerActionSetChanged, &HoldProgressController::FindAction);
    Listen(Input().OnInputChanged, &HoldProgressController::OnInputChanged);
    alertColor = ColourOf(MurkwellColorTypeEnum::NEGATIVE);
}

void HoldProgressController::OnDisabled() {
    progressImage->SetFillAmount(0);
    LeaveAction();
}

void HoldProgressController::SetPromptKey(std::string key) {
    promptKey = std::move(key);
    // While disabled the key is just stored, and OnEnabled searches with it later.
    if (IsActiveAndEnabled()) FindAction(Input().GetActiveActionSet());
}

void HoldProgressController::FindAction(Shared<MurkwellPlayerActionSet> set) {
    if (!set) return;
    // Kept so that OnInputChanged can repeat the search in the same set with the other key.
    cachedActionSet = set;
    const std::string& key =
        useSecondaryKeyOnTouch && OnScreenControlManager::IsInUse() ? promptKeySecondary : promptKey;
    for (const auto& offered : set->PlayerActions()) {
        // A matching prompt is not enough: actions that are not holds are passed over, and the
        // first hold that fits ends the search.
        const auto hold = offered.As<MurkwellPlayerActionHold>();
        if (!hold || offered->promptString != key) continue;
        // Must come before the assignment, because it unsubscribes from the action that the field
        // still names.
        LeaveAction();
        action = hold;
        action->OnPressComplete.Add(this, &HoldProgressController::OnPressComplete);
        return;
    }
}

void HoldProgressController::LeaveAction() {
    if (action) action->OnPressComplete.Remove(this, &HoldProgressController::OnPressComplete);
    action = {};
}

void HoldProgressController::OnFrame() {
    if (!action) return;
    // A hold that cannot register counts as not held, so the ring drains even with the button
    // down.
    const bool isHeld = action->IsHeld() && action->CanRegisterHold();
    ShowHoldProgress(*progressImage, *action, isHeld);
    // The alert goes on just for actions that ask for it, but goes off for any action that is not
    // held.
    if (!isHeld || action->showAlertOnHold) ShowAlert(isHeld);
}

void HoldProgressController::OnPressComplete() {
    ShowAlert(false);
    progressImage->SetFillAmount(0);
}

void HoldProgressController::ShowAlert(bool show) {
    if (alertImage) alertImage->SetColour(show ? alertColor : defaultColor);
}

void HoldSpinnerController::OnEnabled() {
    transform->SetLocalEulerAngles({0, 0, 0});
    FindAction(Input().GetActiveActionSet());
    Listen(Input().OnPlayerActionSetChanged, &HoldSpinnerController::FindAction);
}

void HoldSpinnerController::OnDisabled() {
    transform->SetLocalEulerAngles({0, 0, 0});
    action = {};
}

void HoldSpinnerController::FindAction(Shared<MurkwellPlayerActionSet> set) {
    CustomDebug::Log("Attempting to find " + promptKey);
    for (const auto& offered : set->PlayerActions()) {
        if (offered->promptString != promptKey) continue;
        const auto hold = offered.As<MurkwellPlayerActionHold>();
        const auto delegated = offered.As<MurkwellPlayerActionHoldDelegate>();
        // Either kind of action will do. Each has its own field, and OnFrame turns the picture if
        // one of them is held.
        if (hold) action = hold;
        if (delegated) actionDelegate = delegated;
        if (hold || delegated) CustomDebug::Log("Action found! " + promptKey);
    }
}

void HoldSpinnerController::OnFrame() {
    const bool isHeld = (action && action->IsHeld()) || (actionDelegate && actionDelegate->IsHeld());
    // Only the picture is switched off, not the object, so that OnFrame keeps running and notices
    // the next hold.
    if (const auto picture = object->Get<Image>()) picture->SetEnabled(isHeld);
    if (!isHeld) return;
    const float before = transform->LocalEulerAngles().z;
    // The angle carries on from the last hold: at 180 degrees per second, a frame of 0.02 seconds
    // adds 3.6 degrees.
    transform->SetLocalEulerAngles({0, 0, before + degreesPerSecond * Time::unscaledDelta});
}

void HoldProgressController::Describe(TypeBuilder<HoldProgressController>& type) {
    using Controller = HoldProgressController;
    type.Base<Component>();
    type.Fields<&Controller::promptKey, &Controller::promptKeySecondary, &Controller::useSecondaryKeyOnTouch,
                &Controller::progressImage, &Controller::alertImage>();
}

void HoldSpinnerController::Describe(TypeBuilder<HoldSpinnerController>& type) {
    type.Base<Component>();
    type.Fields<&HoldSpinnerController::promptKey, &HoldSpinnerController::degreesPerSecond>();
}

} // namespace murkwell
