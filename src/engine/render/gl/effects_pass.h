#pragma once

#include <GLES3/gl3.h>

#include "engine/math/vectors.h"

namespace engine {

class Target;
struct View;

// Hands the finished picture to where it is shown, with smooth edges and what volumes do to it.
void FinishPicture(const View& view, const Target& picture, GLuint surface, const IntVector2& size);

// Does the same with each mix of effects that content knows, so that the device translates them now.
void WarmUpEffects(const View& view, const Target& picture, const IntVector2& size);

} // namespace engine
