/*
 * Decides which tutorial step may show, hands it to the popup and saves it once it is done.
 * QueueSteps collects the unfinished steps whose prerequisites are complete and subscribes to
 * their show conditions. When those hold and the open views allow it, the step shows and its hide
 * conditions are subscribed instead; when these hold too, it is saved as complete and the queue is
 * built anew. A condition can call back while it is being subscribed or updated, so currentState
 * is checked inside the loops, and they run over copies of the list.
 */
#include "story/tutorial/tutorial_manager.h"

#include <algorithm>

#include "boat/player.h"
#include "core/application_events.h"
#include "core/enum_helper.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "saves/save_data.h"
#include "settings/settings_save_data.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/tutorial/tutorial_popup.h"
#include "story/tutorial/tutorial_step_conditions.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

// The save key is built from the name of the enum value, so renaming a value makes saved games
// forget that its step was done.
std::string CompletionKey(TutorialStepEnum stepId) { return "tutorial-step-complete-" + NameOf(stepId); }

// True of an empty list, which is why EvaluateShowResultFromConditions tests for that first.
bool AreMet(const std::vector<Shared<TutorialStepCondition>>& conditions) {
    return std::ranges::all_of(conditions, [](const auto& condition) { return condition->IsConditionMet(); });
}

} // namespace

// Conditions keep their timers, press counts and subscriptions in themselves, so the manager works
// on copies and not on the steps of tutorialData.
void TutorialManager::OnCreated() {
    for (const auto& step : tutorialData->tutorialSteps) steps.push_back(Assets::CopyOf(step));
}

// The events that can queue a step are listened to from OnGameStartable on, so no step shows
// earlier.
void TutorialManager::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnGameStartable, &TutorialManager::OnGameStartable);
    Listen(Events().OnFinaleVoyageStarted, &TutorialManager::OnFinaleVoyageStarted);
}

void TutorialManager::OnGameStartable() {
    Listen(Input().OnInputChanged, &TutorialManager::OnInputChanged);
    Listen(Events().OnPlayerDockedToggled, &TutorialManager::OnPlayerDockedToggled);
    Listen(Events().OnPopupWindowToggled, &TutorialManager::OnPopupWindowToggled);
    Listen(Events().OnDialogueCompleted, &TutorialManager::EvaluateViewChange);
    Listen(Events().OnRadialMenuShowingToggled, &TutorialManager::EvaluateViewChange);
    Listen(ApplicationEvents::Instance->OnUIWindowToggled, &TutorialManager::EvaluateViewChange);
}

// The step may be one that made room and has let go of its hide conditions already; unsubscribing
// them again changes nothing.
void TutorialManager::OnDisabled() {
    UnsubscribeShowConditions();
    if (!currentlyShowingStepData) return;
    for (const auto& condition : currentlyShowingStepData->hideConditions) condition->Unsubscribe();
    Input().CurrentTutorialAbility = InteractionTypeEnum::NONE; // or texts of the next game would show it
}

void TutorialManager::OnInputChanged() {
    if (currentState == TutorialManagerState::SHOWING) FormatString();
}

void TutorialManager::OnPlayerDockedToggled(Ref<Dock> dock) {
    // No dock means that the player has just left one. The exchange runs only in that case, so
    // docking leaves the flag alone and just the first undocking passes.
    if (!dock && !std::exchange(hasUndockedSinceLoaded, true)) QueueSteps();
    EvaluateViewChange();
}

void TutorialManager::OnPopupWindowToggled(bool showing) {
    // Stored before the evaluation, because GetShowResultFromUI reads it.
    isPopupWindowShowing = showing;
    EvaluateViewChange();
}

// With no current step the queue is built again. While waiting, a step that had made room gets the
// first try, then the queued ones. A showing step that the new view doesn't allow is put away as
// not completed.
void TutorialManager::EvaluateViewChange() {
    if (!currentlyShowingStepData) return QueueSteps();
    if (currentState == TutorialManagerState::WAITING_TO_SHOW) {
        EvaluateShowResultFromConditions(currentlyShowingStepData);
        // Showing a step can end in QueueSteps, which clears the member list; hence the copy.
        for (const Step& step : std::vector(currentlySubscribedSteps)) {
            if (currentState == TutorialManagerState::WAITING_TO_SHOW) EvaluateShowResultFromConditions(step);
        }
    } else if (currentState == TutorialManagerState::SHOWING && !GetShowResultFromUI(currentlyShowingStepData)) {
        OnHideConditionsMet(currentlyShowingStepData, false);
    }
}

// A condition may hold at once and show its step; then the others wait.
void TutorialManager::QueueSteps() {
    // Must come before the clearing, since it walks that list; otherwise the old conditions would
    // stay subscribed.
    UnsubscribeShowConditions();
    currentlySubscribedSteps.clear();
    for (const Step& step : steps) {
        if (GetTutorialStepComplete(step->stepId)) continue;
        // A step without prerequisites passes, as all_of is true of an empty list.
        if (std::ranges::all_of(step->prerequisiteSteps, &GetTutorialStepComplete)) {
            currentlySubscribedSteps.push_back(step);
        }
    }
    // Set before subscribing, because a condition that holds at once calls back from within
    // Subscribe, and the loop below tells by this state whether a step has shown.
    currentState = TutorialManagerState::WAITING_TO_SHOW;
    const Callback<Step> callback(this, &TutorialManager::EvaluateShowResultFromConditions);
    for (const Step& step : std::vector(currentlySubscribedSteps)) {
        for (const auto& condition : step->showConditions) {
            // By then OnShowConditionsMet has unsubscribed the queue; going on would leave further
            // conditions watching behind the step that shows.
            if (currentState != TutorialManagerState::WAITING_TO_SHOW) return;
            condition->Subscribe(callback, step);
        }
    }
}

void TutorialManager::UnsubscribeShowConditions() {
    for (const Step& step : currentlySubscribedSteps) {
        for (const auto& condition : step->showConditions) condition->Unsubscribe();
    }
}

// A call from one condition is not enough: all of the step's conditions must hold together. A step
// without show conditions never shows.
void TutorialManager::EvaluateShowResultFromConditions(Step step) {
    if (!step->showConditions.empty() && AreMet(step->showConditions)) OnShowConditionsMet(step);
}

void TutorialManager::OnShowConditionsMet(Step step) {
    // A refusal keeps the conditions subscribed, so EvaluateViewChange can try the step again when
    // the view changes.
    if (!GetShowResultFromUI(step)) return;
    UnsubscribeShowConditions();
    ShowTutorialStep(step);
}

// Each open view must be among the step's viewModes. A step with INVENTORY and DIALOGUE (4 + 8 =
// 12) is refused while docked, as 12 lacks DOCKED (1); one with NONE shows only when none of these
// views is open.
bool TutorialManager::GetShowResultFromUI(const Step& step) const {
    if (!step) return true;
    if (Settings().tutorials == 0 || isInFinale) return false;
    // True means that the view is open and the step isn't meant for it.
    const auto isIn = [&step](TutorialStepViewEnum view, bool isViewShowing) {
        return isViewShowing && !EnumHelper::Overlaps(step->viewModes, view);
    };
    const UIController& screens = Screens();
    return !isIn(TutorialStepViewEnum::POPUP, isPopupWindowShowing) &&
           !isIn(TutorialStepViewEnum::INVENTORY, screens.IsShowing(UIWindowType::PLAYER_COMBINED_PANEL)) &&
           !isIn(TutorialStepViewEnum::DOCKED, Game().Player && Game().Player->IsDocked) &&
           !isIn(TutorialStepViewEnum::DIALOGUE, Game().DialogueRunner && Runner().IsDialogueRunning()) &&
           !isIn(TutorialStepViewEnum::RADIAL, screens.IsShowingRadialMenu);
}

void TutorialManager::ShowTutorialStep(Step step) {
    currentState = TutorialManagerState::ANIMATING_SHOW;
    currentlyShowingStepData = step;
    FormatString();
    tutorialPopup->Show(step);
    // Set before the hide conditions are subscribed: one that holds at once may hide the step
    // right there, and the check in the loop then leaves out the rest.
    currentState = TutorialManagerState::SHOWING;
    const Callback<Step> callback(this, &TutorialManager::EvaluateHideConditions);
    for (const auto& condition : step->hideConditions) {
        if (currentState == TutorialManagerState::SHOWING) condition->Subscribe(callback, step);
    }
}

void TutorialManager::FormatString() {
    if (!currentlyShowingStepData) return;
    // Comes before SetData, which builds the text, since texts may depend on the current ability.
    Input().CurrentTutorialAbility = currentlyShowingStepData->tutorialAbilityType;
    tutorialPopup->SetData(currentlyShowingStepData);
}

// Who closes the game while fishing has learnt nothing by it.
void TutorialManager::EvaluateHideConditions(Step step) {
    if (Game().Player && AreMet(step->hideConditions)) OnHideConditionsMet(step, true);
}

void TutorialManager::OnHideConditionsMet(Step step, bool completed) {
    for (const auto& condition : step->hideConditions) condition->Unsubscribe();
    HideTutorialStep(step, completed);
}

// A step that is not completed stays in currentlyShowingStepData, which is how EvaluateViewChange
// knows whom to try first.
void TutorialManager::HideTutorialStep(const Step& step, bool completed) {
    currentState = TutorialManagerState::ANIMATING_HIDE;
    tutorialPopup->Hide();
    currentState = TutorialManagerState::NO_STEP;
    // Cleared before QueueSteps, which may show the next step at once and set that step's ability.
    Input().CurrentTutorialAbility = InteractionTypeEnum::NONE;
    if (completed) {
        // Saved before QueueSteps, or the finished step would be queued again.
        SetTutorialStepComplete(*step, true);
        currentlyShowingStepData = nullptr;
    }
    QueueSteps();
}

bool TutorialManager::GetTutorialStepComplete(TutorialStepEnum stepId) {
    return Record().GetBoolVariable(CompletionKey(stepId), false);
}

void TutorialManager::SetTutorialStepComplete(const TutorialStepData& stepData, bool complete) {
    // Listeners hear of it before the record changes, so GetTutorialStepComplete still gives them
    // the old answer.
    Events().TriggerTutorialStepCompleted(stepData.stepId, stepData.stepName);
    Record().SetBoolVariable(CompletionKey(stepData.stepId), complete);
}

// A step that shows in the first call has its hide conditions updated in the same frame.
void TutorialManager::OnFrame() {
    UpdateShowConditions(Time::delta);
    UpdateHideConditions(Time::delta);
}

void TutorialManager::UpdateShowConditions(float deltaTime) const {
    for (const Step& step : std::vector(currentlySubscribedSteps)) {
        if (currentState != TutorialManagerState::WAITING_TO_SHOW) return;
        for (const auto& condition : step->showConditions) condition->Update(deltaTime);
    }
}

void TutorialManager::UpdateHideConditions(float deltaTime) {
    // An update may complete the step and clear the member; the copy keeps the step for the loop,
    // and the member is tested again before its progress is read.
    const Step showing = currentlyShowingStepData;
    if (currentState != TutorialManagerState::SHOWING || !showing) return;
    for (const auto& condition : showing->hideConditions) condition->Update(deltaTime);
    if (currentlyShowingStepData) tutorialPopup->SetProgress(currentlyShowingStepData->GetProgress());
}

void TutorialManager::Describe(TypeBuilder<TutorialManager>& type) {
    type.Base<Component>();
    type.Fields<&TutorialManager::tutorialPopup, &TutorialManager::tutorialData>();
    type.Property<&TutorialManager::currentState>("currentState");
    type.Property<&TutorialManager::currentlyShowingStepData>("currentlyShowingStepData");
}

} // namespace murkwell
