/*
 * Checks which contacts components hear of, on which side, and when. The tests set up colliders
 * and bodies, put a Witness on those that should hear something, let the engine run and compare
 * the notes. Contacts are told while the physics steps run and not inside the call that causes
 * them, so a change is followed by some frames before the notes are read.
 */
#include "physics_fixture.h"

using namespace engine;
using testing::ElementsAre;

// The members are public because the captureless lambdas below reach them through a ContactsTest&,
// which protected access would not allow from a derived test.
class ContactsTest : public PhysicsTest {
public:
    // A big space at the origin, and a ball in it.
    void MakeScene() {
        space = MakeCollider<SphereCollider>("space", {0, 0, 0}, true);
        space->radius = 20;
        inSpace = space->object->Add<Witness>();
        ball = MakeBall("ball", {0, 0, 0});
        atBall = ball->object->Add<Witness>();
    }
    Ref<SphereCollider> space;
    Ref<RigidBody> ball;
    Ref<Witness> inSpace, atBall;
};

TEST_F(ContactsTest, TriggersTellBothSidesInTheStepAndNotInTheCall) {
    MakeScene();
    EXPECT_TRUE(inSpace->heard.empty());
    game.RunFrames(2);
    EXPECT_THAT(inSpace->heard, ElementsAre("in ball"));
    EXPECT_THAT(atBall->heard, ElementsAre("in space"));
    // The frames before may have counted some stays already. From here one second holds 50 steps
    // of 0.02 s, with one call in each.
    inSpace->stays = 0;
    game.RunSeconds(1);
    EXPECT_EQ(inSpace->stays, 50);
    // 30 is well beyond the radius of 20, but the ball counts as inside until the next step has
    // run.
    ball->SetPosition({0, 30, 0});
    EXPECT_EQ(inSpace->heard.size(), 1u);
    game.RunFrames(2);
    EXPECT_THAT(inSpace->heard, ElementsAre("in ball", "out ball"));
    EXPECT_THAT(atBall->heard, ElementsAre("in space", "out space"));
}

TEST_F(ContactsTest, WhoeverIsSwitchedOffOrDestroyedInsideHasLeft) {
    struct Case {
        const char* name;
        void (*leave)(ContactsTest&);
        // False where the ball's own Witness is destroyed together with the ball and so can't note
        // anything.
        bool isHeardByBall;
    };
    // The ways to vanish without moving out. Destroying a Ref to the collider takes only that
    // component, so body and Witness remain to hear of it.
    const Case cases[] = {
        {"collider off", [](ContactsTest& test) { test.ball->object->Get<SphereCollider>()->SetEnabled(false); }, true},
        {"object off", [](ContactsTest& test) { test.ball->object->SetActive(false); }, true},
        {"component destroyed", [](ContactsTest& test) { Destroy(Ref<Component>(test.ball->object->Get<Collider>())); },
         true},
        {"object destroyed", [](ContactsTest& test) { Destroy(test.ball->object); }, false},
        {"space off", [](ContactsTest& test) { test.space->SetEnabled(false); }, true},
    };
    for (const Case& each : cases) {
        MakeScene();
        game.RunFrames(2);
        each.leave(*this);
        // Still only the entry: even a destroyed ball is not reported as gone inside the call.
        EXPECT_EQ(inSpace->heard.size(), 1u) << each.name;
        game.RunFrames(2);
        EXPECT_THAT(inSpace->heard, ElementsAre("in ball", "out ball")) << each.name;
        if (each.isHeardByBall) {
            EXPECT_THAT(atBall->heard, ElementsAre("in space", "out space")) << each.name;
        }
        // One case has destroyed the ball already, which leaves its Ref empty. The rest is cleared
        // away so that an old ball does not enter the space of the next round.
        if (ball) DestroyNow(ball->object);
        DestroyNow(space->object);
    }
}

TEST_F(ContactsTest, SwitchedOffAndOnInsideItLeavesAndEntersAgain) {
    MakeScene();
    game.RunFrames(2);
    // Off and on again happens between two steps, so comparing only the overlaps before and after
    // would show no change. It has to be told as leaving and entering all the same.
    ball->object->SetActive(false);
    ball->object->SetActive(true);
    game.RunFrames(2);
    EXPECT_THAT(inSpace->heard, ElementsAre("in ball", "out ball", "in ball"));
}

TEST_F(ContactsTest, AFloorThatBecomesATriggerIsEntered) {
    const auto floor = MakeFloor();
    const auto ball = MakeBall("ball", {0, 0.5f, 0}, true);
    const auto witness = ball->object->Add<Witness>();
    game.RunSeconds(0.5);
    // The contact changes its kind: the collision ends and a trigger begins. The ball now sinks,
    // but in 0.1 s it falls only about 0.05, so it is still inside the floor, which is 2 thick.
    floor->isTrigger = true;
    game.RunSeconds(0.1);
    EXPECT_THAT(witness->heard, testing::UnorderedElementsAre("hit floor", "left floor", "in floor"));
    EXPECT_GT(witness->stays, 0);
}

TEST_F(ContactsTest, ObjectsThatCodeMovesSetOffTriggers) {
    const auto space = MakeCollider<BoxCollider>("space", {0, 0, 0}, true);
    const auto inSpace = space->object->Add<Witness>();
    // It overlaps the space from the start, but neither of them has a body or moves, so nothing is
    // told.
    const auto still = MakeCollider<BoxCollider>("still", {0, 0, 0});
    const auto monster = MakeCollider<CapsuleCollider>("monster", {10, 0, 0});
    game.RunFrames(2);
    EXPECT_TRUE(inSpace->heard.empty());
    for (int frame = 0; frame < 90; ++frame) {
        // Without a body the monster is moved by its transform alone, from x = 10 to -7.8 in steps
        // of 0.2, right through the box around the origin.
        monster->transform->SetPosition({10 - 0.2f * static_cast<float>(frame), 0, 0});
        game.RunFrames(1);
    }
    EXPECT_THAT(inSpace->heard, ElementsAre("in monster", "out monster"));
}

TEST_F(ContactsTest, TheBodyHearsOfAllItsColliders) {
    MakeScene();
    // A child with a collider but no body of its own belongs to the ball's body. That is why the
    // ball hears "in space" twice, once for its own collider and once for this one, while the bow
    // hears only of itself.
    const auto bow = SceneObject::Make("bow", ball->object);
    bow->transform->SetLocalPosition({0, 0, 3});
    bow->Add<BoxCollider>();
    const auto atBow = bow->Add<Witness>();
    game.RunFrames(2);
    EXPECT_THAT(inSpace->heard, ElementsAre("in ball", "in bow"));
    EXPECT_THAT(atBall->heard, ElementsAre("in space", "in space"));
    EXPECT_THAT(atBow->heard, ElementsAre("in space"));
}

TEST_F(ContactsTest, AFailingHandlerDoesNotStopTheOthers) {
    class Failing final : public Component {
    public:
        static void Describe(TypeBuilder<Failing>& type) { type.Base<Component>(); }

    private:
        void OnTriggerEntered(Collider&) override { throw std::runtime_error("no"); }
    };
    Types::Add<Failing>();
    const auto space = MakeCollider<BoxCollider>("space", {0, 0, 0}, true);
    space->object->Add<Failing>();
    // Added after Failing on the same object, so it is the next to be told once the exception has
    // been thrown. The exception has to end up among the engine's errors.
    const auto witness = space->object->Add<Witness>();
    MakeBall("ball", {0, 0, 0});
    game.RunFrames(2);
    EXPECT_THAT(witness->heard, ElementsAre("in ball"));
    EXPECT_THAT(game.TakeErrors(), ElementsAre(testing::HasSubstr("OnTriggerEntered of space: no")));
}

TEST_F(ContactsTest, CollisionsSayWhatMeetsWhere) {
    const auto rock = MakeCollider<BoxCollider>("rock", {0, 0, 5});
    const auto atRock = rock->object->Add<Witness>();
    const auto ship = MakeAt("ship", {0, 0, 0})->Add<RigidBody>();
    ship->usesGravity = false;
    const auto atShip = ship->object->Add<Witness>();
    for (const char* part : {"stern", "icebreaker"}) {
        const auto object = SceneObject::Make(part, ship->object);
        // The part is a char pointer, so it is compared as a std::string to compare the text and
        // not the address.
        object->transform->SetLocalPosition({0, 0, part == std::string("stern") ? -1 : 1});
        object->Add<BoxCollider>();
    }
    ship->drag = 0;
    ship->SetVelocity({0, 0, 4});
    // The icebreaker's front is at 1.5 and the rock's face at 4.5, so at speed 4 they meet after
    // about 0.75 s. The rock hears the name of the collider that hit it, not that of the ship.
    game.RunSeconds(1.5);
    EXPECT_THAT(atRock->heard, ElementsAre("hit icebreaker"));
    EXPECT_THAT(atShip->heard, ElementsAre("hit rock"));
    ASSERT_FALSE(atShip->points.empty());
    EXPECT_NEAR(atShip->points[0].z, 4.5, 0.1);
    ship->SetVelocity({0, 0, -4});
    game.RunSeconds(0.5);
    EXPECT_THAT(atRock->heard, ElementsAre("hit icebreaker", "left icebreaker"));
}

// It rises by 20 degrees.
TEST_F(ContactsTest, BeachesStopWhatCannotClimb) {
    const auto beach = MakeFloor();
    beach->object->transform->SetEulerAngles({-20, 0, 0});
    for (const bool climbs : {true, false}) {
        const auto ball = MakeBall("ball", {0, 1, -6});
        ball->climbs = climbs;
        ball->frozenAxes = FrozenAxes::ROTATION; // else it rolls up
        // Without gravity the ball flies level at height 1 and meets the slope after about 7
        // units, or 1.8 s. The remaining time lets a climbing ball rise above 1.1, while the other
        // has to stay at its height.
        ball->SetVelocity({0, 0, 4});
        game.RunSeconds(4);
        EXPECT_EQ(ball->Position().y > 1.1f, climbs) << ball->Position().y;
        engine::Destroy(ball->object);
    }
}

TEST_F(ContactsTest, SlopesCarryWhatFallsOnThemEvenIfItCannotClimb) {
    const auto slope = MakeFloor();
    slope->object->transform->SetEulerAngles({-30, 0, 0});
    const auto ball = MakeBall("ball", {0, 6, 0}, true);
    ball->object->Get<SphereCollider>()->radius = 1;
    ball->climbs = false;
    game.RunSeconds(2);
    // In the slope's own space its surface is at y = 1, so a centre above that has not sunk
    // through. Lying on it, a ball of radius 1 would be at 2.
    EXPECT_GT(slope->transform->ToLocal(ball->Position()).y, 1) << ball->Position().y;
}

TEST_F(ContactsTest, LayersThatDoNotMeetPassThroughEachOther) {
    Physics::SetMeeting(LayerMask::Of("Ghosts"), LayerMask::Of("Walls, Spaces"), false);
    const auto wall = MakeCollider<BoxCollider>("wall", {0, 0, 3});
    wall->object->layer = Layers::Named("Walls");
    const auto space = MakeCollider<BoxCollider>("space", {0, 0, 3}, true);
    space->object->layer = Layers::Named("Spaces");
    const auto witness = space->object->Add<Witness>();
    const auto ghost = MakeBall("ghost", {0, 0, 0});
    ghost->object->layer = Layers::Named("Ghosts");
    // It starts behind the ghost at the same speed, so the two don't meet. Its default layer does
    // meet the wall, which shows that the wall is solid for others.
    const auto solid = MakeBall("solid", {0.2f, 0, -2});
    for (const auto& body : {ghost, solid}) body->SetVelocity({0, 0, 4});
    game.RunSeconds(2);
    // Unhindered it comes to about 8 in 2 s, past the wall and the space that share z = 3.
    EXPECT_GT(ghost->Position().z, 5);
    EXPECT_LT(solid->Position().z, 3);
    EXPECT_EQ(std::count(witness->heard.begin(), witness->heard.end(), "in ghost"), 0);
}
