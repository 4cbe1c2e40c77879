#pragma once

#include "engine/math/vectors.h"
#include "engine/objects/scene_object.h"

namespace driving {

// Where a player would point to use an object of a canvas: the middle of what it shows, in screen pixels. Throws
// std::runtime_error when there is nothing to see.
engine::Vector2 MiddleOf(const engine::SceneObject& object);

// Throws std::runtime_error with what is in the way when a click at this point would not reach the object.
void CheckReach(const engine::SceneObject& object, const engine::Vector2& point);

bool CanBeClicked(const engine::SceneObject& object);

// What a boat has to turn until it heads for a place: degrees, to the right above 0.
float TurnTowards(const engine::Transform& boat, const engine::Vector3& place);

} // namespace driving
