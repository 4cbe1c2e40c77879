#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/math/decimal.h"

namespace engine {

// Something to put into a localised text. Numbers are written as the language does.
class TextArgument {
public:
    TextArgument(std::string text) : value(std::move(text)) {}
    TextArgument(std::string_view text) : value(std::string(text)) {}
    TextArgument(const char* text) : value(text) {}
    TextArgument(Decimal number) : value(number) {}
    TextArgument(int number) : value(Decimal(number)) {}
    TextArgument(float number) : value(Decimal(number)) {}

    const std::string* Text() const { return std::get_if<std::string>(&value); }
    const Decimal* Number() const { return std::get_if<Decimal>(&value); }

    bool operator==(const TextArgument&) const = default;

private:
    std::variant<std::string, Decimal> value;
};

// Names a text in the string tables, to be looked up in the player's language. Content writes "Strings/prompt.back".
struct LocalisedString {
    std::string table;
    std::string key;
    std::vector<TextArgument> arguments; // for {0}, {1}, ...; content can't write them

    bool IsEmpty() const { return table.empty() || key.empty(); }
    LocalisedString With(std::vector<TextArgument> newArguments) const { return {table, key, std::move(newArguments)}; }

    bool operator==(const LocalisedString&) const = default;

    static std::optional<LocalisedString> Parse(std::string_view text);
    std::string ToText() const;
};

} // namespace engine
