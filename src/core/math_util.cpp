/*
 * Number helpers for chance, rounding, wrapping and angles. They keep no state of their own; only
 * the random one draws on the engine's generator.
 */
#include "core/math_util.h"

#include <algorithm>
#include <cmath>

#include "engine/math/random.h"

namespace murkwell {
namespace {

// A normal deviate around 0, by the polar method.
float StandardDeviate() {
    for (;;) {
        const float u = 2 * Random::Value() - 1;
        const float v = 2 * Random::Value() - 1;
        const float s = u * u + v * v;
        // Points outside the unit circle are drawn again, and so is 0, where the logarithm and the
        // division would break down.
        if (s > 0 && s < 1) return u * std::sqrt(-2 * std::log(s) / s);
    }
}

} // namespace

float MathUtil::GetRandomGaussian(float minValue, float maxValue) {
    const float mean = (minValue + maxValue) / 2;
    // The bounds lie three deviations from the mean: 0 and 6 give mean 3 and sigma 1. The clamp
    // catches the rare rest and needs minValue <= maxValue.
    const float sigma = (maxValue - mean) / 3;
    return std::clamp(mean + sigma * StandardDeviate(), minValue, maxValue);
}

int MathUtil::RoundToStep(int value, int factor) {
    if (factor == 0) return value;
    // For example 7 in steps of 5 is 1.4, rounds to 1 and gives 5.
    return static_cast<int>(std::round(static_cast<double>(value) / factor)) * factor;
}

// The remainder takes the sign of x, so m is added and the remainder taken again: -1 with 5 gives
// -1, 4, 4, while 7 gives 2, 7, 2.
int MathUtil::NegativeMod(int x, int m) { return m == 0 ? 0 : (x % m + m) % m; }

bool MathUtil::IsBetween(float testValue, float bound1, float bound2) {
    return std::min(bound1, bound2) <= testValue && testValue <= std::max(bound1, bound2);
}

float MathUtil::TransformAngleToNegative180Positive180(float degrees) {
    // Takes off a single turn, so 270 becomes -90; 180 itself and anything below it pass
    // unchanged.
    return degrees > 180 ? degrees - 360 : degrees;
}

} // namespace murkwell
