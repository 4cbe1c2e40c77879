#pragma once

#include <cstdint>

namespace engine {

// Counts the drawing contexts: what was made in an earlier one is gone.
std::uint32_t DrawingSession();
void EndDrawingSession();

// Where the processor draws, the driver waits for all that is under way when a texture is to be looked up that it may
// not have drawn yet. It does so at once when this is called: early enough, it has little to wait for.
void SettleTextures();

} // namespace engine
