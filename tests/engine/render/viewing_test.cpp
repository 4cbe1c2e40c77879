/*
 * Runs a small scene with one camera and checks what depends on where it looks: the events that
 * tell renderers they came into or left sight, and the choice among levels of detail. Changes take
 * effect as frames run, so each step alters the scene, runs frames and then compares. Volumes are
 * asked directly, without a frame, how strong their effects are at a place.
 */
#include "engine/render/viewing.h"
#include "engine/cameras/camera.h"
#include "engine/physics/collider.h"
#include "engine/render/detail_levels.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/shapes.h"
#include "engine/render/volume.h"
#include "support/test_game.h"

using namespace engine;

namespace {

struct Stage : TestEngine {
    // One mesh serves every box; the renderers refer to it by its address.
    ShapeMesh mesh{{Shape{}}};
    Ref<Camera> camera;

    Stage() {
        // Objects are made into a scene, so it has to be there before the camera.
        Scenes::Make("test");
        camera = SceneObject::Make("Camera")->Add<Camera>();
    }
    Ref<MeshRenderer> Add(const Vector3& place) {
        auto renderer = SceneObject::Make("Box")->Add<MeshRenderer>();
        renderer->SetMesh(Asset<Mesh>(&mesh));
        renderer->transform->SetPosition(place);
        return renderer;
    }
};

} // namespace

TEST(Viewing, TellsWhenCamerasBeginAndLoseSightAlsoWithoutAScreen) {
    Stage stage;
    const auto box = stage.Add({0, 0, 10});
    std::string told;
    box->visibilityChanged.Add(box.Get(), [&](bool isVisible) { told += isVisible ? "seen " : "lost "; });
    // Returns what was told during two frames and empties the text, so each expectation sees only
    // its own step.
    const auto hear = [&] {
        stage.RunFrames(2);
        return std::exchange(told, "");
    };
    EXPECT_EQ(hear(), "seen ");
    // The camera stands unmoved at the origin and looks along positive z, so this puts the box
    // behind it.
    box->transform->SetPosition({0, 0, -10});
    EXPECT_EQ(hear(), "lost ");
    EXPECT_FALSE(box->IsVisible());
    box->transform->SetPosition({0, 0, 10});
    EXPECT_EQ(hear(), "seen ");
    stage.camera->cullingMask.Remove(0);
    EXPECT_EQ(hear(), "lost ");
    stage.camera->cullingMask.Add(0);
    EXPECT_EQ(hear(), "seen ");
    // Both switches fall between two frames, so the box is as visible as before when sight is next
    // judged and nothing is told.
    box->object->SetActive(false);
    box->object->SetActive(true);
    EXPECT_EQ(hear(), "");
    EXPECT_TRUE(box->IsVisible());
    box->object->SetActive(false);
    EXPECT_EQ(hear(), "lost ");
}

TEST(DetailLevels, ShowOneFormByTheSizeOnTheScreen) {
    Stage stage;
    const auto fine = stage.Add({0, 0, 10}), coarse = stage.Add({0, 0, 10});
    const auto group = fine->object->Add<DetailLevels>();
    group->size = 2;
    // Levels run from fine to coarse, each with the least height on the screen at which it shows.
    // A size of 2 at distances 5, 50 and 500 gives ratios of 0.4, 0.04 and 0.004 before the
    // camera's angle comes in, so the last is below both limits.
    group->levels = {{.screenHeight = 0.1f, .renderers = {fine}}, {.screenHeight = 0.01f, .renderers = {coarse}}};
    for (const auto& [distance, shown] : {std::pair{5, "fine"}, {50, "coarse"}, {500, ""}, {5, "fine"}}) {
        fine->transform->SetPosition({0, 0, distance});
        // Both forms move together, as the group measures only from the object it sits on.
        coarse->transform->SetPosition({0, 0, distance});
        stage.RunFrames(1);
        EXPECT_EQ(std::string(fine->IsVisible() ? "fine" : "") + (coarse->IsVisible() ? "coarse" : ""), shown);
    }
}

TEST(Volume, FadesWithTheDistanceToItsCollider) {
    Stage stage;
    VolumeProfile near, everywhere;
    near.effects = {{.kind = EffectKind::TINT, .intensity = 1, .colour = {1, 0, 0, 1}}};
    everywhere.effects = {{.kind = EffectKind::VIGNETTE, .intensity = 0.4f, .colour = {}}};
    const auto box = SceneObject::Make("Volume")->Add<BoxCollider>();
    box->isTrigger = true;
    box->size = {2, 2, 2};
    const auto volume = box->object->Add<Volume>();
    volume->profile = Asset<VolumeProfile>(&near);
    volume->blendDistance = 10;
    const auto global = SceneObject::Make("Global")->Add<Volume>();
    global->profile = Asset<VolumeProfile>(&everywhere);
    global->isGlobal = true;

    const auto intensity = [](float x, EffectKind kind) {
        // The blended effects are indexed by their kind.
        return Volume::Blend({x, 0, 0})[static_cast<std::size_t>(kind)].intensity;
    };
    // The box reaches to x = 1. At 6 the distance is 5 of the 10 to blend over, which leaves half;
    // at 11.5 it is 10.5 and nothing is left.
    for (const auto& [x, expected] : {std::pair{0.5f, 1.0f}, {6.0f, 0.5f}, {11.5f, 0.0f}}) {
        EXPECT_NEAR(intensity(x, EffectKind::TINT), expected, 0.01f) << x;
        EXPECT_FLOAT_EQ(intensity(x, EffectKind::VIGNETTE), 0.4f);
    }
    near.Find(EffectKind::TINT)->isActive = false;
    // The place is inside the box, so only the switched-off effect can explain the zero.
    EXPECT_EQ(intensity(0.5f, EffectKind::TINT), 0);
    EXPECT_EQ(near.Find(EffectKind::BLOOM), nullptr);
}
