/*
 * Opens each font file once for FreeType and once for HarfBuzz, and keeps both under the path and
 * index until the program ends. Callers share the pointers that Get() returns and don't own them.
 */
#include "engine/text/font_file.h"

#include <hb-ot.h>

#include <map>

#include "engine/console/log.h"

namespace engine {
namespace {

FT_Library FreeType() {
    static const std::unique_ptr<FT_LibraryRec_, decltype(&FT_Done_FreeType)> library(
        [] {
            FT_Library made = nullptr;
            FT_Init_FreeType(&made);
            return made;
        }(),
        &FT_Done_FreeType);
    return library.get();
}

hb_font_t* MakeShaper(const std::string& path, int index) {
    hb_blob_t* bytes = hb_blob_create_from_file(path.c_str());
    hb_face_t* face = hb_face_create(bytes, static_cast<unsigned>(index));
    hb_font_t* font = hb_font_create(face);
    hb_ot_font_set_funcs(font);
    // The font holds on to the face and the face to the bytes, so these calls only give up this
    // function's own references.
    hb_face_destroy(face);
    hb_blob_destroy(bytes);
    return font;
}

} // namespace

const FontFile* FontFile::Get(const std::string& path, int index) {
    // Statics are destroyed in reverse order: made before the map, the library is still there when
    // the map's faces are closed.
    FreeType(); // must outlive the files
    static std::map<std::pair<std::string, int>, std::unique_ptr<FontFile>> files;
    const auto [place, isNew] = files.try_emplace({path, index});
    // A file that failed keeps its empty entry, so later calls return nullptr without another try
    // or warning.
    if (!isNew) return place->second.get();
    FT_Face face = nullptr;
    if (FT_New_Face(FreeType(), path.c_str(), index, &face) != 0 || !FT_IS_SCALABLE(face)) {
        FT_Done_Face(face);
        Log::Warning("The font file " + path + " can't be read");
        return nullptr;
    }
    // The new entry is already counted, so ids start at 1 and no two files share one.
    place->second.reset(new FontFile(static_cast<std::uint16_t>(files.size()), face, MakeShaper(path, index)));
    return place->second.get();
}

FontFile::FontFile(std::uint16_t id, FT_Face face, hb_font_t* font)
    : id(id),
      unitsPerSize(static_cast<float>(hb_face_get_upem(hb_font_get_face(font)))),
      shaper(font, &hb_font_destroy),
      drawer(face, &FT_Done_Face) {
    hb_position_t height = 0;
    hb_ot_metrics_get_position_with_fallback(font, HB_OT_METRICS_TAG_CAP_HEIGHT, &height);
    // HarfBuzz scales a new font to its units per em, so a height of 1400 in a font of 2000 units
    // becomes 0.7.
    capitalHeight = static_cast<float>(height) / unitsPerSize;
}

std::uint32_t FontFile::GlyphOf(char32_t character) const {
    hb_codepoint_t glyph = 0;
    return hb_font_get_nominal_glyph(shaper.get(), character, &glyph) ? glyph : 0;
}

} // namespace engine
