/*
 * Strews copies of a box-shaped prefab over flat ground and checks where they come to lie. The
 * fixture sets up the ground, an outline above it and a scatter on that outline; a test changes
 * the settings, calls Strew and examines the positions it returns. Strew seeds chance anew on each
 * call, so results can be compared between calls. The last two tests leave that scatter alone and
 * use the fixture's engine and template for tree planting and for a bundle of prefabs.
 */
#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/math/random.h"
#include "engine/math/rotations.h"
#include "engine/objects/lifecycle.h"
#include "engine/objects/transform.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/shapes.h"
#include "places/scatter/bundled_prefab_spawner.h"
#include "places/scatter/object_scatter.h"
#include "places/scatter/place_trees.h"
#include "places/scatter/poisson_disc_sampling.h"
#include "places/scatter/types.h"
#include "support/test_game.h"

using namespace murkwell;

namespace {

// A garden of 40 × 40 metres on flat ground, 10 metres below its scatter.
struct Garden : testing::Test {
    // Members are built in the order they stand here, so the scatter's types are registered before
    // the engine starts.
    struct ScatterTypes {
        ScatterTypes() { AddScatterTypes(); }
    } types;
    TestEngine engine;
    Ref<ObjectScatter> scatter;

    Garden() {
        // The flag is static and outlives a test, so the destructor has to put it back. Without it
        // Refresh strews nothing.
        ObjectScatter::isEditing = true;
        Scenes::Make("garden");
        AddTemplate("stone");
        // The box is 2 high around y = 0, so its top is at 1, the height at which the tests expect
        // things to lie.
        AddGround({0, 0, 0}, {60, 2, 60}, 0);
        scatter = AddPath({0, 10, 0}, 20)->object->Add<ObjectScatter>();
        scatter->prefabs = {{Assets::Get<ObjectTemplate>("stone")}};
        scatter->projection = ProjectionMode::COLLIDERS;
        scatter->radius = 3;
    }
    ~Garden() override { ObjectScatter::isEditing = false; }

    static void AddTemplate(const std::string& address) {
        auto prototype = Lifecycle::MakePrototype(address, TypeInfoOf<Transform>());
        auto& renderer = static_cast<MeshRenderer&>(Lifecycle::AddComponent(*prototype, TypeInfoOf<MeshRenderer>()));
        renderer.SetMesh(Assets::Get<Mesh>("shapes/box"));
        Assets::Add(address, std::make_unique<ObjectTemplate>(std::move(prototype)));
    }
    static Ref<BoxCollider> AddGround(const Vector3& place, const Vector3& size, int layer) {
        const auto ground = SceneObject::Make("Ground")->Add<BoxCollider>();
        ground->size = size;
        ground->object->layer = layer;
        ground->transform->SetPosition(place);
        return ground;
    }
    // The corners are relative to the path's own place: a reach of 20 gives a square of 40 by 40
    // around it.
    static Ref<ObjectScatterPath> AddPath(const Vector3& place, float reach) {
        const auto path = SceneObject::Make("Path")->Add<ObjectScatterPath>();
        path->transform->SetPosition(place);
        path->object->Add<DollyTrack>()->points = {
            {-reach, 0, -reach}, {reach, 0, -reach}, {reach, 0, reach}, {-reach, 0, reach}};
        return path;
    }

    // A frame runs first, so that the engine has taken up what a test just added or moved. The
    // fixed seed makes two calls with the same settings give the same places.
    std::vector<Vector3> Strew() {
        engine.RunFrames(1);
        Random::Seed(7);
        scatter->Refresh(true);
        return Places();
    }
    // Things in the cache may be inactive and don't count as strewn, so the result can be shorter
    // than instancesCache.
    std::vector<Vector3> Places() {
        std::vector<Vector3> places;
        for (const PlacedPrefab& placed : scatter->instancesCache) {
            if (placed.item->object->IsActive()) places.push_back(placed.item->Position());
        }
        return places;
    }
};

} // namespace

TEST_F(Garden, PointsKeepTheirDistance) {
    for (const float radius : {0.5f, 1.0f, 1.7f}) {
        const auto found = PoissonDiscSampling::GeneratePoints(radius, {4, 9}, 30);
        // At least half a point is wanted for each square of radius by radius: more than 72 on the
        // area of 36 for radius 0.5, more than 18 for radius 1.
        EXPECT_GT(found.points.size(), 36 / (radius * radius) / 2);
        for (const Vector2& point : found.points) {
            EXPECT_TRUE((Rect{0, 0, 4, 9}.Contains(point)));
            const auto isClose = [&](const Vector2& other) { return glm::distance(point, other) < radius; };
            EXPECT_EQ(std::ranges::count_if(found.points, isClose), 1) << "only itself";
        }
        // A grid cell is radius / √2 wide, so its diagonal is the radius and two points can't
        // share it. With radius 1, x = 2 falls into column 2, as 2 * 1.414 is 2.83. New points
        // must lie in cells that the first run left at 0.
        for (const Vector2& point : PoissonDiscSampling::RegeneratePoints(radius, {4, 9}, found.gridPointsData, 30)) {
            EXPECT_EQ(found.grid[static_cast<int>(point.x / radius * std::sqrt(2.0f))]
                                [static_cast<int>(point.y / radius * std::sqrt(2.0f))],
                      0);
        }
    }
    EXPECT_TRUE(PoissonDiscSampling::GeneratePoints(1, {4, 4}, 0).points.empty());
    EXPECT_TRUE(PoissonDiscSampling::GeneratePoints(0, {4, 4}, 30).points.empty());
}

TEST_F(Garden, ThingsLieOnTheGroundWithinTheOutline) {
    for (const SpreadMode spread : {SpreadMode::RANDOM, SpreadMode::EVEN, SpreadMode::POISSON_DISC_SAMPLING}) {
        scatter->spread = spread;
        scatter->intensity = 60;
        scatter->xMargin = scatter->yMargin = 6;
        const auto places = Strew();
        EXPECT_GT(places.size(), 30u);
        for (const Vector3& place : places) {
            EXPECT_NEAR(place.y, 1, 0.05f);
            EXPECT_TRUE(ObjectScatterHelper::ContainsPoint(scatter->path->computedPoints, {place.x, place.z}));
        }
        EXPECT_EQ(Strew(), places) << "the same seed";
    }
}

TEST_F(Garden, ThingsKeepOutOfPathsWaterAndSteepPlaces) {
    const int water = 4;
    // The water reaches from x = -30 to -10 and its top is at 2, above the ground's 1, so a look
    // from above meets the water first.
    AddGround({-20, 1, 0}, {20, 2, 60}, water);
    // A turn of 40 degrees is over the limit of 30 set below, so nothing may lie on this block.
    AddGround({20, 0, 0}, {20, 10, 60}, 0)->transform->SetEulerAngles({0, 0, 40});
    scatter->avoidMask.Add(water);
    scatter->useSlope = true;
    scatter->slope = 30;
    const auto pond = AddPath({0, 0, 10}, 4);
    scatter->modifierPaths = {pond};
    const auto isFree = [](const Vector3& place) { return place.x > -10 && place.y < 1.1f; };
    for (const auto distribution :
         {DistributionMode::INSIDE, DistributionMode::ALONGSIDE, DistributionMode::AROUND_POINTS}) {
        pond->distribution = distribution;
        pond->width = 3;
        const auto places = Strew();
        EXPECT_GT(places.size(), 10u);
        EXPECT_TRUE(std::ranges::all_of(places, isFree));
        const auto isInPond = [&](const Vector3& place) { return pond->Excludes(place); };
        EXPECT_TRUE(std::ranges::none_of(places, isInPond));
    }
}

TEST_F(Garden, ThingsAreUsedAgainUntilTheirNumberOrSpreadChanges) {
    scatter->spread = SpreadMode::EVEN;
    scatter->xMargin = scatter->yMargin = 5;
    Strew();
    // The reference turns false once its object is destroyed, which tells reuse from replacement
    // below.
    const auto first = scatter->instancesCache.front().item;
    const std::size_t count = scatter->instancesCache.size();
    scatter->transform->SetPosition({3, 10, 0});
    scatter->yMargin = 10;
    scatter->Refresh(false);
    EXPECT_TRUE(first);
    EXPECT_LT(scatter->instancesCache.size(), count);
    // A change of intensity throws the old things away, even though Refresh gets false here as it
    // did before.
    scatter->intensity = 21;
    scatter->Refresh(false);
    EXPECT_FALSE(first);
    ObjectScatter::isEditing = false;
    scatter->Refresh(true);
    EXPECT_TRUE(Places().empty()) << "the game strews nothing";
}

TEST_F(Garden, ThingsInARowLookAlongIt) {
    // The scatter sits on the same object as its path, so this turns the garden's outline into a
    // short row along x.
    const auto path = scatter->object->Get<ObjectScatterPath>();
    path->distribution = DistributionMode::ALONGSIDE;
    path->Spline()->points = {{0, 0, 0}, {1.2f, 0, 0}};
    scatter->spread = SpreadMode::EVEN;
    EXPECT_EQ(Strew().size(), 2u) << "at 0 and 0.5; 0.95 is the end";
    EXPECT_GT(scatter->instancesCache.front().item->Forward().x, 0.99f);
}

TEST_F(Garden, MergedThingsLookAsBefore) {
    scatter->bakeToMesh = true;
    scatter->randomScale = {{-2, -2, -2}, {-1, -1, -1}}; // mirrored
    const auto places = Strew();
    ASSERT_EQ(scatter->bakedInstances.size(), 1u);
    const auto merged = scatter->bakedInstances.front().meshRenderer;
    const Mesh& mesh = *merged->GetMesh();
    EXPECT_EQ(mesh.indices.size(), places.size() * Assets::Get<Mesh>("shapes/box")->indices.size());
    for (std::size_t face = 0; face < mesh.indices.size(); face += 3) {
        // Three negative scales carry a corner to the opposite side of its box, so its normal has
        // to turn round with it. A normal left as it was would point inwards and make the product
        // below negative.
        const MeshVertex& corner = mesh.vertices[mesh.indices[face + 2]];
        const Vector3 place = merged->transform->ToWorld(corner.position);
        // The nearest place is taken for the middle of the box that the corner belongs to.
        const auto nearest =
            std::ranges::min(places, {}, [&](const Vector3& one) { return glm::distance(one, place); });
        EXPECT_GT(glm::dot(corner.normal, place - nearest), 0) << "faces look outwards";
    }
    scatter->bakeToMesh = false;
    Strew();
    EXPECT_FALSE(merged);
}

TEST_F(Garden, TreesStandWhereLandIsHighAndFlat) {
    const auto island = AddGround({0, -200, 0}, {30, 10, 30}, 0);
    island->object->Add<MeshRenderer>()->SetMesh(Assets::Get<Mesh>("shapes/box"));
    const auto woods = island->object->Add<PlaceTrees>();
    woods->trees = {Assets::Get<ObjectTemplate>("stone")};
    woods->NumberOfTries = 50;
    woods->noiseScale = 5;
    struct Case {
        const char* name;
        float height, turn;
        bool hasTrees;
    };
    // The second case is the good one; the others differ from it in height alone or in turn alone.
    for (const Case& one : {Case{"sunk", -200, 0, false}, {"high", 50, 0, true}, {"steep", 50, 40, false}}) {
        island->transform->SetPosition({0, one.height, 0});
        island->transform->SetEulerAngles({0, 0, one.turn});
        engine.RunFrames(1);
        EXPECT_EQ(!woods->DoPlace().empty(), one.hasTrees) << one.name;
    }
}

TEST_F(Garden, ABundlePutsItsThingsWhereItSays) {
    auto bundle = std::make_unique<BundledPrefabData>();
    bundle->prefabData = {{{"stone"}, {1, 2, 3}, FromEuler({0, 90, 0})}, {{"missing"}}, {{"stone"}, {4, 5, 6}}};
    Assets::Add("bundle", std::move(bundle));
    const auto holder = SceneObject::Make("Holder");
    // Inactive until the reference is set, so that the spawner doesn't start with an empty one.
    holder->SetActive(false);
    holder->Add<BundledPrefabSpawner>()->bundledPrefabDataReference = {"bundle"};
    holder->SetActive(true);
    engine.RunFrames(4);
    std::vector<Vector3> places;
    for (const auto& shown : Scenes::FindAll<MeshRenderer>()) places.push_back(shown->Position());
    EXPECT_THAT(places, testing::ElementsAre(Vector3(1, 2, 3), Vector3(4, 5, 6)));
    // The unknown address costs one error, and the entries before and after it are still placed.
    EXPECT_THAT(engine.TakeErrors(), testing::ElementsAre(testing::HasSubstr("missing")));
}
