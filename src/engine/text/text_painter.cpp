/*
 * Turns the lines of an arranged text into coloured quads and hands them to a canvas painter.
 * Glyphs are placed in pixels, since their sharpness depends on the pixel grid, and gathered in
 * one list. After the last line the list goes out texture by texture, scaled back to canvas units.
 * It is shared by all calls and cleared at the start of each, so one text has to be finished
 * before the next begins.
 */
#include "engine/text/text_painter.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/objects/time.h"
#include "engine/text/glyph_atlas.h"

namespace engine {
namespace {

// Flush takes isGlyph from the first quad of a texture to pick the painter's call for all of them,
// so quads that share a texture must agree on it.
struct Quad {
    const Texture* texture;
    bool isGlyph;
    Rect place; // pixels around the rectangle's pivot
    Rect uv;
    Colour colour;
};

constexpr float trembleReach = 0.35f; // of a size, for letters that shake with all their strength

// Letters tremble out of step with each other, in game time, and less sideways, so that words stay apart.
Vector2 TrembleOf(std::uint32_t character) {
    const auto angle = [&](double perSecond, double perCharacter) {
        return std::remainder(Time::now * perSecond + character * perCharacter, 2 * std::numbers::pi);
    };
    return {0.4 * std::sin(angle(37, 2.4)), std::sin(angle(43, 4.1))};
}

class GlyphWriter {
public:
    GlyphWriter(CanvasPainter& painter, const TextLayout& layout, const TextLook& look)
        : painter(painter), layout(layout), look(look), scale(painter.PixelsPerUnit()) {}

    void Write() {
        quads.clear();
        for (const TextLine& line : layout.Lines()) WriteLine(line);
        Flush();
    }

private:
    void WriteLine(const TextLine& line) {
        const Rect& area = painter.Area();
        // Baselines count down from the upper edge: y -50, height 100, baseline -20 and scale 2
        // give pixel 60. x keeps its fractions, so that rounding doesn't add up along the line.
        const float baseline = std::round((area.y + area.height + line.baseline) * scale);
        float x = (area.x + line.left) * scale;
        const float pixels = layout.Size() * scale;
        bool isVisible = look.visibleCharacters > 0;
        for (std::uint32_t at = line.begin; at < line.end; ++at) {
            const ShapedGlyph& glyph = layout.Text().glyphs[at];
            // After the loop this holds the answer for the last glyph, so the ellipsis appears
            // together with it; a line without glyphs goes by the count alone.
            isVisible = IsVisible(glyph.character);
            const TextSpan& span = layout.Text().marked.spans[glyph.span];
            const std::size_t first = quads.size();
            const Vector2 place = Vector2(x, baseline) + glyph.offset * pixels;
            if (glyph.face) {
                AddGlyph(glyph, place, pixels, ColourOf(span));
            } else if (span.sprite) {
                AddPicture(*span.sprite, place, glyph, pixels, span);
            }
            // AddGlyph adds nothing when the atlas has no page for a glyph, and back() would then
            // be the quad of an earlier one.
            if (quads.size() > first) Finish(quads.back(), glyph, span, pixels);
            x += glyph.advance * pixels;
        }
        if (line.hasEllipsis && isVisible) {
            AddGlyph(layout.Text().ellipsis, {x, baseline}, pixels, look.colour);
        }
    }

    void Finish(Quad& quad, const ShapedGlyph& glyph, const TextSpan& span, float pixels) const {
        if (!IsVisible(glyph.character)) quad.colour.a = 0;
        if (span.style.shake <= 0) return;
        const Vector2 moved = TrembleOf(glyph.character) * (trembleReach * span.style.shake * pixels);
        quad.place.x += moved.x;
        quad.place.y += moved.y;
    }

    // Compared as signed numbers, so that a negative count hides everything instead of becoming a
    // huge unsigned one. A count of 3 shows characters 0 to 2.
    bool IsVisible(std::uint32_t character) const {
        return static_cast<std::int64_t>(character) < look.visibleCharacters;
    }

    // A span's own colour still takes the look's alpha, so that marked words fade with the rest.
    Colour ColourOf(const TextSpan& span) const {
        if (!span.style.colour) return look.colour;
        Colour colour = *span.style.colour;
        colour.a *= look.colour.a;
        return colour;
    }

    // Glyphs stand on whole pixels in height and on quarters of them in width: sharp and evenly spaced.
    void AddGlyph(const ShapedGlyph& glyph, const Vector2& place, float pixels, const Colour& colour) {
        // 10.3 becomes 41 quarters: pixel 10 and step 1. Rounding down keeps the step within 0 to
        // 3 left of zero too: -0.3 gives -1 quarter, which is pixel -1 and step 3.
        const float quarters = std::round(place.x * 4);
        const float x = std::floor(quarters / 4);
        const GlyphPicture picture =
            GlyphAtlas::Get(*glyph.face, glyph.glyph, glyph.size * pixels, static_cast<int>(quarters - 4 * x));
        if (!picture.page) return;
        const Vector2 corner = Vector2(x, std::round(place.y)) + picture.offset;
        const Vector2 uvSize = picture.uvMax - picture.uvMin;
        quads.push_back({picture.page,
                         true,
                         {corner.x, corner.y, picture.size.x, picture.size.y},
                         {picture.uvMin.x, picture.uvMin.y, uvSize.x, uvSize.y},
                         colour});
    }

    void AddPicture(const Sprite& sprite, const Vector2& place, const ShapedGlyph& glyph, float pixels,
                    const TextSpan& span) {
        const Vector2 size = glm::round(Vector2(glyph.advance, glyph.size) * pixels);
        // The picture's middle goes to the height of CapitalCentre: y 100, a centre of 0.35, size
        // 1, 40 pixels and a height of 40 put its bottom at 100 + 14 - 20 = 94.
        const float bottom = place.y + CapitalCentre() * span.style.size * pixels - size.y / 2;
        const Colour colour = span.isTinted ? ColourOf(span) : Colour{1, 1, 1, look.colour.a};
        quads.push_back(
            {&sprite, false, {std::round(place.x), std::round(bottom), size.x, size.y}, {0, 0, 1, 1}, colour});
    }

    float CapitalCentre() const { return (layout.Text().ascent - layout.Text().descent) / 2; }

    // What shares a texture is drawn together.
    void Flush() {
        for (auto from = quads.begin(); from != quads.end();) {
            // A copy, since the partition moves quads while its test still compares with this one.
            // Textures A B A C become A A B C; both A go out, and the next round begins at B.
            const Quad first = *from;
            const auto end = std::stable_partition(from, quads.end(),
                                                   [&](const Quad& quad) { return quad.texture == first.texture; });
            first.isGlyph ? painter.UseGlyphs(first.texture, look.material) : painter.Use(first.texture, look.material);
            for (; from != end; ++from) AddQuad(*from);
        }
    }

    void AddQuad(const Quad& quad) {
        const Rect& pixels = quad.place;
        painter.AddQuad({pixels.x / scale, pixels.y / scale, pixels.width / scale, pixels.height / scale}, quad.uv,
                        quad.colour);
    }

    CanvasPainter& painter;
    const TextLayout& layout;
    const TextLook& look;
    const float scale;
    static inline std::vector<Quad> quads; // keeps its room
};

} // namespace

void PaintText(CanvasPainter& painter, const TextLayout& layout, const TextLook& look) {
    GlyphWriter(painter, layout, look).Write();
}

} // namespace engine
