/*
 * Turns the list of children into rows and columns: the column count is either set or worked out
 * from the width, and both the wish and the places follow from it. Layouts arranges the widths
 * before it measures the heights, so the number of rows is counted with the width already in
 * place. Children fill the cells in their order in the list.
 */
#include "engine/canvas/grid_layout.h"

#include <algorithm>
#include <cmath>

#include "engine/reflection/type_builder.h"

namespace engine {

void GridLayout::SetCellSize(const Vector2& size) {
    cellSize = size;
    MarkChanged();
}

void GridLayout::SetColumns(int count) {
    columns = count;
    MarkChanged();
}

int GridLayout::ColumnCount() const {
    if (columns > 0) return columns;
    const float room = Rectangle().Width() - PaddingAlong(Axis::X) + Spacing().x;
    const float step = cellSize.x + Spacing().x;
    // The last cell has no spacing after it, so room has one spacing added: a width of 320 with
    // cells of 100 and spacing of 10 gives 330 / 110 = 3 columns. The 0.001 keeps a rounding error
    // from losing a column that just fits. The result is at least 1, as others divide by it.
    return step > 0 ? std::max(static_cast<int>(std::floor(room / step + 0.001f)), 1) : 1;
}

float GridLayout::LengthOf(int cells, Axis axis) const {
    const float cell = axis == Axis::X ? cellSize.x : cellSize.y;
    return cells * cell + std::max(cells - 1, 0) * SpacingAlong(axis);
}

LayoutWish GridLayout::Measure(Axis axis) {
    const int count = static_cast<int>(children.size());
    if (axis == Axis::X) {
        const float most = LengthOf(columns > 0 ? std::min(columns, count) : count, axis) + PaddingAlong(axis);
        // With free columns the least is a single cell and the preferred width is one row of all
        // children.
        return {columns > 0 ? most : LengthOf(1, axis) + PaddingAlong(axis), most, 0};
    }
    // Rounds up, so 7 children in 3 columns need (7 + 2) / 3 = 3 rows.
    const float height = LengthOf((count + ColumnCount() - 1) / ColumnCount(), axis) + PaddingAlong(axis);
    return {height, height, 0};
}

void GridLayout::Arrange(Axis axis) {
    const int count = static_cast<int>(children.size());
    const int inRow = ColumnCount();
    const int cells = axis == Axis::X ? std::min(inRow, count) : (count + inRow - 1) / inRow;
    const float room = LengthAlong(Rectangle(), axis) - PaddingAlong(axis);
    // Alignment moves the block of cells as a whole; a last row that isn't full starts at the same
    // left edge as the others.
    const float first = PaddingBefore(axis) + (room - LengthOf(cells, axis)) * RoomBefore(axis);
    const float cell = axis == Axis::X ? cellSize.x : cellSize.y;
    for (int at = 0; at < count; ++at) {
        const int place = axis == Axis::X ? at % inRow : at / inRow;
        Put(*children[at], axis, first + place * (cell + SpacingAlong(axis)), cell);
    }
}

void GridLayout::Describe(TypeBuilder<GridLayout>& type) {
    type.Base<LayoutGroup>();
    type.Fields<&GridLayout::cellSize, &GridLayout::columns>();
}

} // namespace engine
