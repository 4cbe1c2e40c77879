/*
 * Fills typed memory from a tree of JSON values, guided by the type descriptions. Read handles a
 * value by its kind or passes it to a helper, and containers, records and shared objects come back
 * to Read for what they hold. A value of the wrong shape is logged through Complain and gives
 * false, while a list, set, dictionary or record with bad parts logs those and still gives true.
 * Kinds without a case of their own go to the virtual ReadLink, which refuses them here.
 */
#include "engine/reflection/json_reader.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <limits>
#include <optional>

#include "engine/console/log.h"
#include "engine/math/decimal.h"
#include "engine/math/rotations.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

// Takes the text only if the number reaches to its last character. For an integer "12x", "1.5" and
// "1e3" give nothing, and neither does a number that is out of range.
template <class Number>
std::optional<Number> ParseNumber(std::string_view text) {
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

// Writes only when there is a number, so a failed parse leaves the value untouched.
template <class Number>
bool Store(void* value, const std::optional<Number>& number) {
    if (number) *static_cast<Number*>(value) = *number;
    return number.has_value();
}

bool ParseInto(const ValueType& type, void* value, std::string_view text) {
    switch (type.kind) {
        case ValueKind::INT32:
            return Store(value, ParseNumber<std::int32_t>(text));
        case ValueKind::INT64:
            return Store(value, ParseNumber<std::int64_t>(text));
        case ValueKind::FLOAT:
            return Store(value, ParseNumber<float>(text));
        case ValueKind::DOUBLE:
            return Store(value, ParseNumber<double>(text));
        case ValueKind::DECIMAL:
            return Store(value, Decimal::Parse(text));
        case ValueKind::ENUMERATION:
            // Parse gives a std::int32_t and Store writes it as one, so the enumeration behind
            // value has to be four bytes wide.
            return Store(value, type.enumeration().Parse(text));
        default:
            return type.text->parse(value, text);
    }
}

// "#rrggbb" or "#rrggbbaa"
std::optional<Colour> ParseColour(std::string_view text) {
    if ((text.size() != 7 && text.size() != 9) || text.front() != '#') return {};
    // Alpha stays 1 when the text has only six digits.
    std::array<float, 4> channels{1, 1, 1, 1};
    // at takes the values 1, 3, 5 and, with alpha, 7, so at / 2 is the channel from 0 to 3. In
    // "#c79a4b" the first pair c7 is 199, which gives 199 / 255, about 0.78.
    for (std::size_t at = 1; at < text.size(); at += 2) {
        std::uint8_t byte = 0;
        const auto [end, error] = std::from_chars(&text[at], &text[at] + 2, byte, 16);
        // A pair such as "1g" is read without an error but stops after one digit, so the end has
        // to be checked as well.
        if (error != std::errc() || end != &text[at] + 2) return {};
        channels[at / 2] = byte / 255.0f;
    }
    return Colour{channels[0], channels[1], channels[2], channels[3]};
}

std::string_view KindText(JsonValue::Kind kind) {
    // Indexed by JsonValue::Kind, so the order has to follow that enumeration.
    static constexpr std::array<std::string_view, 6> names{"null",   "true or false", "a number",
                                                           "a text", "a list",        "a record"};
    return names[kind];
}

// Names in a list mean the same as names with commas between them.
std::string Joined(const JsonValue& json) {
    if (json.kind != JsonValue::LIST) return json.text;
    std::string names;
    for (const JsonValue& name : json.values) names += (names.empty() ? "" : ", ") + name.text;
    return names;
}

} // namespace

// Logs lines such as "items.json:12: price: a number belongs here, not a text". The field is left
// out where the value has no name, as at the root. The false result lets callers complain and
// return in one statement.
bool JsonReader::Complain(const JsonValue& at, const std::string& problem) {
    const std::string field = at.name.empty() ? "" : at.name + ": ";
    Log::Error(file + ":" + std::to_string(at.line) + ": " + field + problem);
    return false;
}

bool JsonReader::Expect(JsonValue::Kind kind, const JsonValue& json) {
    if (json.kind == kind) return true;
    return Complain(json, std::string(KindText(kind)) + " belongs here, not " + std::string(KindText(json.kind)));
}

void JsonReader::ExpectOnly(std::initializer_list<std::string_view> names, const JsonValue& record) {
    for (const JsonValue& value : record.values) {
        if (std::find(names.begin(), names.end(), value.name) == names.end()) {
            Complain(value, "there is no such field");
        } else if (record.Find(value.name) != &value) {
            Complain(value, "stands here twice");
        }
    }
}

bool JsonReader::Read(const ValueType& type, void* value, const JsonValue& json) {
    switch (type.kind) {
        case ValueKind::BOOL:
            if (!Expect(JsonValue::BOOL, json)) return false;
            *static_cast<bool*>(value) = json.text == "true";
            return true;
        case ValueKind::INT32:
        case ValueKind::INT64:
        case ValueKind::FLOAT:
        case ValueKind::DOUBLE:
        case ValueKind::DECIMAL:
            return ReadNumber(type, value, json);
        case ValueKind::STRING:
            if (!Expect(JsonValue::TEXT, json)) return false;
            *static_cast<std::string*>(value) = json.text;
            return true;
        case ValueKind::OPTIONAL_STRING:
            if (json.kind != JsonValue::EMPTY && !Expect(JsonValue::TEXT, json)) return false;
            *static_cast<std::optional<std::string>*>(value) =
                json.kind == JsonValue::EMPTY ? std::nullopt : std::optional(json.text);
            return true;
        case ValueKind::ENUMERATION:
        case ValueKind::TEXT_FORM:
            return ReadText(type, value, json);
        case ValueKind::FLOATS:
        case ValueKind::INTEGERS:
            return ReadNumbers(type, value, json);
        case ValueKind::LIST:
            return ReadList(type, value, json);
        case ValueKind::SET:
            return ReadSet(type, value, json);
        case ValueKind::DICTIONARY:
            return ReadDictionary(type, value, json);
        case ValueKind::RECORD:
            if (!Expect(JsonValue::RECORD, json)) return false;
            ReadFields(type.record(), value, json);
            // Bad fields have been logged by now and don't make the record itself unreadable.
            return true;
        case ValueKind::SHARED:
            return ReadShared(type, value, json);
        default:
            return ReadLink(type, value, json);
    }
}

void JsonReader::ReadFields(const TypeInfo& type, void* object, const JsonValue& json,
                            std::initializer_list<std::string_view> others) {
    // Goes through the fields of the JSON rather than those of the type, so a field that the JSON
    // leaves out keeps what it holds.
    for (const JsonValue& value : json.values) {
        // The first value of a name counts; later ones are logged and skipped.
        if (json.Find(value.name) != &value) {
            Complain(value, "stands here twice");
            continue;
        }
        // FindField can change owner, and In then works on the result, so each round has to start
        // from object again.
        void* owner = object;
        if (const FieldInfo* field = type.FindField(value.name, owner)) {
            Read(field->type(), field->In(owner), value);
        } else if (std::find(others.begin(), others.end(), value.name) == others.end()) {
            Complain(value, type.name + " has no such field");
        }
    }
    // Runs after the last field, even if some of them could not be read, so afterRead can't count
    // on complete data.
    if (type.afterRead) type.afterRead(object);
}

const TypeInfo* JsonReader::ReadClass(const JsonValue& json, const TypeInfo& expected) {
    void* none = nullptr;
    // If the class has a field called "type" itself, the JSON's "type" is that field's value and
    // can't choose a class; expected is then taken as it is.
    const bool isField = expected.FindField("type", none);
    const JsonValue* name = isField ? nullptr : json.Find("type");
    const TypeInfo* type = name ? Types::Find(name->text) : &expected;
    if (!type) {
        // type is null only after a lookup by name, so name is set here.
        Complain(*name, "there is no class " + name->text);
    } else if (!type->IsA(expected)) {
        Complain(*name, type->name + " is no " + expected.name);
    } else if (!type->makeShared && !type->makeTrackable) {
        // A class that can be made in neither way has to be replaced by a more exact one through
        // "type". Without a name the complaint points at the record.
        Complain(name ? *name : json, "\"type\" has to say which " + type->name + " it is");
    } else {
        return type;
    }
    return nullptr;
}

bool JsonReader::ReadNumber(const ValueType& type, void* value, const JsonValue& json) {
    // JSON has no infinite numbers: they are written as texts.
    const bool canBeText = type.kind == ValueKind::FLOAT || type.kind == ValueKind::DOUBLE;
    // A FLOAT or DOUBLE also takes a text such as "inf" or "1.5", which the parse below judges.
    // Other kinds insist on a bare number, even if the digits in the text would fit.
    if (json.kind != JsonValue::TEXT || !canBeText) {
        if (!Expect(JsonValue::NUMBER, json)) return false;
    }
    // The JSON kind alone doesn't settle it: 3000000000 is a number but too large for an INT32,
    // and 1.5 is no INT32 either.
    return ParseInto(type, value, json.text) || Complain(json, json.text + " is no number that fits here");
}

bool JsonReader::ReadText(const ValueType& type, void* value, const JsonValue& json) {
    // Numbers and truth values have a text too, so an enumeration can be given as 3 as well as by
    // name.
    const bool isText = json.kind != JsonValue::EMPTY && json.kind != JsonValue::RECORD;
    // Can only fail here; Expect is called for its complaint.
    if (!isText) return Expect(JsonValue::TEXT, json);
    const std::string text = Joined(json);
    if (ParseInto(type, value, text)) return true;
    if (!type.enumeration) return Complain(json, "\"" + text + "\" does not fit here");
    return Complain(json, "\"" + text + "\" is no " + std::string(type.enumeration().name));
}

bool JsonReader::ReadNumbers(const ValueType& type, void* value, const JsonValue& json) {
    if (type.isColour && json.kind == JsonValue::TEXT) {
        const auto colour = ParseColour(json.text);
        if (!colour) return Complain(json, "\"" + json.text + "\" is no colour like \"#c79a4b\"");
        *static_cast<Colour*>(value) = *colour;
        return true;
    }
    if (!Expect(JsonValue::LIST, json)) return false;
    // Three numbers for a rotation are Euler angles, while type.count numbers are copied as they
    // stand into the quaternion.
    const bool areTurns = type.isRotation && json.values.size() == 3;
    if (json.values.size() != type.count && !areTurns) {
        return Complain(json, std::to_string(type.count) + " numbers belong here");
    }
    // Numbers are gathered here first, so that a bad one leaves the value as it was. There is room
    // for four, which type.count must not exceed.
    std::array<float, 4> floats{};
    std::array<std::int32_t, 4> integers{};
    const bool isWhole = type.kind == ValueKind::INTEGERS;
    const ValueType& element = isWhole ? ValueTypeOf<std::int32_t>() : ValueTypeOf<float>();
    for (std::size_t index = 0; index < json.values.size(); ++index) {
        void* place = isWhole ? static_cast<void*>(&integers[index]) : &floats[index];
        if (!ReadNumber(element, place, json.values[index])) return false;
    }
    if (areTurns) {
        *static_cast<Quaternion*>(value) = FromEuler({floats[0], floats[1], floats[2]});
    } else if (isWhole) {
        std::copy_n(integers.begin(), type.count, static_cast<std::int32_t*>(value));
    } else {
        std::copy_n(floats.begin(), type.count, static_cast<float*>(value));
    }
    return true;
}

bool JsonReader::ReadList(const ValueType& type, void* value, const JsonValue& json) {
    const ListOperations& list = *type.list;
    if (list.isNull && json.kind == JsonValue::EMPTY) {
        // null resets the list to a freshly made value; lists without isNull fall through and
        // complain about it.
        type.copy(value, type.Make().get());
        return true;
    }
    if (!Expect(JsonValue::LIST, json)) return false;
    // Too many values are refused, but fewer are fine: with a fixedCount of 3, two values go to
    // places 0 and 1. A fixedCount of 0 sets no limit.
    if (list.fixedCount > 0 && json.values.size() > list.fixedCount) {
        return Complain(json, "there is room for " + std::to_string(list.fixedCount) + " only");
    }
    // Comes after the checks, so JSON of the wrong shape doesn't empty the list.
    list.clear(value);
    const ValueType& element = type.element();
    for (std::size_t index = 0; index < json.values.size(); ++index) {
        // Without append the places exist already and are filled by index. Each place is filled
        // before the next append, which may move the elements.
        void* place = list.append ? list.append(value) : const_cast<void*>(list.at(value, index));
        // An element that can't be read keeps its place, so those after it keep their index.
        Read(element, place, json.values[index]);
    }
    return true;
}

bool JsonReader::ReadSet(const ValueType& type, void* value, const JsonValue& json) {
    if (!Expect(JsonValue::LIST, json)) return false;
    type.list->clear(value);
    for (const JsonValue& each : json.values) {
        const auto element = type.element().Make();
        // The element is read on its own and added only if that worked. add gives false when the
        // set already has an equal one.
        if (Read(type.element(), element.get(), each) && !type.list->add(value, element.get())) {
            Complain(each, "\"" + each.text + "\" stands here twice");
        }
    }
    return true;
}

bool JsonReader::ReadDictionary(const ValueType& type, void* value, const JsonValue& json) {
    if (!Expect(JsonValue::RECORD, json)) return false;
    const DictionaryOperations& dictionary = *type.dictionary;
    const bool hasNumbers = type.key().kind == ValueKind::INT32 || type.key().kind == ValueKind::INT64;
    dictionary.clear(value);
    for (const JsonValue& entry : json.values) {
        // Field names in JSON are texts, so the name is wrapped as a value that Read can turn into
        // the key: with INT32 keys, "12" becomes the number 12. It carries the dictionary's name
        // and the entry's line for complaints.
        const JsonValue name{hasNumbers ? JsonValue::NUMBER : JsonValue::TEXT, entry.line, json.name, entry.name, {}};
        const auto key = type.key().Make();
        if (!Read(type.key(), key.get(), name)) continue;
        // Has to be counted before add: a count that stays the same shows that the key was there.
        // The entry that came first then keeps its value.
        const std::size_t before = dictionary.count(value);
        void* place = dictionary.add(value, key.get());
        if (dictionary.count(value) == before) {
            Complain(entry, "stands here twice");
        } else {
            Read(type.element(), place, entry);
        }
    }
    return true;
}

bool JsonReader::ReadShared(const ValueType& type, void* value, const JsonValue& json) {
    if (json.kind == JsonValue::EMPTY) {
        type.copy(value, type.Make().get());
        return true;
    }
    if (!Expect(JsonValue::RECORD, json)) return false;
    const TypeInfo* made = ReadClass(json, type.record());
    if (!made) return false;
    const auto record = made->makeShared();
    // ReadClass has dealt with "type", so it must not be reported as an unknown field. The record
    // is filled before value gets it. Each JSON record makes a new object, so what two fields
    // shared when written is separate after reading.
    ReadFields(*made, record.get(), json, {"type"});
    return type.SetShared(value, record, *made);
}

bool JsonReader::ReadLink(const ValueType&, void*, const JsonValue& json) {
    return Complain(json, "nothing can be referred to from here");
}

} // namespace engine
