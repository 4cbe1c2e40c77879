/*
 * Checks the waves and what they carry: heights computed for the game against the sea as drawn,
 * shelter, floating bodies, props, sailing boats and the ocean surface that follows the player.
 * Wave settings are changed by console commands, as they would be in a running game. Floating
 * things are given seconds to settle before their height is compared, while the ocean and the
 * sails need only a frame or two.
 */
#include "engine/console/console.h"
#include "engine/objects/scene_object.h"
#include "engine/render/sea.h"
#include "sea/buoyant_object.h"
#include "sea/ocean_mover.h"
#include "sea/sailing_boat.h"
#include "sea/simple_buoyant_object.h"
#include "support/sailing.h"

using namespace murkwell;

TEST(Waves, CarryThingsWhereTheSeaIsDrawn) {
    Sailing sailing;
    const WaveController& waves = *Game().WaveController;
    Console::Run("wave.steep 0.2");
    Console::Run("wave.directions 0.1 0.35 0.6 0.8");
    // Heights are compared at several wave lengths, two of them close together at 7.9 and 8. Time
    // runs on between them, so the phase of the waves is compared too.
    for (const char* length : {"3", "7.9", "8", "24"}) {
        Console::Run(std::string("wave.length ") + length);
        sailing.engine.RunSeconds(0.7);
        for (const Vector3& place : {Vector3(0, 5, 0), Vector3(12, 0, -40), Vector3(-70, 0, 33)}) {
            EXPECT_NEAR(waves.HeightAt(place, 1), Sea::Height(place), 1e-3f) << length;
        }
    }
    // So short a wave lifts nothing, although the steepness is still 0.2.
    Console::Run("wave.length 1.3");
    EXPECT_EQ(waves.HeightAt({12, 0, -40}, 1), 0);
}

TEST(Waves, AreWeakWhereTheMaskShelters) {
    Sailing sailing;
    const WaveController& waves = *Game().WaveController;
    // One point on the open side of the mask and one on the sheltered side. Waves vanish in
    // shelter, while the water there keeps a small depth of 0.2.
    EXPECT_FLOAT_EQ(waves.WaveFactorAt({100, 0, 0}), 1);
    EXPECT_FLOAT_EQ(waves.WaveFactorAt({-100, 0, 0}), 0);
    EXPECT_FLOAT_EQ(waves.SampleWaterDepthAtPosition({100, 0, 0}), 1);
    EXPECT_NEAR(waves.SampleWaterDepthAtPosition({-100, 0, 0}), 0.2f, 0.001f);
}

TEST(Floating, BodiesRestAsDeepAsTheirWeightSays) {
    // With four effectors a body comes to rest at a quarter of its depth value below the surface:
    // 1 gives -0.25 and 2 gives -0.5. At 5 the effectors can't hold it and it keeps sinking.
    for (const auto& [objectDepth, sinks] : {std::pair{1.0f, false}, std::pair{2.0f, false}, std::pair{5.0f, true}}) {
        Sailing sailing;
        const auto barrel = SceneObject::Make("Barrel");
        // Held back until the body and all four corners are listed, so the buoyancy doesn't start
        // without them.
        barrel->SetActive(false);
        const auto body = barrel->Add<RigidBody>();
        body->usesGravity = false;
        const auto buoyancy = barrel->Add<BuoyantObject>();
        buoyancy->rb = body;
        buoyancy->objectDepth = objectDepth;
        for (const Vector3& corner : {Vector3(1, 0, 1), Vector3(1, 0, -1), Vector3(-1, 0, 1), Vector3(-1, 0, -1)}) {
            const auto effector = SceneObject::Make("Effector", barrel);
            effector->transform->SetLocalPosition(corner);
            buoyancy->effectors.push_back(effector->transform);
        }
        barrel->SetActive(true);
        sailing.engine.RunSeconds(10);
        if (sinks) {
            EXPECT_LT(barrel->transform->Position().y, -3);
        } else {
            EXPECT_NEAR(barrel->transform->Position().y, -objectDepth / 4, 0.02f);
        }
        // The component takes gravity over from the body while it is enabled. It has to hand it
        // back when disabled, or the body would hang in the air.
        buoyancy->SetEnabled(false);
        EXPECT_TRUE(body->usesGravity);
        buoyancy->SetEnabled(true);
        EXPECT_FALSE(body->usesGravity) << "the sea carries it again";
    }
}

TEST(Floating, PropsStayWhereTheyWerePutUnlessTheyMayBeMoved) {
    Sailing sailing;
    const auto buoy = SceneObject::Make("Buoy")->Add<SimpleBuoyantObject>();
    const auto plank = SceneObject::Make("Plank")->Add<DynamicSimpleBuoyantObject>();
    buoy->objectDepth = plank->objectDepth = -0.5f;
    // Both are moved after they were made. The plain kind goes back to x = 0, where it started,
    // while the dynamic one accepts its new place.
    buoy->transform->SetPosition({7, 0, 0});
    plank->transform->SetPosition({7, 0, 0});
    sailing.engine.RunSeconds(8);
    EXPECT_NEAR(buoy->Position().x, 0, 0.001f);
    EXPECT_NEAR(plank->Position().x, 7, 0.001f);
    EXPECT_NEAR(buoy->Position().y, -0.5f, 0.01f);
    EXPECT_NEAR(plank->Position().y, -0.5f, 0.01f);
}

TEST(Floating, SailingBoatsReefAndHeelInAGale) {
    Sailing sailing;
    const auto hull = SceneObject::Make("Hull", SceneObject::Make("Sloop"));
    hull->SetActive(false);
    const auto boat = hull->Add<SailingBoat>();
    boat->fullSails = SceneObject::Make("Sails", hull);
    boat->reefedSails = SceneObject::Make("Reefed Sails", hull);
    hull->SetActive(true);
    // An upward axis below 0.99 means a heel of more than about 8 degrees. It is expected only in
    // the steep sea, together with the change of sails.
    for (const auto& [steepness, isGale] : {std::pair{"0.02", false}, std::pair{"0.17", true}}) {
        Console::Run(std::string("wave.steep ") + steepness);
        sailing.engine.RunFrames(1);
        EXPECT_EQ(boat->fullSails->IsActive(), !isGale);
        EXPECT_EQ(boat->reefedSails->IsActive(), isGale);
        EXPECT_EQ(boat->transform->Up().y < 0.99f, isGale);
    }
}

TEST(Ocean, FollowsTheBoatInLargeSteps) {
    Sailing sailing;
    const auto ocean = SceneObject::Make("Ocean")->Add<OceanMover>();
    // The rows build on one another, as the ocean keeps its place between them. It lands on
    // multiples of 128 and moves only when the boat has gone far enough: 100 leaves it at 0, 192
    // brings it to 256, 300 changes nothing, and 321 brings it to 384.
    for (const auto& [boat, expected] :
         {std::pair{100.0f, 0.0f}, std::pair{192.0f, 256.0f}, std::pair{300.0f, 256.0f}, std::pair{321.0f, 384.0f}}) {
        sailing.Body().SetPosition({boat, 0, 0});
        sailing.engine.RunFrames(2);
        EXPECT_EQ(ocean->Position().x, expected) << boat;
    }
}
