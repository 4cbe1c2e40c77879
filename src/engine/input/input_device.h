#pragma once

#include <string>
#include <vector>

#include "engine/events/event.h"
#include "engine/objects/shared.h"
#include "engine/reflection/enum_table.h"

namespace engine {

enum class DeviceClass { OTHER, KEYBOARD, MOUSE, CONTROLLER, TOUCH_SCREEN };
inline EnumTable Describe(DeviceClass) {
    return EnumTable::Of<DeviceClass::OTHER, DeviceClass::KEYBOARD, DeviceClass::MOUSE, DeviceClass::CONTROLLER,
                         DeviceClass::TOUCH_SCREEN>();
}

// Families of devices that need pictures of their own. Keyboards and mice are GENERIC.
enum class DeviceStyle {
    GENERIC,
    TOUCH,
    XBOX_360,
    XBOX_ONE,
    PLAYSTATION_3,
    PLAYSTATION_4,
    PLAYSTATION_5,
    NINTENDO_SWITCH,
    OTHER_CONTROLLER
};
inline EnumTable Describe(DeviceStyle) {
    return EnumTable::Of<DeviceStyle::GENERIC, DeviceStyle::TOUCH, DeviceStyle::XBOX_360, DeviceStyle::XBOX_ONE,
                         DeviceStyle::PLAYSTATION_3, DeviceStyle::PLAYSTATION_4, DeviceStyle::PLAYSTATION_5,
                         DeviceStyle::NINTENDO_SWITCH, DeviceStyle::OTHER_CONTROLLER>();
}

// A keyboard, a mouse, a controller or a touch screen that is there.
class InputDevice : public Trackable {
public:
    InputDevice(std::string name, DeviceClass deviceClass, DeviceStyle style)
        : name(std::move(name)), deviceClass(deviceClass), style(style) {}

    const std::string name;
    const DeviceClass deviceClass;
    const DeviceStyle style;

    // Both motors run, from 0 to 1, until they are told otherwise. The large one hums low, the small one high.
    void StartVibration(float largeMotor, float smallMotor);
    void StopVibration() { StartVibration(0, 0); }
    float LargeMotor() const { return largeMotor; }
    float SmallMotor() const { return smallMotor; }

protected:
    virtual void DriveMotors() {} // for devices that have some

private:
    float largeMotor = 0;
    float smallMotor = 0;
};

// The devices that the game can use now. A keyboard, a mouse and a touch screen are always among them; on a run
// without a window they do what the test or the driver says.
class AttachedDevices {
public:
    static const std::vector<Shared<InputDevice>>& All();
    static Shared<InputDevice> First(DeviceClass deviceClass); // empty when there is none
    // The one that gave input last: what is to be felt is felt there.
    static InputDevice& Active();

    static inline Event<Shared<InputDevice>> attached;
    static inline Event<Shared<InputDevice>> detached;

    static void Attach(Shared<InputDevice> device);
    static void Detach(Shared<InputDevice> device); // lets go of what was held on it
    static void SetActive(Shared<InputDevice> device);
    static void Forget(); // the engine stops
};

} // namespace engine
