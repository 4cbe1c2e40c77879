/*
 * Keeps the game's scenes from load to unload. The scenes list owns them; activeScene, creating
 * and the queued unloads hold Refs that turn empty once a scene is erased, which is also how a
 * waiting load notices that its scene has gone. Load lists a scene at once and Fill gives it
 * objects when the content arrives, while Unload only queues and RunUnloads does the work. Object
 * searches walk the trees below AllRoots; component searches filter what ComponentIndex returns.
 */
#include "engine/objects/scene.h"

#include <algorithm>

#include "engine/assets/scene_content.h"
#include "engine/console/log.h"
#include "engine/objects/component_index.h"
#include "engine/objects/lifecycle.h"

namespace engine {
namespace {

std::vector<std::unique_ptr<Scene>> scenes;
Ref<Scene> activeScene;
Ref<Scene> creating; // the one whose first components are being created

// Outlives all others and is not listed among them.
Scene& Lasting() {
    static Scene lasting;
    return lasting;
}

// Erasing frees the scene, so the Ref passed in is empty afterwards. An empty one matches nothing.
void Forget(const Ref<Scene>& scene) {
    std::erase_if(scenes, [&](const auto& one) { return scene.Get() == one.get(); });
}

struct Unloading {
    Ref<Scene> scene;
    Callback<> completed;
};
std::vector<Unloading> unloading;

// Depth first, an object before what lies below it. Skipping an inactive object skips its whole
// subtree, since nothing below it can be active.
Ref<SceneObject> FindBelow(const std::vector<Ref<SceneObject>>& objects, std::string_view name, bool includeInactive) {
    for (const auto& object : objects) {
        if (!object->IsActive() && !includeInactive) continue;
        if (object->name == name) return object;
        if (auto found = FindBelow(object->Children(), name, includeInactive)) return found;
    }
    return {};
}

void AddTagged(std::vector<Ref<SceneObject>>& found, const std::vector<Ref<SceneObject>>& objects,
               std::string_view tag) {
    for (const auto& object : objects) {
        if (!object->IsActive()) continue;
        if (object->tag == tag) found.push_back(object);
        AddTagged(found, object->Children(), tag);
    }
}

} // namespace

std::vector<Ref<SceneObject>> Scenes::AllRoots() {
    std::vector<Ref<SceneObject>> roots = Lasting().Roots();
    for (const auto& scene : scenes) {
        for (auto& root : scene->Roots()) roots.push_back(std::move(root));
    }
    return roots;
}

std::vector<Ref<SceneObject>> Scene::Roots() const {
    std::vector<Ref<SceneObject>> all;
    for (const auto& root : roots) all.emplace_back(root.get());
    return all;
}

Ref<Scene> Scenes::Make(std::string name) {
    scenes.push_back(std::make_unique<Scene>());
    Scene& made = *scenes.back();
    made.name = std::move(name);
    made.isThere = made.isLoaded = true;
    if (!activeScene) activeScene = made;
    return made;
}

Ref<Scene> Scenes::Load(std::string_view address, Callback<Ref<Scene>> completed) {
    scenes.push_back(std::make_unique<Scene>());
    const Ref<Scene> scene = scenes.back().get();
    // "Scenes/Harbour" becomes "Harbour". Without a slash rfind gives npos, npos + 1 wraps to 0
    // and the whole address is the name.
    scene->name = address.substr(address.rfind('/') + 1);
    Fill(scene, std::string(address), std::move(completed));
    return scene;
}

Task<void> Scenes::Fill(Ref<Scene> scene, std::string address, Callback<Ref<Scene>> completed) {
    const AssetReference<SceneContent> reference{address};
    const auto content = co_await Assets::Load(reference);
    // Empties the Ref after a failed load, so that the next check covers this case together with a
    // scene unloaded during the wait.
    if (!content) Forget(scene);
    if (!scene) {
        completed({});
        co_return;
    }
    if (!activeScene) activeScene = scene;
    // Until this is cleared, ForNewObjects answers with this scene, even when another one is
    // active.
    creating = scene;
    scene->isThere = true;
    content->MakeObjectsIn(*scene);
    creating = {};
    Guarded("Scenes::loaded", [&] { loaded.Raise(scene); });
    Guarded("The end of a load", [&] { completed(scene); });
    if (scene) scene->isLoaded = true;
}

void Scenes::Unload(Ref<Scene> scene, Callback<> completed) {
    unloading.push_back({std::move(scene), std::move(completed)});
}

void Scenes::RunUnloads() {
    // The list is taken out first, so unloads that callbacks request wait for the next call
    // instead of changing the list under the loop.
    for (const auto& [scene, completed] : std::exchange(unloading, {})) {
        if (!scene) continue;
        // A scene whose load has not ended was never announced as loaded, so it raises no unloaded
        // either.
        const bool wasLoaded = std::exchange(scene->isLoaded, false);
        scene->isThere = false;
        scene->DestroyObjects();
        // Copied because Forget frees the scene together with its name.
        const std::string name = scene->name;
        Forget(scene);
        // Forget has emptied activeScene if it was this one; the first remaining scene takes over.
        if (!activeScene && !scenes.empty()) activeScene = scenes.front().get();
        if (wasLoaded) Guarded("Scenes::unloaded", [&] { unloaded.Raise(name); });
        Guarded("The end of an unload", completed);
    }
}

void Scene::DestroyObjects() {
    // Everything is switched off while all of it is still there.
    const auto all = Roots();
    // Last root first. Callbacks of one root may destroy another, whose Ref is then empty.
    std::for_each(all.rbegin(), all.rend(), [](const auto& root) {
        if (root) root->SetActive(false);
    });
    while (roots.Count() > 0) Lifecycle::DestroyNow(*roots[roots.Count() - 1]);
}

void Scenes::DestroyAll() {
    do {
        // Later scenes use earlier ones to their end.
        while (!scenes.empty()) {
            const Scene* last = scenes.back().get();
            scenes.back()->DestroyObjects();
            // Destroying objects can add a new scene at the back. Then that one is emptied first
            // and this one is met again later.
            if (scenes.back().get() == last) scenes.pop_back();
        }
        Lasting().DestroyObjects();
    } while (!scenes.empty()); // an object that somebody leaves behind has a new one
}

std::vector<Ref<Scene>> Scenes::Loaded() {
    std::vector<Ref<Scene>> loaded;
    for (const auto& scene : scenes) {
        if (scene->isLoaded) loaded.emplace_back(scene.get());
    }
    return loaded;
}

Ref<Scene> Scenes::Find(std::string_view name) {
    for (const auto& scene : scenes) {
        if (scene->isThere && scene->name == name) return scene.get();
    }
    return {};
}

Ref<Scene> Scenes::ForNewObjects() { return creating ? creating : Active(); }

Ref<Scene> Scenes::Active() {
    if (!activeScene) Make("Main");
    return activeScene;
}

void Scenes::SetActive(Ref<Scene> scene) {
    if (scene) activeScene = std::move(scene);
}

void Scenes::KeepAcrossScenes(SceneObject& object) {
    // MoveTo does not clear the parent, so the object must be a root before it moves.
    object.SetParent({});
    object.MoveTo(Lasting());
}

// "/Harbour/Lamp" looks for "Lamp" below each root called "Harbour", while "/Harbour" means the
// root itself. Roots may share a name, so a failed match goes on to the next one.
Ref<SceneObject> Scenes::FindObject(std::string_view name, bool includeInactive) {
    const auto roots = AllRoots();
    if (!name.starts_with('/')) return FindBelow(roots, name, includeInactive);
    name.remove_prefix(1);
    const auto slash = name.find('/');
    for (const auto& root : roots) {
        if (root->name != name.substr(0, slash)) continue;
        const auto found = slash == name.npos ? root : root->FindChild(name.substr(slash + 1));
        if (found && (includeInactive || found->IsActive())) return found;
    }
    return {};
}

std::vector<Ref<SceneObject>> Scenes::FindTagged(std::string_view tag) {
    std::vector<Ref<SceneObject>> found;
    AddTagged(found, AllRoots(), tag);
    return found;
}

std::vector<Component*> Scenes::AllComponents(bool (*matches)(Component&), bool includeInactive) {
    auto found = ComponentIndex::Matching(matches);
    if (!includeInactive)
        std::erase_if(found, [](const Component* component) { return !component->object->IsActive(); });
    return found;
}

} // namespace engine
