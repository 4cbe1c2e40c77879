/*
 * Checks which images a point meets and in what order. Images are placed by x, y, width and
 * height, and TouchedAt answers with the names at a point, the front one first, or with an empty
 * text. Apart from the tests that grow the screen or add a canvas, no frame is run, so the answer
 * has to follow from the current state at once. The last test asks Canvases::Raycast itself, as
 * two canvases take part.
 */
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/canvas/mask.h"
#include "engine/canvas/overlay.h"
#include "engine/render/screen.h"
#include "support/test_canvas.h"

using namespace engine;

namespace {

Ref<Image> AddImage(TestCanvas& canvas, const std::string& name, const Rect& place, Ref<RectTransform> parent = {}) {
    return canvas.Add(name, parent, place)->object->Add<Image>();
}

} // namespace

TEST(Raycast, FindsTheFrontOneFirstAtOnce) {
    TestCanvas canvas;
    AddImage(canvas, "back", {0, 0, 100, 100});
    auto front = AddImage(canvas, "front", {50, 50, 150, 150});
    EXPECT_EQ(canvas.TouchedAt({60, 60}), "front back");
    // Later siblings lie in front, so index 0 sends this image behind the other.
    front->object->SetSiblingIndex(0);
    EXPECT_EQ(canvas.TouchedAt({60, 60}), "back front");
    front->Rectangle().SetAnchoredPosition({300, 300});
    EXPECT_EQ(canvas.TouchedAt({60, 60}), "back");
    EXPECT_EQ(canvas.TouchedAt({301, 301}), "front");
    front->isRaycastTarget = false;
    EXPECT_EQ(canvas.TouchedAt({301, 301}), "");
}

TEST(Raycast, ReachesTheEdgeOfAScreenThatHasGrown) {
    TestCanvas canvas;
    auto sky = AddImage(canvas, "sky", {0, 0, 100, 100});
    // Anchored to both corners without offsets, the image takes its size from the canvas and has
    // to grow with it.
    sky->Rectangle().SetAnchors({0, 0}, {1, 1});
    sky->Rectangle().SetOffsets({0, 0}, {0, 0});
    canvas.RunFrames(1);
    Screen::width = 1920;
    Screen::height = 1080;
    canvas.RunFrames(1);
    EXPECT_EQ(canvas.TouchedAt({1900, 1060}), "sky");
    EXPECT_EQ(canvas.canvas->DrawList().batches.at(0).clip, Vector4(0, 0, 1920, 1080));
}

TEST(Raycast, NeighboursShareNoPixel) {
    TestCanvas canvas;
    AddImage(canvas, "left", {0, 0, 100, 100});
    auto right = AddImage(canvas, "right", {100, 0, 200, 100});
    // An image holds its left edge but not its right one, so x = 100 belongs to the right image
    // alone.
    EXPECT_EQ(canvas.TouchedAt({99.5f, 50}), "left");
    EXPECT_EQ(canvas.TouchedAt({100, 50}), "right");
    // Negative padding widens the touched area, here to x = 98 and y = 102. Positive padding
    // narrows it: 10 on the left leaves the strip from 100 to 110 to neither image.
    right->SetRaycastPadding({-2, -2, -2, -2});
    EXPECT_EQ(canvas.TouchedAt({98, 50}), "right left");
    EXPECT_EQ(canvas.TouchedAt({201, 101}), "right");
    right->SetRaycastPadding({10, 0, 0, 0});
    EXPECT_EQ(canvas.TouchedAt({105, 50}), "");
}

TEST(Raycast, RespectsTurnsMasksAndGroups) {
    TestCanvas canvas;
    auto panel = canvas.Add("panel", {}, {100, 100, 200, 200});
    auto image = AddImage(canvas, "image", {0, 0, 300, 20}, panel);
    EXPECT_EQ(canvas.TouchedAt({350, 110}), "image");
    auto mask = panel->object->Add<Mask>();
    // The panel ends at x = 300, so its mask cuts off the image at 350.
    EXPECT_EQ(canvas.TouchedAt({350, 110}), "");
    EXPECT_EQ(canvas.TouchedAt({150, 110}), "image");
    image->Rectangle().SetPivotInPlace({0, 0});
    image->Rectangle().SetLocalEulerAngles({0, 0, 45});
    // The image now turns about its corner at 100, 100. Turned back by 45 degrees, the offset 50,
    // 10 becomes about 42, -28, which is below the image, while 45, 50 becomes about 67, 4, within
    // its height of 20.
    EXPECT_EQ(canvas.TouchedAt({150, 110}), "");
    EXPECT_EQ(canvas.TouchedAt({145, 150}), "image");
    panel->object->Add<CanvasGroup>()->SetBlocksRaycasts(false);
    EXPECT_EQ(canvas.TouchedAt({145, 150}), "");
}

TEST(Raycast, MeetsOverlaysFirst) {
    TestCanvas canvas;
    auto panel = canvas.Add("panel", {}, {0, 0, 50, 50});
    panel->object->Add<Mask>();
    auto list = AddImage(canvas, "list", {0, 0, 100, 100}, panel);
    AddImage(canvas, "after", {0, 0, 100, 100});
    EXPECT_EQ(canvas.TouchedAt({10, 10}), "after list");
    auto overlay = list->object->Add<Overlay>();
    // This point is outside the masked panel of 50 by 50. An overlay escapes the mask and the
    // order of siblings, but still obeys its parent's group, as the next check shows.
    EXPECT_EQ(canvas.TouchedAt({90, 90}), "list after");
    panel->object->Add<CanvasGroup>()->SetBlocksRaycasts(false);
    EXPECT_EQ(canvas.TouchedAt({90, 90}), "after");
}

TEST(Raycast, PassesThroughTransparentParts) {
    TestCanvas canvas;
    Sprite sprite;
    sprite.width = 2;
    sprite.height = 1;
    sprite.isSmooth = false;
    // Four bytes make a pixel, the last being alpha. The right pixel has 10 / 255, about 0.04,
    // which is below the threshold of 0.1 set later.
    sprite.Pixels() = {255, 255, 255, 255, 255, 255, 255, 10};
    auto image = AddImage(canvas, "image", {0, 0, 100, 100});
    image->SetSprite(Asset<Sprite>(&sprite));
    EXPECT_EQ(canvas.TouchedAt({75, 50}), "image");
    image->alphaHitThreshold = 0.1f;
    EXPECT_EQ(canvas.TouchedAt({75, 50}), "");
    EXPECT_EQ(canvas.TouchedAt({25, 50}), "image");
}

TEST(Raycast, GoesThroughAllCanvasesInTheirOrder) {
    TestCanvas canvas;
    AddImage(canvas, "below", {0, 0, 100, 100});
    auto above = RectTransform::Make("above")->object->Add<Canvas>();
    above->referenceSize = {1280, 720};
    AddImage(canvas, "over", {0, 0, 100, 100}, above->transform.As<RectTransform>());
    canvas.RunFrames(1);
    std::vector<RaycastHit> hits;
    const auto frontOne = [&] {
        Canvases::Raycast({10, 10}, hits);
        return hits.at(0).object->name;
    };
    EXPECT_EQ(frontOne(), "over");
    canvas.canvas->sortOrder = 1;
    EXPECT_EQ(frontOne(), "below");
    canvas.canvas->acceptsPointers = false;
    EXPECT_EQ(frontOne(), "over");
    // The same list went through several calls, so a single hit shows that a call does not add to
    // old results, and that a canvas refusing pointers is left out.
    EXPECT_EQ(hits.size(), 1u);
}
