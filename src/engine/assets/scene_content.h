#pragma once

#include <memory>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/objects/scene_object.h"

namespace engine {

// The objects that a scene begins with. They never live themselves: loading the scene copies them.
class SceneContent final : public DataAsset {
public:
    std::vector<std::unique_ptr<SceneObject>> objects;

    // Their components are created and enabled before it returns.
    void MakeObjectsIn(Scene& scene) const;

    static void Describe(TypeBuilder<SceneContent>& type);
};

} // namespace engine
