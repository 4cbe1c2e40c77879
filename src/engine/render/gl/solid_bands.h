#pragma once

#include <array>
#include <vector>

#include "engine/math/bounds.h"

namespace engine {

struct View;

// A part of a picture, in pixels.
struct PixelArea {
    IntVector2 corner;
    IntVector2 size;
};

// Where solid things stand in a view's picture above the water, in bands across it.
class SolidBands {
public:
    explicit SolidBands(const View& view);

    // One for each band that holds something, in a picture of that size.
    std::vector<PixelArea> Areas(const IntVector2& size) const;

private:
    // From -1 at the picture's left edge to 1 at its right one.
    struct Span {
        float left = 1, right = -1;
    };

    static constexpr int count = 16;

    void Add(const Bounds& box, const View& view);

    float lowestWater;
    std::array<Span, count> bands; // from below
};

} // namespace engine
