/*
 * Shows and hides a window on top of the game, and puts the input back as it was afterwards. Show
 * turns on the container, takes over the action layer and starts a fade, while Hide undoes these
 * at once, without a fade. Both press actions lead through HideProxy to the virtual Hide, so an
 * override hears them too. Show and Hide have to come in pairs, since Hide relies on the layer
 * that Show remembered.
 */
#include "ui/popup_window.h"

#include "core/application_events.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "ui/back_action.h"
#include "ui/interface_sound.h"

namespace murkwell {
namespace {

constexpr float fadeSeconds = 0.35f;

}

void PopupWindow::OnCreated() {
    const auto& controls = *Input().Controls;
    backAction = MakeBackAction(controls.Back);
    backAction->showInControlArea = true;
    backActionSecondary = MakeBackAction(controls.BackSecondary);
    // Both actions exist from creation on, but they are given to the input manager only between
    // Show and Hide.
    backAction->OnPressComplete.Add(this, &PopupWindow::HideProxy);
    backActionSecondary->OnPressComplete.Add(this, &PopupWindow::HideProxy);
}

void PopupWindow::Show() {
    auto& game = Game();
    if (toggleGameUI && GameEvents::Instance) Events().TriggerPopupWindowToggled(true);
    if (pauseGame) game.PauseLite();
    // Read before POPUP_WINDOW is set below, or Hide would return to the window's own layer
    // instead of the one before it.
    cachedActionLayer = game.Input->GetActiveActionLayer();
    if (canBeClosedByPlayer) {
        game.Input->AddActionListener({backAction, backActionSecondary}, ActionLayer::POPUP_WINDOW);
    }
    game.Input->SetActiveActionLayer(ActionLayer::POPUP_WINDOW);
    container->SetActive(true);
    isShowing = true;
    ApplicationEvents::Instance->TriggerUIWindowToggled(windowType, true);
    OnShowComplete.Raise();
    // Starts from 0 at every showing, and runs on unscaled time so that a stopped game clock can't
    // leave the window invisible.
    fadeTween = TweenAlpha(*canvasGroup, 1, fadeSeconds).From(0).Unscaled();
    PlayInterfaceSound(openSFX);
}

void PopupWindow::Hide(WindowHideMode) {
    auto& game = Game();
    // A window closed within the 0.35 seconds would otherwise have its alpha still changed while
    // hidden.
    fadeTween.Kill();
    // The flag must have the same value as in Show, or the listeners added there would stay
    // behind.
    if (canBeClosedByPlayer) {
        game.Input->RemoveActionListener({backAction, backActionSecondary}, ActionLayer::POPUP_WINDOW);
    }
    container->SetActive(false);
    isShowing = false;
    game.Input->SetActiveActionLayer(cachedActionLayer);
    ApplicationEvents::Instance->TriggerUIWindowToggled(windowType, false);
    if (toggleGameUI && GameEvents::Instance) Events().TriggerPopupWindowToggled(false);
    if (pauseGame) game.UnpauseLite();
    OnHideComplete.Raise();
    PlayInterfaceSound(closeSFX);
}

void PopupWindow::Describe(TypeBuilder<PopupWindow>& type) {
    type.Base<Component>();
    type.Fields<&PopupWindow::openSFX, &PopupWindow::closeSFX, &PopupWindow::container, &PopupWindow::canvasGroup,
                &PopupWindow::windowType, &PopupWindow::toggleGameUI, &PopupWindow::pauseGame,
                &PopupWindow::canBeClosedByPlayer>();
    type.Property<&PopupWindow::isShowing>("isShowing");
    type.Method<&PopupWindow::Show>("Show");
    // Bound under the name Hide without a parameter; the mode is then CLOSE.
    type.Method<&PopupWindow::HideProxy>("Hide");
}

} // namespace murkwell
