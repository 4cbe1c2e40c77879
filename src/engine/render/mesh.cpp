/*
 * Keeps what is derived from a mesh in step with its vertices and indices. Update has to follow
 * each change to them: it raises version, separates the faces of a faceted mesh and finds the
 * bounds. Blocks then sorts the faces into a BlockGrid when first asked and keeps the result until
 * version changes.
 */
#include "engine/render/mesh.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <optional>

namespace engine {
namespace {

// Boxes side by side and one above the other, each close around the faces in it.
class BlockGrid {
public:
    // The longer level side sets the width: 24 metres give 24 / 8 = 3, 80 give 10 but are held at
    // 5, and 240 give 30 but are held at 240 / 24 = 10.
    explicit BlockGrid(const Bounds& bounds)
        : low(bounds.Low()), width(WidthFor(std::max(bounds.extents.x, bounds.extents.z) * 2)) {
        const Vector3 size = bounds.extents * 2.0f;
        count = glm::clamp(glm::ivec3(size / width), 1, most);
        // A flat mesh has a size of 0 along one axis, which must not divide.
        perMetre = Vector3(count) / glm::max(size, Vector3(0.01f));
        blocks.resize(static_cast<std::size_t>(count.x * count.y * count.z));
    }

    // The box around a long, slanted face is far from its form, so it is halved.
    void Add(const Vector3& first, const Vector3& second, const Vector3& third) {
        // Turns the corners until the first edge is the longest, so that halving always shortens
        // that one.
        const float length = glm::distance(first, second);
        if (length < std::max(glm::distance(second, third), glm::distance(third, first))) {
            return Add(second, third, first);
        }
        if (length > 2 * width) {
            const Vector3 middle = (first + second) * 0.5f;
            Add(third, first, middle);
            return Add(second, third, middle);
        }
        const Vector3 from = glm::min(first, glm::min(second, third)), to = glm::max(first, glm::max(second, third));
        // The middle of the face picks the block. On the far border it would come out as count,
        // one too many, hence the clamp.
        const glm::ivec3 at = glm::clamp(glm::ivec3(((from + to) * 0.5f - low) * perMetre), glm::ivec3(0), count - 1);
        auto& block = blocks[static_cast<std::size_t>((at.z * count.y + at.y) * count.x + at.x)];
        const Bounds face = Bounds::Between(from, to);
        block = block ? block->Around(face) : face;
    }

    std::vector<Bounds> Filled() const {
        std::vector<Bounds> filled;
        for (const auto& block : blocks) {
            if (block) filled.push_back(*block);
        }
        return filled;
    }

private:
    static constexpr int most = 24; // along each side

    // Fine enough for the mast of a boat.
    static float WidthFor(float whole) { return std::clamp(whole / 8, 1.0f, std::max(5.0f, whole / most)); }

    Vector3 low;
    float width; // of a block, in metres
    glm::ivec3 count{1};
    Vector3 perMetre{1}; // blocks
    std::vector<std::optional<Bounds>> blocks;
};

} // namespace

// Leaves version, bounds and blend shapes as they were, so Update has to follow.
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
    BlockGrid grid(bounds);
    for (const MeshPart& part : parts) {
        const std::uint32_t end = part.firstIndex + part.indexCount;
        for (std::uint32_t face = part.firstIndex; face < end; face += 3) {
            grid.Add(vertices[indices[face]].position, vertices[indices[face + 1]].position,
                     vertices[indices[face + 2]].position);
        }
    }
    blocks = grid.Filled();
    return blocks;
}

void Mesh::SeparateFaces() {
    std::vector<bool> isTaken(vertices.size());
    for (std::size_t face = 0; face + 2 < indices.size(); face += 3) {
        const auto corners = indices.begin() + static_cast<std::ptrdiff_t>(face);
        // Each face needs a last corner of its own to hold its normal. Turning keeps the way the
        // face looks: after (0, 1, 2) has taken 2, the face (3, 1, 2) becomes (1, 2, 3) and takes
        // 3. Only if all three are taken is a vertex copied.
        for (int turn = 0; turn < 3 && isTaken[corners[2]]; ++turn) std::rotate(corners, corners + 1, corners + 3);
        if (isTaken[corners[2]]) {
            const std::uint32_t original = corners[2];
            const MeshVertex copy = vertices[original];
            corners[2] = static_cast<std::uint32_t>(vertices.size());
            vertices.push_back(copy);
            // Offsets run parallel to the vertices, so the copy needs one too and moves just like
            // its original.
            for (BlendShape& shape : blendShapes) shape.offsets.push_back(Vector3(shape.offsets[original]));
            isTaken.push_back(false);
        }
        isTaken[corners[2]] = true;
        MeshVertex& last = vertices[corners[2]];
        const Vector3 facing =
            glm::cross(vertices[corners[0]].position - last.position, vertices[corners[1]].position - last.position);
        const float size = glm::length(facing);
        // A face without area has no direction, and dividing by its size would spoil the normal.
        last.normal = size > 0 ? facing / size : up;
    }
}

} // namespace engine
