#pragma once

#include "core/prelude.h"

namespace murkwell {

struct MathUtil {
    // Most likely half way between the bounds, and never outside.
    static float GetRandomGaussian(float minValue, float maxValue);
    // To a multiple of the factor, halves away from zero.
    static int RoundToStep(int value, int factor);
    // From 0 up to m, also for negative x. 0 when m is 0.
    static int NegativeMod(int x, int m);
    static bool IsBetween(float testValue, float bound1, float bound2); // both included, in either order
    // Turns angles above 180 into their negative counterparts.
    static float TransformAngleToNegative180Positive180(float degrees);
};

} // namespace murkwell
