#include "engine/render/billboards.h"

#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>
#include <glm/trigonometric.hpp>

#include "engine/math/colours.h"
#include "engine/render/mesh.h"

namespace engine {
namespace {

constexpr std::uint32_t innerCorners = 5, outerCorners = 10; // of a ball's rings around its top

} // namespace

void StartQuads(Mesh& mesh) {
    mesh.vertices.clear();
    mesh.indices.clear();
    mesh.parts = {{0, 0}};
}

void AddQuad(Mesh& mesh, const Vector3& middle, const Vector3& halfRight, const Vector3& halfUp, const Colour& colour,
             const Rect& uv) {
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    const std::uint32_t packed = Pack(colour);
    const Vector3 facing = glm::cross(halfUp, halfRight);
    mesh.vertices.push_back({middle - halfRight - halfUp, facing, packed, uv.Min()});
    mesh.vertices.push_back({middle - halfRight + halfUp, facing, packed, {uv.x, uv.y + uv.height}});
    mesh.vertices.push_back({middle + halfRight + halfUp, facing, packed, uv.Max()});
    mesh.vertices.push_back({middle + halfRight - halfUp, facing, packed, {uv.x + uv.width, uv.y}});
    mesh.indices.insert(mesh.indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    mesh.parts.front().indexCount += 6;
}

void AddStreak(Mesh& mesh, const Vector3& foot, const Vector3& halfRight, const Vector3& way, const Colour& colour) {
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    const std::uint32_t packed = Pack(colour);
    mesh.vertices.push_back({foot - halfRight, up, packed, {0, 0}});
    mesh.vertices.push_back({foot + way, up, packed, {0.5f, 1}});
    mesh.vertices.push_back({foot + halfRight, up, packed, {1, 0}});
    mesh.indices.insert(mesh.indices.end(), {first, first + 1, first + 2});
    mesh.parts.front().indexCount += 3;
}

void AddPuff(Mesh& mesh, const Vector3& middle, const Vector3& halfRight, const Vector3& halfUp, const Vector3& along,
             float stretch, const Colour& colour) {
    const auto top = static_cast<std::uint32_t>(mesh.vertices.size());
    const std::uint32_t packed = Pack(colour);
    const float radius = glm::length(halfRight);
    const Vector3 towardsEye = glm::normalize(glm::cross(halfUp, halfRight));
    const auto addCorner = [&](float aside, float turn) {
        const Vector3 outwards = halfRight * std::sin(turn) + halfUp * std::cos(turn);
        const Vector3 way = outwards * aside + towardsEye * (radius * std::sqrt(1 - aside * aside));
        const Vector3 onward = along * glm::dot(way, along);
        mesh.vertices.push_back({middle + way + onward * stretch, (way - onward * 0.8f) / radius, packed, {0, 0}});
    };
    const auto addRing = [&](std::uint32_t corners, float aside) {
        for (std::uint32_t corner = 0; corner < corners; ++corner)
            addCorner(aside, glm::two_pi<float>() * static_cast<float>(corner) / static_cast<float>(corners));
    };
    addCorner(0, 0);
    addRing(innerCorners, 0.65f);
    addRing(outerCorners, 1);
    const std::uint32_t inner = top + 1, outer = inner + innerCorners;
    for (std::uint32_t corner = 0; corner < innerCorners; ++corner) {
        const std::uint32_t next = (corner + 1) % innerCorners;
        const std::uint32_t here = outer + 2 * corner, between = here + 1, beyond = outer + 2 * next;
        mesh.indices.insert(mesh.indices.end(), {top, inner + corner, inner + next, inner + corner, here, between,
                                                 inner + corner, between, inner + next, inner + next, between, beyond});
    }
    mesh.parts.front().indexCount += innerCorners * 12;
}

} // namespace engine
