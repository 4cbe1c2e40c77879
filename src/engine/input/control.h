#pragma once

#include <compare>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/reflection/enum_table.h"

namespace engine {

enum class InputSourceKind { NONE = 0, DEVICE = 1, KEY = 2, MOUSE = 3, OTHER_DEVICE = 4 };
inline EnumTable Describe(InputSourceKind) {
    return EnumTable::Of<InputSourceKind::NONE, InputSourceKind::DEVICE, InputSourceKind::KEY, InputSourceKind::MOUSE,
                         InputSourceKind::OTHER_DEVICE>();
}

// A key, a mouse button, movement or wheel, or a control of a controller, by its place in the table of control.cpp.
// Content and Devices::FindControl name it: "Space", "LeftArrow", "Mouse.Left", "Mouse.WheelUp", "Pad.South",
// "Pad.LeftStick.Up", ...
struct Control {
    std::uint16_t place = 0;

    InputSourceKind Kind() const; // DEVICE for those of a controller
    // As players read it, keys as they are printed: "Left Arrow", "Mouse Wheel Up", "Left Stick Up".
    std::string Label() const;

    explicit operator bool() const { return place != 0; }
    auto operator<=>(const Control&) const = default;

    static std::optional<Control> Parse(std::string_view name);
    std::string ToText() const;
};
inline constexpr Control noControl;

} // namespace engine

template <>
struct std::hash<engine::Control> {
    std::size_t operator()(engine::Control control) const { return control.place; }
};
