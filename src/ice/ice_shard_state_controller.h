#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class MeshRenderer;
}

namespace murkwell {

// Shards of ice that somebody has broken off stay broken off. The three lists and the forms of the mesh go together.
class IceShardStateController final : public Component {
public:
    std::vector<std::string> nodeNames; // of the talks in which it happens
    Ref<MeshRenderer> skinnedMeshRenderer;
    std::vector<Ref<SceneObject>> iceShardStumps;
    std::vector<Ref<SceneObject>> iceShardCrystals;

    static void Describe(TypeBuilder<IceShardStateController>& type);

private:
    void OnEnabled() override;
    void Refresh();
};

} // namespace murkwell
