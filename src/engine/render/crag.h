#pragma once

#include "engine/render/mesh.h"

namespace engine {

// A mountain of ledges, one above the other: walls of bare rock, and between them slopes with grass. It has no
// underside, so that its foot belongs below the ground.
class Crag final : public Mesh {
public:
    Vector3 size{30, 20, 30}; // metres, up from its position
    int ledges = 4;
    int sides = 12;
    float cleft = 0.4f; // share of the way to the middle that gullies reach inwards
    float dip = 0.2f;   // metres that the layers of rock rise in one along x
    Vector2 lean{0, 0}; // metres from the middle of the foot to the summit
    int seed = 1;
    Colour rock{0.66f, 0.6f, 0.55f, 1};
    Colour grass{0.47f, 0.6f, 0.3f, 1};

    void OnRead() override; // builds the mesh

    static void Describe(TypeBuilder<Crag>& type);

private:
    void CheckNumbers();
    Vector3 CornerAt(int ring, int side) const;
    float WidthAt(int side) const;
    void AddFaces();
    Colour ColourOf(int face) const;
};

} // namespace engine
