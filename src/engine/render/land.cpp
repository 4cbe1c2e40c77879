#include "engine/render/land.h"

#include <algorithm>
#include <cmath>

#include "engine/math/colours.h"
#include "engine/math/noise.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

float Hills(int seed, const Vector2& place) { return Noise(place.x + static_cast<float>(seed) * 17.3f, place.y); }

// Steep faces are rock, low ones sand.
Colour ColourOf(const Land& land, const Vector3& place, const Vector3& facing, int face) {
    const float beach = 1.6f + Speckle(land.seed + 2, face) * 0.5f;
    const Colour& ground = place.y < beach ? land.sand : facing.y < 0.72f ? land.rock : land.grass;
    const float shade = 0.93f + 0.14f * Speckle(land.seed + 1, face);
    return {ground.r * shade, ground.g * shade, ground.b * shade, 1};
}

} // namespace

float Land::HeightAt(const Vector2& place) const {
    const Vector2 within = place / size * 2.0f;
    const float coast = 0.75f + 0.5f * (Hills(seed + 3, place / 28.0f) - 0.5f);
    const float rise = std::clamp((coast - glm::length(within)) / 0.6f, -0.6f, 1.0f);
    const float hills = 0.65f * Hills(seed, place / 24.0f) + 0.35f * Hills(seed + 4, place / 9.0f);
    const float top = rise * (1 - roughness + roughness * 1.8f * hills);
    return top > 0 ? height * top * std::sqrt(top) + 2.5f * std::min(top * 6, 1.0f) - 0.4f
                   : floor * std::min(-rise * 2.2f, 1.0f) - 0.4f;
}

void Land::OnRead() {
    vertices.clear();
    indices.clear();
    isFaceted = true;
    const int columns = std::max(2, static_cast<int>(size.x / cell));
    const int rows = std::max(2, static_cast<int>(size.y / cell));
    for (int row = 0; row <= rows; ++row) {
        for (int column = 0; column <= columns; ++column) {
            const Vector2 shift{Speckle(seed + 5, column, row), Speckle(seed + 6, column, row)};
            const Vector2 corner = Vector2(column, row) + (shift - 0.5f) * 0.6f;
            const Vector2 place = (corner / Vector2(columns, rows) - 0.5f) * size;
            vertices.emplace_back().position = {place.x, HeightAt(place), place.y};
        }
    }
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            const auto near = static_cast<std::uint32_t>(row * (columns + 1) + column);
            const auto far = near + static_cast<std::uint32_t>(columns) + 1;
            indices.insert(indices.end(), {near + 1, near, far, near + 1, far, far + 1});
        }
    }
    parts = {{0, static_cast<std::uint32_t>(indices.size())}};
    Update();
    for (std::size_t face = 0; face < indices.size(); face += 3) {
        const auto corner = [&](int index) -> MeshVertex& { return vertices[indices[face + index]]; };
        const Vector3 middle = (corner(0).position + corner(1).position + corner(2).position) / 3.0f;
        corner(2).colour = Pack(ColourOf(*this, middle, corner(2).normal, static_cast<int>(face)));
    }
}

void PaintWaveMask(const std::vector<PlacedLand>& lands, float worldSize, Texture& mask) {
    for (int y = 0; y < mask.height; ++y) {
        for (int x = 0; x < mask.width; ++x) {
            const Vector2 share((x + 0.5f) / mask.width - 0.5f, 0.5f - (y + 0.5f) / mask.height);
            const Vector2 place = share * worldSize;
            float depth = 20;
            for (const auto& [land, position] : lands) {
                const Vector2 within = place - Vector2(position.x, position.z);
                const Vector2 beyond = glm::max(glm::abs(within) - land->size / 2.0f, Vector2(0));
                depth = std::min(depth, glm::length(beyond) * 0.4f - land->HeightAt(within) - position.y);
            }
            const float sheltered = std::clamp((depth - 1.5f) / 80, 0.0f, 0.1f); // full waves from 0.1 on
            mask.SetTexel(x, y, {0, std::max(depth, 0.0f) / 20, 0, sheltered});
        }
    }
}

void Land::Describe(TypeBuilder<Land>& type) {
    type.Base<DataAsset>();
    type.Fields<&Land::size, &Land::height, &Land::floor, &Land::roughness, &Land::cell, &Land::seed, &Land::sand,
                &Land::grass, &Land::rock>();
}

} // namespace engine
