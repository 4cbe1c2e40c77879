#pragma once

#include <cstdint>

namespace engine {

// Counts the drawing contexts: what was made in an earlier one is gone.
std::uint32_t DrawingSession();
void EndDrawingSession();

} // namespace engine
