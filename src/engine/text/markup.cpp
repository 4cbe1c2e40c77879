/*
 * Turns tagged text into the shown text and a row of spans that say how it looks. Parse walks
 * through the input, gives each closed bracket to ReadTag and Apply, and copies as text whatever
 * Apply refuses. The current style and the stack of opened tags are the state between tags, and
 * StartSpan writes the style down at the present end of the shown text. Parse moves its result
 * out, so a Parser serves one call.
 */
#include "engine/text/markup.h"

#include <algorithm>
#include <charconv>

#include "engine/console/log.h"
#include "engine/text/sprite_table.h"

namespace engine {
namespace {

// The object replacement character, so that a picture takes up one character of the shown text.
constexpr std::string_view pictureCharacter = "\uFFFC";

enum class TagKind { NONE, COLOUR, BOLD, ITALIC, SIZE, SPACING, SHAKE, SPRITE };

// Its views point into the text being parsed and must not outlive it.
struct Tag {
    TagKind kind = TagKind::NONE;
    bool isClosing = false;
    std::string_view value;      // after the name: <size=20>
    std::string_view attributes; // after a blank: <shake a=0.1>

    std::string_view Attribute(std::string_view name) const;
};

bool IsBlank(char character) { return character == ' ' || character == '\t'; }

// The Take functions cut from the front of text and return what they cut, so their order of calls
// follows the order in the tag.
std::string_view TakeBlanks(std::string_view& text) {
    const auto count = std::find_if_not(text.begin(), text.end(), IsBlank) - text.begin();
    const std::string_view taken = text.substr(0, count);
    text.remove_prefix(count);
    return taken;
}

// Up to a blank or an equals sign.
std::string_view TakeName(std::string_view& text) {
    // With neither in the text the search gives npos, and substr takes all that is left.
    const std::string_view name = text.substr(0, text.find_first_of(" \t="));
    text.remove_prefix(name.size());
    return name;
}

// What follows an equals sign, with or without quotation marks.
std::string_view TakeValue(std::string_view& text) {
    if (!text.starts_with('=')) return {};
    text.remove_prefix(1);
    const bool isQuoted = text.starts_with('"');
    if (isQuoted) text.remove_prefix(1);
    // A missing closing quotation mark makes the value run to the end; the min below then keeps
    // the cut within the text.
    const std::string_view value = text.substr(0, text.find_first_of(isQuoted ? "\"" : " \t"));
    text.remove_prefix(std::min(text.size(), value.size() + isQuoted));
    return value;
}

std::string_view Tag::Attribute(std::string_view name) const {
    for (std::string_view rest = attributes; !rest.empty();) {
        TakeBlanks(rest);
        const std::string_view found = TakeName(rest);
        const std::string_view given = TakeValue(rest);
        if (found == name) return given;
        // An empty name means trailing blanks or a stray equals sign, and the search ends there.
        if (found.empty()) break;
    }
    return {};
}

TagKind KindOf(std::string_view name) {
    static constexpr std::pair<std::string_view, TagKind> names[] = {
        {"color", TagKind::COLOUR}, {"b", TagKind::BOLD},         {"i", TagKind::ITALIC},     {"size", TagKind::SIZE},
        {"shake", TagKind::SHAKE},  {"mspace", TagKind::SPACING}, {"sprite", TagKind::SPRITE}};
    const auto* found =
        std::find_if(std::begin(names), std::end(names), [&](auto& entry) { return entry.first == name; });
    return found == std::end(names) ? TagKind::NONE : found->second;
}

// inside is what stands between the angle brackets.
Tag ReadTag(std::string_view inside) {
    Tag tag;
    tag.isClosing = inside.starts_with('/');
    if (tag.isClosing) inside.remove_prefix(1);
    // Without this the slash of <size=20/> would end up in the value, and the number would be
    // refused.
    if (inside.ends_with('/')) inside.remove_suffix(1);
    tag.kind = KindOf(TakeName(inside));
    tag.value = TakeValue(inside);
    tag.attributes = inside;
    return tag;
}

std::optional<float> ReadNumber(std::string_view text) {
    float number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must be the number, so 20px is refused. The range is tested in the positive
    // and then negated because NaN fails every comparison.
    if (error != std::errc() || end != text.data() + text.size() || !(number >= 0 && number < 10000)) return {};
    return number;
}

std::optional<Colour> ReadColour(std::string_view text) {
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return {};
    std::uint32_t digits = 0;
    const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), digits, 16);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    // Six digits get full opacity: FF8000 becomes FF8000FF, so red is 255 / 255 = 1 and green 128
    // / 255, about 0.5.
    if (text.size() == 7) digits = digits << 8 | 0xff;
    const auto channel = [&](int shift) { return static_cast<float>(digits >> shift & 0xff) / 255; };
    return Colour{channel(24), channel(16), channel(8), channel(0)};
}

class Parser {
public:
    // Sizes and spacings are divided by it, so it must not be zero.
    explicit Parser(float size) : size(std::max(size, 0.01f)) {}

    MarkedText Parse(std::string_view text) {
        // StartSpan looks at the last span, so one must exist before the first tag.
        result.spans.emplace_back();
        while (!text.empty()) {
            // Without a closing bracket find gives npos, and adding 1 wraps it to 0, the same as
            // for no tag. For <b> the length is 3 and ReadTag gets the 1 character inside.
            const std::size_t tagLength = text.front() == '<' ? text.find('>') + 1 : 0;
            if (tagLength > 0 && Apply(ReadTag(text.substr(1, tagLength - 2)))) {
                text.remove_prefix(tagLength);
                continue;
            }
            // The search starts at 1 because a refused bracket may stand in front; it is copied as
            // text and the loop still moves on.
            const std::size_t count = std::min(text.find('<', 1), text.size());
            result.shown += text.substr(0, count);
            text.remove_prefix(count);
        }
        return std::move(result);
    }

private:
    struct Opened {
        TagKind kind;
        TextStyle before;
    };

    // False when it is no tag after all.
    bool Apply(const Tag& tag) {
        if (tag.kind == TagKind::NONE) return false;
        if (tag.kind == TagKind::SPRITE) return !tag.isClosing && AddSprite(tag);
        if (tag.isClosing) return Close(tag.kind);
        // Taken before Open changes the style. When Open refuses a value it has changed nothing,
        // so nothing needs to be undone.
        const TextStyle before = style;
        if (!Open(tag)) return false;
        opened.push_back({tag.kind, before});
        StartSpan();
        return true;
    }

    bool Open(const Tag& tag) {
        switch (tag.kind) {
            case TagKind::BOLD:
                return style.isBold = true;
            case TagKind::ITALIC:
                return style.isItalic = true;
            case TagKind::COLOUR:
                return Set(style.colour, ReadColour(tag.value));
            case TagKind::SIZE:
                return Set(style.size, ReadSize(tag.value));
            case TagKind::SPACING:
                // Units become shares of the text's size: 10 at a size of 20 is 0.5.
                return Set(style.spacing, ReadNumber(tag.value), 1 / size);
            case TagKind::SHAKE:
                return Set(style.shake, ReadNumber(tag.Attribute("a")));
            default:
                return false;
        }
    }
    static bool Set(std::optional<Colour>& member, std::optional<Colour> read) {
        if (read) member = read;
        return read.has_value();
    }
    static bool Set(float& member, std::optional<float> read, float factor = 1) {
        if (read) member = *read * factor;
        return read.has_value();
    }
    // At a text size of 20, 30 gives 1.5 and 80% gives 0.8. A percentage refers to the text's own
    // size, not to an enclosing tag, so 50% within 50% is still 0.5.
    std::optional<float> ReadSize(std::string_view text) const {
        const bool isShare = text.ends_with('%');
        if (isShare) text.remove_suffix(1);
        const auto number = ReadNumber(text);
        return number ? std::optional(*number / (isShare ? 100 : size)) : std::nullopt;
    }

    // Only what the last tag of this kind changed goes back.
    bool Close(TagKind kind) {
        const auto found = std::find_if(opened.rbegin(), opened.rend(), [&](auto& tag) { return tag.kind == kind; });
        // A closing tag that nothing opened is swallowed, not shown.
        if (found == opened.rend()) return true;
        // Points into opened, so it must be used before the erase below.
        const TextStyle& before = found->before;
        switch (kind) {
            case TagKind::COLOUR:
                style.colour = before.colour;
                break;
            case TagKind::BOLD:
                style.isBold = before.isBold;
                break;
            case TagKind::ITALIC:
                style.isItalic = before.isItalic;
                break;
            case TagKind::SIZE:
                style.size = before.size;
                break;
            case TagKind::SPACING:
                style.spacing = before.spacing;
                break;
            // Only SHAKE arrives here, as Apply keeps NONE and SPRITE away.
            default:
                style.shake = before.shake;
                break;
        }
        // The base of a reverse iterator lies one element further on, so next is needed to erase
        // the found tag itself.
        opened.erase(std::next(found).base());
        StartSpan();
        return true;
    }

    bool AddSprite(const Tag& tag) {
        const std::string_view name = tag.Attribute("name");
        const Asset<Sprite> sprite = SpriteTable::Find(name);
        if (!sprite) {
            Log::Warning("No table of text sprites has \"" + std::string(name) + "\"");
            // The tag still counts as read, so an unknown picture leaves no brackets in the text.
            return true;
        }
        StartSpan();
        result.spans.back().sprite = sprite;
        result.spans.back().isTinted = tag.Attribute("tint") == "1";
        result.shown += pictureCharacter;
        // Ends the picture's span after its one character; otherwise the following text would
        // belong to the sprite.
        StartSpan();
        return true;
    }

    // If nothing was shown since the last span, that one is overwritten, so begins strictly rise:
    // <b><i>x gives a single span at 0 that is bold and italic. Sprite and tint are reset as well.
    void StartSpan() {
        const auto begin = static_cast<std::uint32_t>(result.shown.size());
        if (result.spans.back().begin != begin) result.spans.emplace_back();
        result.spans.back() = {.begin = begin, .style = style, .sprite = {}};
    }

    const float size;
    MarkedText result;
    TextStyle style;
    std::vector<Opened> opened;
};

} // namespace

MarkedText ParseMarkup(std::string_view text, float size) { return Parser(size).Parse(text); }

MarkedText PlainText(std::string text) { return {.shown = std::move(text), .spans = {TextSpan{}}}; }

} // namespace engine
