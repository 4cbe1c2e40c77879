/*
 * Checks how a transform converts between its parent's space and the world. The crate lies below a
 * deck that is moved, turned and scaled, so a mistake in any of the three, or in their order,
 * shows in the numbers.
 */
#include "engine/objects/transform.h"

#include "support/test_game.h"

using namespace engine;

namespace {

class TransformTest : public testing::Test {
protected:
    TestEngine engine;
    // Lies turned to the right, twice as large, at (10, 0, 0).
    Ref<Transform> deck = SceneObject::Make("deck")->transform;
    Ref<Transform> crate = SceneObject::Make("crate", deck->object)->transform;

    void SetUp() override {
        deck->SetPosition({10, 0, 0});
        deck->SetEulerAngles({0, 90, 0});
        deck->SetLocalScale({2, 2, 2});
    }
    static void ExpectNear(const Vector3& a, const Vector3& b) {
        EXPECT_LT(glm::distance(a, b), 1e-4f) << a.x << " " << a.y << " " << a.z;
    }
};

} // namespace

TEST_F(TransformTest, LiesInItsParentsSpace) {
    crate->SetLocalPosition({0, 1, 3});
    // Scaled by 2 the place is (0, 2, 6), the turn makes it (6, 2, 0), and deck's own place adds
    // 10 to x.
    ExpectNear(crate->Position(), {16, 2, 0});
    ExpectNear(crate->Forward(), right);
    ExpectNear(deck->ToLocal({16, 2, 0}), {0, 1, 3});
    crate->SetPosition({10, 0, 4});
    // Backwards: the offset (0, 0, 4) turns into (-4, 0, 0), and halved that is -2.
    ExpectNear(crate->LocalPosition(), {-2, 0, 0});
    deck->SetPosition({0, 0, 0});
    ExpectNear(crate->Position(), {0, 0, 4});
    crate->SetEulerAngles({0, 100, 0});
    ExpectNear(crate->LocalEulerAngles(), {0, 10, 0});
}

TEST_F(TransformTest, KeepsItsWorldOrItsLocalPlaceUnderAnotherParent) {
    crate->SetLocalPosition({0, 1, 3});
    crate->object->SetParent({});
    ExpectNear(crate->Position(), {16, 2, 0});
    ExpectNear(crate->EulerAngles(), {0, 90, 0});
    ExpectNear(crate->LocalScale(), {2, 2, 2});
    // With false the local values stay, so the old world place is now read in deck's space and the
    // scales multiply: 2 * 2 = 4.
    crate->object->SetParent(deck->object, false);
    ExpectNear(crate->LocalPosition(), {16, 2, 0});
    ExpectNear(crate->Scale(), {4, 4, 4});
}

TEST_F(TransformTest, LooksAtPoints) {
    crate->LookAt({10, 0, -5});
    ExpectNear(crate->Forward(), -forward);
}
