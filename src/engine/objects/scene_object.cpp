/*
 * Places objects in the tree of their scene and moves them within it. An object is owned by the
 * Siblings of its parent, or by its scene's roots when it has none, and AllSiblings picks the list
 * from the parent and scene fields. Moves therefore take it out of the old list before they change
 * those fields. Creation, activation and destruction are passed on to Lifecycle.
 */
#include "engine/objects/scene_object.h"

#include <algorithm>

#include "engine/objects/component_index.h"
#include "engine/objects/lifecycle.h"
#include "engine/objects/scene.h"

namespace engine {
namespace {

// How much the local scale has to grow so that the object keeps its size. What was flattened stays as it is.
Vector3 Ratio(const Vector3& before, const Vector3& after) {
    // From 2 to 4 the factor is 0.5. A zero or negative size on either side gives 1, which also
    // avoids dividing by zero.
    const auto part = [](float was, float is) { return was > 0 && is > 0 ? was / is : 1; };
    return {part(before.x, after.x), part(before.y, after.y), part(before.z, after.z)};
}

} // namespace

SceneObject::~SceneObject() = default;

// The new object gets the same class of transform as its parent. ForNewObjects is asked even with
// a parent, so a scene is made if none is active.
Ref<SceneObject> SceneObject::Make(std::string name, Ref<SceneObject> parent) {
    const TypeInfo& transformType = Types::Get(parent ? typeid(*parent->transform) : typeid(Transform));
    SceneObject& made = Lifecycle::Make(std::move(name), parent.Get(), Scenes::ForNewObjects().Get(), transformType);
    Lifecycle::Start({&made});
    return made;
}

Component& SceneObject::Add(const TypeInfo& type) {
    Component& added = Lifecycle::AddComponent(*this, type);
    Lifecycle::SwitchOnAdded(added);
    return added;
}

void SceneObject::SetActive(bool active) { Lifecycle::SetActive(*this, active); }

Siblings& SceneObject::AllSiblings() { return parent ? parent->children : scene->roots; }

std::unique_ptr<SceneObject> SceneObject::LeaveSiblings() { return AllSiblings().Take(*this); }

void SceneObject::SetParent(Ref<SceneObject> newParent, bool keepWorldPose) {
    if (newParent.Get() == parent || isDestroyed) return;
    // IsBelow counts the object itself, so this refuses a cycle of any length.
    if (newParent && newParent->IsBelow(*this)) throw std::logic_error(name + " can't lie below itself");
    // The world pose has to be read while the old parent still applies.
    const Vector3 position = transform->Position();
    const Quaternion rotation = transform->Rotation();
    const Vector3 size = transform->Scale();

    // Marked here below the old parent and again below the new one, as both trees change.
    transform->MarkTreeChanged();
    auto self = LeaveSiblings();
    parent = newParent.Get();
    // Without a new parent the object stays in its scene and joins the roots there.
    if (parent) EnterScene(parent->scene);
    AllSiblings().Add(std::move(self));

    transform->MarkTreeChanged();
    ++parentChanges;
    transform->MarkMoved();
    if (keepWorldPose) {
        transform->SetPose(position, rotation);
        // Scale compares world sizes under the old and new parents: 2 before and 4 now halves the
        // local scale.
        transform->SetLocalScale(transform->LocalScale() * Ratio(size, transform->Scale()));
    }
    // The new parent may be active where the old one was not, or the reverse.
    Lifecycle::RefreshActive(*this);
}

// Expects an object without a parent, since the parent field is left as it is.
void SceneObject::MoveTo(Scene& newScene) {
    auto self = LeaveSiblings();
    EnterScene(&newScene);
    newScene.roots.Add(std::move(self));
}

// Stopping early relies on a rule: everything below an object is in the same scene as the object.
void SceneObject::EnterScene(Scene* newScene) {
    if (scene == newScene) return;
    scene = newScene;
    for (const auto& child : children) child->EnterScene(newScene);
}

bool SceneObject::IsBelow(const SceneObject& other) const {
    for (const SceneObject* at = this; at; at = at->parent) {
        if (at == &other) return true;
    }
    return false;
}

Ref<SceneObject> SceneObject::Child(std::size_t index) const {
    return index < children.Count() ? Ref<SceneObject>(children[index].get()) : Ref<SceneObject>();
}

// A copy of weak references, so callers can destroy or move children while they go through it.
std::vector<Ref<SceneObject>> SceneObject::Children() const {
    std::vector<Ref<SceneObject>> all;
    for (const auto& child : children) all.emplace_back(child.get());
    return all;
}

// For "Harbour/Lamp" each child named "Harbour" is tried until one has a "Lamp" below it. Inactive
// objects are found too.
Ref<SceneObject> SceneObject::FindChild(std::string_view path) const {
    const auto slash = path.find('/');
    const auto first = path.substr(0, slash);
    for (const auto& child : children) {
        if (child->name != first) continue;
        if (slash == path.npos) return child.get();
        if (auto found = child->FindChild(path.substr(slash + 1))) return found;
    }
    return {};
}

std::size_t SceneObject::SiblingIndex() const { return const_cast<SceneObject*>(this)->AllSiblings().PlaceOf(*this); }

void SceneObject::SetSiblingIndex(std::size_t index) {
    AllSiblings().Move(*this, index);
    transform->MarkTreeChanged();
}

Ref<Scene> SceneObject::InScene() const { return scene; }

std::string SceneObject::Path() const { return (parent ? parent->Path() : std::string()) + "/" + name; }

bool SceneObject::IsPinnedBelow() const {
    return IsPinned() || std::any_of(components.begin(), components.end(), [](auto& one) { return one->IsPinned(); }) ||
           std::any_of(children.begin(), children.end(), [](auto& child) { return child->IsPinnedBelow(); });
}

void Destroy(Ref<SceneObject> object, float delay) { Lifecycle::DestroyLater(std::move(object), delay); }
void Destroy(Ref<Component> component) {
    if (component && component == component->transform) throw std::logic_error("an object can't lose its transform");
    Lifecycle::DestroyLater(std::move(component), 0);
}

void DestroyNow(Ref<SceneObject> object) {
    if (object) Lifecycle::DestroyNow(*object);
}

void DestroyChildren(SceneObject& object) {
    for (const auto& child : object.Children()) Destroy(child);
}

void DestroyChildrenNow(SceneObject& object) {
    // Destroying one child may take others with it; their Refs are empty by then and DestroyNow
    // passes over them.
    for (const auto& child : object.Children()) DestroyNow(child);
}

} // namespace engine
