#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/reflection/enum_table.h"
#include "story/tutorial/tutorial_step_data.h"

namespace murkwell {

class Dock;
class TutorialPopup;

enum class TutorialManagerState { NO_STEP, WAITING_TO_SHOW, ANIMATING_SHOW, SHOWING, ANIMATING_HIDE };
inline EnumTable Describe(TutorialManagerState) {
    using enum TutorialManagerState;
    return EnumTable::Of<NO_STEP, WAITING_TO_SHOW, ANIMATING_SHOW, SHOWING, ANIMATING_HIDE>();
}

// Teaches one thing at a time, when it is of use and nothing else wants the player's eyes. What was learnt is saved; a
// step that only had to make room comes back.
class TutorialManager final : public Component {
public:
    static constexpr int order = -960; // sees a press before whoever obeys it changes the controls

    Ref<TutorialPopup> tutorialPopup;
    Asset<TutorialData> tutorialData;

    static bool GetTutorialStepComplete(TutorialStepEnum stepId);
    void SetTutorialStepComplete(const TutorialStepData& stepData, bool complete);

    static void Describe(TypeBuilder<TutorialManager>& type);

private:
    using Step = Asset<TutorialStepData>;

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

    void OnGameStartable();
    void OnFinaleVoyageStarted() { isInFinale = true; }
    void OnPlayerDockedToggled(Ref<Dock> dock);
    void OnPopupWindowToggled(bool showing);
    void EvaluateViewChange();

    void QueueSteps();
    void UnsubscribeShowConditions();
    void EvaluateShowResultFromConditions(Step step);
    void OnShowConditionsMet(Step step);
    bool GetShowResultFromUI(const Step& step) const;
    void ShowTutorialStep(Step step);
    void EvaluateHideConditions(Step step);
    void OnHideConditionsMet(Step step, bool completed);
    void HideTutorialStep(const Step& step, bool completed);
    void FormatString();
    void OnInputChanged();
    void UpdateShowConditions(float deltaTime) const;
    void UpdateHideConditions(float deltaTime);

    std::vector<Step> steps;       // this game's own: their conditions count
    Step currentlyShowingStepData; // or the one that made room
    std::vector<Step> currentlySubscribedSteps;
    TutorialManagerState currentState = TutorialManagerState::NO_STEP;
    bool hasUndockedSinceLoaded = false;
    bool isInFinale = false;
    bool isPopupWindowShowing = false;
};

} // namespace murkwell
