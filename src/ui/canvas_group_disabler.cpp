/*
 * Switches a canvas group between usable and frozen, and carries the change over to linked groups.
 * The disabler sets its own group first and then raises an event, at which a link sets its target
 * in the same way.
 */
#include "ui/canvas_group_disabler.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void CanvasGroupDisabler::Enable() {
    canvasGroup->SetInteractable(true);
    canvasGroup->SetBlocksRaycasts(true);
    OnGroupEnabled.Raise();
}

void CanvasGroupDisabler::Disable() {
    canvasGroup->SetInteractable(false);
    canvasGroup->SetBlocksRaycasts(false);
    OnGroupDisabled.Raise();
}

void CanvasGroupDisabler::Describe(TypeBuilder<CanvasGroupDisabler>& type) {
    type.Base<Component>();
    type.Fields<&CanvasGroupDisabler::canvasGroup, &CanvasGroupDisabler::OnGroupEnabled,
                &CanvasGroupDisabler::OnGroupDisabled>();
    type.Method<&CanvasGroupDisabler::Enable>("Enable");
    type.Method<&CanvasGroupDisabler::Disable>("Disable");
}

void CanvasGroupDisablerLink::OnEnabled() {
    // Without a disabler there is nothing to follow, and the target keeps its state.
    if (!_canvasGroupDisabler) return;
    Listen(_canvasGroupDisabler->OnGroupEnabled, &CanvasGroupDisablerLink::OnGroupEnabled);
    Listen(_canvasGroupDisabler->OnGroupDisabled, &CanvasGroupDisablerLink::OnGroupDisabled);
    // The events tell only of changes. If the first group was frozen before this link was enabled,
    // the target is frozen here.
    SetUsable(_canvasGroupDisabler->IsGroupEnabled());
}

void CanvasGroupDisablerLink::SetUsable(bool usable) {
    if (!_target) return;
    _target->SetInteractable(usable);
    _target->SetBlocksRaycasts(usable);
}

void CanvasGroupDisablerLink::Describe(TypeBuilder<CanvasGroupDisablerLink>& type) {
    type.Base<Component>();
    type.Fields<&CanvasGroupDisablerLink::_canvasGroupDisabler, &CanvasGroupDisablerLink::_target>();
}

} // namespace murkwell
