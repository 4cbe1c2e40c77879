/*
 * Answers questions about described classes and values at run time. Searches and casts climb from
 * a class through its bases, moving the object's address along with the class. ValueType uses
 * those casts and the functions in its tables to read and replace objects in holders whose static
 * type is unknown here. The registry connects names and type ids with descriptions, and ClassOf
 * finds nothing for a trackable whose class hasn't been added. No lock guards it, so adding must
 * not overlap with lookups.
 */
#include "engine/reflection/type_info.h"

#include <stdexcept>
#include <unordered_map>

#include "engine/objects/trackable.h"

namespace engine {
namespace {

// Shared and Asset are no more than one of these.
using Holder = std::shared_ptr<void>;

struct Registry {
    // Keeps the order in which classes were added.
    std::vector<const TypeInfo*> all;
    // The keys are views of TypeInfo::name, so a registered description must neither be destroyed
    // nor renamed.
    std::unordered_map<std::string_view, const TypeInfo*> byName;
    std::unordered_map<std::type_index, const TypeInfo*> byId;
};

Registry& TheRegistry() {
    // Made on first use, so classes can be added even while other sources initialise their
    // statics.
    static Registry registry;
    return registry;
}

// Looks through a class and its bases, from the derived one up.
template <class Member>
const Member* FindMember(const TypeInfo& type, std::vector<Member> TypeInfo::*members, std::string_view name,
                         void*& object) {
    // The nearest class wins when a derived class reuses a name of its base.
    for (const TypeInfo* at = &type; at;) {
        for (const Member& member : at->*members) {
            if (member.name == name) return &member;
        }
        const TypeInfo* base = at->Base();
        // Object may be null, for a search that needs just the description.
        if (base && object) object = at->toBase(object);
        at = base;
    }
    // By now object points at the topmost base, so after a miss the caller must not use it as the
    // class it started from.
    return nullptr;
}

} // namespace

// The object must already be moved to the class that declares the method, as FindMethod does.
void WiredCall::operator()() const { method->call(object, argument.get()); }

// For values that have target functions, which are REFERENCE and ASSET. An empty holder gives
// nullptr.
Trackable* ValueType::TargetOf(const void* value) const {
    void* held = kind == ValueKind::REFERENCE ? static_cast<const AnyRef*>(value)->Address()
                                              : static_cast<const Holder*>(value)->get();
    return held ? target->toTrackable(held) : nullptr;
}

bool ValueType::SetTarget(void* value, Trackable* newTarget) const {
    void* fitting = newTarget ? target->fromTrackable(newTarget) : nullptr;
    // A null or unfitting target is refused and the old value stays, so this can't be used to
    // empty a holder.
    if (!fitting) return false;
    // An asset's holder joins the ownership that already exists and points at the T inside it. So
    // newTarget must belong to a shared_ptr beforehand.
    if (kind == ValueKind::REFERENCE) {
        *static_cast<AnyRef*>(value) = AnyRef(fitting, *newTarget);
    } else {
        *static_cast<Holder*>(value) = Holder(newTarget->weak_from_this().lock(), fitting);
    }
    return true;
}

const void* ValueType::ObjectOf(const void* value) const {
    // The address of the whole object is the same whichever base a holder points at, so results
    // can be compared to find shared objects.
    if (target) return dynamic_cast<const void*>(TargetOf(value));
    const void* record = static_cast<const Holder*>(value)->get();
    return record ? shared->whole(record) : nullptr;
}

const TypeInfo* ValueType::ClassOf(const void* value) const {
    if (!target) {
        const void* record = static_cast<const Holder*>(value)->get();
        return record ? shared->madeAs(record) : nullptr;
    }
    const Trackable* held = TargetOf(value);
    return held ? Types::Find(typeid(*held)) : nullptr;
}

bool ValueType::SetShared(void* value, const std::shared_ptr<void>& object, const TypeInfo& type) const {
    // The object must be a whole one of the class type. The result is nullptr when that class
    // doesn't derive from the declared one, or when object is empty.
    void* fitting = type.Upcast(object.get(), record());
    // Shares ownership with object but stores the address of the base part, which can differ.
    if (fitting) *static_cast<Holder*>(value) = Holder(object, fitting);
    return fitting;
}

TypeInfo::TypeInfo(std::string_view name, std::type_index id, void (*describe)(TypeInfo& made)) : name(name), id(id) {
    // The members have their defaults by now, so describe can add to them.
    describe(*this);
}

TypeInfo::~TypeInfo() = default;

FieldInfo& TypeInfo::AddField(const FieldPlace& place) {
    // The stored name starts out equal to the name, until StoredAs changes it.
    return fields.emplace_back(std::string(place.name), std::string(place.name), place.type, place.offset);
}

void TypeInfo::AddMethod(std::string name, const ValueType& (*parameter)(),
                         void (*call)(void* object, const void* argument)) {
    methods.push_back({std::move(name), parameter, call});
}

void TypeInfo::AddProperty(std::string name, const ValueType& (*type)(), void* (*read)(void* object)) {
    properties.push_back({std::move(name), type, read});
}

bool TypeInfo::IsA(const TypeInfo& other) const {
    for (const TypeInfo* at = this; at; at = at->Base()) {
        if (at->id == other.id) return true;
    }
    return false;
}

void* TypeInfo::Upcast(void* object, const TypeInfo& to) const {
    for (const TypeInfo* at = this; at; at = at->Base()) {
        // Compared before moving, so that object belongs to the class at hand when it is returned.
        if (at->id == to.id) return object;
        if (at->base) object = at->toBase(object);
    }
    return nullptr;
}

const FieldInfo* TypeInfo::FindField(std::string_view name, void*& object) const {
    return FindMember(*this, &TypeInfo::fields, name, object);
}

const MethodInfo* TypeInfo::FindMethod(std::string_view name, void*& object) const {
    return FindMember(*this, &TypeInfo::methods, name, object);
}

const PropertyInfo* TypeInfo::FindProperty(std::string_view name, void*& object) const {
    return FindMember(*this, &TypeInfo::properties, name, object);
}

void Types::Add(const TypeInfo& type) {
    Registry& registry = TheRegistry();
    const auto [place, added] = registry.byName.emplace(type.name, &type);
    if (!added) {
        // Adding the same description again does nothing.
        if (place->second == &type) return;
        // Thrown before byId and all are touched, so the class registered first stays intact.
        throw std::logic_error("two classes are called " + type.name);
    }
    registry.byId.emplace(type.id, &type);
    registry.all.push_back(&type);
}

const TypeInfo* Types::Find(std::string_view name) {
    const auto found = TheRegistry().byName.find(name);
    return found == TheRegistry().byName.end() ? nullptr : found->second;
}

const TypeInfo* Types::Find(std::type_index id) {
    const auto found = TheRegistry().byId.find(id);
    return found == TheRegistry().byId.end() ? nullptr : found->second;
}

// For callers that can't go on without the class; Find gives nullptr instead.
const TypeInfo& Types::Get(std::type_index id) {
    const TypeInfo* type = Find(id);
    if (!type) throw std::logic_error(std::string("no types.cpp lists the class ") + id.name());
    return *type;
}

const std::vector<const TypeInfo*>& Types::All() { return TheRegistry().all; }

} // namespace engine
