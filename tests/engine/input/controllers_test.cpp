/*
 * Checks how a virtual SDL joystick reaches the engine as a controller. A test changes buttons or
 * axes and calls Run, which hands the queued SDL events to Controllers and runs one frame; then
 * the controls can be read by name through Devices. Vibration goes the other way, from the device
 * through SDL into the list rumbles.
 */
#include "engine/input/controllers.h"

#include <SDL2/SDL.h>

#include <optional>

#include "engine/input/devices.h"
#include "support/test_game.h"

using namespace engine;

namespace {

// A controller that SDL pretends to have, in a running engine.
class ControllerTest : public testing::Test {
protected:
    TestEngine engine;
    int index = 0;
    SDL_Joystick* joystick = nullptr;
    // Static because SDL's callback is a plain function pointer that can't capture the fixture.
    // Nothing empties it between tests, so a test that compares the whole list relies on no
    // earlier vibration in the process.
    static inline std::vector<std::pair<Uint16, Uint16>> rumbles;

    void SetUp() override {
        Controllers::Start();
        SDL_VirtualJoystickDesc description{};
        description.version = SDL_VIRTUAL_JOYSTICK_DESC_VERSION;
        description.type = SDL_JOYSTICK_TYPE_GAMECONTROLLER;
        description.naxes = SDL_CONTROLLER_AXIS_MAX;
        description.nbuttons = SDL_CONTROLLER_BUTTON_MAX;
        description.Rumble = [](void*, Uint16 large, Uint16 small) {
            rumbles.emplace_back(large, small);
            return 0;
        };
        index = SDL_JoystickAttachVirtualEx(&description);
        ASSERT_GE(index, 0) << SDL_GetError();
        joystick = SDL_JoystickOpen(index);
        Run();
    }
    void TearDown() override {
        // Still null if the assertion in SetUp failed, since GoogleTest calls TearDown after that
        // too.
        if (joystick) SDL_JoystickClose(joystick);
        Controllers::Stop();
    }

    void Run() {
        for (SDL_Event event; SDL_PollEvent(&event);) Controllers::TakeEvent(event);
        engine.RunFrames(1);
    }
    void Tilt(int axis, float value) {
        SDL_JoystickSetVirtualAxis(joystick, axis, static_cast<Sint16>(value * 32767));
        Run();
    }
    float Value(std::string_view control) { return Devices::Value(Devices::FindControl(control)); }
};

} // namespace

TEST_F(ControllerTest, ButtonsAndSticksArrive) {
    ASSERT_TRUE(AttachedDevices::First(DeviceClass::CONTROLLER));
    SDL_JoystickSetVirtualButton(joystick, SDL_CONTROLLER_BUTTON_A, SDL_PRESSED);
    Run();
    EXPECT_EQ(Value("Pad.South"), 1);

    Tilt(SDL_CONTROLLER_AXIS_LEFTY, -0.15f);
    EXPECT_EQ(Value("Pad.LeftStick.Up"), 0) << "no stick rests in the very middle";
    Tilt(SDL_CONTROLLER_AXIS_LEFTY, -0.6f);
    // The values fit a dead zone of 0.2 with the rest stretched to the full range: (0.6 - 0.2) /
    // (1 - 0.2) = 0.5.
    EXPECT_NEAR(Value("Pad.LeftStick.Up"), 0.5f, 0.01f);
    EXPECT_EQ(Value("Pad.LeftStick.Down"), 0);
    Tilt(SDL_CONTROLLER_AXIS_TRIGGERLEFT, 1);
    EXPECT_EQ(Value("Pad.LeftTrigger"), 1);
}

TEST_F(ControllerTest, LetsGoOfEverythingWhenItIsUnplugged) {
    int gone = 0;
    Trackable listener;
    const auto device = AttachedDevices::First(DeviceClass::CONTROLLER);
    AttachedDevices::detached.Add(&listener, [&](const Shared<InputDevice>& /*device*/) { ++gone; });
    SDL_JoystickSetVirtualButton(joystick, SDL_CONTROLLER_BUTTON_A, SDL_PRESSED);
    Run();
    EXPECT_EQ(&AttachedDevices::Active(), device.Get());
    SDL_JoystickDetachVirtual(index);
    Run();
    EXPECT_EQ(gone, 1);
    EXPECT_EQ(Value("Pad.South"), 0);
    EXPECT_FALSE(AttachedDevices::First(DeviceClass::CONTROLLER));
    AttachedDevices::Active().StartVibration(1, 1); // nobody is there to feel it
}

TEST_F(ControllerTest, MotorsRunUntilTheyAreStopped) {
    const auto device = AttachedDevices::First(DeviceClass::CONTROLLER);
    // Strengths are spread over 16 bits: 0.5 * 65535 is 32767.5, which arrives rounded up as
    // 0x8000.
    const std::pair<Uint16, Uint16> strong{0xffff, 0x8000}, still{0, 0};
    device->StartVibration(1, 0.5f);
    for (int pass = 0; pass < 2; ++pass) {
        SDL_Delay(600); // SDL stops motors by the machine's clock
        engine.RunSeconds(0.6);
        Run();
    }
    // A single entry after 1.2 seconds means that the motors got neither a stop nor another
    // strength meanwhile.
    EXPECT_EQ(rumbles, std::vector{strong});
    device->StopVibration();
    EXPECT_EQ(rumbles, (std::vector{strong, still}));
}
