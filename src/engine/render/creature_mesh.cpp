#include "engine/render/creature_mesh.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/trigonometric.hpp>

#include "engine/math/colours.h"
#include "engine/math/noise.h"
#include "engine/math/rotations.h"
#include "engine/math/spline.h"
#include "engine/reflection/type_builder.h"

namespace engine {

BodyRing CreatureMesh::RingAt(float place) const {
    const auto next = std::ranges::upper_bound(rings, place, {}, &BodyRing::at);
    if (next == rings.begin()) return rings.front();
    if (next == rings.end()) return rings.back();
    const BodyRing& last = next[-1];
    const float share = (place - last.at) / (next->at - last.at);
    std::vector<Vector3> sizes;
    for (const BodyRing& ring : rings) sizes.emplace_back(ring.size, ring.height);
    const Vector3 size = OnSpline(sizes, static_cast<float>(next - rings.begin() - 1) + share);
    return {place, glm::max(Vector2(size), Vector2(0)), size.z, Blend(last.colour, next->colour, share)};
}

void CreatureMesh::AddSkin() {
    const auto count = static_cast<std::uint32_t>(sides);
    const auto end = static_cast<std::uint32_t>(segments) * count;
    const auto addCorner = [&](const Vector3& position) { vertices.emplace_back().position = position; };
    for (int segment = 0; segment <= segments; ++segment) {
        const float share = static_cast<float>(segment) / static_cast<float>(segments);
        const BodyRing ring = RingAt(std::lerp(rings.front().at, rings.back().at, share));
        for (int side = 0; side < sides; ++side) {
            const float angle = static_cast<float>(side) * glm::two_pi<float>() / static_cast<float>(sides);
            const float radius = 0.5f + roughness * (Speckle(segment, side) - 0.5f);
            const Vector2 corner = Vector2(std::sin(angle), std::cos(angle)) * ring.size * radius;
            addCorner({corner.x, corner.y + ring.height, ring.at});
        }
    }
    addCorner({0, rings.front().height, rings.front().at});
    addCorner({0, rings.back().height, rings.back().at});
    const std::uint32_t tail = end + count, head = tail + 1;
    for (std::uint32_t side = 0; side < count; ++side) {
        const std::uint32_t next = (side + 1) % count;
        for (std::uint32_t ring = 0; ring < end; ring += count) {
            const std::uint32_t far = ring + count;
            indices.insert(indices.end(), {ring + side, far + side, far + next, ring + side, far + next, ring + next});
        }
        indices.insert(indices.end(), {tail, side, next, head, end + next, end + side});
    }
}

void CreatureMesh::AddRow(const ShapeRow& row, std::vector<Shape>& all) const {
    float widest = 0.001f;
    for (const BodyRing& ring : rings) widest = std::max(widest, ring.size.x);
    for (int index = 0; index < row.count; ++index) {
        const float share = row.count > 1 ? static_cast<float>(index) / static_cast<float>(row.count - 1) : 0;
        const Vector2 place = glm::mix(row.from, row.to, share);
        const BodyRing ring = RingAt(place.x);
        for (const float angle : {place.y, -place.y}) {
            Shape& shape = all.emplace_back(row.shape);
            if (row.isScaled) shape.size *= ring.size.x / widest;
            const Vector2 round{std::sin(glm::radians(angle)), std::cos(glm::radians(angle))};
            const float outwards = glm::degrees(std::atan2(round.x * ring.size.y, round.y * ring.size.x));
            const Vector3 turn = angle < 0 ? Vector3(1, -1, -1) : Vector3(1);
            const Quaternion rotation = FromEuler({0, 0, -outwards}) * FromEuler(row.shape.rotation * turn);
            shape.rotation = ToEuler(rotation);
            shape.position += Vector3(round * ring.size * 0.5f, place.x) + rotation * up * (shape.size.y * 0.4f);
            shape.position.y += ring.height;
            if (!row.isMirrored) break;
        }
    }
}

void CreatureMesh::Paint(std::size_t cornerCount) {
    for (std::size_t face = 0; face < cornerCount; face += 3) {
        MeshVertex& last = vertices[indices[face + 2]];
        const Vector3 middle =
            (vertices[indices[face]].position + vertices[indices[face + 1]].position + last.position) / 3.0f;
        const float below = std::clamp(-0.5f - last.normal.y * 3, 0.0f, 1.0f);
        const Colour colour = Blend(RingAt(middle.z).colour, belly, below * belly.a);
        const float shade = 0.92f + 0.16f * Speckle(sides, static_cast<int>(face));
        last.colour = Pack({colour.r * shade, colour.g * shade, colour.b * shade, 1});
    }
}

void CreatureMesh::OnRead() {
    vertices.clear();
    indices.clear();
    parts.clear();
    isFaceted = true;
    std::vector<Shape> all = shapes;
    std::size_t cornerCount = 0;
    if (rings.size() > 1 && sides > 2 && segments > 0) {
        AddSkin();
        cornerCount = indices.size();
        for (const ShapeRow& row : rows) AddRow(row, all);
    }
    AddShapes(all, *this);
    Paint(cornerCount);
}

void BodyRing::Describe(TypeBuilder<BodyRing>& type) {
    type.Fields<&BodyRing::at, &BodyRing::size, &BodyRing::height, &BodyRing::colour>();
}

void ShapeRow::Describe(TypeBuilder<ShapeRow>& type) {
    type.Fields<&ShapeRow::shape, &ShapeRow::from, &ShapeRow::to, &ShapeRow::count, &ShapeRow::isMirrored,
                &ShapeRow::isScaled>();
}

void CreatureMesh::Describe(TypeBuilder<CreatureMesh>& type) {
    type.Base<DataAsset>();
    type.Fields<&CreatureMesh::rings, &CreatureMesh::sides, &CreatureMesh::segments, &CreatureMesh::roughness,
                &CreatureMesh::belly, &CreatureMesh::rows, &CreatureMesh::shapes>();
}

} // namespace engine
