#pragma once

#include <GLES3/gl3.h>

#include <vector>

#include "engine/math/vectors.h"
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
    void SmoothEdges();

    ShaderValues values;
    float edgeSteps = 0;
    std::vector<Vector4> solidAreas; // of the picture, where edges are smoothed
    std::vector<Vector4> otherAreas;
    bool hasEffects;
};

} // namespace engine
