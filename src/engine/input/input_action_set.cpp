/*
 * Ties a player's actions to the controls that work them, remembers what kind of device was used
 * last, and turns bindings into text and back. Sets enter a global list when constructed and leave
 * it when destroyed, and RunFrame walks that list. For a set it first looks for fresh input on
 * bound controls, then, if an action is listening, offers it a control pressed in this frame.
 * Bindings read from text replace an action's defaults only when its whole list could be read.
 */
#include "engine/input/input_action_set.h"

#include <algorithm>
#include <optional>
#include <stdexcept>

#include "engine/input/control_table.h"
#include "engine/input/devices.h"

namespace engine {
namespace {

std::vector<InputActionSet*> sets;

bool IsMouseMovement(Control control) {
    // Relies on the movement controls standing side by side in the control table.
    return control >= ControlNamed("Mouse.MoveLeft") && control <= ControlNamed("Mouse.MoveDown");
}

bool CanBeBound(Control control, const ListenOptions& options) {
    if (control.Kind() != InputSourceKind::MOUSE) return true;
    // Mouse controls after Button5 in the table, movement among them, can't be bound whatever the
    // options say.
    return options.takesMouseButtons && control <= ControlNamed("Mouse.Button5");
}

// The text up to the separator, which is taken away from it as well.
std::string_view TakeUntil(char separator, std::string_view& text) {
    const auto end = text.find(separator);
    const auto taken = text.substr(0, end);
    // Without a separator the whole text is taken and nothing remains, which ends the callers'
    // loops. "A+B" gives "A" and leaves "B".
    text.remove_prefix(end == text.npos ? text.size() : end + 1);
    return taken;
}

std::string Write(const Binding& binding) {
    std::string text = binding.control.ToText();
    for (const Control modifier : binding.modifiers) text += "+" + modifier.ToText();
    return text;
}

std::optional<Binding> ReadBinding(std::string_view text) {
    Binding binding(Devices::FindControl(TakeUntil('+', text)));
    if (!binding.control) return std::nullopt;
    while (!text.empty()) {
        binding.modifiers.push_back(Devices::FindControl(TakeUntil('+', text)));
        if (!binding.modifiers.back()) return std::nullopt;
    }
    return binding;
}

// One unreadable binding voids the list, so an action never gets half of it. An empty text is a
// valid list without bindings.
std::optional<std::vector<Binding>> ReadBindings(std::string_view text) {
    std::vector<Binding> bindings;
    while (!text.empty()) {
        auto binding = ReadBinding(TakeUntil(',', text));
        if (!binding) return std::nullopt;
        bindings.push_back(std::move(*binding));
    }
    return bindings;
}

} // namespace

InputActionSet::InputActionSet() { sets.push_back(this); }
InputActionSet::~InputActionSet() { std::erase(sets, this); }

Shared<InputAction> InputActionSet::Add(std::string name, std::vector<Binding> defaults) {
    if (Find(name)) throw std::logic_error("there are two actions named " + name);
    return actions.emplace_back(MakeShared<InputAction>(*this, std::move(name), std::move(defaults)));
}

Shared<InputAction> InputActionSet::Find(std::string_view name) const {
    const auto found = std::ranges::find_if(actions, [&](const auto& action) { return action->name == name; });
    return found == actions.end() ? Shared<InputAction>() : *found;
}

void InputActionSet::SetLastSource(InputSourceKind kind, DeviceStyle style) {
    if (kind == lastSource && style == lastStyle) return;
    // Stored before the notice is raised, so handlers that ask for the last source get the new
    // one.
    lastSource = kind;
    lastStyle = style;
    sourceChanged.Raise(kind, style);
}

void InputActionSet::RecordSource() {
    Control latest;
    for (const auto& action : actions) {
        for (const Binding& binding : action->Bindings()) {
            const float value = Devices::Value(binding.control);
            // A button held at the same value isn't new, but a stick that is still moving is. If
            // several controls are new, the last in the order of actions and bindings wins.
            const bool isNew = value > 0 && value != Devices::PreviousValue(binding.control);
            if (isNew && !IsMouseMovement(binding.control)) latest = binding.control;
        }
    }
    if (latest) SetLastSource(latest.Kind(), Devices::DeviceOf(latest)->style);
}

Control InputActionSet::FirstPressed(const ListenOptions& options) {
    // Goes in table order, so of two controls pressed in the same frame the earlier one in the
    // table is returned.
    for (std::uint16_t place = 1; place < controlNames.size(); ++place) {
        const Control control{place};
        if (Devices::WasPressed(control) && CanBeBound(control, options)) return control;
    }
    return noControl;
}

void InputActionSet::Listen() {
    if (!listening) return;
    // A reference of its own, since StopListening or a handler may empty the member while the
    // action is still needed below.
    const auto action = listening;
    const Control found = FirstPressed(action->listenOptions.value_or(listenOptions));
    // Must come after FirstPressed, which reads this state. It runs in each frame of listening,
    // even when nothing was found, so that other listeners don't react to the input.
    Devices::ClearState();
    if (!found) return;
    if (Accepts(*action, found)) {
        action->Take(found);
        bindingAdded.Raise(action);
    }
    action->StopListening();
}

void InputActionSet::EndListening() {
    // The member is emptied before the notice, so a handler sees that listening is over, and a
    // second call raises nothing.
    if (const auto ended = std::exchange(listening, {})) listeningEnded.Raise(ended);
}

// One action a line: its name, "=", and its bindings with commas between them.
std::string InputActionSet::SaveBindings() const {
    std::string text;
    for (const auto& action : actions) {
        text += action->name + "=";
        for (const Binding& binding : action->Bindings()) {
            // Just after the "=" stands the first binding, which gets no comma.
            if (text.back() != '=') text += ",";
            text += Write(binding);
        }
        text += "\n";
    }
    return text;
}

void InputActionSet::LoadBindings(std::string_view text) {
    for (const auto& action : actions) action->RestoreDefaults();
    // With no line end at all, rfind gives npos, npos + 1 wraps to 0, and nothing is read.
    text = text.substr(0, text.rfind('\n') + 1); // a last line without its end was cut off
    while (!text.empty()) {
        std::string_view line = TakeUntil('\n', text);
        // Has to be asked before TakeUntil takes the "=" away from the line.
        const bool isWhole = line.find('=') != line.npos;
        const auto action = Find(TakeUntil('=', line));
        if (!action || !isWhole) continue;
        if (auto bindings = ReadBindings(line)) action->bindings = std::move(*bindings);
    }
}

void InputActionSet::RunFrame() {
    // Goes by index because a handler may construct a set, and the list may then move in memory.
    // RecordSource precedes Listen, which may clear the state it reads.
    for (std::size_t index = 0; index < sets.size(); ++index) {
        sets[index]->RecordSource();
        sets[index]->Listen();
    }
}

} // namespace engine
