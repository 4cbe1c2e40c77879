/*
 * Plays vibration patterns on a made-up controller and reads its large motor at chosen moments.
 * The fixture connects the pad, makes it the active one and only then starts the manager; the
 * tests let time pass in small steps that add up, and compare the motor with the step that is due
 * by then.
 */
#include "engine/assets/asset.h"
#include "engine/input/input_device.h"
#include "engine/objects/time.h"
#include "engine/services/application.h"
#include "sound/vibration_manager.h"
#include "support/test_game.h"
#include "types.h"

using namespace murkwell;

namespace {

// A controller in somebody's hands, and two patterns: a short one, and one of two steps with a rest between them.
class Hands {
    // Stands before the engine because members are built in order of declaration, so the types are
    // known when the engine starts.
    struct GameTypes {
        GameTypes() { AddGameTypes(); }
    } types;

public:
    TestEngine engine{"cargo"};
    Shared<InputDevice> pad = MakeShared<InputDevice>("Pad", DeviceClass::CONTROLLER, DeviceStyle::GENERIC);
    Ref<VibrationManager> manager = SceneObject::Make("Vibrations")->Add<VibrationManager>();
    // In each step the first number is the large motor's strength, the third its length and the
    // fourth the rest after it, in seconds. The crash is thus 1 until 0.4 s, still until 0.6 s,
    // and 0.6 until 1 s.
    Asset<VibrationData> tick = Pattern("tick", {{0.2f, 0.1f, 0.3f, 0}});
    Asset<VibrationData> crash = Pattern("crash", {{1, 0.5f, 0.4f, 0.2f}, {0.6f, 0, 0.4f, 0}});

    Hands() {
        AttachedDevices::Attach(pad);
        AttachedDevices::SetActive(pad);
        manager->Init();
    }
    void Vibrate(const Asset<VibrationData>& pattern, bool takesOver) {
        manager->Vibrate(pattern, VibrationRegion::WholeBody, takesOver);
    }
    float After(float seconds) {
        engine.RunSeconds(seconds);
        return pad->LargeMotor();
    }

private:
    static Asset<VibrationData> Pattern(const std::string& name, std::vector<VibrationParams> steps) {
        auto pattern = std::make_unique<VibrationData>();
        pattern->vibrationParamsList = std::move(steps);
        // The assets take over the pattern, so the handle has to be fetched by name afterwards.
        Assets::Add(name, std::move(pattern));
        return Assets::Get<VibrationData>(name);
    }
};

} // namespace

TEST(Vibration, PlaysItsStepsAlsoWhileTheGameIsPaused) {
    Hands hands;
    Time::scale = 0;
    hands.Vibrate(hands.crash, false);
    EXPECT_EQ(hands.pad->LargeMotor(), 1);
    // Read at 0.5, 0.7 and 1.2 s after the start: in the rest, in the second step and past the
    // end.
    EXPECT_EQ(hands.After(0.5f), 0);
    EXPECT_EQ(hands.After(0.2f), 0.6f);
    EXPECT_EQ(hands.After(0.5f), 0);
    EXPECT_FALSE(hands.manager->IsPlayingVibration());
}

TEST(Vibration, GivesWayOnlyToPatternsThatTakeOver) {
    Hands hands;
    hands.Vibrate(hands.crash, false);
    hands.After(0.1f);
    hands.Vibrate(hands.tick, false);
    // At 0.2 s the crash still runs at 1, so the tick was dropped; its strength would be 0.2.
    EXPECT_EQ(hands.After(0.1f), 1);
    hands.Vibrate(hands.tick, true);
    EXPECT_EQ(hands.After(0.1f), 0.2f);
    EXPECT_TRUE(hands.manager->IsPlayingVibration());
    EXPECT_EQ(hands.After(0.4f), 0); // where the first one would have had its second step
    EXPECT_FALSE(hands.manager->IsPlayingVibration());
}

TEST(Vibration, EndsForGoodWhenTheGameLosesTheFocus) {
    Hands hands;
    hands.Vibrate(hands.crash, true);
    hands.After(0.1f);
    Application::SetFocused(false);
    EXPECT_EQ(hands.After(0.1f), 0);
    EXPECT_FALSE(hands.manager->IsPlayingVibration());
    // 0.7 s after the start, when the second step would be running if the pattern had only been
    // held up.
    EXPECT_EQ(hands.After(0.5f), 0);
}
