#pragma once

#include "engine/assets/object_template.h"

namespace engine {

// Keeps returned objects, switched off, and hands them out again in place of new ones. They end with their scene.
class ObjectPool {
public:
    // Active, with its template's local pose, as the last child of the parent.
    static Ref<SceneObject> Take(const Asset<ObjectTemplate>& source, Ref<SceneObject> parent);
    template <class T>
    static Ref<T> Take(const Asset<ObjectTemplate>& source, Ref<SceneObject> parent) {
        return Take(source, std::move(parent))->template GetInChildren<T>(true);
    }
    // At once, or after so many scaled seconds. An object that is no pool's is destroyed.
    static void Return(Ref<SceneObject> object, float delay = 0);
    static void Clear();
};

} // namespace engine
