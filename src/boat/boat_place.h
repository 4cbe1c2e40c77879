#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"

namespace engine {
class Component;
class Transform;
} // namespace engine

// Where the boat is, for all that happens around it.
namespace murkwell {

Transform& BoatTransform();
float DistanceToBoat(const Component& thing);
// So far to the right of the boat and ahead of it, at the height of the sea.
Vector3 PlaceBesideBoat(const Vector3& offset);

} // namespace murkwell
