#pragma once

#include <hb.h>

#include <memory>
#include <string>

#include <ft2build.h>
#include FT_FREETYPE_H

namespace engine {

// A font file, read once and kept for the whole run: HarfBuzz shapes with it, FreeType draws its glyphs.
// All lengths are in shares of the font's size.
class FontFile {
public:
    // nullptr when it can't be read.
    static const FontFile* Get(const std::string& path, int index);

    std::uint16_t id; // small, for keys
    float capitalHeight;
    float unitsPerSize;

    hb_font_t* Shaper() const { return shaper.get(); }
    FT_Face Drawer() const { return drawer.get(); }
    // 0 when it lacks the character.
    std::uint32_t GlyphOf(char32_t character) const;

private:
    FontFile(std::uint16_t id, FT_Face face, hb_font_t* font);

    std::unique_ptr<hb_font_t, decltype(&hb_font_destroy)> shaper;
    std::unique_ptr<FT_FaceRec_, decltype(&FT_Done_Face)> drawer;
};

} // namespace engine
