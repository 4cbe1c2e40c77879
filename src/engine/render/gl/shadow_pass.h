#pragma once

#include <cstdint>
#include <span>

#include "engine/render/gl/drawn_parts.h"

namespace engine {

struct FrameBlock;
struct View;

// Looks for what stands between the sun and what a camera sees, and tells the block where in the picture of it places
// in the world lie.
void FindShadows(View& view, FrameBlock& block);
// What of it moves, and another number whenever something else does.
std::span<const DrawnPart> MovingCasters();
std::uint32_t StillShadowsVersion();
// Draws that picture, and binds it for all shaders.
void DrawShadows();

} // namespace engine
