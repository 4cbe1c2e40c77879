/*
 * Runs a scene from the cove content for ten seconds and checks that its parts work together. The
 * boat has to come to rest, the lamp to hang 2 away from it, and the seal to reach its
 * destination.
 */
#include <glm/geometric.hpp>

#include "engine/navigation/navigation_agent.h"
#include "engine/objects/scene_object.h"
#include "engine/physics/rigid_body.h"
#include "support/test_game.h"

using namespace engine;

TEST(PhysicsContent, ASceneSaysWhatFallsWhatHangsAndWhatSwims) {
    TestEngine game("cove");
    Scenes::Load("scenes/cove");
    game.RunFrames(2);
    const auto boat = Scenes::FindObject("Boat")->Get<RigidBody>();
    const auto lamp = Scenes::FindObject("Lamp");
    const auto seal = Scenes::FindObject("Seal")->Get<NavigationAgent>();
    seal->SetDestination({0, 0, 20});
    game.RunSeconds(10);
    // It fell through the water, which its layer does not meet, onto the rock.
    EXPECT_NEAR(boat->Position().y, 6, 0.05);
    // Compared exactly, because nothing may push the boat sideways while it falls.
    EXPECT_EQ(Vector2(boat->Position().x, boat->Position().z), Vector2(0, 0));
    EXPECT_NEAR(glm::distance(lamp->transform->Position(), boat->Position()), 2, 0.1);
    EXPECT_NEAR(glm::distance(seal->Position(), {0, 0, 20}), 0, 0.1);
}
