#pragma once

#include <vector>

#include "engine/render/shapes.h"

namespace engine {

// How a body is there, across its spine.
struct BodyRing {
    float at = 0;       // metres along z
    Vector2 size{1, 1}; // width and height
    float height = 0;   // of its middle above the spine
    Colour colour{};

    static void Describe(TypeBuilder<BodyRing>& type);
};

// One shape again and again on a body's skin, its upper end outwards: spikes, suckers, teeth, a pair of eyes.
struct ShapeRow {
    Shape shape{};
    // Metres along z, and degrees around the spine: 0 is the back, 90 the right side.
    Vector2 from{0, 0};
    Vector2 to{0, 0};
    int count = 1;
    bool isMirrored = false; // also on the other side
    bool isScaled = false;   // as wide as the body is there, compared with its widest place

    static void Describe(TypeBuilder<ShapeRow>& type);
};

// A body around a spine along z, its head ahead. Rings say how wide it is, and what is between them is smooth.
class CreatureMesh final : public Mesh {
public:
    std::vector<BodyRing> rings; // from the tail on
    int sides = 8;
    int segments = 24;
    float roughness = 0;      // 0 is smooth skin
    Colour belly{1, 1, 1, 0}; // of what faces down; its opacity says how much of it is mixed in
    std::vector<ShapeRow> rows;
    std::vector<Shape> shapes;

    void OnRead() override; // builds the mesh

    static void Describe(TypeBuilder<CreatureMesh>& type);

private:
    void CheckNumbers();
    BodyRing RingAt(float place) const;
    void AddSkin();
    void AddSkinCorners(int segment);
    std::vector<Shape> ShapesOf(const ShapeRow& row) const;
    Shape OnSkin(const ShapeRow& row, const BodyRing& ring, float angle) const;
    void PaintSkin(std::size_t cornerCount);

    std::vector<Vector3> forms; // of the rings: width, height, and how far they are raised
};

} // namespace engine
