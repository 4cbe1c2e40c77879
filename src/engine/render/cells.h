#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/math/vectors.h"

namespace engine {

// A grid across a picture, some of whose cells are marked.
class Cells {
public:
    static constexpr int columnCount = 32, rowCount = 40;

    // All that a rectangle touches. Places in the picture run from -1 to 1.
    void Mark(const Vector2& low, const Vector2& high);
    bool Touches(const Vector2& low, const Vector2& high) const;
    // The parts of the picture that are marked, or the others, each as its lower left and its upper right corner in
    // shares of the picture.
    std::vector<Vector4> Areas(bool areMarked = true) const;

    void Add(const Cells& others);
    void Remove(const Cells& others);
    int Count() const;

private:
    template <class Visit>
    static void VisitRows(const Vector2& low, const Vector2& high, Visit visit);

    std::array<std::uint32_t, rowCount> rows{}; // from below, one bit for each cell
};

// Adds a part of a picture to others: to the one right below it, if that is as wide.
void Join(std::vector<Vector4>& parts, const Vector4& added);

} // namespace engine
