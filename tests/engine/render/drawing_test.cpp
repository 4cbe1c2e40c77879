/*
 * Draws small scenes and judges them by single pixels or by comparing whole pictures. LitBox sets
 * up the camera, sun and box that the tests then alter. Some tests take a picture with
 * Drawing::Shot, which needs no running frames. Others call Drawing::Start after a first Shot, run
 * frames and read the window's framebuffer through OpenGL, to check when the screen is drawn anew.
 * Rows count from the top in a Texture but from the bottom in glReadPixels.
 */
#include "engine/render/drawing.h"

#include <GLES3/gl3.h>

#include <array>
#include <functional>
#include <utility>

#include "engine/cameras/camera.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/graphic.h"
#include "engine/math/rotations.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/debug_lines.h"
#include "engine/render/light.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/quality.h"
#include "engine/render/screen.h"
#include "engine/render/shapes.h"
#include "engine/render/sprite_renderer.h"
#include "support/test_game.h"

using namespace engine;

namespace {

// A graphic that fills the lower left half of its area: one corner at the area's minimum, one
// above it and one to its right. In an area of 100 by 100 at the origin, the point (10, 9) is
// inside and (90, 90) is not.
struct RedTriangle : Graphic {
    void Paint(CanvasPainter& painter) override {
        const Rect& area = painter.Area();
        const auto corner = painter.AddVertex(area.Min(), {}, {1, 0, 0, 1});
        painter.AddVertex({area.x, area.y + area.height}, {}, {1, 0, 0, 1});
        painter.AddVertex({area.x + area.width, area.y}, {}, {1, 0, 0, 1});
        painter.AddTriangle(corner, corner + 1, corner + 2);
    }
    static void Describe(TypeBuilder<RedTriangle>& type) { type.Base<Graphic>(); }
};

// A white box three metres ahead of the camera, lit from the left.
struct LitBox : TestEngine {
    ShapeMesh mesh{{Shape{}}};
    Ref<Camera> camera;
    Ref<MeshRenderer> box;

    LitBox() {
        // The type is made known before a test adds it to an object.
        Types::Add<RedTriangle>();
        Scenes::Make("test");
        const auto eye = SceneObject::Make("Camera");
        eye->tag = "MainCamera";
        camera = eye->Add<Camera>();
        camera->clear = CameraClear::COLOUR;
        const auto sun = SceneObject::Make("Sun");
        sun->transform->SetEulerAngles({10, 60, 0});
        sun->Add<Light>()->kind = LightKind::SUN;
        box = SceneObject::Make("Box")->Add<MeshRenderer>();
        box->SetMesh(Asset<Mesh>(&mesh));
        box->transform->SetPosition({0, 0, 3});
        // Turned by 45 degrees, the box points an edge at the camera, so that one side shows left
        // of the picture's middle and another right of it.
        box->transform->SetEulerAngles({0, 45, 0});
        RunFrames(1);
    }
};

// Sums up the channels without alpha, so that black is 0 and full white is 3.
float Brightness(const Colour& colour) { return colour.r + colour.g + colour.b; }

} // namespace

TEST(Drawing, ShowsALitMeshUnderACanvas) {
    LitBox game;
    const auto canvas = RectTransform::Make("Canvas");
    canvas->object->Add<Canvas>();
    const auto corner = RectTransform::Make("Corner", canvas->object);
    corner->SetAnchors({0, 0}, {0, 0});
    corner->SetOffsets({0, 0}, {100, 100});
    corner->object->Add<RedTriangle>();
    game.RunFrames(1);

    const Texture shown = Drawing::Shot();
    ASSERT_EQ(shown.width, 1280);
    // Both pixels are on the box, 80 to the left and 80 to the right of the middle column 640, and
    // so on different sides of its edge.
    const float lit = Brightness(shown.Texel(560, 360)), shaded = Brightness(shown.Texel(720, 360));
    EXPECT_GT(lit, shaded * 1.5f);
    EXPECT_GT(shaded, 0.2f);
    // Above the box nothing but the cleared background may show.
    EXPECT_EQ(shown.Texel(640, 100), (Colour{0, 0, 0, 1}));
    // Row 710 of 720 is near the bottom, where the canvas has its corner (0, 0).
    EXPECT_EQ(shown.Texel(10, 710), (Colour{1, 0, 0, 1}));
}

TEST(Drawing, ShadesOneSideOfThingsAtNoon) {
    LitBox game;
    // Straight from above, the sun strikes neither of the two upright sides, so the difference
    // asked for must come from the rest of the shading.
    Light::AllEnabled()[0]->transform->SetEulerAngles({90, 0, 0});
    const Texture shown = Drawing::Shot();
    EXPECT_GT(Brightness(shown.Texel(560, 360)), Brightness(shown.Texel(720, 360)) * 1.3f);
}

// What stands still is drawn once, with its shadows. Each picture must be that of a sun that has only just come there.
TEST(Drawing, ShowsAtOnceWhatChangesAmongWhatStandsStill) {
    LitBox game;
    Screen::width = 320;
    Screen::height = 180;
    Transform& sun = *Light::AllEnabled()[0]->transform;
    Light::AllEnabled()[0]->castsShadow = true;
    game.camera->clear = CameraClear::SKY;
    game.camera->transform->SetPose({0, 20, 0}, FromEuler({80, 0, 0}));
    Material paint;
    const auto add = [&](const Vector3& place, const Vector3& size) {
        const auto shown = SceneObject::Make("Thing")->Add<MeshRenderer>();
        shown->SetMesh(Asset<Mesh>(&game.mesh));
        // The things share one material, so that a single change of its colour must show on them
        // all.
        shown->materials = {Asset<Material>(&paint)};
        shown->transform->SetPosition(place);
        shown->transform->SetLocalScale(size);
        return shown;
    };
    add({0, -1, 0}, {40, 1, 40});
    // The post is what the changes act upon. The walker moves in the pictures before each change,
    // so that something is in motion while the rest stands still.
    const auto post = add({5, 1, 3}, {1, 4, 1}), walker = add({0, 1, 8}, {1, 4, 1});
    const auto lamp = SceneObject::Make("Lamp")->Add<Light>();
    // Off until its turn in the list, where switching it on is the change.
    lamp->SetEnabled(false);
    const auto moveTo = [&](float x) { post->transform->SetPosition({x, 1, 3}); };
    // The changes build on each other and must stay in this order: the fourth brings back the post
    // that the third has hidden, and the narrower screen of the last one would remain for any
    // after it. The first does nothing and shows that the comparison itself holds.
    const std::function<void()> changes[] = {[] {},
                                             [&] { moveTo(-8); },
                                             [&] { post->object->SetActive(false); },
                                             [&] { post->object->SetActive(true); },
                                             [&] {
                                                 // Moves the post twice with one picture in between,
                                                 // so that the second move comes before the post has
                                                 // rested anywhere.
                                                 moveTo(8);
                                                 Drawing::Shot();
                                                 moveTo(-4);
                                             },
                                             [&] { // as from a boat
                                                 game.camera->transform->SetPose({9, 20, 0}, FromEuler({80, 0, 0}));
                                                 Drawing::Shot();
                                                 moveTo(2);
                                             },
                                             [&] {
                                                 paint.SetColour("_Color", {1, 0, 0, 1});
                                             },
                                             [&] { lamp->SetEnabled(true); },
                                             [&] { Screen::width = 300; }};
    sun.SetEulerAngles({40, 60, 0});
    for (const auto& change : changes) {
        // Fifteen pictures give the ground and the post time to count as standing still. The
        // walker ends at x = 7 and stays there for the comparison.
        for (int rest = 0; rest < 15; ++rest) {
            walker->transform->SetPosition({rest * 0.5f, 1, 8});
            Drawing::Shot();
        }
        change();
        const Texture kept = Drawing::Shot();
        // One picture with the sun elsewhere makes what was kept useless. With the sun back in its
        // old place, the next picture has to be drawn afresh and serves as the measure for the
        // kept one.
        sun.SetEulerAngles({60, 0, 0});
        Drawing::Shot();
        sun.SetEulerAngles({40, 60, 0});
        // The pictures must agree in each pixel. On failure the number is the change's index, such
        // as 2 for hiding the post.
        EXPECT_TRUE(kept.Pixels() == Drawing::Shot().Pixels()) << &change - changes;
    }
}

TEST(Drawing, KeepsTheScreenUpToDateWhileCamerasComeAndGo) {
    LitBox game;
    Drawing::Shot(); // opens a window that nobody sees
    Drawing::Start(false);
    // Tells whether red and blue are present in the window's middle pixel. Two flags are enough to
    // tell the white box, the black background and the blue of the second camera apart.
    const auto middle = [&] {
        game.RunFrames(2); // the screen may be a picture behind
        std::array<std::uint8_t, 4> texel{};
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glReadPixels(Screen::width / 2, Screen::height / 2, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, texel.data());
        return std::pair(texel[0] > 50, texel[2] > 50); // red, blue
    };
    const std::pair white(true, true), black(false, false), blue(false, true);
    // Runs the same steps with and without multisampling, and with time running and standing
    // still. Objects and cameras that change must show even at time scale 0.
    for (const auto& [samples, timeScale] : {std::pair{1, 1}, {4, 1}, {1, 0}, {4, 0}}) {
        SCOPED_TRACE(std::to_string(samples) + " samples, time scale " + std::to_string(timeScale));
        Quality::multisampleCount = samples;
        Time::scale = static_cast<float>(timeScale);
        EXPECT_EQ(middle(), white);
        game.box->object->SetActive(false);
        EXPECT_EQ(middle(), black);
        game.box->object->SetActive(true);
        const auto second = SceneObject::Make("Second")->Add<Camera>();
        // With the greater depth it is drawn after the first camera and covers its picture.
        second->depth = 1;
        second->clear = CameraClear::COLOUR;
        second->backgroundColour = {0, 0, 1, 1};
        // An empty mask lets it draw no objects, so it adds nothing but its blue background.
        second->cullingMask = LayerMask(0);
        EXPECT_EQ(middle(), blue);
        second->SetEnabled(false);
        EXPECT_EQ(middle(), white);
        game.camera->SetEnabled(false);
        // With no camera left, the screen must turn black instead of keeping the last picture.
        EXPECT_EQ(middle(), black);
        game.camera->SetEnabled(true);
    }
    // The setting is shared by the whole program, so later tests would otherwise draw with four
    // samples.
    Quality::multisampleCount = 1;
}

TEST(Drawing, ShowsAgainWhatWasFreedAfterAScene) {
    LitBox game;
    // The box stands where the sprite will be and would hide or cross it.
    game.box->object->SetActive(false);
    Texture red;
    red.SetSize(2, 2);
    for (const int at : {0, 1, 2, 3}) red.SetTexel(at % 2, at / 2, {1, 0, 0, 1});
    // The sprite goes through PNG and the asset list, so that it is an asset found by name like
    // those of a game.
    Assets::Add("red", std::unique_ptr<DataAsset>(ReadSprite("red", EncodePng(red))));
    const auto sprite = SceneObject::Make("Sprite")->Add<SpriteRenderer>();
    sprite->SetSprite(Assets::Get<Sprite>("red"));
    sprite->transform->SetPosition({0, 0, 3});
    sprite->transform->SetLocalScale({100, 100, 1});
    Drawing::Shot(); // opens a window that nobody sees
    Drawing::Start(false);
    const auto isRed = [&] {
        game.RunFrames(2); // the screen may be a picture behind
        std::array<std::uint8_t, 4> texel{};
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glReadPixels(Screen::width / 2, Screen::height / 2, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, texel.data());
        return texel[0] > 50 && texel[2] < 50;
    };
    const auto other = Scenes::Make("other");
    EXPECT_TRUE(isRed());
    // The sprite is hidden before the other scene is unloaded, so that nothing on show needs its
    // picture at that moment and it can be freed.
    sprite->object->SetActive(false);
    Scenes::Unload(other);
    EXPECT_FALSE(isRed());
    // Proves that the picture was really let go; otherwise the last check would pass without
    // anything having been loaded again.
    EXPECT_FALSE(sprite->GetSprite()->drawn.kept);
    sprite->object->SetActive(true);
    EXPECT_TRUE(isRed());
}

TEST(Drawing, ShowsWithinAMomentWhatMenusSetWhileTimeStandsStill) {
    LitBox game;
    Drawing::Shot(); // opens a window that nobody sees
    Drawing::Start(false);
    Time::scale = 0;
    // Lets the screen settle first, so that the new colour arrives while nothing else changes.
    game.RunFrames(3);
    game.camera->backgroundColour = {0, 1, 0, 1};
    // At 60 frames a second, 17 frames are somewhat less than 0.3 seconds, the longest that a
    // menu's change may take to show.
    game.RunFrames(17);
    std::array<std::uint8_t, 4> texel{};
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glReadPixels(5, 5, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, texel.data());
    EXPECT_EQ(texel[1], 255);
}

TEST(Drawing, BeginsWithTheRightSky) {
    LitBox game;
    game.camera->clear = CameraClear::SKY;
    Drawing::Shot(); // opens a window that nobody sees
    Drawing::Start(false);
    const auto sky = [&] {
        game.RunFrames(1);
        std::array<std::uint8_t, 4> texel{};
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        // Twenty rows below the upper edge, well above the box.
        glReadPixels(Screen::width / 2, Screen::height - 20, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, texel.data());
        return texel;
    };
    // Elements in braces are evaluated from left to right, so these are the first two frames in
    // their order.
    const std::array first{sky(), sky()}; // the screen may be a picture behind
    game.RunFrames(3);
    for (const auto& texel : first) EXPECT_EQ(texel, sky());
}

TEST(Drawing, LetsWhatHidesAClearPlaceGiveWay) {
    LitBox game;
    game.camera->backgroundColour = {0, 0, 1, 1};
    // Takes a clearing, a place with a radius as its fourth number, and returns how far the blue
    // background comes through the box. The white box is about as red as it is blue and gives
    // nearly 0, while bare background gives 1.
    const auto shownWith = [&](const Vector4& clearing) {
        game.camera->clearing = clearing;
        const Colour shown = Drawing::Shot().Texel(560, 360);
        return shown.b - shown.r; // of the ground behind the box
    };
    const Vector4 behind{0, 0, 8, 2};
    EXPECT_NEAR(shownWith({0, 0, 0, 0}), 0, 0.1f);
    EXPECT_NEAR(shownWith({0, 0, 3, 1}), 0, 0.1f) << "it stands in the place";
    EXPECT_NEAR(shownWith({5, 0, 6, 2}), 0, 0.1f) << "it stands beside the way there";
    EXPECT_GT(shownWith(behind), 0.5f);
    // The wall is now twenty times as long but still covers the pixel, and must give way as the
    // small box did.
    game.box->transform->SetLocalScale({20, 1, 1});
    EXPECT_GT(shownWith(behind), 0.5f) << "a long wall";
    Material pane;
    pane.shader = "window";
    game.box->materials = {Asset<Material>(&pane)};
    EXPECT_GT(shownWith(behind), 0.5f) << "it would hang in the air";
    game.box->transform->SetLocalScale({1, 1, 1});
    ShapeMesh post({Shape{.size = {0.6f, 1, 0.6f}}});
    // The lamp is a child of the box and stands before it. It is narrow, yet must vanish along
    // with what carries it.
    const auto lamp = SceneObject::Make("Lamp", game.box->object)->Add<MeshRenderer>();
    lamp->SetMesh(Asset<Mesh>(&post));
    lamp->transform->SetPosition({-0.25f, 0, 2});
    EXPECT_GT(shownWith(behind), 0.5f) << "it would hang in the air";
    // Now the parent is as narrow as the lamp, and neither gives way.
    game.box->SetMesh(Asset<Mesh>(&post));
    EXPECT_LT(shownWith(behind), 0.3f) << "posts hide little";
    game.box->transform->SetPosition({0, 0, 1.3f});
    EXPECT_GT(shownWith(behind), 0.5f) << "right at the camera it hides everything";
}

TEST(Drawing, FillsTexturesThatCanBeReadLater) {
    LitBox game;
    const auto texture = RenderTexture::Make(64, 32, "small");
    const auto second = SceneObject::Make("Second")->Add<Camera>();
    second->clear = CameraClear::COLOUR;
    second->backgroundColour = {0, 0, 1, 1};
    // From now on this camera draws into the texture, not onto the screen.
    second->targetTexture = texture;
    Drawing::Shot();
    std::string told;
    texture->ReadBackLater({second.Get(), [&](bool worked) { told += worked ? "read " : "failed "; }});
    // The callback must wait for the next frame and not run within the call.
    EXPECT_EQ(told, "");
    game.RunFrames(1);
    EXPECT_EQ(told, "read ");
    EXPECT_EQ(texture->Texel(2, 2), (Colour{0, 0, 1, 1}));
    // Column 28 of 64 is a little left of the middle, on the lit side of the box.
    EXPECT_GT(texture->Texel(28, 16).r, 0.5f);

    texture->ReadBackLater({second.Get(), [&](bool worked) { told += worked ? "read " : "failed "; }});
    texture->ReadBackLater({second.Get(), [](bool) { throw std::runtime_error("not ready"); }});
    texture->ReadBackLater({second.Get(), [&](bool) { told += "next"; }});
    // The texture goes before the requests are answered. The first must be told of the failure,
    // the second throws, and the third must still get its turn, with the throw reported as one
    // error.
    texture->Release();
    game.RunFrames(1);
    EXPECT_EQ(told, "read failed next");
    EXPECT_EQ(game.TakeErrors().size(), 1u);
}

TEST(Drawing, SortsWhatShinesThroughByLayerOrderAndDistance) {
    LitBox game;
    game.box->object->SetActive(false);
    Sprite white;
    white.SetSize(1, 1);
    white.SetTexel(0, 0, {1, 1, 1, 1});
    // One texel at one pixel per unit makes a square of one metre.
    white.pixelsPerUnit = 1;
    const auto add = [&](const Colour& colour, float distance) {
        const auto sprite = SceneObject::Make("Sprite")->Add<SpriteRenderer>();
        sprite->SetSprite(Asset<Sprite>(&white));
        sprite->SetColour(colour);
        sprite->transform->SetPosition({0, 0, distance});
        return sprite;
    };
    const auto near = add({1, 0, 0, 1}, 2), far = add({0, 1, 0, 1}, 3);
    // Fog would tint the sprites, and the colours below are compared exactly.
    GlobalShaderValues().SetFloat("_FogDensity", 0);
    const auto middle = [] { return Drawing::Shot().Texel(640, 360); };
    EXPECT_EQ(middle(), (Colour{1, 0, 0, 1}));
    // The order outweighs distance: the farther sprite is now drawn last and covers the nearer
    // one.
    far->sortingOrder = 1;
    EXPECT_EQ(middle(), (Colour{0, 1, 0, 1}));
    // The layer in turn outweighs the order, although the other sprite still has the higher one.
    near->sortingLayer = 1;
    EXPECT_EQ(middle(), (Colour{1, 0, 0, 1}));
}

TEST(Drawing, ShowsDebugLinesAsLongAsTheyLast) {
    LitBox game;
    constexpr Colour green{0, 1, 0, 1};
    const auto isGreen = [] {
        const Colour middle = Drawing::Shot().Texel(640, 360);
        return middle.g > 0.9f && middle.r < 0.1f;
    };
    EXPECT_FALSE(isGreen());
    DebugLines::Add({-1, 0.001f, 2}, {1, 0.001f, 2}, green, 0.1f);
    EXPECT_TRUE(isGreen());
    // After 3 frames 0.05 of the line's 0.1 seconds are over; after 6 more it is 0.15 and the line
    // must be gone.
    game.RunFrames(3);
    EXPECT_TRUE(isGreen());
    game.RunFrames(6);
    EXPECT_FALSE(isGreen());
    DebugLines::Add({-1, 0.001f, 6}, {1, 0.001f, 6}, green);
    EXPECT_FALSE(isGreen()) << "behind the box";
    // The last argument lets the line show through whatever stands before it.
    DebugLines::Add({-1, 0.001f, 6}, {1, 0.001f, 6}, green, 0, false);
    EXPECT_TRUE(isGreen());
}
