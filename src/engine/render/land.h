#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/vectors.h"
#include "engine/reflection/enum_table.h"
#include "engine/render/mesh.h"

namespace engine {

// Hills slope down to a beach, cliffs are flat and end in a wall, columns are hills of upright pillars.
enum class LandForm { HILLS, CLIFFS, COLUMNS };
inline EnumTable Describe(LandForm) { return EnumTable::Of<LandForm::HILLS, LandForm::CLIFFS, LandForm::COLUMNS>(); }

// Where people have levelled the ground to build on it.
struct Plot {
    Vector3 middle{0, 0, 0};
    float radius = 4;

    static void Describe(TypeBuilder<Plot>& type);
};

// Trodden earth along its points, which are x, z and the width there.
struct Footpath {
    std::vector<Vector3> points;

    static void Describe(TypeBuilder<Footpath>& type);
};

// An island that rises from the sea floor around its middle. The sea's surface is at 0.
class Land final : public Mesh {
public:
    LandForm form = LandForm::HILLS;
    Vector2 size{120, 120}; // metres along x and z, down to the sea floor
    float height = 18;      // of the highest hills
    float floor = -10;
    float roughness = 0.5f;   // 0 is one round hill
    float cell = 4;           // metres from one corner of the ground to the next
    float steepestMeadow = 1; // metres that hills rise in one before they are bare rock
    int seed = 1;
    Colour sand{0.88f, 0.8f, 0.6f, 1};
    Colour grass{0.47f, 0.62f, 0.33f, 1};
    Colour rock{0.5f, 0.48f, 0.46f, 1};
    Colour layers{0, 0, 0, 0};           // in the rock, if they can be seen
    Colour earth{0.72f, 0.6f, 0.43f, 1}; // of its paths
    std::vector<Plot> plots;
    std::vector<Footpath> paths;

    // As its form has it, which is quick; between the corners of the ground, GroundAt may differ by metres.
    float HeightAt(const Vector2& place) const;
    float GroundAt(const Vector2& place) const;
    void OnRead() override;                     // builds the mesh
    Mesh FromAfar(float finest) const override; // from larger cells, for walls of pillars would fall apart

    static void Describe(TypeBuilder<Land>& type);

private:
    // A column and a row of the pillars, each second row moved by half a column.
    using Pillar = IntVector2;
    static constexpr float pillarRow = 0.866f; // from one row to the next, in widths of a pillar

    float RiseAt(const Vector2& place) const;
    float HillAt(const Vector2& place) const;
    float Levelled(float height, const Vector2& place) const;
    float CliffAt(const Vector2& place) const;
    Vector2 MiddleOf(const Pillar& pillar) const;
    Pillar PillarAt(const Vector2& place) const;
    float TopOf(const Pillar& pillar, const Vector2& place) const; // which slants with the hill

    void CheckNumbers();
    void AddGround();
    void AddCliffs();
    Vector3 CliffCorner(int ring, int side, int sides) const;
    void AddPillars();
    void AddPillar(const Pillar& pillar);
    void AddPillarWall(std::uint32_t left, std::uint32_t right, const Pillar& neighbour);
    Vector2 PillarCorner(const Pillar& pillar, int side) const;
    void AddCorner(const Vector3& position) { vertices.emplace_back().position = position; }
    std::vector<std::uint32_t> Paint(); // one colour a face; faces are cut where two colours meet
    void HideFacesBelow(float height);  // they are only there to be touched
};

} // namespace engine
