/*
 * Parses JSON text into a tree of values that know their lines, and quotes text for output.
 * ParseJson gives the event parser a cursor that notes in the builder how far it has read, and the
 * builder works out lines from that position. Values gather in one flat vector until the list or
 * record around them closes and takes them in.
 */
#include "engine/reflection/json.h"

#include <algorithm>
#include <iterator>
#include <nlohmann/json.hpp>

namespace engine {
namespace {

// Walks a text and lets others see what it has read last. Indentation, nearly half of the content, is left out.
struct TextCursor {
    using iterator_category = std::input_iterator_tag;
    using value_type = char;
    using difference_type = std::ptrdiff_t;
    using pointer = const char*;
    using reference = const char&;

    const char* at;
    const char* end;
    // A pointer, so that each copy of the cursor that the parser makes reports to the same place.
    const char** reached;

    reference operator*() const { return *at; }
    TextCursor& operator++() {
        *reached = at++;
        // Spaces are skipped only after a line break. JSON texts can't contain a raw line break,
        // so no space inside a text is lost.
        if (**reached != '\n') return *this;
        while (at != end && *at == ' ') ++at;
        return *this;
    }
    bool operator==(const TextCursor& other) const { return at == other.at; }
    bool operator!=(const TextCursor& other) const { return at != other.at; }
};

// Takes the parser's events and builds the values. The parser asks for these names.
class Builder {
public:
    explicit Builder(const char* start) : reached(start), counted(start) {}

    const char* reached;

    JsonValue Result() { return made.empty() ? JsonValue() : std::move(made.front()); }

    bool null() { return Add(JsonValue::EMPTY, {}); }
    bool boolean(bool value) { return Add(JsonValue::BOOL, value ? "true" : "false"); }
    bool number_integer(std::int64_t value) { return Add(JsonValue::NUMBER, std::to_string(value)); }
    bool number_unsigned(std::uint64_t value) { return Add(JsonValue::NUMBER, std::to_string(value)); }
    bool number_float(double, const std::string& digits) { return Add(JsonValue::NUMBER, digits); }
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
        // The column doesn't count the skipped indentation, so the message is cut after it.
        const std::string message = error.what(); // "[...] parse error at line 1, column 2: what is wrong"
        const auto column = message.find("column");
        const auto problem = message.find(": ", column == message.npos ? 0 : column);
        throw UnreadableJson(LineAt(reached), problem == message.npos ? message : message.substr(problem + 2));
    }

private:
    int LineAt(const char* place) {
        // Counts on from the last call, so the text is scanned once however many values it has.
        // The character at place is left out: after a number the parser has already read the line
        // break behind it.
        line += static_cast<int>(std::count(counted, std::max(counted, place), '\n'));
        counted = std::max(counted, place);
        return line;
    }

    bool Add(JsonValue::Kind kind, std::string text) {
        JsonValue& value = made.emplace_back();
        value.kind = kind;
        value.line = LineAt(reached);
        value.text = std::move(text);
        const bool isInList = !open.empty() && made[open.back()].kind == JsonValue::LIST;
        // Elements of a list take the list's name, so that complaints about them can still name a
        // field.
        value.name = isInList ? made[open.back()].name : std::move(nextName);
        return true;
    }
    bool Open(JsonValue::Kind kind) {
        Add(kind, {});
        open.push_back(made.size() - 1);
        return true;
    }
    bool Close() {
        const auto around = made.begin() + static_cast<std::ptrdiff_t>(open.back());
        // What was made since the opening is exactly its direct content, as inner lists and
        // records have already closed.
        around->values.assign(std::move_iterator(around + 1), std::move_iterator(made.end()));
        made.erase(around + 1, made.end());
        open.pop_back();
        return true;
    }

    std::vector<JsonValue> made;   // and not yet put into what is around them
    // Positions rather than pointers, since made moves its values when it grows.
    std::vector<std::size_t> open; // lists and records among them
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
    const char* const end = text.data() + text.size();
    nlohmann::json::sax_parse(TextCursor{text.data(), end, &builder.reached}, TextCursor{end, end, &builder.reached},
                              &builder);
    return builder.Result();
}

std::string QuoteJson(std::string_view text) {
    // Invalid UTF-8 is replaced, where dump would otherwise throw.
    return nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

} // namespace engine
