/*
 * Turns a few rings along z into the mesh of a smooth body and sets shapes on its skin. OnRead
 * checks the numbers first, because later steps divide by them and search the rings in order.
 * RingAt serves the rest: it blends neighbouring rings at a place along the body, for the skin's
 * corners, the shapes in rows and the colours. The skin goes in first and is painted last, and its
 * corner count tells it apart from the shapes.
 */
#include "engine/render/creature_mesh.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/trigonometric.hpp>
#include <iterator>

#include "engine/math/colours.h"
#include "engine/math/noise.h"
#include "engine/math/rotations.h"
#include "engine/math/spline.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/number_check.h"

namespace engine {

void CreatureMesh::OnRead() {
    CheckNumbers();
    vertices.clear();
    indices.clear();
    parts.clear();
    forms.clear();
    isFaceted = true;
    for (const BodyRing& ring : rings) forms.emplace_back(ring.size, ring.height);
    // A copy, so that what the rows add doesn't end up among the shapes that content gave.
    std::vector<Shape> all = shapes;
    if (!rings.empty()) {
        AddSkin();
        for (const ShapeRow& row : rows) std::ranges::copy(ShapesOf(row), std::back_inserter(all));
    }
    const std::size_t skinCornerCount = indices.size();
    AddShapes(all, *this);
    // Has to follow AddShapes, for it reads normals, which AddSkin leaves unset.
    PaintSkin(skinCornerCount);
}

void CreatureMesh::CheckNumbers() {
    const CreatureMesh usual;
    CheckNumber(*this, "sides", sides, 3, 1000, usual.sides);
    CheckNumber(*this, "segments", segments, 1, 1000, usual.segments);
    for (Shape& shape : shapes) shape.CheckNumbers(*this);
    for (ShapeRow& row : rows) {
        CheckNumber(*this, "rows: count", row.count, 1, 1000, 1);
        row.shape.CheckNumbers(*this);
    }
    if (rings.size() < 2) Log::Error(address + ": rings: a body needs at least two");
    // RingAt searches by halves, which needs this order.
    if (std::ranges::is_sorted(rings, {}, &BodyRing::at)) return;
    Log::Error(address + ": rings: they must run from the tail to the head");
    std::ranges::sort(rings, {}, &BodyRing::at);
}

BodyRing CreatureMesh::RingAt(float place) const {
    // The first ring beyond the place, so that next->at is greater than last.at and the division
    // below is never by zero, even when two rings share a place. With rings at 0, 2 and 6, place 3
    // gives share 0.25 and 1.25 on the spline.
    const auto next = std::ranges::upper_bound(rings, place, {}, &BodyRing::at);
    if (next == rings.begin()) return rings.front();
    if (next == rings.end()) return rings.back();
    const BodyRing& last = next[-1];
    const float share = (place - last.at) / (next->at - last.at);
    const Vector3 form = OnSpline(forms, static_cast<float>(next - rings.begin() - 1) + share);
    // A smooth curve can swing below zero between a wide ring and a narrow one, so the size is cut
    // off there.
    return {place, glm::max(Vector2(form), Vector2(0)), form.z, Blend(last.colour, next->colour, share)};
}

void CreatureMesh::AddSkin() {
    for (int segment = 0; segment <= segments; ++segment) AddSkinCorners(segment);
    const auto count = static_cast<std::uint32_t>(sides);
    // Indices count from the first corner, so the vertices must be empty before. With 8 sides and
    // 24 segments, the last loop starts at 192, the tail's middle is 200 and the head's 201.
    const std::uint32_t end = static_cast<std::uint32_t>(segments) * count, tail = end + count, head = tail + 1;
    vertices.emplace_back().position = {0, rings.front().height, rings.front().at};
    vertices.emplace_back().position = {0, rings.back().height, rings.back().at};
    for (std::uint32_t side = 0; side < count; ++side) {
        const std::uint32_t next = (side + 1) % count;
        for (std::uint32_t ring = 0; ring < end; ring += count) {
            const std::uint32_t far = ring + count;
            indices.insert(indices.end(), {ring + side, far + side, far + next, ring + side, far + next, ring + next});
        }
        indices.insert(indices.end(), {tail, side, next, head, end + next, end + side});
    }
}

void CreatureMesh::AddSkinCorners(int segment) {
    const float share = static_cast<float>(segment) / static_cast<float>(segments);
    const BodyRing ring = RingAt(std::lerp(rings.front().at, rings.back().at, share));
    for (int side = 0; side < sides; ++side) {
        const float angle = static_cast<float>(side) * glm::two_pi<float>() / static_cast<float>(sides);
        // Half, because a ring's size is its full width and height.
        const float radius = 0.5f + roughness * (Speckle(segment, side) - 0.5f);
        const Vector2 corner = Vector2(std::sin(angle), std::cos(angle)) * ring.size * radius;
        vertices.emplace_back().position = {corner.x, corner.y + ring.height, ring.at};
    }
}

std::vector<Shape> CreatureMesh::ShapesOf(const ShapeRow& row) const {
    std::vector<Shape> made;
    for (int index = 0; index < row.count; ++index) {
        // A single shape sits at the row's start, which also avoids dividing by zero; five sit at
        // 0, 0.25, 0.5, 0.75 and 1.
        const float share = row.count > 1 ? static_cast<float>(index) / static_cast<float>(row.count - 1) : 0;
        const Vector2 place = glm::mix(row.from, row.to, share);
        const BodyRing ring = RingAt(place.x);
        made.push_back(OnSkin(row, ring, place.y));
        if (row.isMirrored) made.push_back(OnSkin(row, ring, -place.y));
    }
    return made;
}

// On the left side it is the mirror image of what it is on the right one.
Shape CreatureMesh::OnSkin(const ShapeRow& row, const BodyRing& ring, float angle) const {
    Shape shape = row.shape;
    if (row.isScaled) shape.size *= ring.size.x / std::max(std::ranges::max(forms, {}, &Vector3::x).x, 0.001f);
    if (angle < 0) {
        // A mirror across x keeps turns about x and reverses those about y and z.
        shape.position.x *= -1;
        shape.rotation *= Vector3(1, -1, -1);
    }
    const Vector2 round{std::sin(glm::radians(angle)), std::cos(glm::radians(angle))};
    // The way straight out of an ellipse, not the way from its middle. On a ring 2 wide and 1
    // high, 45 degrees around gives about 27 from upright.
    const float outwards = glm::degrees(std::atan2(round.x * ring.size.y, round.y * ring.size.x));
    const Quaternion rotation = FromEuler({0, 0, -outwards}) * FromEuler(shape.rotation);
    shape.rotation = ToEuler(rotation);
    // Out along its own upper end by less than half its height, so that a shape centred on its
    // place keeps its foot in the skin.
    shape.position += Vector3(round * ring.size * 0.5f, ring.at) + rotation * up * (shape.size.y * 0.4f);
    shape.position.y += ring.height;
    return shape;
}

void CreatureMesh::PaintSkin(std::size_t cornerCount) {
    for (std::size_t face = 0; face < cornerCount; face += 3) {
        // Only the last corner is painted, as it carries the light of a flat face.
        MeshVertex& last = vertices[indices[face + 2]];
        const Vector3 middle =
            (vertices[indices[face]].position + vertices[indices[face + 1]].position + last.position) / 3.0f;
        // Starts where the normal's y is below -1/6 and is full from -0.5 down.
        const float below = std::clamp(-0.5f - last.normal.y * 3, 0.0f, 1.0f);
        const Colour colour = Blend(RingAt(middle.z).colour, belly, below * belly.a);
        const float shade = 0.92f + 0.16f * Speckle(sides, static_cast<int>(face));
        last.colour = Pack({colour.r * shade, colour.g * shade, colour.b * shade, 1});
    }
}

void BodyRing::Describe(TypeBuilder<BodyRing>& type) {
    type.Fields<&BodyRing::at, &BodyRing::size, &BodyRing::height, &BodyRing::colour>();
}

void ShapeRow::Describe(TypeBuilder<ShapeRow>& type) {
    type.Fields<&ShapeRow::shape, &ShapeRow::from, &ShapeRow::to, &ShapeRow::count, &ShapeRow::isMirrored,
                &ShapeRow::isScaled>();
}

// Leaves out forms, which OnRead makes anew from the rings.
void CreatureMesh::Describe(TypeBuilder<CreatureMesh>& type) {
    type.Base<DataAsset>();
    type.Fields<&CreatureMesh::rings, &CreatureMesh::sides, &CreatureMesh::segments, &CreatureMesh::roughness,
                &CreatureMesh::belly, &CreatureMesh::rows, &CreatureMesh::shapes>();
}

} // namespace engine
