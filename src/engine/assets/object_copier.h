#pragma once

#include <utility>
#include <vector>

#include "engine/objects/scene_object.h"
#include "engine/reflection/copier.h"

namespace engine {

// Copies trees of objects. References and wired calls among them go to the copies.
class ObjectCopier {
public:
    // The copy is new and has nothing but a transform of the same class.
    void AddTree(const SceneObject& from, SceneObject& to);
    // Once all trees are there. Runs none of the components' own code.
    void CopyFields();

private:
    Copier copier{Copier::ALL};
    std::vector<std::pair<const Component*, Component*>> components;
};

} // namespace engine
