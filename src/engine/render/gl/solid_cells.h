#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/math/bounds.h"

namespace engine {

struct View;

// Where solid things stand in a view's picture above the water, on a grid across it.
class SolidCells {
public:
    explicit SolidCells(const View& view);

    // The parts of the picture with such things, or those without, each as its lower left and its upper right corner in
    // shares of the picture.
    std::vector<Vector4> Areas(bool areSolid) const;

private:
    static constexpr int columnCount = 32, rowCount = 16;

    void Add(const Bounds& box, const View& view);
    void Mark(const Vector2& low, const Vector2& high);

    float lowestWater;
    std::array<std::uint32_t, rowCount> rows{}; // from below, one bit for each cell
};

} // namespace engine
