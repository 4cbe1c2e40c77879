/*
 * Checks how the player's state and the boat's place show in the world: rocks by sanity and view,
 * statue eyes by the boat's side, and lamps that stop obeying during an event. Each test starts
 * its own Night, changes one thing by command, lets frames pass and reads the result.
 */
#include "dangers/ghost_rocks.h"
#include "dangers/insanity_props.h"
#include "engine/render/mesh_renderer.h"
#include "game/night.h"

using namespace murkwell;

TEST(GhostRocks, StandAfarForATroubledMindAndVanishUnseen) {
    Night night;
    const auto showing = [] {
        return std::ranges::count_if(Scenes::FindAll<GhostRock>(), [](const auto& rock) { return rock->IsShowing; });
    };
    night.PutBoat({20, 0, -110}, 180);
    night.game("frames 60");
    EXPECT_EQ(showing(), 0);
    night.game("console player.sanity 0.2");
    night.game("frames 60");
    EXPECT_GT(showing(), 6);

    night.game("console player.sanity 1");
    night.game("frames 60");
    EXPECT_GT(showing(), 0) << "somebody looks at them";
    // The place stays the same and only the heading goes from 180 to 0, so it is the turn that
    // lets the rocks go.
    night.PutBoat({20, 0, -110}, 0);
    night.game("frames 240");
    EXPECT_EQ(showing(), 0);
}

TEST(Statues, LookAtTheBoat) {
    Night night;
    const auto statue = Scenes::FindFirst<InsanityStatueEyes>(true);
    const auto eyes = statue->object->FindChild("Eyes")->Get<MeshRenderer>();
    statue->transform->SetEulerAngles({0, 0, 0});
    // A row is the boat's x and z offset, then the weights of shapes 0 and 1. The statue's
    // rotation is zero, so +z is straight ahead: (9, 0) is 90 degrees aside and gives 100, (-9, 9)
    // is 45 degrees and gives 50.
    for (const auto& [x, z, left, right] : {std::tuple{0, 9, 0, 0}, {9, 0, 100, 0}, {-9, 0, 0, 100}, {-9, 9, 0, 50}}) {
        night.PutBoat(statue->Position() + Vector3(x, 0, z), 0);
        statue->Evaluate();
        EXPECT_NEAR(eyes->BlendShapeWeight(0), left, 3) << x << " " << z;
        EXPECT_NEAR(eyes->BlendShapeWeight(1), right, 3) << x << " " << z;
    }
}

TEST(FlickeringLamps, AreOutInTheEndAndThePlayersAgain) {
    // The event must leave the lamps out from either starting state, and the press after it must
    // work again.
    for (const bool wereOn : {false, true}) {
        Night night;
        const auto press = [&] {
            night.game("press Mouse.Right 0.1");
            night.game("frames 10");
        };
        const auto areOn = [&] { return night.game("get LightAbility.isActive") == "true"; };
        if (wereOn) press();
        night.game("console world.event flicker");
        night.game("frames 30");
        EXPECT_TRUE(areOn());
        press();
        EXPECT_TRUE(areOn()) << "they don't obey";
        night.game("frames 300");
        EXPECT_FALSE(areOn());
        EXPECT_EQ(night.game("get WorldEventManager.CurrentEvent"), "null");
        press();
        EXPECT_TRUE(areOn());
    }
}
