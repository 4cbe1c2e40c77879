/*
 * Turns a class's Describe function into tables that code can walk at run time. TypeInfoOf makes
 * the TypeInfo of a class on the first call, by handing a TypeBuilder to Describe, and ValueTypeOf
 * gives the constant ValueType for the type of a field, argument or property. The tables refer to
 * one another through functions that are called later, so a class may hold lists of itself or
 * point back at its owner. Objects and values travel as void pointers, and the generated functions
 * cast them back unchecked, so a caller must pass exactly the type that the table describes.
 */
#pragma once

#include <array>
#include <bit>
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
#include "engine/reflection/names.h"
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

// Left undefined, so that anything but a pointer to a member stops the build.
template <class Member>
struct MemberOf;
template <class Class, class Type>
struct MemberOf<Type Class::*> {
    using Owner = Class;
    using Value = Type;
};
// A member's place in its class, which is all that a pointer to it holds.
template <class Class, class Value>
std::ptrdiff_t OffsetOf(Value Class::*member) {
    // bit_cast compiles just where such a pointer is as large as ptrdiff_t. FieldInfo::In adds the
    // result to an object's address, so it has to be a plain count of bytes.
    return std::bit_cast<std::ptrdiff_t>(member);
}

template <class Method>
struct MethodOf;
// References and const are dropped, so that a parameter const std::string& is described and stored
// as std::string.
template <class Result, class Class, class... Args>
struct MethodOf<Result (Class::*)(Args...)> {
    using Parameters = std::tuple<std::remove_cvref_t<Args>...>;
};
template <class Result, class Class, class... Args>
struct MethodOf<Result (Class::*)(Args...) const> : MethodOf<Result (Class::*)(Args...)> {};

} // namespace detail

// Lets a description continue after Field, as in Field<&Lamp::glow>("glow").NotSaved().Private().
// It changes the entry already in the TypeInfo, so nothing needs to be finished or committed.
class FieldOptions {
public:
    explicit FieldOptions(FieldInfo& field) : field(field) {}
    FieldOptions& NotSaved() {
        field.isSaved = false;
        return *this;
    }
    // Changes the name for save files alone; FindField goes on comparing the name given to Field.
    FieldOptions& StoredAs(std::string name) {
        field.storedName = std::move(name);
        return *this;
    }
    FieldOptions& Private() {
        field.isPrivate = true;
        return *this;
    }

private:
    // Points into the vector TypeInfo::fields, which may move its elements when the next field is
    // added. Use the options within the same statement and don't keep them.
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

    // There is room for one base: a second call replaces the first.
    template <class B>
    void Base() {
        static_assert(std::is_base_of_v<B, T>);
        // Stored as a function, so the base is described when somebody first asks for it and not
        // in the middle of describing T.
        info.base = [] { return &TypeInfoOf<B>(); };
        // The cast to T comes first because a void pointer knows no layout. The cast to B can then
        // shift the address where B doesn't lie at the start of T.
        info.toBase = [](void* object) -> void* { return static_cast<B*>(static_cast<T*>(object)); };
    }

    template <auto member>
    FieldOptions Field(std::string_view name) {
        return FieldOptions(info.AddField(Place<member>(name)));
    }

    // Several fields under the names that they have in the class.
    template <auto... members>
    void Fields() {
        // AddField copies the names, so the views need to last no longer than this loop. Fields
        // enter in the order in which they are listed, and with no options: a field that needs
        // some goes through Field.
        for (const FieldPlace& place : {Place<members>(detail::MemberName<members>())...}) info.AddField(place);
    }

    template <auto method>
    void Method(std::string name) {
        using Parameters = typename detail::MethodOf<decltype(method)>::Parameters;
        // Call hands the same argument pointer to whatever parameters there are, so two could not
        // be told apart.
        static_assert(std::tuple_size_v<Parameters> <= 1, "content gives at most one argument");
        if constexpr (std::tuple_size_v<Parameters> == 0) {
            // The nullptr is how MethodInfo::Parameter learns that there is no argument.
            info.AddMethod(std::move(name), nullptr, &Call<method>);
        } else {
            using Argument = std::tuple_element_t<0, Parameters>;
            info.AddMethod(std::move(name), &ValueTypeOf<Argument>, &Call<method, Argument>);
        }
    }

    // Called each time content has set the fields.
    template <auto method>
    void AfterRead() {
        // A lambda without captures turns into the plain function pointer that TypeInfo holds;
        // method is a template argument and needs no capture. A second call replaces the first.
        info.afterRead = [](void* object) { (static_cast<T*>(object)->*method)(); };
    }

    // A getter, or a member that content can't set.
    template <auto getter>
    void Property(std::string name) {
        using Value = std::remove_cvref_t<std::invoke_result_t<decltype(getter), T&>>;
        // A getter that returns a reference is described by the value behind it, and Read makes a
        // copy of that value.
        info.AddProperty(std::move(name), &ValueTypeOf<Value>, &Read<getter, Value>);
    }

private:
    template <auto member>
    static FieldPlace Place(std::string_view name) {
        using Value = typename detail::MemberOf<decltype(member)>::Value;
        // Naming T explicitly converts a pointer to an inherited member into one of T, which adds
        // the place of the base. A member 8 bytes into a base that lies 16 bytes into T gets the
        // offset 24.
        return {name, &ValueTypeOf<Value>, detail::OffsetOf<T, Value>(member)};
    }
    // Argument is a pack of no types or one. With none the pointer isn't touched and may be null;
    // with one it must point at a value of that type, which the method receives as const.
    template <auto method, class... Argument>
    static void Call(void* object, [[maybe_unused]] const void* argument) {
        (static_cast<T*>(object)->*method)(*static_cast<const Argument*>(argument)...);
    }
    template <auto getter, class Value>
    static void* Read(void* object) {
        // The caller owns the new value. PropertyInfo::Of puts it into a shared_ptr together with
        // the destroy function of its type.
        return new Value(std::invoke(getter, *static_cast<T*>(object)));
    }

    TypeInfo& info;
};

template <class T>
const TypeInfo& TypeInfoOf() {
    // A local static is made once, even when several threads ask together. Describe must not ask
    // for the TypeInfo of its own class, since that would enter this initialisation again before
    // it has ended.
    static const TypeInfo info(detail::ClassName<T>(), typeid(T), [](TypeInfo& made) {
        // A class counts as a component when it offers a static template TraitsOf that can be
        // called for T.
        constexpr bool isComponent = requires { T::template TraitsOf<T>(); };
        if constexpr (isComponent) made.component = T::template TraitsOf<T>();
        if constexpr (std::is_base_of_v<Trackable, T>) {
            // The cast doesn't check, so the trackable must be known to be a T.
            made.fromTrackable = [](Trackable* trackable) -> void* { return static_cast<T*>(trackable); };
        }
        // For other classes both makers stay nullptr, and whoever wants to create an object has to
        // test for that.
        if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>) {
            if constexpr (!isComponent) {
                // A trackable class that is no component gets this maker as well as the one below.
                made.makeShared = []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
            }
            if constexpr (std::is_base_of_v<Trackable, T>) {
                made.makeTrackable = []() -> Trackable* { return new T(); };
            }
        }
        // Describe runs last, so a call of Name replaces the name that ClassName gave. It also
        // runs before Types::Add sees the description, which matters because the registry files
        // classes under that name.
        TypeBuilder<T> builder(made);
        T::Describe(builder);
    });
    return info;
}

namespace detail {

template <class T>
void* CreateValue() {
    // The brackets clear plain types: a new number starts at 0 and a new bool at false.
    return new T();
}
template <class T>
void DestroyValue(void* value) {
    delete static_cast<T*>(value);
}
// Assigns rather than constructs, so the target must already hold a live value, such as one from
// CreateValue.
template <class T>
void CopyValue(void* to, const void* from) {
    *static_cast<T*>(to) = *static_cast<const T*>(from);
}
// Here T is the type used for storage, which may differ from the type described: enumerations pass
// std::int32_t and shared holders std::shared_ptr<void>. The size and the three functions then
// follow the storage.
template <class T>
constexpr ValueType Plain(ValueKind kind, std::size_t count = 0) {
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
    // The fallback for a type that matches no specialisation below: it is taken for a class with
    // its own Describe, and a type without one fails to compile.
    static constexpr ValueType Make() {
        auto type = Plain<T>(ValueKind::RECORD);
        type.record = &TypeInfoOf<T>;
        return type;
    }
};

template <class T>
requires std::is_enum_v<T>
struct ValueTraits<T> {
    // The value is created, copied and destroyed as an std::int32_t, so an enumeration based on a
    // smaller type would have its neighbours in memory overwritten.
    static_assert(sizeof(T) == sizeof(std::int32_t));
    static constexpr ValueType Make() {
        auto type = Plain<std::int32_t>(ValueKind::ENUMERATION);
        type.enumeration = &EnumTableOf<T>;
        return type;
    }
};

// Having both functions is enough to be stored as text. This wins over the record form, even for a
// class that also has a Describe.
template <class T>
concept HasTextForm = requires(T value) {
    {T::Parse(std::string_view())};
    {value.ToText()};
};
template <HasTextForm T>
struct ValueTraits<T> {
    static bool Parse(void* value, std::string_view text) {
        const std::optional<T> parsed = T::Parse(text);
        // Text that can't be parsed leaves the old value in place and gives false.
        if (parsed) *static_cast<T*>(value) = *parsed;
        return parsed.has_value();
    }
    static std::string Format(const void* value) { return static_cast<const T*>(value)->ToText(); }
    static constexpr TextOperations operations{.parse = &Parse, .format = &Format};
    static constexpr ValueType Make() {
        auto type = Plain<T>(ValueKind::TEXT_FORM);
        type.text = &operations;
        return type;
    }
};

// For types that a kind and a count describe in full. The count is the number of components, so
// Vector3 is FLOATS with 3; single values leave it at 0.
template <class T, ValueKind kind, std::size_t count = 0>
struct PlainTraits {
    static constexpr ValueType Make() { return Plain<T>(kind, count); }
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
    static constexpr ValueType Make() {
        auto type = Plain<Quaternion>(ValueKind::FLOATS, 4);
        // Vector4, Quaternion, Colour and Rect are all FLOATS with 4, so a flag has to mark the
        // ones that mean something special.
        type.isRotation = true;
        return type;
    }
};
template <>
struct ValueTraits<Colour> {
    static constexpr ValueType Make() {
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

// A plain function pointer can't capture anything, so the visitor's own state travels in context,
// which is passed on untouched.
template <class List>
void VisitElements(const void* list, void* context, void (*visit)(void* context, const void* element)) {
    for (const auto& element : *static_cast<const List*>(list)) visit(context, &element);
}
// Keeps the address of operations, which must therefore live as long as the program; the callers
// pass static members.
template <class List, class Element>
constexpr ValueType ListOf(ValueKind kind, const ListOperations& operations) {
    auto type = Plain<List>(kind);
    type.element = &ValueTypeOf<Element>;
    type.list = &operations;
    return type;
}

template <class T>
struct ValueTraits<std::vector<T>> {
    static_assert(!std::is_same_v<T, bool>, "a list of truth values has no elements to point at");
    using List = std::vector<T>;
    static std::size_t Count(const void* list) { return static_cast<const List*>(list)->size(); }
    // The index isn't checked and must be below Count.
    static const void* At(const void* list, std::size_t index) { return &(*static_cast<const List*>(list))[index]; }
    // Returns the new default element for the caller to fill. The next Append may move the
    // elements, so fill it before then.
    static void* Append(void* list) { return &static_cast<List*>(list)->emplace_back(); }
    static void Clear(void* list) { static_cast<List*>(list)->clear(); }
    static constexpr ListOperations operations{
        .count = &Count, .at = &At, .append = &Append, .add = nullptr, .clear = &Clear, .visit = &VisitElements<List>};
    static constexpr ValueType Make() { return ListOf<List, T>(ValueKind::LIST, operations); }
};

// A list whose null differs from empty.
template <class T>
struct ValueTraits<std::optional<std::vector<T>>> {
    using List = std::optional<std::vector<T>>;
    static bool IsNull(const void* list) { return !static_cast<const List*>(list)->has_value(); }
    static std::size_t Count(const void* list) { return IsNull(list) ? 0 : (*static_cast<const List*>(list))->size(); }
    // Neither null nor the index is checked. Count gives 0 for null, so a loop up to Count doesn't
    // get here.
    static const void* At(const void* list, std::size_t index) { return &(**static_cast<const List*>(list))[index]; }
    static void* Append(void* list) {
        // A null list first becomes an empty one, so the first Append on null leaves a list of one
        // element.
        if (IsNull(list)) static_cast<List*>(list)->emplace();
        return &(*static_cast<List*>(list))->emplace_back();
    }
    // Leaves an empty list and not null: after clearing a null list, IsNull gives false and Count
    // gives 0.
    static void Clear(void* list) { static_cast<List*>(list)->emplace(); }
    static void Visit(const void* list, void* context, void (*visit)(void*, const void*)) {
        if (!IsNull(list)) VisitElements<std::vector<T>>(&**static_cast<const List*>(list), context, visit);
    }
    static constexpr ListOperations operations{.count = &Count,
                                               .at = &At,
                                               .append = &Append,
                                               .add = nullptr,
                                               .clear = &Clear,
                                               .visit = &Visit,
                                               .isNull = &IsNull};
    static constexpr ValueType Make() { return ListOf<List, T>(ValueKind::LIST, operations); }
};

template <class T, std::size_t size>
struct ValueTraits<std::array<T, size>> {
    using Array = std::array<T, size>;
    static std::size_t Count(const void*) { return size; }
    static const void* At(const void* list, std::size_t index) { return &(*static_cast<const Array*>(list))[index]; }
    // The length can't change, so clearing sets the elements back to their defaults. For the same
    // reason append is nullptr, and a reader fills the places by index within fixedCount.
    static void Clear(void* list) { *static_cast<Array*>(list) = Array{}; }
    static constexpr ListOperations operations{.count = &Count,
                                               .at = &At,
                                               .append = nullptr,
                                               .add = nullptr,
                                               .clear = &Clear,
                                               .visit = &VisitElements<Array>,
                                               .fixedCount = size};
    static constexpr ValueType Make() { return ListOf<Array, T>(ValueKind::LIST, operations); }
};

template <class T>
struct ValueTraits<Set<T>> {
    static std::size_t Count(const void* set) { return static_cast<const Set<T>*>(set)->Count(); }
    // Walks from the start: index 2 takes two steps. Going through a whole set is cheaper with
    // visit, which walks once.
    static const void* At(const void* set, std::size_t index) {
        auto element = static_cast<const Set<T>*>(set)->begin();
        while (index-- > 0) ++element;
        return &*element;
    }
    // Takes a finished element, unlike Append, which hands out an empty place to fill. The result
    // is the answer of Set::Add.
    static bool Add(void* set, const void* element) {
        return static_cast<Set<T>*>(set)->Add(*static_cast<const T*>(element));
    }
    static void Clear(void* set) { static_cast<Set<T>*>(set)->Clear(); }
    static constexpr ListOperations operations{
        .count = &Count, .at = &At, .append = nullptr, .add = &Add, .clear = &Clear, .visit = &VisitElements<Set<T>>};
    static constexpr ValueType Make() { return ListOf<Set<T>, T>(ValueKind::SET, operations); }
};

template <class K, class V>
struct ValueTraits<Dictionary<K, V>> {
    using Map = Dictionary<K, V>;
    static std::size_t Count(const void* dictionary) { return static_cast<const Map*>(dictionary)->Count(); }
    static void Visit(const void* dictionary, void* context, void (*visit)(void*, const void*, const void*)) {
        for (const auto& [key, value] : *static_cast<const Map*>(dictionary)) visit(context, &key, &value);
    }
    // Gives the place of the value under this key, for the caller to fill. The key must be
    // complete before the call.
    static void* Add(void* dictionary, const void* key) {
        return &(*static_cast<Map*>(dictionary))[*static_cast<const K*>(key)];
    }
    static void Clear(void* dictionary) { static_cast<Map*>(dictionary)->Clear(); }
    static constexpr DictionaryOperations operations{.count = &Count, .visit = &Visit, .add = &Add, .clear = &Clear};
    static constexpr ValueType Make() {
        auto type = Plain<Map>(ValueKind::DICTIONARY);
        type.key = &ValueTypeOf<K>;
        type.element = &ValueTypeOf<V>;
        type.dictionary = &operations;
        return type;
    }
};

// All holders of a kind look alike in memory, so that one set of functions handles them.
template <class T>
struct ValueTraits<Shared<T>> {
    // Values are handled as std::shared_ptr<void>, so a holder that gained a field of its own must
    // stop the build here.
    static_assert(sizeof(Shared<T>) == sizeof(std::shared_ptr<void>));
    // For a plain class without virtual functions, the declared one.
    static const TypeInfo* MadeAs(const void* record) {
        // The object may be of a class derived from T, which typeid finds out. The result is
        // nullptr when that class isn't registered. The record itself must not be null.
        if constexpr (std::is_polymorphic_v<T>) {
            return Types::Find(typeid(*static_cast<const T*>(record)));
        } else {
            return &TypeInfoOf<T>();
        }
    }
    static const void* Whole(const void* record) { return WholeObject(static_cast<const T*>(record)); }
    static constexpr RecordOperations operations{.whole = &Whole, .madeAs = &MadeAs};
    static constexpr ValueType Make() {
        auto type = Plain<std::shared_ptr<void>>(ValueKind::SHARED);
        type.record = &TypeInfoOf<T>;
        type.shared = &operations;
        return type;
    }
};

template <class T>
struct TargetTraits {
    static Trackable* ToTrackable(void* target) {
        // A T that derives from Trackable converts directly. Any other, such as an interface,
        // needs a cast across the object at run time, which gives nullptr when the object is no
        // Trackable.
        if constexpr (std::is_convertible_v<T*, Trackable*>) {
            return static_cast<T*>(target);
        } else {
            return dynamic_cast<Trackable*>(static_cast<T*>(target));
        }
    }
    // Gives nullptr for an object that is no T, which is how ValueType::SetTarget refuses a wrong
    // target.
    static void* FromTrackable(Trackable* target) { return dynamic_cast<T*>(target); }
    static constexpr TargetOperations operations{.toTrackable = &ToTrackable, .fromTrackable = &FromTrackable};
};

template <class T>
struct ValueTraits<Ref<T>> {
    static_assert(sizeof(Ref<T>) == sizeof(AnyRef));
    static constexpr ValueType Make() {
        auto type = Plain<AnyRef>(ValueKind::REFERENCE);
        type.target = &TargetTraits<T>::operations;
        return type;
    }
};

template <class T>
struct ValueTraits<Asset<T>> {
    static constexpr ValueType Make() {
        static_assert(sizeof(Asset<T>) == sizeof(std::shared_ptr<void>));
        auto type = Plain<std::shared_ptr<void>>(ValueKind::ASSET);
        // Shares its functions with Ref<T>; the kind tells ValueType which of the two holders it
        // has in hand.
        type.target = &TargetTraits<T>::operations;
        return type;
    }
};

template <class T>
struct ValueTraits<AssetReference<T>> {
    // Any text is accepted as an address, and nothing is looked up here. Whether an asset has the
    // right class is a separate question, for Fits.
    static bool Parse(void* value, std::string_view text) {
        static_cast<AssetReference<T>*>(value)->address = text;
        return true;
    }
    static std::string Format(const void* value) { return static_cast<const AssetReference<T>*>(value)->address; }
    // A null asset doesn't fit either, since casting null gives null.
    static bool Fits(Trackable* asset) { return dynamic_cast<T*>(asset) != nullptr; }
    static constexpr TextOperations operations{.parse = &Parse, .format = &Format, .fits = &Fits};
    static constexpr ValueType Make() {
        auto type = Plain<AssetReference<T>>(ValueKind::ASSET_REFERENCE);
        type.text = &operations;
        return type;
    }
};

template <class... Args>
struct ValueTraits<Event<Args...>> {
    static_assert(sizeof(Event<Args...>) == sizeof(AnyEvent));
    // Content knows events just as AnyEvent. This function brings back the parameter types, so the
    // event must really be an Event<Args...>.
    static void AddCall(AnyEvent& event, const WiredCall& call) {
        static_cast<Event<Args...>&>(event).Add(call.owner, WiredListener{call});
    }
    static constexpr ValueType Make() {
        auto type = Plain<AnyEvent>(ValueKind::EVENT);
        type.addCall = &AddCall;
        return type;
    }
};

} // namespace detail

template <class T>
const ValueType& ValueTypeOf() {
    // Worked out while compiling, so it can be used at any moment of startup. It holds addresses
    // of functions such as TypeInfoOf and doesn't call them.
    static constexpr ValueType type = detail::ValueTraits<T>::Make();
    return type;
}

// The commonest are compiled once, in value_types.cpp.
extern template const ValueType& ValueTypeOf<bool>();
// A line added here needs its counterpart in that source, or the linker may not find the function.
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
