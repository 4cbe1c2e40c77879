/*
 * Takes the credits from their first frame to their end. After the main part, the long page fades
 * in and scrolls; its end and a completed skip both arrive in OnReturnPressComplete, which cleans
 * up and leaves by the mode. The skip actions are made on the first frame, so skipping can be
 * offered only after that.
 */
#include "start/credits_controller.h"

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/tweens/transform_tweens.h"
#include "input/murkwell_input_manager.h"
#include "input/murkwell_player_action.h"
#include "start/scene_loader.h"

namespace murkwell {

void CreditsController::OnCreated() {
    CustomDebug::EditorLog("[CreditsController] created");
    longCreditsCanvasGroup->SetAlpha(0);
}

void CreditsController::SetCreditsMode(CreditsMode mode) {
    creditsMode = mode;
    scrimImage->SetColour({0, 0, 0, mode == CreditsMode::SHOWING_ON_MENU ? 0.8f : 0.5f});
}

void CreditsController::OnFirstFrame() {
    CustomDebug::EditorLog("[CreditsController] begins");
    returnAction = MakeSkipAction(true);
    returnActionSecondary = MakeSkipAction(false);
    // In the game, skipping is offered later, when CanShowSkipAction is called.
    if (creditsMode == CreditsMode::SHOWING_ON_MENU) OfferSkipping();
    ApplicationEvents::Instance->TriggerCreditsToggled(true);
}

Shared<MurkwellPlayerActionHold> CreditsController::MakeSkipAction(bool isPrimary) {
    const auto& controls = *Input().Controls;
    const auto& control = isPrimary ? controls.Back : controls.BackSecondary;
    auto action = MakeShared<MurkwellPlayerActionHold>("prompt.skip", control, 1.0f);
    // Both actions do the same, so only the primary one is shown and the prompt doesn't appear
    // twice.
    action->showInControlArea = isPrimary;
    action->OnPressComplete.Add(this, &CreditsController::OnReturnPressComplete);
    return action;
}

void CreditsController::OfferSkipping() {
    const auto& input = Game().Input;
    input->AddActionListener({returnAction, returnActionSecondary}, ActionLayer::UI_WINDOW);
    input->SetActiveActionLayer(ActionLayer::UI_WINDOW);
}

void CreditsController::CanShowSkipAction() {
    CustomDebug::EditorLog("[CreditsController] CanShowSkipAction()");
    // Once the credits are ending, a late call must not add the listeners again or switch back to
    // the window's action layer.
    if (creditsMode == CreditsMode::SHOWING_IN_GAME && !isEnding) OfferSkipping();
}

void CreditsController::OnMainCreditsComplete() {
    CustomDebug::EditorLog("[CreditsController] OnMainCreditsComplete()");
    // The page starts to roll only when the fade from the 0 set in OnCreated is complete.
    TweenAlpha(*longCreditsCanvasGroup, 1, 0.35f).OnCompleted(this, &CreditsController::RollLongPage);
}

// Until its end has left the screen at the top.
void CreditsController::RollLongPage() {
    // A speed of 0 would be a division by zero below, and a negative one a negative duration; both
    // end the credits straight away.
    if (speedPxPerSecond <= 0) return OnFullCreditsComplete();
    // A page 3000 high in a parent of 1080 moves to 4080, which takes 40.8 seconds at a speed of
    // 100. The linear easing keeps that speed constant.
    const float target = longCreditsPage->Height() + longCreditsPage->Parent()->Height();
    TweenLocalY(*longCreditsPage, target, target / speedPxPerSecond)
        .Ease(Easing::LINEAR)
        .OnCompleted(this, &CreditsController::OnFullCreditsComplete);
}

void CreditsController::OnFullCreditsComplete() {
    CustomDebug::EditorLog("[CreditsController] OnFullCreditsComplete()");
    OnReturnPressComplete();
}

void CreditsController::OnReturnPressComplete() {
    CustomDebug::EditorLog("[CreditsController] OnReturnPressComplete()");
    // The end of the page and either skip action can get here; the first sets the flag and later
    // ones return, so the end is announced once.
    if (std::exchange(isEnding, true)) return;
    const auto& game = GameManager::Instance;
    game->Input->SetActiveActionLayer(ActionLayer::SYSTEM);
    game->Input->RemoveActionListener({returnAction, returnActionSecondary}, ActionLayer::UI_WINDOW);
    ApplicationEvents::Instance->TriggerCreditsToggled(false);
    if (creditsMode == CreditsMode::SHOWING_IN_GAME) game->Loader->LoadTitleFromGame();
    // In the game the title is loaded instead, and with NONE the object simply stays.
    if (creditsMode != CreditsMode::SHOWING_ON_MENU) return;
    OnCreditsCompleted.Raise();
    Destroy(object);
}

void CreditsController::Describe(TypeBuilder<CreditsController>& type) {
    type.Base<Component>();
    type.Fields<&CreditsController::longCreditsPage, &CreditsController::longCreditsCanvasGroup,
                &CreditsController::speedPxPerSecond, &CreditsController::scrimImage>();
    type.Method<&CreditsController::CanShowSkipAction>("CanShowSkipAction");
    type.Method<&CreditsController::OnMainCreditsComplete>("OnMainCreditsComplete");
}

} // namespace murkwell
