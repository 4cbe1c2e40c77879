/*
 * Builds a tube of smoke from a row of rings. AddPlume walks from the youngest ring to the oldest,
 * carries a sideways direction along, adds seven corners for each ring and joins them to the ring
 * before. It appends to the mesh, which must already have a first part, as the new indices are
 * counted there.
 */
#include "engine/render/plume.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

#include "engine/math/approach.h"
#include "engine/math/colours.h"
#include "engine/math/noise.h"
#include "engine/render/mesh.h"

namespace engine {
namespace {

constexpr std::uint32_t corners = 7; // of a ring

// Runs from the ring before to the ring after; at either end the ring itself stands in for the
// missing neighbour.
Vector3 WayAt(std::span<const PlumeRing> rings, std::size_t ring) {
    const std::size_t next = std::min(ring + 1, rings.size() - 1);
    return Normalized(rings[next].middle - rings[ring > 0 ? ring - 1 : 0].middle);
}

struct Sides {
    Vector3 aside, across;
    Vector3 towardsEye; // 1 long where the eye sees the plume from its side

    Vector3 Outwards(float corner) const {
        const float turn = glm::two_pi<float>() * corner / corners;
        return aside * std::cos(turn) + across * std::sin(turn);
    }
};

Sides SidesOf(const PlumeRing& ring, const Vector3& way, const Vector3& aside, const Vector3& eye) {
    // Only the part of the look across the plume counts. The floor of 0.3 lets it shrink when seen
    // nearly end on: a length of 0.15 becomes 0.5, not 1.
    const Vector3 look = Normalized(eye - ring.middle), towardsEye = look - way * glm::dot(look, way);
    return {aside, glm::cross(way, aside), towardsEye / std::max(glm::length(towardsEye), 0.3f)};
}

void AddRing(Mesh& mesh, const PlumeRing& ring, const Sides& sides) {
    const float radius = ring.radius * (0.7f + 0.3f * Speckle(ring.seed, corners));
    // Grows from 0 at the side to 1 end on, where uv.x is 0.75 at each corner and no outline is
    // left.
    const float frontal = 1 - glm::length(sides.towardsEye);
    for (std::uint32_t corner = 0; corner < corners; ++corner) {
        const float bulge = Speckle(ring.seed, static_cast<int>(corner));
        const Vector3 outwards = sides.Outwards(static_cast<float>(corner) + 0.3f * bulge);
        // Bulging corners of thin smoke vanish first: an alpha of 0.1 with a bulge of 0.5 gives
        // 0.13 - 0.15, clamped to 0.
        const float opacity = std::clamp(1.3f * ring.colour.a - 0.3f * bulge, 0.0f, 1.0f); // ends in wisps
        mesh.vertices.push_back({.position = ring.middle + outwards * (radius * (0.9f + 0.4f * bulge)),
                                 .normal = sides.Outwards(static_cast<float>(corner) + 0.5f), // of the face
                                 .colour = Pack({ring.colour.r, ring.colour.g, ring.colour.b, opacity}),
                                 .uv = {glm::dot(outwards, sides.towardsEye) + frontal - 0.25f, 0}});
    }
}

void JoinRings(Mesh& mesh, std::uint32_t young, std::uint32_t old) {
    for (std::uint32_t corner = 0; corner < corners; ++corner) {
        const std::uint32_t next = (corner + 1) % corners;
        // Both triangles end on young + corner, whose normal points out through the middle of this
        // face.
        mesh.indices.insert(mesh.indices.end(),
                            {young + next, old + next, young + corner, old + next, old + corner, young + corner});
    }
    mesh.parts.front().indexCount += corners * 6;
}

} // namespace

void AddPlume(Mesh& mesh, std::span<const PlumeRing> rings, const Vector3& eye) {
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    Vector3 aside = right;
    for (std::size_t ring = 0; ring < rings.size(); ++ring) {
        const Vector3 way = WayAt(rings, ring);
        aside = Normalized(aside - way * glm::dot(aside, way)); // turns no more than the plume does
        AddRing(mesh, rings[ring], SidesOf(rings[ring], way, aside, eye));
        const std::uint32_t here = first + static_cast<std::uint32_t>(ring) * corners;
        if (ring > 0) JoinRings(mesh, here - corners, here);
    }
}

} // namespace engine
