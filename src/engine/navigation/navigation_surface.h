#pragma once

#include <memory>

#include "engine/objects/component.h"
#include "engine/objects/layers.h"

namespace engine {

class NavigationMesh;

// The plane at its object's height on which creatures move, with holes where solid colliders without a body stand.
// It is made when somebody first needs it. The last surface that was switched on counts.
class NavigationSurface final : public Component {
public:
    static constexpr int order = -200;

    Vector2 size{100, 100}; // along x and z, with its object in the middle
    float agentRadius = 1;  // how far creatures keep from what blocks them
    float draught = 0.5f;   // ground less deep than this below the surface blocks
    float headroom = 1000;  // what hangs higher than this above the surface doesn't
    float cellSize = 0.5f;  // how finely all this is measured
    LayerMask obstacles{LayerMask::all};

    // Anew, after obstacles have come or gone.
    void Build();

    static void Describe(TypeBuilder<NavigationSurface>& type);

private:
    friend class NavigationMesh;

    void OnEnabled() override;
    void OnDisabled() override;

    std::shared_ptr<NavigationMesh> mesh;
};

// Gives a box of the surface another area, so that some creatures can stay out of it or others inside.
class NavigationArea final : public Component {
public:
    static constexpr int order = NavigationSurface::order;

    Vector2 size{10, 10}; // along x and z
    int number = 1;       // from 1 to 15; 0 is the open surface

    static void Describe(TypeBuilder<NavigationArea>& type);
};

} // namespace engine
