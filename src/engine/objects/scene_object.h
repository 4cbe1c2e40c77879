#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/siblings.h"
#include "engine/objects/transform.h"

namespace engine {

class Scene;

// A thing in a scene: a name, a place and components that make it do something. Objects lie below each other; one is
// active only when all above it are.
class SceneObject final : public Trackable {
public:
    std::string name;
    std::string tag;
    int layer = 0;
    Ref<Transform> transform;

    ~SceneObject() override;

    // An empty object in the active scene, or below a parent, whose kind of transform it gets.
    static Ref<SceneObject> Make(std::string name, Ref<SceneObject> parent = {});

    bool IsActiveSelf() const { return isActiveSelf; }
    bool IsActive() const { return isActive; }
    // Runs the callbacks of all components that it switches on or off inside the call.
    void SetActive(bool active);

    Ref<SceneObject> Parent() const { return parent; }
    // No parent puts it at the root of its scene. It keeps its place, rotation and size in the world, or else its
    // local ones.
    void SetParent(Ref<SceneObject> newParent, bool keepWorldPose = true);
    static inline std::uint32_t parentChanges = 0; // of all objects
    bool IsBelow(const SceneObject& other) const;  // or is the other
    std::size_t ChildCount() const { return children.Count(); }
    Ref<SceneObject> Child(std::size_t index) const;
    std::vector<Ref<SceneObject>> Children() const;
    Ref<SceneObject> FindChild(std::string_view path) const; // names with slashes between them
    std::size_t SiblingIndex() const;
    void SetSiblingIndex(std::size_t index);
    Ref<Scene> InScene() const;
    std::string Path() const; // from its scene's root, as in "/Harbour/Lamp"

    template <class T>
    Ref<T> Add() {
        return Ref<T>(static_cast<T*>(&Add(Types::Get(typeid(T)))));
    }
    // Without content to read, the component is created and enabled before this returns.
    Component& Add(const TypeInfo& type);

    // T may be an interface. Empty when there is none.
    template <class T>
    Ref<T> Get() const {
        for (const auto& component : components) {
            if (auto* found = dynamic_cast<T*>(component.get())) return found;
        }
        return {};
    }
    template <class T>
    Ref<T> GetOrAdd() {
        if (Ref<T> found = Get<T>()) return found;
        return Add<T>();
    }
    // On this object first, then below it or above it.
    template <class T>
    Ref<T> GetInChildren(bool includeInactive = false) const;
    template <class T>
    Ref<T> GetInParents(bool includeInactive = false) const;
    template <class T>
    std::vector<Ref<T>> GetAllInChildren(bool includeInactive = false) const;
    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }

private:
    friend class Lifecycle;
    friend class ObjectCopier;
    friend class Scene;
    friend class Scenes;
    friend class Transform;

    SceneObject() = default;
    Siblings& AllSiblings(); // with itself
    std::unique_ptr<SceneObject> LeaveSiblings();
    void MoveTo(Scene& newScene); // as a root
    void EnterScene(Scene* newScene);
    bool IsPinnedBelow() const; // it or anything below it

    SceneObject* parent = nullptr;
    Scene* scene = nullptr;
    Siblings children;
    std::vector<std::unique_ptr<Component>> components;
    bool isActiveSelf = true;
    bool isActive = false;
    bool isDestroyed = false;
};

// Destroyed at the end of the frame, or so many scaled seconds later; until then it goes on.
void Destroy(Ref<SceneObject> object, float delay = 0);
void Destroy(Ref<Component> component);
void DestroyNow(Ref<SceneObject> object);
void DestroyChildren(SceneObject& object);
void DestroyChildrenNow(SceneObject& object);

template <class T>
Ref<T> SceneObject::GetInChildren(bool includeInactive) const {
    if (!includeInactive && !isActive) return {};
    if (Ref<T> found = Get<T>()) return found;
    for (const auto& child : children) {
        if (Ref<T> found = child->GetInChildren<T>(includeInactive)) return found;
    }
    return {};
}

template <class T>
Ref<T> SceneObject::GetInParents(bool includeInactive) const {
    for (const SceneObject* at = this; at; at = at->parent) {
        if (!includeInactive && !at->isActive) continue;
        if (Ref<T> found = at->Get<T>()) return found;
    }
    return {};
}

template <class T>
std::vector<Ref<T>> SceneObject::GetAllInChildren(bool includeInactive) const {
    std::vector<Ref<T>> found;
    if (!includeInactive && !isActive) return found;
    for (const auto& component : components) {
        if (auto* match = dynamic_cast<T*>(component.get())) found.emplace_back(match);
    }
    for (const auto& child : children) {
        for (auto& match : child->GetAllInChildren<T>(includeInactive)) found.push_back(std::move(match));
    }
    return found;
}

} // namespace engine
