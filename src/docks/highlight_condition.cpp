#include "docks/highlight_condition.h"

#include "engine/reflection/type_builder.h"
#include "story/quest_data.h"

namespace murkwell {

void HighlightConditionExtraData::Describe(TypeBuilder<HighlightConditionExtraData>& type) {
    type.Base<DataAsset>();
    type.Fields<&HighlightConditionExtraData::allConditionsMustBeTrue,
                &HighlightConditionExtraData::andTheseConditionsTrue,
                &HighlightConditionExtraData::allConditionsMustBeFalse,
                &HighlightConditionExtraData::andTheseConditionsFalse>();
}

void HighlightCondition::Describe(TypeBuilder<HighlightCondition>& type) {
    type.Fields<&HighlightCondition::alwaysHighlight, &HighlightCondition::ifTheseStepsActive,
                &HighlightCondition::highlightIfNodesUnvisited, &HighlightCondition::andTheseNodesVisited,
                &HighlightCondition::andTheseStepsNotCompleted, &HighlightCondition::extraConditions>();
}

} // namespace murkwell
