#pragma once

#include <array>
#include <cstdint>
#include <string_view>

#include "engine/input/control.h"

namespace engine {

// The names of all controls. Keys are named by their place on a keyboard with the American layout and stand in the
// order of the USB key codes.
inline constexpr auto controlNames = std::to_array<std::string_view>({
    "",
    // clang-format off
    "A", "B", "C", "D", "E", "F", "G", "H", "I", "J", "K", "L", "M",
    "N", "O", "P", "Q", "R", "S", "T", "U", "V", "W", "X", "Y", "Z",
    "1", "2", "3", "4", "5", "6", "7", "8", "9", "0",
    "Return", "Escape", "Backspace", "Tab", "Space",
    "Minus", "Equals", "LeftBracket", "RightBracket", "Backslash", "NumberSign", "Semicolon", "Quote", "Backquote",
    "Comma", "Period", "Slash", "CapsLock",
    "F1", "F2", "F3", "F4", "F5", "F6", "F7", "F8", "F9", "F10", "F11", "F12",
    "PrintScreen", "ScrollLock", "Pause", "Insert", "Home", "PageUp", "Delete", "End", "PageDown",
    "RightArrow", "LeftArrow", "DownArrow", "UpArrow",
    "NumLock", "NumpadDivide", "NumpadMultiply", "NumpadMinus", "NumpadPlus", "NumpadEnter",
    "Numpad1", "Numpad2", "Numpad3", "Numpad4", "Numpad5", "Numpad6", "Numpad7", "Numpad8", "Numpad9", "Numpad0",
    "NumpadPeriod", "Oem102", "Menu",
    "LeftControl", "LeftShift", "LeftAlt", "LeftCommand",
    "RightControl", "RightShift", "RightAlt", "RightCommand",

    "Mouse.Left", "Mouse.Right", "Mouse.Middle", "Mouse.Button4", "Mouse.Button5",
    "Mouse.WheelUp", "Mouse.WheelDown", "Mouse.MoveLeft", "Mouse.MoveRight", "Mouse.MoveUp", "Mouse.MoveDown",

    // South, East, West and North are the action buttons 1 to 4. Where a maker prints A and B the other way round, the
    // print counts, not the place.
    "Pad.South", "Pad.East", "Pad.West", "Pad.North", "Pad.Action5", "Pad.Action6", "Pad.Action7", "Pad.Action8",
    "Pad.Action9", "Pad.Action10", "Pad.Action11", "Pad.Action12",
    "Pad.LeftStick.Up", "Pad.LeftStick.Down", "Pad.LeftStick.Left", "Pad.LeftStick.Right", "Pad.LeftStick.Click",
    "Pad.RightStick.Up", "Pad.RightStick.Down", "Pad.RightStick.Left", "Pad.RightStick.Right", "Pad.RightStick.Click",
    "Pad.Up", "Pad.Down", "Pad.Left", "Pad.Right",
    "Pad.LeftBumper", "Pad.RightBumper", "Pad.LeftTrigger", "Pad.RightTrigger",
    "Pad.Start", "Pad.Options", "Pad.Menu", "Pad.Plus", "Pad.Back", "Pad.Select", "Pad.Share", "Pad.Create",
    "Pad.View", "Pad.Minus", "Pad.Capture", "Pad.System", "Pad.Home", "Pad.Pause", "Pad.Mute", "Pad.Assistant",
    "Pad.LeftCommand", "Pad.RightCommand",
    "Pad.Extra1", "Pad.Extra2", "Pad.Extra3", "Pad.Extra4", "Pad.Extra5", "Pad.Extra6", "Pad.Extra7", "Pad.Extra8",
    "Pad.Extra9", "Pad.Extra10", "Pad.Extra11", "Pad.Extra12", "Pad.Extra13", "Pad.Extra14", "Pad.Extra15",
    "Pad.Extra16", "Pad.Extra17", "Pad.Extra18", "Pad.Extra19", "Pad.Extra20",
    // clang-format on
});

// For controls that the code itself needs; a wrong name does not compile.
consteval Control ControlNamed(std::string_view name) {
    for (std::uint16_t place = 1; place < controlNames.size(); ++place) {
        if (controlNames[place] == name) return {place};
    }
    throw "no such control";
}

} // namespace engine
