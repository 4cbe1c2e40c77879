#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct ValueType;
class TypeInfo;

// A value of a JSON text, with the line that it stands on. Numbers keep the digits that they were written with.
struct JsonValue {
    enum Kind : std::uint8_t { EMPTY, BOOL, NUMBER, TEXT, LIST, RECORD };
    Kind kind = EMPTY;
    int line = 0;
    std::string name;              // of the field that it belongs to
    std::string text;              // of texts, numbers ("1.50") and truth values ("true")
    std::vector<JsonValue> values; // of lists and records

    const JsonValue* Find(std::string_view field) const;
};

class UnreadableJson : public std::runtime_error {
public:
    UnreadableJson(int line, const std::string& problem) : std::runtime_error(problem), line(line) {}
    const int line;
};

JsonValue ParseJson(std::string_view text); // throws UnreadableJson

// Any described value as indented JSON. Assets are written as their addresses and objects as their paths; a record that
// lies within itself is written as the names of the fields that lead to it.
std::string WriteJson(const ValueType& type, const void* value);
std::string WriteJson(const TypeInfo& type, const void* object);
std::string QuoteJson(std::string_view text);

} // namespace engine
