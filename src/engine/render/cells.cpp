/*
 * Marks rectangles in a grid of 32 by 40 cells, each row being the bits of one integer, and turns
 * the marks back into rectangles. Mark and Touches share VisitRows, which gives them a mask of
 * columns for each row that a rectangle reaches. Areas collects runs of cells row by row, from
 * below, and lets Join stack equal runs into taller rectangles.
 */
#include "engine/render/cells.h"

#include <algorithm>
#include <bit>
#include <numeric>

namespace engine {
namespace {

int StepAt(float place, int steps) {
    // With 32 steps, 0 gives 16, while 1 would give 32 and is held at 31, the last.
    return std::clamp(static_cast<int>((place + 1) / 2 * static_cast<float>(steps)), 0, steps - 1);
}

} // namespace

template <class Visit>
void Cells::VisitRows(const Vector2& low, const Vector2& high, Visit visit) {
    // Without this, StepAt would move a rectangle outside the picture into the cells at its
    // border.
    if (high.y < -1 || low.y > 1 || high.x < -1 || low.x > 1) return;
    const int first = StepAt(low.x, columnCount), last = StepAt(high.x, columnCount);
    // Columns 4 to 6 give three ones, moved up by 4: 0x70.
    const std::uint32_t columns = ~0u >> (columnCount - 1 - (last - first)) << first;
    for (int row = StepAt(low.y, rowCount); row <= StepAt(high.y, rowCount); ++row) visit(row, columns);
}

void Cells::Mark(const Vector2& low, const Vector2& high) {
    VisitRows(low, high, [this](int row, std::uint32_t columns) { rows[row] |= columns; });
}

bool Cells::Touches(const Vector2& low, const Vector2& high) const {
    std::uint32_t marked = 0;
    VisitRows(low, high, [&](int row, std::uint32_t columns) { marked |= rows[row] & columns; });
    return marked != 0;
}

std::vector<Vector4> Cells::Areas(bool areMarked) const {
    std::vector<Vector4> areas;
    for (int row = 0; row < rowCount; ++row) {
        const std::uint32_t wanted = areMarked ? rows[row] : ~rows[row];
        // The cell at next is known to be unwanted, so the search goes on behind it. For the bits
        // 0110, the run found goes from 1 to 3, its end not included.
        for (int first = 0, next; first < columnCount; first = next + 1) {
            next = first + std::countr_one(wanted >> first);
            if (next == first) continue;
            Join(areas, Vector4(first, row, next, row + 1));
        }
    }
    // Only now, because Join compares edges for equality, which is exact while they are whole
    // numbers.
    for (Vector4& area : areas) area /= Vector4(columnCount, rowCount, columnCount, rowCount);
    return areas;
}

void Cells::Add(const Cells& others) {
    for (int row = 0; row < rowCount; ++row) rows[row] |= others.rows[row];
}

void Cells::Remove(const Cells& others) {
    for (int row = 0; row < rowCount; ++row) rows[row] &= ~others.rows[row];
}

int Cells::Count() const {
    return std::accumulate(rows.begin(), rows.end(), 0,
                           [](int count, std::uint32_t row) { return count + std::popcount(row); });
}

void Join(std::vector<Vector4>& parts, const Vector4& added) {
    for (Vector4& part : parts) {
        // The part must end where the added one begins, with the same left and right edges: (1, 0,
        // 3, 1) and (1, 1, 3, 2) become (1, 0, 3, 2).
        if (part.w != added.y || part.x != added.x || part.z != added.z) continue;
        part.w = added.w;
        return;
    }
    parts.push_back(added);
}

} // namespace engine
