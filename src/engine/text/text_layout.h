#pragma once

#include <vector>

#include "engine/math/vectors.h"
#include "engine/reflection/enum_table.h"
#include "engine/text/shaped_text.h"

namespace engine {

enum class TextAlignment { LEFT, CENTRE, RIGHT };
inline EnumTable Describe(TextAlignment) {
    return EnumTable::Of<TextAlignment::LEFT, TextAlignment::CENTRE, TextAlignment::RIGHT>();
}

enum class TextAnchor { TOP, MIDDLE, BOTTOM };
inline EnumTable Describe(TextAnchor) {
    return EnumTable::Of<TextAnchor::TOP, TextAnchor::MIDDLE, TextAnchor::BOTTOM>();
}

// What happens to lines and letters that the box has no room for.
enum class TextOverflow { SHOWN, CUT, ELLIPSIS };
inline EnumTable Describe(TextOverflow) {
    return EnumTable::Of<TextOverflow::SHOWN, TextOverflow::CUT, TextOverflow::ELLIPSIS>();
}

struct TextBox {
    Vector2 area{0, 0};
    float size = 24;
    float smallestSize = 0; // above 0 the text shrinks down to it until it fits
    float lineSpacing = 1;
    bool isWrapped = true;
    TextAlignment alignment = TextAlignment::LEFT;
    TextAnchor anchor = TextAnchor::TOP;
    TextOverflow overflow = TextOverflow::SHOWN;

    bool operator==(const TextBox&) const = default;
};

// Places are measured from the upper left corner of the box, y up.
struct TextLine {
    std::uint32_t begin; // glyphs
    std::uint32_t end;
    float left;
    float width; // without the blanks at its end
    float baseline;
    float top;
    float bottom;
    bool hasEllipsis;
};

// A text broken into lines and put into its box. The same with and without a window, and at any canvas scale.
class TextLayout {
public:
    void SetText(ShapedText shaped);
    void Arrange(const TextBox& box);

    const ShapedText& Text() const { return text; }
    const std::vector<TextLine>& Lines() const { return lines; }
    float Size() const { return size; } // after shrinking

    // The room that it takes when lines may become so wide.
    Vector2 Measure(const TextBox& box, float width) const;

    // The place in the shown text that a point is nearest to.
    std::uint32_t ByteAt(const Vector2& point) const;
    // Where a caret before that byte stands: its middle and its line.
    struct Caret {
        float x;
        const TextLine* line;
    };
    Caret CaretAt(std::uint32_t byte) const;

private:
    // In shares of the text's size.
    struct BrokenLine {
        std::uint32_t begin;
        std::uint32_t end;
        float width;
        float height; // how much larger than usual
    };
    struct BrokenText {
        std::vector<BrokenLine> lines;
        bool hasSplitWords = false;
    };
    BrokenText Break(float width) const;
    BrokenLine MakeLine(std::uint32_t begin, std::uint32_t end) const;
    float HeightOf(const std::vector<BrokenLine>& broken, float lineSpacing) const;
    bool Fits(const TextBox& box, float atSize) const;
    float ChooseSize(const TextBox& box) const;
    bool DropLines(std::vector<BrokenLine>& broken, const TextBox& box) const;
    void Shorten(TextLine& line, float width) const;
    void Align(const TextBox& box);

    template <class Visit>
    void ForEachCaret(const TextLine& line, Visit visit) const;

    ShapedText text;
    std::vector<TextLine> lines;
    float size = 0;
};

} // namespace engine
