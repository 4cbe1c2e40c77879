/*
 * Checks how shaped text is broken into lines, measured, aligned, shortened, shrunk and searched
 * for carets. The helpers run markup through parsing, shaping and arranging, then turn the
 * resulting lines back into strings or widths. Box widths are mostly taken from measured sample
 * texts, so the expectations don't depend on the metrics of the default font.
 */
#include "engine/text/text_layout.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TextLayout LayOut(const std::string& text, const TextBox& box) {
    TextLayout layout;
    // The same size goes to the parser and to the box, because the parser stores tagged sizes
    // relative to it.
    layout.SetText(ShapeText(ParseMarkup(text, box.size), Font::Default()));
    layout.Arrange(box);
    return layout;
}

std::vector<std::string> LinesOf(const TextLayout& layout) {
    const ShapedText& text = layout.Text();
    // Lines are ranges of glyphs, while the text is cut by bytes. The end of the last line is one
    // past the last glyph, which has no byte of its own, so it maps to the length of the text.
    const auto byteOf = [&](std::uint32_t glyph) {
        return glyph < text.glyphs.size() ? text.glyphs[glyph].byte : text.marked.shown.size();
    };
    std::vector<std::string> lines;
    for (const TextLine& line : layout.Lines()) {
        lines.push_back(text.marked.shown.substr(byteOf(line.begin), byteOf(line.end) - byteOf(line.begin)));
        if (line.hasEllipsis) lines.back() += "…";
    }
    return lines;
}

// Without wrapping, a text that has no line break is one line, and its width is that of the whole
// text.
float WidthOf(const std::string& text, float size = 20) {
    return LayOut(text, {.size = size, .isWrapped = false}).Lines().front().width;
}

} // namespace

TEST(TextLayout, BreaksLinesWhereReadersExpectIt) {
    using Lines = std::vector<std::string>;
    // Each row holds a text, a sample whose width becomes that of the box, and the lines expected.
    // In "1,234.50 $5" the space after the number hangs over the edge without forcing a break.
    // "debt -$" would fit, yet the amount stays whole and moves down. Only a word with no place to
    // break is split between letters.
    for (const auto& [text, widest, lines] : {
             std::tuple{"The old boat", "The old ", Lines{"The old ", "boat"}},
             {"one\ntwo\n", "one two", Lines{"one\n", "two\n", ""}},
             {"well-known", "well-kn", Lines{"well-", "known"}},
             {"1,234.50 $5", "1,234.50", Lines{"1,234.50 ", "$5"}},
             {"debt -$15", "debt -$", Lines{"debt ", "-$15"}},
             {"Unbreakable", "Unbreak", Lines{"Unbreak", "able"}},
             {"", "wide", Lines{""}},
         }) {
        EXPECT_EQ(LinesOf(LayOut(text, {.area = {WidthOf(widest), 500}, .size = 20})), lines) << text;
    }
}

TEST(TextLayout, TakesTheRoomThatItMeasured) {
    for (const float size : {7.3f, 20.0f, 61.7f}) {
        const TextBox box{.size = size};
        TextLayout layout = LayOut("Köder gegen Öl <size=150%>tauschen</size>", box);
        // The limit is so wide that nothing wraps. Arranging in exactly the measured room must
        // then give one line again, so rounding must not push the last word down, at odd sizes
        // either.
        const Vector2 room = layout.Measure(box, 1e9f);
        layout.Arrange({.area = room, .size = size});
        ASSERT_EQ(layout.Lines().size(), 1u);
        EXPECT_NEAR(layout.Lines()[0].width, room.x, 0.01f);
        // Lines lie below the top of the box at 0, so their heights are negative.
        EXPECT_NEAR(layout.Lines()[0].bottom, -room.y, 0.01f);
        // Half the width forces a second line, which needs more height.
        EXPECT_GT(layout.Measure(box, room.x / 2).y, room.y);
    }
}

TEST(TextLayout, AlignsInItsBox) {
    const float width = WidthOf("boat");
    for (const auto& [alignment, left] : {std::pair{TextAlignment::LEFT, 0.0f},
                                          {TextAlignment::CENTRE, (200 - width) / 2},
                                          {TextAlignment::RIGHT, 200 - width}}) {
        // The space at the end must not count: with it, the centred and right-aligned text would
        // stand too far to the left.
        const auto layout = LayOut("boat ", {.area = {200, 100}, .size = 20, .alignment = alignment});
        EXPECT_NEAR(layout.Lines()[0].left, left, 0.01f);
    }
    const auto layout = LayOut("boat", {.area = {200, 100}, .size = 20, .anchor = TextAnchor::BOTTOM});
    EXPECT_NEAR(layout.Lines()[0].bottom, -100, 0.01f);
}

TEST(TextLayout, EndsWithAnEllipsisWhereTheBoxDoes) {
    const auto lines = LinesOf(LayOut(
        "The old boat sails", {.area = {WidthOf("The old"), 60}, .size = 20, .overflow = TextOverflow::ELLIPSIS}));
    ASSERT_GE(lines.size(), 1u);
    EXPECT_TRUE(lines.back().ends_with("…")) << lines.back();
    // With wrapping off there is just one line, and the ellipsis has to fit in the width as well.
    // That is why letters of "old" give way to it.
    const TextBox oneLine{
        .area = {WidthOf("The old"), 60}, .size = 20, .isWrapped = false, .overflow = TextOverflow::ELLIPSIS};
    const TextLayout shortened = LayOut("The old boat sails", oneLine);
    EXPECT_EQ(LinesOf(shortened), std::vector<std::string>{"The o…"});
    EXPECT_LE(shortened.Lines()[0].width, oneLine.area.x);
}

TEST(TextLayout, ShrinksUntilItFits) {
    // "Continue" is as wide as the box at size 20, so it shrinks from 40 to about 20. "Go" fits as
    // it is, and the long sentence stops at the smallest size.
    const TextBox box{.area = {WidthOf("Continue", 20), 100}, .size = 40, .smallestSize = 10, .isWrapped = false};
    EXPECT_NEAR(LayOut("Continue", box).Size(), 20, 0.5f);
    EXPECT_EQ(LayOut("Go", box).Size(), 40);
    EXPECT_EQ(LayOut("Continue the journey to the north", box).Size(), 10);
}

TEST(TextLayout, SpacesCharactersEvenly) {
    for (const char* digits : {"11111", "08:45"}) {
        // Five characters of 13 each make 65, whatever their own widths are, the narrow colon
        // included.
        EXPECT_NEAR(WidthOf(std::string("<mspace=13>") + digits), 65, 0.01f);
    }
}

TEST(TextLayout, FindsCharactersAndCarets) {
    const std::string text = "Öl an\nBord";
    const TextLayout layout = LayOut(text, {.area = {300, 100}, .size = 20});
    for (std::uint32_t byte = 0; byte <= text.size(); ++byte) {
        // The Ö takes two bytes, so byte 1 is no place for a caret.
        if (byte == 1) continue; // inside the Ö
        const auto [x, line] = layout.CaretAt(byte);
        EXPECT_EQ(layout.ByteAt({x, (line->top + line->bottom) / 2}), byte);
        // Bytes 0 to 6 are on the first line, the line break at 6 included; "Bord" starts at 7.
        EXPECT_EQ(line == &layout.Lines()[0], byte < 7);
    }
    EXPECT_EQ(layout.ByteAt({999, -5}), 6u); // the end of the first line
    EXPECT_EQ(layout.ByteAt({999, -999}), text.size());
    EXPECT_EQ(LayOut("", {.area = {300, 100}, .size = 20}).ByteAt({5, -5}), 0u);
}
