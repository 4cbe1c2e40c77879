#include "engine/render/gl/solid_cells.h"

#include <algorithm>
#include <bit>
#include <glm/common.hpp>

#include "engine/render/gl/drawn_parts.h"
#include "engine/render/outline.h"
#include "engine/render/sea.h"

namespace engine {
namespace {

// Places in a picture run from -1 to 1.
int StepAt(float place, int steps) {
    return std::clamp(static_cast<int>((place + 1) / 2 * static_cast<float>(steps)), 0, steps - 1);
}

} // namespace

// Edges also show beside what they belong to, and waves draw images aside.
SolidCells::SolidCells(const View& view, Shown shown) : margin(shown == MIRRORED ? 0.03f : 0.008f) {
    const float lowestWater = -Sea::HighestWave();
    const auto add = [&](const Bounds& box) {
        const Vector3 low(box.Low().x, std::max(box.Low().y, lowestWater), box.Low().z), high = box.High();
        if (high.y < low.y) return;
        shown == MIRRORED ? Add({low.x, -high.y, low.z}, {high.x, -low.y, high.z}, view) : Add(low, high, view);
    };
    for (Renderer* renderer : view.seen) {
        if (IsSolid(*renderer)) AddOutline(*renderer, view, add);
    }
}

std::vector<Vector4> SolidCells::Areas(bool areSolid) const {
    std::vector<Vector4> areas;
    for (int row = 0; row < rowCount; ++row) {
        const std::uint32_t wanted = areSolid ? rows[row] : ~rows[row];
        for (int first = 0, next; first < columnCount; first = next + 1) {
            next = first + std::countr_one(wanted >> first);
            if (next == first) continue;
            const Vector4 corners(first, row, next, row + 1);
            areas.push_back(corners / Vector4(columnCount, rowCount, columnCount, rowCount));
        }
    }
    return areas;
}

void SolidCells::Add(const Vector3& lowest, const Vector3& highest, const View& view) {
    const Vector3 size = highest - lowest;
    const Vector4 start = view.worldToClip * Vector4(lowest, 1);
    const Vector4 sides[] = {view.worldToClip[0] * size.x, view.worldToClip[1] * size.y, view.worldToClip[2] * size.z};
    Vector2 low(1), high(-1);
    bool isAhead = false;
    for (int at = 0; at < 8; ++at) {
        Vector4 clip = start;
        for (int side = 0; side < 3; ++side) clip += at >> side & 1 ? sides[side] : Vector4(0);
        const Vector2 place = Vector2(clip) / std::max(clip.w, 0.01f); // behind the camera: far to that side
        low = glm::min(low, place);
        high = glm::max(high, place);
        isAhead |= clip.w > 0;
    }
    if (isAhead) Mark(low, high);
}

void SolidCells::Mark(const Vector2& low, const Vector2& high) {
    if (high.y < -1 || low.y > 1 || high.x < -1 || low.x > 1) return;
    const int first = StepAt(low.x - margin, columnCount), last = StepAt(high.x + margin, columnCount);
    const std::uint32_t marked = ~0u >> (columnCount - 1 - (last - first)) << first;
    for (int row = StepAt(low.y - margin, rowCount); row <= StepAt(high.y + margin, rowCount); ++row) {
        rows[row] |= marked;
    }
}

} // namespace engine
