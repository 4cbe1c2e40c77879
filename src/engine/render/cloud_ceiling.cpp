/*
 * Builds a mesh of 9 by 9 squares, each of 8 by 8 cells, that hangs down from 480 metres by up to
 * 360. Make adds the squares one after another and closes a part after each, so a part's index is
 * its square's number. Heights and normals both come from Bulge, a function of the place alone,
 * and chances are looked up by wrapped numbers. That makes neighbouring squares meet without gaps
 * and the whole repeat after one side.
 */
#include "engine/render/cloud_ceiling.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/math/noise.h"

namespace engine {
namespace {

constexpr float highest = 480, depth = 360; // metres
constexpr int cells = 8;                    // along a square

// The remainder of a negative number is negative in C++, hence the second step: -1 of 12 gives 11.
int Wrapped(int number, int count) { return (number % count + count) % count; }

// Uses the given seed and the one after it, so seeds for different purposes have to lie farther
// apart.
Vector2 ChanceAt(int seed, int x, int y) { return {Speckle(seed, x, y), Speckle(seed + 1, x, y)}; }

// Balls side by side, so many along the whole side: 1 in the middle of each, less towards the creases between them.
float Balls(const Vector2& place, int count, int seed) {
    constexpr float sharpness = 4.5f; // of the creases
    const Vector2 at = place * (static_cast<float>(count) / CloudCeiling::side);
    const IntVector2 corner(glm::floor(at));
    float sum = 0; // of which the nearest makes up most
    for (int x = corner.x - 1; x <= corner.x + 1; ++x) {
        for (int y = corner.y - 1; y <= corner.y + 1; ++y) {
            const int wrappedX = Wrapped(x, count), wrappedY = Wrapped(y, count);
            // The chance comes from the wrapped cell but the middle from the unwrapped one, so a
            // ball across the border is the same ball, one whole side farther on.
            const Vector2 middle = Vector2(x, y) + 0.1f + 0.8f * ChanceAt(seed, wrappedX, wrappedY);
            const Vector2 way = (at - middle) / (0.75f + 0.5f * Speckle(seed + 2, wrappedX, wrappedY));
            sum += std::exp(-sharpness * glm::dot(way, way));
        }
    }
    // With one ball near, the logarithm undoes the exponential and leaves 1 minus the squared
    // distance: 0.75 at 0.5. Where several are near, their sum blends them smoothly. The addend
    // keeps the logarithm finite when the sum is almost 0.
    return std::clamp(1 + std::log(sum + 1e-6f) / sharpness, 0.0f, 1.0f);
}

// From 0 in the creases to 1 where it hangs lowest.
float Bulge(const Vector2& place) { return 0.84f * Balls(place, 12, 31) + 0.16f * Balls(place, 25, 41); }

Vector3 Facing(const Vector2& place) {
    constexpr float step = 100;
    const auto slope = [&](const Vector2& way) {
        return depth * (Bulge(place + way) - Bulge(place - way)) / (2 * step);
    };
    // The surface falls as Bulge grows, so this normal points downwards, to those below. It
    // doesn't depend on the faces, so corners that squares have in common get equal normals.
    return glm::normalize(Vector3(-slope({step, 0}), -1, -slope({0, step})));
}

Vector3 CornerAt(int x, int y) {
    constexpr int all = CloudCeiling::squares * cells;
    const Vector2 aside = ChanceAt(21, Wrapped(x, all), Wrapped(y, all)) - 0.5f;
    // Moves a corner by up to a quarter of a cell, which is 137.5 metres wide, so that the grid
    // doesn't show.
    const Vector2 place = (Vector2(x, y) + aside * 0.5f) * (CloudCeiling::width / cells);
    return {place.x, highest - depth * Bulge(place), place.y};
}

// The edge between the two lies between corners that look alike: else creases would have teeth.
void AddFaces(Mesh& mesh, std::uint32_t corner) {
    constexpr std::uint32_t row = cells + 1;
    const std::uint32_t right = corner + 1, above = corner + row, opposite = above + 1;
    const auto likeness = [&](std::uint32_t one, std::uint32_t other) {
        return glm::dot(mesh.vertices[one].normal, mesh.vertices[other].normal);
    };
    if (likeness(right, above) > likeness(corner, opposite)) {
        mesh.indices.insert(mesh.indices.end(), {corner, right, above, right, opposite, above});
    } else {
        mesh.indices.insert(mesh.indices.end(), {corner, right, opposite, corner, opposite, above});
    }
}

MeshVertex VertexAt(int x, int y, int square) {
    const Vector3 position = CornerAt(x, y);
    // Goes into the lowest byte: 0 at 480 metres, 127 at 300 and 255 at 120.
    const auto hanging = static_cast<std::uint32_t>((highest - position.y) / depth * 255);
    return {.position = position,
            .normal = Facing({position.x, position.z}),
            .colour = hanging,
            .uv = CloudCeiling::MiddleOf(square)};
}

void AddSquare(Mesh& mesh, int square) {
    // Square 10 is the second of the second row, so it starts at corner (8, 8).
    const IntVector2 from = IntVector2(square % CloudCeiling::squares, square / CloudCeiling::squares) * cells;
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    // Corners on the edges are made again for each square, since their uv differs.
    for (int y = 0; y <= cells; ++y) {
        for (int x = 0; x <= cells; ++x) mesh.vertices.push_back(VertexAt(from.x + x, from.y + y, square));
    }
    for (int y = 0; y < cells; ++y) {
        for (int x = 0; x < cells; ++x) AddFaces(mesh, first + static_cast<std::uint32_t>(y * (cells + 1) + x));
    }
}

void EndPart(Mesh& mesh) {
    // A part begins where the one before ended, so this has to follow the adding of its faces.
    const std::uint32_t first = mesh.parts.empty() ? 0 : mesh.parts.back().firstIndex + mesh.parts.back().indexCount;
    mesh.parts.push_back({first, static_cast<std::uint32_t>(mesh.indices.size()) - first});
}

} // namespace

Vector2 CloudCeiling::MiddleOf(int square) { return (Vector2(square % squares, square / squares) + 0.5f) * width; }

Mesh CloudCeiling::Make() {
    Mesh mesh;
    for (int square = 0; square < squares * squares; ++square) {
        AddSquare(mesh, square);
        EndPart(mesh);
    }
    mesh.Update();
    return mesh;
}

} // namespace engine
