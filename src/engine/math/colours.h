#pragma once

#include <cstdint>

#include "engine/math/vectors.h"

namespace engine {

constexpr Colour black{0, 0, 0, 1}, white{1, 1, 1, 1};

// Opacity in the highest byte, then blue, green, red: channels are clamped and rounded half to even.
std::uint32_t Pack(const Colour& colour);
Colour Unpack(std::uint32_t colour);
// From a to b, channel by channel. The fraction is not clamped.
Colour Blend(const Colour& a, const Colour& b, float fraction);

} // namespace engine
