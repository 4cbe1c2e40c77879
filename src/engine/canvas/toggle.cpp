/*
 * Keeps an on/off state and the objects shown with it. Changes end in Switch, which stores the
 * state, shows or hides the objects, switches off the others of a group, and raises the event
 * last.
 */
#include "engine/canvas/toggle.h"

#include "engine/reflection/type_builder.h"

namespace engine {

void Toggle::SetOn(bool on) {
    if (isOn != on) Switch(on, true);
}

void Toggle::SetOnWithoutNotice(bool on) { Switch(on, false); }

void Toggle::Switch(bool on, bool withNotice) {
    isOn = on;
    // Goes through a copy, since SetActive can run code that changes the list.
    for (const auto& shown : std::vector(shownWhileOn)) {
        if (shown) shown->SetActive(on);
    }
    if (on && isOneOfMany) SwitchOffOthers(withNotice);
    if (withNotice) onValueChanged.Raise(on);
}

void Toggle::OnEnabled() {
    Pressable::OnEnabled();
    SetOnWithoutNotice(isOn);
}

// One of many can only be pressed on; pressing it again changes nothing, so the group isn't left
// without one.
void Toggle::Press() { SetOn(isOneOfMany || !isOn); }

void Toggle::SwitchOffOthers(bool withNotice) {
    const auto parent = object->Parent();
    if (!parent) return;
    for (const auto& sibling : parent->Children()) {
        const auto other = sibling->Get<Toggle>();
        if (other && other.Get() != this && other->isOneOfMany && other->isOn) other->Switch(false, withNotice);
    }
}

void Toggle::Describe(TypeBuilder<Toggle>& type) {
    type.Base<Selectable>();
    type.Fields<&Toggle::isOn, &Toggle::shownWhileOn, &Toggle::isOneOfMany, &Toggle::onValueChanged>();
}

} // namespace engine
