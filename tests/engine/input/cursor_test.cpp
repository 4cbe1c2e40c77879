/*
 * Checks that the cursor's image appears at the mouse, and that hiding it or touching the screen
 * leaves nothing to draw.
 */
#include "engine/input/cursor.h"

#include "engine/input/devices.h"
#include "engine/render/drawing.h"
#include "support/test_game.h"

using namespace engine;

TEST(Cursor, ShowsItsImageWhereTheMousePoints) {
    TestEngine engine;
    Texture arrow;
    arrow.SetSize(8, 16);
    arrow.isSmooth = false;
    for (int y = 0; y < 8; ++y) {
        for (int x = 0; x < 8; ++x) arrow.SetTexel(x, y, {1, 0, 0, 1});
    }
    Cursor::image = Asset<Texture>(&arrow);
    Devices::MovePointer({100, 620});
    engine.RunFrames(1);
    const Texture shown = Drawing::Shot();
    // Pointer height 620 is row 100 of the shot, whose rows count downwards. The red half covers
    // rows 100 to 107; the unfilled half shows the background.
    EXPECT_GT(shown.Texel(101, 101).r, 0.9f);
    EXPECT_GT(shown.Texel(106, 106).r, 0.9f);
    EXPECT_EQ(shown.Texel(101, 112).r, shown.Texel(90, 90).r);

    Cursor::isVisible = false;
    EXPECT_FALSE(Cursor::DrawList());
    Cursor::isVisible = true;
    Devices::SetTouch(1, {300, 300}, true);
    engine.RunFrames(1);
    EXPECT_FALSE(Cursor::DrawList());
}
