#pragma once

#include <GLES3/gl3.h>

#include <vector>

#include "engine/math/vectors.h"
#include "engine/render/gl/cover.h"
#include "engine/render/material.h"

namespace engine {

class Target;
struct View;
struct VolumeEffect;

// Hands a camera's picture to where it is shown, with smooth edges and what volumes do to it. The view may be gone by
// then.
class PictureFinish {
public:
    PictureFinish() = default; // for a picture that has it
    explicit PictureFinish(const View& view);
    PictureFinish(const std::vector<VolumeEffect>& effects, bool smoothsEdges); // a sample

    // Nothing needs to be finished where something else covers it.
    void Show(const Target& picture, GLuint surface, const IntVector2& size, const Cover& cover = {});

private:
    void SmoothEdges(const Cover& cover);

    ShaderValues values;
    float edgeSteps = 0;
    std::vector<Vector4> solidAreas; // of the picture, where edges are smoothed
    std::vector<Vector4> otherAreas;
    bool hasEffects = false;
};

} // namespace engine
