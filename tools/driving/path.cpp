/*
 * Turns a text such as "/Harbour/Lamp.Light.colour.r" into the address and type of a value in the
 * running game. Find lets Begin take the start off the path, then takes one name at a time and
 * lets Next step to it until nothing is left. Next goes through references and records with
 * Inside, then asks Member about described records or Element about lists, dictionaries and
 * vectors. A step that fails throws std::runtime_error with the part of the path that worked. A
 * Place holds bare addresses into the game, so it is for use at once, before the game goes on.
 */
#include "driving/path.h"

#include <algorithm>
#include <charconv>
#include <optional>
#include <stdexcept>

#include "driving/aim.h"
#include "engine/assets/asset.h"
#include "engine/objects/component_index.h"
#include "engine/objects/scene.h"
#include "engine/reflection/json.h"
#include "engine/reflection/type_builder.h"
#include "engine/text/text.h"

using namespace engine;

namespace driving {
namespace {

// What a path to an object itself shows.
struct ObjectFacts {
    std::string name;
    std::string tag;
    bool active = false;
    std::vector<std::string> components;

    static void Describe(TypeBuilder<ObjectFacts>& facts) {
        facts.Fields<&ObjectFacts::name, &ObjectFacts::tag, &ObjectFacts::active, &ObjectFacts::components>();
    }
};

[[noreturn]] void Fail(const std::string& reason) { throw std::runtime_error(reason); }

// The class name has to match exactly, so a derived class is not found under its base's name. An
// active and enabled component wins over earlier ones that are not; without one, the first of the
// class is taken. nullptr means that there is none.
Component* FindComponent(const std::vector<Component*>& components, std::string_view className) {
    const auto isOne = [&](const Component* one) { return one->Type().name == className; };
    const auto isActive = [&](const Component* one) { return isOne(one) && one->IsActiveAndEnabled(); };
    const auto active = std::ranges::find_if(components, isActive);
    if (active != components.end()) return *active;
    const auto any = std::ranges::find_if(components, isOne);
    return any == components.end() ? nullptr : *any;
}

// What the screen adds in brackets can be left out.
bool Says(const std::string& text, const std::string& words) {
    return text == words || (text.ends_with(')') && text.starts_with(words + " ("));
}

// Where the screen says so; best one that can be clicked.
SceneObject* FindWords(const std::string& words) {
    SceneObject* found = nullptr;
    for (const auto& text : Scenes::FindAll<Text>()) {
        if (!text->IsActiveAndEnabled() || !Says(text->GetText(), words)) continue;
        // The first match stays until one comes that can be clicked; of several such, the last
        // wins.
        if (!found || CanBeClicked(*text->object)) found = text->object.Get();
    }
    return found;
}

std::vector<Component*> ComponentsOf(const SceneObject& object) {
    std::vector<Component*> components;
    for (const auto& component : object.Components()) components.push_back(component.get());
    return components;
}

// Takes the next name from the path: up to a dot, or between brackets.
std::string TakeName(std::string_view& path) {
    // "colour.r" gives "colour" and leaves ".r", whose dot the next call drops. "[2].name" gives
    // "2" and leaves ".name". Between brackets a dot belongs to the name, so keys with dots can be
    // reached. Without a closing bracket the rest of the path is the name. Each call shortens a
    // path that isn't empty, which is what ends the loop in Find.
    if (path.starts_with('.')) path.remove_prefix(1);
    const bool hasBrackets = path.starts_with('[');
    if (hasBrackets) path.remove_prefix(1);
    const auto length = std::min(path.find_first_of(hasBrackets ? "]" : ".["), path.size());
    const std::string name(path.substr(0, length));
    path.remove_prefix(std::min(length + (hasBrackets ? 1 : 0), path.size()));
    return name;
}

// The whole text has to be a number: "2" gives 2, while "", "2a", "-1" and numbers too large for
// std::size_t give nothing.
std::optional<std::size_t> ReadIndex(const std::string& text) {
    std::size_t index = 0;
    const auto result = std::from_chars(text.data(), text.data() + text.size(), index);
    return result.ec == std::errc() && result.ptr == text.data() + text.size() ? std::optional(index) : std::nullopt;
}

// "z" gives 2, "g" gives 1, and a plain number counts as it stands. Anything else gives npos,
// which fails the comparison with the count in Element.
std::size_t IndexOfChannel(const std::string& name) {
    for (const std::string_view channels : {"xyzw", "rgba"}) {
        if (name.size() == 1 && channels.find(name) != std::string_view::npos) return channels.find(name);
    }
    return ReadIndex(name).value_or(std::string::npos);
}

// nullptr when the dictionary has no such key.
void* ValueOfKey(const ValueType& type, const void* dictionary, const std::string& name) {
    struct Search {
        const ValueType& key;
        const std::string& name;
        const void* found = nullptr;
    } search{type.key(), name};
    // The lambda captures nothing, so the search travels through the context pointer. Writing the
    // key as JSON and parsing it again lets keys of different types be compared with the path's
    // text.
    type.dictionary->visit(dictionary, &search, [](void* context, const void* key, const void* value) {
        auto& one = *static_cast<Search*>(context);
        if (ParseJson(WriteJson(one.key, key)).text == one.name) one.found = value;
    });
    return const_cast<void*>(search.found);
}

} // namespace

Place Place::Of(const TypeInfo& record, void* address) {
    Place place;
    place.record = &record;
    place.address = address;
    return place;
}

Place Place::Of(SceneObject& object) {
    // The facts are a copy made now and don't follow later changes to the object. kept owns them,
    // because address points at them.
    const auto facts = std::make_shared<ObjectFacts>(ObjectFacts{object.name, object.tag, object.IsActive(), {}});
    for (const auto& component : object.Components()) facts->components.push_back(component->Type().name);
    Place place = Of(TypeInfoOf<ObjectFacts>(), facts.get());
    place.object = place.owner = &object;
    place.kept = facts;
    return place;
}

Place Place::Of(Trackable* target) {
    if (auto* object = dynamic_cast<SceneObject*>(target)) return Of(*object);
    const auto* component = dynamic_cast<Component*>(target);
    // typeid asks the object itself, not the pointer's class, so an asset is looked up under its
    // real class. target must not be null for this; Inside tests that first.
    const TypeInfo* type = component ? &component->Type() : Types::Find(typeid(*target));
    if (!type) Fail("its class is not described");
    Place place = Of(*type, type->fromTrackable(target));
    if (component) place.owner = component->object.Get();
    return place;
}

Place Place::Begin(std::string_view& path) {
    if (path.starts_with('\'')) {
        const auto end = path.rfind('\'');
        const std::string words(path.substr(1, std::max<std::size_t>(end, 1) - 1));
        path.remove_prefix(end + 1);
        SceneObject* object = FindWords(words);
        if (!object) Fail("nothing on the screen says \"" + words + "\"");
        return Of(*object);
    }
    if (!path.starts_with('/')) {
        const std::string name = TakeName(path);
        const auto isOfClass = [&](const Component& one) { return one.Type().name == name; };
        Component* component = FindComponent(ComponentIndex::Matching(isOfClass), name);
        if (!component) Fail("there is no " + name);
        return Of(component);
    }
    // Names of objects may have dots too: the longest one that exists counts.
    for (auto end = path.size(); end != std::string_view::npos; end = path.find_last_of(".[", end - 1)) {
        // "/Harbour/Lamp.Light.colour.r" is tried whole, then without ".r", ".colour" and
        // ".Light", until "/Harbour/Lamp" is found and ".Light.colour.r" remains. The path begins
        // with a slash, so end can't come down to 0, where end - 1 would wrap around.
        const auto object = Scenes::FindObject(path.substr(0, end), true);
        if (!object) continue;
        path.remove_prefix(end);
        return Of(*object);
    }
    Fail("there is no object " + std::string(path));
}

Place Place::Find(std::string_view path) {
    std::string_view rest = path;
    Place place = Begin(rest);
    while (!rest.empty()) {
        const std::string before(path.substr(0, path.size() - rest.size()));
        const std::string name = TakeName(rest);
        try {
            place = place.Next(name);
        } catch (const std::exception& error) {
            Fail(before + ": " + error.what());
        }
    }
    return place;
}

Place Place::Next(const std::string& name) const {
    const Place inside = Inside();
    Place next = inside.record ? inside.Member(name) : inside.Element(name);
    if (!next.kept) next.kept = inside.kept;
    return next;
}

// What the value holds or points at, when that has described members.
Place Place::Inside() const {
    if (record) return *this;
    switch (type->kind) {
        case ValueKind::RECORD:
            return Of(type->record(), address);
        case ValueKind::SHARED: {
            const TypeInfo* made = type->ClassOf(address);
            if (!made) Fail("it is null");
            return Of(*made, const_cast<void*>(type->ObjectOf(address)));
        }
        case ValueKind::ASSET:
        case ValueKind::REFERENCE: {
            Trackable* target = type->TargetOf(address);
            if (!target) Fail("it is null");
            return Of(target);
        }
        default:
            return *this;
    }
}

// The order decides when names clash: described fields, then properties, then "canBeClicked" and,
// for an object itself, "transform", the number of a child and the class of a component. An
// object's own record is ObjectFacts, so a component whose class was called "tag" would be hidden
// behind that field.
Place Place::Member(const std::string& name) const {
    Place member;
    member.address = address;
    if (const FieldInfo* field = record->FindField(name, member.address)) {
        member.type = &field->type();
        member.address = field->In(member.address);
        return member;
    }
    if (const PropertyInfo* property = record->FindProperty(name, member.address)) {
        member.type = &property->type();
        member.kept = property->Of(member.address);
        member.address = member.kept.get();
        return member;
    }
    if (owner && name == "canBeClicked") {
        member.kept = std::make_shared<bool>(CanBeClicked(*owner));
        member.type = &ValueTypeOf<bool>();
        member.address = member.kept.get();
        return member;
    }
    if (object && name == "transform") return Of(object->transform.Get());
    if (const auto index = object ? ReadIndex(name) : std::nullopt) {
        if (*index >= object->ChildCount()) Fail("it has " + std::to_string(object->ChildCount()) + " children");
        return Of(*object->Child(*index));
    }
    Component* component = object ? FindComponent(ComponentsOf(*object), name) : nullptr;
    if (!component) Fail("there is no " + name);
    return Of(component);
}

Place Place::Element(const std::string& name) const {
    Place element;
    if (type->kind == ValueKind::LIST || type->kind == ValueKind::SET) {
        const auto index = ReadIndex(name);
        const std::size_t count = type->list->count(address);
        if (!index || *index >= count) Fail("it has " + std::to_string(count) + " elements and no " + name);
        element.type = &type->element();
        element.address = const_cast<void*>(type->list->at(address, *index));
    } else if (type->kind == ValueKind::DICTIONARY) {
        element.type = &type->element();
        element.address = ValueOfKey(*type, address, name);
    } else if (type->kind == ValueKind::FLOATS && IndexOfChannel(name) < type->count) {
        // "y" on three floats gives 1, one float past address. "w" gives 3, which is not below the
        // count, so it misses this branch and ends in the failure below.
        element.type = &ValueTypeOf<float>();
        element.address = static_cast<float*>(address) + IndexOfChannel(name);
    } else if (type->kind == ValueKind::INTEGERS && IndexOfChannel(name) < type->count) {
        element.type = &ValueTypeOf<std::int32_t>();
        element.address = static_cast<std::int32_t*>(address) + IndexOfChannel(name);
    }
    if (!element.address) Fail("there is no " + name);
    return element;
}

SceneObject& Place::Object() const {
    // A reference is followed first, so a field that points at a component leads to that
    // component's object. A number or a list has no owner and fails.
    const Place inside = Inside();
    if (!inside.owner) Fail("it is no object");
    return *inside.owner;
}

std::string PathTo(const SceneObject& object) {
    const std::string path = object.Path();
    // Two neighbours named "Lamp" share the path "/Harbour/Lamp", which finds one of them. The
    // other, with a sibling index of 1, gets "/Harbour[1]", which Member reads as the number of a
    // child. The parent's path is checked in the same way. A root has no parent to count from and
    // keeps its plain path.
    if (!object.Parent() || Scenes::FindObject(path, true).Get() == &object) return path;
    return PathTo(*object.Parent()) + "[" + std::to_string(object.SiblingIndex()) + "]";
}

// A reference at the end of a path is written as the value it is, since Inside is not called here.
std::string Place::Json() const { return record ? WriteJson(*record, address) : WriteJson(*type, address); }

} // namespace driving
