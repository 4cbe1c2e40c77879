/*
 * Converts colours between four floats and one 32-bit number with a byte per channel, and mixes
 * them.
 */
#include "engine/math/colours.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

std::uint32_t Byte(float channel) {
    // Clamping comes first, as a channel above 255 would spill into its neighbour when shifted.
    // 0.5 gives 127.5 and so 128, the even one.
    return static_cast<std::uint32_t>(std::nearbyint(std::clamp(channel, 0.0f, 1.0f) * 255));
}

} // namespace

std::uint32_t Pack(const Colour& colour) {
    return Byte(colour.r) | Byte(colour.g) << 8 | Byte(colour.b) << 16 | Byte(colour.a) << 24;
}

Colour Unpack(std::uint32_t colour) {
    const auto channel = [&](int shift) { return static_cast<float>(colour >> shift & 0xff) / 255; };
    return {channel(0), channel(8), channel(16), channel(24)};
}

Colour Blend(const Colour& a, const Colour& b, float fraction) {
    const auto mix = [fraction](float from, float to) { return from + (to - from) * fraction; };
    return {mix(a.r, b.r), mix(a.g, b.g), mix(a.b, b.b), mix(a.a, b.a)};
}

} // namespace engine
