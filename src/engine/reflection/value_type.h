#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/reflection/enum_table.h"

namespace engine {

class AnyEvent;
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
    SHARED,          // shared, record: the declared class
    ASSET,           // target
    ASSET_REFERENCE, // text: the address, empty when unset
    REFERENCE,       // target: a scene object, a component or an interface of one
    EVENT,           // addCall: for calls wired in content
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

// For a record as the class of which a Shared declares it.
struct RecordOperations {
    const void* (*whole)(const void* record); // as the class it was made as
    const TypeInfo* (*madeAs)(const void* record);
};

// For what an Asset or a Ref points at, as the class that it declares.
struct TargetOperations {
    Trackable* (*toTrackable)(void* target);
    void* (*fromTrackable)(Trackable* target); // nullptr when the class does not fit
};

// A call that content binds to an event, an animation notice or a timeline signal.
struct WiredCall {
    Trackable* owner;
    void* object; // the owner as the class that has the method
    const MethodInfo* method;
    std::shared_ptr<const void> argument; // a value of the method's parameter type, or none

    void operator()() const;
};

// What an event holds for it.
struct WiredListener {
    WiredCall call;
    template <class... Args>
    void operator()(const Args&...) const {
        call();
    }
};

// How the engine handles values of one C++ type without knowing it at compile time. Get it with ValueTypeOf<T>().
struct ValueType {
    ValueKind kind;
    std::size_t size;
    void* (*create)(); // a new value at its defaults
    void (*destroy)(void* value);
    void (*copy)(void* to, const void* from);    // shared records are shared, not copied
    std::size_t count = 0;                       // FLOATS, INTEGERS
    bool isColour = false;                       // FLOATS: content may give it as "#rrggbb" or "#rrggbbaa"
    bool isRotation = false;                     // FLOATS: content may give the turns in degrees
    const EnumTable& (*enumeration)() = nullptr; // ENUMERATION
    const ValueType& (*key)() = nullptr;         // DICTIONARY
    const ValueType& (*element)() = nullptr;     // LIST, SET, DICTIONARY
    const TypeInfo& (*record)() = nullptr;       // RECORD, SHARED
    const ListOperations* list = nullptr;        // LIST, SET
    const DictionaryOperations* dictionary = nullptr;
    const TextOperations* text = nullptr;                              // TEXT_FORM, ASSET_REFERENCE
    const RecordOperations* shared = nullptr;                          // SHARED
    const TargetOperations* target = nullptr;                          // ASSET, REFERENCE
    void (*addCall)(AnyEvent& event, const WiredCall& call) = nullptr; // EVENT

    std::shared_ptr<void> Make() const { return {create(), destroy}; }

    // Of a value that is SHARED, an ASSET or a REFERENCE.
    const void* ObjectOf(const void* value) const;    // the whole object, as its own class; nullptr when empty
    const TypeInfo* ClassOf(const void* value) const; // the class it was made as
    // The first is for shared records, the others for assets and references. False when the class does not fit.
    bool SetShared(void* value, const std::shared_ptr<void>& object, const TypeInfo& type) const;
    bool SetTarget(void* value, Trackable* newTarget) const;
    Trackable* TargetOf(const void* value) const;
};

template <class T>
const ValueType& ValueTypeOf();

} // namespace engine
