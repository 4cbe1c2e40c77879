#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/reflection/enum_table.h"

namespace engine {

class Trackable;
class TypeInfo;
struct MethodInfo;

enum class ValueKind {
    BOOL,
    INT32,
    INT64,
    FLOAT,
    DOUBLE,
    DECIMAL,
    STRING,
    OPTIONAL_STRING, // null differs from empty
    ENUMERATION,     // enumeration: 32 bits
    FLOATS,          // count floats in a row: vectors, rotations, colours
    INTEGERS,        // count 32-bit integers in a row
    TEXT_FORM,       // text: a small type with a written form of its own
    LIST,            // list, element
    SET,             // list, element; the elements can't be changed in place
    DICTIONARY,      // dictionary, key, element
    RECORD,          // record: an object that lies inside its owner
    SHARED,          // pointer, record: the declared class
    ASSET,           // pointer
    ASSET_REFERENCE, // text: the address, empty when unset
    REFERENCE,       // pointer: a scene object, a component or an interface of one
    EVENT,           // event: calls wired in content are added to it
};

struct ValueType;

struct ListOperations {
    std::size_t (*count)(const void* list);
    const void* (*at)(const void* list, std::size_t index); // walk sets in ascending order only
    void* (*append)(void* list);                            // a new element at its defaults; lists only
    bool (*add)(void* set, const void* element);            // sets; false when it was there already
    void (*clear)(void* list);                              // also makes a list of one that was null
    // Calls visit for each element in order.
    void (*visit)(const void* list, void* context, void (*visit)(void* context, const void* element));
    std::size_t fixedCount = 0; // of an array: its elements are always there
    // Only for lists whose null differs from empty; they count 0 then.
    bool (*isNull)(const void* list) = nullptr;
};

struct DictionaryOperations {
    std::size_t (*count)(const void* dictionary);
    // Calls visit for each entry in order.
    void (*visit)(const void* dictionary, void* context,
                  void (*visit)(void* context, const void* key, const void* value));
    void* (*add)(void* dictionary, const void* key); // the key's value, new or not
    void (*clear)(void* dictionary);
};

struct TextOperations {
    bool (*parse)(void* value, std::string_view text);
    std::string (*format)(const void* value);
    bool (*fits)(Trackable* asset) = nullptr; // ASSET_REFERENCE: whether the asset is of its class
};

// What shared records, assets and references have in common.
struct PointerOperations {
    const void* (*get)(const void* value);        // the whole object, as its own class; nullptr when empty
    const TypeInfo* (*typeOf)(const void* value); // the class it was made as
    void (*clear)(void* value);
    // The first is for shared records, the second for assets and references. False when the class does not fit.
    bool (*setShared)(void* value, const std::shared_ptr<void>& object, const TypeInfo& type) = nullptr;
    bool (*setTarget)(void* value, Trackable* target) = nullptr;
    Trackable* (*target)(const void* value) = nullptr; // of assets and references
};

// A call that content binds to an event, an animation notice or a timeline signal.
struct WiredCall {
    Trackable* owner;
    void* object; // the owner as the class that has the method
    const MethodInfo* method;
    std::shared_ptr<const void> argument; // a value of the method's parameter type, or none

    void operator()() const;
};

struct EventOperations {
    void (*add)(void* event, const WiredCall& call);
    void (*visit)(const void* event, void* context, void (*visit)(void* context, const WiredCall& call));
    void (*clear)(void* event); // only the wired calls go
};

// How the engine handles values of one C++ type without knowing it at compile time. Get it with ValueTypeOf<T>().
struct ValueType {
    ValueKind kind;
    std::size_t size;
    void* (*create)(); // a new value at its defaults
    void (*destroy)(void* value);
    void (*copy)(void* to, const void* from); // shared records are shared, not copied
    std::size_t count = 0;                    // FLOATS, INTEGERS
    bool isColour = false;                    // FLOATS: content may give it as "#rrggbb" or "#rrggbbaa"
    bool isRotation = false;                  // FLOATS: content may give the turns in degrees
    const EnumTable* enumeration = nullptr;   // ENUMERATION
    const ValueType& (*key)() = nullptr;      // DICTIONARY
    const ValueType& (*element)() = nullptr;  // LIST, SET, DICTIONARY
    const TypeInfo& (*record)() = nullptr;    // RECORD, SHARED
    const ListOperations* list = nullptr;     // LIST, SET
    const DictionaryOperations* dictionary = nullptr;
    const TextOperations* text = nullptr;       // TEXT_FORM, ASSET_REFERENCE
    const PointerOperations* pointer = nullptr; // SHARED, ASSET, REFERENCE
    const EventOperations* event = nullptr;     // EVENT

    std::shared_ptr<void> Make() const { return {create(), destroy}; }
};

template <class T>
const ValueType& ValueTypeOf();

} // namespace engine
