/*
 * Checks how rectangles on a 1280 x 720 canvas get their corners from anchors, offsets and pivot,
 * and how a RectPlacement sets these from edges and sizes. Corner 0 is the lower left and corner 2
 * the upper right, with y growing upwards.
 */
#include "engine/canvas/canvas.h"

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/graphic.h"
#include "engine/canvas/mask.h"
#include "engine/canvas/rect_placement.h"
#include "engine/render/screen.h"
#include "support/test_canvas.h"

using namespace engine;

TEST(RectTransform, IsHeldByItsAnchors) {
    TestCanvas canvas;
    auto panel = canvas.Add("panel");
    panel->SetAnchors({0, 0}, {1, 0.5f});
    panel->SetOffsets({10, 20}, {-30, 0});
    // The anchors span 1280 x 360, and the offsets take 10 + 30 from the width and 20 from the
    // height.
    EXPECT_EQ(panel->Rect().Size(), Vector2(1280 - 40, 360 - 20));
    EXPECT_EQ(panel->Corners()[0], Vector2(10, 20));
    EXPECT_EQ(panel->Corners()[2], Vector2(1250, 360));

    auto child = canvas.Add("child", panel);
    child->SetAnchors({1, 1}, {1, 1});
    child->SetPivot({1, 1});
    child->SetAnchoredPosition({-5, -5});
    // Pivot and anchors are both at the upper right, so the child lies at (1250, 360) less 5 each
    // way.
    EXPECT_EQ(Vector2(child->Position()), Vector2(1245, 355));
    panel->SetSize({100, 100});
    EXPECT_EQ(child->Corners()[2], panel->Corners()[2] - Vector2(5));
}

TEST(RectTransform, ChangesItsPivotInPlace) {
    TestCanvas canvas;
    auto panel = canvas.Add("panel", {}, {50, 60, 200, 100});
    panel->SetLocalEulerAngles({0, 0, 90});
    panel->SetLocalScale({2, 2, 2});
    const auto corners = panel->Corners();
    panel->SetPivotInPlace({0, 1});
    for (int corner = 0; corner < 4; ++corner) {
        EXPECT_NEAR(panel->Corners()[corner].x, corners[corner].x, 0.01);
        EXPECT_NEAR(panel->Corners()[corner].y, corners[corner].y, 0.01);
    }
    panel->SetPivot({1, 1});
    // A plain change keeps the position instead: the width of 200, doubled and turned by 90
    // degrees, moves the panel by 400 in y.
    EXPECT_GT(std::abs(panel->Corners()[0].y - corners[0].y), 100);
}

TEST(RectPlacement, SaysWhereARectangleLies) {
    TestCanvas canvas;
    const auto placed = [&](const RectPlacement& placement) {
        // A new pair for each call, stretched over the parent, so that no placement inherits from
        // the one before.
        auto rectangle = canvas.Add("child", canvas.Add("parent", {}, {0, 0, 400, 200}));
        rectangle->SetAnchors({0, 0}, {1, 1});
        rectangle->SetSizeDelta({0, 0});
        placement.Apply(*rectangle);
        return Vector4(rectangle->Corners()[0], rectangle->Corners()[2]);
    };
    EXPECT_EQ(placed({}), Vector4(0, 0, 400, 200));
    EXPECT_EQ(placed({.left = 10, .right = 30, .top = 5, .height = 50}), Vector4(10, 145, 370, 195));
    // From the right, 400 - 10 - 40 = 350. With no upper or lower edge given, y counts from the
    // middle: 100 + 15, with 10 to each side.
    EXPECT_EQ(placed({.right = 10, .width = 40, .height = 20, .y = 15}), Vector4(350, 105, 390, 125));
    EXPECT_EQ(placed({.left = 10, .bottom = 0, .width = 40, .height = 20, .pivot = {0.5f, 0.5f}}),
              Vector4(10, 0, 50, 20));

    auto changed = canvas.Add("changed", canvas.Add("parent", {}, {0, 0, 400, 200}));
    RectPlacement{.left = 10, .top = 20, .width = 40, .height = 30}.Apply(*changed);
    // Values that are not given stay as they are, so the left edge remains at 10 and just the
    // right one moves to 110.
    RectPlacement{.width = 100}.Apply(*changed);
    EXPECT_EQ(Vector4(changed->Corners()[0], changed->Corners()[2]), Vector4(10, 150, 110, 180));
}
