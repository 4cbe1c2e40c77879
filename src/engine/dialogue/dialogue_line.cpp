/*
 * Splits a text with markup into the plain text and a list of the marked parts. MarkupTaker eats
 * the text from the front, and each step takes a tag, an escaped bracket or a single byte and says
 * how long it was. A closing tag that fits no open one stays in the text.
 */
#include "engine/dialogue/dialogue_line.h"

#include <strings.h>

namespace engine {
namespace {

// "c1" of "[c1] and so on", with the slash of a closing one; empty when there is no markup.
std::string_view MarkupAt(std::string_view text) {
    const std::size_t end = text.starts_with('[') ? text.find(']') : text.npos;
    if (end == text.npos) return {};
    const std::string_view inside = text.substr(1, end - 1);
    // The bool counts as 0 or 1, so this skips the slash if there is one.
    const std::string_view name = inside.substr(inside.starts_with('/'));
    const bool isName = !name.empty() && std::ranges::all_of(name, [](char letter) {
        return letter == '-' || letter == '_' || (letter >= '0' && letter <= '9') ||
               ((letter | 32) >= 'a' && (letter | 32) <= 'z');
    });
    return isName ? inside : std::string_view();
}

class MarkupTaker {
public:
    std::string shown;
    std::vector<DialogueAttribute> attributes;

    void Take(std::string_view text) {
        while (!text.empty()) text.remove_prefix(TakeNext(text));
        for (DialogueAttribute& attribute : attributes) Close(attribute);
    }

private:
    static constexpr std::size_t isOpen = std::string::npos;

    // How much of the text it was.
    std::size_t TakeNext(std::string_view text) {
        const std::string_view markup = MarkupAt(text);
        // The 2 are the brackets, which MarkupAt leaves out.
        if (!markup.empty() && Apply(markup)) return markup.size() + 2;
        const bool isEscaped = text.starts_with("\\[");
        shown += text[isEscaped];
        return isEscaped ? 2 : 1;
    }

    bool Apply(std::string_view markup) {
        if (!markup.starts_with('/')) {
            attributes.push_back({std::string(markup), shown.size(), isOpen});
            return true;
        }
        const std::string name(markup.substr(1));
        // Searched from the back, so that of several open ones with this name, in capitals or not,
        // the last is closed. Others may stay open, so parts can overlap.
        const auto opened = std::find_if(attributes.rbegin(), attributes.rend(), [&](const DialogueAttribute& one) {
            return one.length == isOpen && strcasecmp(one.name.c_str(), name.c_str()) == 0;
        });
        if (opened == attributes.rend()) return false;
        Close(*opened);
        return true;
    }

    void Close(DialogueAttribute& attribute) const {
        // For "a [b]cd[/b]" the position is 2 and 4 bytes are shown by now, which gives a length
        // of 2.
        if (attribute.length == isOpen) attribute.length = shown.size() - attribute.position;
    }
};

} // namespace

std::vector<DialogueAttribute> TakeMarkup(std::string& text) {
    MarkupTaker taker;
    taker.Take(text);
    text = std::move(taker.shown);
    return std::move(taker.attributes);
}

} // namespace engine
