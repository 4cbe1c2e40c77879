/*
 * Writes described values as indented JSON by walking them along their type descriptions and
 * appending to one text. Each WriteJson call makes a Writer, whose depth, comma flag and path of
 * field names are shared by the nested calls, so each step that changes the depth or the path has
 * to undo it. A list of the records being written keeps one that lies within itself from being
 * written without end.
 */
#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>

#include "engine/assets/asset.h"
#include "engine/math/decimal.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/json.h"

namespace engine {
namespace {

// Gives the shortest digits that read back as the same number, so a float of 0.1 is "0.1". 32
// characters are enough for the integer and floating types used here.
template <class Number>
std::string NumberText(Number number) {
    std::array<char, 32> digits;
    const auto end = std::to_chars(digits.data(), digits.data() + digits.size(), number).ptr;
    return {digits.data(), end};
}

template <class Number>
std::string RealText(const void* value) {
    const Number number = *static_cast<const Number*>(value);
    // "inf" and "nan" are no JSON numbers, so they go in quotes, which JsonReader accepts for
    // these types.
    return std::isfinite(number) ? NumberText(number) : QuoteJson(NumberText(number));
}

std::string NameOfTarget(const Trackable* target) {
    if (!target) return "null";
    if (const auto* object = dynamic_cast<const SceneObject*>(target)) return QuoteJson(object->Path());
    if (const auto* asset = dynamic_cast<const DataAsset*>(target)) return QuoteJson(asset->address);
    const auto* component = dynamic_cast<const Component*>(target);
    // A component is written as its object's path, so the text doesn't tell which of the object's
    // components is meant. One without an object, or a target of another class, becomes "?".
    return component && component->object ? QuoteJson(component->object->Path()) : "\"?\"";
}

// Tells which kinds stay on one line, so that a list of them can be written as a row.
bool IsShort(ValueKind kind) {
    switch (kind) {
        case ValueKind::LIST:
        case ValueKind::SET:
        case ValueKind::DICTIONARY:
        case ValueKind::RECORD:
        case ValueKind::SHARED:
            return false;
        default:
            return true;
    }
}

class Writer {
public:
    std::string text;

    void WriteRecord(const TypeInfo& type, const void* object, bool withType) {
        // A record's first field has the same address, but is of another class.
        const auto around = std::find_if(
            open.begin(), open.end(), [&](const OpenRecord& one) { return one.object == object && one.type == &type; });
        if (around != open.end()) {
            // Stands for the record by the path at which it was opened, or "." for the outermost.
            // Only records still being written count: a shared one that is already finished is
            // written in full again.
            text += QuoteJson(around->path.empty() ? "." : around->path);
            return;
        }
        // Keeps the path as it is before the record's own fields lengthen it.
        open.push_back({&type, object, path});
        Begin('{');
        if (withType) WriteMember("type", [&] { text += QuoteJson(type.name); });
        WriteFields(type, object);
        End('}');
        open.pop_back();
    }

    void Write(const ValueType& type, const void* value) {
        switch (type.kind) {
            case ValueKind::BOOL:
                text += *static_cast<const bool*>(value) ? "true" : "false";
                break;
            case ValueKind::INT32:
                text += NumberText(*static_cast<const std::int32_t*>(value));
                break;
            case ValueKind::INT64:
                text += NumberText(*static_cast<const std::int64_t*>(value));
                break;
            case ValueKind::FLOAT:
                text += RealText<float>(value);
                break;
            case ValueKind::DOUBLE:
                text += RealText<double>(value);
                break;
            case ValueKind::DECIMAL:
                text += static_cast<const Decimal*>(value)->ToText();
                break;
            case ValueKind::STRING:
                text += QuoteJson(*static_cast<const std::string*>(value));
                break;
            case ValueKind::OPTIONAL_STRING: {
                const auto& optional = *static_cast<const std::optional<std::string>*>(value);
                text += optional ? QuoteJson(*optional) : "null";
                break;
            }
            case ValueKind::ENUMERATION:
                text += QuoteJson(type.enumeration().NameOf(*static_cast<const std::int32_t*>(value)));
                break;
            case ValueKind::TEXT_FORM:
            case ValueKind::ASSET_REFERENCE:
                text += QuoteJson(type.text->format(value));
                break;
            case ValueKind::FLOATS:
                WriteRow(type.count,
                         [&](std::size_t at) { text += RealText<float>(static_cast<const float*>(value) + at); });
                break;
            case ValueKind::INTEGERS:
                WriteRow(type.count,
                         [&](std::size_t at) { text += NumberText(static_cast<const std::int32_t*>(value)[at]); });
                break;
            case ValueKind::LIST:
            case ValueKind::SET:
                WriteList(type, value);
                break;
            case ValueKind::DICTIONARY:
                WriteDictionary(type, value);
                break;
            case ValueKind::RECORD:
                WriteRecord(type.record(), value, false);
                break;
            case ValueKind::SHARED:
                WriteShared(type, value);
                break;
            case ValueKind::ASSET:
            case ValueKind::REFERENCE:
                text += NameOfTarget(type.TargetOf(value));
                break;
            case ValueKind::EVENT:
                // WriteFields leaves events out, but one inside a list or dictionary still needs
                // some value to keep the JSON valid.
                text += "null";
                break;
        }
    }

private:
    void Begin(char bracket) {
        text += bracket;
        ++depth;
        isFirst = true;
    }
    void End(char bracket) {
        --depth;
        // isFirst is still set only if nothing came since Begin, so an empty record or list is
        // written as {} or [] without a line break.
        if (!isFirst) NewLine();
        text += bracket;
        // Begin had set it for the inner content; to what lies around, this is an item, and the
        // next one needs a comma.
        isFirst = false;
    }
    void NewLine() { text.append(1, '\n').append(4 * depth, ' '); }
    void BeginItem() {
        if (!isFirst) text += ',';
        NewLine();
        isFirst = false;
    }

    template <class WriteValue>
    void WriteMember(const std::string& name, WriteValue writeValue) {
        BeginItem();
        text += QuoteJson(name) + ": ";
        // The path is cut back to this length afterwards: within "a" the field "b" makes it "a.b",
        // and the next field starts from "a" again.
        const std::size_t before = path.size();
        path += (path.empty() ? "" : ".") + name;
        writeValue();
        path.resize(before);
    }
    template <class WriteNumber>
    void WriteRow(std::size_t count, WriteNumber writeNumber) {
        // Leaves depth and isFirst alone, unlike Begin and End, so the elements have to be of the
        // kinds that stay on one line.
        text += '[';
        for (std::size_t at = 0; at < count; ++at) {
            if (at > 0) text += ", ";
            writeNumber(at);
        }
        text += ']';
    }

    void WriteFields(const TypeInfo& type, const void* object) {
        // The fields of the base come first. toBase gives the address of the base part, which need
        // not be that of the object.
        if (type.base) WriteFields(*type.Base(), type.toBase(const_cast<void*>(object)));
        for (const FieldInfo& field : type.fields) {
            if (field.type().kind == ValueKind::EVENT) continue;
            WriteMember(field.name, [&] { Write(field.type(), field.In(object)); });
        }
    }

    void WriteList(const ValueType& type, const void* list) {
        if (type.list->isNull && type.list->isNull(list)) {
            text += "null";
            return;
        }
        const std::size_t count = type.list->count(list);
        if (IsShort(type.element().kind)) {
            return WriteRow(count, [&](std::size_t at) { Write(type.element(), type.list->at(list, at)); });
        }
        Begin('[');
        for (std::size_t index = 0; index < count; ++index) {
            BeginItem();
            const std::size_t before = path.size();
            // The third element of "items" gets the path "items[2]", so a record within it can be
            // referred to.
            path += "[" + std::to_string(index) + "]";
            Write(type.element(), type.list->at(list, index));
            path.resize(before);
        }
        End(']');
    }

    void WriteDictionary(const ValueType& type, const void* dictionary) {
        struct Work {
            Writer& writer;
            const ValueType& type;
        } work{*this, type};
        Begin('{');
        // visit hands the context back to the callback, so writer and type come through Work
        // instead of a capture.
        type.dictionary->visit(dictionary, &work, [](void* context, const void* key, const void* value) {
            auto& [writer, dictionaryType] = *static_cast<Work*>(context);
            writer.WriteMember(KeyText(dictionaryType.key(), key),
                               [&] { writer.Write(dictionaryType.element(), value); });
        });
        End('}');
    }
    static std::string KeyText(const ValueType& type, const void* key) {
        // WriteMember adds the quotes, so strings and enumeration names are returned without them.
        if (type.kind == ValueKind::STRING) return *static_cast<const std::string*>(key);
        if (type.kind == ValueKind::ENUMERATION) {
            return type.enumeration().NameOf(*static_cast<const std::int32_t*>(key));
        }
        // A Writer of its own keeps the key's text out of the output. The INT32 key 12 gives 12
        // here and "12" as a field name, which ReadDictionary turns back into a number.
        Writer writer;
        writer.Write(type, key);
        return writer.text;
    }

    void WriteShared(const ValueType& type, const void* value) {
        const void* record = type.ObjectOf(value);
        const TypeInfo* made = type.ClassOf(value);
        if (!record || !made) {
            text += "null";
        } else {
            // "type" is written only where the object's class differs from the declared one;
            // ReadClass falls back to the declared class when it is absent.
            WriteRecord(*made, record, made != &type.record());
        }
    }

    std::size_t depth = 0;
    bool isFirst = true;
    std::string path;
    struct OpenRecord {
        const TypeInfo* type;
        const void* object;
        std::string path;
    };
    std::vector<OpenRecord> open; // the records around the present one
};

} // namespace

std::string WriteJson(const ValueType& type, const void* value) {
    Writer writer;
    writer.Write(type, value);
    return writer.text;
}

std::string WriteJson(const TypeInfo& type, const void* object) {
    Writer writer;
    // The class of the outermost record isn't written, so whoever reads the text has to know it.
    writer.WriteRecord(type, object, false);
    return writer.text;
}

} // namespace engine
