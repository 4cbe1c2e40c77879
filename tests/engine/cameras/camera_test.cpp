/*
 * Checks how a camera maps between world and screen, and how a culling group reports spheres that
 * come into view or change their distance band. CameraScene gives both tests an engine with a
 * single main camera at the origin, looking along z. Reports of the group arrive while a frame
 * runs, not when the spheres are set.
 */
#include "engine/cameras/camera.h"

#include "engine/cameras/culling_group.h"
#include "engine/objects/shared.h"
#include "support/test_game.h"

using namespace engine;

namespace {

struct CameraScene : TestEngine {
    Ref<Camera> camera;

    CameraScene() {
        Scenes::Make("test");
        camera = SceneObject::Make("Camera")->Add<Camera>();
        camera->object->tag = "MainCamera";
    }
};

void ExpectNear(const Vector3& a, const Vector3& b) { EXPECT_LT(glm::distance(a, b), 0.01f) << a.x << ' ' << a.y; }

} // namespace

TEST(Camera, FindsPlacesOnTheScreenAndBack) {
    CameraScene scene;
    Camera& camera = *scene.camera;
    EXPECT_EQ(Camera::Main(), scene.camera);
    camera.transform->SetPosition({10, 2, 5});
    camera.transform->SetEulerAngles({0, 90, 0});
    for (const bool isOrthographic : {false, true}) {
        camera.isOrthographic = isOrthographic;
        // The point lies straight ahead, so it lands in the middle of 1280 x 720, and the third
        // number is its depth: 14 - 10 = 4.
        ExpectNear(camera.WorldToScreen({14, 2, 5}), {640, 360, 4});
        const Vector3 aside = camera.WorldToScreen({14, 3, 4}); // looking along x, lower z lies to the right
        EXPECT_GT(aside.x, 641);
        EXPECT_GT(aside.y, 361);
        ExpectNear(camera.ScreenToWorld(aside), {14, 3, 4});
    }
    EXPECT_LT(camera.WorldToScreen({0, 2, 5}).z, 0);
}

TEST(CullingGroup, TellsOnlyOfChangesAndOfNewSpheresOnce) {
    CameraScene scene;
    const auto group = MakeShared<CullingGroup>();
    std::string told;
    group->camera = scene.camera;
    group->limits = {100, 300};
    group->changed.Add(group.Get(), [&](const SphereState& state) {
        told += std::to_string(state.index) + (state.isVisible ? "seen" : "unseen") + std::to_string(state.band) + " ";
    });
    // Runs one frame and empties the text, so that each call returns just that frame's reports.
    const auto hear = [&] {
        scene.RunFrames(1);
        return std::exchange(told, "");
    };
    // The limits of 100 and 300 make three bands. Distances of 50, 50 and 400 fall into bands 0, 0
    // and 2, and the second sphere is behind the camera.
    group->SetSpheres({{{0, 0, 50}, 1}, {{0, 0, -50}, 1}, {{0, 0, 400}, 1}});
    EXPECT_EQ(told, "");
    EXPECT_EQ(hear(), "0seen0 1unseen0 2seen2 ");
    EXPECT_EQ(hear(), "");
    scene.camera->transform->SetPosition({0, 0, 150});
    // The first sphere is now behind the camera, while the others change band at distances of 200
    // and 250.
    EXPECT_EQ(hear(), "0unseen0 1unseen1 2seen1 ");
    group->SetSpheres({{{0, 0, 200}, 1}});
    EXPECT_EQ(hear(), "0seen0 ");
    group->Dispose();
    scene.camera->transform->SetPosition({0, 0, 1000});
    EXPECT_EQ(hear(), "");
}
