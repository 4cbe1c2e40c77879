/*
 * Checks how tagged text is split into the characters to show and a style for each of them. Tags
 * that are unknown, unfinished or hold bad values have to stay visible as plain text.
 */
#include "engine/text/markup.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Markup, LeavesWhatIsNoTagAsItIs) {
    for (const auto& [text, shown] : {
             std::pair{"a <b>bold</b> word", "a bold word"},
             {"<color=#FF0000>red</color>, <size=80%>small</size>, <shake a=0.2>cold", "red, small, cold"},
             {"3 < 4, <3 and <unknown>", "3 < 4, <3 and <unknown>"},
             {"<color=red>no code</color>", "<color=red>no code"},
             {"open <b", "open <b"},
             {"<size=nan>x", "<size=nan>x"},
             {"", ""},
         }) {
        EXPECT_EQ(ParseMarkup(text, 20).shown, shown);
    }
    EXPECT_EQ(PlainText("<b>typed</b>").shown, "<b>typed</b>");
}

TEST(Markup, StylesStretchesUntilTheirTagsClose) {
    const MarkedText text = ParseMarkup("a<color=#FF000080>b<b>c</color>d</b>e<size=30>f<mspace=10>g", 20);
    ASSERT_EQ(text.shown, "abcdefg");
    ASSERT_EQ(text.spans.size(), text.shown.size());
    // A letter's distance from 'a' is its index in "abcdefg", and so in the spans.
    const auto style = [&](char letter) { return text.spans[letter - 'a'].style; };
    EXPECT_EQ(style('a'), TextStyle());
    EXPECT_NEAR(style('b').colour.value().a, 0.5f, 0.01f);
    EXPECT_TRUE(style('c').isBold && style('c').colour);
    // The colour closes while bold is still open, so tags needn't be nested properly.
    EXPECT_TRUE(style('d').isBold && !style('d').colour);
    EXPECT_EQ(style('e'), TextStyle());
    // Sizes are kept relative to the base of 20: 30 / 20 = 1.5 and 10 / 20 = 0.5.
    EXPECT_EQ(style('f').size, 1.5f);
    EXPECT_EQ(style('g').spacing, 0.5f);
}
