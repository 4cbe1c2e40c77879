/*
 * Stores a plane for each triangle when built, then tests an eye against a part's planes and
 * gathers the corners of the triangles that face it. Find reads the corners from the mesh again,
 * so its indices must still be in the order they had then.
 */
#include "engine/render/facing_faces.h"

#include <glm/geometric.hpp>

#include "engine/render/mesh.h"

namespace engine {

FacingFaces::FacingFaces(const Mesh& mesh) {
    planes.reserve(mesh.indices.size() / 3);
    for (std::size_t face = 0; face + 2 < mesh.indices.size(); face += 3) {
        const auto at = [&](int corner) { return mesh.vertices[mesh.indices[face + corner]].position; };
        const Vector3 last = at(2), facing = glm::cross(at(0) - last, at(1) - last);
        planes.emplace_back(facing, -glm::dot(facing, last));
    }
}

std::span<const std::uint32_t> FacingFaces::Find(const Mesh& mesh, const MeshPart& part, const Vector4& eye) const {
    thread_local std::vector<std::uint32_t> found;
    if (found.size() < part.indexCount) found.resize(part.indexCount);
    std::uint32_t* next = found.data();
    for (std::uint32_t index = part.firstIndex; index < part.firstIndex + part.indexCount; index += 3) {
        for (int corner = 0; corner < 3; ++corner) next[corner] = mesh.indices[index + corner];
        // A face turned away is overwritten by the next one, so indexCount entries are enough.
        next += glm::dot(planes[index / 3], eye) > 0 ? 3 : 0; // without a branch, which nobody could foresee
    }
    return {found.data(), next};
}

} // namespace engine
