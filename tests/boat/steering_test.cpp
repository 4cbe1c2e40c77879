/*
 * Checks how the stick, the stats, the water and automatic targets become movement of the boat.
 * The tests set values on the helm, the stats or the game, let the engine run and read the physics
 * body. Where the exact speed doesn't matter, a run is compared with a reference run from the same
 * test. Settings and windows reach the helm through events, so a changed value is followed by its
 * trigger.
 */
#include "core/game_events.h"
#include "engine/objects/scene_object.h"
#include "support/sailing.h"
#include "ui/ui_controller.h"

using namespace murkwell;

TEST(Steering, SpeedComesFromGearResearchAndWhatHoldsTheBoatBack) {
    struct Case {
        const char* name;
        float input, boost, research, ooze;
        int monsters;
        float reverseGear;
        float share; // of the speed at full throttle
    };
    // Ooze at 0.1 still leaves a quarter of the speed, which is the floor. Astern the boat makes
    // half its speed and a boost adds nothing. A gear raises that half: 0.5 * (1 + 0.5) = 0.75,
    // while a magnitude of 3 would give 2 by the same rule and is held at full speed.
    const Case cases[] = {{"half throttle", 0.5f, 1, 0, 1, 0, 0, 0.5f},
                          {"boosted", 1, 2, 0, 1, 0, 0, 2},
                          {"well read", 1, 1, 0.5f, 1, 0, 0, 1.5f},
                          {"two monsters", 1, 1, 0, 1, 2, 0, 0.5f},
                          {"all monsters", 1, 1, 0, 1, 4, 0, 0.25f},
                          {"ooze", 1, 1, 0, 0.1f, 0, 0, 0.25f},
                          {"astern", -1, 1, 0, 1, 0, 0, -0.5f},
                          {"astern with a boost", -1, 2, 0, 1, 0, 0, -0.5f},
                          {"astern with a gear", -1, 1, 0, 1, 0, 0.5f, -0.75f},
                          {"astern with the best gear", -1, 1, 0, 1, 0, 3, -1}};
    Sailing sailing;
    sailing.Stats().EquipmentMovementSpeedModifier = 4;
    const float full = sailing.Gain(1);
    // The cases are divided by this gain, so it must be clearly above zero for the shares to mean
    // anything.
    EXPECT_GT(full, 0.1f);
    for (const auto& [name, input, boost, research, ooze, monsters, reverseGear, share] : cases) {
        // All five figures are written in each round, so nothing carries over from the case
        // before.
        sailing.Helm().AbilitySpeedModifier = boost;
        sailing.Stats().ResearchedMovementSpeedModifier = research;
        sailing.Stats().OozeMovementSpeedModifier = ooze;
        sailing.Stats().AttachedMonsterCount = monsters;
        sailing.Stats().gadgetMagnitudes[GadgetEffect::REVERSE_SPEED] = Decimal(reverseGear);
        EXPECT_NEAR(sailing.Gain(input) / full, share, 0.01f) << name;
    }
}

TEST(Steering, SmallTurnsOfTheStickAreIgnored) {
    Sailing sailing;
    Settings().turningDeadzoneX = 0.2f;
    ApplicationEvents::Instance->TriggerSettingChanged(SettingType::TURNING_DEADZONE_X);
    for (const auto& [right, turns] : {std::pair{0.1f, false}, std::pair{0.5f, true}, std::pair{-0.5f, true}}) {
        sailing.Start();
        sailing.Push(right, 1);
        sailing.engine.RunSeconds(0.2);
        // Multiplying by the stick's own sign makes the product positive for a turn to either
        // side, as long as the boat turns the way it is pushed. At 0.1 the stick is within the
        // deadzone of 0.2.
        EXPECT_EQ(sailing.Body().AngularVelocity().y * right > 0.01f, turns) << right;
        // The throttle is untouched by the deadzone, and it stays at 1 although a stick at (0.5,
        // 1) measures about 1.12.
        EXPECT_FLOAT_EQ(sailing.Helm().InputMagnitude, 1);
    }
}

TEST(Steering, RoughWaterSlowsAFastBoat) {
    Sailing sailing;
    sailing.Stats().EquipmentMovementSpeedModifier = 400;
    // Sends the boat off at x with a forward speed of 10 and returns its speed a second later, so
    // that calls differ just in place and steepness.
    const auto speedAfterASecond = [&](float x, float steepness) {
        Game().WaveController->steepness = steepness;
        sailing.Start();
        sailing.Body().SetPosition({x, 0, 0});
        sailing.Body().SetVelocity({0, 0, 10});
        sailing.engine.RunSeconds(1);
        return sailing.Body().Velocity().z;
    };
    const float calm = speedAfterASecond(100, 0);
    EXPECT_LT(speedAfterASecond(100, 0.1f), calm * 0.9f);
    EXPECT_NEAR(speedAfterASecond(-100, 0.1f), calm, 0.01f) << "sheltered";
}

TEST(Steering, TargetsTakeTheHelmUntilTheyAreCleared) {
    Sailing sailing;
    const auto buoy = SceneObject::Make("Buoy");
    // Five away from the start, so at a speed of 2 the boat is still under way after one second
    // and has arrived well before six.
    buoy->transform->SetPosition({3, 0, 4});
    sailing.Start();
    // The stick stays forward for the whole test. While a target is set it must have no effect.
    sailing.Push(0, 1);
    sailing.Helm().autoMoveSpeed = 2;
    sailing.Helm().SetAutoMoveTarget(buoy->transform);
    sailing.engine.RunSeconds(1);
    const Vector3 onTheWay = sailing.Body().Position();
    // A straight course to (3, 4) keeps x / z at 3 / 4 wherever the boat is on it.
    EXPECT_NEAR(onTheWay.x / onTheWay.z, 0.75f, 0.01f);
    EXPECT_FLOAT_EQ(onTheWay.y, 0);
    EXPECT_TRUE(sailing.Helm().IsMoving());
    sailing.engine.RunSeconds(5);
    EXPECT_FLOAT_EQ(sailing.Body().Position().x, 3);
    EXPECT_FLOAT_EQ(sailing.Body().Position().z, 4);

    sailing.Helm().ClearAutoMoveTarget();
    // The target is a direction, not a point: from (3, 0, 4) the point (1, 0, 0) would lie behind,
    // yet the bow ends up along x.
    sailing.Helm().SetAutoRotateTarget({1, 0, 0});
    sailing.engine.RunSeconds(6);
    EXPECT_GT(sailing.Boat().transform->Forward().x, 0.99f);
    EXPECT_FLOAT_EQ(sailing.Body().Position().z, 4);
    sailing.Helm().ClearAutoRotateTarget();
    sailing.engine.RunSeconds(1);
    // With both targets cleared the stick counts again and drives the boat along its new heading.
    EXPECT_GT(sailing.Body().Position().x, 3.01f);
}

TEST(Steering, StopsWhileAWindowIsOpen) {
    Sailing sailing;
    const float drag = sailing.Body().drag;
    auto& windows = Game().UI->showingWindowTypes;
    // Open comes first, so that the second round shows the drag going back from 3 to the value
    // noted above.
    for (const bool isOpen : {true, false}) {
        windows.assign(isOpen ? 1 : 0, UIWindowType::MAP);
        Events().TriggerGameWindowToggled(isOpen);
        EXPECT_EQ(sailing.Helm().IsMovementAllowed, !isOpen);
        EXPECT_EQ(sailing.Body().drag, isOpen ? 3 : drag);
        EXPECT_EQ(sailing.Gain(1) > 0.01f, !isOpen);
    }
}

TEST(Steering, OozeTakesAShareOfTheSpeed) {
    Sailing sailing;
    sailing.Start();
    sailing.Body().SetVelocity({0, 0, 8});
    Events().TriggerPlayerEnteredOoze();
    // A quarter is lost at once, 8 * 0.75 = 6, before the engine runs another frame.
    EXPECT_FLOAT_EQ(sailing.Body().Velocity().z, 6);
}
