#pragma once

#include <span>
#include <string>

#include "engine/math/vectors.h"

namespace engine {

class ShaderValues;

// Runs a shader for each pixel of the bound surface.
void FillTarget(const std::string& shader, const ShaderValues* values);

// The same for parts of the surface: each as its lower left and its upper right corner, in shares of it. The shader
// takes them from corners.glsl.
void FillAreas(const std::string& shader, const ShaderValues* values, std::span<const Vector4> areas);

} // namespace engine
