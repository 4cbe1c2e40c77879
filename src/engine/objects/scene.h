#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/async/task.h"
#include "engine/events/event.h"
#include "engine/objects/scene_object.h"

namespace engine {

// A set of objects that come and go together. Several scenes are loaded side by side.
class Scene final : public Trackable {
public:
    std::string name;

    std::vector<Ref<SceneObject>> Roots() const;
    bool IsLoaded() const { return isLoaded; }

private:
    friend class Lifecycle;
    friend class Scenes;
    friend class SceneObject;

    void DestroyObjects();

    Siblings roots;
    bool isThere = false; // from before its objects are created until they are destroyed
    bool isLoaded = false;
};

class Scenes {
public:
    // Starts an empty scene; the first one becomes the active scene.
    static Ref<Scene> Make(std::string name);
    // Makes the objects of a scene asset in a later frame: its components are created, then loaded is raised, then
    // completed is called, and only then IsLoaded is true. A load that fails or whose scene is unloaded before its end
    // completes with none.
    static Ref<Scene> Load(std::string_view address, Callback<Ref<Scene>> completed = {});
    // In a later frame: its objects are destroyed, references to the scene become empty, then unloaded is raised.
    static void Unload(Ref<Scene> scene, Callback<> completed = {});

    static std::vector<Ref<Scene>> Loaded();
    // Of all scenes. Those that outlive them come first.
    static std::vector<Ref<SceneObject>> AllRoots();
    // Also one whose objects are just being created.
    static Ref<Scene> Find(std::string_view name);
    // New objects without a parent belong to it.
    static Ref<Scene> Active();
    static void SetActive(Ref<Scene> scene);
    // The active scene, or the one that is being loaded while its components are created.
    static Ref<Scene> ForNewObjects();
    // The object and all below it outlive the scene.
    static void KeepAcrossScenes(SceneObject& object);

    // The oldest first. T may be an interface.
    template <class T>
    static std::vector<Ref<T>> FindAll(bool includeInactive = false);
    template <class T>
    static Ref<T> FindFirst(bool includeInactive = false) {
        auto all = FindAll<T>(includeInactive);
        return all.empty() ? Ref<T>() : all.front();
    }
    // By name, or by path when it begins with a slash.
    static Ref<SceneObject> FindObject(std::string_view name, bool includeInactive = false);
    static std::vector<Ref<SceneObject>> FindTagged(std::string_view tag);

    static inline Event<Ref<Scene>> loaded;
    static inline Event<std::string> unloaded; // the scene's name

    // The frame's step, and the end of everything.
    static void RunUnloads();
    static void DestroyAll();

private:
    static Task<void> Fill(Ref<Scene> scene, std::string address, Callback<Ref<Scene>> completed);
    // The oldest first. matches is asked once a class.
    static std::vector<Component*> AllComponents(bool (*matches)(Component&), bool includeInactive);
};

template <class T>
std::vector<Ref<T>> Scenes::FindAll(bool includeInactive) {
    std::vector<Ref<T>> found;
    const auto isOne = [](Component& component) { return dynamic_cast<T*>(&component) != nullptr; };
    for (Component* component : AllComponents(isOne, includeInactive)) found.emplace_back(dynamic_cast<T*>(component));
    return found;
}

} // namespace engine
