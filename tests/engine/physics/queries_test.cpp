/*
 * Checks rays, overlaps and the shapes of colliders. The queries fill a list that the caller
 * passes in, replacing what it held, so the tests use one list again and again. Many of them ask
 * without running a frame, because colliders that were just made or changed have to be found at
 * once.
 */
#include <glm/geometric.hpp>

#include "engine/physics/mesh_collider.h"
#include "physics_fixture.h"

using namespace engine;
using testing::ElementsAre;

class QueriesTest : public PhysicsTest {
protected:
    static std::vector<std::string> NamesOf(const std::vector<RayHit>& hits) {
        std::vector<std::string> names;
        for (const auto& hit : hits) names.push_back(hit.collider->Name());
        return names;
    }
};

TEST_F(QueriesTest, RaysHitTheNearestFirst) {
    // Made out of order, so that the expected order can only come from the distance. The one at 20
    // is a trigger, and the one at 10 has a layer of its own.
    for (const float z : {30.0f, 10.0f, 20.0f}) {
        MakeCollider<BoxCollider>(std::to_string(static_cast<int>(z)), {0, 0, z}, z == 20.0f)->object->layer =
            Layers::Named(z == 10 ? "Near" : "Far");
    }
    std::vector<RayHit> hits;
    // The direction is 5 long, but distances still count in units of the world: 10 less half a box
    // is 9.5.
    Physics::CastAll({.direction = {0, 0, 5}}, hits);
    EXPECT_THAT(NamesOf(hits), ElementsAre("10", "20", "30"));
    EXPECT_NEAR(hits[0].distance, 9.5, 1e-3);
    EXPECT_NEAR(hits[0].normal.z, -1, 1e-3);
    Physics::CastAll({}, hits, 1);
    EXPECT_THAT(NamesOf(hits), ElementsAre("10"));
    // Ends at 25, before the face of the last box at 29.5.
    Physics::CastAll({.length = 25}, hits);
    EXPECT_THAT(NamesOf(hits), ElementsAre("10", "20"));
    // The layer leaves out the box at 10, and the flag leaves out the trigger at 20.
    Physics::CastAll({.layers = LayerMask::Of("Far"), .hitsTriggers = false}, hits);
    EXPECT_THAT(NamesOf(hits), ElementsAre("30"));
    EXPECT_FALSE(Physics::Cast({.direction = {0, 1, 0}}));
}

TEST_F(QueriesTest, LongRaysAreExactAndLeaveOutWhereTheyStart) {
    MakeFloor();
    MakeCollider<SphereCollider>("start", {3, 9999, 0}, true);
    // It begins inside the trigger called start, which must not count as a hit. Over almost 10000
    // units the result may be off by 0.002 only.
    const auto hit = Physics::Cast({.origin = {3, 9999, 0}, .direction = {0, -1, 0}, .length = 99999});
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider->Name(), "floor");
    EXPECT_NEAR(hit->point.y, 0, 0.002);
}

TEST_F(QueriesTest, OverlapsComeInTheOrderOfSwitchingOn) {
    const auto first = MakeCollider<BoxCollider>("first", {2, 0, 0});
    MakeCollider<SphereCollider>("second", {0, 0, 0}, true);
    MakeCollider<CapsuleCollider>("third", {0, 2, 0});
    // Its nearest corner is at (1.7, 1.7), about 2.4 from the origin. It lies within the square
    // around the sphere but not within the sphere, so a test of bounds alone would wrongly find
    // it.
    MakeCollider<BoxCollider>("beside", {2.2f, 2.2f, 0});
    std::vector<Ref<Collider>> found;
    const auto names = [&] {
        std::vector<std::string> all;
        for (const auto& collider : found) all.push_back(collider->Name());
        return all;
    };
    Physics::OverlapSphere({0, 0, 0}, 2, LayerMask(LayerMask::all), found);
    EXPECT_THAT(names(), ElementsAre("first", "second", "third"));
    first->SetEnabled(false);
    Physics::OverlapSphere({0, 0, 0}, 2, LayerMask(LayerMask::all), found, false);
    EXPECT_THAT(names(), ElementsAre("third"));
    // Switched on again it counts as the newest and goes to the end of the order.
    first->SetEnabled(true);
    Physics::OverlapSphere({0, 0, 0}, 2, LayerMask(LayerMask::all), found);
    EXPECT_THAT(names(), ElementsAre("second", "third", "first"));
}

TEST_F(QueriesTest, CollidersKnowTheirShape) {
    const auto box = MakeCollider<BoxCollider>("box", {10, 0, 0});
    box->size = {2, 4, 6};
    box->transform->SetLocalScale({2, 1, 1});
    // Size times scale is (4, 4, 6), and the extents are half of that. Around x = 10 the box
    // reaches from 8 to 12.
    EXPECT_NEAR(box->Bounds().extents.x, 2, 1e-4);
    EXPECT_TRUE(box->Bounds().Contains({11.9f, 1.9f, 2.9f}));
    EXPECT_TRUE(box->Contains({11.9f, 0, 0}));
    EXPECT_NEAR(glm::distance(box->ClosestPoint({20, 1, 0}), {12, 1, 0}), 0, 1e-3);
    // Switched off, the collider has no bounds that hold its centre, but questions about its shape
    // are still answered.
    box->SetEnabled(false);
    EXPECT_FALSE(box->Bounds().Contains({10, 0, 0}));
    EXPECT_TRUE(box->Contains({11.9f, 0, 0}));
    box->SetEnabled(true);
    box->size = {1, 1, 1};
    // The ray at height 1.5 would have hit the box when it was 4 high. Now its top is at 0.5, and
    // the query has to know that without a frame in between.
    EXPECT_FALSE(Physics::Cast({.origin = {10, 1.5f, -9}}));
}

TEST_F(QueriesTest, SizesCanChangeAllTheTime) {
    const auto sphere = MakeCollider<SphereCollider>("zone", {0, 0, 0}, true);
    const auto witness = sphere->object->Add<Witness>();
    MakeBall("ball", {5, 0, 0});
    for (int frame = 0; frame < 60; ++frame) {
        // Grows from 0 to 11.8 and reaches the ball on the way. A new size each frame must not
        // make the ball leave and enter again, and a radius of 0 has to be bearable.
        sphere->radius = 0.2f * static_cast<float>(frame);
        game.RunFrames(1);
    }
    EXPECT_THAT(witness->heard, ElementsAre("in ball"));
}

TEST_F(QueriesTest, MeshesAreSurfacesOrHulls) {
    // A valley: two slopes that meet in the middle.
    Mesh valley;
    for (const Vector3& corner : {Vector3(-4, 4, -9), Vector3(-4, 4, 9), Vector3(0, 0, -9), Vector3(0, 0, 9),
                                  Vector3(4, 4, -9), Vector3(4, 4, 9)}) {
        valley.vertices.push_back({.position = corner});
    }
    valley.indices = {0, 1, 2, 2, 1, 3, 2, 3, 4, 4, 3, 5};
    const auto collider = MakeAt("valley", {0, 0, 0})->Add<MeshCollider>();
    collider->mesh = Asset<Mesh>(&valley);
    const Ray down{.origin = {0.5f, 50, 0}, .direction = {0, -1, 0}};
    ASSERT_TRUE(Physics::Cast(down));
    // On both slopes the height equals the distance from the middle, so it is 0.5 at x = 0.5.
    EXPECT_NEAR(Physics::Cast(down)->point.y, 0.5, 0.01);
    const auto ball = MakeBall("ball", {1, 3, 0}, true);
    ball->drag = 0.5f;
    game.RunSeconds(8);
    EXPECT_NEAR(ball->Position().x, 0, 0.1);
    // A hull has no hollows, so it closes the valley with a flat top at 4. At x = 3 the bare
    // surface would be at 3.
    collider->isConvex = true;
    game.RunFrames(2);
    EXPECT_NEAR(Physics::Cast({.origin = {3, 50, 0}, .direction = {0, -1, 0}})->point.y, 4, 0.05);
}
