#include "engine/render/gl/solid_cells.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/render/gl/drawn_parts.h"
#include "engine/render/outline.h"
#include "engine/render/sea.h"

namespace engine {
namespace {

// A box between two corners in the world, and a margin around it in the picture.
void MarkBox(Cells& cells, const Vector3& from, const Vector3& to, const View& view, float margin) {
    const Vector3 size = to - from;
    const Vector4 start = view.worldToClip * Vector4(from, 1);
    const Vector4 sides[] = {view.worldToClip[0] * size.x, view.worldToClip[1] * size.y, view.worldToClip[2] * size.z};
    Vector2 low(2), high(-2);
    bool isAhead = false;
    for (int at = 0; at < 8; ++at) {
        Vector4 clip = start;
        for (int side = 0; side < 3; ++side) clip += at >> side & 1 ? sides[side] : Vector4(0);
        const Vector2 place = Vector2(clip) / std::max(clip.w, 0.01f); // behind the camera: far to that side
        low = glm::min(low, place);
        high = glm::max(high, place);
        isAhead |= clip.w > 0;
    }
    if (isAhead) cells.Mark(low - margin, high + margin);
}

Cells CellsOfSolids(const View& view, const Vector3& scale, float margin) {
    const float lowestWater = -Sea::HighestWave();
    Cells cells;
    const auto mark = [&](const Bounds& box) {
        const Vector3 low(box.Low().x, std::max(box.Low().y, lowestWater), box.Low().z);
        if (box.High().y >= low.y) MarkBox(cells, low * scale, box.High() * scale, view, margin);
    };
    for (Renderer* renderer : view.seen) {
        if (IsSolid(*renderer)) AddOutline(*renderer, view, mark);
    }
    return cells;
}

} // namespace

// Edges also show beside what they belong to.
Cells SolidCells(const View& view) { return CellsOfSolids(view, {1, 1, 1}, 0.008f); }

// Waves draw images aside.
Cells MirroredCells(const View& view) { return CellsOfSolids(view, {1, -1, 1}, 0.03f); }

} // namespace engine
