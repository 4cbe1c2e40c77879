/*
 * Two ways of saving work on distant things are checked here: culling, which switches between a
 * thing, its replacer and nothing, and the generator that builds such a replacer from many meshes.
 * The culling tests put things in front of a camera, call Load() so that the brain takes them
 * over, and then turn the camera, with a frame after each change. What is put down after Load()
 * has to be handed to the brain by the test.
 */
#include "places/culling_brain.h"

#include "engine/cameras/camera.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/navigation/navigation_surface.h"
#include "engine/physics/collider.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/shapes.h"
#include "places/mesh_generator.h"
#include "start/game_scene_initializer.h"
#include "support/harbour.h"

using namespace murkwell;

namespace {

// Looks ahead along z from the world's middle. A game with things of 1 metre at several distances has just loaded.
class CullingLookout : public Harbour {
public:
    Ref<Camera> camera;
    Ref<CullingBrain> brain;

    CullingLookout() {
        const auto eye = SceneObject::Make("Eye");
        eye->tag = "MainCamera";
        camera = eye->Add<Camera>();
        const auto scene = SceneObject::Make("Scene")->Add<GameSceneInitializer>();
        // No real scene is loaded, so the flags are set by hand before Load() announces the game.
        scene->IsPlayerLoaded = scene->ArePOIsLoaded = scene->IsTeleportAnchorLoaded = true;
        brain = SceneObject::Make("Brain")->Add<CullingBrain>();
        // All groups get the same two distances, so it does not matter which one a thing belongs
        // to.
        for (const auto type : {CullingGroupType::STATIC_LONG_RANGE, CullingGroupType::STATIC_SHORT_RANGE})
            brain->boundingDistances[type] = {100, 300};
        brain->boundingDistances[CullingGroupType::DYNAMIC] = {100, 300};
    }

    Ref<Cullable> Put(const std::string& name, float x, float z) {
        const auto cullable = SceneObject::Make(name)->Add<Cullable>();
        cullable->transform->SetPosition({x, 0, z});
        cullable->sphereRadius = 1;
        // The replacer is an object of its own and not a child, so it can be seen while the thing
        // itself is switched off.
        cullable->replacerObject = SceneObject::Make(name + " From Afar");
        return cullable;
    }
    // To be called once the things are in place. The frame gives the brain time to act on the
    // event.
    void Load() {
        ApplicationEvents::Instance->TriggerGameLoaded();
        engine.RunFrames(1);
    }
    void TurnTo(float degrees) {
        camera->transform->SetEulerAngles({0, degrees, 0});
        engine.RunFrames(1);
    }
};

// Both objects start switched on, so "both" means that nothing has switched the pair yet.
std::string ShownOf(const Cullable& cullable) {
    if (cullable.object->IsActive()) return cullable.replacerObject->IsActive() ? "both" : "itself";
    return cullable.replacerObject->IsActive() ? "replacer" : "nothing";
}

} // namespace

TEST(Culling, ShowsThingsByDistanceAndView) {
    struct Case {
        float distance;
        const char* inView;
        const char* behind;
    };
    // Up to 100 the thing stays on even behind the camera, as a turn at 50 shows. Between 100 and
    // 300 it is on while in view, and beyond 300 the replacer takes its place there. Behind the
    // camera both are off from 100 onwards.
    for (const auto& [distance, inView, behind] :
         {Case{50, "itself", "itself"}, Case{200, "itself", "nothing"}, Case{400, "replacer", "nothing"}}) {
        CullingLookout lookout;
        const auto thing = lookout.Put("Thing", 0, distance);
        lookout.Load();
        EXPECT_EQ(ShownOf(*thing), inView) << distance;
        lookout.TurnTo(180);
        EXPECT_EQ(ShownOf(*thing), behind) << distance;
        lookout.TurnTo(0);
        EXPECT_EQ(ShownOf(*thing), inView) << distance;
    }
}

TEST(Culling, KeepsUpWithWhatComesAndGoes) {
    CullingLookout lookout;
    const auto first = lookout.Put("First", 0, 400);
    const auto second = lookout.Put("Second", 0, 400);
    lookout.Load();
    const auto pot = lookout.Put("Pot", 0, 400);
    lookout.engine.RunFrames(1);
    EXPECT_EQ(ShownOf(*pot), "both");
    lookout.brain->AddCullable(pot);
    lookout.brain->RemoveCullable(first);
    // The object goes without being taken out of the brain first, and the next frame has to cope
    // with that.
    DestroyNow(second->object);
    lookout.TurnTo(180);
    EXPECT_EQ(ShownOf(*pot), "nothing");
    EXPECT_EQ(ShownOf(*first), "replacer"); // nobody switches it any more
}

TEST(Culling, LeavesFarLandsInTheWayOfCreatures) {
    CullingLookout lookout;
    const auto water = SceneObject::Make("Water")->Add<NavigationSurface>();
    water->size = {1000, 1000};
    water->cellSize = 2;
    const auto land = lookout.Put("Land", 0, 400);
    land->object->Add<BoxCollider>()->size = {60, 20, 60};
    lookout.Load();
    // At 400 the land has been replaced and switched off. Without this check the path below could
    // bend around land that is still there.
    ASSERT_FALSE(land->object->IsActive());
    // The land reaches from 370 to 430 along z, right across the straight way. A free way would
    // have two corners, start and end, so more of them mean a detour.
    EXPECT_GT(Navigation::FindPath({0, 0, 340}, {0, 0, 460}).corners.size(), 2u);
}

namespace {

// Its faces look where the last of their corners says.
void ExpectOutsideOut(const Mesh& mesh) {
    // The cross product of two edges gives the side a triangle faces by the order of its corners.
    // It has to agree with the stored normal, or the face would be seen from the wrong side.
    for (std::size_t at = 0; at + 2 < mesh.indices.size(); at += 3) {
        const auto corner = [&](std::size_t index) { return mesh.vertices[mesh.indices[at + index]]; };
        const Vector3 face =
            glm::cross(corner(1).position - corner(0).position, corner(2).position - corner(0).position);
        EXPECT_GT(glm::dot(face, corner(2).normal), 0) << at;
    }
}

} // namespace

TEST(MeshGenerator, PutsAllThatIsMarkedIntoOneMesh) {
    Harbour harbour;
    const auto land = SceneObject::Make("Land");
    land->transform->SetPosition({100, 0, 0});
    const auto put = [&](const char* name, const Vector3& place, const char* material) {
        const auto thing = SceneObject::Make(name, land);
        thing->transform->SetLocalPosition(place);
        const auto renderer = thing->Add<MeshRenderer>();
        renderer->SetMesh(Assets::Get<Mesh>("shapes/box"));
        // The name is part of the address, so Hill and Wood have two Material objects, although
        // both addresses end in "grass". They are still expected to share one part of the mesh.
        const std::string address = std::string(name) + "/" + material;
        Assets::Add(address, std::make_unique<Material>());
        renderer->materials = {Assets::Get<Material>(address)};
        return thing;
    };
    put("Hill", {0, 0, 0}, "grass")->Add<GeneratedMeshComponent>();
    put("House", {10, 0, 0}, "paint")->Add<GeneratedMeshComponent>();
    put("Wood", {-10, 0, 0}, "grass")->Add<GeneratedMeshComponent>();
    // Without the component the pebble is not marked, and it must not widen the bounds to 50.5.
    put("Pebble", {50, 0, 0}, "paint");
    const auto generator = land->Add<MeshGenerator>();
    generator->Generate();

    const auto replacer = generator->replacerObject;
    const Mesh& mesh = *replacer->Get<MeshRenderer>()->GetMesh();
    EXPECT_EQ(replacer->name, "Land_replacer");
    EXPECT_EQ(replacer->transform->Position(), Vector3(100, 0, 0));
    ASSERT_EQ(mesh.parts.size(), 2u); // one a material
    // Grass covers two boxes and paint one.
    EXPECT_EQ(mesh.parts[0].indexCount, 2 * mesh.parts[1].indexCount);
    // The bounds are relative to the land, not to the world: boxes of half width 0.5 at -10 and
    // 10, with the land's 100 left out.
    EXPECT_EQ(mesh.bounds, Bounds::Between({-10.5f, -0.5f, -0.5f}, {10.5f, 0.5f, 0.5f}));
    EXPECT_GT(land->Get<Cullable>()->sphereRadius, 10.5f);
    ExpectOutsideOut(mesh);

    // A negative scale mirrors the house and turns the order of its corners round, so the
    // generator has to turn it back.
    land->FindChild("House")->transform->SetLocalScale({-1, 1, 1});
    // Generating again refills the same replacer, so the pointer taken above still leads to the
    // new mesh.
    generator->Generate();
    ExpectOutsideOut(*replacer->Get<MeshRenderer>()->GetMesh());

    generator->Generate();
    EXPECT_EQ(generator->replacerObject, replacer);
}
