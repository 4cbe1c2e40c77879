#include "engine/render/land.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <span>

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

// How far a place lies within the coast: 1 far inside, 0 at the shore and below 0 in the water.
float Land::RiseAt(const Vector2& place) const {
    const Vector2 within = place / size * 2.0f;
    const float away = glm::length(within);
    // Walls stand around the middle without gaps, so there only the direction counts.
    const Vector2 shore = form == LandForm::CLIFFS && away > 0 ? place * (0.75f / away) : place;
    const float coast = 0.75f + 0.5f * (Hills(seed + 3, shore / 28.0f) - 0.5f);
    return std::clamp((coast - away) / 0.6f, -0.6f, 1.0f);
}

float Land::HillAt(const Vector2& place) const {
    const float rise = RiseAt(place);
    const float hills = 0.65f * Hills(seed, place / 24.0f) + 0.35f * Hills(seed + 4, place / 9.0f);
    const float top = rise * (1 - roughness + roughness * 1.8f * hills);
    return top > 0 ? height * top * std::sqrt(top) + 2.5f * std::min(top * 6, 1.0f) - 0.4f
                   : floor * std::min(-rise * 2.2f, 1.0f) - 0.4f;
}

float Land::CliffAt(const Vector2& place) const {
    const float rise = RiseAt(place);
    if (rise < 0) return floor * std::min(-rise * 2.2f, 1.0f);
    const float top = height * (1 - roughness * Hills(seed, place / 30.0f));
    return top * std::min(0.2f + rise * 8, 1.0f);
}

Vector2 Land::MiddleOf(int column, int row) const {
    return {(static_cast<float>(column) + (row % 2 == 0 ? 0.0f : 0.5f)) * cell,
            static_cast<float>(row) * cell * 0.866f};
}

float Land::ColumnAt(int column, int row) const {
    const float hill = HillAt(MiddleOf(column, row));
    return hill + (Speckle(seed + 5, column, row) - 0.5f) * std::min(cell, std::abs(hill));
}

float Land::HeightAt(const Vector2& place) const {
    if (form == LandForm::HILLS) return HillAt(place);
    if (form == LandForm::CLIFFS) return CliffAt(place);
    const int row = static_cast<int>(std::round(place.y / cell / 0.866f));
    const int column = static_cast<int>(std::round(place.x / cell - (row % 2 == 0 ? 0.0f : 0.5f)));
    return ColumnAt(column, row);
}

void Land::AddGround() {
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
}

// Rings from the sea floor over the wall to the middle.
void Land::AddCliffs() {
    struct Ring {
        float inwards; // from the foot of the wall to the middle
        float height;  // of the wall there
    };
    constexpr Ring rings[] = {{-0.45f, -1},   {-0.04f, -0.1f}, {0, 0},     {0.015f, 0.38f},
                              {0.05f, 0.74f}, {0.075f, 1},     {0.36f, 1}, {0.7f, 1}};
    const auto sides = static_cast<std::uint32_t>(std::max(8.0f, (size.x + size.y) / cell / 1.6f));
    for (int ring = 0; ring < static_cast<int>(std::size(rings)); ++ring) {
        for (int side = 0; side < static_cast<int>(sides); ++side) {
            const auto chance = [&](int which) { return Speckle(seed + which, side, ring) - 0.5f; };
            const float angle = (side + chance(5) * 0.6f) * glm::two_pi<float>() / sides;
            const Vector2 ahead = Vector2(std::sin(angle), std::cos(angle)) * size / 2.0f;
            const float coast = RiseAt(ahead) * 0.6f + 1;
            const Vector2 place = ahead * (coast * (1 - rings[ring].inwards - chance(6) * 0.02f));
            const float top = CliffAt(ahead * (coast * std::min(0.85f, 1 - rings[ring].inwards)));
            const float share = rings[ring].height;
            const float wall = share < 0    ? -floor * share
                               : share == 0 ? std::min(1.7f, top * 0.3f) // as high as the tide
                               : share < 1  ? top * (share + chance(7) * 0.16f)
                                            : top;
            vertices.emplace_back().position = {place.x, wall, place.y};
        }
    }
    const auto middle = static_cast<std::uint32_t>(vertices.size());
    vertices.emplace_back().position = {0, CliffAt({0, 0}), 0};
    for (std::uint32_t corner = 0; corner < middle; ++corner) {
        const std::uint32_t next = corner % sides + 1 == sides ? corner + 1 - sides : corner + 1;
        const bool isLast = corner + sides >= middle;
        indices.insert(indices.end(), {corner, next, isLast ? middle : corner + sides});
        if (!isLast) indices.insert(indices.end(), {next, next + sides, corner + sides});
    }
}

// Six-sided pillars, whose walls reach down to their neighbours.
void Land::AddColumns() {
    constexpr float lowest = -5;
    const int rows = static_cast<int>(size.y / cell / 0.866f / 2), columns = static_cast<int>(size.x / cell / 2);
    for (int row = -rows; row <= rows; ++row) {
        for (int column = -columns; column <= columns; ++column) {
            const float top = ColumnAt(column, row);
            if (top < lowest) continue;
            const Vector2 middle = MiddleOf(column, row);
            const auto first = static_cast<std::uint32_t>(vertices.size());
            const auto corner = [&](std::uint32_t side, float height) {
                const float angle = static_cast<float>(side) * glm::third<float>() * glm::pi<float>();
                const Vector2 place = middle + Vector2(std::sin(angle), std::cos(angle)) * cell * 0.5774f;
                vertices.emplace_back().position = {place.x, height, place.y};
            };
            for (std::uint32_t side = 0; side < 6; ++side) corner(side, top);
            for (std::uint32_t side = 1; side < 5; ++side) {
                indices.insert(indices.end(), {first, first + side, first + side + 1});
            }
            const int shift = row % 2 == 0 ? 0 : 1;
            const int neighbours[6][2] = {{column + shift, row + 1}, {column + 1, row},
                                          {column + shift, row - 1}, {column + shift - 1, row - 1},
                                          {column - 1, row},         {column + shift - 1, row + 1}};
            for (std::uint32_t side = 0; side < 6; ++side) {
                const float below = std::max(ColumnAt(neighbours[side][0], neighbours[side][1]), lowest);
                if (below >= top) continue;
                const std::uint32_t next = (side + 1) % 6, foot = static_cast<std::uint32_t>(vertices.size());
                corner(side, below);
                corner(next, below);
                indices.insert(indices.end(), {first + next, first + side, foot, first + next, foot, foot + 1});
            }
        }
    }
}

void Land::OnRead() {
    vertices.clear();
    indices.clear();
    isFaceted = true;
    if (form == LandForm::HILLS) AddGround();
    if (form == LandForm::CLIFFS) AddCliffs();
    if (form == LandForm::COLUMNS) AddColumns();
    Update();
    for (std::size_t face = 0; face < indices.size(); face += 3) {
        const auto corner = [&](int index) -> MeshVertex& { return vertices[indices[face + index]]; };
        const Vector3 middle = (corner(0).position + corner(1).position + corner(2).position) / 3.0f;
        corner(2).colour = Pack(ColourOf(*this, middle, corner(2).normal, static_cast<int>(face)));
    }
    HideDeepFaces();
}

void Land::HideDeepFaces() {
    constexpr float deepest = -4; // that shows through the water
    std::vector<std::uint32_t> shown, hidden;
    for (std::size_t face = 0; face < indices.size(); face += 3) {
        const auto corners = std::span(indices).subspan(face, 3);
        const auto isDeep = [&](std::uint32_t corner) { return vertices[corner].position.y < deepest; };
        auto& faces = std::ranges::all_of(corners, isDeep) ? hidden : shown;
        faces.insert(faces.end(), corners.begin(), corners.end());
    }
    parts = {{0, static_cast<std::uint32_t>(shown.size())}};
    shown.insert(shown.end(), hidden.begin(), hidden.end());
    indices = std::move(shown);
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
    type.Fields<&Land::form, &Land::size, &Land::height, &Land::floor, &Land::roughness, &Land::cell, &Land::seed,
                &Land::sand, &Land::grass, &Land::rock>();
}

} // namespace engine
