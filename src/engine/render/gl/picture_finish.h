#pragma once

#include <GLES3/gl3.h>

#include <optional>

#include "engine/math/vectors.h"
#include "engine/render/gl/solid_bands.h"
#include "engine/render/material.h"

namespace engine {

class Target;
struct View;

// Hands a camera's picture to where it is shown, with smooth edges and what volumes do to it. The view may be gone by
// then.
class PictureFinish {
public:
    explicit PictureFinish(const View& view);

    void Show(const Target& picture, GLuint surface, const IntVector2& size);

    // With each mix of effects that content knows, so that the device translates them now.
    void WarmUp(const Target& picture, const IntVector2& size) const;

private:
    void SmoothEdges(const IntVector2& size);

    ShaderValues values;
    float edgeSteps = 0;
    std::optional<SolidBands> solidBands; // where edges are smoothed
    bool hasEffects;
};

} // namespace engine
