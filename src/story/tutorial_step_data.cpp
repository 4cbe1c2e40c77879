/*
 * Tells reflection the base and the three fields of the small tutorial step asset.
 */
#include "story/tutorial_step_data.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void TutorialStepData::Describe(TypeBuilder<TutorialStepData>& type) {
    type.Base<DataAsset>();
    type.Fields<&TutorialStepData::stepId, &TutorialStepData::stepName, &TutorialStepData::localizedString>();
}

} // namespace murkwell
