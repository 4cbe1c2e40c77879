#pragma once

#include "engine/math/vectors.h"

namespace engine {

class Target;
struct View;

// Draws the underside of one heavy cover, as far as it has come in.
void DrawCloudCeiling(const Target& picture, const View& view);

// Draws single clouds over the sky, as somebody there sees them.
void DrawCloudField(const Target& picture, const Vector3& eye);

} // namespace engine
