#include "input/ui_element_action_activator.h"

#include <algorithm>

#include "engine/reflection/type_builder.h"
#include "input/murkwell_player_action.h"

namespace murkwell {

bool UIElementActionActivator::MatchesAction(const MurkwellPlayerActionBase& inAction) const {
    return std::ranges::find(promptKeys, inAction.promptString) != promptKeys.end();
}

void UIElementActionActivator::Describe(TypeBuilder<UIElementActionActivator>& type) {
    type.Base<Component>();
    type.Fields<&UIElementActionActivator::promptKeys>();
}

} // namespace murkwell
