/*
 * Maps layer names to numbers, which are places in one shared list, and turns masks into text and
 * back. Until SetNames is called, looking up an unknown name adds it, so even Parse can lengthen
 * the list.
 */
#include "engine/objects/layers.h"

#include <algorithm>
#include <vector>

#include "engine/console/log.h"

namespace engine {
namespace {

std::vector<std::string> names{"Default"};
bool isComplete = false;

// Text of nothing but spaces gives an empty view.
std::string_view WithoutSpaces(std::string_view text) {
    const auto first = text.find_first_not_of(' ');
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(' ') - first + 1);
}

} // namespace

void Layers::SetNames(std::vector<std::string> newNames) {
    names = std::move(newNames);
    isComplete = true;
}

void Layers::Clear() {
    names = {"Default"};
    isComplete = false;
}

std::optional<int> Layers::Find(std::string_view name) {
    const auto found = std::find(names.begin(), names.end(), name);
    if (found != names.end()) return static_cast<int>(found - names.begin());
    // An int has room for 32 layers in a mask, so the list stops there even when names are still
    // being collected.
    if (isComplete || names.size() == 32) return std::nullopt;
    names.emplace_back(name);
    return static_cast<int>(names.size()) - 1;
}

int Layers::Named(std::string_view name) {
    const auto layer = Find(name);
    if (!layer) Log::Error("There is no layer " + std::string(name));
    return layer.value_or(0);
}

std::string Layers::NameOf(int layer) {
    // A negative number becomes a huge one here, fails the range check and is written as a number.
    const auto place = static_cast<std::size_t>(layer);
    return place < names.size() ? names[place] : std::to_string(layer);
}

// Empty text gives an empty mask. An unknown name or an empty one between commas fails the whole
// text. If Water is layer 4, "Default, Water" gives bits 1 + 16 = 17.
std::optional<LayerMask> LayerMask::Parse(std::string_view text) {
    if (text == "all") return LayerMask(all);
    LayerMask mask;
    while (!text.empty()) {
        const auto comma = text.find(',');
        const auto name = WithoutSpaces(text.substr(0, comma));
        const auto layer = name.empty() ? std::nullopt : Layers::Find(name);
        if (!layer) return std::nullopt;
        mask.Add(*layer);
        text = comma == text.npos ? std::string_view() : text.substr(comma + 1);
    }
    return mask;
}

std::string LayerMask::ToText() const {
    // Must come first, or a full mask would be written as 32 entries.
    if (bits == all) return "all";
    std::string text;
    for (int layer = 0; layer < 32; ++layer) {
        if (Contains(layer)) text += (text.empty() ? "" : ", ") + Layers::NameOf(layer);
    }
    return text;
}

} // namespace engine
