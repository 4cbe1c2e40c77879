#pragma once

#include <ostream>
#include <string_view>

// What the captain's hands use on a device: keys and buttons by their names, or by its path what a finger touches.
struct Device {
    std::string_view name;
    const char* interact;
    const char* reel;
    const char* leave; // a window
    const char* abilities;
    const char* ability; // the chosen one
    bool hasStick = false;

    bool IsTouch() const { return interact[0] == '/'; }
    friend void PrintTo(const Device& device, std::ostream* out) { *out << device.name; }
};

inline constexpr Device keyboard{"Keyboard", "F", "F", "X", "E", "Mouse.Right"};
inline constexpr Device controller{"Controller",     "Pad.South", "Pad.West", "Pad.East",
                                   "Pad.LeftBumper", "Pad.West",  true};
inline constexpr Device touch{"Touch",
                              "/Touch Controls/Controls/Sailing/Interact Look",
                              "/Touch Controls/Controls/Window/Harvest/Harvest",
                              "/Touch Controls/Controls/Window/Back",
                              "/Screen/Ability Bar/Shown/Menu",
                              "/Screen/Ability Bar/Shown/Icon"};
