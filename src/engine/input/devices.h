#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/input/control.h"
#include "engine/input/input_device.h"
#include "engine/math/vectors.h"

namespace engine {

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

    // From 0 to 1 for buttons and axes alike. The wheel counts notches; mouse movement is in screen heights a second.
    // Both fall back to 0 by themselves.
    static float Value(Control control);
    static float PreviousValue(Control control); // in the last frame
    static bool IsPressed(Control control) { return Value(control) > 0.5f; }
    static bool WasPressed(Control control); // since the last frame
    static bool WasReleased(Control control);
    // The one that worked the control last.
    static Shared<InputDevice> DeviceOf(Control control);

    static Vector2 PointerPosition();           // of the mouse or the first finger; fingers press no mouse button
    static bool IsMouseInUse();                 // it has moved since the last finger
    static const std::vector<Touch>& Touches(); // ended ones for one more frame
    static const std::string& TypedText();      // in this frame, with its keyboard layout
    // Who writes wants it in each frame: only then do input methods get the keys.
    static void WantText();
    static bool IsTextWanted(); // since the last frame

    // Events wait for the next frame. A press and a release of one frame are two frames apart afterwards.
    // Without a device, it is the keyboard, the mouse or the first controller; one is attached when there is none.
    static void SetValue(Control control, float value, Shared<InputDevice> device = {});
    static void MovePointer(const Vector2& position);
    static void MovePointerBy(const Vector2& way); // it stops at the screen's edge, but the mouse's movement counts
    static void SetTouch(std::int64_t id, const Vector2& position, bool isDown);
    static void TypeText(std::string_view text);
    static void ReleaseAll(const InputDevice* onlyOf = nullptr); // the window lost its focus, or a device is gone

    // Nothing reads as pressed or released for the rest of this frame. What is still held afterwards is no new press.
    static void ClearState();
    static void ClearAll();   // nor was anything typed
    static void ResetMouse(); // its buttons have to be pressed anew

    // At once, and the mouse hasn't moved.
    static void PlacePointer(const Vector2& position);

    static void Forget();   // the engine stops
    static void RunFrame(); // the frame's step
    // For controls that follow touches, whose step comes next: in this frame already.
    static void SetValueNow(Control control, float value, const Shared<InputDevice>& device);
};

} // namespace engine
