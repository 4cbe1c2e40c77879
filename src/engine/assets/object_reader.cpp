/*
 * Builds object trees from JSON in two steps. Make goes down through the records, creates each
 * object from its template or from nothing, and applies name, place, components and children,
 * while component fields are only noted in unread. ReadFields then reads those once the whole tree
 * stands, because a field may name an object that comes later in the file. The notes point into
 * the JSON, which must stay alive and unchanged until then, and the roots are handed over to the
 * caller at the end.
 */
#include "engine/assets/object_reader.h"

#include <algorithm>

#include "engine/assets/content_reader.h"
#include "engine/assets/object_copier.h"
#include "engine/assets/object_template.h"
#include "engine/canvas/rect_placement.h"
#include "engine/objects/layers.h"
#include "engine/objects/lifecycle.h"
#include "engine/reflection/type_builder.h"

namespace engine {

std::unique_ptr<SceneObject> ObjectReader::ReadTemplate(const JsonValue& json) {
    reader.ExpectOnly({"type", "labels", "object"}, json);
    if (const JsonValue* object = json.Find("object")) {
        Make(*object, nullptr);
    } else {
        reader.Complain(json, "a template needs an \"object\"");
    }
    ReadFields();
    // Without a usable "object" the template still gets an empty prototype, since Prototype()
    // dereferences the pointer unchecked.
    return roots.empty() ? Lifecycle::MakePrototype("", TypeInfoOf<Transform>()) : std::move(roots.front());
}

LinkReader::Roots ObjectReader::ReadScene(const JsonValue& json) {
    reader.ExpectOnly({"type", "labels", "objects"}, json);
    const JsonValue* objects = json.Find("objects");
    if (objects && reader.Expect(JsonValue::LIST, *objects)) {
        for (const JsonValue& object : objects->values) Make(object, nullptr);
    }
    ReadFields();
    return std::move(roots);
}

// Makes one object and, through ReadObject and ReadChildren, what is below it. A root is a
// prototype kept in roots; a child is made under its parent. An entry that is no record is left
// out.
void ObjectReader::Make(const JsonValue& json, SceneObject* parent) {
    if (!reader.Expect(JsonValue::RECORD, json)) return;
    const SceneObject* source = ReadSource(json);
    const std::string name = source ? source->name : "Object";
    const TypeInfo& transform = source ? source->transform->Type() : TransformFor(json, parent);
    if (!parent) roots.push_back(Lifecycle::MakePrototype(name, transform));
    SceneObject& object = parent ? Lifecycle::Make(name, parent, nullptr, transform) : *roots.back();
    // The template is copied completely, fields included, before this file's own values go on top.
    // Each use has its own copier, so references inside the template lead to this copy and not to
    // another one.
    if (source) {
        ObjectCopier copier;
        copier.AddTree(*source, object);
        copier.CopyFields();
    } else if (RectTransform* rectangle = RectTransform::Of(&object)) {
        // Anchors at opposite corners and no extra size make the rectangle fill its parent: within
        // 200 by 100 it is 200 by 100, until a "rect" says otherwise.
        rectangle->SetAnchors({0, 0}, {1, 1});
        rectangle->SetSizeDelta({0, 0});
    }
    ReadObject(json, object);
}

// Gives the prototype to copy, or null when there is no address, it cannot be read or it leads to
// nothing. The object is then made as if it named no template.
const SceneObject* ObjectReader::ReadSource(const JsonValue& json) {
    const JsonValue* address = json.Find("template");
    Asset<ObjectTemplate> source;
    if (!address || !reader.Read(ValueTypeOf<Asset<ObjectTemplate>>(), &source, *address) || !source) return nullptr;
    // The prototype is copied right away, so the template has to be complete first. One that
    // contains itself cannot be, and is refused here.
    if (content.Complete(*source)) return &source->Prototype();
    reader.Complain(*address, "the template lies within itself");
    return nullptr;
}

const TypeInfo& ObjectReader::TransformFor(const JsonValue& json, const SceneObject* parent) {
    // What lies on a canvas lies there with a rectangle of its own.
    if (parent && parent->transform->Type().id != typeid(Transform)) return parent->transform->Type();
    // An object without such a parent gets a rectangle only if it has a "rect" itself, which is
    // how a canvas at the top of a file starts.
    const TypeInfo* rect = json.Find("rect") ? Types::Find("RectTransform") : nullptr;
    return rect ? *rect : TypeInfoOf<Transform>();
}

void ObjectReader::ReadObject(const JsonValue& json, SceneObject& object) {
    reader.ExpectOnly({"name", "active", "tag", "layer", "position", "rotation", "scale", "rect", "template",
                       "components", "children"},
                      json);
    // These fields may stand in any order. Place, components and children follow in a fixed order
    // afterwards, wherever they are in the record.
    for (const JsonValue& field : json.values) {
        if (field.name == "name") {
            reader.Read(ValueTypeOf<std::string>(), &object.name, field);
        } else if (field.name == "tag") {
            reader.Read(ValueTypeOf<std::string>(), &object.tag, field);
        } else if (field.name == "active") {
            bool isActive = true;
            // A value that cannot be read leaves the object as it was, so a template's own setting
            // stays.
            if (reader.Read(ValueTypeOf<bool>(), &isActive, field)) object.SetActive(isActive);
        } else if (field.name == "layer") {
            const auto layer = Layers::Find(field.text);
            if (layer) object.layer = *layer;
            if (!layer) reader.Complain(field, "there is no layer \"" + field.text + "\"");
        }
    }
    ReadPlace(json, object);
    if (const JsonValue* components = json.Find("components")) ReadComponents(*components, object);
    if (const JsonValue* children = json.Find("children")) ReadChildren(*children, object);
}

void ObjectReader::ReadPlace(const JsonValue& json, SceneObject& object) {
    Transform& transform = *object.transform;
    RectTransform* rectangle = RectTransform::Of(&object);
    // Calls the setter only for a field that is there and readable, so what came from the template
    // is otherwise kept.
    const auto read = [&](const char* name, auto set) {
        const JsonValue* field = json.Find(name);
        Vector3 value;
        if (field && reader.Read(ValueTypeOf<Vector3>(), &value, *field)) (transform.*set)(value);
    };
    read("rotation", &Transform::SetLocalEulerAngles);
    read("scale", &Transform::SetLocalScale);
    if (!rectangle) read("position", &Transform::SetLocalPosition);

    const JsonValue* rect = json.Find("rect");
    // Picks the field that does not fit: "position" for an object with a rectangle, "rect" for one
    // without. It is complained about and has no effect.
    const JsonValue* other = rectangle ? json.Find("position") : rect;
    if (other) reader.Complain(*other, rectangle ? "its \"rect\" places this object" : "this object is on no canvas");
    RectPlacement placement;
    if (rectangle && rect && reader.Read(ValueTypeOf<RectPlacement>(), &placement, *rect)) placement.Apply(*rectangle);
}

void ObjectReader::ReadComponents(const JsonValue& json, SceneObject& object) {
    if (!reader.Expect(JsonValue::LIST, json)) return;
    // The template's own components are changed, in their order; the others are new.
    std::vector<Component*> inherited;
    // Listed before anything is added, so that a component made from this list is not taken for
    // one of the template's.
    for (const auto& component : object.Components()) inherited.push_back(component.get());
    for (const JsonValue& component : json.values) {
        if (!reader.Expect(JsonValue::RECORD, component)) continue;
        const TypeInfo* type = reader.ReadClass(component, TypeInfoOf<Component>());
        if (!type) continue;
        if (type->IsA(TypeInfoOf<Transform>())) {
            reader.Complain(component, "the object itself says where it is");
            continue;
        }
        // Only the very same class matches, not a derived one. A match is then set to null, so
        // each is used once: if the template has two components of a class and the file lists
        // three, the first two entries change those and the third adds one.
        const auto changed = std::find_if(inherited.begin(), inherited.end(),
                                          [&](const Component* one) { return one && &one->Type() == type; });
        if (changed == inherited.end()) {
            unread.emplace_back(&Lifecycle::AddComponent(object, *type), &component);
        } else {
            unread.emplace_back(std::exchange(*changed, nullptr), &component);
        }
    }
}

void ObjectReader::ReadChildren(const JsonValue& json, SceneObject& object) {
    if (!reader.Expect(JsonValue::LIST, json)) return;
    // A child with the name of one of the template's changes that one; the others are new.
    auto inherited = object.Children();
    for (const JsonValue& child : json.values) {
        const JsonValue* name = child.Find("name");
        const auto changed = std::find_if(inherited.begin(), inherited.end(), [&](const auto& one) {
            // A child that brings its own template is new even if the name matches, because an
            // existing object cannot be rebuilt from another template.
            return name && one && one->name == name->text && !child.Find("template");
        });
        if (changed == inherited.end()) {
            Make(child, &object);
        } else {
            // The match is used up here, so a second entry of the same name changes the next child
            // of that name or, if there is none, makes a new one.
            ReadObject(child, *std::exchange(*changed, nullptr));
        }
    }
}

void ObjectReader::ReadFields() {
    reader.roots = &roots;
    for (const auto& [component, json] : unread) {
        const TypeInfo& type = component->Type();
        // Relative paths start at the object that owns the component, so this must be set anew
        // before each component is read.
        reader.place = component->object.Get();
        reader.ReadFields(type, type.fromTrackable(component), *json, {"type"});
    }
}

} // namespace engine
