/*
 * Keeps a text's shape and layout and redoes them only when asked: changes clear flags, and Shaped
 * and Layout do the work that the flags call for. Shaping depends on words, font and size,
 * arranging also on the box, so a new rectangle costs no new shaping. Painted texts that tremble
 * enter a shared list, which RunFrame empties by marking them changed.
 */
#include "engine/text/text.h"

#include <limits>

#include "engine/objects/component_index.h"
#include "engine/reflection/type_builder.h"
#include "engine/text/glyph_atlas.h"
#include "engine/text/text_painter.h"

namespace engine {
namespace {

std::vector<Ref<Text>>& Trembling() {
    static std::vector<Ref<Text>> texts; // that were painted since the last frame
    return texts;
}

} // namespace

void Text::SetText(std::string newText) {
    if (text == newText) return;
    text = std::move(newText);
    Mark(SHAPE);
    onTextChanged.Raise();
}

void Text::Mark(Changed changed) {
    // Colour or the number of visible characters moves nothing, so shape and layout stay as they
    // are.
    if (changed == LOOK) return MarkChanged();
    isArranged = false;
    if (changed == SHAPE) isShaped = false;
    MarkSizeChanged();
}

const TextLayout& Text::Shaped() {
    if (isShaped) return layout;
    // The size goes into the tags' shares, which is why a new size needs new shaping.
    layout.SetText(ShapeText(isRich ? ParseMarkup(text, size) : PlainText(text), font ? *font : Font::Default()));
    isShaped = true;
    isArranged = false;
    return layout;
}

const TextLayout& Text::Layout() {
    // Must come first, as new shaping clears isArranged.
    Shaped();
    const TextBox box = Box(Rectangle().Rect().Size());
    // The box is compared because the rectangle can change without a call to Mark.
    if (isArranged && arrangedIn == box) return layout;
    layout.Arrange(box);
    arrangedIn = box;
    isArranged = true;
    return layout;
}

TextBox Text::Box(const Vector2& area) const {
    return {area, size, smallestSize, lineSpacing, isWrapped, alignment, anchor, overflow};
}

int Text::CharacterCount() { return static_cast<int>(Shaped().Text().characterCount); }

float Text::PreferredWidth() {
    constexpr float unlimited = std::numeric_limits<float>::infinity();
    // Measure takes its width separately and ignores the box's area, so an empty one will do.
    return Shaped().Measure(Box({}), unlimited).x;
}

float Text::PreferredHeight(float width) { return Shaped().Measure(Box({}), width).y; }

Vector2 Text::UpperLeft() const {
    const Rect& area = Rectangle().Rect();
    return {area.x, area.y + area.height};
}

std::uint32_t Text::ByteAt(const Vector2& place) { return Layout().ByteAt(place - UpperLeft()); }

Rect Text::CaretAt(std::uint32_t byte) {
    const auto [x, line] = Layout().CaretAt(byte);
    // Lines count from the upper left corner with y pointing up, so their places are negative
    // below it.
    const Vector2 corner = UpperLeft() + Vector2(x, line->bottom);
    return {corner.x, corner.y, 0, line->top - line->bottom};
}

void Text::Paint(CanvasPainter& painter) {
    PaintText(painter, Layout(),
              {.colour = GetColour(), .material = GetMaterial().Get(), .visibleCharacters = visibleCharacters});
    if (layout.Text().isTrembling) Trembling().emplace_back(this);
}

void Text::RunFrame() {
    // The list is emptied before the loop, so marking cannot disturb it. A text may be gone by
    // now, hence the test.
    for (const Ref<Text>& text : std::exchange(Trembling(), {})) {
        if (text) text->MarkChanged();
    }
    // After a drop, every text must be painted again to get its glyphs back into the atlas.
    if (!GlyphAtlas::DropWhenFull()) return;
    const auto isText = [](Component& component) { return dynamic_cast<Text*>(&component) != nullptr; };
    for (Component* text : ComponentIndex::Matching(isText)) static_cast<Text*>(text)->MarkChanged();
}

void Text::Describe(TypeBuilder<Text>& type) {
    type.Base<Graphic>();
    type.Fields<&Text::text, &Text::font, &Text::size, &Text::smallestSize, &Text::lineSpacing, &Text::isWrapped,
                &Text::isRich, &Text::alignment, &Text::anchor, &Text::overflow, &Text::onTextChanged>();
}

} // namespace engine
