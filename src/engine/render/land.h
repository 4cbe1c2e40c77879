#pragma once

#include "engine/math/vectors.h"
#include "engine/reflection/enum_table.h"
#include "engine/render/mesh.h"
#include "engine/render/texture.h"

namespace engine {

// Hills slope down to a beach, cliffs are flat and end in a wall, columns are hills of upright pillars.
enum class LandForm { HILLS, CLIFFS, COLUMNS };
inline EnumTable Describe(LandForm) {
    return {"LandForm", {{"HILLS", LandForm::HILLS}, {"CLIFFS", LandForm::CLIFFS}, {"COLUMNS", LandForm::COLUMNS}}};
}

// An island that rises from the sea floor around its middle. The sea's surface is at 0.
class Land final : public Mesh {
public:
    LandForm form = LandForm::HILLS;
    Vector2 size{120, 120}; // metres along x and z, down to the sea floor
    float height = 18;      // of the highest hills
    float floor = -10;
    float roughness = 0.5f; // 0 is one round hill
    float cell = 4;         // metres from one corner of the ground to the next
    int seed = 1;
    Colour sand{0.88f, 0.8f, 0.6f, 1};
    Colour grass{0.47f, 0.62f, 0.33f, 1};
    Colour rock{0.5f, 0.48f, 0.46f, 1};

    float HeightAt(const Vector2& place) const;
    void OnRead() override; // builds the mesh

    static void Describe(TypeBuilder<Land>& type);

private:
    float RiseAt(const Vector2& place) const;
    float HillAt(const Vector2& place) const;
    float CliffAt(const Vector2& place) const;
    float ColumnAt(int column, int row) const;
    Vector2 MiddleOf(int column, int row) const;
    void AddGround();
    void AddCliffs();
    void AddColumns();
    void HideDeepFaces(); // they are only there to be touched
};

struct PlacedLand {
    const Land* land;
    Vector3 position;
};

// Paints what the sea needs to know of a square world around its middle: green is how deep the water is, from 0 to 1 at
// 20 metres, and opacity how strong the waves are.
void PaintWaveMask(const std::vector<PlacedLand>& lands, float worldSize, Texture& mask);

} // namespace engine
