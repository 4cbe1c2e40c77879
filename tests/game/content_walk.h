/*
 * Shows a visitor the values in the loaded content, by way of the engine's descriptions of types.
 * The constructor does the whole walk: it goes from each asset to its fields, or through the
 * objects and components of a scene or template. WalkRecord and WalkValue call each other to reach
 * what lies deeper. The set of types is therefore complete once the object exists, and a visitor
 * has to be ready before.
 */
#pragma once

#include <functional>
#include <set>
#include <string>

#include "engine/assets/asset.h"
#include "engine/assets/object_template.h"
#include "engine/assets/scene_content.h"

// A value that content can set: a field of an asset, of a component or of what lies in them.
struct ContentValue {
    std::string place; // "scenes/game /Screen/Prompts ControlPromptUI.prefab"
    std::string field; // "ControlPromptUI.prefab": the class that has it and its name
    const engine::ValueType& type;
    // Points into the content itself and says nothing of its type, so compare type before a cast.
    const void* value;
};

// Goes through all that content has made, without starting any of it.
class ContentWalk {
public:
    using Visit = std::function<void(const ContentValue&)>;
    explicit ContentWalk(Visit visit) : visit(std::move(visit)) {
        for (const auto& asset : engine::Assets::GetAll<engine::DataAsset>()) WalkAsset(*asset);
    }

    std::set<const engine::TypeInfo*> types; // that content has made something of, and their bases

private:
    void WalkAsset(engine::DataAsset& asset) {
        const std::string place = asset.address + " ";
        // Scenes and templates are data assets as well, so they are asked for first; of them the
        // objects are walked, not their own fields. An asset whose class has no description is
        // passed over.
        if (const auto* scene = dynamic_cast<engine::SceneContent*>(&asset)) {
            for (const auto& object : scene->objects) WalkObject(place + "/", *object);
        } else if (const auto* source = dynamic_cast<engine::ObjectTemplate*>(&asset)) {
            WalkObject(place + "/", source->Prototype());
        } else if (const auto* type = engine::Types::Find(typeid(asset))) {
            WalkRecord(place, *type, type->fromTrackable(&asset));
        }
    }
    void WalkObject(const std::string& above, const engine::SceneObject& object) {
        // The path grows by a slash and a name for each level: "scenes/game " and "/Screen", then
        // "/Prompts" for the child. A blank ends it before the field.
        const std::string place = above + object.name;
        for (const auto& component : object.Components()) {
            const auto& type = component->Type();
            WalkRecord(place + " ", type, type.fromTrackable(component.get()));
        }
        for (const auto& child : object.Children()) WalkObject(place + "/", *child);
    }
    void WalkRecord(const std::string& place, const engine::TypeInfo& type, void* record) {
        types.insert(&type);
        for (const auto& field : type.fields)
            WalkValue(place, type.name + "." + field.name, field.type(), field.In(record));
        // Fields of a base are shown under the base's name. The pointer is converted for each
        // step, as a base may lie elsewhere in the object.
        if (type.Base()) WalkRecord(place, *type.Base(), type.toBase(record));
    }
    void WalkValue(const std::string& place, const std::string& field, const engine::ValueType& type,
                   const void* value) {
        using enum engine::ValueKind;
        // A container is shown before its contents, and these keep its place and field; just the
        // type and the value differ.
        visit({place + field, field, type, value});
        const auto within = [&](const engine::ValueType& innerType, const void* inner) {
            WalkValue(place, field, innerType, inner);
        };
        if (type.kind == RECORD) {
            WalkRecord(place + field + " ", type.record(), const_cast<void*>(value));
        } else if (type.kind == SHARED) {
            // The class of what is really there, not the declared one. Null ends this branch. The
            // walk doesn't note where it has been, so it relies on shared objects not leading back
            // to themselves.
            const auto* made = type.ClassOf(value);
            if (made) WalkRecord(place + field + " ", *made, const_cast<void*>(type.ObjectOf(value)));
        } else if (type.kind == LIST || type.kind == SET) {
            for (std::size_t at = 0; at < type.list->count(value); ++at)
                within(type.element(), type.list->at(value, at));
        } else if (type.kind == DICTIONARY) {
            // The callback captures nothing, so all it needs travels through the untyped pointer.
            struct Context {
                const engine::ValueType& type;
                const std::function<void(const engine::ValueType&, const void*)> within;
            } context{type, within};
            type.dictionary->visit(value, &context, [](void* seen, const void* key, const void* element) {
                const auto& [dictionary, visitInner] = *static_cast<Context*>(seen);
                visitInner(dictionary.key(), key);
                visitInner(dictionary.element(), element);
            });
        }
    }

    Visit visit;
};
