#pragma once

#include <memory>

#include "engine/assets/asset.h"
#include "engine/objects/scene_object.h"

namespace engine {

// A tree of objects that can be made again and again.
class ObjectTemplate final : public DataAsset {
public:
    ObjectTemplate() = default;
    explicit ObjectTemplate(std::unique_ptr<SceneObject> prototype) : prototype(std::move(prototype)) {}

    const SceneObject& Prototype() const { return *prototype; }
    void SetPrototype(std::unique_ptr<SceneObject> newPrototype) { prototype = std::move(newPrototype); }

    static void Describe(TypeBuilder<ObjectTemplate>& type);

private:
    std::unique_ptr<SceneObject> prototype; // never lives itself
};

// The copy's components are created and enabled before this returns; their first frame comes later. Without a parent
// the object belongs to the active scene, or to the one whose components are just being created.
Ref<SceneObject> Instantiate(const Asset<ObjectTemplate>& source, Ref<SceneObject> parent = {});
// At a place in the world.
Ref<SceneObject> Instantiate(const Asset<ObjectTemplate>& source, const Vector3& position, const Quaternion& rotation,
                             Ref<SceneObject> parent = {});
template <class T>
Ref<T> Instantiate(const Asset<ObjectTemplate>& source, Ref<SceneObject> parent = {}) {
    return Instantiate(source, std::move(parent))->template GetInChildren<T>(true);
}

// An object that is made from the address of its template. Copies of a handle stand for the same object.
class InstanceHandle {
public:
    // The template is loaded, then the object is made and completed is called: with none when there is no such
    // template or the parent has gone.
    static InstanceHandle Make(AssetReference<ObjectTemplate> source, Ref<SceneObject> parent = {},
                               Callback<Ref<SceneObject>> completed = {});

    bool IsValid() const { return state != nullptr && !state->isReleased; }
    bool IsDone() const { return IsValid() && state->isDone; }
    Ref<SceneObject> Object() const { return state ? state->object : Ref<SceneObject>(); }
    // Makes the object at once if it is not there yet, and calls completed before it returns.
    Ref<SceneObject> WaitForCompletion();
    // Destroys the object, or gives up making it. No copy of the handle is valid afterwards.
    void Release();

private:
    struct State {
        AssetReference<ObjectTemplate> source;
        Ref<SceneObject> parent;
        bool hasParent = false;
        Callback<Ref<SceneObject>> completed;
        Ref<SceneObject> object;
        bool isDone = false;
        bool isReleased = false;
    };
    static Task<void> Load(std::shared_ptr<State> state);
    static void Complete(State& state, const Asset<ObjectTemplate>& source);

    std::shared_ptr<State> state;
};

} // namespace engine
