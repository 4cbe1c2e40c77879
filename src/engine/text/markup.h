#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/math/vectors.h"
#include "engine/render/texture.h"

namespace engine {

// How a stretch of text looks, as its tags say.
struct TextStyle {
    std::optional<Colour> colour; // none is the text's own
    bool isBold = false;
    bool isItalic = false;
    float size = 1;    // times the text's own
    float spacing = 0; // from each character to the next, times the text's size; 0 is the font's own
    float shake = 0;   // how strongly characters tremble, from 0 to 1

    bool operator==(const TextStyle&) const = default;
};

struct TextSpan {
    std::uint32_t begin = 0; // a byte of the shown text; it lasts to the next span
    TextStyle style;
    Asset<Sprite> sprite; // in place of the one character of the span
    bool isTinted = false;
};

// A text without its tags, and what they said. There is always a span at 0.
struct MarkedText {
    std::string shown;
    std::vector<TextSpan> spans;
};

// Reads <color=#RRGGBB>, <b>, <i>, <size=20> or <size=80%>, <mspace=10>, <shake a=0.1>, each until its closing tag or
// the end, and <sprite name="X" tint=1>. Whatever else stands in angle brackets is plain text.
MarkedText ParseMarkup(std::string_view text, float size);
// For what people typed: no tags.
MarkedText PlainText(std::string text);

} // namespace engine
