#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/assets/asset.h"

namespace engine {

class FontFile;

// One of a font's files, and what has to be done to it because the family has no such file of its own.
struct FontFace {
    static constexpr float emboldening = 1 / 24.0f; // of its size: how much wider glyphs get

    const FontFile* file;
    bool isEmboldened = false;
    bool isSlanted = false;

    bool operator==(const FontFace&) const = default;
};

// A typeface for texts. Each character is drawn with the first of the installed families that has it.
class Font final : public DataAsset {
public:
    std::vector<std::string> families{"Andika", "DejaVu Sans"};
    int weight = 400;        // 300 is light, 700 bold
    float lineHeight = 1.3f; // times the size; capital letters stand in the middle of it

    // Never empty.
    const std::vector<FontFace>& Faces(bool isBold, bool isItalic) const;
    // What texts without a font of their own take.
    static const Font& Default();

    static void Describe(TypeBuilder<Font>& type);

private:
    mutable std::array<std::vector<FontFace>, 4> faces;
};

} // namespace engine
