#pragma once

#include <cstdint>

#include "engine/math/vectors.h"

namespace engine {

// Opacity in the highest byte, then blue, green, red: channels are clamped and rounded half to even.
std::uint32_t Pack(const Colour& colour);
Colour Unpack(std::uint32_t colour);

} // namespace engine
