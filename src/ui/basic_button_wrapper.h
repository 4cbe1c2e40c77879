#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/async/routine.h"
#include "engine/canvas/button.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"

namespace engine {
class AudioClip;
class LocalisedText;
class TransitionEffect;
} // namespace engine

namespace murkwell {

class ControllerFocusGrabber;
class UISelectable;

// What screens talk to in place of a bare button, beside which it lies. It tells of everything that the player does
// with the button, sounds it, and uncovers it when it appears. While that lasts it can't be clicked.
class BasicButtonWrapper : public Component,
                           public SelectHandler,
                           public DeselectHandler,
                           public SubmitHandler,
                           public PointerClickHandler,
                           public PointerEnterHandler,
                           public PointerExitHandler,
                           public PointerDownHandler,
                           public PointerUpHandler {
public:
    Event<> OnClick; // while it can be clicked
    Event<> OnSelectAction;
    Event<> OnDeselectAction;
    Event<> OnSubmitAction; // also by a click
    Event<> OnPointerDownAction;
    Event<> OnPointerUpAction;
    Event<> OnPointerEnterAction;
    Event<> OnPointerExitAction;

    Ref<Button> button;
    Ref<LocalisedText> localizedString;          // its caption
    bool automaticallyAnimateTransition = false; // each time that it is switched on
    bool transitionOutOnClick = false;
    Ref<TransitionEffect> transitionEffect;
    float transitionInDelaySec = 0;
    bool randomizeTransitionInDelay = false;
    float randomTransitionInDelaySecMin = 0;
    float randomTransitionInDelaySecMax = 0;
    bool preventTouchHoverSFX = false; // a finger doesn't hover over it
    Asset<AudioClip> submitSFX;
    Asset<AudioClip> selectSFX;
    float timeUntilTransition = 0; // scaled seconds, until it begins to appear

    bool Interactable() const { return button->IsInteractable(); }
    void SetInteractable(bool interactable) { button->SetInteractable(interactable); }
    const SelectionLinks& Navigation() const { return button->navigation; }
    void SetNavigation(SelectionLinks links) { button->navigation = std::move(links); }

    bool CanBeClicked() const { return canBeClicked; }
    void SetCanBeClicked(bool clickable); // one that can't also keeps the focus frame when it is submitted
    void SetCanBeClickedDontClearFocus(bool clickable) { canBeClicked = clickable; }
    void SetSelectable(const Ref<ControllerFocusGrabber>& grabber); // its focus goes to this button
    void ManualOnSelect() { button->OnSelect({}); }                 // it looks selected without being so
    void PlaySubmitSFX() { PlaySFX(submitSFX); }
    void PlaySelectSFX() { PlaySFX(selectSFX); }
    void TransitionOut();
    void DoTransitionOut(float durationSec);

    void OnSelect(const CanvasEvent& event) override;
    void OnDeselect(const CanvasEvent& event) override;
    void OnSubmit(const CanvasEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override { OnSubmit(event); }
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

    static void Describe(TypeBuilder<BasicButtonWrapper>& type);

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisabled() override;

    bool canBeClicked = true;
    Ref<UISelectable> uiSelectable; // of the same button

private:
    void OnButtonClicked();
    void StartCountdown();
    void TransitionIn();
    Routine AllowClicksAfter(float seconds);
    void PlaySFX(const Asset<AudioClip>& clip) const;
    bool IgnoresHovering() const;

    bool needsAnimatingWhenReEnabling = false;
    bool awaitingTransition = false;
    RoutineHandle appearing;
};

} // namespace murkwell
