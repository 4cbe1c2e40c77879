#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeindex>
#include <vector>

#include "engine/reflection/value_type.h"

namespace engine {

// What a class says of a member.
struct FieldPlace {
    std::string_view name;
    const ValueType& (*type)();
    std::ptrdiff_t offset;
};

// A described member of a class.
struct FieldInfo {
    std::string name;
    std::string storedName; // its name in save files
    const ValueType& (*type)();
    std::ptrdiff_t offset;
    bool isSaved = true;
    bool isPrivate = false; // save files of derived classes put the class's name before it

    void* In(void* object) const { return static_cast<std::byte*>(object) + offset; }
    const void* In(const void* object) const { return static_cast<const std::byte*>(object) + offset; }
};

// An operation that content can call by name, with at most one argument.
struct MethodInfo {
    std::string name;
    const ValueType& (*parameter)(); // nullptr when it takes none
    void (*call)(void* object, const void* argument);

    const ValueType* Parameter() const { return parameter ? &parameter() : nullptr; }
};

// A value that is computed when somebody asks for it, such as the driver.
struct PropertyInfo {
    std::string name;
    const ValueType& (*type)();
    void* (*read)(void* object); // a new value

    std::shared_ptr<void> Of(void* object) const { return {read(object), type().destroy}; }
};

// What the frame needs to know of a component's class.
struct ComponentTraits {
    enum Callbacks : std::uint8_t { FRAME = 1, LATE_FRAME = 2, FIXED_STEP = 4 };
    bool isComponent = false;
    int order = 0;
    std::uint8_t callbacks = 0;
};

// The one description of a class, made by its Describe. Content, scenes, saves, copies and the driver all use it.
// "object" always means a pointer to a whole object of this class.
class TypeInfo {
public:
    TypeInfo(std::string_view name, std::type_index id, void (*describe)(TypeInfo& made));
    TypeInfo(const TypeInfo&) = delete;
    ~TypeInfo();

    std::string name;
    std::type_index id;
    const TypeInfo* (*base)() = nullptr; // nullptr when it has none
    void* (*toBase)(void* object) = nullptr;
    std::vector<FieldInfo> fields; // its own only
    std::vector<MethodInfo> methods;
    std::vector<PropertyInfo> properties;
    bool isSaveable = false;
    ComponentTraits component;
    void (*afterRead)(void* object) = nullptr; // brings in order what content says; may be nullptr
    // Not set for abstract classes.
    std::shared_ptr<void> (*makeShared)() = nullptr; // nor for components
    Trackable* (*makeTrackable)() = nullptr;         // for components and assets: owned by whoever called
    // From a trackable that is known to be of this class.
    void* (*fromTrackable)(Trackable* trackable) = nullptr;

    // For TypeBuilder.
    FieldInfo& AddField(const FieldPlace& place);
    void AddMethod(std::string name, const ValueType& (*parameter)(), void (*call)(void* object, const void* argument));
    void AddProperty(std::string name, const ValueType& (*type)(), void* (*read)(void* object));

    const TypeInfo* Base() const { return base ? base() : nullptr; }
    bool IsA(const TypeInfo& other) const;
    // The object as one of its base classes, or nullptr.
    void* Upcast(void* object, const TypeInfo& to) const;

    // They search the base classes too; object is moved to the class that has the member. Empty when there is none.
    const FieldInfo* FindField(std::string_view name, void*& object) const;
    const MethodInfo* FindMethod(std::string_view name, void*& object) const;
    const PropertyInfo* FindProperty(std::string_view name, void*& object) const;
};

template <class T>
const TypeInfo& TypeInfoOf();

// The object as the class that it was made as.
template <class T>
const void* WholeObject(const T* object) {
    if constexpr (std::is_polymorphic_v<T>) {
        return dynamic_cast<const void*>(object);
    } else {
        return object;
    }
}

// The classes that content, saves and the driver can name. Each folder adds its own in its types.cpp.
class Types {
public:
    template <class T>
    static void Add() {
        Add(TypeInfoOf<T>());
    }
    static void Add(const TypeInfo& type);
    static const TypeInfo* Find(std::string_view name);
    static const TypeInfo* Find(std::type_index id);
    static const TypeInfo& Get(std::type_index id); // throws when nobody has added it
    static const std::vector<const TypeInfo*>& All();
};

} // namespace engine
