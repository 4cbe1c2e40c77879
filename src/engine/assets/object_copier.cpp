/*
 * Copies in two passes that must run in this order: AddTree builds objects and components and
 * tells the copier which copy stands for which original, then CopyFields fills the components'
 * fields. A field may point to an object further on, whose copy has to exist by then.
 */
#include "engine/assets/object_copier.h"

#include "engine/objects/lifecycle.h"

namespace engine {

void ObjectCopier::AddTree(const SceneObject& from, SceneObject& to) {
    to.tag = from.tag;
    to.layer = from.layer;
    to.isActiveSelf = from.isActiveSelf;
    copier.Replace(from, to);
    for (const auto& component : from.components) {
        // The new object already has its transform, so that one is paired with the original and
        // not added again.
        const bool isTransform = component.get() == from.transform.Get();
        Component& copy = isTransform ? *to.transform : Lifecycle::AddComponent(to, component->Type());
        copier.Replace(*component, copy);
        components.emplace_back(component.get(), &copy);
    }
    for (const auto& child : from.children) {
        AddTree(*child, Lifecycle::Make(child->name, &to, nullptr, child->transform->Type()));
    }
}

void ObjectCopier::CopyFields() {
    for (const auto& [from, to] : components) {
        const TypeInfo& type = from->Type();
        copier.CopyFields(type, type.fromTrackable(const_cast<Component*>(from)), type.fromTrackable(to));
    }
}

} // namespace engine
