/*
 * Marks the cells of a view's picture that solid things, their images in the water or shadows take
 * up. Boxes are projected corner by corner into a Surrounding, the rectangle around them, and Mark
 * passes it on with a margin if it is ahead of the camera and not empty. Boxes of things and
 * images are cut to a range of heights first, so that what lies below the lowest trough or too
 * high for an image leaves no mark.
 */
#include "engine/render/gl/solid_cells.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <limits>

#include "engine/render/gl/drawn_parts.h"
#include "engine/render/mesh.h"
#include "engine/render/outline.h"
#include "engine/render/sea.h"
#include "engine/render/shared_numbers.h"

namespace engine {
namespace {

constexpr float besideThings = 0.008f; // as edges show there, too
constexpr float besideImages = 0.03f;  // as waves draw them aside
constexpr float anyHeight = std::numeric_limits<float>::max();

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
    Surrounding Within(const Surrounding& other) const {
        // Where the two don't overlap, low exceeds high, and Mark leaves the result out.
        return {glm::max(low, other.low), glm::min(high, other.high), isAhead && other.isAhead};
    }
};

Surrounding Surround(const Bounds& box, const glm::mat4& toClip) {
    const Vector4 start = toClip * Vector4(box.Low(), 1);
    const Vector3 size = box.extents * 2.0f;
    const Vector4 sides[] = {toClip[0] * size.x, toClip[1] * size.y, toClip[2] * size.z};
    Surrounding frame;
    for (int at = 0; at < 8; ++at) {
        Vector4 clip = start;
        // Bits of the number choose the corner: 5 is 101 in binary and adds the first and third
        // sides. Adding projected sides saves a matrix product for each corner.
        for (int side = 0; side < 3; ++side) clip += at >> side & 1 ? sides[side] : Vector4(0);
        frame.Add(clip);
    }
    return frame;
}

// Between which things show above water, from the lowest trough up.
struct Heights {
    float highest;
    float lowest = -Sea::HighestWave();
};

Surrounding Surround(const Bounds& box, const glm::mat4& worldToClip, const Heights& heights) {
    const Vector3 low(box.Low().x, std::max(box.Low().y, heights.lowest), box.Low().z);
    const Vector3 high(box.High().x, std::min(box.High().y, heights.highest), box.High().z);
    return high.y < low.y ? Surrounding() : Surround(Bounds::Between(low, high), worldToClip);
}

void Mark(Cells& cells, const Surrounding& frame, float margin) {
    const bool isEmpty = glm::any(glm::greaterThan(frame.low, frame.high));
    // Emptiness is tested before the margin is added, as that could turn a slightly inverted
    // rectangle into a real one.
    if (frame.isAhead && !isEmpty) cells.Mark(frame.low - margin, frame.high + margin);
}

// What is turned fills little of the upright box around it.
Cells CellsOfSolids(const View& view, const glm::mat4& worldToClip, float margin, const Heights& heights) {
    Cells cells;
    for (Renderer* renderer : view.seen) {
        const Mesh* mesh = IsSolid(*renderer) ? renderer->Shape(view) : nullptr;
        if (!mesh) continue;
        // The mesh's own box turns with the thing, while the outline's upright boxes can be cut at
        // the heights. What both enclose is a tighter rectangle than either.
        const Surrounding turned = Surround(mesh->bounds, worldToClip * renderer->Placement());
        AddOutline(*renderer, view,
                   [&](const Bounds& box) { Mark(cells, Surround(box, worldToClip, heights).Within(turned), margin); });
    }
    return cells;
}

// What is higher has no image, as no look from the water reaches it.
float HighestImage(const View& view) { return farthestImage * view.position.y; }

// Turns heights upside down before projecting: a point 3 metres above the water lands where one 3
// metres below would.
glm::mat4 MirroredToClip(const View& view) { return glm::scale(view.worldToClip, {1, -1, 1}); }

} // namespace

Cells SolidCells(const View& view) { return CellsOfSolids(view, view.worldToClip, besideThings, {anyHeight}); }

Cells MirroredCells(const View& view) {
    return CellsOfSolids(view, MirroredToClip(view), besideImages, {HighestImage(view)});
}

void MarkImage(Cells& cells, const Bounds& bounds, const View& view) {
    Mark(cells, Surround(bounds, MirroredToClip(view), {HighestImage(view)}), besideImages);
}

void MarkShadow(Cells& cells, const Bounds& caster, const Vector3& sunwards, const View& view) {
    constexpr float deepest = -2;    // that shows through water
    constexpr float softness = 0.3f; // metres that its edges are wide
    Surrounding frame;
    for (const Vector3& corner : CornersOf({caster.centre, caster.extents + softness})) {
        // How far along the light the deepest level lies: from a height of 8 with sunwards.y at
        // 0.5, it is (8 + 2) / 0.5 = 20 metres. The limit of 0.05 keeps the way finite under a low
        // sun.
        const float way = std::max(corner.y - deepest, 0.0f) / std::max(sunwards.y, 0.05f);
        frame.Add(view.worldToClip * Vector4(corner, 1));
        frame.Add(view.worldToClip * Vector4(corner - sunwards * way, 1));
    }
    Mark(cells, frame, besideThings);
}

bool ShowsIn(const Cells& cells, const Bounds& bounds, const View& view) {
    // Unlike in the marking of solids, the box is taken whole, with neither heights nor a margin.
    const Surrounding frame = Surround(bounds, view.worldToClip);
    return frame.isAhead && cells.Touches(frame.low, frame.high);
}

} // namespace engine
