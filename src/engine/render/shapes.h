#pragma once

#include <string>
#include <vector>

#include "engine/reflection/enum_table.h"
#include "engine/render/mesh.h"

namespace engine {

enum class ShapeKind { BOX, ROUNDED_BOX, SPHERE, CYLINDER, CONE, CAPSULE, PLANE, ROOF, HULL, ROCK, ARCH };
inline EnumTable Describe(ShapeKind) {
    return EnumTable::Of<ShapeKind::BOX, ShapeKind::ROUNDED_BOX, ShapeKind::SPHERE, ShapeKind::CYLINDER,
                         ShapeKind::CONE, ShapeKind::CAPSULE, ShapeKind::PLANE, ShapeKind::ROOF, ShapeKind::HULL,
                         ShapeKind::ROCK, ShapeKind::ARCH>();
}

// A simple body. Its size is that of the box around it, whose centre is its position.
struct Shape {
    ShapeKind kind = ShapeKind::BOX;
    Vector3 position{0, 0, 0};
    Vector3 rotation{0, 0, 0}; // degrees
    Vector3 size{1, 1, 1};
    Colour colour{};
    Colour top{0, 0, 0, 0};        // of faces that look upwards, if it can be seen: grass, snow, moss
    float taper = 1;               // how wide the upper end is, compared with the lower one
    float roughness = 0;           // to 1: how far chance moves the corners
    int sides = 0;                 // of round bodies; 0 leaves it to their kind
    int seed = 0;                  // of what is rough
    int copies = 1;                // evenly around the upright axis of the mesh
    int material = 0;              // which of the renderer's materials it takes
    bool isPlain = false;          // all that takes that material does with less of its shader
    std::vector<Vector3> slides{}; // how far it moves in each of the mesh's blend shapes

    void CheckNumbers(const DataAsset& asset);

    static void Describe(TypeBuilder<Shape>& type);
};

// Adds them to the parts that they name, and updates the mesh.
void AddShapes(const std::vector<Shape>& shapes, Mesh& mesh);

// Shapes put together into one mesh of flat faces.
class ShapeMesh final : public Mesh {
public:
    std::vector<Shape> shapes;

    ShapeMesh() = default;
    explicit ShapeMesh(std::vector<Shape> shapes);
    void OnRead() override; // builds the mesh

    static void Describe(TypeBuilder<ShapeMesh>& type);
};

// Each kind as a mesh of one metre, for content: "shapes/box", "shapes/rounded-box" and so on.
void AddShapeAssets();

} // namespace engine
