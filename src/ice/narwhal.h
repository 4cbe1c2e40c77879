#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "items/grid_key.h"
#include "items/serializable_grid.h"

namespace engine {
class Animator;
}

namespace murkwell {

// Stands beside the narwhal's animator, which says when the wall gives way.
class NarwhalIceWallAnimator final : public Component {
public:
    Ref<Animator> iceWallAnimator;

    void NarwhalIceWallBreakStart();

    static void Describe(TypeBuilder<NarwhalIceWallAnimator>& type);
};

// Shows how much fish lies in a grid: one of several heaps.
class NarwhalIceWallBaitState final : public Component {
public:
    GridKey linkedGridKey = GridKey::NONE;
    std::vector<int> cellCounts; // from which on each heap is shown, ascending
    std::vector<Ref<SceneObject>> gameObjects;

    static void Describe(TypeBuilder<NarwhalIceWallBaitState>& type);

private:
    void OnEnabled() override;
    void Apply();
    int CountFishCells() const;

    Shared<SerializableGrid> grid;
};

} // namespace murkwell
