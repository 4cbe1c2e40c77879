/*
 * Reads the JSON values that lead to something else: assets by address, scene objects and their
 * components by path, and the calls wired to an event. ReadLink chooses by the kind of the value.
 * References and call targets both go through FindObject, which needs the roots and the place of a
 * scene or template. A wired call's argument is read like any other value, by the type of the
 * method's parameter.
 */
#include "engine/assets/link_reader.h"

#include <algorithm>

#include "engine/assets/asset.h"
#include "engine/events/event.h"
#include "engine/objects/wired_calls.h"

namespace engine {
namespace {

SceneObject* FindIn(const LinkReader::Roots& objects, std::string_view name) {
    const auto found = std::find_if(objects.begin(), objects.end(), [&](const auto& one) { return one->name == name; });
    return found == objects.end() ? nullptr : found->get();
}

} // namespace

bool LinkReader::ReadLink(const ValueType& type, void* value, const JsonValue& json) {
    if (type.kind == ValueKind::EVENT) return ReadCalls(type, value, json);
    if (json.kind == JsonValue::EMPTY) {
        // An empty value clears the link: a freshly made one replaces what the field held.
        type.copy(value, type.Make().get());
        return true;
    }
    if (!Expect(JsonValue::TEXT, json)) return false;
    return type.kind == ValueKind::REFERENCE ? ReadReference(type, value, json) : ReadAsset(type, value, json);
}

bool LinkReader::ReadAsset(const ValueType& type, void* value, const JsonValue& json) {
    DataAsset* asset = Assets::Find(json.text);
    if (!asset) return Complain(json, "there is no asset \"" + json.text + "\"");
    // An asset field takes the asset itself. Other types are set from the address text, so the
    // asset is first checked for its class.
    const bool fits = type.kind == ValueKind::ASSET ? type.SetTarget(value, asset)
                                                    : type.text->fits(asset) && type.text->parse(value, json.text);
    return fits || Complain(json, "the asset \"" + json.text + "\" is of a class that does not fit here");
}

bool LinkReader::ReadReference(const ValueType& type, void* value, const JsonValue& json) {
    SceneObject* object = FindObject(json);
    if (!object) return false;
    // The object itself is tried first, then its components in order; the first that fits is
    // taken.
    if (type.SetTarget(value, object)) return true;
    const auto& components = object->Components();
    return std::any_of(components.begin(), components.end(),
                       [&](const auto& component) { return type.SetTarget(value, component.get()); }) ||
           Complain(json, "\"" + json.text + "\" has no component that fits here");
}

bool LinkReader::ReadCalls(const ValueType& type, void* event, const JsonValue& json) {
    if (!Expect(JsonValue::LIST, json)) return false;
    AnyEvent& calls = *static_cast<AnyEvent*>(event);
    // The list in the file replaces the calls wired before, while other listeners stay.
    for (const AnyCallback& callback : calls.Callbacks()) {
        if (callback.FunctionAs<WiredListener>()) calls.Remove(callback);
    }
    // A faulty call is left out by itself; the others are still added.
    for (const JsonValue& call : json.values) ReadCall(type, calls, call);
    return true;
}

void LinkReader::ReadCall(const ValueType& type, AnyEvent& event, const JsonValue& json) {
    if (!Expect(JsonValue::RECORD, json)) return;
    ExpectOnly({"target", "method", "argument"}, json);
    const JsonValue* target = json.Find("target");
    const JsonValue* method = json.Find("method");
    const JsonValue* argument = json.Find("argument");
    if (!target || !method) {
        Complain(json, "a call needs a \"target\" and a \"method\"");
        return;
    }
    SceneObject* object = FindObject(*target);
    if (!object) return;
    auto call = FindWiredCall(*object, method->text);
    if (!call) {
        Complain(*method, "no component of \"" + target->text + "\" has the method " + method->text);
        return;
    }
    const ValueType* parameter = call->method->Parameter();
    // True when exactly one of the two is there: a parameter without an argument, or an argument
    // without a parameter.
    if (!parameter != !argument) {
        Complain(json, method->text + (parameter ? " needs an argument" : " takes no argument"));
        return;
    }
    if (parameter) {
        const auto value = parameter->Make();
        if (!Read(*parameter, value.get(), *argument)) return;
        call->argument = value;
    }
    type.addCall(event, *call);
}

// Walks the path name by name, from the place or, after a leading slash, from the top. From an
// object Door, "../Lamp/Bulb" goes to its parent, to the Lamp there and to the Bulb below; "/Lamp"
// is looked for among the roots. An empty path gives the place itself.
SceneObject* LinkReader::FindObject(const JsonValue& path) {
    if (!roots || !place) {
        Complain(path, "only scenes and templates have objects to refer to");
        return nullptr;
    }
    // nullptr stands for the top, which holds the roots.
    const bool isFromTop = path.text.starts_with('/');
    auto* at = isFromTop ? nullptr : place;
    std::string_view rest = std::string_view(path.text).substr(isFromTop ? 1 : 0);
    while (!rest.empty()) {
        const auto name = rest.substr(0, rest.find('/'));
        // Removes the name and the slash behind it. The last name has no slash: for "Bulb", 5 is
        // cut to 4, as removing more than there is would be undefined.
        rest.remove_prefix(std::min(name.size() + 1, rest.size()));
        if (name == ".") continue;
        if (name == "..") {
            // From a root this leads to the top, and from the top it stays there.
            at = at ? at->Parent().Get() : nullptr;
            continue;
        }
        at = at ? at->FindChild(name).Get() : FindIn(*roots, name);
        // Without this, the missing object would be taken for the top, and "Missing/Lamp" would
        // find a root named Lamp.
        if (!at) break;
    }
    // Also reached by paths that end at the top, such as "/", which is no object.
    if (!at) Complain(path, "there is no object \"" + path.text + "\"");
    return at;
}

} // namespace engine
