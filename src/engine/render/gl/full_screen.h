#pragma once

#include <string>

namespace engine {

class ShaderValues;

// Runs a shader for each pixel of the bound surface.
void FillTarget(const std::string& shader, const ShaderValues* values);

} // namespace engine
