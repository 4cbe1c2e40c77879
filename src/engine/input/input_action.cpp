/*
 * Works out an action's value from its bindings and lets them be changed. The same calculation
 * runs over Devices' current or previous values, and comparing the two tells presses from
 * releases.
 */
#include "engine/input/input_action.h"

#include <algorithm>

#include "engine/input/devices.h"
#include "engine/input/input_action_set.h"

namespace engine {
namespace {

float ValueOf(const Binding& binding, float (*read)(Control)) {
    for (const Control modifier : binding.modifiers) {
        // Every modifier has to be held, or the binding counts as 0.
        if (read(modifier) <= 0.5f) return 0;
    }
    return read(binding.control);
}

float Greatest(const std::vector<Binding>& bindings, float (*read)(Control)) {
    float greatest = 0;
    for (const Binding& binding : bindings) greatest = std::max(greatest, ValueOf(binding, read));
    return greatest;
}

} // namespace

InputAction::InputAction(InputActionSet& set, std::string name, std::vector<Binding> defaults)
    : name(std::move(name)), set(set), defaults(std::move(defaults)), bindings(this->defaults) {}

float InputAction::Value() const { return Greatest(bindings, &Devices::Value); }
bool InputAction::WasHeld() const { return Greatest(bindings, &Devices::PreviousValue) > 0.5f; }

const Binding* InputAction::FirstBinding(InputSourceKind kind) const {
    const auto found = std::ranges::find(bindings, kind, &Binding::Kind);
    return found == bindings.end() ? nullptr : &*found;
}

// Compares with a copy, because the argument may refer to an element of bindings, which std::erase
// moves about.
void InputAction::RemoveBinding(const Binding& binding) { std::erase(bindings, Binding(binding)); }
void InputAction::RestoreDefaults() { bindings = defaults; }

void InputAction::Take(Binding binding) {
    const auto isOfKind = [kind = binding.Kind()](const Binding& one) { return one.Kind() == kind; };
    // Found before erasing, and still right afterwards, as nothing of this kind stands before it.
    // With none of the kind, it is the end, and the binding is appended.
    const auto place = std::ranges::find_if(bindings, isOfKind) - bindings.begin();
    std::erase_if(bindings, isOfKind);
    bindings.insert(bindings.begin() + place, std::move(binding));
}

void InputAction::ListenForBinding() {
    if (IsListening()) return;
    // A set has one listening action at a time, so another one stops first.
    set->EndListening();
    set->listening = Shared<InputAction>(std::static_pointer_cast<InputAction>(shared_from_this()));
}

void InputAction::StopListening() {
    if (IsListening()) set->EndListening();
}

bool InputAction::IsListening() const { return set && set->listening.Get() == this; }

} // namespace engine
