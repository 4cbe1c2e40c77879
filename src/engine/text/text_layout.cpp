/*
 * Breaks shaped text into lines, fits them into a box and translates between bytes and places.
 * Break, MakeLine and HeightOf reckon in shares of the text's size; Arrange chooses the size,
 * turns the lines into units, cuts them as the overflow asks and lets Align move them. Y points up
 * and the box's top is 0, so lines lie at negative heights until they are aligned. ByteAt and
 * CaretAt need the lines of an Arrange that came after the last SetText.
 */
#include "engine/text/text_layout.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <span>

namespace engine {
namespace {

constexpr float unlimited = std::numeric_limits<float>::infinity();
constexpr float tolerance = 0.001f; // of a size: sums of advances are not exact

} // namespace

void TextLayout::SetText(ShapedText shaped) {
    text = std::move(shaped);
    // Lines hold indices of glyphs, which mean nothing in the new text.
    lines.clear();
}

TextLayout::BrokenLine TextLayout::MakeLine(std::uint32_t begin, std::uint32_t end) const {
    BrokenLine line{begin, end, 0, 0};
    float x = 0;
    for (std::uint32_t at = begin; at < end; ++at) {
        const ShapedGlyph& glyph = text.glyphs[at];
        x += glyph.advance;
        // Blanks at the end add no width, while those before a visible glyph do.
        if (!glyph.isBlank) line.width = x;
        // Taken from the style and not from the glyph, so a picture does not make its line higher.
        line.height = std::max(line.height, text.marked.spans[glyph.span].style.size);
    }
    if (begin == end) line.height = 1;
    return line;
}

// With advances of 0.5 and a width of 2, "aa bb" overflows at the last b, where x is 2.5. The
// chance is the first b, so the first line takes three glyphs, has a width of 1 without its blank,
// and the second line begins at that b.
TextLayout::BrokenText TextLayout::Break(float width) const {
    BrokenText broken;
    const auto count = static_cast<std::uint32_t>(text.glyphs.size());
    std::uint32_t begin = 0;
    std::uint32_t chance = 0; // the last place in this line where the next one can begin
    float x = 0;
    const auto endLine = [&](std::uint32_t end) {
        broken.lines.push_back(MakeLine(begin, end));
        begin = chance = end;
        x = 0;
    };
    for (std::uint32_t at = 0; at < count; ++at) {
        const ShapedGlyph& glyph = text.glyphs[at];
        if (at > begin && glyph.breakBefore == ShapedGlyph::FORCED) endLine(at);
        if (glyph.breakBefore == ShapedGlyph::ALLOWED) chance = at;
        x += glyph.advance;
        // Blanks may hang over the edge. The first glyph of a line stays however narrow the width
        // is; otherwise the loop would never get on.
        if (glyph.isBlank || x <= width + tolerance || at == begin) continue;
        // No chance since the line began, so the word is split before this glyph. Fits refuses
        // such a size.
        broken.hasSplitWords |= chance == begin;
        endLine(chance > begin ? chance : at);
        // The loop's own step leads back to begin, so glyphs after the chance are measured again
        // for the new line.
        at = begin - 1;
    }
    // Also runs for an empty text, so there is at least one line, which front and back elsewhere
    // rely on.
    broken.lines.push_back(MakeLine(begin, count));
    // No glyph follows a last newline that could carry the forced break, so its empty line is
    // added here.
    if (text.marked.shown.ends_with('\n')) broken.lines.push_back(MakeLine(count, count));
    return broken;
}

// Line spacing stretches the distance between baselines, not the first ascent or last descent. Two
// lines of height 1 with an ascent of 0.95, a descent of 0.25 and a spacing of 1 give 0.95 + 1.2 +
// 0.25 = 2.4.
float TextLayout::HeightOf(const std::vector<BrokenLine>& broken, float lineSpacing) const {
    float below = 0;
    for (const BrokenLine& line : std::span(broken).subspan(1)) below += line.height;
    const float pitch = (text.ascent + text.descent) * lineSpacing;
    return text.ascent * broken.front().height + below * pitch + text.descent * broken.back().height;
}

Vector2 TextLayout::Measure(const TextBox& box, float width) const {
    // Uses the full size, even if Arrange would later choose a smaller one.
    const auto broken = Break(box.isWrapped ? width / box.size : unlimited).lines;
    float widest = 0;
    for (const BrokenLine& line : broken) widest = std::max(widest, line.width);
    return Vector2(widest, HeightOf(broken, box.lineSpacing)) * box.size;
}

bool TextLayout::Fits(const TextBox& box, float atSize) const {
    const Vector2 room = box.area / atSize;
    const BrokenText broken = Break(box.isWrapped ? room.x : unlimited);
    return !broken.hasSplitWords && HeightOf(broken.lines, box.lineSpacing) <= room.y + tolerance &&
           std::all_of(broken.lines.begin(), broken.lines.end(),
                       [&](const BrokenLine& line) { return line.width <= room.x + tolerance; });
}

// In steps of half a unit.
float TextLayout::ChooseSize(const TextBox& box) const {
    if (box.smallestSize <= 0 || box.smallestSize >= box.size || Fits(box, box.size)) return box.size;
    // A search by halves: tooLarge does not fit, fitting does or is the smallest size, which is
    // taken untested. From 12 to 24 there are 24 steps, and the first try is step 12, a size of
    // 18.
    int fitting = 0;
    int tooLarge = static_cast<int>(std::ceil((box.size - box.smallestSize) * 2));
    while (tooLarge - fitting > 1) {
        const int middle = (fitting + tooLarge) / 2;
        (Fits(box, box.smallestSize + static_cast<float>(middle) / 2) ? fitting : tooLarge) = middle;
    }
    return box.smallestSize + static_cast<float>(fitting) / 2;
}

// Whether there were lines below the box.
bool TextLayout::DropLines(std::vector<BrokenLine>& broken, const TextBox& box) const {
    if (box.overflow == TextOverflow::SHOWN) return false;
    // The size must be chosen by now. One line stays however low the box is, since Align needs a
    // last line.
    const std::size_t before = broken.size();
    while (broken.size() > 1 && HeightOf(broken, box.lineSpacing) * size > box.area.y + tolerance) broken.pop_back();
    return broken.size() < before;
}

void TextLayout::Shorten(TextLine& line, float width) const {
    // In shares: a width of 100 at size 20 gives 5, and an ellipsis of 1 leaves 4 for glyphs.
    const float room = width / size - text.ellipsis.advance;
    float x = 0;
    std::uint32_t end = line.begin;
    line.width = 0;
    for (std::uint32_t at = line.begin; at < line.end; ++at) {
        x += text.glyphs[at].advance;
        if (x > room) break;
        if (text.glyphs[at].isBlank) continue;
        // Moves only past visible glyphs, so the ellipsis follows the last letter and not a blank.
        // If none fits, the ellipsis stands alone.
        end = at + 1;
        line.width = x;
    }
    line.end = end;
    // Until here the width was a share; now it is in units again.
    line.width = (line.width + text.ellipsis.advance) * size;
    line.hasEllipsis = true;
}

void TextLayout::Arrange(const TextBox& box) {
    // Comes first because the wrapping width and all lengths below depend on it.
    size = ChooseSize(box);
    lines.clear();
    std::vector<BrokenLine> broken = Break(box.isWrapped ? box.area.x / size : unlimited).lines;
    const bool isCut = DropLines(broken, box);
    const float pitch = (text.ascent + text.descent) * box.lineSpacing * size;
    // The first baseline lies one ascent below the top: at size 20 and an ascent of 0.95 that is
    // -19.
    float baseline = -text.ascent * broken.front().height * size;
    for (const BrokenLine& line : broken) {
        if (&line != &broken.front()) baseline -= pitch * line.height;
        lines.push_back({line.begin, line.end, 0, line.width * size, baseline,
                         baseline + text.ascent * line.height * size, baseline - text.descent * line.height * size,
                         false});
    }
    if (box.overflow == TextOverflow::ELLIPSIS) {
        for (TextLine& line : lines) {
            const bool isTooWide = line.width > box.area.x + tolerance * size;
            // When lines were dropped, the last one gets an ellipsis even if it fits, to show that
            // more follows.
            if (isTooWide || (isCut && &line == &lines.back())) Shorten(line, box.area.x);
        }
    }
    Align(box);
}

void TextLayout::Align(const TextBox& box) {
    const auto share = [](auto place) { return static_cast<float>(place) / 2; };
    // The bottom is negative, so the sum is the free height: 100 and -60 leave 40, and a place of
    // value 1 moves the lines down by half of it, 20.
    const float down = (box.area.y + lines.back().bottom) * share(box.anchor);
    for (TextLine& line : lines) {
        line.left = (box.area.x - line.width) * share(box.alignment);
        line.baseline -= down;
        line.top -= down;
        line.bottom -= down;
    }
}

// Visits the start of each character of the line with its x, in rising order of bytes. Glyphs that
// share a byte, such as a letter and its mark, are taken as one.
template <class Visit>
void TextLayout::ForEachCaret(const TextLine& line, Visit visit) const {
    const std::string& shown = text.marked.shown;
    float x = line.left;
    for (std::uint32_t at = line.begin; at < line.end;) {
        const std::uint32_t byte = text.glyphs[at].byte;
        float width = 0;
        for (; at < line.end && text.glyphs[at].byte == byte; ++at) width += text.glyphs[at].advance * size;
        // At the end of a line this is the first byte of the glyph after it, so the last
        // character's bytes are all covered.
        const std::size_t next = at < text.glyphs.size() ? text.glyphs[at].byte : shown.size();
        // In UTF-8 the later bytes of a character have the form 10xxxxxx.
        const auto isStart = [](char unit) { return (unit & 0xC0) != 0x80; };
        const auto count = std::count_if(shown.begin() + byte, shown.begin() + next, isStart);
        // A ligature is one glyph for several characters.
        float passed = 0;
        for (std::size_t place = byte; place < next; ++place) {
            if (!isStart(shown[place])) continue;
            // A ligature of two characters that begins at 30 and is 12 wide has its carets at 30
            // and 36.
            visit(static_cast<std::uint32_t>(place), x + width * passed++ / static_cast<float>(count));
        }
        x += width;
    }
    // The place after a line's last character belongs to the next line's start, so only the last
    // line has a caret at the end of the text.
    if (&line == &lines.back()) visit(static_cast<std::uint32_t>(shown.size()), x);
}

std::uint32_t TextLayout::ByteAt(const Vector2& point) const {
    // Lines go downwards, so the first with its bottom below the point is the one. A point above
    // them all gets the first line, one below them all the last.
    const auto below =
        std::find_if(lines.begin(), lines.end(), [&](const TextLine& line) { return point.y > line.bottom; });
    std::uint32_t nearest = 0;
    float distance = unlimited;
    ForEachCaret(below == lines.end() ? lines.back() : *below, [&](std::uint32_t byte, float x) {
        if (std::abs(x - point.x) >= distance) return;
        distance = std::abs(x - point.x);
        nearest = byte;
    });
    return nearest;
}

TextLayout::Caret TextLayout::CaretAt(std::uint32_t byte) const {
    const auto startsAfter = [&](const TextLine& line) {
        // An empty last line has no glyph to ask; it begins at the end of the text.
        return line.begin < text.glyphs.size() ? text.glyphs[line.begin].byte > byte : text.marked.shown.size() > byte;
    };
    // Starting at the second line makes the step back valid, and the first line is the answer when
    // no other begins early enough.
    auto line = std::find_if(lines.begin() + 1, lines.end(), startsAfter) - 1;
    // Points into lines, so it is good only until the next Arrange or SetText.
    Caret caret{line->left, &*line};
    ForEachCaret(*line, [&](std::uint32_t place, float x) {
        // The last start at or before byte wins, so a byte inside a character gives that
        // character's start.
        if (place <= byte) caret.x = x;
    });
    return caret;
}

} // namespace engine
