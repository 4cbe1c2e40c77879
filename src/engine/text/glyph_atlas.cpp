/*
 * Draws glyphs with FreeType into the opacity of large texture pages and remembers where each one
 * stands. GlyphAtlas::Get() rounds the size, looks the glyph up by a packed key, and on a miss
 * renders it, finds room on a page and copies it there. FreeType's glyph slot is shared by all
 * glyphs of a file, so a bitmap has to be copied before the next one is loaded. DropWhenFull()
 * empties everything together, because the remembered pictures point into the pages.
 */
#include "engine/text/glyph_atlas.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/text/font_file.h"

#include FT_OUTLINE_H
#include FT_SYNTHESIS_H

namespace engine {
namespace {

constexpr int pageSize = 1024;
// An empty column and row after each glyph, so that filtering doesn't mix in its neighbour.
constexpr int border = 1;
constexpr std::size_t mostPages = 8;
constexpr float largestGlyph = 400; // larger ones are drawn in this size and stretched

// Glyphs stand in rows; each goes to the first row that is high enough, but not much higher.
class Page {
public:
    Page() { texture.SetSize(pageSize, pageSize); }

    // The upper left corner of a free place.
    bool FindPlace(int width, int height, IntVector2& place) {
        for (Row& row : rows) {
            // A glyph 20 high takes rows from 20 to 27 high; the limit keeps small glyphs from
            // wasting high rows.
            if (height > row.height || row.height > height + height / 4 + 2 || row.used + width > pageSize) continue;
            place = {row.used, row.top};
            row.used += width;
            return true;
        }
        const int top = rows.empty() ? 0 : rows.back().top + rows.back().height;
        if (top + height > pageSize || width > pageSize) return false;
        rows.push_back({top, height, width});
        place = {0, top};
        return true;
    }

    void Draw(const FT_Bitmap& bitmap, const IntVector2& place) {
        for (unsigned y = 0; y < bitmap.rows; ++y) {
            const unsigned char* from = bitmap.buffer + static_cast<std::ptrdiff_t>(y) * bitmap.pitch;
            // The place counts from the top row, with four bytes to a pixel; only the fourth, the
            // opacity, is written.
            std::uint8_t* to = &texture.Pixels()[4 * ((place.y + y) * std::size_t{pageSize} + place.x)];
            for (unsigned x = 0; x < bitmap.width; ++x) to[4 * x + 3] = from[x];
        }
        texture.MarkRows(place.y, place.y + static_cast<int>(bitmap.rows));
    }

    void Clear() {
        rows.clear();
        std::ranges::fill(texture.Pixels(), 0);
        texture.MarkRows(0, pageSize);
    }

    bool IsEmpty() const { return rows.empty(); }

    Texture texture;

private:
    struct Row {
        int top;
        int height;
        int used;
    };
    std::vector<Row> rows;
};

struct Atlas {
    // Pages are held by pointer, so the textures stay where they are when the vector grows.
    std::vector<std::unique_ptr<Page>> pages;
    std::unordered_map<std::uint64_t, GlyphPicture> glyphs;
};

Atlas& TheAtlas() {
    static Atlas atlas;
    return atlas;
}

// Sizes that look the same share their pictures.
int HalfPixels(float pixels) {
    // Steps are half a pixel below 48 pixels, a whole one below 128 and four above: 201 pixels
    // become 400 half pixels, the picture of size 200. The result is at least 1, so no glyph gets
    // size zero.
    const int step = pixels < 48 ? 1 : pixels < 128 ? 2 : 8;
    return std::max(1, static_cast<int>(std::lround(2 * pixels / static_cast<float>(step))) * step);
}

std::uint64_t KeyOf(const FontFace& face, std::uint32_t glyph, int halfPixels, int quarters) {
    // From the top: 16 bits for the file, 24 for the glyph, 16 for the size, 6 for the quarters
    // and one for each imitated style. A value that outgrows its bits would run into its
    // neighbour's.
    return std::uint64_t{face.file->id} << 48 | std::uint64_t{glyph} << 24 | std::uint64_t(halfPixels) << 8 |
           std::uint64_t(quarters) << 2 | std::uint64_t{face.isEmboldened} << 1 | std::uint64_t{face.isSlanted};
}

const FT_Bitmap* Render(const FontFace& face, std::uint32_t glyph, int halfPixels, int quarters) {
    const FT_Face drawer = face.file->Drawer();
    // FreeType counts in 64ths of a point, and at 72 dpi a point is a pixel. So 25 half pixels
    // give 800, which is 12.5 pixels.
    if (FT_Set_Char_Size(drawer, 0, halfPixels * 32, 72, 72) != 0) return nullptr;
    // Embedded bitmaps are refused because the steps below need an outline.
    if (FT_Load_Glyph(drawer, glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0) return nullptr;
    if (face.isEmboldened) FT_GlyphSlot_Embolden(drawer->glyph);
    if (face.isSlanted) FT_GlyphSlot_Oblique(drawer->glyph);
    // A quarter of a pixel is 16 of these 64ths.
    FT_Outline_Translate(&drawer->glyph->outline, quarters * 16, 0);
    if (FT_Render_Glyph(drawer->glyph, FT_RENDER_MODE_NORMAL) != 0) return nullptr;
    return &drawer->glyph->bitmap;
}

Page& PageWithRoom(int width, int height, IntVector2& place) {
    auto& pages = TheAtlas().pages;
    for (const auto& page : pages) {
        if (page->FindPlace(width, height, place)) return *page;
    }
    pages.push_back(std::make_unique<Page>());
    // A new page has room, since Draw() turns away whatever is larger than a page.
    pages.back()->FindPlace(width, height, place);
    return *pages.back();
}

GlyphPicture Draw(const FontFace& face, std::uint32_t glyph, int halfPixels, int quarters) {
    const FT_Bitmap* bitmap = Render(face, glyph, halfPixels, quarters);
    // Blanks such as the space get a picture without a page, which is remembered like any other.
    if (!bitmap || bitmap->width == 0 || bitmap->rows == 0) return {};

    const int width = static_cast<int>(bitmap->width);
    const int height = static_cast<int>(bitmap->rows);
    if (std::max(width, height) + border > pageSize) return {};
    IntVector2 place{0, 0};
    Page& page = PageWithRoom(width + border, height + border, place);
    page.Draw(*bitmap, place);
    const FT_GlyphSlot slot = face.file->Drawer()->glyph;
    const auto share = [](int pixel) { return static_cast<float>(pixel) / pageSize; };
    return {.page = &page.texture,
            .uvMin = {share(place.x), 1 - share(place.y + height)},
            .uvMax = {share(place.x + width), 1 - share(place.y)},
            .offset = {slot->bitmap_left, slot->bitmap_top - height},
            .size = {width, height}};
}

} // namespace

GlyphPicture GlyphAtlas::Get(const FontFace& face, std::uint32_t glyph, float pixels, int quarters) {
    const int halfPixels = HalfPixels(std::min(pixels, largestGlyph));
    const auto [place, isNew] = TheAtlas().glyphs.try_emplace(KeyOf(face, glyph, halfPixels, quarters));
    if (isNew) place->second = Draw(face, glyph, halfPixels, quarters);
    GlyphPicture picture = place->second;
    // At 800 pixels the picture of size 400 is used with its offset and size doubled.
    if (pixels > largestGlyph) {
        picture.offset *= pixels / largestGlyph;
        picture.size *= pixels / largestGlyph;
    }
    return picture;
}

bool GlyphAtlas::DropWhenFull() {
    Atlas& atlas = TheAtlas();
    // Pages fill from the first on, and they stay allocated after a drop. So their number alone
    // doesn't tell: the atlas is full only when the page past the limit holds something.
    if (atlas.pages.size() <= mostPages || atlas.pages[mostPages]->IsEmpty()) return false;
    atlas.glyphs.clear();
    for (const auto& page : atlas.pages) page->Clear();
    return true;
}

} // namespace engine
