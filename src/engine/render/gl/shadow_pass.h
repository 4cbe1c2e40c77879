#pragma once

#include <glm/mat4x4.hpp>

#include "engine/math/vectors.h"

namespace engine {

struct View;

// Draws what stands between the sun and what a camera sees, binds the result for all shaders, and returns how places
// in the world lie in it.
glm::mat4 DrawShadows(View& view, const Vector3& sunwards);

} // namespace engine
