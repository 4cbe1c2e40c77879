#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/math/bounds.h"
#include "engine/render/drawn_slot.h"

namespace engine {

class DistantForms;
class DrawnMesh;

struct MeshVertex {
    Vector3 position{0, 0, 0};
    Vector3 normal{0, 1, 0};
    std::uint32_t colour = 0xffffffff; // opacity in the highest byte, then blue, green, red
    Vector2 uv{0, 0};                  // (0, 0) is the texture's lower left corner
};

// Triangles that go with one material of a renderer.
struct MeshPart {
    std::uint32_t firstIndex = 0;
    std::uint32_t indexCount = 0;
    // They do with less of their shader, if that makes a difference.
    bool isPlain = false;
    bool isDull = false;   // nothing is mirrored in them
    bool isCalm = false;   // foam has no form on them
    bool isShaded = false; // though plain, shadows fall on them
};

// Another form of a mesh: how far each vertex moves towards it.
struct BlendShape {
    std::string name;
    std::vector<Vector3> offsets;
};

// Triangles with their corners clockwise as seen from the front.
class Mesh : public DataAsset {
public:
    std::vector<MeshVertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<MeshPart> parts;
    std::vector<BlendShape> blendShapes;
    bool isFaceted = false; // each triangle is a flat face, with the normal and the colour of its last corner
    bool isGround = false;  // solid from its surface down, so that it hides what lies behind it and lower
    Bounds bounds;
    std::uint32_t version = 0;

    // All but the other forms. Update follows.
    void CopyForm(const Mesh& other);

    // After a change: the bounds and the normals of flat faces are worked out, and the renderer uploads it again. No
    // two flat faces share their last corner from then on.
    void Update();

    // Boxes around pieces of it: together they are closer to its form than the one around it all.
    const std::vector<Bounds>& Blocks() const;

    // For an eye that can't tell places apart which are closer together than that, in the mesh's own measure.
    virtual Mesh FromAfar(float finest) const;

    // What the renderer keeps for it.
    mutable DrawnSlot<DrawnMesh> drawn;
    mutable DrawnSlot<DistantForms> distant;

private:
    void SeparateFaces();

    mutable std::vector<Bounds> blocks;
    mutable std::uint32_t blocksVersion = ~0u;
};

} // namespace engine
