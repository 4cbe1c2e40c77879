#pragma once

namespace engine {

struct FrameBlock;
struct View;

// Looks for what stands between the sun and what a camera sees, and tells the block where in the picture of it places
// in the world lie.
void FindShadows(View& view, FrameBlock& block);
// Draws that picture, and binds it for all shaders.
void DrawShadows();

} // namespace engine
