/*
 * Appends quads and single triangles to a mesh that serves as one growing batch. StartQuads
 * empties it and leaves a single part with no indices; after that, each Add function pushes
 * corners, then indices counted from the corners already there, and lengthens that part to match.
 * The part has to exist, so StartQuads comes before the first of them.
 */
#include "engine/render/billboards.h"

#include <glm/geometric.hpp>
#include <span>

#include "engine/math/colours.h"
#include "engine/render/mesh.h"

namespace engine {

void StartQuads(Mesh& mesh) {
    mesh.vertices.clear();
    mesh.indices.clear();
    mesh.parts = {{0, 0}};
}

void AddQuad(Mesh& mesh, const Vector3& middle, const Vector3& halfRight, const Vector3& halfUp, const Colour& colour,
             const Rect& uv) {
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    const std::uint32_t packed = Pack(colour);
    // Not normalised: for halves at right angles its length is the product of theirs. With right
    // along x and up along y it points along -z.
    const Vector3 facing = glm::cross(halfUp, halfRight);
    mesh.vertices.push_back({middle - halfRight - halfUp, facing, packed, uv.Min()});
    mesh.vertices.push_back({middle - halfRight + halfUp, facing, packed, {uv.x, uv.y + uv.height}});
    mesh.vertices.push_back({middle + halfRight + halfUp, facing, packed, uv.Max()});
    mesh.vertices.push_back({middle + halfRight - halfUp, facing, packed, {uv.x + uv.width, uv.y}});
    // Both triangles share the diagonal from lower left to upper right. With 4 corners there
    // already, this adds 4, 5, 6 and 4, 6, 7.
    mesh.indices.insert(mesh.indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    mesh.parts.front().indexCount += 6;
}

void AddBall(Mesh& mesh, const Vector3& middle, const Vector3& halfRight, const Vector3& halfUp, const Colour& colour) {
    AddQuad(mesh, middle, halfRight, halfUp, colour);
    // The last four are the corners that AddQuad has just pushed; their flat normals are replaced.
    for (MeshVertex& corner : std::span(mesh.vertices).last(4))
        corner.normal = glm::normalize(corner.position - middle);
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

} // namespace engine
