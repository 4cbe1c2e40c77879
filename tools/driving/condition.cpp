/*
 * Splits a text into a path, a comparison and a wanted value, and tests it against the game's
 * present state. The constructor refuses malformed text, so IsMet can be asked again and again
 * without checking it. The path is looked up anew at each call, as what it leads to may come and
 * go.
 */
#include "driving/condition.h"

#include <cstdlib>
#include <optional>
#include <stdexcept>

#include "driving/path.h"
#include "engine/reflection/json.h"

using engine::JsonValue;

namespace driving {
namespace {

bool IsTrue(const JsonValue& value) {
    switch (value.kind) {
        case JsonValue::BOOL:
            return value.text == "true";
        case JsonValue::NUMBER:
            return std::strtod(value.text.c_str(), nullptr) != 0;
        case JsonValue::TEXT:
            // Any text but the empty one is true, even "false".
            return !value.text.empty();
        case JsonValue::LIST:
        case JsonValue::RECORD:
            return !value.values.empty();
        default:
            return false;
    }
}

std::optional<double> NumberIn(const std::string& text) {
    char* end = nullptr;
    const double number = std::strtod(text.c_str(), &end);
    // The whole text has to be a number, so "2 m" is none. Empty text is ruled out separately, as
    // strtod would stop at its end and give 0.
    return !text.empty() && *end == '\0' ? std::optional(number) : std::nullopt;
}

bool AreEqual(const JsonValue& value, const std::string& wanted) {
    if (value.kind == JsonValue::EMPTY) return wanted == "null";
    const auto number = value.kind == JsonValue::NUMBER ? NumberIn(wanted) : std::nullopt;
    // Numbers compare by value, so 2.0 equals 2; everything else compares as text.
    return number ? NumberIn(value.text) == number : value.text == wanted;
}

} // namespace

Condition::Condition(std::string_view text) : path(text) {
    for (const std::string_view sign : {" = ", " != ", " < ", " > "}) {
        const auto at = text.find(sign);
        if (at == std::string_view::npos) continue;
        path = text.substr(0, at);
        comparison = sign.substr(1, sign.size() - 2);
        wanted = text.substr(at + sign.size());
        // Read as JSON, so that escapes within the quotes are resolved. A lone quote is left as it
        // is.
        if (wanted.size() > 1 && wanted.front() == '"' && wanted.back() == '"') wanted = engine::ParseJson(wanted).text;
    }
    if (path.empty()) throw std::runtime_error("a path is missing");
    // IsMet dereferences NumberIn(wanted) without a test and relies on this.
    if ((comparison == "<" || comparison == ">") && !NumberIn(wanted)) {
        throw std::runtime_error("\"" + wanted + "\" is no number");
    }
}

bool Condition::IsMet() const {
    JsonValue value;
    try {
        value = engine::ParseJson(Place::Find(path).Json());
    } catch (const std::runtime_error&) {
        // A path that leads nowhere fails the condition even with "!=".
        return false;
    }
    if (comparison.empty()) return IsTrue(value);
    if (comparison == "=") return AreEqual(value, wanted);
    if (comparison == "!=") return !AreEqual(value, wanted);
    const auto number = NumberIn(value.text);
    return number && (comparison == "<" ? *number < *NumberIn(wanted) : *number > *NumberIn(wanted));
}

std::string Condition::Found() const {
    try {
        return path + " is " + Place::Find(path).Json();
    } catch (const std::runtime_error& error) {
        return error.what();
    }
}

} // namespace driving
