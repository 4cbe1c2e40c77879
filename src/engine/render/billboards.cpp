#include "engine/render/billboards.h"

#include <cmath>
#include <glm/trigonometric.hpp>

#include "engine/math/colours.h"
#include "engine/render/mesh.h"
#include "engine/render/viewing.h"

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
    const Vector3 facing = glm::cross(halfUp, halfRight);
    mesh.vertices.push_back({middle - halfRight - halfUp, facing, packed, uv.Min()});
    mesh.vertices.push_back({middle - halfRight + halfUp, facing, packed, {uv.x, uv.y + uv.height}});
    mesh.vertices.push_back({middle + halfRight + halfUp, facing, packed, uv.Max()});
    mesh.vertices.push_back({middle + halfRight - halfUp, facing, packed, {uv.x + uv.width, uv.y}});
    mesh.indices.insert(mesh.indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    mesh.parts.front().indexCount += 6;
}

void BuildBillboards(const std::vector<Billboard>& billboards, const View& view, Mesh& mesh) {
    const glm::mat4 sides = glm::transpose(view.worldToCamera);
    StartQuads(mesh);
    for (const Billboard& billboard : billboards) {
        const float angle = -glm::radians(billboard.rotation);
        const float along = std::cos(angle), across = std::sin(angle);
        const Vector3 toRight = Vector3(sides[0]) * along + Vector3(sides[1]) * across;
        const Vector3 toTop = Vector3(sides[1]) * along - Vector3(sides[0]) * across;
        AddQuad(mesh, billboard.position, toRight * (billboard.size.x / 2), toTop * (billboard.size.y / 2),
                billboard.colour, billboard.uv);
    }
    mesh.Update();
}

} // namespace engine
