/*
 * Reads and writes references in the form "table/key".
 */
#include "engine/localisation/localised_string.h"

namespace engine {

std::optional<LocalisedString> LocalisedString::Parse(std::string_view text) {
    if (text.empty()) return LocalisedString();
    const std::size_t slash = text.find('/');
    // A missing slash is npos and fails here too. Only the first slash separates: "a/b/c" has the
    // key "b/c".
    if (slash == 0 || slash >= text.size() - 1) return {};
    return LocalisedString{std::string(text.substr(0, slash)), std::string(text.substr(slash + 1)), {}};
}

std::string LocalisedString::ToText() const { return IsEmpty() ? "" : table + "/" + key; }

} // namespace engine
