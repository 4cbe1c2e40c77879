/*
 * Turns a line's attributes into colour and shake tags within its text. Parse collects opening and
 * closing tags with their positions, sorts them, and copies the text piece by piece with the tags
 * between.
 */
#include "story/markup.h"

#include <algorithm>
#include <optional>

#include "core/game_manager.h"
#include "texts/language_manager.h"

namespace murkwell {
namespace {

struct Insertion {
    std::size_t position;
    std::string tag;
};

std::optional<MurkwellColorTypeEnum> ColourNamed(const std::string& name) {
    using enum MurkwellColorTypeEnum;
    constexpr MurkwellColorTypeEnum roles[] = {EMPHASIS, POSITIVE, NEGATIVE, CRITICAL};
    if (name.size() != 2 || (name[0] != 'c' && name[0] != 'C') || name[1] < '0' || name[1] > '3') return std::nullopt;
    // The digit picks the role, so c2 gives 2 and thereby NEGATIVE.
    return roles[name[1] - '0'];
}

bool IsShake(const std::string& name) {
    return name.size() == 2 && (name[0] == 's' || name[0] == 'S') && name[1] >= '1' && name[1] <= '3';
}

} // namespace

std::string Markup::Parse(const std::string& text, const std::vector<DialogueAttribute>& attributes) {
    std::vector<Insertion> openings;
    std::vector<Insertion> closings;
    for (const auto& [name, position, length] : attributes) {
        // A colour over no letters is dropped, as its closing tag would sort before its opening
        // one.
        if (const auto role = ColourNamed(name); role && length > 0) {
            const std::string code = Game().LanguageManager->GetColorCode(*role);
            openings.push_back({position, "<color=#" + code + ">"});
            closings.push_back({position + length, "</color>"});
        }
        // The digit becomes tenths, so s2 writes a=0.2.
        if (IsShake(name)) openings.push_back({position, std::string("<shake a=0.") + name[1] + ">"});
    }

    std::vector<Insertion> tags = std::move(closings); // before what begins at the same place
    std::ranges::move(openings, std::back_inserter(tags));
    // Must be stable, or closings could fall behind openings at the same position.
    std::ranges::stable_sort(tags, {}, &Insertion::position);
    std::string marked;
    std::size_t done = 0;
    for (const auto& [position, tag] : tags) {
        // For "ab cd" with c0 at 3 and length 2, this copies "ab ", opens, copies "cd" and closes.
        marked.append(text, done, position - done).append(tag);
        done = position;
    }
    return marked.append(text, done);
}

} // namespace murkwell
