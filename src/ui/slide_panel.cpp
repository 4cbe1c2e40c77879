/*
 * Moves a panel by tweening its anchored x, and keeps the flags and events that tell others where
 * it is. Toggle filters requests, sets willShow and isAnimating, and hands over to SlideIn or
 * SlideOut, which announce the start and let SlideTo run the tween. The tween's completion calls
 * FinishShowing or FinishHiding, which update isShowing. The panel joins its side of the screen
 * when it starts to come in and leaves it when it starts to go out or is disabled.
 */
#include "ui/slide_panel.h"

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_ui.h"
#include "input/on_screen_control_manager.h"
#include "ui/interface_sound.h"
#include "ui/safe_area.h"
#include "ui/screen_side_switcher.h"

namespace murkwell {
namespace {

constexpr float slideSeconds = 0.5f;

} // namespace

// Windows that cover the screen switch it off for a while.
void SlidePanel::OnEnabled() {
    // Disabling took the panel off its side, so one whose last way was in has to register again.
    if (willShow) JoinSide();
}

// Several panels share a half of the screen; the one that shows answers for it.
void SlidePanel::JoinSide() {
    if (const auto switcher = Game().ScreenSideSwitcher) {
        switcher->RegisterSwitchResponder(this, screenSide);
    }
}

void SlidePanel::LeaveSide() {
    if (const auto switcher = Game().ScreenSideSwitcher) {
        switcher->UnregisterSwitchResponder(this, screenSide);
    }
}

void SlidePanel::Toggle(bool show, bool canInterrupt, bool showBackup) {
    // This comes before the guard below, so even a show request that is then ignored decides which
    // of the two objects is visible.
    if (show) ShowBackup(showBackup);
    CustomDebug::Log("[SlidePanel:" + Name() + "] Toggle(" + Written(show) + ")");
    // Shops share a panel: who enters one while another closes needs it at once.
    canInterrupt |= show && isAnimating && !willShow;
    // Without the right to interrupt, a request is dropped when it asks for the present state or
    // comes during a slide. Toggle() on the way in asks for true again, since isShowing is still
    // false, and ends here.
    if (!canInterrupt && (show == isShowing || isAnimating)) {
        return CustomDebug::EditorLog("Ignoring. isShowing: " + Written(isShowing) +
                                      ", isAnimating: " + Written(isAnimating) + ", this: " + Name());
    }
    if (isAnimating) {
        CustomDebug::EditorLog("[SlidePanel] Toggle(" + Written(show) + ", " + Written(canInterrupt) +
                               ") interrupting.");
        tween.Kill();
    }
    // Both flags are set before the slide begins, so listeners of the start events and
    // RefreshSwitchIcon already see the new direction.
    willShow = show;
    isAnimating = true;
    show ? SlideIn() : SlideOut();
}

void SlidePanel::ShowBackup(bool showBackup) {
    if (!primaryObject || !backupObject) return;
    primaryObject->SetActive(!showBackup);
    backupObject->SetActive(showBackup);
    const auto touchControls = Game().OnScreenControlManager;
    if (touchControls) touchControls->IsPanelBackupBeingUsed = showBackup;
}

// The window counts as open from the start of its way in to the start of its way out.
void SlidePanel::SlideIn() {
    JoinSide();
    OnShowStart.Raise();
    if (dispatchWindowEvents) ApplicationEvents::Instance->TriggerUIWindowToggled(windowType, true);
    const auto& rectangle = static_cast<RectTransform&>(*transform);
    const bool isFromLeft = showDirection == ShowDirection::EXTEND_RIGHT;
    const float inset = SafeAreaInset(rectangle, !isFromLeft);
    // With a width of 400 and an inset of 30, a panel that extends right comes to rest at 430 and
    // one that extends left at -30. SlideOut takes them back to 0 and 400.
    SlideTo(isFromLeft ? rectangle.Width() + inset : -inset, &SlidePanel::FinishShowing);
    PlayInterfaceSound(openSFX);
}

void SlidePanel::SlideOut() {
    LeaveSide();
    RefreshSwitchIcon();
    OnHideStart.Raise();
    if (dispatchWindowEvents) ApplicationEvents::Instance->TriggerUIWindowToggled(windowType, false);
    const float width = static_cast<RectTransform&>(*transform).Width();
    SlideTo(showDirection == ShowDirection::EXTEND_LEFT ? width : 0, &SlidePanel::FinishHiding);
}

void SlidePanel::SlideTo(float x, void (SlidePanel::*completed)()) {
    tween = TweenAnchoredX(static_cast<RectTransform&>(*transform), x, slideSeconds);
    tween.Ease(Easing::OUT_EXPONENTIAL).OnCompleted(this, completed);
}

void SlidePanel::FinishShowing() {
    // RefreshSwitchIcon reads both flags, so they must change before it is called.
    isShowing = true;
    isAnimating = false;
    RefreshSwitchIcon();
    OnShowFinish.Raise();
}

void SlidePanel::FinishHiding() {
    isShowing = false;
    isAnimating = false;
    // The primary object returns only once the panel is out, so the content does not change during
    // the slide.
    ShowBackup(false);
    OnHideFinish.Raise();
}

void SlidePanel::SwitchToSide() {
    if (linkedGridUI) linkedGridUI->SelectFirstPlaceableCell();
}

void SlidePanel::ToggleSwitchIcon(bool show) {
    shouldBeShowingSwitchIcon = show;
    RefreshSwitchIcon();
}

void SlidePanel::RefreshSwitchIcon() {
    if (sideSwitchIcon) sideSwitchIcon->SetActive(isShowing && !isAnimating && shouldBeShowingSwitchIcon);
}

void SlidePanel::Describe(TypeBuilder<SlidePanel>& type) {
    type.Base<Component>();
    type.Fields<&SlidePanel::windowType, &SlidePanel::dispatchWindowEvents, &SlidePanel::screenSide,
                &SlidePanel::linkedGridUI, &SlidePanel::openSFX, &SlidePanel::sideSwitchIcon,
                &SlidePanel::primaryObject, &SlidePanel::backupObject, &SlidePanel::showDirection,
                &SlidePanel::OnShowStart, &SlidePanel::OnShowFinish, &SlidePanel::OnHideStart,
                &SlidePanel::OnHideFinish>();
    type.Property<&SlidePanel::isShowing>("isShowing");
    type.Property<&SlidePanel::willShow>("willShow");
}

} // namespace murkwell
