/*
 * Copies the stored objects into a scene. One copier serves all roots, so references between them
 * lead to the copies, and none is started before all fields are filled.
 */
#include "engine/assets/scene_content.h"

#include "engine/assets/object_copier.h"
#include "engine/objects/lifecycle.h"

namespace engine {

void SceneContent::MakeObjectsIn(Scene& scene) const {
    ObjectCopier copier;
    std::vector<SceneObject*> roots;
    for (const auto& object : objects) {
        roots.push_back(&Lifecycle::Make(object->name, nullptr, &scene, object->transform->Type()));
        copier.AddTree(*object, *roots.back());
    }
    copier.CopyFields();
    Lifecycle::Start(roots);
}

} // namespace engine
