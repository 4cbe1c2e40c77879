/*
 * Turns finished quest steps into visible changes in the scene. QuestStepTriggerer hears of a
 * completed step and passes it to the first entry of its list that waits for it, and that entry
 * switches objects or starts an animation. A triggerable can also ask on its first frame whether
 * its step is done already. The mortar adds a second half: the end of its animation completes
 * another step and springs a trap.
 */
#include "story/quest_step_triggerables.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/animation/animator.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/quest_data.h"
#include "story/quest_manager.h"

namespace murkwell {
namespace {

// States of a trap, which talks set too.
constexpr int baited = 1;
constexpr int sprung = 2;
constexpr int harvested = 3;

} // namespace

void QuestStepTriggerable::OnFirstFrame() {
    // The flag is tested first, so the quest manager is asked only for those that want to catch
    // up. Trigger is virtual, so the subclass decides what catching up means.
    const bool isDone = checkTriggerOnStart && Quests().GetIsQuestStepCompleted(questStepData->name);
    if (isDone) Trigger();
}

void QuestStepToggleTriggerable::Trigger() {
    // Sets the state instead of flipping it, so a repeated call asks for the same result.
    for (const auto& one : gameObjects) one->SetActive(shouldEnable);
}

void QuestStepAnimatorTriggerable::Trace(const char* operation) const {
    CustomDebug::EditorLog("[QuestStepAnimatorTriggerable:" + Name() + "] " + operation + "()");
}

void QuestStepAnimatorTriggerable::Trigger() {
    Trace("Trigger");
    animator->SetTrigger(triggerName);
}

void QuestStepAnimatorTriggerable::OnAnimationComplete() { Trace("OnAnimationComplete"); }

void MortarQuestStepAnimatorTriggerable::OnFirstFrame() {
    // The trap's state decides here instead of the quest step. The first frame of the base class
    // is not called, so checkTriggerOnStart plays no part for a mortar.
    const int state = Runner().GetActiveTrapState(triggerThisTrapOnAnimationComplete);
    if (state == baited) {
        CustomDebug::EditorLog(
            "[MortarQuestStepAnimatorTriggerable] A trap was baited, and the game left before the "
            "mortar had fired. The quest goes on by itself.");
        // Does what the end of the animation would have done, or the quest would be stuck with a
        // baited trap. The local state stays 1 although the trap is now sprung, so the check below
        // still holds.
        OnAnimationComplete();
    }
    // Relies on the three states being consecutive numbers, 1 to 3. With 0 the animator is left
    // alone.
    if (state >= baited && state <= harvested) animator->SetBool("IsDestroyed", true);
}

void MortarQuestStepAnimatorTriggerable::OnAnimationComplete() {
    QuestStepAnimatorTriggerable::OnAnimationComplete();
    Quests().CompleteQuestStep(completeThisStepOnAnimationComplete->name, false, false);
    // Once the trap is sprung, the next first frame no longer takes the branch for a baited one,
    // so the step is not completed again from there.
    Runner().SetActiveTrapState(triggerThisTrapOnAnimationComplete, sprung);
}

void QuestStepTriggerer::OnEnabled() {
    Listen(Events().OnQuestStepCompleted, &QuestStepTriggerer::OnQuestStepCompleted);
}

void QuestStepTriggerer::OnQuestStepCompleted(Asset<QuestStepData> step) {
    // Compares the assets themselves. A step that no entry waits for is ignored, and of two
    // entries for the same step the later one is not told.
    const auto found =
        std::ranges::find(questStepTriggerables, step, [](const auto& one) { return one->questStepData; });
    if (found != questStepTriggerables.end()) (*found)->Trigger();
}

void QuestStepTriggerable::Describe(TypeBuilder<QuestStepTriggerable>& type) {
    type.Base<Component>();
    type.Fields<&QuestStepTriggerable::questStepData, &QuestStepTriggerable::checkTriggerOnStart>();
}

void QuestStepToggleTriggerable::Describe(TypeBuilder<QuestStepToggleTriggerable>& type) {
    type.Base<QuestStepTriggerable>();
    type.Fields<&QuestStepToggleTriggerable::gameObjects, &QuestStepToggleTriggerable::shouldEnable>();
}

void QuestStepAnimatorTriggerable::Describe(TypeBuilder<QuestStepAnimatorTriggerable>& type) {
    type.Base<QuestStepTriggerable>();
    type.Fields<&QuestStepAnimatorTriggerable::animator, &QuestStepAnimatorTriggerable::triggerName>();
    // A pointer to a virtual method calls the override, so the mortar gets its own version without
    // registering it again.
    type.Method<&QuestStepAnimatorTriggerable::OnAnimationComplete>("OnAnimationComplete");
}

void MortarQuestStepAnimatorTriggerable::Describe(TypeBuilder<MortarQuestStepAnimatorTriggerable>& type) {
    type.Base<QuestStepAnimatorTriggerable>();
    type.Fields<&MortarQuestStepAnimatorTriggerable::completeThisStepOnAnimationComplete,
                &MortarQuestStepAnimatorTriggerable::triggerThisTrapOnAnimationComplete>();
}

void QuestStepTriggerer::Describe(TypeBuilder<QuestStepTriggerer>& type) {
    type.Base<Component>();
    type.Fields<&QuestStepTriggerer::questStepTriggerables>();
}

} // namespace murkwell
