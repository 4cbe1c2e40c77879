#include "engine/render/cloud_ceiling.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

#include "engine/math/noise.h"

namespace engine {
namespace {

constexpr int cells = 10; // along a square
constexpr float cell = CloudCeiling::side / (CloudCeiling::squares * cells);
constexpr float height = 480, depth = 360; // metres
constexpr int showers = 40;

int Wrapped(int number, int count) { return ((number % count) + count) % count; }

// Balls side by side: 1 in the middle of each, less towards the creases between them.
float Balls(const Vector2& place, int count, int seed) {
    constexpr float sharpness = 9; // of the creases
    const Vector2 at = place * (static_cast<float>(count) / CloudCeiling::side);
    const IntVector2 corner(glm::floor(at));
    float sum = 0; // of which the nearest makes up most
    for (int x = corner.x - 1; x <= corner.x + 1; ++x) {
        for (int y = corner.y - 1; y <= corner.y + 1; ++y) {
            const int a = Wrapped(x, count), b = Wrapped(y, count);
            const Vector2 middle =
                Vector2(x, y) + 0.5f + (Vector2(Speckle(seed, a, b), Speckle(seed + 1, a, b)) - 0.5f) * 0.8f;
            const float larger = 0.75f + 0.5f * Speckle(seed + 2, a, b);
            const Vector2 way = (at - middle) / larger;
            sum += std::exp(-sharpness * glm::dot(way, way));
        }
    }
    return std::clamp(1 + std::log(sum + 1e-6f) / sharpness, 0.0f, 1.0f);
}

Vector3 CornerAt(int x, int y) {
    const int all = CloudCeiling::squares * cells, a = Wrapped(x, all), b = Wrapped(y, all);
    const Vector2 aside = Vector2(Speckle(21, a, b), Speckle(22, a, b)) - 0.5f;
    const Vector2 place = (Vector2(x, y) + aside * 0.5f) * cell;
    return {place.x, height - depth * CloudCeiling::Bulge(place), place.y};
}

void AddFace(Mesh& mesh, std::uint32_t a, std::uint32_t b, std::uint32_t c) {
    mesh.indices.insert(mesh.indices.end(), {a, b, c});
}

void AddSquare(Mesh& mesh, int square) {
    const IntVector2 from = IntVector2(square % CloudCeiling::squares, square / CloudCeiling::squares) * cells;
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    const auto firstIndex = static_cast<std::uint32_t>(mesh.indices.size());
    for (int y = 0; y <= cells; ++y) {
        for (int x = 0; x <= cells; ++x) {
            mesh.vertices.push_back(
                {.position = CornerAt(from.x + x, from.y + y), .uv = CloudCeiling::MiddleOf(square)});
        }
    }
    constexpr std::uint32_t row = cells + 1;
    for (std::uint32_t at = 0; at < cells * row; ++at) {
        if (at % row == cells) continue;
        const std::uint32_t corner = first + at;
        const bool isTurned = Speckle(23, static_cast<int>(corner)) < 0.5f;
        AddFace(mesh, corner, corner + 1, isTurned ? corner + row : corner + row + 1);
        AddFace(mesh, isTurned ? corner + 1 : corner, corner + row + 1, corner + row);
    }
    mesh.parts.push_back({firstIndex, static_cast<std::uint32_t>(mesh.indices.size()) - firstIndex});
}

// Of the round form that the faces stand for.
Vector3 Facing(const Vector2& place) {
    constexpr float step = 60;
    const auto slope = [&](const Vector2& way) {
        return depth * (CloudCeiling::Bulge(place + way) - CloudCeiling::Bulge(place - way)) / (2 * step);
    };
    return glm::normalize(Vector3(-slope({step, 0}), -1, -slope({0, step})));
}

// Rain below it, seen from afar: a slanted tube that fades downwards.
void AddRain(Mesh& mesh, int number) {
    constexpr int sides = 10;
    const auto chance = [&](int what) { return Speckle(50 + what, number); };
    const Vector2 middle = Vector2(chance(0), chance(1)) * CloudCeiling::side;
    const float radius = 130 + 260 * chance(2);
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    for (std::uint32_t corner = 0; corner < 2 * (sides + 1); ++corner) {
        const float turn = static_cast<float>(corner / 2) * glm::two_pi<float>() / sides;
        const Vector2 outwards(std::cos(turn), std::sin(turn));
        const bool isLow = corner % 2;
        const Vector2 place = middle + outwards * radius * (isLow ? 0.8f : 1.0f) + (isLow ? Vector2(0) : Vector2(160, 70));
        mesh.vertices.push_back({.position = {place.x, isLow ? 0 : height - depth * 0.6f, place.y},
                                 .normal = {outwards.x, 0, outwards.y},
                                 .colour = isLow ? 0x60000000u : 0xff000000u,
                                 .uv = middle});
        if (corner < 2 * sides) AddFace(mesh, first + corner, first + corner + 1, first + corner + 2);
    }
}

void ColourFaces(Mesh& mesh) {
    for (std::size_t face = 0; face < mesh.indices.size(); face += 3) {
        float low = 0;
        for (std::size_t corner = face; corner < face + 3; ++corner) {
            low += (height - mesh.vertices[mesh.indices[corner]].position.y) / depth / 3;
        }
        const auto byte = [](float share) { return static_cast<std::uint32_t>(std::clamp(share, 0.0f, 1.0f) * 255); };
        MeshVertex& last = mesh.vertices[mesh.indices[face + 2]];
        const Vector3 facing = last.normal.y > 0 ? -last.normal : last.normal;
        Vector2 middle(0);
        for (std::size_t corner = face; corner < face + 3; ++corner) {
            const Vector3& position = mesh.vertices[mesh.indices[corner]].position;
            middle += Vector2(position.x, position.z) / 3.0f;
        }
        last.normal = glm::normalize(facing * 0.45f + Facing(middle) * 0.55f);
        last.colour = byte(low) | byte(Speckle(24, static_cast<int>(face))) << 8;
    }
}

} // namespace

Vector2 CloudCeiling::MiddleOf(int square) {
    return (Vector2(square % squares, square / squares) + 0.5f) * (side / squares);
}

float CloudCeiling::Bulge(const Vector2& place) { return 0.74f * Balls(place, 10, 31) + 0.26f * Balls(place, 25, 41); }

Mesh CloudCeiling::Make() {
    Mesh mesh;
    mesh.isFaceted = true;
    for (int square = 0; square < squares * squares; ++square) AddSquare(mesh, square);
    mesh.Update();
    ColourFaces(mesh);
    const auto firstIndex = static_cast<std::uint32_t>(mesh.indices.size());
    for (int number = 0; number < showers; ++number) AddRain(mesh, number);
    mesh.parts.push_back({firstIndex, static_cast<std::uint32_t>(mesh.indices.size()) - firstIndex});
    return mesh;
}

} // namespace engine
