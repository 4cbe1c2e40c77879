#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/physics/bullet.h"

namespace engine {

std::unique_ptr<btCollisionShape> MakeHull(std::span<const Vector3> corners);

// Triangles that are sorted by their places, which takes long. Shapes of them are made at once.
class Surface;
// Three indices a triangle.
std::shared_ptr<Surface> MakeSurface(std::span<const Vector3> corners, std::span<const std::uint32_t> indices);
std::unique_ptr<btCollisionShape> ShapeOf(std::shared_ptr<Surface> surface);

// A shape and where it is.
struct PlacedShape {
    const btCollisionShape& shape;
    btTransform pose;
};

// Adds three corners a triangle.
void AddTriangles(const PlacedShape& placed, std::vector<Vector3>& corners);

bool Overlap(const PlacedShape& a, const PlacedShape& b);
// The point itself when it lies inside.
btVector3 ClosestPoint(const PlacedShape& placed, const btVector3& point);

} // namespace engine
