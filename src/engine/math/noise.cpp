/*
 * Computes two kinds of repeatable noise by hashing coordinates, without any stored state. Noise
 * blends the slopes at the four corners of a grid cell; Speckle hashes whole numbers directly, so
 * neighbours have no relation.
 */
#include "engine/math/noise.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>

namespace engine {
namespace {

// How far the slope that belongs to a corner of the grid has risen at a distance from it.
float Rise(std::int64_t cornerX, std::int64_t cornerY, float awayX, float awayY) {
    auto mixed = static_cast<std::uint64_t>(cornerX) * 0x9E3779B97F4A7C15 + static_cast<std::uint64_t>(cornerY);
    mixed = (mixed ^ mixed >> 32) * 0xD6E8FEB86659FD93;
    // The upper 24 bits fit a float exactly and are scaled to an angle from 0 to just under a full
    // turn.
    const float angle = static_cast<float>(mixed >> 40) * (2 * std::numbers::pi_v<float> / (1 << 24));
    return std::cos(angle) * awayX + std::sin(angle) * awayY;
}

// Goes from 0 to 1 and is level at both ends, so that neighbouring cells join without a crease.
float Smooth(float t) { return t * t * t * (t * (t * 6 - 15) + 10); }

} // namespace

float Noise(float x, float y) {
    // Rounding down keeps distances from 0 to 1 for negative positions too: -0.25 lies 0.75 into
    // cell -1.
    const float floorX = std::floor(x), floorY = std::floor(y);
    const auto cornerX = static_cast<std::int64_t>(floorX), cornerY = static_cast<std::int64_t>(floorY);
    const float awayX = x - floorX, awayY = y - floorY;
    const float lower =
        std::lerp(Rise(cornerX, cornerY, awayX, awayY), Rise(cornerX + 1, cornerY, awayX - 1, awayY), Smooth(awayX));
    const float upper = std::lerp(Rise(cornerX, cornerY + 1, awayX, awayY - 1),
                                  Rise(cornerX + 1, cornerY + 1, awayX - 1, awayY - 1), Smooth(awayX));
    constexpr float highest = std::numbers::sqrt2_v<float> / 2;
    // Maps -highest to 0 and highest to 1. On a corner of the grid the result is 0.5, as nothing
    // has risen there.
    return std::clamp(std::lerp(lower, upper, Smooth(awayY)) / highest / 2 + 0.5f, 0.0f, 1.0f);
}

float Speckle(int seed, int x, int y) {
    auto bits = static_cast<std::uint32_t>(seed) * 0x9e3779b9u + static_cast<std::uint32_t>(x) * 0x85ebca6bu +
                static_cast<std::uint32_t>(y) * 0xc2b2ae35u;
    bits = (bits ^ bits >> 15) * 0x2c1b3c6du;
    bits = (bits ^ bits >> 12) * 0x297a2d39u;
    return static_cast<float>((bits ^ bits >> 15) & 0xffffff) / 0xffffff;
}

} // namespace engine
