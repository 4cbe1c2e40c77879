/*
 * Holds the sea's drawn surface against the heights worked out on the processor, and looks for
 * gaps in it. The first test checks Sea::Height against a formula. The others use RedSky, whose
 * red background shows wherever no water, sky or object was drawn. They set the waves through the
 * global shader values, which Sea::Height reads as well.
 */
#include "engine/render/sea.h"

#include <cmath>

#include "engine/cameras/camera.h"
#include "engine/render/drawing.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/shapes.h"
#include "support/test_game.h"

using namespace engine;

TEST(Sea, AddsFourWavesOfTheirOwnLengthAndSpeed) {
    ShaderValues& global = GlobalShaderValues();
    global.SetFloat("_WaveSteepness", 0.2f);
    global.SetFloat("_WaveSpeed", 0.1f);
    global.SetVector("_WaveDirections", {0.5f, 0.5f, 0.5f, 0.5f});
    global.SetFloat("_GameTime", 3);
    // One wave along x at the game time 3 set above. Dividing the steepness by k makes longer
    // waves higher in proportion.
    const auto wave = [](double x, double steepness, double wavelength, double speed) {
        const double k = 2 * M_PI / wavelength;
        return steepness / k * std::sin(k * (x - 3 * speed * wavelength));
    };
    global.SetFloat("_WaveLength", 10);
    // The lengths are 1, 2, 4 and 6 times the one set. The steepness falls to three quarters and
    // then to half, and the speed by 0.01 from wave to wave.
    const double expected =
        wave(7, 0.2, 10, 0.1) + wave(7, 0.2, 20, 0.09) + wave(7, 0.15, 40, 0.08) + wave(7, 0.1, 60, 0.07);
    EXPECT_NEAR(Sea::Height({7, 5, 99}), expected, 1e-4);
    EXPECT_NEAR(Sea::Height({7, 5, 99}, 0.5f), expected / 2, 1e-4);

    // Too short waves are none.
    global.SetFloat("_WaveLength", 4);
    // The wave of 4 metres drops out while that of 8 still counts. With 1.3 below, even the
    // longest has just 7.8 metres and the sea is flat.
    EXPECT_NEAR(Sea::Height({7, 0, 0}), wave(7, 0.2, 8, 0.09) + wave(7, 0.15, 16, 0.08) + wave(7, 0.1, 24, 0.07), 1e-4);
    global.SetFloat("_WaveLength", 1.3f);
    EXPECT_EQ(Sea::Height({7, 0, 0}), 0);
}

namespace {

// A rough sea under a red sky.
struct RedSky : TestEngine {
    Material water;
    Ref<Camera> camera;

    RedSky() {
        Scenes::Make("test");
        GlobalShaderValues().SetFloat("_GameTime", 7);
        GlobalShaderValues().SetFloat("_WaveSteepness", 0.2f);
        GlobalShaderValues().SetFloat("_WaveLength", 12);
        water.shader = "sea";
        SceneObject::Make("Sea")->Add<Sea>()->materials = {Asset<Material>(&water)};
        camera = SceneObject::Make("Camera")->Add<Camera>();
        camera->clear = CameraClear::COLOUR;
        camera->backgroundColour = {1, 0, 0, 1};
    }
};

} // namespace

// Looks down on the part of the surface that lies above the world's zero.
TEST(Sea, IsDrawnWhereTheProcessorPutsIt) {
    RedSky game;
    GlobalShaderValues().SetFloat("_FoamAmount", 1.6f); // breakers raise nothing
    const auto& camera = game.camera;
    camera->transform->SetPosition({100, 10, -40});
    camera->transform->SetEulerAngles({90, 0, 0});
    camera->isOrthographic = true;
    camera->orthographicSize = 20;
    // From 10 metres up, looking straight down, the far plane lies at height 0. Water above zero
    // is drawn, and water below is cut off and leaves the red background.
    camera->farClip = 10;

    const Texture shown = Drawing::Shot();
    int compared = 0;
    for (int x = 20; x < 1280; x += 40) {
        for (int y = 20; y < 720; y += 40) {
            // Takes the middle of the pixel. The depth of 5 does not matter, since the view is
            // parallel and Height looks at x and z.
            const float height = Sea::Height(camera->ScreenToWorld({x + 0.5f, y + 0.5f, 5}));
            if (std::abs(height) < 0.2f) continue; // the surface is drawn in triangles
            // Screen points count rows from the bottom, textures from the top.
            const bool isDrawn = shown.Texel(x, 719 - y) != Colour{1, 0, 0, 1};
            EXPECT_EQ(isDrawn, height > 0) << x << ' ' << y;
            ++compared;
        }
    }
    // Of the 32 times 18 points enough must be left, or a nearly flat sea would pass without being
    // compared.
    EXPECT_GT(compared, 200);
}

// Neither between its triangles nor at the picture's edge.
TEST(Sea, HasNoHoles) {
    RedSky game;
    const auto& camera = game.camera;
    for (int look = 0; look < 6; ++look) {
        // The camera climbs in steps of 8 metres from 5 to 45 and turns by 67 degrees each time,
        // so the surface is seen from near and far.
        camera->transform->SetPosition({look * 13.7f, 5 + look % 7 * 8.0f, look * -9.2f});
        camera->transform->SetEulerAngles({32, look * 67, 0}); // the horizon lies above the picture
        const Texture shown = Drawing::Shot();
        int holes = 0;
        for (int pixel = 0; pixel < 1280 * 720; ++pixel) {
            holes += shown.Texel(pixel % 1280, pixel / 1280) == Colour{1, 0, 0, 1};
        }
        EXPECT_EQ(holes, 0) << look;
    }
}

TEST(Sea, MeetsTheSkyHoweverTheCameraIsHeld) {
    RedSky game;
    const Camera& camera = *game.camera;
    for (const Vector3& turn : {Vector3(5, 0, 0), {-10, 50, 40}, {12, 0, -45}, {20, 0, 90}, {0, 0, 180}, {-85, 0, 0}}) {
        for (const auto& [height, cloudiness] : {std::pair(4.0f, 0.0f), {300.0f, 0.0f}, {4.0f, 1.0f}}) {
            GlobalShaderValues().SetFloat("_Cloudiness", cloudiness);
            // High up and looking away from the sea, the camera fills the picture with red. The
            // next picture clears with the sky, so a pixel that neither sky nor sea reaches can be
            // found by the red left in it.
            camera.transform->SetPosition({0, 500, 0});
            camera.transform->SetEulerAngles({-80, 0, 0});
            game.camera->clear = CameraClear::COLOUR;
            Drawing::Shot(); // all red
            camera.transform->SetPosition({0, height, 0});
            camera.transform->SetEulerAngles(turn);
            game.camera->clear = CameraClear::SKY;
            const Texture shown = Drawing::Shot();
            int left = 0;
            for (int pixel = 0; pixel < 1280 * 720; ++pixel) {
                left += shown.Texel(pixel % 1280, pixel / 1280) == Colour{1, 0, 0, 1};
            }
            EXPECT_EQ(left, 0) << turn.x << ' ' << turn.z << ' ' << height << ' ' << cloudiness;
        }
    }
}

// A green tower on calm water, seen from a boat.
TEST(Sea, MirrorsWhatStandsInIt) {
    RedSky game;
    // Without steepness the water is flat and mirrors without distortion.
    GlobalShaderValues().SetFloat("_WaveSteepness", 0);
    game.camera->transform->SetPosition({0, 4, -30});
    game.camera->transform->SetEulerAngles({8, 0, 0});
    ShapeMesh shape({Shape()});
    Material green;
    green.SetColour("_Color", {0, 1, 0, 1});
    green.SetFloat("_Glow", 1);
    const auto tower = SceneObject::Make("Tower")->Add<MeshRenderer>();
    tower->SetMesh(Asset<Mesh>(&shape));
    tower->materials = {Asset<Material>(&green)};
    // Twelve metres high around y = 5, the tower reaches from -1 to 11 and so stands in the water.
    tower->transform->SetPosition({0, 5, 0});
    tower->transform->SetLocalScale({6, 12, 6});

    const Texture with = Drawing::Shot();
    tower->object->SetActive(false);
    const Texture without = Drawing::Shot();
    // Comparing with the picture without the tower takes out the water's own green.
    const auto greenerAt = [&](const Vector3& place) {
        const Vector3 shown = game.camera->WorldToScreen(place);
        const int x = static_cast<int>(shown.x), y = 719 - static_cast<int>(shown.y);
        return with.Texel(x, y).g - without.Texel(x, y).g;
    };
    // The view meets the water 22 metres ahead and 4 below. Mirrored, it climbs 4 metres in 22 and
    // hits the tower's front, 5 metres on, at a height of about 0.9.
    EXPECT_GT(greenerAt({0, 0, -8}), 0.02f);
    // This view runs on to about x = 17 at the tower's front, far beside its edge at 3.
    EXPECT_NEAR(greenerAt({14, 0, -8}), 0, 0.01f);
}
