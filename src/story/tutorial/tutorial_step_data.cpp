/*
 * Averages how far a step's hide conditions have come, and tells reflection which members of a
 * step and of the list of steps are its fields. A member that is left out of Describe stays
 * unknown to the type builder here, so a new one in the header needs its entry too.
 */
#include "story/tutorial/tutorial_step_data.h"

#include "engine/reflection/type_builder.h"
#include "story/tutorial/tutorial_step_conditions.h"

namespace murkwell {

// Conditions that report no progress are left out of the divisor as well: 0.5 and 1 beside one
// that reports nothing give 0.75.
float TutorialStepData::GetProgress() const {
    float sum = 0;
    int count = 0;
    for (const auto& condition : hideConditions) {
        if (!condition->reportsProgress) continue;
        sum += condition->GetProgress();
        ++count;
    }
    // Without a reporting condition the answer is 0, which also avoids dividing by zero.
    return count > 0 ? sum / static_cast<float>(count) : 0;
}

void TutorialStepData::Describe(TypeBuilder<TutorialStepData>& type) {
    using Step = TutorialStepData;
    type.Base<DataAsset>();
    type.Fields<&Step::stepId, &Step::stepName, &Step::prerequisiteSteps, &Step::localizedString,
                &Step::hasOnScreenControlVersion, &Step::blockArea, &Step::onScreenControlString, &Step::viewModes,
                &Step::tutorialAbilityType, &Step::stringArgumentControls, &Step::onScreenControlStringArgumentControls,
                &Step::showConditions, &Step::hideConditions, &Step::position, &Step::anchorMin, &Step::anchorMax,
                &Step::pivot>();
}

void TutorialData::Describe(TypeBuilder<TutorialData>& type) {
    type.Base<DataAsset>();
    type.Fields<&TutorialData::tutorialSteps>();
}

} // namespace murkwell
