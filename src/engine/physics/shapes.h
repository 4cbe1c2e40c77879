#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/physics/bullet.h"

namespace engine {

std::unique_ptr<btCollisionShape> MakeHull(std::span<const Vector3> corners);
// Three indices a triangle.
std::unique_ptr<btCollisionShape> MakeSurface(std::span<const Vector3> corners, std::span<const std::uint32_t> indices);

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
