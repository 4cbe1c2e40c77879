/*
 * Checks the text component and the typewriter through what the canvas finally draws. The tests
 * set a text, run frames so that the canvas rebuilds its draw list, and then look at vertices,
 * batches and colours. Each glyph or picture takes four vertices in a row, so the corners of
 * number n start at 4 * n.
 */
#include "engine/text/text.h"

#include <cmath>

#include "engine/objects/time.h"
#include "engine/text/typewriter.h"
#include "support/test_canvas.h"

using namespace engine;

namespace {

// The top byte of a vertex colour is its opacity. Letters that are still hidden may be in the list
// with an opacity of zero, and they aren't counted.
int ShownGlyphs(const CanvasDrawList& list) {
    int corners = 0;
    for (const CanvasVertex& vertex : list.vertices) corners += vertex.colour >> 24 != 0;
    return corners / 4;
}

} // namespace

TEST(Text, StandsOnWholePixelsAtAnyScale) {
    TestCanvas canvas;
    // The fractional position and the uneven reference widths would put letters between pixels if
    // nothing rounded them.
    auto text = canvas.Add("text", {}, {10.3f, 20.7f, 400, 50})->object->Add<Text>();
    text->SetText("Harbour");
    for (const float width : {1280.0f, 1000.0f, 853.3f}) {
        canvas.canvas->referenceSize = {width, width * 720 / 1280};
        canvas.RunFrames(2);
        const auto& vertices = canvas.canvas->DrawList().vertices;
        ASSERT_EQ(vertices.size(), 4 * 7u);
        for (const CanvasVertex& vertex : vertices) {
            EXPECT_NEAR(vertex.position.x, std::round(vertex.position.x), 0.01f);
            EXPECT_NEAR(vertex.position.y, std::round(vertex.position.y), 0.01f);
        }
    }
}

TEST(Text, StaysReadableWhenTooManyGlyphsPiledUp) {
    TestCanvas canvas;
    auto text = canvas.Add("text", {}, {0, 0, 400, 50})->object->Add<Text>();
    text->SetText("Harbour");
    auto large = canvas.Add("large")->object->Add<Text>();
    large->SetText("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789");
    // Many glyphs at several huge sizes crowd the glyph texture, while "Harbour" itself never
    // changes. Its letters must still point at their own ink after each step.
    for (const float size : {300.0f, 350.0f, 400.0f, 12.0f, 13.0f}) {
        large->SetSize(size);
        canvas.RunFrames(1);
        const CanvasDrawList& list = canvas.canvas->DrawList();
        for (int letter = 0; letter < 7; ++letter) {
            // Corners 0 and 2 lie opposite each other, so their mean is the middle of the glyph.
            // The first seven glyphs are "Harbour", which was added first.
            const Vector2 middle = (list.vertices[4 * letter].uv + list.vertices[4 * letter + 2].uv) / 2.0f;
            float ink = 0;
            // The middle of a letter may be hollow, as in an "o", so seven points side by side are
            // added up.
            for (int x = -3; x <= 3; ++x) ink += list.batches[0].texture->Sample(middle + Vector2(x / 1024.0f, 0)).a;
            EXPECT_GT(ink, 0.5f) << letter << " " << size;
        }
    }
}

TEST(Text, ShowsPicturesAmongItsLetters) {
    TestCanvas canvas("letters");
    auto text = canvas.Add("text", {}, {0, 0, 400, 50})->object->Add<Text>();
    text->SetColour({0, 0, 1, 0.5f});
    text->SetText(
        "A<sprite name=\"cog-icon\"/>B<color=#FF0000><sprite name=\"cog-icon\" tint=1></color><sprite name=none>");
    canvas.RunFrames(1);
    // A, B and the two known pictures count as characters; the sprite with an unknown name leaves
    // nothing.
    EXPECT_EQ(text->CharacterCount(), 4);
    const CanvasDrawList& list = canvas.canvas->DrawList();
    ASSERT_EQ(list.batches.size(), 2u);
    EXPECT_TRUE(list.batches[0].isGlyphs);
    EXPECT_EQ(list.batches[1].texture, Assets::Get<Sprite>("cog").Get());
    // Letters are drawn before pictures, so vertices 0 to 7 are A and B and the pictures start at
    // 8. An untinted picture stays white and takes just the opacity of the text, 0.5 or 0x80. The
    // tinted one takes the red of its tag too, with red in the lowest byte.
    EXPECT_EQ(list.vertices[8].colour, 0x80ffffff);
    EXPECT_EQ(list.vertices[12].colour, 0x800000ff);
    EXPECT_GT(list.vertices[8].position.x, list.vertices[0].position.x);
    // Although it is drawn later, the first picture stands between A and B.
    EXPECT_LT(list.vertices[8].position.x, list.vertices[4].position.x);
}

TEST(Text, TellsOfNewTexts) {
    TestCanvas canvas;
    auto text = canvas.Add("text")->object->Add<Text>();
    int notices = 0;
    text->onTextChanged.Add(text.Get(), [&] { ++notices; });
    text->SetText("a");
    // Setting the same text again is no change and gives no notice.
    text->SetText("a");
    text->SetText("b");
    EXPECT_EQ(notices, 2);
}

TEST(Typewriter, TypesInGameTimeAndCanBeSkipped) {
    TestCanvas canvas;
    auto object = canvas.Add("text", {}, {0, 0, 400, 50})->object;
    object->Add<Text>();
    auto typewriter = object->Add<Typewriter>();
    typewriter->charactersPerSecond = 10;
    std::string notices;
    typewriter->onTypingStarted.Add(typewriter.Get(), [&] { notices += "started "; });
    typewriter->onFullyShown.Add(typewriter.Get(), [&] { notices += "shown "; });

    object->SetActive(false);
    // While the object is inactive the typing waits, and even the start isn't announced.
    typewriter->Show("<b>Aye</b>Aye");
    canvas.RunSeconds(1);
    EXPECT_EQ(notices, "");
    object->SetActive(true);
    canvas.RunSeconds(0.35);
    EXPECT_EQ(notices, "started ");
    // At 10 characters a second, 0.35 seconds show three whole letters. The tags take no time.
    EXPECT_EQ(ShownGlyphs(canvas.canvas->DrawList()), 3);
    Time::scale = 0;
    canvas.RunSeconds(1);
    EXPECT_EQ(ShownGlyphs(canvas.canvas->DrawList()), 3);
    Time::scale = 1;
    // 0.75 seconds of game time have now passed, more than the 0.6 that six letters need.
    canvas.RunSeconds(0.4);
    EXPECT_EQ(notices, "started shown ");

    typewriter->Show("Land");
    canvas.RunFrames(1);
    typewriter->Skip();
    // The second skip finds the text fully shown and must not announce it again.
    typewriter->Skip();
    canvas.RunFrames(1);
    EXPECT_EQ(notices, "started shown started shown ");
    EXPECT_EQ(ShownGlyphs(canvas.canvas->DrawList()), 4);
}

TEST(Typewriter, AHandlerCanShowTheNextText) {
    TestCanvas canvas;
    auto object = canvas.Add("text")->object;
    auto text = object->Add<Text>();
    auto typewriter = object->Add<Typewriter>();
    int count = 0;
    typewriter->onTypingStarted.Add(typewriter.Get(), [&] {
        if (++count < 3) typewriter->Show("line " + std::to_string(count));
    });
    typewriter->Show("line 0");
    canvas.RunFrames(1);
    EXPECT_EQ(text->GetText(), "line 1");
    canvas.RunSeconds(1);
    EXPECT_EQ(text->GetText(), "line 2");
    EXPECT_EQ(count, 3);
}
