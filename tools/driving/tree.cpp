/*
 * Writes the hierarchy of objects as text, depth first and two spaces further in for each
 * generation. With a path it starts from that object at the margin, and throws when there is none;
 * without one it takes the roots, one step in, under headings for their scenes.
 */
#include "driving/tree.h"

#include <stdexcept>

#include "engine/objects/scene.h"

using namespace engine;

namespace driving {
namespace {

void Add(std::string& text, const SceneObject& object, std::size_t depth) {
    text.append(2 * depth, ' ').append(object.name);
    if (!object.IsActiveSelf()) text += " (inactive)";
    // Becomes a comma after the first component written; a skipped Transform leaves the colon for
    // the next one.
    const char* before = ": ";
    for (const auto& component : object.Components()) {
        if (component->Type().name == "Transform") continue;
        text += before + component->Type().name + (component->IsEnabled() ? "" : " (disabled)");
        before = ", ";
    }
    text += "\n";
    for (const auto& child : object.Children()) Add(text, *child, depth + 1);
}

} // namespace

std::string TreeText(const std::string& path) {
    std::string text;
    if (!path.empty()) {
        const auto object = Scenes::FindObject(path, true);
        if (!object) throw std::runtime_error("there is no object " + path);
        Add(text, *object, 0);
        return text;
    }
    Ref<Scene> before;
    for (const auto& root : Scenes::AllRoots()) {
        // A heading comes when the scene differs from the last root's, so roots of one scene have
        // to follow each other to share it.
        const auto scene = root->InScene();
        if (scene != before) text += scene->name.empty() ? "in all scenes\n" : "scene " + scene->name + "\n";
        before = scene;
        Add(text, *root, 1);
    }
    return text;
}

} // namespace driving
