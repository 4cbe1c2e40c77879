/*
 * Appends a turned, scaled and stretched copy of one shared lump to a mesh, which must already
 * have a first part to count the indices.
 */
#include "engine/render/puffs.h"

#include <glm/geometric.hpp>

#include "engine/math/approach.h"
#include "engine/math/colours.h"
#include "engine/render/shapes.h"

namespace engine {
namespace {

// Built at the first call and kept, so puffs differ only by what AddPuff does to it.
const Mesh& Lump() {
    static const ShapeMesh lump(
        {Shape{.kind = ShapeKind::SPHERE, .size = {1, 0.8f, 0.9f}, .roughness = 0.4f, .sides = 7}});
    return lump;
}

} // namespace

void AddPuff(Mesh& mesh, const Puff& puff) {
    const float longer = glm::length(puff.stretch);
    const Vector3 way = Normalized(puff.stretch);
    const std::uint32_t colour = Pack(puff.colour);
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    for (const MeshVertex& vertex : Lump().vertices) {
        const Vector3 place = puff.rotation * vertex.position * (2 * puff.radius),
                      facing = puff.rotation * vertex.normal;
        // Lengthens the share along the wind by 1 + longer and divides the normal's share by the
        // same, which keeps it upright on the stretched surface. With a stretch 1 long, the lump
        // doubles and that share halves.
        mesh.vertices.push_back({.position = puff.middle + place + way * (glm::dot(place, way) * longer),
                                 .normal = facing - way * (glm::dot(facing, way) * longer / (1 + longer)),
                                 .colour = colour});
    }
    for (const std::uint32_t corner : Lump().indices) mesh.indices.push_back(first + corner);
    mesh.parts.front().indexCount += static_cast<std::uint32_t>(Lump().indices.size());
}

} // namespace engine
