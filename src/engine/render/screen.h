#pragma once

#include "engine/math/vectors.h"

namespace engine {

// The window's drawing area in pixels. Headless runs have 1280 × 720.
class Screen {
public:
    static inline int width = 1280;
    static inline int height = 720;
    // The part that nothing covers: left, bottom, right, top.
    static Vector4 SafeArea() { return {0, 0, width, height}; }
};

} // namespace engine
