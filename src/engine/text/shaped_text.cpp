/*
 * Turns marked text into a row of glyphs with advances and offsets, using HarfBuzz, and notes
 * where lines can break. Run first reads the characters with their spans, scripts and faces, then
 * shapes them run by run, and last adds breaks and the ellipsis. One buffer serves both for
 * decoding and for shaping, so all characters must be read before the first run refills it. Glyphs
 * point to their faces, which must therefore outlive the shaped text.
 */
#include "engine/text/shaped_text.h"

#include <linebreak.h>

#include <memory>
#include <span>

#include "engine/text/font_file.h"

namespace engine {
namespace {

// Times the size that the text has at the picture's place.
constexpr float pictureHeight = 1.15f;
constexpr float tabWidth = 2;

using Buffer = std::unique_ptr<hb_buffer_t, decltype(&hb_buffer_destroy)>;

// One character with what decides how it is shaped.
struct Character {
    std::uint32_t byte;
    std::uint32_t span;
    char32_t code;
    hb_script_t script;
    const FontFace* face; // none for pictures and control characters
};

// A view of the buffer's own memory, good until the buffer is next changed.
std::span<hb_glyph_info_t> Infos(const Buffer& buffer) {
    unsigned count = 0;
    hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer.get(), &count);
    return {infos, count};
}

// Format characters count too, so that a zero width joiner stays in the face of the character
// before it.
bool IsMark(char32_t code) {
    const auto category = hb_unicode_general_category(hb_unicode_funcs_get_default(), code);
    return category == HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK ||
           category == HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK ||
           category == HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK || category == HB_UNICODE_GENERAL_CATEGORY_FORMAT;
}

// Glyph 0 is the one for missing characters. When no face knows the code, the first one shows that
// glyph, so faces must not be empty.
const FontFace& FaceWith(char32_t code, const std::vector<FontFace>& faces) {
    for (const FontFace& face : faces) {
        if (face.file->GlyphOf(code) != 0) return face;
    }
    return faces.front();
}

// Blanks, digits and most punctuation are common to many scripts, and combining marks inherit
// theirs; such characters fit into a run of any script.
bool HasOwnScript(hb_script_t script) {
    return script != HB_SCRIPT_COMMON && script != HB_SCRIPT_INHERITED && script != HB_SCRIPT_UNKNOWN;
}

class Shaper {
public:
    Shaper(MarkedText marked, const Font& font) : font(font), buffer(hb_buffer_create(), &hb_buffer_destroy) {
        text.marked = std::move(marked);
    }

    ShapedText Run() {
        ReadLineHeight();
        ReadCharacters();
        for (std::size_t begin = 0; begin < characters.size();) {
            // At least begin + 1, so the loop moves on; without a face it is exactly that, which
            // is why AddWithoutFace takes a single character.
            const std::size_t end = EndOfRun(begin);
            if (characters[begin].face) {
                ShapeRun(begin, end);
            } else {
                AddWithoutFace(begin);
            }
            begin = end;
        }
        MarkBreaks();
        AddEllipsis();
        for (const TextSpan& span : text.marked.spans) text.isTrembling |= span.style.shake > 0;
        text.characterCount = static_cast<std::uint32_t>(characters.size());
        return std::move(text);
    }

private:
    const std::string& Shown() const { return text.marked.shown; }
    const TextStyle& StyleOf(const Character& character) const { return text.marked.spans[character.span].style; }

    void ReadLineHeight() {
        const float capitals = font.Faces(false, false).front().file->capitalHeight;
        // Puts capitals in the middle of the line: with a line height of 1.2 and capitals of 0.7
        // the ascent is 0.95 and the descent 0.25, which leaves 0.25 free both above and below
        // them.
        text.ascent = (font.lineHeight + capitals) / 2;
        text.descent = font.lineHeight - text.ascent;
    }

    void ReadCharacters() {
        // Before shaping, an entry holds a code point and, as its cluster, the byte where the
        // character begins. After shaping, the same field holds a glyph number.
        hb_buffer_add_utf8(buffer.get(), Shown().data(), static_cast<int>(Shown().size()), 0, -1);
        const auto& spans = text.marked.spans;
        std::uint32_t span = 0;
        for (const hb_glyph_info_t& info : Infos(buffer)) {
            while (span + 1 < spans.size() && spans[span + 1].begin <= info.cluster) ++span;
            characters.push_back({info.cluster, span, info.codepoint,
                                  hb_unicode_script(hb_unicode_funcs_get_default(), info.codepoint), nullptr});
            // Set after the push because FaceOf expects the character to be the last in the list.
            characters.back().face = FaceOf(characters.back());
        }
    }

    const FontFace* FaceOf(const Character& character) const {
        if (character.code < ' ' || text.marked.spans[character.span].sprite) return nullptr;
        // The character itself is already in the list, so this is the number of characters before
        // it.
        const std::size_t before = characters.size() - 1;
        // A mark keeps the face of its base, so that both land in one run and the font can place
        // the accent.
        if (before > 0 && IsMark(character.code) && characters[before - 1].face) return characters[before - 1].face;
        const TextStyle& style = StyleOf(character);
        return &FaceWith(character.code, font.Faces(style.isBold, style.isItalic));
    }

    // Characters are shaped together where only their colour or shaking differs.
    std::size_t EndOfRun(std::size_t begin) const {
        const Character& first = characters[begin];
        if (!first.face) return begin + 1;
        hb_script_t script = first.script;
        std::size_t end = begin + 1;
        for (; end < characters.size(); ++end) {
            const Character& next = characters[end];
            if (next.face != first.face || StyleOf(next).size != StyleOf(first).size ||
                StyleOf(next).spacing != StyleOf(first).spacing) {
                break;
            }
            // Characters without a script of their own join the run. In Latin letters, a comma, a
            // blank and then Cyrillic, the run ends only at the first Cyrillic letter.
            if (!HasOwnScript(next.script)) continue;
            if (HasOwnScript(script) && next.script != script) break;
            // A run that begins with digits takes the first real script that follows.
            script = next.script;
        }
        return end;
    }

    // HarfBuzz gets the whole text and a range in it, so it sees the neighbours of the run, and
    // clusters count from the start of the whole text, as Character::byte does.
    void FillBuffer(std::string_view from, std::size_t begin, std::size_t end) {
        hb_buffer_reset(buffer.get());
        hb_buffer_add_utf8(buffer.get(), from.data(), static_cast<int>(from.size()), static_cast<unsigned>(begin),
                           static_cast<int>(end - begin));
        hb_buffer_guess_segment_properties(buffer.get());
        // From left to right the clusters never fall, which the forward walk in ShapeRun relies
        // on.
        hb_buffer_set_direction(buffer.get(), HB_DIRECTION_LTR);
    }

    void ShapeRun(std::size_t begin, std::size_t end) {
        const TextStyle& style = StyleOf(characters[begin]);
        FillBuffer(Shown(), characters[begin].byte, end < characters.size() ? characters[end].byte : Shown().size());
        // With fixed spacing a ligature would squeeze several characters into one cell, so it is
        // turned off then.
        const hb_feature_t noLigatures = {HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START,
                                          HB_FEATURE_GLOBAL_END};
        hb_shape(characters[begin].face->file->Shaper(), buffer.get(), &noLigatures, style.spacing > 0 ? 1 : 0);

        std::size_t character = begin;
        const hb_glyph_position_t* position = hb_buffer_get_glyph_positions(buffer.get(), nullptr);
        for (const hb_glyph_info_t& info : Infos(buffer)) {
            while (character + 1 < end && characters[character + 1].byte <= info.cluster) ++character;
            // A ligature goes to its first character, and several glyphs of one cluster share a
            // character. The reference holds only until the next Add.
            ShapedGlyph& glyph = Add(character);
            Place(glyph, info, *position++);
            // Marks without an advance stay over their base and get no cell of their own.
            if (style.spacing > 0 && glyph.advance > 0) Centre(glyph, style.spacing);
        }
    }

    ShapedGlyph& Add(std::size_t character) {
        const Character& shown = characters[character];
        // Control characters such as newlines count as blank, and so does the wide ideographic
        // space; a no-break space does not.
        text.glyphs.push_back({.byte = shown.byte,
                               .character = static_cast<std::uint32_t>(character),
                               .span = shown.span,
                               .face = shown.face,
                               .size = StyleOf(shown).size,
                               .isBlank = shown.code <= ' ' || shown.code == U'\u3000'});
        return text.glyphs.back();
    }

    static void Place(ShapedGlyph& glyph, const hb_glyph_info_t& info, const hb_glyph_position_t& position) {
        // With 1000 font units to a size, an advance of 500 at a size of 0.8 becomes 0.4.
        const float unit = glyph.size / glyph.face->file->unitsPerSize;
        glyph.glyph = info.codepoint;
        glyph.advance = static_cast<float>(position.x_advance) * unit;
        glyph.offset = Vector2(position.x_offset, position.y_offset) * unit;
        if (glyph.face->isEmboldened && glyph.advance > 0) glyph.advance += glyph.size * FontFace::emboldening;
    }

    // An advance of 0.3 in a cell of 0.5 moves the glyph by 0.1 and makes the advance 0.5.
    static void Centre(ShapedGlyph& glyph, float spacing) {
        glyph.offset.x += (spacing - glyph.advance) / 2;
        glyph.advance = spacing;
    }

    void AddWithoutFace(std::size_t character) {
        ShapedGlyph& glyph = Add(character);
        if (const auto& sprite = text.marked.spans[glyph.span].sprite) {
            // A picture of 64 by 32 has a shape of 2, so at size 1 it is 1.15 high and advances by
            // 2.3. The max avoids a division by zero.
            const float shape = static_cast<float>(sprite->width) / static_cast<float>(std::max(sprite->height, 1));
            glyph.size *= pictureHeight;
            glyph.advance = glyph.size * shape;
        } else if (characters[character].code == '\t') {
            // A fixed step, not a tab stop. Other control characters keep an advance of 0.
            glyph.advance = tabWidth * glyph.size;
        }
    }

    void MarkBreaks() {
        // The static makes the tables get set up once, at the first call.
        static const bool isReady = (init_linebreak(), true);
        std::vector<char> breaks(Shown().size());
        if (!isReady || breaks.empty()) return;
        set_linebreaks_utf8(reinterpret_cast<const utf8_t*>(Shown().data()), Shown().size(), nullptr, breaks.data());
        for (std::size_t at = 1; at < text.glyphs.size(); ++at) {
            ShapedGlyph& glyph = text.glyphs[at];
            // Further glyphs of the same character must not be torn from the first.
            if (glyph.byte == text.glyphs[at - 1].byte) continue;
            // The library notes a break at the last byte of the character it follows, which is the
            // byte before this glyph's.
            const char before = breaks[glyph.byte - 1];
            if (before == LINEBREAK_MUSTBREAK) glyph.breakBefore = ShapedGlyph::FORCED;
            if (before == LINEBREAK_ALLOWBREAK && !IsAfterSign(glyph.byte)) glyph.breakBefore = ShapedGlyph::ALLOWED;
        }
    }

    // A minus before a sum of money, which is no hyphen.
    bool IsAfterSign(std::size_t byte) const {
        // True after the minus of "costs -$5", but not after the hyphen of "well-known", where a
        // line may still end.
        const std::string_view before = std::string_view(Shown()).substr(0, byte);
        return before == "-" || before.ends_with(" -");
    }

    void AddEllipsis() {
        // Taken from the plain faces whatever the style of the text, and measured at size 1.
        constexpr char32_t code = U'…';
        const FontFace& face = FaceWith(code, font.Faces(false, false));
        text.ellipsis.face = &face;
        text.ellipsis.glyph = face.file->GlyphOf(code);
        text.ellipsis.advance =
            static_cast<float>(hb_font_get_glyph_h_advance(face.file->Shaper(), text.ellipsis.glyph)) /
            face.file->unitsPerSize;
    }

    const Font& font;
    Buffer buffer;
    ShapedText text;
    std::vector<Character> characters;
};

} // namespace

ShapedText ShapeText(MarkedText marked, const Font& font) { return Shaper(std::move(marked), font).Run(); }

} // namespace engine
