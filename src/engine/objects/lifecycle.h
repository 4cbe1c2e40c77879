#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/scene_object.h"

namespace engine {

class Scene;

// Creates, switches and destroys objects in the order that components rely on. Builders of whole trees (scenes,
// templates) make objects and add components first, which runs no callback, and then start the tree.
class Lifecycle {
public:
    // Below the parent, or at the root of the scene. With neither it is a prototype that never lives.
    static SceneObject& Make(std::string name, SceneObject* parent, Scene* scene, const TypeInfo& transformType);
    static std::unique_ptr<SceneObject> MakePrototype(std::string name, const TypeInfo& transformType);
    static Component& AddComponent(SceneObject& object, const TypeInfo& type);
    // By ascending order value of the classes: all components of that value are created, in scene order, then enabled.
    static void Start(const std::vector<SceneObject*>& roots);
    static void SwitchOnAdded(Component& component);

    static void SetActive(SceneObject& object, bool active);
    static void SetEnabled(Component& component, bool enabled);
    // After a change of parent.
    static void RefreshActive(SceneObject& object);

    static void DestroyNewcomers(SceneObject& ended);
    static void DestroyLater(Ref<Trackable> target, float delay);
    static void DestroyNow(SceneObject& object);
    static void DestroyNow(Component& component);

    // Calls visit for every component that is active and enabled, by order value and age.
    static void ForEachRunning(void (*visit)(Component& component));

    // The frame's steps.
    static void RunFirstFrames();
    static void RunFixedSteps();
    static void RunUpdates();
    static void RunLateUpdates();
    // What is due is switched off first, all of it; then others can still look at it; then it is destroyed.
    static void SwitchOffDue();
    static void RunDestroys();
    static void FreeMemory();

private:
    static void SwitchOn(const std::vector<Ref<Component>>& components);
    static void SwitchOff(const std::vector<Ref<Component>>& components);
    static int OrderOf(const Component& component);
    static void Create(Component& component);
    static void Enable(Component& component);
    static void Disable(Component& component);
    static void End(Component& component);
    static void CollectChanged(SceneObject& object, std::vector<Ref<Component>>& on, std::vector<Ref<Component>>& off);
};

void LogFailure(const Component& component, const char* callback);

// Runs a call into a component; what it throws is logged with the component's name.
template <class Call>
void Guarded(const Component& component, const char* callback, Call call) {
    try {
        call();
    } catch (...) {
        LogFailure(component, callback);
    }
}

} // namespace engine
