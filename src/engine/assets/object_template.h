#pragma once

#include "engine/assets/asset.h"
#include "engine/objects/scene_object.h"

namespace engine {

// A tree of objects that can be made again and again.
class ObjectTemplate final : public DataAsset {
public:
    explicit ObjectTemplate(std::unique_ptr<SceneObject> prototype);
    ~ObjectTemplate() override;

    const SceneObject& Prototype() const { return *prototype; }

private:
    std::unique_ptr<SceneObject> prototype;
};

// The copy's components are created and enabled before this returns; their first frame comes later. Without a parent
// the object belongs to the active scene.
Ref<SceneObject> Instantiate(const Asset<ObjectTemplate>& source, Ref<SceneObject> parent = {});
Ref<SceneObject> Instantiate(const Asset<ObjectTemplate>& source, const Vector3& position, const Quaternion& rotation,
                             Ref<SceneObject> parent = {});
template <class T>
Ref<T> Instantiate(const Asset<ObjectTemplate>& source, Ref<SceneObject> parent = {}) {
    return Instantiate(source, std::move(parent))->template GetInChildren<T>(true);
}

// Keeps returned objects, switched off, and hands them out again in place of new ones.
class ObjectPool {
public:
    static Ref<SceneObject> Take(const Asset<ObjectTemplate>& source, Ref<SceneObject> parent);
    static void Return(Ref<SceneObject> object);
    static void Clear();
};

} // namespace engine
