#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/vectors.h"

namespace engine {

// A key, a mouse button or wheel, or a control of a controller, by its place in the table of devices.cpp. Names are
// "Space", "A", "LeftArrow", "Mouse.Left", "Mouse.WheelUp", "Pad.South", "Pad.LeftStick.Up", ...
using Control = std::uint16_t;
inline constexpr Control noControl = 0;

struct Touch {
    enum Phase { BEGAN, MOVED, STATIONARY, ENDED, CANCELLED };
    std::int64_t id;
    Vector2 position;
    Phase phase;
};

// What all devices say in this frame. The window and the driver put events in; the input library, the canvases and a
// few components read. Positions are screen pixels from the lower left corner.
class Devices {
public:
    static Control FindControl(std::string_view name); // noControl when there is none
    static std::string_view NameOf(Control control);

    // From 0 to 1, for buttons and axes alike.
    static float Value(Control control);
    static bool IsPressed(Control control) { return Value(control) > 0.5f; }
    static bool WasPressed(Control control); // since the last frame
    static bool WasReleased(Control control);

    static Vector2 PointerPosition();
    static const std::vector<Touch>& Touches();
    // What was typed in this frame, with its keyboard layout.
    static const std::string& TypedText();

    // Events wait for the next frame. A press and a release of one frame are two frames apart afterwards.
    static void SetValue(Control control, float value);
    static void MovePointer(const Vector2& position);
    static void SetTouch(std::int64_t id, const Vector2& position, bool isDown);
    static void TypeText(std::string_view text);
    static void ReleaseAll(); // the window lost its focus

    static void RunFrame(); // the frame's step
};

} // namespace engine
