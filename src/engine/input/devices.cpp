/*
 * Collects what devices report and turns it into one steady state per frame. Setters such as
 * SetValue, SetTouch and MovePointer only queue; RunFrame then applies the queues, and readers see
 * the same values until the next one. An event that would hide an earlier change of the same
 * control or finger stays queued for a later frame, so a quick press and release are both seen.
 * PlacePointer, SetValueNow, ResetMouse and the clearing methods act at once. All of it lives in
 * one object, which Forget replaces with a fresh one.
 */
#include "engine/input/devices.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/input/control_table.h"
#include "engine/objects/time.h"
#include "engine/render/screen.h"

namespace engine {
namespace {

struct State {
    float value = 0;
    float previous = 0;
    bool hasFlipped = false; // pressed or released in this frame
    bool isBehind = false;   // an event of it waits for the next frame, and so do all after it
    Shared<InputDevice> device;
};
struct ControlEvent {
    Control control;
    float value;
    Shared<InputDevice> device;
};
struct TouchEvent {
    std::int64_t id;
    Vector2 position;
    bool isDown;
    bool isCancelled = false;
};

// The fields ending in ToCome gather input for the next RunFrame; their counterparts are what
// readers get.
struct Everything {
    std::array<State, controlNames.size()> states;
    std::vector<ControlEvent> controlEvents;
    std::vector<TouchEvent> touchEvents;
    std::vector<Touch> touches;
    std::string typedText;
    std::string textToCome;
    Vector2 pointer{0, 0};
    Vector2 pointerToCome{0, 0};
    Vector2 beyondEdge{0, 0}; // how far the mouse moved where the pointer could not follow
    bool hasPointerMoved = false;
    bool isPointerKnown = false;
    bool isCleared = false;
    bool isTextWanted = false;
};
Everything now;

constexpr bool IsPressedAt(float value) { return value > 0.5f; }

// Relies on the control table keeping the wheel and mouse movement controls together, from
// Mouse.WheelUp to Mouse.MoveDown.
bool IsMomentary(Control control) {
    return control >= ControlNamed("Mouse.WheelUp") && control <= ControlNamed("Mouse.MoveDown");
}

Shared<InputDevice> UsualDeviceOf(Control control) {
    const auto kind = control.Kind();
    if (kind == InputSourceKind::KEY) return AttachedDevices::First(DeviceClass::KEYBOARD);
    if (kind == InputSourceKind::MOUSE) return AttachedDevices::First(DeviceClass::MOUSE);
    if (auto controller = AttachedDevices::First(DeviceClass::CONTROLLER)) return controller;
    auto made = MakeShared<InputDevice>("Controller", DeviceClass::CONTROLLER, DeviceStyle::XBOX_ONE);
    AttachedDevices::Attach(made);
    return made;
}

// False when it has to wait.
bool Apply(const ControlEvent& event) {
    State& state = now.states[event.control.place];
    // Wheel and movement add up within a frame and never wait: two events of one notch make 2.
    if (IsMomentary(event.control)) {
        state.value += event.value;
        state.device = event.device;
        return true;
    }
    const bool flips = IsPressedAt(event.value) != IsPressedAt(state.value);
    // Only one flip per frame is let through. If press, release and press arrive together, the
    // first press counts now, the release in the next frame and the second press in the one after.
    // isBehind holds back the second press too, which would otherwise look like no change and
    // overtake the release.
    state.isBehind |= flips && state.hasFlipped;
    if (state.isBehind) return false;
    state.hasFlipped |= flips;
    state.value = event.value;
    // A release leaves the device as it was, so DeviceOf still names the last one that worked the
    // control, and an axis back at rest doesn't make its device the active one.
    if (event.value > 0) {
        state.device = event.device;
        AttachedDevices::SetActive(event.device);
    }
    return true;
}

Touch::Phase PhaseAfter(const TouchEvent& event, const Touch& touch) {
    if (event.isCancelled) return Touch::CANCELLED;
    if (!event.isDown) return Touch::ENDED;
    // A finger that moves in the frame it came down stays BEGAN, and one that has MOVED stays so
    // until the next frame.
    return touch.phase == Touch::STATIONARY && event.position != touch.position ? Touch::MOVED : touch.phase;
}

bool Apply(const TouchEvent& event) {
    const auto touch =
        std::find_if(now.touches.begin(), now.touches.end(), [&](auto& one) { return one.id == event.id; });
    if (touch == now.touches.end()) {
        // The end of a finger that isn't known has nothing to change, so it counts as done.
        if (!event.isDown) return true;
        now.touches.push_back({event.id, event.position, Touch::BEGAN});
        AttachedDevices::SetActive(AttachedDevices::First(DeviceClass::TOUCH_SCREEN));
        return true;
    }
    // Relies on ENDED and CANCELLED being the last phases. An ID that comes down again waits until
    // its ended touch has been removed, and a touch that has just begun is shown as BEGAN for a
    // frame before it ends.
    const bool beginsAnew = event.isDown && touch->phase >= Touch::ENDED;
    const bool endsAtOnce = !event.isDown && touch->phase == Touch::BEGAN;
    if (beginsAnew || endsAtOnce) return false;
    touch->phase = PhaseAfter(event, *touch);
    touch->position = event.position;
    return true;
}

void SetMovement(const Vector2& pixels) {
    // Without passing time there is no speed, and the division below would be by zero.
    if (Time::unscaledDelta <= 0) return;
    // On a screen 1080 pixels high, 108 pixels in 0.02 seconds make 108 / 21.6 = 5 screen heights
    // a second.
    const Vector2 speed = pixels / (static_cast<float>(Screen::height) * Time::unscaledDelta);
    now.states[ControlNamed("Mouse.MoveLeft").place].value += std::max(-speed.x, 0.0f);
    now.states[ControlNamed("Mouse.MoveRight").place].value += std::max(speed.x, 0.0f);
    now.states[ControlNamed("Mouse.MoveDown").place].value += std::max(-speed.y, 0.0f);
    now.states[ControlNamed("Mouse.MoveUp").place].value += std::max(speed.y, 0.0f);
}

void RunPointer() {
    if (now.hasPointerMoved) {
        // After a finger, or at the very start, the old position isn't the mouse's, so the first
        // move only sets the pointer and counts as no movement.
        if (now.isPointerKnown) SetMovement(now.pointerToCome - now.pointer + now.beyondEdge);
        now.beyondEdge = {0, 0};
        now.pointer = now.pointerToCome;
        now.isPointerKnown = true;
        now.hasPointerMoved = false;
    }
    if (now.touches.empty()) return;
    // The finger wins over the mouse. Ended touches are still in the list for their last frame and
    // count here too.
    now.pointer = now.touches.front().position;
    now.isPointerKnown = false;
}

void RunControls() {
    for (std::uint16_t place = 1; place < now.states.size(); ++place) {
        State& state = now.states[place];
        state.previous = state.value;
        state.hasFlipped = state.isBehind = false;
        if (IsMomentary({place})) state.value = 0;
    }
    // Events that Apply turns down stay in the queue in their order, and are tried again in the
    // next frame.
    std::erase_if(now.controlEvents, [](const ControlEvent& event) { return Apply(event); });
}

void RunTouches() {
    // Ended touches have had their one frame by now. They have to go before the new events, or a
    // finger with the same ID would have to wait once more.
    std::erase_if(now.touches, [](const Touch& touch) { return touch.phase >= Touch::ENDED; });
    for (Touch& touch : now.touches) touch.phase = Touch::STATIONARY;
    std::vector<std::int64_t> behind;
    std::erase_if(now.touchEvents, [&](const TouchEvent& event) {
        // Once an event of a finger waits, its later ones wait as well, which keeps their order;
        // other fingers go on.
        if (std::find(behind.begin(), behind.end(), event.id) != behind.end()) return false;
        if (Apply(event)) return true;
        behind.push_back(event.id);
        return false;
    });
}

} // namespace

// Clearing only hides the values. The next RunControls copies them to previous, so a button that
// is still held doesn't read as newly pressed.
float Devices::Value(Control control) { return now.isCleared ? 0 : now.states[control.place].value; }

bool Devices::WasPressed(Control control) {
    const State& state = now.states[control.place];
    return !now.isCleared && IsPressedAt(state.value) && !IsPressedAt(state.previous);
}

bool Devices::WasReleased(Control control) {
    const State& state = now.states[control.place];
    return !now.isCleared && !IsPressedAt(state.value) && IsPressedAt(state.previous);
}

float Devices::PreviousValue(Control control) { return now.isCleared ? 0 : now.states[control.place].previous; }

Vector2 Devices::PointerPosition() { return now.pointer; }
bool Devices::IsMouseInUse() { return now.isPointerKnown; }
const std::vector<Touch>& Devices::Touches() { return now.touches; }
const std::string& Devices::TypedText() { return now.typedText; }
void Devices::WantText() { now.isTextWanted = true; }
bool Devices::IsTextWanted() { return now.isTextWanted; }

Shared<InputDevice> Devices::DeviceOf(Control control) { return now.states[control.place].device; }

void Devices::SetValue(Control control, float value, Shared<InputDevice> device) {
    if (!control) return;
    now.controlEvents.push_back({control, value, device ? device : UsualDeviceOf(control)});
}

void Devices::SetValueNow(Control control, float value, const Shared<InputDevice>& device) {
    State& state = now.states[control.place];
    // Leaves previous alone, so WasPressed and WasReleased notice the change in this same frame.
    state.value = value;
    if (value > 0) state.device = device;
}

void Devices::MovePointer(const Vector2& position) {
    now.pointerToCome = position;
    now.hasPointerMoved = true;
}

void Devices::MovePointerBy(const Vector2& way) {
    // Starts from a position that is already waiting, so several moves within a frame add up.
    const Vector2 wanted = (now.hasPointerMoved ? now.pointerToCome : now.pointer) + way;
    MovePointer(glm::clamp(wanted, Vector2(0), Vector2(Screen::width - 1, Screen::height - 1)));
    // MovePointer has just stored the clamped position, so this is the part cut off. On a screen
    // 1920 wide, moving 50 from x = 1900 stops at 1919 and keeps 31; SetMovement then gets 19 + 31
    // = 50.
    now.beyondEdge += wanted - now.pointerToCome;
}

void Devices::PlacePointer(const Vector2& position) {
    // With both positions equal, a move that was still waiting comes out as no movement.
    now.pointer = now.pointerToCome = position;
    now.beyondEdge = {0, 0};
}

void Devices::SetTouch(std::int64_t id, const Vector2& position, bool isDown) {
    now.touchEvents.push_back({id, position, isDown});
}

void Devices::TypeText(std::string_view text) { now.textToCome += text; }

void Devices::ReleaseAll(const InputDevice* onlyOf) {
    const auto isMeant = [&](const Shared<InputDevice>& device) { return !onlyOf || device.Get() == onlyOf; };
    // Waiting events go first, or a press among them could still take effect after the release.
    // The releases themselves are queued and show in the next frame.
    std::erase_if(now.controlEvents, [&](const ControlEvent& event) { return isMeant(event.device); });
    for (std::uint16_t place = 1; place < now.states.size(); ++place) {
        const State& state = now.states[place];
        if (state.value > 0 && isMeant(state.device)) now.controlEvents.push_back({{place}, 0, state.device});
    }
    // Touches are cancelled only when everything is released or the touch screen itself is meant.
    if (onlyOf && onlyOf->deviceClass != DeviceClass::TOUCH_SCREEN) return;
    now.touchEvents.clear();
    for (const Touch& touch : now.touches) now.touchEvents.push_back({touch.id, touch.position, false, true});
}

void Devices::ClearState() { now.isCleared = true; }

void Devices::ClearAll() {
    ClearState();
    now.typedText.clear();
}

void Devices::ResetMouse() {
    for (std::uint16_t place = 1; place < now.states.size(); ++place) {
        // Value and previous both become 0, so a held button reads neither as pressed nor as
        // released.
        if (Control{place}.Kind() == InputSourceKind::MOUSE) now.states[place] = {};
    }
}

void Devices::Forget() {
    now = {};
    AttachedDevices::Forget();
}

void Devices::RunFrame() {
    now.isCleared = now.isTextWanted = false;
    // The order matters: RunControls sets mouse movement back to 0 before RunPointer adds to it,
    // and RunPointer needs the touches of this frame.
    RunControls();
    RunTouches();
    RunPointer();
    now.typedText = std::exchange(now.textToCome, {});
}

} // namespace engine
