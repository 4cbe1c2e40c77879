/*
 * Checks where layout components put the children of a panel 300 wide and 200 high. A test adds a
 * layout to the fixture's panel, fills it with sized children and runs a frame before it looks,
 * except where Layouts::RebuildNow does the work. Places are measured from the parent's lower left
 * corner, so y grows upwards and the first child of a column has the highest y.
 */
#include "engine/canvas/fitters.h"
#include "engine/canvas/grid_layout.h"
#include "engine/canvas/layout_element.h"
#include "engine/canvas/layouts.h"
#include "engine/canvas/linear_layout.h"
#include "support/test_canvas.h"

using namespace engine;

namespace {

class Layout : public testing::Test {
protected:
    // The child starts as 10 by 10 at its parent's corner, so a child that no layout has moved is
    // easy to tell.
    Ref<RectTransform> AddSized(Ref<RectTransform> parent, const Vector2& size, const Vector2& flexible = {-1, -1}) {
        auto made = canvas.Add("child", parent, {0, 0, 10, 10});
        auto element = made->object->Add<LayoutElement>();
        element->SetPreferredSize(size);
        element->SetFlexibleSize(flexible);
        return made;
    }
    // Its place in its parent, from the parent's lower left corner.
    static Rect PlaceOf(const Ref<RectTransform>& child) {
        // Both corners are in the same space, so the panel's own offset of 50, 60 drops out. The
        // child must have a parent.
        const Vector2 corner = child->Corners()[0] - child->Parent()->Corners()[0];
        return {corner.x, corner.y, child->Width(), child->Height()};
    }

    TestCanvas canvas;
    Ref<RectTransform> panel = canvas.Add("panel", {}, {50, 60, 300, 200});
};

} // namespace

TEST_F(Layout, StacksAColumnFromTheTop) {
    auto column = panel->object->Add<VerticalLayout>();
    column->SetPadding({10, 20, 30, 40});
    column->SetSpacing({0, 5});
    auto first = AddSized(panel, {100, 30});
    auto second = AddSized(panel, {500, 50});
    auto outside = AddSized(panel, {1, 1});
    outside->object->Get<LayoutElement>()->SetIgnoresLayout(true);
    canvas.RunFrames(1);
    // The column's top is at 200 - 40 = 160, which gives 160 - 30 = 130 and then 130 - 5 - 50 =
    // 75. The preferred width of 500 is cut to 300 - 10 - 30 = 260.
    EXPECT_EQ(PlaceOf(first), Rect(10, 130, 100, 30));
    EXPECT_EQ(PlaceOf(second), Rect(10, 75, 260, 50));
    EXPECT_EQ(PlaceOf(outside), Rect(0, 0, 10, 10));

    first->object->SetActive(false);
    canvas.RunFrames(1);
    // An inactive child takes up neither height nor spacing: 160 - 50 = 110.
    EXPECT_EQ(PlaceOf(second).y, 110);
    column->SetAlignment(Alignment::LOWER_RIGHT);
    second->object->Get<LayoutElement>()->SetPreferredSize({20, 20});
    canvas.RunFrames(1);
    EXPECT_EQ(PlaceOf(second), Rect(250, 20, 20, 20));
    DestroyNow(second->object);
    first->object->SetActive(true);
    canvas.RunFrames(1);
    EXPECT_EQ(PlaceOf(first).y, 20);
}

TEST_F(Layout, SharesTheRoomOfARow) {
    auto row = panel->object->Add<HorizontalLayout>();
    auto fixed = AddSized(panel, {60, 30});
    auto one = AddSized(panel, {0, 30}, {1, -1});
    auto two = AddSized(panel, {0, 30}, {2, -1});
    canvas.RunFrames(1);
    // The fixed child takes 60, and the other 240 are split 1 to 2 into 80 and 160.
    EXPECT_EQ(PlaceOf(fixed), Rect(0, 170, 60, 30));
    EXPECT_EQ(PlaceOf(one), Rect(60, 170, 80, 30));
    EXPECT_EQ(PlaceOf(two), Rect(140, 170, 160, 30));
    row->SetExpands(false, true);
    panel->SetWidth(150);
    canvas.RunFrames(1);
    // Now 150 - 60 = 90 are left for shares of 30 and 60, so the last child begins at 60 + 30 =
    // 90.
    EXPECT_EQ(PlaceOf(two), Rect(90, 0, 60, 200));
}

TEST_F(Layout, FillsAGridRowByRow) {
    auto grid = panel->object->Add<GridLayout>();
    grid->SetCellSize({90, 40});
    grid->SetSpacing({10, 10});
    std::vector<Ref<RectTransform>> cells;
    for (int cell = 0; cell < 4; ++cell) cells.push_back(AddSized(panel, {1, 1}));
    canvas.RunFrames(1);
    // Three cells need 3 * 90 + 2 * 10 = 290 of the 300. The fourth wraps to y = 200 - 40 - 10 -
    // 40 = 110.
    EXPECT_EQ(PlaceOf(cells[2]), Rect(200, 160, 90, 40));
    EXPECT_EQ(PlaceOf(cells[3]), Rect(0, 110, 90, 40));
    grid->SetColumns(2);
    canvas.RunFrames(1);
    EXPECT_EQ(PlaceOf(cells[3]), Rect(100, 110, 90, 40));
}

TEST_F(Layout, FitsNestedContent) {
    panel->object->Add<VerticalLayout>();
    panel->object->Add<SizeFitter>()->SetFit(SizeFitter::PREFERRED, SizeFitter::PREFERRED);
    auto row = canvas.Add("row", panel);
    row->object->Add<HorizontalLayout>();
    AddSized(row, {30, 20});
    auto last = AddSized(row, {40, 25});
    canvas.RunFrames(1);
    EXPECT_EQ(panel->Rect().Size(), Vector2(70, 25));
    last->object->Get<LayoutElement>()->SetPreferredSize({100, 100});
    // No frame runs here, so the rebuild alone has to carry the new size from the row's child up
    // to the panel.
    Layouts::RebuildNow(*panel);
    EXPECT_EQ(panel->Rect().Size(), Vector2(130, 100));
    EXPECT_EQ(PlaceOf(last), Rect(30, 0, 100, 100));
}
