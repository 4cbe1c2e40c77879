/*
 * Gives a button a delayed reveal, a gate for its clicks, and events and sounds for selection and
 * pointers. StartCountdown closes the gate, OnFrame runs the delay down, and TransitionIn shows
 * the effect and starts a routine that opens the gate after the effect's duration. While
 * canBeClicked is false, the button's own click is dropped and OnClick is not raised.
 */
#include "ui/basic_button_wrapper.h"

#include "core/managers.h"
#include "engine/canvas/graphic_effect.h"
#include "engine/localisation/localised_text.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "ui/controller_focus_grabber.h"
#include "ui/interface_sound.h"
#include "ui/ui_controller.h"
#include "ui/ui_selectable.h"

namespace murkwell {

void BasicButtonWrapper::OnCreated() {
    if (transitionEffect) transitionEffect->duration = UIController::TRANSITION_IN_DURATION_SEC;
}

void BasicButtonWrapper::OnEnabled() {
    if (randomizeTransitionInDelay) {
        // Drawn anew at each enabling, and before StartCountdown, which copies the delay.
        transitionInDelaySec = Random::Range(randomTransitionInDelaySecMin, randomTransitionInDelaySecMax);
    }
    if (automaticallyAnimateTransition) {
        if (transitionEffect) transitionEffect->SetEffectFactor(0);
        StartCountdown();
    } else if (needsAnimatingWhenReEnabling) {
        StartCountdown();
    }
    Listen(button->onClick, &BasicButtonWrapper::OnButtonClicked);
}

void BasicButtonWrapper::OnFirstFrame() {
    // OnEnabled leaves this flag cleared, so a countdown starts here only if it was set between
    // the two calls.
    if (needsAnimatingWhenReEnabling) StartCountdown();
    // Added on the first frame, which comes once; in OnEnabled the handler would be added again
    // each time.
    if (transitionOutOnClick) OnClick.Add(this, &BasicButtonWrapper::TransitionOut);
}

void BasicButtonWrapper::OnFrame() {
    if (!awaitingTransition) return;
    // The delay runs in game time, while the wait in AllowClicksAfter counts real seconds.
    timeUntilTransition -= Time::delta;
    // A delay of 0 reveals the button in the first frame after the countdown starts.
    if (timeUntilTransition <= 0) TransitionIn();
}

// A reveal that is cut short ends here, or the button would stay dead.
void BasicButtonWrapper::OnDisabled() {
    // Only the wait after the reveal is ended here. A countdown still under way keeps
    // awaitingTransition, and OnFrame goes on with it unless OnEnabled starts it afresh.
    if (appearing.IsRunning()) {
        appearing.Stop();
        SetCanBeClicked(true);
    }
    // This matters if automaticallyAnimateTransition is turned off before the next enabling:
    // OnEnabled then still counts down once.
    if (automaticallyAnimateTransition) needsAnimatingWhenReEnabling = true;
}

void BasicButtonWrapper::StartCountdown() {
    needsAnimatingWhenReEnabling = false;
    awaitingTransition = true;
    // From here on the button depends on TransitionIn, or on OnDisabled during the reveal, to open
    // the gate again.
    SetCanBeClicked(false);
    timeUntilTransition = transitionInDelaySec;
}

void BasicButtonWrapper::TransitionIn() {
    awaitingTransition = false;
    if (transitionEffect) transitionEffect->Show();
    // If no countdown had closed the gate, there is nothing to wait for.
    if (canBeClicked) return;
    appearing = StartRoutine(AllowClicksAfter(transitionEffect ? transitionEffect->duration : 0));
}

Routine BasicButtonWrapper::AllowClicksAfter(float seconds) {
    // Without an effect the seconds are 0, and clicks are allowed with no wait.
    if (seconds > 0) co_await RealSeconds(seconds);
    SetCanBeClicked(true);
}

void BasicButtonWrapper::SetCanBeClicked(bool clickable) {
    canBeClicked = clickable;
    // Focus is given up on submit only when the click counts, so pressing a button that is still
    // appearing does not cost it the focus.
    if (uiSelectable) uiSelectable->clearFocusOnSubmit = clickable;
}

void BasicButtonWrapper::SetSelectable(const Ref<ControllerFocusGrabber>& grabber) { grabber->selectThis = button; }

void BasicButtonWrapper::TransitionOut() { DoTransitionOut(UIController::TRANSITION_OUT_DURATION_SEC); }

void BasicButtonWrapper::DoTransitionOut(float durationSec) {
    if (!transitionEffect) return;
    transitionEffect->duration = durationSec;
    transitionEffect->Hide();
}

void BasicButtonWrapper::PlaySFX(const Asset<AudioClip>& clip) const {
    if (Interactable()) PlayInterfaceSound(clip);
}

void BasicButtonWrapper::OnButtonClicked() {
    if (canBeClicked) OnClick.Raise();
}

void BasicButtonWrapper::OnSelect(const CanvasEvent&) {
    OnSelectAction.Raise();
    PlaySelectSFX();
}

void BasicButtonWrapper::OnDeselect(const CanvasEvent&) { OnDeselectAction.Raise(); }

void BasicButtonWrapper::OnSubmit(const CanvasEvent&) {
    OnSubmitAction.Raise();
    PlaySubmitSFX();
}

bool BasicButtonWrapper::IgnoresHovering() const { return preventTouchHoverSFX && Input().IsUsingTouchInput(); }

// Hovering counts as selecting, so the select event and its sound come before the pointer's own
// event. The qualified call stays with the OnSelect of this class even if a derived one overrides
// it.
void BasicButtonWrapper::OnPointerEnter(const PointerEvent& event) {
    if (IgnoresHovering()) return;
    BasicButtonWrapper::OnSelect(event);
    OnPointerEnterAction.Raise();
}

void BasicButtonWrapper::OnPointerExit(const PointerEvent& event) {
    // An exit that is not complete is passed over, so the button is not deselected while the
    // pointer is still within it. The touch test matches the one on entering, so an ignored entry
    // has no exit.
    if (!event.hasFullyLeft || IgnoresHovering()) return;
    OnDeselectAction.Raise();
    OnPointerExitAction.Raise();
}

void BasicButtonWrapper::OnPointerDown(const PointerEvent&) { OnPointerDownAction.Raise(); }
void BasicButtonWrapper::OnPointerUp(const PointerEvent&) { OnPointerUpAction.Raise(); }

void BasicButtonWrapper::Describe(TypeBuilder<BasicButtonWrapper>& type) {
    type.Base<Component>();
    // Of the events, OnClick and those for the pointer entering and leaving are described; the
    // others are not.
    type.Fields<&BasicButtonWrapper::OnClick, &BasicButtonWrapper::OnPointerEnterAction,
                &BasicButtonWrapper::OnPointerExitAction, &BasicButtonWrapper::button,
                &BasicButtonWrapper::localizedString, &BasicButtonWrapper::canBeClicked,
                &BasicButtonWrapper::uiSelectable, &BasicButtonWrapper::automaticallyAnimateTransition,
                &BasicButtonWrapper::transitionOutOnClick, &BasicButtonWrapper::transitionEffect,
                &BasicButtonWrapper::transitionInDelaySec, &BasicButtonWrapper::randomizeTransitionInDelay,
                &BasicButtonWrapper::randomTransitionInDelaySecMin, &BasicButtonWrapper::randomTransitionInDelaySecMax,
                &BasicButtonWrapper::preventTouchHoverSFX, &BasicButtonWrapper::submitSFX,
                &BasicButtonWrapper::selectSFX>();
}

} // namespace murkwell
