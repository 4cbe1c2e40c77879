#pragma once

#include <cstdint>
#include <vector>

#include "engine/text/font.h"
#include "engine/text/markup.h"

namespace engine {

// Lengths are in shares of the text's size, so that a text is shaped once for all sizes and widths.
struct ShapedGlyph {
    enum Break : std::uint8_t { NONE, ALLOWED, FORCED };

    std::uint32_t byte = 0;      // where its character begins in the shown text
    std::uint32_t character = 0; // how many characters stand before it
    std::uint32_t span = 0;
    std::uint32_t glyph = 0;
    const FontFace* face = nullptr; // none for pictures
    float size = 1;
    float advance = 0;
    Vector2 offset{0, 0};
    Break breakBefore = NONE; // whether a line can or must begin with it
    bool isBlank = false;     // may hang over the end of a line
};

// What a text looks like before it is broken into lines. Scripts run from left to right.
struct ShapedText {
    MarkedText marked;
    std::vector<ShapedGlyph> glyphs;
    ShapedGlyph ellipsis;
    std::uint32_t characterCount = 0;
    bool isTrembling = false;
    float ascent = 0; // from the baseline to the top of a line
    float descent = 0;
};

ShapedText ShapeText(MarkedText marked, const Font& font);

} // namespace engine
