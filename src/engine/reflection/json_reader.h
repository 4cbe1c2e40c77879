#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/reflection/json.h"
#include "engine/reflection/type_info.h"

namespace engine {

// Fills described values from JSON. What is wrong is logged with file, line and field; that value stays as it was, and
// reading goes on.
class JsonReader {
public:
    explicit JsonReader(std::string file) : file(std::move(file)) {}
    virtual ~JsonReader() = default;

    // False when it has logged that the value can't be read.
    bool Read(const ValueType& type, void* value, const JsonValue& json);
    // others names the members of the JSON record that are no fields and that somebody else reads.
    void ReadFields(const TypeInfo& type, void* object, const JsonValue& json,
                    std::initializer_list<std::string_view> others = {});
    // The class that the record's "type" names, if it can be made and is one of these.
    const TypeInfo* ReadClass(const JsonValue& json, const TypeInfo& expected);

    bool Complain(const JsonValue& at, const std::string& problem); // always false
    bool Expect(JsonValue::Kind kind, const JsonValue& json);
    void ExpectOnly(std::initializer_list<std::string_view> names, const JsonValue& record);

protected:
    // Assets, references and events mean something only to those who know what the file can refer to.
    virtual bool ReadLink(const ValueType& type, void* value, const JsonValue& json);

private:
    bool ReadNumber(const ValueType& type, void* value, const JsonValue& json);
    bool ReadText(const ValueType& type, void* value, const JsonValue& json);
    bool ReadNumbers(const ValueType& type, void* value, const JsonValue& json);
    bool ReadList(const ValueType& type, void* value, const JsonValue& json);
    bool ReadSet(const ValueType& type, void* value, const JsonValue& json);
    bool ReadDictionary(const ValueType& type, void* value, const JsonValue& json);
    bool ReadShared(const ValueType& type, void* value, const JsonValue& json);

    std::string file;
};

} // namespace engine
