#include "engine/render/mesh.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace engine {

void Mesh::CopyForm(const Mesh& other) {
    vertices = other.vertices;
    indices = other.indices;
    parts = other.parts;
    isFaceted = other.isFaceted;
}

void Mesh::Update() {
    ++version;
    if (isFaceted) SeparateFaces();
    if (vertices.empty()) {
        bounds = {};
        return;
    }
    Vector3 low = vertices.front().position, high = low;
    for (const MeshVertex& vertex : vertices) {
        low = glm::min(low, vertex.position);
        high = glm::max(high, vertex.position);
    }
    bounds = Bounds::Between(low, high);
}

void Mesh::SeparateFaces() {
    std::vector<bool> isTaken(vertices.size());
    for (std::size_t face = 0; face + 2 < indices.size(); face += 3) {
        const auto corners = indices.begin() + static_cast<std::ptrdiff_t>(face);
        for (int turn = 0; turn < 3 && isTaken[corners[2]]; ++turn) std::rotate(corners, corners + 1, corners + 3);
        if (isTaken[corners[2]]) {
            const std::uint32_t original = corners[2];
            const MeshVertex copy = vertices[original];
            corners[2] = static_cast<std::uint32_t>(vertices.size());
            vertices.push_back(copy);
            for (BlendShape& shape : blendShapes) shape.offsets.push_back(Vector3(shape.offsets[original]));
            isTaken.push_back(false);
        }
        isTaken[corners[2]] = true;
        MeshVertex& last = vertices[corners[2]];
        const Vector3 facing =
            glm::cross(vertices[corners[0]].position - last.position, vertices[corners[1]].position - last.position);
        const float size = glm::length(facing);
        last.normal = size > 0 ? facing / size : up;
    }
}

} // namespace engine
