/*
 * Turns the text of an enumeration's member into its number and back by searching the member table
 * from the front. Both directions fall back to plain digits, so a value without a name can still
 * be written and read again.
 */
#include "engine/reflection/enum_table.h"

#include <charconv>

namespace engine {
namespace {

std::string_view Trimmed(std::string_view text) {
    const auto first = text.find_first_not_of(' ');
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(' ') - first + 1);
}

} // namespace

std::optional<std::int32_t> EnumTable::Parse(std::string_view text) const {
    text = Trimmed(text);
    for (const Member& member : members) {
        if (member.name == text) return member.value;
    }
    // Splits at the first comma and reads both halves the same way, so "A, B, 4" gives A | B | 4.
    // One unreadable part makes the whole text unreadable.
    if (const auto comma = text.find(','); use == FLAGS && comma != text.npos) {
        const auto first = Parse(text.substr(0, comma));
        const auto rest = Parse(text.substr(comma + 1));
        return first && rest ? std::optional(*first | *rest) : std::nullopt;
    }
    std::int32_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    const bool isNumber = !text.empty() && error == std::errc() && end == text.data() + text.size();
    return isNumber ? std::optional(number) : std::nullopt;
}

std::string EnumTable::NameOf(std::int32_t value) const {
    for (const Member& member : members) {
        if (member.value == value) return std::string(member.name);
    }
    if (use == PLAIN) return std::to_string(value);
    std::string names;
    std::int32_t named = 0;
    for (const Member& member : members) {
        if (member.value == 0 || (value & member.value) != member.value) continue;
        if (!names.empty()) names += ", ";
        names += member.name;
        named |= member.value;
    }
    // Bits that no member covers would be lost in the names: with A = 1 and B = 2, the value 7
    // becomes "7", not "A, B".
    return named == value ? names : std::to_string(value);
}

} // namespace engine
