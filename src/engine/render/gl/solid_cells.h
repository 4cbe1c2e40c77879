#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/math/bounds.h"

namespace engine {

struct View;

// Where solid things show in a view's picture, on a grid across it.
class SolidCells {
public:
    enum Shown { ABOVE_WATER, MIRRORED };

    SolidCells(const View& view, Shown shown);

    // The parts of the picture with such things, or those without, each as its lower left and its upper right corner in
    // shares of the picture.
    std::vector<Vector4> Areas(bool areSolid) const;

private:
    static constexpr int columnCount = 32, rowCount = 16;

    void Add(const Vector3& lowest, const Vector3& highest, const View& view);
    void Mark(const Vector2& low, const Vector2& high);

    float margin; // in a picture that runs from -1 to 1
    std::array<std::uint32_t, rowCount> rows{}; // from below, one bit for each cell
};

} // namespace engine
