/*
 * Feeds SDL's controller events into Devices and keeps the rumble motors running. Each opened
 * controller is a Controller in AttachedDevices, where Find looks it up by SDL's instance ID for
 * every button, axis or removal event. Buttons become controls according to the controller's
 * family, while sticks and triggers are read afresh from SDL and lose their resting zone. The
 * results go to Devices::SetValue, which queues them until the next Devices::RunFrame.
 * Controllers::Start has to come before any events, and KeepVibrating has to be called steadily
 * while a motor is on.
 */
#include "engine/input/controllers.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/input/control_table.h"
#include "engine/input/devices.h"
#include "engine/objects/time.h"

namespace engine {
namespace {

// The length of one rumble command. KeepVibrating renews it after half that time, so calls up to
// half a second apart leave no gap.
constexpr double motorSeconds = 1;
constexpr float restingStick = 0.2f; // sticks never come back to the very middle
constexpr float restingTrigger = 0.05f;

// Types without a case of their own, SDL's unknown type among them, end as OTHER_CONTROLLER.
DeviceStyle StyleOf(SDL_GameControllerType type) {
    switch (type) {
        case SDL_CONTROLLER_TYPE_XBOX360:
            return DeviceStyle::XBOX_360;
        case SDL_CONTROLLER_TYPE_XBOXONE:
            return DeviceStyle::XBOX_ONE;
        case SDL_CONTROLLER_TYPE_PS3:
            return DeviceStyle::PLAYSTATION_3;
        case SDL_CONTROLLER_TYPE_PS4:
            return DeviceStyle::PLAYSTATION_4;
        case SDL_CONTROLLER_TYPE_PS5:
            return DeviceStyle::PLAYSTATION_5;
        case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_PRO:
        case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_JOYCON_LEFT:
        case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_JOYCON_RIGHT:
        case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_JOYCON_PAIR:
            return DeviceStyle::NINTENDO_SWITCH;
        default:
            return DeviceStyle::OTHER_CONTROLLER;
    }
}

// The buttons that each family names in its own way.
struct SystemButtons {
    Control start, back, extra;
};
// XBOX_360 and OTHER_CONTROLLER take the default names. Where a family has noControl, pressing
// that button does nothing, because Devices::SetValue drops it.
SystemButtons SystemButtonsOf(DeviceStyle style) {
    switch (style) {
        case DeviceStyle::XBOX_ONE:
            return {ControlNamed("Pad.Menu"), ControlNamed("Pad.View"), ControlNamed("Pad.Share")};
        case DeviceStyle::PLAYSTATION_3:
            return {ControlNamed("Pad.Start"), ControlNamed("Pad.Select"), noControl};
        case DeviceStyle::PLAYSTATION_4:
            return {ControlNamed("Pad.Options"), ControlNamed("Pad.Share"), noControl};
        case DeviceStyle::PLAYSTATION_5:
            return {ControlNamed("Pad.Options"), ControlNamed("Pad.Create"), ControlNamed("Pad.Mute")};
        case DeviceStyle::NINTENDO_SWITCH:
            return {ControlNamed("Pad.Plus"), ControlNamed("Pad.Minus"), ControlNamed("Pad.Capture")};
        default:
            return {ControlNamed("Pad.Start"), ControlNamed("Pad.Back"), ControlNamed("Pad.Capture")};
    }
}

// Indexed by SDL_GameControllerButton, so the order has to be SDL's: entry 11 is
// SDL_CONTROLLER_BUTTON_DPAD_UP and holds Pad.Up. The three noControl entries only keep the
// places, as ControlOf answers those buttons before it looks here.
constexpr Control commonButtons[] = {ControlNamed("Pad.South"),
                                     ControlNamed("Pad.East"),
                                     ControlNamed("Pad.West"),
                                     ControlNamed("Pad.North"),
                                     noControl /* back */,
                                     ControlNamed("Pad.System"),
                                     noControl /* start */,
                                     ControlNamed("Pad.LeftStick.Click"),
                                     ControlNamed("Pad.RightStick.Click"),
                                     ControlNamed("Pad.LeftBumper"),
                                     ControlNamed("Pad.RightBumper"),
                                     ControlNamed("Pad.Up"),
                                     ControlNamed("Pad.Down"),
                                     ControlNamed("Pad.Left"),
                                     ControlNamed("Pad.Right"),
                                     noControl /* extra */,
                                     ControlNamed("Pad.Extra1"),
                                     ControlNamed("Pad.Extra2"),
                                     ControlNamed("Pad.Extra3"),
                                     ControlNamed("Pad.Extra4"),
                                     ControlNamed("Pad.Extra5")};
// An SDL with more buttons stops the build here. Only the count is checked, not the order.
static_assert(std::size(commonButtons) == SDL_CONTROLLER_BUTTON_MAX);

// Stretches what lies between rest and 1 over 0 to 1, so that a value grows from 0 at the zone's
// edge instead of jumping. With a rest of 0.2, 0.6 gives 0.4 / 0.8 = 0.5, and 0.1 gives 0. Values
// above 1 are not cut off here.
float PastRest(float value, float rest) { return std::max(0.0f, (value - rest) / (1 - rest)); }

// Owns its SDL handle from construction on and closes it when it is destroyed, which has to happen
// while SDL's controller subsystem still runs.
class Controller final : public InputDevice {
public:
    explicit Controller(SDL_GameController* opened)
        : InputDevice(NameOf(opened), DeviceClass::CONTROLLER, StyleOf(SDL_GameControllerGetType(opened))),
          opened(opened) {}
    ~Controller() override { SDL_GameControllerClose(opened); }

    // The instance ID stays the same as long as the controller is connected, unlike the device
    // index that SDL_GameControllerOpen takes.
    bool Is(SDL_JoystickID id) const { return SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(opened)) == id; }

    Control ControlOf(Uint8 button) const {
        const SystemButtons system = SystemButtonsOf(style);
        if (button == SDL_CONTROLLER_BUTTON_START) return system.start;
        if (button == SDL_CONTROLLER_BUTTON_BACK) return system.back;
        if (button == SDL_CONTROLLER_BUTTON_MISC1) return system.extra;
        // SDL's button number is a Uint8 and could lie past the table; such a button becomes
        // noControl.
        return button < std::size(commonButtons) ? commonButtons[button] : noControl;
    }

    Vector2 Stick(SDL_GameControllerAxis x, SDL_GameControllerAxis y) const {
        // SDL's y axis grows downwards, ours upwards.
        const Vector2 raw(Axis(x), -Axis(y));
        const float length = glm::length(raw);
        // The resting zone is a circle around the middle: the length is tested, not each axis, so
        // the direction stays as it was. A raw (0, 0.6) becomes (0, 0.5). In the corners the
        // length can exceed 1, hence the upper limit. The division never meets zero, as the length
        // is above restingStick there.
        return length > restingStick ? raw / length * std::min(PastRest(length, restingStick), 1.0f) : Vector2(0);
    }
    float Trigger(SDL_GameControllerAxis axis) const { return PastRest(Axis(axis), restingTrigger); }

    void DriveMotors() override {
        // Maps 0 to 1 onto SDL's 0 to 65535, so 0.5 becomes 32768. A motor value above 1 would not
        // fit into the Uint16.
        const auto strength = [](float motor) { return static_cast<Uint16>(std::lround(motor * 0xffff)); };
        const auto milliseconds = static_cast<Uint32>(motorSeconds * 1000);
        // A new command replaces the one before it, and two zeros stop the motors at once.
        SDL_GameControllerRumble(opened, strength(LargeMotor()), strength(SmallMotor()), milliseconds);
        motorsToldAt = Time::realNow;
    }
    void KeepVibrating() {
        const bool isOn = LargeMotor() > 0 || SmallMotor() > 0;
        // Motors that are off need no renewal, since a command of zero strength has nothing to run
        // out.
        if (isOn && Time::realNow - motorsToldAt > motorSeconds / 2) DriveMotors();
    }

private:
    static std::string NameOf(SDL_GameController* controller) {
        // SDL gives nullptr for a controller without a name, which a std::string must not be made
        // from.
        const char* name = SDL_GameControllerName(controller);
        return name ? name : "Controller";
    }
    float Axis(SDL_GameControllerAxis axis) const {
        // SDL's range is -32768 to 32767, so the lowest reading would come out slightly below -1
        // without the limit.
        return std::max(-1.0f, static_cast<float>(SDL_GameControllerGetAxis(opened, axis)) / 32767);
    }

    SDL_GameController* opened;
    double motorsToldAt = 0;
};

// Empty when no attached Controller has this ID. Attached devices of other types are passed over.
Shared<Controller> Find(SDL_JoystickID id) {
    for (const auto& device : AttachedDevices::All()) {
        const auto controller = device.As<Controller>();
        if (controller && controller->Is(id)) return controller;
    }
    return {};
}

// Takes a device index, as SDL_CONTROLLERDEVICEADDED carries it. A controller that is already
// attached is left alone, so it never stands in the list twice; one that SDL can't open is not
// attached.
void Open(int index) {
    if (Find(SDL_JoystickGetDeviceInstanceID(index))) return;
    if (auto* opened = SDL_GameControllerOpen(index)) AttachedDevices::Attach(MakeShared<Controller>(opened));
}

void SetStick(const Shared<Controller>& controller, const Vector2& value, Control up) {
    // In the table, the four directions stand together: up, down, left, right.
    const float directions[] = {value.y, -value.y, -value.x, value.x};
    // All four are sent, zeros too, or a direction would stay held after the stick swings to the
    // other side. A value of (0.5, -0.3) sends up 0, down 0.3, left 0 and right 0.5.
    for (const float direction : directions) {
        Devices::SetValue(up, std::max(direction, 0.0f), controller);
        ++up.place;
    }
}

// An event tells of one axis only, but a stick's resting zone needs both. So the event just says
// which stick or trigger to read again, and its own value goes unused.
void TakeAxis(const Shared<Controller>& controller, Uint8 axis) {
    switch (axis) {
        case SDL_CONTROLLER_AXIS_LEFTX:
        case SDL_CONTROLLER_AXIS_LEFTY:
            return SetStick(controller, controller->Stick(SDL_CONTROLLER_AXIS_LEFTX, SDL_CONTROLLER_AXIS_LEFTY),
                            ControlNamed("Pad.LeftStick.Up"));
        case SDL_CONTROLLER_AXIS_RIGHTX:
        case SDL_CONTROLLER_AXIS_RIGHTY:
            return SetStick(controller, controller->Stick(SDL_CONTROLLER_AXIS_RIGHTX, SDL_CONTROLLER_AXIS_RIGHTY),
                            ControlNamed("Pad.RightStick.Up"));
        case SDL_CONTROLLER_AXIS_TRIGGERLEFT:
            return Devices::SetValue(ControlNamed("Pad.LeftTrigger"),
                                     controller->Trigger(SDL_CONTROLLER_AXIS_TRIGGERLEFT), controller);
        case SDL_CONTROLLER_AXIS_TRIGGERRIGHT:
            return Devices::SetValue(ControlNamed("Pad.RightTrigger"),
                                     controller->Trigger(SDL_CONTROLLER_AXIS_TRIGGERRIGHT), controller);
        default:
            return;
    }
}

} // namespace

void Controllers::Start() { SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER); }

// SDL must not end before its controllers are closed.
void Controllers::Stop() {
    // Goes over a copy, because Detach is called on the list's own devices during the loop.
    for (const auto& device : std::vector(AttachedDevices::All())) {
        if (device.As<Controller>()) AttachedDevices::Detach(device);
    }
    // Without a Start that worked there is nothing to quit.
    if (SDL_WasInit(SDL_INIT_GAMECONTROLLER)) SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER);
}

void Controllers::TakeEvent(const SDL_Event& event) {
    switch (event.type) {
        // Here SDL's "which" is a device index; in the events below it is an instance ID.
        case SDL_CONTROLLERDEVICEADDED:
            return Open(event.cdevice.which);
        case SDL_CONTROLLERDEVICEREMOVED:
            return AttachedDevices::Detach(Find(event.cdevice.which));
        case SDL_CONTROLLERBUTTONDOWN:
        case SDL_CONTROLLERBUTTONUP:
            if (const auto controller = Find(event.cbutton.which)) {
                // SDL's state is 1 for pressed and 0 for released, which serves as the control's
                // value directly.
                Devices::SetValue(controller->ControlOf(event.cbutton.button), event.cbutton.state, controller);
            }
            return;
        case SDL_CONTROLLERAXISMOTION:
            if (const auto controller = Find(event.caxis.which)) TakeAxis(controller, event.caxis.axis);
            return;
        default:
            return;
    }
}

void Controllers::KeepVibrating() {
    for (const auto& device : AttachedDevices::All()) {
        if (const auto controller = device.As<Controller>()) controller->KeepVibrating();
    }
}

} // namespace engine
