#pragma once

namespace engine {

struct FrameBlock;

// Draws the sky without its clouds wherever nothing is yet.
void DrawClearSky(const FrameBlock& block);

} // namespace engine
