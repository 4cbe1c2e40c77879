#include "engine/reflection/json.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace engine {
namespace {

// Walks a text and lets others see how far it has come.
struct Cursor {
    using iterator_category = std::input_iterator_tag;
    using value_type = char;
    using difference_type = std::ptrdiff_t;
    using pointer = const char*;
    using reference = const char&;

    const char* at;
    const char** reached;

    reference operator*() const { return *at; }
    Cursor& operator++() {
        *reached = ++at;
        return *this;
    }
    bool operator==(const Cursor& other) const { return at == other.at; }
    bool operator!=(const Cursor& other) const { return at != other.at; }
};

// Takes the parser's events and builds the values. The parser asks for these names.
class Builder {
public:
    explicit Builder(const char* start) : reached(start), counted(start) {}

    JsonValue result;
    const char* reached;

    bool null() { return Add(JsonValue::EMPTY, {}); }
    bool boolean(bool value) { return Add(JsonValue::BOOL, value ? "true" : "false"); }
    bool number_integer(std::int64_t value) { return AddNumber(std::to_string(value)); }
    bool number_unsigned(std::uint64_t value) { return AddNumber(std::to_string(value)); }
    bool number_float(double, const std::string& digits) { return AddNumber(digits); }
    bool string(std::string& text) { return Add(JsonValue::TEXT, std::move(text)); }
    bool binary(const nlohmann::json::binary_t&) { return false; }
    bool key(std::string& name) {
        nextName = std::move(name);
        return true;
    }
    bool start_object(std::size_t) { return Open(JsonValue::RECORD); }
    bool start_array(std::size_t) { return Open(JsonValue::LIST); }
    bool end_object() { return Close(); }
    bool end_array() { return Close(); }
    bool parse_error(std::size_t, const std::string&, const nlohmann::json::exception& error) {
        const std::string message = error.what(); // "[...] parse error at line 1, column 2: what is wrong"
        const auto column = message.find("column");
        const auto problem = message.find(": ", column == message.npos ? 0 : column);
        throw UnreadableJson(LineAt(reached), problem == message.npos ? message : message.substr(problem + 2));
    }

private:
    int LineAt(const char* place) {
        line += static_cast<int>(std::count(counted, std::max(counted, place), '\n'));
        counted = std::max(counted, place);
        return line;
    }

    JsonValue& Place(JsonValue::Kind kind, const char* at) {
        JsonValue* value = &result;
        if (!open.empty()) {
            JsonValue& around = *open.back();
            if (around.values.empty()) around.values.reserve(4); // most lists and records are short
            value = &around.values.emplace_back();
            value->name = around.kind == JsonValue::LIST ? around.name : std::move(nextName);
        }
        value->kind = kind;
        value->line = LineAt(at);
        return *value;
    }
    bool Add(JsonValue::Kind kind, std::string text) {
        Place(kind, reached).text = std::move(text);
        return true;
    }
    // The parser has read one character more to find the number's end.
    bool AddNumber(std::string digits) {
        Place(JsonValue::NUMBER, reached - 1).text = std::move(digits);
        return true;
    }
    bool Open(JsonValue::Kind kind) {
        open.push_back(&Place(kind, reached));
        return true;
    }
    bool Close() {
        open.pop_back();
        return true;
    }

    std::vector<JsonValue*> open;
    std::string nextName;
    const char* counted;
    int line = 1;
};

} // namespace

const JsonValue* JsonValue::Find(std::string_view field) const {
    if (kind != RECORD) return nullptr;
    const auto found =
        std::find_if(values.begin(), values.end(), [&](const auto& value) { return value.name == field; });
    return found == values.end() ? nullptr : &*found;
}

JsonValue ParseJson(std::string_view text) {
    Builder builder(text.data());
    const Cursor begin{text.data(), &builder.reached};
    const Cursor end{text.data() + text.size(), &builder.reached};
    nlohmann::json::sax_parse(begin, end, &builder);
    return std::move(builder.result);
}

std::string QuoteJson(std::string_view text) {
    return nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

} // namespace engine
