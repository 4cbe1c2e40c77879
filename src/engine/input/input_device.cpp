/*
 * Keeps the list of devices that can be used and the one that is active, and passes vibration on
 * to a device's motors. The list starts with three built-in devices; others come and go through
 * Attach and Detach, which raise their notices once the list is up to date. Vibration belongs to
 * the active device and is stopped when another takes its place.
 */
#include "engine/input/input_device.h"

#include <algorithm>

#include "engine/input/devices.h"

namespace engine {
namespace {

std::vector<Shared<InputDevice>> AlwaysThere() {
    return {MakeShared<InputDevice>("Keyboard", DeviceClass::KEYBOARD, DeviceStyle::GENERIC),
            MakeShared<InputDevice>("Mouse", DeviceClass::MOUSE, DeviceStyle::GENERIC),
            MakeShared<InputDevice>("Touch screen", DeviceClass::TOUCH_SCREEN, DeviceStyle::TOUCH)};
}

std::vector<Shared<InputDevice>>& Attached() {
    static std::vector<Shared<InputDevice>> devices = AlwaysThere();
    return devices;
}

Shared<InputDevice> active;

} // namespace

void InputDevice::StartVibration(float large, float small) {
    largeMotor = std::clamp(large, 0.0f, 1.0f);
    smallMotor = std::clamp(small, 0.0f, 1.0f);
    DriveMotors();
}

const std::vector<Shared<InputDevice>>& AttachedDevices::All() { return Attached(); }

Shared<InputDevice> AttachedDevices::First(DeviceClass deviceClass) {
    for (const auto& device : Attached()) {
        if (device->deviceClass == deviceClass) return device;
    }
    return {};
}

InputDevice& AttachedDevices::Active() {
    // Stands in while no device is active, so callers needn't check. Vibrating it only stores the
    // numbers.
    static InputDevice none("None", DeviceClass::OTHER, DeviceStyle::GENERIC);
    return active ? *active : none;
}

void AttachedDevices::SetActive(Shared<InputDevice> device) {
    if (active == device) return;
    // Callers reach the device through Active, so after the change they could no longer stop its
    // motors that way.
    if (active) active->StopVibration();
    active = std::move(device);
}

void AttachedDevices::Forget() {
    // Makes new objects for the built-in devices and raises no notices; references held elsewhere
    // still point to the old ones.
    Attached() = AlwaysThere();
    active = {};
}

void AttachedDevices::Attach(Shared<InputDevice> device) {
    Attached().push_back(device);
    attached.Raise(device);
}

void AttachedDevices::Detach(Shared<InputDevice> device) {
    // A device that isn't in the list is ignored, so detaching twice raises one notice.
    if (std::erase(Attached(), device) == 0) return;
    if (active == device) SetActive({});
    Devices::ReleaseAll(device.Get());
    detached.Raise(device);
}

} // namespace engine
