#include "engine/render/gl/solid_cells.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/render/gl/drawn_parts.h"
#include "engine/render/outline.h"
#include "engine/render/sea.h"
#include "engine/render/shared_numbers.h"

namespace engine {
namespace {

constexpr float besideThings = 0.008f; // as edges show there, too
constexpr float besideImages = 0.03f;  // as waves draw them aside

// A rectangle in the picture around places in the world.
struct Surrounding {
    Vector2 low{2, 2}, high{-2, -2};
    bool isAhead = false;

    void Add(const Vector4& clip) {
        const Vector2 place = Vector2(clip) / std::max(clip.w, 0.01f); // behind the camera: far to that side
        low = glm::min(low, place);
        high = glm::max(high, place);
        isAhead |= clip.w > 0;
    }
};

// Around a box between two corners.
Surrounding Surround(const Vector3& from, const Vector3& to, const View& view) {
    const Vector3 size = to - from;
    const Vector4 start = view.worldToClip * Vector4(from, 1);
    const Vector4 sides[] = {view.worldToClip[0] * size.x, view.worldToClip[1] * size.y, view.worldToClip[2] * size.z};
    Surrounding frame;
    for (int at = 0; at < 8; ++at) {
        Vector4 clip = start;
        for (int side = 0; side < 3; ++side) clip += at >> side & 1 ? sides[side] : Vector4(0);
        frame.Add(clip);
    }
    return frame;
}

void Mark(Cells& cells, const Surrounding& frame, float margin) {
    if (frame.isAhead) cells.Mark(frame.low - margin, frame.high + margin);
}

void MarkThing(Cells& cells, const Bounds& box, const View& view) {
    const Vector3 low(box.Low().x, std::max(box.Low().y, -Sea::HighestWave()), box.Low().z);
    if (box.High().y >= low.y) Mark(cells, Surround(low, box.High(), view), besideThings);
}

template <class MarkBox>
Cells CellsOfSolids(const View& view, MarkBox markBox) {
    Cells cells;
    const auto mark = [&](const Bounds& box) { markBox(cells, box, view); };
    for (Renderer* renderer : view.seen) {
        if (IsSolid(*renderer)) AddOutline(*renderer, view, mark);
    }
    return cells;
}

} // namespace

Cells SolidCells(const View& view) { return CellsOfSolids(view, &MarkThing); }

Cells MirroredCells(const View& view) { return CellsOfSolids(view, &MarkImage); }

// What is higher than a look from the water reaches has none.
void MarkImage(Cells& cells, const Bounds& bounds, const View& view) {
    const Vector3 low(bounds.Low().x, std::max(bounds.Low().y, -Sea::HighestWave()), bounds.Low().z);
    const Vector3 high(bounds.High().x, std::min(bounds.High().y, farthestImage * view.position.y), bounds.High().z);
    constexpr Vector3 mirrored{1, -1, 1};
    if (high.y >= low.y) Mark(cells, Surround(low * mirrored, high * mirrored, view), besideImages);
}

void MarkShadow(Cells& cells, const Bounds& caster, const Vector3& sunwards, const View& view) {
    constexpr float deepest = -2; // that shows through water
    Surrounding frame;
    for (const Vector3& corner : CornersOf(caster)) {
        const float way = std::max(corner.y - deepest, 0.0f) / std::max(sunwards.y, 0.05f);
        frame.Add(view.worldToClip * Vector4(corner, 1));
        frame.Add(view.worldToClip * Vector4(corner - sunwards * way, 1));
    }
    Mark(cells, frame, besideThings);
}

bool ShowsIn(const Cells& cells, const Bounds& bounds, const View& view) {
    const Surrounding frame = Surround(bounds.Low(), bounds.High(), view);
    return frame.isAhead && cells.Touches(frame.low, frame.high);
}

} // namespace engine
