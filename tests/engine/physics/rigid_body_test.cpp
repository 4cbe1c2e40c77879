/*
 * Checks how bodies move: by gravity, pushes and drag, by code that sets their place, and by other
 * colliders. Physics runs in fixed steps of 0.02 s while frames are drawn in between, so a body
 * has a place in physics and a drawn one in its transform, and several tests compare the two. Most
 * let the engine run; those that need an exact number of steps call BeginFixedStep and Simulate
 * themselves.
 */
#include <glm/geometric.hpp>

#include "engine/math/rotations.h"
#include "physics_fixture.h"

using namespace engine;

class RigidBodyTest : public PhysicsTest {};

TEST_F(RigidBodyTest, FallsAndComesToRestOnTheFloor) {
    MakeFloor();
    const auto ball = MakeBall("ball", {0, 3, 0}, true);
    const auto floating = MakeBall("floating", {5, 3, 0});
    game.RunSeconds(0.5);
    // Gravity of about 9.8 for 0.5 s. One step adds about 0.2, so the tolerance allows for a step
    // more or less.
    EXPECT_NEAR(ball->Velocity().y, -4.9, 0.25);
    game.RunSeconds(3);
    EXPECT_NEAR(ball->Position().y, 0.5, 0.02);
    EXPECT_EQ(floating->Position(), Vector3(5, 3, 0));
}

TEST_F(RigidBodyTest, ForceModesDifferInMassAndTime) {
    struct Case {
        ForceMode mode;
        float speed; // of a body of 2 kg after a step of 0.02 s with a push of 10
    };
    // FORCE gives 10 * 0.02 / 2 = 0.1, ACCELERATION leaves out the mass, IMPULSE leaves out the
    // time (10 / 2 = 5), and VELOCITY_CHANGE leaves out both.
    for (const auto& [mode, speed] : {Case{ForceMode::FORCE, 0.1f}, Case{ForceMode::ACCELERATION, 0.2f},
                                      Case{ForceMode::IMPULSE, 5}, Case{ForceMode::VELOCITY_CHANGE, 10}}) {
        // The number of the mode sets the height, which keeps the balls of different rounds 100
        // apart.
        const auto body = MakeBall("pushed", {0, 100.0f * static_cast<float>(mode), 0});
        const auto turned = MakeBall("turned", {50, 100.0f * static_cast<float>(mode), 0});
        body->mass = turned->mass = 2;
        game.RunFrames(2);
        body->AddForce({10, 0, 0}, mode);
        turned->AddTorque({0, 10, 0}, mode);
        // One step by hand, because a frame may hold no step or more than one, and a force acts
        // for as long as its step lasts.
        Physics::BeginFixedStep();
        Physics::Simulate();
        EXPECT_NEAR(body->Velocity().x, speed, 1e-4) << static_cast<int>(mode);
        // The inertia of such a ball is 0.4 * 2 * 0.5² = 0.2.
        const bool ignoresMass = mode == ForceMode::ACCELERATION || mode == ForceMode::VELOCITY_CHANGE;
        // The inertia takes the place of the mass: the speed for FORCE becomes 0.1 * 2 / 0.2 = 1,
        // and for IMPULSE 5 * 2 / 0.2 = 50.
        const float spin = ignoresMass ? speed : speed * 2 / 0.2f;
        EXPECT_NEAR(turned->AngularVelocity().y, spin, spin * 0.01) << static_cast<int>(mode);
    }
}

TEST_F(RigidBodyTest, ReleasedItCanBePushedAtOnce) {
    const auto frozen = MakeBall("frozen", {0, 0, 0});
    const auto kinematic = MakeBall("kinematic", {10, 0, 0});
    frozen->frozenAxes = FrozenAxes::ALL;
    kinematic->isKinematic = true;
    game.RunFrames(3);
    // Released and pushed without a step in between. The body has to be movable by the time of the
    // push, or the push would be lost.
    frozen->frozenAxes = FrozenAxes::NONE;
    kinematic->isKinematic = false;
    for (const auto& body : {frozen, kinematic}) {
        body->AddForce({5, 0, 0}, ForceMode::VELOCITY_CHANGE);
        body->AddTorque({0, 2, 0}, ForceMode::VELOCITY_CHANGE);
    }
    game.RunFrames(3);
    for (const auto& body : {frozen, kinematic}) {
        EXPECT_NEAR(body->Velocity().x, 5, 1e-4) << body->Name();
        EXPECT_NEAR(body->AngularVelocity().y, 2, 1e-3) << body->Name();
    }
}

TEST_F(RigidBodyTest, AForceBesideTheCentreTurnsIt) {
    const auto body = MakeBall("body", {0, 0, 0});
    // A push along z, one unit to the right of the centre. The cross product (1, 0, 0) x (0, 0, 1)
    // is (0, -1, 0), hence the negative turn, and both speeds can be read before a step has run.
    body->AddForceAt({0, 0, 1}, {1, 0, 0}, ForceMode::IMPULSE);
    EXPECT_GT(body->Velocity().z, 0);
    EXPECT_LT(body->AngularVelocity().y, 0);
    game.RunSeconds(0.2);
    EXPECT_LT(SignedAngle(forward, body->transform->Forward(), up), 0);
}

TEST_F(RigidBodyTest, DragAndFrozenAxesHoldItBack) {
    const auto body = MakeBall("body", {0, 0, 0});
    body->drag = 10;
    body->frozenAxes = FrozenAxes::POSITION_X | FrozenAxes::ROTATION_Y;
    const auto witness = body->object->Add<Witness>();
    // Pushes in each step, as a force lasts for one step only. Along z each step adds 1 and drag
    // then takes a fifth, which settles where (v + 1) * 0.8 = v, so at 4.
    witness->step = [&] { body->AddForce({50, 0, 50}); };
    game.RunSeconds(3);
    EXPECT_NEAR(body->Velocity().z, 4, 0.1); // what drag leaves of 5 in steps of 0.02 s
    EXPECT_EQ(body->Position().x, 0);
    body->frozenAxes = FrozenAxes::NONE;
    game.RunSeconds(1);
    EXPECT_GT(body->Position().x, 1);
}

TEST_F(RigidBodyTest, IsDrawnBetweenTwoStepsAndReadWhereItIsInAStep) {
    const auto body = MakeBall("body", {0, 0, 0});
    body->SetVelocity({6, 0, 0});
    const auto witness = body->object->Add<Witness>();
    // Inside a step the transform must give the physical place and not the one drawn between two
    // steps.
    witness->step = [&] { EXPECT_EQ(body->transform->Position(), body->Position()); };
    game.RunSeconds(1);
    float last = body->transform->Position().x;
    for (int frame = 0; frame < 30; ++frame) {
        game.RunFrames(1);
        // At speed 6 a frame of 1/60 s covers 0.1, though a step covers 0.12. Without blending
        // between steps the drawn place would move by 0.12 in some frames and not at all in
        // others.
        EXPECT_NEAR(body->transform->Position().x - last, 0.1, 0.001);
        last = body->transform->Position().x;
    }
}

TEST_F(RigidBodyTest, CodeThatHoldsOneAxisLeavesTheOthersToPhysics) {
    const auto free = MakeBall("free", {0, 0, 0});
    const auto held = MakeBall("held", {5, 0, 0});
    for (const auto& body : {free, held}) body->SetVelocity({0, 3, 0});
    held->SetVelocity({1, 3, 0});
    for (int frame = 0; frame < 60; ++frame) {
        game.RunFrames(1);
        // Writes back the drawn y, which can lag behind the physical one. Only x and z may count
        // as changed, or the body would be held back a little in each frame and rise more slowly
        // than the free one.
        held->transform->SetPosition({5, held->transform->Position().y, 0});
    }
    EXPECT_NEAR(held->transform->Position().y, free->transform->Position().y, 1e-3);
    EXPECT_NEAR(held->transform->Position().x, 5, 1e-6);
}

TEST_F(RigidBodyTest, ChangedInAStepItMovesSmoothlyChangedInAFrameItJumps) {
    const auto body = MakeBall("body", {0, 0, 0});
    const auto witness = body->object->Add<Witness>();
    // 0.02 in each step of 0.02 s is a speed of 1, so the drawn place should advance by 1/60 in a
    // frame.
    witness->step = [&] { body->SetPosition(body->Position() + Vector3(0.02f, 0, 0)); };
    game.RunSeconds(0.5);
    const float before = body->transform->Position().x;
    game.RunFrames(1);
    EXPECT_NEAR(body->transform->Position().x - before, 1 / 60.0, 1e-3);
    // Otherwise the next steps would shift the body away from the place that is set below and
    // compared exactly.
    witness->step = nullptr;
    body->transform->SetPosition({0.5f, 7, 0});
    game.RunFrames(1);
    EXPECT_EQ(body->transform->Position(), Vector3(0.5f, 7, 0));
}

TEST_F(RigidBodyTest, StartsAtRestFromItsPlaceWhenSwitchedOnAgain) {
    const auto rocks = MakeAt("rocks", {0, 10, 0});
    const auto rock = SceneObject::Make("rock", rocks);
    rock->Add<SphereCollider>();
    const auto body = rock->Add<RigidBody>();
    game.RunSeconds(1);
    EXPECT_LT(body->Position().y, 6);
    rocks->SetActive(false);
    // Both changes are made while the parent is off. They have to hold from the moment it is
    // switched on, before a step runs, and nothing of the old fall may come back.
    body->SetVelocity({0, 0, 0});
    rock->transform->SetLocalPosition({0, 0, 0});
    rocks->SetActive(true);
    EXPECT_EQ(body->Position(), Vector3(0, 10, 0));
    EXPECT_EQ(body->Velocity(), Vector3(0));
    game.RunSeconds(1);
    EXPECT_LT(body->Position().y, 6);
}

TEST_F(RigidBodyTest, ABodyBelowAnotherMovesByItself) {
    const auto parent = MakeBall("parent", {0, 0, 0});
    const auto child = SceneObject::Make("child", parent->object);
    child->transform->SetLocalPosition({3, 0, 0});
    child->Add<SphereCollider>();
    const auto body = child->Add<RigidBody>();
    body->usesGravity = false;
    parent->SetVelocity({0, 2, 0});
    game.RunSeconds(1);
    // In one second the parent rises by 2. A child with a body of its own does not ride along, so
    // its height in the world stays 0.
    EXPECT_NEAR(parent->transform->Position().y, 2, 0.05);
    EXPECT_NEAR(child->transform->Position().y, 0, 1e-4);
}

TEST_F(RigidBodyTest, SpinsAboutTheMiddleOfItsColliders) {
    const auto body = MakeAt("body", {0, 0, 0})->Add<RigidBody>();
    body->usesGravity = false;
    for (const float x : {1.0f, 5.0f}) {
        const auto part = SceneObject::Make("part", body->object);
        part->transform->SetLocalPosition({x, 0, 0});
        part->Add<SphereCollider>();
    }
    // The colliders at 1 and 5 put the centre of mass at x = 3. Half a turn in one second carries
    // the object's origin from 3 left of it to 3 right of it, which is x = 6, while the centre
    // itself stands still.
    body->AddTorque({0, 3.14159f, 0}, ForceMode::VELOCITY_CHANGE);
    body->angularDrag = 0;
    game.RunSeconds(1);
    EXPECT_NEAR(body->transform->Position().x, 6, 0.1);
    EXPECT_NEAR(body->Velocity().x, 0, 1e-3);
}

TEST_F(RigidBodyTest, SleepersWakeWhenTheirSupportGoes) {
    for (const bool isMovedAway : {false, true}) {
        const float x = isMovedAway ? 100 : 0;
        const auto floor = MakeCollider<BoxCollider>("floor", {x, -0.5f, 0});
        const auto ball = MakeBall("ball", {x, 0.5f, 0}, true);
        // Long enough for the ball to fall asleep. A sleeping body is not simulated, so losing its
        // floor has to wake it, whether the floor is switched off or moved away.
        game.RunSeconds(5);
        ASSERT_NEAR(ball->Position().y, 0.5, 0.01);
        if (isMovedAway) {
            floor->transform->SetPosition({x, 0, 30});
        } else {
            floor->SetEnabled(false);
        }
        game.RunSeconds(1);
        EXPECT_LT(ball->Position().y, -2) << isMovedAway;
    }
}

TEST_F(RigidBodyTest, IsPushedByWhatCodeMovesButNotByWhatJumps) {
    // Steps of 0.05 a frame make a speed of 3, which the ball may take on. A step of 6 goes from
    // -3.2 to 2.8 at once, into the ball at 3: it is pushed out, but must not be shot off at 360.
    for (const float step : {0.05f, 6.0f}) {
        const float height = step * 100;
        const auto ball = MakeBall("ball", {3, height, 0});
        const auto pusher = MakeCollider<BoxCollider>("pusher", {-3.2f, height, 0});
        game.RunFrames(2);
        for (float x = -3.2f + step; x < 3; x += step) {
            pusher->transform->SetPosition({x, height, 0});
            game.RunFrames(1);
        }
        game.RunSeconds(0.5);
        EXPECT_GT(ball->Position().x, 3.2f) << step;
        EXPECT_LT(ball->Velocity().x, 4) << step;
    }
}

TEST_F(RigidBodyTest, TheSameRunGivesTheSameResult) {
    const auto run = [&] {
        const auto floor = MakeFloor();
        std::vector<Ref<RigidBody>> balls;
        for (int index = 0; index < 40; ++index) {
            balls.push_back(
                MakeBall("ball", {0.1f * static_cast<float>(index % 5), static_cast<float>(index), 0}, true));
        }
        for (int step = 0; step < 150; ++step) {
            // Steps by hand, so that the timing of frames has no part in the result.
            Physics::BeginFixedStep();
            Physics::Simulate();
        }
        std::vector<Vector3> places;
        for (const auto& ball : balls) {
            places.push_back(ball->Position());
            DestroyNow(ball->object);
        }
        DestroyNow(floor->object);
        // Together with destroying the objects, this lets the second run begin like the first;
        // what remained in the physics could change the order of its work and so the result.
        Physics::Clear();
        return places;
    };
    // Compared exactly: in a heap of 40 balls that touch, the smallest difference would grow.
    EXPECT_EQ(run(), run());
}
