#pragma once

#include <algorithm>
#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// What the markup [c1]like this[/c1] says of a part of a text.
struct DialogueAttribute {
    std::string name;
    std::size_t position = 0; // in bytes of the text without markup
    std::size_t length = 0;   // up to the text's end when nothing closes it

    bool operator==(const DialogueAttribute&) const = default;
};

// A line as the player reads it.
struct DialogueLine {
    std::string id;
    std::string speaker; // empty when nobody says it
    std::string text;    // without markup
    std::vector<DialogueAttribute> attributes;
    std::vector<std::string> tags;

    bool HasTag(std::string_view tag) const { return std::ranges::find(tags, tag) != tags.end(); }
};

struct DialogueOption {
    DialogueLine line; // its text as it was written, with markup
    bool isAvailable = true;
};

// Takes the markup out of a text. \[ is a plain bracket.
std::vector<DialogueAttribute> TakeMarkup(std::string& text);

} // namespace engine
