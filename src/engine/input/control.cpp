/*
 * Translates between controls and their names. A Control is only an index into controlNames, so
 * its kind and label are worked out from the name at that index, and changing the order of the
 * table changes what a stored index means.
 */
#include "engine/input/control.h"

#include <array>
#include <cctype>
#include <unordered_map>

#include "engine/input/control_table.h"
#include "engine/input/devices.h"
#include "engine/input/keyboard.h"

namespace engine {

Control Devices::FindControl(std::string_view name) {
    static const auto byName = [] {
        std::unordered_map<std::string_view, Control> made;
        // Starts at 1, as place 0 is the empty name of noControl.
        for (std::uint16_t place = 1; place < controlNames.size(); ++place) made[controlNames[place]] = {place};
        return made;
    }();
    const auto found = byName.find(name);
    return found == byName.end() ? noControl : found->second;
}

std::string_view Devices::NameOf(Control control) {
    return control.place < controlNames.size() ? controlNames[control.place] : std::string_view();
}

InputSourceKind Control::Kind() const {
    const auto name = Devices::NameOf(*this);
    if (name.empty()) return InputSourceKind::NONE;
    if (name.starts_with("Pad.")) return InputSourceKind::DEVICE;
    // Whatever has neither prefix counts as a key, so a new group of names in the table needs its
    // own case here.
    return name.starts_with("Mouse.") ? InputSourceKind::MOUSE : InputSourceKind::KEY;
}

std::string Control::Label() const {
    if (const auto& print = Keyboard::PrintOn(*this); !print.empty()) return print;
    auto name = Devices::NameOf(*this);
    if (name.starts_with("Pad.")) name.remove_prefix(4);
    std::string label;
    for (const char letter : name) {
        const bool startsWord = std::isupper(static_cast<unsigned char>(letter)) && !label.empty();
        // A point has already become a blank, so "Pad.LeftStick.Up" gives "Left Stick Up" without
        // double blanks.
        if (startsWord && label.back() != ' ') label += ' ';
        label += letter == '.' ? ' ' : letter;
    }
    return label;
}

std::optional<Control> Control::Parse(std::string_view name) {
    const Control found = Devices::FindControl(name);
    // An empty name is valid and means noControl, while an unknown one gives nullopt. FindControl
    // alone returns noControl for both.
    return found || name.empty() ? std::optional(found) : std::nullopt;
}

std::string Control::ToText() const { return std::string(Devices::NameOf(*this)); }

} // namespace engine
