#pragma once

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/events/event.h"
#include "engine/math/decimal.h"
#include "engine/math/dictionary.h"
#include "engine/math/vectors.h"
#include "engine/objects/shared.h"
#include "engine/objects/trackable.h"
#include "engine/reflection/type_info.h"

// Everything that a class needs to describe itself:
//     void Lamp::Describe(TypeBuilder<Lamp>& type) {
//         type.Base<Fixture>();
//         type.Fields<&Lamp::brightness, &Lamp::colour>();
//         type.Method<&Lamp::SwitchOff>("SwitchOff");
//     }
// Headers only declare it, static and with a forward declaration of TypeBuilder: this file is for sources.
namespace engine {

class SceneObject;
class Transform;
template <class T>
class Asset;
template <class T>
class AssetReference;

namespace detail {

template <class T>
consteval std::string_view ClassName() {
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("T = ") + 4);
    text = text.substr(0, text.find_first_of(";]"));
    if (const auto colons = text.rfind("::"); colons != text.npos) text.remove_prefix(colons + 2);
    return text;
}

// Of a pointer to a member, as it is written in its class.
template <auto member>
consteval std::string_view MemberName() {
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("member = ") + 9);
    text = text.substr(0, text.find_first_of(";]"));
    return text.substr(text.rfind(':') + 1);
}

template <class Member>
struct MemberOf;
template <class Class, class Type>
struct MemberOf<Type Class::*> {
    using Owner = Class;
    using Value = Type;
};
template <class Method>
struct MethodOf;
template <class Result, class Class, class... Args>
struct MethodOf<Result (Class::*)(Args...)> {
    using Parameters = std::tuple<std::remove_cvref_t<Args>...>;
};
template <class Result, class Class, class... Args>
struct MethodOf<Result (Class::*)(Args...) const> : MethodOf<Result (Class::*)(Args...)> {};

} // namespace detail

class FieldOptions {
public:
    explicit FieldOptions(FieldInfo& field) : field(field) {}
    FieldOptions& NotSaved() {
        field.isSaved = false;
        return *this;
    }
    FieldOptions& StoredAs(std::string name) {
        field.storedName = std::move(name);
        return *this;
    }
    FieldOptions& Private() {
        field.isPrivate = true;
        return *this;
    }

private:
    FieldInfo& field;
};

template <class T>
class TypeBuilder {
public:
    explicit TypeBuilder(TypeInfo& info) : info(info) {}

    // For a class whose name in files is not its name here.
    void Name(std::string name) { info.name = std::move(name); }
    // Save files may hold it.
    void Saveable() { info.isSaveable = true; }

    template <class B>
    void Base() {
        static_assert(std::is_base_of_v<B, T>);
        info.base = [] { return &TypeInfoOf<B>(); };
        info.toBase = [](void* object) -> void* { return static_cast<B*>(static_cast<T*>(object)); };
    }

    template <auto member>
    FieldOptions Field(std::string_view name) {
        using Value = typename detail::MemberOf<decltype(member)>::Value;
        return FieldOptions(info.AddField(name, &ValueTypeOf<Value>,
                                          [](void* object) -> void* { return &(static_cast<T*>(object)->*member); }));
    }

    // Several fields under the names that they have in the class.
    template <auto... members>
    void Fields() {
        (Field<members>(detail::MemberName<members>()), ...);
    }

    template <auto method>
    void Method(std::string name) {
        using Parameters = typename detail::MethodOf<decltype(method)>::Parameters;
        static_assert(std::tuple_size_v<Parameters> <= 1, "content gives at most one argument");
        if constexpr (std::tuple_size_v<Parameters> == 0) {
            info.AddMethod(
                std::move(name), []() -> const ValueType* { return nullptr; },
                [](void* object, const void*) { (static_cast<T*>(object)->*method)(); });
        } else {
            using Argument = std::tuple_element_t<0, Parameters>;
            info.AddMethod(
                std::move(name), []() -> const ValueType* { return &ValueTypeOf<Argument>(); },
                [](void* object, const void* argument) {
                    (static_cast<T*>(object)->*method)(*static_cast<const Argument*>(argument));
                });
        }
    }

    // Called each time content has set the fields.
    template <auto method>
    void AfterRead() {
        info.afterRead = [](void* object) { (static_cast<T*>(object)->*method)(); };
    }

    // A getter, or a member that content can't set.
    template <auto getter>
    void Property(std::string name) {
        using Value = std::remove_cvref_t<std::invoke_result_t<decltype(getter), T&>>;
        info.AddProperty(std::move(name), &ValueTypeOf<Value>, [](void* object) -> std::shared_ptr<void> {
            return std::make_shared<Value>(std::invoke(getter, *static_cast<T*>(object)));
        });
    }

private:
    TypeInfo& info;
};

template <class T>
const TypeInfo& TypeInfoOf() {
    static const TypeInfo info(detail::ClassName<T>(), typeid(T), [](TypeInfo& made) {
        constexpr bool isComponent = requires { T::template TraitsOf<T>(); };
        if constexpr (isComponent) made.component = T::template TraitsOf<T>();
        if constexpr (std::is_base_of_v<Trackable, T>) {
            made.fromTrackable = [](Trackable* trackable) -> void* { return static_cast<T*>(trackable); };
        }
        if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>) {
            if constexpr (!isComponent) {
                made.makeShared = []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
            }
            if constexpr (std::is_base_of_v<Trackable, T>) {
                made.makeTrackable = []() -> Trackable* { return new T(); };
            }
        }
        TypeBuilder<T> builder(made);
        T::Describe(builder);
    });
    return info;
}

namespace detail {

template <class T>
void* CreateValue() {
    return new T();
}
template <class T>
void DestroyValue(void* value) {
    delete static_cast<T*>(value);
}
template <class T>
void CopyValue(void* to, const void* from) {
    *static_cast<T*>(to) = *static_cast<const T*>(from);
}
template <class T>
ValueType Plain(ValueKind kind, std::size_t count = 0) {
    return {.kind = kind,
            .size = sizeof(T),
            .create = &CreateValue<T>,
            .destroy = &DestroyValue<T>,
            .copy = &CopyValue<T>,
            .count = count};
}

// The description of T as a value. Specialise it for a type that needs more than what follows.
template <class T>
struct ValueTraits {
    static ValueType Make() {
        if constexpr (std::is_enum_v<T>) {
            static_assert(sizeof(T) == 4);
            auto type = Plain<T>(ValueKind::ENUMERATION);
            type.enumeration = &EnumTableOf<T>();
            return type;
        } else if constexpr (requires(T value) {
                                 {T::Parse(std::string_view())};
                                 {value.ToText()};
                             }) {
            static constexpr TextOperations operations{
                .parse =
                    [](void* value, std::string_view text) {
                        const std::optional<T> parsed = T::Parse(text);
                        if (parsed) *static_cast<T*>(value) = *parsed;
                        return parsed.has_value();
                    },
                .format = [](const void* value) -> std::string { return static_cast<const T*>(value)->ToText(); }};
            auto type = Plain<T>(ValueKind::TEXT_FORM);
            type.text = &operations;
            return type;
        } else {
            auto type = Plain<T>(ValueKind::RECORD);
            type.record = &TypeInfoOf<T>;
            return type;
        }
    }
};

template <class T, ValueKind kind, std::size_t count = 0>
struct PlainTraits {
    static ValueType Make() { return Plain<T>(kind, count); }
};
template <>
struct ValueTraits<bool> : PlainTraits<bool, ValueKind::BOOL> {};
template <>
struct ValueTraits<std::int32_t> : PlainTraits<std::int32_t, ValueKind::INT32> {};
template <>
struct ValueTraits<std::int64_t> : PlainTraits<std::int64_t, ValueKind::INT64> {};
template <>
struct ValueTraits<float> : PlainTraits<float, ValueKind::FLOAT> {};
template <>
struct ValueTraits<double> : PlainTraits<double, ValueKind::DOUBLE> {};
template <>
struct ValueTraits<Decimal> : PlainTraits<Decimal, ValueKind::DECIMAL> {};
template <>
struct ValueTraits<std::string> : PlainTraits<std::string, ValueKind::STRING> {};
template <>
struct ValueTraits<std::optional<std::string>> : PlainTraits<std::optional<std::string>, ValueKind::OPTIONAL_STRING> {};
template <>
struct ValueTraits<Vector2> : PlainTraits<Vector2, ValueKind::FLOATS, 2> {};
template <>
struct ValueTraits<Vector3> : PlainTraits<Vector3, ValueKind::FLOATS, 3> {};
template <>
struct ValueTraits<Vector4> : PlainTraits<Vector4, ValueKind::FLOATS, 4> {};
template <>
struct ValueTraits<Quaternion> {
    static ValueType Make() {
        auto type = Plain<Quaternion>(ValueKind::FLOATS, 4);
        type.isRotation = true;
        return type;
    }
};
template <>
struct ValueTraits<Colour> {
    static ValueType Make() {
        auto type = Plain<Colour>(ValueKind::FLOATS, 4);
        type.isColour = true;
        return type;
    }
};
template <>
struct ValueTraits<Rect> : PlainTraits<Rect, ValueKind::FLOATS, 4> {};
template <>
struct ValueTraits<IntVector2> : PlainTraits<IntVector2, ValueKind::INTEGERS, 2> {};
template <>
struct ValueTraits<IntVector3> : PlainTraits<IntVector3, ValueKind::INTEGERS, 3> {};

template <class List>
void VisitElements(const void* list, void* context, void (*visit)(void* context, const void* element)) {
    for (const auto& element : *static_cast<const List*>(list)) visit(context, &element);
}

template <class T>
struct ValueTraits<std::vector<T>> {
    static_assert(!std::is_same_v<T, bool>, "a list of truth values has no elements to point at");
    using List = std::vector<T>;
    static ValueType Make() {
        static constexpr ListOperations operations{
            .count = [](const void* list) { return static_cast<const List*>(list)->size(); },
            .at = [](const void* list, std::size_t index) -> const void* {
                return &(*static_cast<const List*>(list))[index];
            },
            .append = [](void* list) -> void* { return &static_cast<List*>(list)->emplace_back(); },
            .add = nullptr,
            .clear = [](void* list) { static_cast<List*>(list)->clear(); },
            .visit = &VisitElements<List>};
        auto type = Plain<List>(ValueKind::LIST);
        type.element = &ValueTypeOf<T>;
        type.list = &operations;
        return type;
    }
};

// A list whose null differs from empty.
template <class T>
struct ValueTraits<std::optional<std::vector<T>>> {
    using List = std::optional<std::vector<T>>;
    static ValueType Make() {
        static constexpr ListOperations operations{
            .count = [](const void* list) { return IsNull(list) ? 0 : (*static_cast<const List*>(list))->size(); },
            .at = [](const void* list, std::size_t index) -> const void* {
                return &(**static_cast<const List*>(list))[index];
            },
            .append = [](void* list) -> void* {
                if (IsNull(list)) static_cast<List*>(list)->emplace();
                return &(*static_cast<List*>(list))->emplace_back();
            },
            .add = nullptr,
            .clear = [](void* list) { static_cast<List*>(list)->emplace(); },
            .visit =
                [](const void* list, void* context, void (*visit)(void*, const void*)) {
                    if (!IsNull(list)) VisitElements<std::vector<T>>(&**static_cast<const List*>(list), context, visit);
                },
            .isNull = &IsNull};
        auto type = Plain<List>(ValueKind::LIST);
        type.element = &ValueTypeOf<T>;
        type.list = &operations;
        return type;
    }
    static bool IsNull(const void* list) { return !static_cast<const List*>(list)->has_value(); }
};

template <class T, std::size_t size>
struct ValueTraits<std::array<T, size>> {
    using Array = std::array<T, size>;
    static ValueType Make() {
        static constexpr ListOperations operations{.count = [](const void*) { return size; },
                                                   .at = [](const void* list, std::size_t index) -> const void* {
                                                       return &(*static_cast<const Array*>(list))[index];
                                                   },
                                                   .append = nullptr,
                                                   .add = nullptr,
                                                   .clear = [](void* list) { *static_cast<Array*>(list) = Array{}; },
                                                   .visit = &VisitElements<Array>,
                                                   .fixedCount = size};
        auto type = Plain<Array>(ValueKind::LIST);
        type.element = &ValueTypeOf<T>;
        type.list = &operations;
        return type;
    }
};

template <class T>
struct ValueTraits<Set<T>> {
    static ValueType Make() {
        static constexpr ListOperations operations{
            .count = [](const void* set) { return static_cast<const Set<T>*>(set)->Count(); },
            .at = [](const void* set, std::size_t index) -> const void* {
                auto element = static_cast<const Set<T>*>(set)->begin();
                while (index-- > 0) ++element;
                return &*element;
            },
            .append = nullptr,
            .add = [](void* set,
                      const void* element) { return static_cast<Set<T>*>(set)->Add(*static_cast<const T*>(element)); },
            .clear = [](void* set) { static_cast<Set<T>*>(set)->Clear(); },
            .visit = &VisitElements<Set<T>>};
        auto type = Plain<Set<T>>(ValueKind::SET);
        type.element = &ValueTypeOf<T>;
        type.list = &operations;
        return type;
    }
};

template <class K, class V>
struct ValueTraits<Dictionary<K, V>> {
    using Map = Dictionary<K, V>;
    static ValueType Make() {
        static constexpr DictionaryOperations operations{
            .count = [](const void* dictionary) { return static_cast<const Map*>(dictionary)->Count(); },
            .visit =
                [](const void* dictionary, void* context, void (*visit)(void*, const void*, const void*)) {
                    for (const auto& [key, value] : *static_cast<const Map*>(dictionary)) visit(context, &key, &value);
                },
            .add = [](void* dictionary, const void* key) -> void* {
                return &(*static_cast<Map*>(dictionary))[*static_cast<const K*>(key)];
            },
            .clear = [](void* dictionary) { static_cast<Map*>(dictionary)->Clear(); }};
        auto type = Plain<Map>(ValueKind::DICTIONARY);
        type.key = &ValueTypeOf<K>;
        type.element = &ValueTypeOf<V>;
        type.dictionary = &operations;
        return type;
    }
};

// The class that an object was made as; for a plain class without virtual functions, the declared one.
template <class T>
const TypeInfo* MadeAs(const T* object) {
    if (!object) return nullptr;
    if constexpr (std::is_polymorphic_v<T>) {
        return Types::Find(typeid(*object));
    } else {
        return &TypeInfoOf<T>();
    }
}
template <class Holder>
Trackable* TargetOf(const void* value) {
    auto* target = static_cast<const Holder*>(value)->Get();
    if constexpr (std::is_convertible_v<decltype(target), Trackable*>) {
        return target;
    } else {
        return dynamic_cast<Trackable*>(target);
    }
}
template <class Holder>
constexpr PointerOperations PointerTo() {
    return {
        .get = [](const void* value) -> const void* { return WholeObject(static_cast<const Holder*>(value)->Get()); },
        .typeOf = [](const void* value) { return MadeAs(static_cast<const Holder*>(value)->Get()); },
        .clear = [](void* value) { *static_cast<Holder*>(value) = Holder(); }};
}

template <class T>
struct ValueTraits<Shared<T>> {
    static ValueType Make() {
        static constexpr PointerOperations operations = [] {
            auto made = PointerTo<Shared<T>>();
            made.setShared = [](void* value, const std::shared_ptr<void>& object, const TypeInfo& type) {
                void* target = type.Upcast(object.get(), TypeInfoOf<T>());
                if (!target) return false;
                *static_cast<Shared<T>*>(value) = Shared<T>(std::shared_ptr<T>(object, static_cast<T*>(target)));
                return true;
            };
            return made;
        }();
        auto type = Plain<Shared<T>>(ValueKind::SHARED);
        type.record = &TypeInfoOf<T>;
        type.pointer = &operations;
        return type;
    }
};

template <class T>
struct ValueTraits<Ref<T>> {
    static ValueType Make() {
        static constexpr PointerOperations operations = [] {
            auto made = PointerTo<Ref<T>>();
            made.setTarget = [](void* value, Trackable* target) {
                auto* found = dynamic_cast<T*>(target);
                if (found) *static_cast<Ref<T>*>(value) = found;
                return found != nullptr;
            };
            made.target = &TargetOf<Ref<T>>;
            return made;
        }();
        auto type = Plain<Ref<T>>(ValueKind::REFERENCE);
        type.pointer = &operations;
        return type;
    }
};

template <class T>
struct ValueTraits<Asset<T>> {
    static ValueType Make() {
        static constexpr PointerOperations operations = [] {
            auto made = PointerTo<Asset<T>>();
            made.setTarget = [](void* value, Trackable* asset) {
                auto* found = dynamic_cast<T*>(asset);
                if (found) *static_cast<Asset<T>*>(value) = Asset<T>(found);
                return found != nullptr;
            };
            made.target = &TargetOf<Asset<T>>;
            return made;
        }();
        auto type = Plain<Asset<T>>(ValueKind::ASSET);
        type.pointer = &operations;
        return type;
    }
};

template <class T>
struct ValueTraits<AssetReference<T>> {
    static ValueType Make() {
        static constexpr TextOperations operations{
            .parse =
                [](void* value, std::string_view text) {
                    static_cast<AssetReference<T>*>(value)->address = text;
                    return true;
                },
            .format = [](const void* value) { return static_cast<const AssetReference<T>*>(value)->address; },
            .fits = [](Trackable* asset) { return dynamic_cast<T*>(asset) != nullptr; }};
        auto type = Plain<AssetReference<T>>(ValueKind::ASSET_REFERENCE);
        type.text = &operations;
        return type;
    }
};

// What an event holds for a call that content wired to it.
template <class... Args>
struct WiredListener {
    WiredCall call;
    void operator()(Args...) const { call(); }
};
template <class... Args>
struct ValueTraits<Event<Args...>> {
    using Listener = WiredListener<Args...>;
    static ValueType Make() {
        static constexpr EventOperations operations{
            .add = [](void* event,
                      const WiredCall& call) { static_cast<Event<Args...>*>(event)->Add(call.owner, Listener{call}); },
            .visit =
                [](const void* event, void* context, void (*visit)(void*, const WiredCall&)) {
                    for (const auto& callback : static_cast<const Event<Args...>*>(event)->Callbacks()) {
                        if (const auto* wired = callback.template FunctionAs<Listener>()) visit(context, wired->call);
                    }
                },
            .clear =
                [](void* event) {
                    for (const auto& callback : static_cast<Event<Args...>*>(event)->Callbacks()) {
                        if (callback.template FunctionAs<Listener>())
                            static_cast<Event<Args...>*>(event)->Remove(callback);
                    }
                }};
        auto type = Plain<Event<Args...>>(ValueKind::EVENT);
        type.event = &operations;
        return type;
    }
};

} // namespace detail

template <class T>
const ValueType& ValueTypeOf() {
    static const ValueType type = detail::ValueTraits<T>::Make();
    return type;
}

// The commonest are compiled once, in value_types.cpp.
extern template const ValueType& ValueTypeOf<bool>();
extern template const ValueType& ValueTypeOf<std::int32_t>();
extern template const ValueType& ValueTypeOf<float>();
extern template const ValueType& ValueTypeOf<std::string>();
extern template const ValueType& ValueTypeOf<Decimal>();
extern template const ValueType& ValueTypeOf<Vector2>();
extern template const ValueType& ValueTypeOf<Vector3>();
extern template const ValueType& ValueTypeOf<Quaternion>();
extern template const ValueType& ValueTypeOf<Colour>();
extern template const ValueType& ValueTypeOf<Event<>>();
extern template const ValueType& ValueTypeOf<std::vector<std::string>>();
extern template const ValueType& ValueTypeOf<std::vector<std::int32_t>>();
extern template const ValueType& ValueTypeOf<std::vector<float>>();
extern template const ValueType& ValueTypeOf<Ref<SceneObject>>();
extern template const ValueType& ValueTypeOf<Ref<Transform>>();

} // namespace engine
