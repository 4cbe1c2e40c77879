#include "engine/objects/layers.h"

#include <algorithm>
#include <vector>

#include "engine/console/log.h"

namespace engine {
namespace {

std::vector<std::string> names{"Default"};

std::string_view WithoutSpaces(std::string_view text) {
    const auto first = text.find_first_not_of(' ');
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(' ') - first + 1);
}

} // namespace

int Layers::Named(std::string_view name) {
    const auto found = std::find(names.begin(), names.end(), name);
    if (found != names.end()) return static_cast<int>(found - names.begin());
    if (names.size() == 32) {
        Log::Error("there are 32 layers already: " + std::string(name) + " becomes " + names[0]);
        return 0;
    }
    names.emplace_back(name);
    return static_cast<int>(names.size()) - 1;
}

std::string Layers::NameOf(int layer) {
    const auto place = static_cast<std::size_t>(layer);
    return place < names.size() ? names[place] : std::to_string(layer);
}

std::optional<LayerMask> LayerMask::Parse(std::string_view text) {
    if (text == "all") return LayerMask(all);
    LayerMask mask;
    while (!text.empty()) {
        const auto comma = text.find(',');
        const auto name = WithoutSpaces(text.substr(0, comma));
        if (!name.empty()) mask.Add(Layers::Named(name));
        text = comma == text.npos ? std::string_view() : text.substr(comma + 1);
    }
    return mask;
}

std::string LayerMask::ToText() const {
    if (bits == all) return "all";
    std::string text;
    for (int layer = 0; layer < 32; ++layer) {
        if (Contains(layer)) text += (text.empty() ? "" : ", ") + Layers::NameOf(layer);
    }
    return text;
}

} // namespace engine
