#include "engine/render/puffs.h"

#include <array>
#include <glm/geometric.hpp>

#include "engine/math/approach.h"
#include "engine/math/colours.h"
#include "engine/math/rotations.h"
#include "engine/render/shapes.h"

namespace engine {
namespace {

constexpr int formCount = 4;

const Mesh& FormOf(int number) {
    const auto make = [](int seed) {
        return ShapeMesh(
            {Shape{.kind = ShapeKind::SPHERE, .size = {1, 0.8f, 0.9f}, .roughness = 0.4f, .sides = 8, .seed = seed}});
    };
    static const std::array<ShapeMesh, formCount> forms{make(1), make(2), make(3), make(4)};
    return forms.at(static_cast<std::size_t>(number));
}

} // namespace

void AddPuff(Mesh& mesh, const Puff& puff) {
    const Mesh& form = FormOf(static_cast<int>(puff.chance * 97) % formCount);
    const Quaternion rotation = FromEuler(Vector3(5, 11, 17) * (puff.chance * 360));
    const float longer = glm::length(puff.stretch);
    const Vector3 way = Normalized(puff.stretch);
    const std::uint32_t colour = Pack(puff.colour);
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    for (const MeshVertex& vertex : form.vertices) {
        const Vector3 place = rotation * vertex.position * (2 * puff.radius), facing = rotation * vertex.normal;
        mesh.vertices.push_back({.position = puff.middle + place + way * (glm::dot(place, way) * longer),
                                 .normal = facing - way * (glm::dot(facing, way) * longer / (1 + longer)),
                                 .colour = colour});
    }
    for (const std::uint32_t corner : form.indices) mesh.indices.push_back(first + corner);
    mesh.parts.front().indexCount += static_cast<std::uint32_t>(form.indices.size());
}

} // namespace engine
