/*
 * Checks that a joint holds a body at its anchor, follows a change of the connected body, and
 * limits the swing.
 */
#include "engine/physics/joint.h"

#include <glm/geometric.hpp>

#include "physics_fixture.h"

using namespace engine;

class JointTest : public PhysicsTest {};

TEST_F(JointTest, PartsHangFromTheBodyTheyAreGiven) {
    const auto boat = MakeBall("boat", {0, 10, 0});
    boat->frozenAxes = FrozenAxes::ALL;
    const auto lamp = MakeBall("lamp", {1, 10, 0}, true);
    const auto joint = lamp->object->Add<Joint>();
    // In the lamp's own space, so in the world it is at (0, 10, 0), the boat's centre. At rest the
    // lamp hangs 1 below it.
    joint->anchor = {-1, 0, 0};
    joint->connectedBody = boat;
    lamp->drag = 1;
    game.RunSeconds(8);
    EXPECT_NEAR(glm::distance(lamp->Position(), {0, 9, 0}), 0, 0.1);

    const auto other = MakeBall("other", {0, 10, 0});
    // Only its rotation is frozen, so the lamp's weight can pull it down.
    other->frozenAxes = FrozenAxes::ROTATION;
    joint->connectedBody = other;
    DestroyNow(boat->object);
    game.RunSeconds(1);
    EXPECT_LT(other->Position().y, 9);
    EXPECT_NEAR(glm::distance(lamp->Position(), other->Position()), 1, 0.1);
}

TEST_F(JointTest, SwingIsLimited) {
    const auto flag = MakeBall("flag", {1, 0, 0}, true);
    const auto joint = flag->object->Add<Joint>();
    joint->anchor = {-1, 0, 0};
    joint->swing = {0, 0, 30};
    game.RunSeconds(4);
    // With no connected body the anchor stays at the origin. Held at 30 degrees below level, an
    // arm of 1 ends at -sin 30° = -0.5.
    EXPECT_NEAR(flag->Position().y, -0.5, 0.05);
    EXPECT_NEAR(flag->Position().z, 0, 0.01);
}
