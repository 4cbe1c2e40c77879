/*
 * Builds the bare faces of a piece of land in one of three ways: a grid with scattered corners,
 * rings of cliff corners closed by a middle point, or six-sided pillars with walls. Each way adds
 * corners through AddCorner and joins them in indices, three to a face. AddGround and AddCliffs
 * count their corners from 0, so they need vertices to be empty; AddPillars counts on from what is
 * there.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <glm/gtc/constants.hpp>

#include "engine/math/noise.h"
#include "engine/render/land.h"

namespace engine {
namespace {

// Cliffs are rings of corners from the sea floor over the wall to the middle.
struct CliffRing {
    float inwards; // from the foot of the wall to the middle
    float height;  // share of the wall's
};
constexpr CliffRing cliffRings[] = {{-0.45f, -1},   {-0.04f, -0.1f}, {0, 0},     {0.015f, 0.38f},
                                    {0.05f, 0.74f}, {0.075f, 1},     {0.36f, 1}, {0.7f, 1}};
constexpr int cliffRingCount = static_cast<int>(std::size(cliffRings));

constexpr float lowestPillar = -5;

} // namespace

void Land::AddGround() {
    const int columns = std::max(2, static_cast<int>(size.x / cell));
    const int rows = std::max(2, static_cast<int>(size.y / cell));
    for (int row = 0; row <= rows; ++row) {
        for (int column = 0; column <= columns; ++column) {
            const Vector2 shift{Speckle(seed + 5, column, row), Speckle(seed + 6, column, row)};
            // A Speckle of 1 moves a corner by (1 - 0.5) * 0.6 = 0.3 cells, too little for two
            // neighbours to swap places.
            const Vector2 corner = Vector2(column, row) + (shift - 0.5f) * 0.6f;
            const Vector2 place = (corner / Vector2(columns, rows) - 0.5f) * size;
            AddCorner({place.x, HeightAt(place), place.y});
        }
    }
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            // A row holds columns + 1 corners: with 4 columns, row 1 and column 2 give near 7 and
            // far 12. The order of corners makes level ground face up.
            const auto near = static_cast<std::uint32_t>(row * (columns + 1) + column);
            const auto far = near + static_cast<std::uint32_t>(columns) + 1;
            indices.insert(indices.end(), {near + 1, near, far, near + 1, far, far + 1});
        }
    }
}

void Land::AddCliffs() {
    const int sides = static_cast<int>(std::max(8.0f, (size.x + size.y) / cell / 1.6f));
    for (int ring = 0; ring < cliffRingCount; ++ring) {
        for (int side = 0; side < sides; ++side) AddCorner(CliffCorner(ring, side, sides));
    }
    const auto count = static_cast<std::uint32_t>(sides), middle = static_cast<std::uint32_t>(vertices.size());
    AddCorner({0, CliffAt({0, 0}), 0});
    for (std::uint32_t corner = 0; corner < middle; ++corner) {
        // The last side joins back to the first of its ring: with 8 sides, corner 15 is followed
        // by 8.
        const std::uint32_t next = corner % count + 1 == count ? corner + 1 - count : corner + 1;
        const bool isLast = corner + count >= middle;
        indices.insert(indices.end(), {corner, next, isLast ? middle : corner + count});
        if (!isLast) indices.insert(indices.end(), {next, next + count, corner + count});
    }
}

Vector3 Land::CliffCorner(int ring, int side, int sides) const {
    const auto& [inwards, height] = cliffRings[ring];
    const auto chance = [&](int which) { return Speckle(seed + which, side, ring) - 0.5f; };
    const float angle = (side + chance(5) * 0.6f) * glm::two_pi<float>() / sides;
    const Vector2 coast = Vector2(std::sin(angle), std::cos(angle)) * size / 2.0f;
    const Vector2 foot = coast * (RiseAt(coast) * 0.6f + 1);
    const Vector2 place = foot * (1 - inwards - chance(6) * 0.02f);
    const float top = CliffAt(foot * std::min(0.85f, 1 - inwards));
    // A top of 4 puts the ring at the tide at 1.2, one of 10 at 1.7, so a low cliff's foot stays
    // below its top.
    const float wall = height < 0    ? -floor * height
                       : height == 0 ? std::min(1.7f, top * 0.3f) // as high as the tide
                       : height < 1  ? top * (height + chance(7) * 0.16f)
                                     : top;
    return {place.x, wall, place.y};
}

void Land::AddPillars() {
    const Pillar outermost(size / cell / Vector2(1, pillarRow) / 2.0f);
    for (int row = -outermost.y; row <= outermost.y; ++row) {
        for (int column = -outermost.x; column <= outermost.x; ++column) AddPillar({column, row});
    }
}

// Six-sided, with walls that reach down to the neighbours.
void Land::AddPillar(const Pillar& pillar) {
    // Walls next to a pillar left out here still end at lowestPillar.
    if (TopOf(pillar, MiddleOf(pillar)) < lowestPillar) return;
    const auto first = static_cast<std::uint32_t>(vertices.size());
    for (int side = 0; side < 6; ++side) {
        const Vector2 corner = PillarCorner(pillar, side);
        AddCorner({corner.x, TopOf(pillar, corner), corner.y});
    }
    for (std::uint32_t side = 1; side < 5; ++side) {
        indices.insert(indices.end(), {first, first + side, first + side + 1});
    }
    // In C++ -1 % 2 is -1, so only a test against 0 treats odd rows below 0 like the others.
    const int shift = pillar.y % 2 == 0 ? 0 : 1;
    // In the order of the sides: entry 0 lies across the edge from corner 0 to corner 1.
    const Pillar neighbours[] = {{shift, 1}, {1, 0}, {shift, -1}, {shift - 1, -1}, {-1, 0}, {shift - 1, 1}};
    for (std::uint32_t side = 0; side < 6; ++side) {
        AddPillarWall(first + side, first + (side + 1) % 6, pillar + neighbours[side]);
    }
}

void Land::AddPillarWall(std::uint32_t left, std::uint32_t right, const Pillar& neighbour) {
    const auto below = [&](std::uint32_t corner) {
        const Vector3 top = vertices[corner].position;
        const float foot = std::max(TopOf(neighbour, {top.x, top.z}), lowestPillar);
        return Vector3(top.x, std::min(foot, top.y), top.z);
    };
    const Vector3 leftFoot = below(left), rightFoot = below(right);
    const bool isLeftOpen = leftFoot.y < vertices[left].position.y;
    const bool isRightOpen = rightFoot.y < vertices[right].position.y;
    if (!isLeftOpen && !isRightOpen) return;
    // The faces name both feet before they exist, so both are added, left first, even if one side
    // is closed. A closed left foot lies on the left corner, so the second face alone then fills
    // the gap.
    const auto foot = static_cast<std::uint32_t>(vertices.size());
    if (isLeftOpen) indices.insert(indices.end(), {right, left, foot});
    if (isRightOpen) indices.insert(indices.end(), {right, foot, foot + 1});
    AddCorner(leftFoot);
    AddCorner(rightFoot);
}

Vector2 Land::PillarCorner(const Pillar& pillar, int side) const {
    // Corners are 60 degrees apart. 0.5774 is 1 / sqrt(3), the way from middle to corner in a
    // hexagon one cell wide between flat sides.
    const float angle = static_cast<float>(side) * glm::third<float>() * glm::pi<float>();
    return MiddleOf(pillar) + Vector2(std::sin(angle), std::cos(angle)) * cell * 0.5774f;
}

} // namespace engine
