/*
 * Builds a message from front to back in one pass. Each step of Filler takes plain text, a doubled
 * bracket or a field off the front and adds to the result. Inserted values aren't scanned again,
 * so brackets inside an argument stay as they are.
 */
#include "engine/localisation/message.h"

#include <algorithm>
#include <charconv>

namespace engine {
namespace {

// Also of a text that is one, as named properties often give.
std::optional<Decimal> NumberIn(const TextArgument& value) {
    return value.Number() ? *value.Number() : Decimal::Parse(*value.Text());
}

std::string Write(const TextArgument& value, std::string_view form, const Locale& locale) {
    if (const std::size_t bar = form.find('|'); bar != form.npos) {
        // The number only chooses and isn't written itself. A text that is no number takes the
        // second form.
        return std::string(NumberIn(value) == Decimal(1) ? form.substr(0, bar) : form.substr(bar + 1));
    }
    return value.Text() ? *value.Text() : FormatNumber(*value.Number(), form, locale.numberFormat);
}

// The whole name has to be digits. "1st", "-1" or a number too large for size_t is taken as a
// property name instead.
std::optional<std::size_t> ReadIndex(std::string_view name) {
    std::size_t index = 0;
    const auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), index);
    return error == std::errc() && end == name.data() + name.size() ? std::optional(index) : std::nullopt;
}

class Filler {
public:
    Filler(const std::vector<TextArgument>& arguments, NamedArgument* named, const Locale& locale)
        : arguments(arguments), named(named), locale(locale) {}

    std::string Fill(std::string_view message) {
        while (!message.empty()) message.remove_prefix(AddNext(message));
        // The result is moved out, so one Filler serves for one message.
        return std::move(result);
    }

private:
    // How much of the message it was.
    std::size_t AddNext(std::string_view message) {
        // Without a bracket min turns npos into the full length. 0 means that a bracket stands in
        // front, which is handled below.
        if (const std::size_t plain = std::min(message.find_first_of("{}"), message.size())) {
            result += message.substr(0, plain);
            return plain;
        }
        const bool isDoubled = message.starts_with("{{") || message.starts_with("}}");
        const std::size_t end = message.find('}');
        // If a field can't be filled, only its opening bracket is written and the next step goes
        // on right behind it.
        if (!isDoubled && end != message.npos && AddField(message.substr(1, end - 1))) return end + 1;
        result += message.front();
        return isDoubled ? 2 : 1;
    }

    bool AddField(std::string_view field) {
        const std::string_view name = field.substr(0, field.find(':'));
        const auto value = Find(name);
        // Skips the name and the colon: "0:n2" gives "n2". For "0" without a colon that position
        // would lie behind the end, where substr throws, so min keeps it at the end.
        if (value) result += Write(*value, field.substr(std::min(field.size(), name.size() + 1)), locale);
        return value.has_value();
    }

    std::optional<TextArgument> Find(std::string_view name) const {
        const auto index = ReadIndex(name);
        if (!index) return named(name);
        // An index without an argument isn't tried as a name.
        return *index < arguments.size() ? std::optional(arguments[*index]) : std::nullopt;
    }

    const std::vector<TextArgument>& arguments;
    NamedArgument* named;
    const Locale& locale;
    std::string result;
};

} // namespace

std::string FillIn(std::string_view message, const std::vector<TextArgument>& arguments, NamedArgument* named,
                   const Locale& locale) {
    return Filler(arguments, named, locale).Fill(message);
}

} // namespace engine
