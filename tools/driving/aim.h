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

} // namespace driving
