#pragma once

#include "engine/canvas/layout_group.h"

namespace engine {

// Arranges rectangles in cells of one size, row by row from the upper left.
class GridLayout final : public LayoutGroup {
public:
    const Vector2& CellSize() const { return cellSize; }
    void SetCellSize(const Vector2& size);
    void SetColumns(int count); // 0: as many as fit

    static void Describe(TypeBuilder<GridLayout>& type);

private:
    int ColumnCount() const;
    float LengthOf(int cells, Axis axis) const;
    LayoutWish Measure(Axis axis) override;
    void Arrange(Axis axis) override;

    Vector2 cellSize{100, 100};
    int columns = 0;
};

} // namespace engine
