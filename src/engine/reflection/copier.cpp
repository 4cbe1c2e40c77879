/*
 * Copies objects by walking their described fields, choosing for each value a way that suits its
 * kind. Plain values are copied whole, while containers, records and shared records are entered,
 * since they may hold references or further shared records. Two maps last as long as the copier:
 * one sends references to replaced objects to their replacements, the other remembers finished or
 * begun copies of shared records. Replacements must therefore be named before copying starts. With
 * SAVED, unsaved fields and the calls wired to events are left out.
 */
#include "engine/reflection/copier.h"

#include <stdexcept>

#include "engine/events/event.h"
#include "engine/objects/trackable.h"

namespace engine {
namespace {

// Nothing inside a plain value needs redirecting or a copy of its own, so a container of such
// values can be copied in one go.
bool IsPlain(ValueKind kind) {
    switch (kind) {
        case ValueKind::LIST:
        case ValueKind::DICTIONARY:
        case ValueKind::RECORD:
        case ValueKind::SHARED:
        case ValueKind::REFERENCE:
        case ValueKind::EVENT:
            return false;
        default:
            return true;
    }
}

} // namespace

void Copier::CopyFields(const TypeInfo& type, const void* from, void* to) {
    for (const FieldInfo& field : type.fields) {
        if (field.isSaved || fields == ALL) CopyValue(field.type(), field.In(from), field.In(to));
    }
    // The base has its own field list, whose places count from the base part, so both pointers are
    // moved there first.
    if (type.base) CopyFields(*type.Base(), type.toBase(const_cast<void*>(from)), type.toBase(to));
}

std::shared_ptr<void> Copier::CopyRecord(const TypeInfo& type, const void* record) {
    if (const auto found = copies.find(record); found != copies.end()) return found->second;
    if (!type.makeShared) throw std::logic_error(type.name + " can't be copied");
    auto copy = type.makeShared();
    // The copy is remembered before its fields are filled. If a record leads back to itself, the
    // inner visit finds this copy instead of going on forever.
    copies.emplace(record, copy);
    CopyFields(type, record, copy.get());
    return copy;
}

void Copier::CopyValue(const ValueType& type, const void* from, void* to) {
    switch (type.kind) {
        case ValueKind::LIST:
            return CopyList(type, from, to);
        case ValueKind::DICTIONARY:
            return CopyDictionary(type, from, to);
        case ValueKind::RECORD:
            return CopyFields(type.record(), from, to);
        case ValueKind::SHARED:
            return CopyShared(type, from, to);
        case ValueKind::REFERENCE:
            return CopyReference(type, from, to);
        case ValueKind::EVENT:
            return CopyCalls(type, from, to);
        default:
            return type.copy(to, from);
    }
}

void Copier::CopyList(const ValueType& type, const void* from, void* to) {
    const ValueType& element = type.element();
    const ListOperations& list = *type.list;
    // A null list is copied whole too, so that it stays null rather than becoming empty.
    if (IsPlain(element.kind) || (list.isNull && list.isNull(from))) return type.copy(to, from);
    list.clear(to);
    for (std::size_t index = 0; index < list.count(from); ++index) {
        // Lists that can't append have their places already, so the elements there are
        // overwritten.
        void* place = list.append ? list.append(to) : const_cast<void*>(list.at(to, index));
        CopyValue(element, list.at(from, index), place);
    }
}

void Copier::CopyDictionary(const ValueType& type, const void* from, void* to) {
    if (IsPlain(type.element().kind)) return type.copy(to, from);
    // The visitor is a plain function without captures, so what it needs travels through its
    // context pointer.
    struct Work {
        Copier& copier;
        const ValueType& type;
        void* to;
    } work{*this, type, to};
    type.dictionary->clear(to);
    type.dictionary->visit(from, &work, [](void* context, const void* key, const void* value) {
        // Keys are handed over as they are; just the values are walked, each copied into the place
        // that add returns for its key.
        const Work& entry = *static_cast<Work*>(context);
        entry.copier.CopyValue(entry.type.element(), value, entry.type.dictionary->add(entry.to, key));
    });
}

void Copier::CopyShared(const ValueType& type, const void* from, void* to) {
    const void* record = type.ObjectOf(from);
    if (!record) return type.copy(to, from);
    // The object's actual class may be derived from the declared one. Copying by the declared
    // class would lose the derived fields.
    const TypeInfo* made = type.ClassOf(from);
    if (!made) throw std::logic_error("no types.cpp lists the class of a " + type.record().name);
    type.SetShared(to, CopyRecord(*made, record), *made);
}

void Copier::CopyReference(const ValueType& type, const void* from, void* to) {
    const auto found = replacements.empty() ? replacements.end() : replacements.find(type.TargetOf(from));
    // A target without a replacement lies outside what is being copied, so the copy refers to the
    // same object.
    if (found == replacements.end()) return type.copy(to, from);
    type.SetTarget(to, found->second);
}

void Copier::CopyCalls(const ValueType& type, const void* from, void* to) {
    if (fields == SAVED) return;
    for (const AnyCallback& callback : static_cast<const AnyEvent*>(from)->Callbacks()) {
        // Just the listeners wired as data can be redirected. Functions added by code may hold
        // anything, so the copy goes without them.
        const auto* wired = callback.FunctionAs<WiredListener>();
        if (wired) type.addCall(*static_cast<AnyEvent*>(to), Redirected(wired->call));
    }
}

WiredCall Copier::Redirected(const WiredCall& call) {
    const auto found = replacements.find(call.owner);
    WiredCall redirected = call;
    if (found != replacements.end()) {
        // Both owners are of one class, so the method's part lies at the same place in them.
        const auto place = static_cast<std::byte*>(call.object) - reinterpret_cast<std::byte*>(call.owner);
        redirected.owner = found->second;
        redirected.object = reinterpret_cast<std::byte*>(found->second) + place;
    }
    if (call.argument) {
        const ValueType& parameter = call.method->parameter();
        // The argument gets its own value, so that the two calls don't share one, and a reference
        // in it is redirected as well.
        const auto argument = parameter.Make();
        CopyValue(parameter, call.argument.get(), argument.get());
        redirected.argument = argument;
    }
    return redirected;
}

} // namespace engine
