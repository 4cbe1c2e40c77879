/*
 * Checks that the water's mirror picture is seen from the right place, has the right size and goes
 * away when switched off. A listener on the event that comes before each reflection compares the
 * mirrored camera with the real one while both are set up. After the frames have run, the test
 * looks at the finished texture.
 */
#include "sea/planar_reflections.h"

#include "engine/cameras/camera.h"
#include "engine/render/material.h"
#include "engine/render/quality.h"
#include "support/test_game.h"
#include "types.h"

using namespace murkwell;

TEST(PlanarReflections, ShowWhatLiesBehindTheWaterAsAMirror) {
    AddGameTypes();
    TestEngine engine;
    Scenes::Make("sea");
    const auto eye = SceneObject::Make("Camera");
    // The camera is off centre, tilted and turned, so that an error in any one axis would shift
    // the compared point.
    eye->transform->SetPosition({3, 6, -20});
    eye->transform->SetEulerAngles({12, 20, 0});
    const auto camera = eye->Add<Camera>();
    const auto water = SceneObject::Make("Water");
    // The surface lies at height 1, not 0, so the mirroring has to take the water's own height
    // into account: 5 becomes 1 - 4 = -3.
    water->transform->SetPosition({0, 1, 0});
    const auto mirror = water->Add<PlanarReflections>();
    mirror->reflectionTarget = water;
    mirror->renderScale = 0.5f;
    Quality::renderScale = 0.75f;
    int begun = 0;
    PlanarReflections::BeginPlanarReflections.Add(mirror.Get(), [&](Ref<Camera> mirrored) {
        ++begun;
        // What stands four metres above the water is seen as if it stood four metres below.
        const Vector3 inMirror = mirrored->WorldToViewport({2, 5, 10});
        const Vector3 expected = camera->WorldToViewport({2, -3, 10});
        EXPECT_NEAR(inMirror.x, expected.x, 0.001f);
        EXPECT_NEAR(inMirror.y, expected.y, 0.001f);
    });
    engine.RunFrames(2);
    // One reflection for each frame with the one camera.
    EXPECT_EQ(begun, 2);
    const auto picture = GlobalShaderValues().GetTexture("_PlanarReflectionTexture");
    // Both scales count: 0.5 times 0.75 is 0.375, which makes 480 by 270 out of 1280 by 720.
    EXPECT_EQ(IntVector2(picture->width, picture->height), IntVector2(480, 270));

    // Once disabled, it draws no more and also withdraws the global texture, so the water isn't
    // left with an old picture.
    mirror->SetEnabled(false);
    engine.RunFrames(1);
    EXPECT_EQ(begun, 2);
    EXPECT_FALSE(GlobalShaderValues().GetTexture("_PlanarReflectionTexture"));
}
