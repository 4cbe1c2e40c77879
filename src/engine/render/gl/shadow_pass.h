#pragma once

#include <glm/mat4x4.hpp>

namespace engine {

struct FrameBlock;
struct View;

// Looks for what stands between the sun and what a camera sees, and returns how places in the world lie in the picture
// of it.
glm::mat4 FindShadows(View& view, const FrameBlock& block);
// Draws that picture, and binds it for all shaders.
void DrawShadows();

} // namespace engine
