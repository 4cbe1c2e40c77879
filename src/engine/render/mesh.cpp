#include "engine/render/mesh.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <optional>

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

const std::vector<Bounds>& Mesh::Blocks() const {
    if (blocksVersion == version) return blocks;
    blocksVersion = version;
    constexpr float narrowest = 5; // metres
    constexpr int most = 24;       // along each side
    const Vector3 low = bounds.Low(), size = bounds.extents * 2.0f;
    const IntVector2 count =
        glm::clamp(IntVector2(Vector2(size.x, size.z) / narrowest), IntVector2(1), IntVector2(most));
    std::vector<std::optional<Bounds>> found(static_cast<std::size_t>(count.x * count.y));
    const auto add = [&](const std::uint32_t* face) {
        const Vector3 &a = vertices[face[0]].position, &b = vertices[face[1]].position, &c = vertices[face[2]].position;
        const Vector3 place = ((a + b + c) / 3.0f - low) / glm::max(size, Vector3(0.01f));
        const IntVector2 at = glm::min(IntVector2(Vector2(place.x, place.z) * Vector2(count)), count - 1);
        const Bounds around = Bounds::Between(glm::min(a, glm::min(b, c)), glm::max(a, glm::max(b, c)));
        std::optional<Bounds>& block = found[static_cast<std::size_t>(at.y * count.x + at.x)];
        block = block ? block->Around(around) : around;
    };
    for (const MeshPart& part : parts) {
        for (std::uint32_t face = 0; face < part.indexCount; face += 3) add(&indices[part.firstIndex + face]);
    }
    blocks.clear();
    for (const auto& block : found) {
        if (block) blocks.push_back(*block);
    }
    return blocks;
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
