#pragma once

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/math/vectors.h"

// Small sums of movement, with a value or a vector.
namespace engine {

// By the fraction of what is left, clamped to 0 to 1. With the frame's time as the fraction, it slows down on its way.
template <class T>
T Approach(const T& current, const T& target, float fraction) {
    return current + (target - current) * std::clamp(fraction, 0.0f, 1.0f);
}

// By at most a distance, and never past the target.
inline float MoveTowards(float current, float target, float most) {
    return std::abs(target - current) <= most ? target : current + std::copysign(most, target - current);
}
template <class Vector>
Vector MoveTowards(const Vector& current, const Vector& target, float most) {
    const float distance = glm::distance(current, target);
    return distance <= most || distance == 0 ? target : current + (target - current) * (most / distance);
}

// Where the value lies between two others, clamped to 0 to 1. 0 when they are equal.
inline float FractionOf(float value, float from, float to) {
    return from == to ? 0 : std::clamp((value - from) / (to - from), 0.0f, 1.0f);
}

// Of length 1, or zero for a vector that is nearly zero.
template <class Vector>
Vector Normalized(const Vector& vector) {
    const float length = glm::length(vector);
    return length > 1e-5f ? vector / length : Vector(0);
}

inline int RoundHalfToEven(float value) { return static_cast<int>(std::nearbyint(value)); }

} // namespace engine
