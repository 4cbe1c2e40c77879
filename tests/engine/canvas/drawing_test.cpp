/*
 * Builds small canvases, runs a frame and inspects the resulting draw list: its vertices, packed
 * colours, clips and batches. Objects come in the order of their hierarchy, with parents before
 * children, and plain images give four vertices each. Drawn runs a frame on every call and returns
 * the canvas's own list by reference, so whatever must outlast the next call has to be copied. The
 * tests change a property and then ask for the list again, mostly within one scene, so later
 * numbers build on earlier changes.
 */
#include <cmath>
#include <set>

#include "engine/cameras/camera.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/canvas_particles.h"
#include "engine/canvas/image.h"
#include "engine/canvas/mask.h"
#include "engine/canvas/polyline.h"
#include "engine/canvas/raw_image.h"
#include "engine/render/particle_system.h"
#include "support/test_canvas.h"

using namespace engine;

namespace {

class CanvasDrawing : public testing::Test {
protected:
    Ref<Image> AddImage(const std::string& name, Ref<RectTransform> parent = {}, const Rect& place = {0, 0, 100, 100}) {
        return canvas.Add(name, parent, place)->object->Add<Image>();
    }
    const CanvasDrawList& Drawn() {
        canvas.RunFrames(1);
        return canvas.canvas->DrawList();
    }
    // The lower left corners of all quads, in drawing order.
    std::vector<float> DrawnAtX() {
        std::vector<float> places;
        // The loop condition runs a frame before each look at the list; the body reads the list
        // directly so as not to run another.
        for (std::size_t at = 0; at < Drawn().vertices.size(); at += 4) {
            places.push_back(canvas.canvas->DrawList().vertices[at].position.x);
        }
        return places;
    }

    TestCanvas canvas;
};

} // namespace

TEST_F(CanvasDrawing, FollowsTheOrderOfObjects) {
    auto parent = AddImage("parent", {}, {1, 0, 10, 10});
    auto child = AddImage("child", parent->transform.As<RectTransform>(), {1, 0, 10, 10});
    auto last = AddImage("last", {}, {3, 0, 10, 10});
    EXPECT_EQ(DrawnAtX(), (std::vector<float>{1, 2, 3}));
    last->object->SetSiblingIndex(0);
    EXPECT_EQ(DrawnAtX(), (std::vector<float>{3, 1, 2}));
    // The child moves to the end of the root's children and keeps its place at x = 2. No longer
    // below the parent, it stays visible when that is switched off.
    child->object->SetParent(canvas.root->object);
    parent->object->SetActive(false);
    EXPECT_EQ(DrawnAtX(), (std::vector<float>{3, 2}));
    DestroyNow(last->object);
    EXPECT_EQ(DrawnAtX(), (std::vector<float>{2}));
}

TEST_F(CanvasDrawing, ChangesOnlyWithItsGraphics) {
    auto panel = canvas.Add("panel");
    auto image = AddImage("image", panel);
    // Copied out of the list, since a reference would be compared with itself after the next
    // frame.
    const auto version = Drawn().version;
    EXPECT_EQ(Drawn().version, version);
    panel->SetAnchoredPosition({30, 40});
    EXPECT_EQ(Drawn().vertices[0].position, Vector2(30, 40));
    image->SetColour({1, 0, 0, 1});
    // Colours are packed with alpha in the highest byte and red in the lowest, so opaque red is
    // 0xff0000ff.
    EXPECT_EQ(Drawn().vertices[0].colour, 0xff0000ffu);
    image->FadeTint({0, 0, 0, 1}, 0.1f);
    canvas.RunSeconds(0.2);
    EXPECT_EQ(Drawn().vertices[0].colour, 0xff000000u);
    panel->SetLocalScale({2, 2, 2});
    // Vertex 2 is the upper right corner. The image of 100 by 100 doubles with its panel: 30 + 200
    // = 230 and 40 + 200 = 240.
    EXPECT_EQ(Drawn().vertices[2].position, Vector2(230, 240));
}

TEST_F(CanvasDrawing, FadesAndCutsWhatLiesBelowGroupsAndMasks) {
    auto outer = canvas.Add("outer", {}, {100, 100, 400, 400});
    auto inner = canvas.Add("inner", outer, {300, 300, 500, 500});
    auto outerGroup = outer->object->Add<CanvasGroup>();
    inner->object->Add<CanvasGroup>()->SetAlpha(0.5f);
    outer->object->Add<Mask>();
    inner->object->Add<Mask>();
    AddImage("image", inner);
    outerGroup->SetAlpha(0.5f);
    // The alphas of nested groups multiply: 0.5 * 0.5 * 255 = 63.75, which rounds to 64.
    EXPECT_EQ(Drawn().vertices[0].colour >> 24, 64u);
    // The clip holds the lowest and then the highest corner of what both masks share. Outer spans
    // 100 to 500 and inner 400 to 900, which leaves 400 to 500.
    EXPECT_EQ(Drawn().batches[0].clip, Vector4(400, 400, 500, 500));
    outer->SetAnchoredPosition({0, 0});
    EXPECT_EQ(Drawn().batches[0].clip, Vector4(300, 300, 400, 400));
    outerGroup->SetAlpha(0);
    EXPECT_TRUE(Drawn().batches.empty());
    // A disabled group no longer counts, so only the inner 0.5 is left: 127.5 rounds to 128.
    outerGroup->SetEnabled(false);
    EXPECT_EQ(Drawn().vertices[0].colour >> 24, 128u);
}

TEST_F(CanvasDrawing, JoinsWhatLooksAlike) {
    Texture texture;
    AddImage("a");
    AddImage("b");
    canvas.Add("c")->object->Add<RawImage>()->SetTexture(Asset<Texture>(&texture));
    auto last = AddImage("d");
    EXPECT_EQ(Drawn().batches.size(), 3u);
    // "a" and "b" share a batch of two quads with 6 indices each. "c" has its own texture and
    // parts them from "d", which makes three batches.
    EXPECT_EQ(Drawn().batches[0].indexCount, 12u);
    // Moved to the front of the order, "d" lies next to "a" and joins their batch.
    last->object->SetSiblingIndex(0);
    EXPECT_EQ(Drawn().batches.size(), 2u);
}

TEST_F(CanvasDrawing, ShowsSpritesAsTheirModeSays) {
    Sprite sprite;
    sprite.width = sprite.height = 30;
    sprite.border = {10, 10, 10, 10};
    auto image = AddImage("image", {}, {0, 0, 100, 50});
    image->SetSprite(Asset<Sprite>(&sprite));
    EXPECT_EQ(Drawn().vertices.size(), 4u);

    image->SetMode(ImageMode::SLICED);
    // Nine pieces of four vertices. Vertex 2 ends the lower left piece at the border, 10 of 30
    // pixels into the sprite; vertex 34 is the far corner of the ninth piece.
    ASSERT_EQ(Drawn().vertices.size(), 36u);
    EXPECT_EQ(Drawn().vertices[2].position, Vector2(10, 10));
    EXPECT_FLOAT_EQ(Drawn().vertices[2].uv.x, 1 / 3.0f);
    EXPECT_EQ(Drawn().vertices[34].position, Vector2(100, 50));

    image->SetMode(ImageMode::FILL_HORIZONTAL);
    image->SetFillAmount(0.25f);
    EXPECT_EQ(Drawn().vertices[2].position, Vector2(25, 50));
    EXPECT_EQ(Drawn().vertices[2].uv, Vector2(0.25f, 1));

    image->SetKeepsProportions(true);
    image->SetMode(ImageMode::WHOLE);
    // A square sprite fits into 100 by 50 as 50 by 50, centred, so 25 stay free on each side.
    EXPECT_EQ(Drawn().vertices[0].position, Vector2(25, 0));

    image->SetNativeSize();
    EXPECT_EQ(image->Rectangle().Rect().Size(), Vector2(30, 30));
}

TEST_F(CanvasDrawing, FillsClockwiseFromTheTopOfTheTurnedImage) {
    auto image = AddImage("image", {}, {0, 0, 100, 100});
    image->SetMode(ImageMode::FILL_RADIAL);
    image->SetFillAmount(0.25f);
    // A point lies within a triangle if it is on the same side of all three edges. Each edge adds
    // 1 or -1, so a sum of 3 or -3 means inside, whichever way the corners run.
    const auto covers = [&](const Vector2& point) {
        const CanvasDrawList& list = Drawn();
        for (std::size_t at = 0; at < list.indices.size(); at += 3) {
            int sides = 0;
            for (int corner = 0; corner < 3; ++corner) {
                const Vector2 from = list.vertices[list.indices[at + corner]].position;
                const Vector2 to = list.vertices[list.indices[at + (corner + 1) % 3]].position;
                sides += (to.x - from.x) * (point.y - from.y) < (to.y - from.y) * (point.x - from.x) ? 1 : -1;
            }
            if (std::abs(sides) == 3) return true;
        }
        return false;
    };
    EXPECT_TRUE(covers({51, 95}) && covers({95, 94}) && covers({95, 51}));
    EXPECT_FALSE(covers({49, 95}) || covers({95, 49}));
    // The pivot goes to the middle first so that the image turns on the spot. The filled quarter
    // then moves from the upper right to the upper left.
    image->Rectangle().SetPivotInPlace({0.5f, 0.5f});
    image->Rectangle().SetLocalEulerAngles({0, 0, 90});
    EXPECT_TRUE(covers({6, 95}));
    EXPECT_FALSE(covers({95, 95}));
}

TEST_F(CanvasDrawing, LinesKeepTheirWidthAroundCorners) {
    auto line = canvas.Add("line", {}, {200, 200, 100, 100})->object->Add<Polyline>();
    line->SetThickness(10);
    line->SetPoints({{0, 0}, {100, 0}, {100, 0}});
    // The last two points coincided until now. The next call names a point that does not exist and
    // must change nothing.
    line->SetPoint(2, {100, 100});
    line->SetPoint(7, {0, 0});
    std::set<std::pair<float, float>> corners;
    for (const CanvasVertex& vertex : Drawn().vertices) {
        // Vertices with no alpha are passed over, so only the visible line is measured. It reaches
        // 5 to either side, and the bend adds (295, 205) inside and (305, 195) outside.
        if (vertex.colour >> 24 != 0) corners.emplace(std::round(vertex.position.x), std::round(vertex.position.y));
    }
    EXPECT_EQ(corners, (std::set<std::pair<float, float>>{
                           {200, 195}, {200, 205}, {295, 205}, {305, 195}, {295, 300}, {305, 300}}));
    line->SetPoints({{0, 0}});
    EXPECT_TRUE(Drawn().vertices.empty());
}

TEST_F(CanvasDrawing, ParticlesFlyOnTheCanvasAndNotInTheScene) {
    const auto spark = canvas.Add("spark", {}, {200, 300, 100, 100})->object;
    const auto particles = spark->Add<ParticleSystem>();
    // Without emission, speed or spread, the single particle stays at the object's origin and
    // covers 5 to each side of (200, 300).
    particles->isEmitting = false;
    particles->startSize = {10, 10};
    particles->startSpeed = {0, 0};
    particles->shape = {.form = EmissionForm::BOX, .size = {0, 0, 0}};
    particles->sizeOverLife = {};
    spark->Add<CanvasParticles>();
    // The camera looks at the particle's place, so the system would count as visible if it were
    // also drawn in the scene.
    SceneObject::Make("Camera")->Add<Camera>()->transform->SetPosition({200, 300, -50});
    particles->Emit(1);
    canvas.RunFrames(1);
    std::set<std::pair<float, float>> corners;
    for (const CanvasVertex& vertex : Drawn().vertices) corners.emplace(vertex.position.x, vertex.position.y);
    EXPECT_EQ(corners, (std::set<std::pair<float, float>>{{195, 295}, {205, 295}, {195, 305}, {205, 305}}));
    EXPECT_FALSE(particles->IsVisible());
    particles->Clear();
    canvas.RunFrames(1);
    EXPECT_TRUE(Drawn().vertices.empty());
}
