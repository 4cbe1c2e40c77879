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

std::array<State, controlNames.size()> states;
std::vector<ControlEvent> controlEvents;
std::vector<TouchEvent> touchEvents;
std::vector<Touch> touches;
std::string typedText;
std::string textToCome;
Vector2 pointer{0, 0};
Vector2 pointerToCome{0, 0};
bool hasPointerMoved = false;
bool isPointerKnown = false;
bool isCleared = false;

constexpr bool IsPressedAt(float value) { return value > 0.5f; }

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
    State& state = states[event.control.place];
    if (IsMomentary(event.control)) {
        state.value += event.value;
        state.device = event.device;
        return true;
    }
    const bool flips = IsPressedAt(event.value) != IsPressedAt(state.value);
    state.isBehind |= flips && state.hasFlipped;
    if (state.isBehind) return false;
    state.hasFlipped |= flips;
    state.value = event.value;
    if (event.value > 0) {
        state.device = event.device;
        AttachedDevices::SetActive(event.device);
    }
    return true;
}

Touch::Phase PhaseAfter(const TouchEvent& event, const Touch& touch) {
    if (event.isCancelled) return Touch::CANCELLED;
    if (!event.isDown) return Touch::ENDED;
    return touch.phase == Touch::STATIONARY && event.position != touch.position ? Touch::MOVED : touch.phase;
}

bool Apply(const TouchEvent& event) {
    const auto touch = std::find_if(touches.begin(), touches.end(), [&](auto& one) { return one.id == event.id; });
    if (touch == touches.end()) {
        if (!event.isDown) return true;
        touches.push_back({event.id, event.position, Touch::BEGAN});
        AttachedDevices::SetActive(AttachedDevices::First(DeviceClass::TOUCH_SCREEN));
        return true;
    }
    const bool beginsAnew = event.isDown && touch->phase >= Touch::ENDED;
    const bool endsAtOnce = !event.isDown && touch->phase == Touch::BEGAN;
    if (beginsAnew || endsAtOnce) return false;
    touch->phase = PhaseAfter(event, *touch);
    touch->position = event.position;
    return true;
}

void SetMovement(const Vector2& pixels) {
    if (Time::unscaledDelta <= 0) return;
    const Vector2 speed = pixels / (static_cast<float>(Screen::height) * Time::unscaledDelta);
    states[ControlNamed("Mouse.MoveLeft").place].value += std::max(-speed.x, 0.0f);
    states[ControlNamed("Mouse.MoveRight").place].value += std::max(speed.x, 0.0f);
    states[ControlNamed("Mouse.MoveDown").place].value += std::max(-speed.y, 0.0f);
    states[ControlNamed("Mouse.MoveUp").place].value += std::max(speed.y, 0.0f);
}

void RunPointer() {
    if (hasPointerMoved) {
        if (isPointerKnown) SetMovement(pointerToCome - pointer);
        pointer = pointerToCome;
        isPointerKnown = true;
        hasPointerMoved = false;
    }
    if (touches.empty()) return;
    pointer = touches.front().position;
    isPointerKnown = false;
}

void RunControls() {
    for (std::uint16_t place = 1; place < states.size(); ++place) {
        State& state = states[place];
        state.previous = state.value;
        state.hasFlipped = state.isBehind = false;
        if (IsMomentary({place})) state.value = 0;
    }
    std::erase_if(controlEvents, [](const ControlEvent& event) { return Apply(event); });
}

void RunTouches() {
    std::erase_if(touches, [](const Touch& touch) { return touch.phase >= Touch::ENDED; });
    for (Touch& touch : touches) touch.phase = Touch::STATIONARY;
    std::vector<std::int64_t> behind;
    std::erase_if(touchEvents, [&](const TouchEvent& event) {
        if (std::find(behind.begin(), behind.end(), event.id) != behind.end()) return false;
        if (Apply(event)) return true;
        behind.push_back(event.id);
        return false;
    });
}

} // namespace

float Devices::Value(Control control) { return isCleared ? 0 : states[control.place].value; }

bool Devices::WasPressed(Control control) {
    const State& state = states[control.place];
    return !isCleared && IsPressedAt(state.value) && !IsPressedAt(state.previous);
}

bool Devices::WasReleased(Control control) {
    const State& state = states[control.place];
    return !isCleared && !IsPressedAt(state.value) && IsPressedAt(state.previous);
}

float Devices::PreviousValue(Control control) { return isCleared ? 0 : states[control.place].previous; }

Vector2 Devices::PointerPosition() { return pointer; }
const std::vector<Touch>& Devices::Touches() { return touches; }
const std::string& Devices::TypedText() { return typedText; }

Shared<InputDevice> Devices::DeviceOf(Control control) { return states[control.place].device; }

void Devices::SetValue(Control control, float value, Shared<InputDevice> device) {
    if (!control) return;
    controlEvents.push_back({control, value, device ? device : UsualDeviceOf(control)});
}

void Devices::SetValueNow(Control control, float value, const Shared<InputDevice>& device) {
    State& state = states[control.place];
    state.value = value;
    if (value > 0) state.device = device;
}

void Devices::MovePointer(const Vector2& position) {
    pointerToCome = position;
    hasPointerMoved = true;
}

void Devices::SetTouch(std::int64_t id, const Vector2& position, bool isDown) {
    touchEvents.push_back({id, position, isDown});
}

void Devices::TypeText(std::string_view text) { textToCome += text; }

void Devices::ReleaseAll(const InputDevice* onlyOf) {
    const auto isMeant = [&](const Shared<InputDevice>& device) { return !onlyOf || device.Get() == onlyOf; };
    std::erase_if(controlEvents, [&](const ControlEvent& event) { return isMeant(event.device); });
    for (std::uint16_t place = 1; place < states.size(); ++place) {
        const State& state = states[place];
        if (state.value > 0 && isMeant(state.device)) controlEvents.push_back({{place}, 0, state.device});
    }
    if (onlyOf && onlyOf->deviceClass != DeviceClass::TOUCH_SCREEN) return;
    touchEvents.clear();
    for (const Touch& touch : touches) touchEvents.push_back({touch.id, touch.position, false, true});
}

void Devices::ClearState() { isCleared = true; }

void Devices::ClearAll() {
    ClearState();
    typedText.clear();
}

void Devices::ResetMouse() {
    for (std::uint16_t place = 1; place < states.size(); ++place) {
        if (Control{place}.Kind() == InputSourceKind::MOUSE) states[place] = {};
    }
}

void Devices::RunFrame() {
    isCleared = false;
    RunControls();
    RunTouches();
    RunPointer();
    typedText = std::exchange(textToCome, {});
}

} // namespace engine
