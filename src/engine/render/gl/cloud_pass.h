#pragma once

#include "engine/math/vectors.h"

namespace engine {

class Target;

// Draws single clouds over the sky, as somebody there sees them.
void DrawCloudField(const Target& picture, const Vector3& eye);

} // namespace engine
