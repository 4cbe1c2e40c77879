/*
 * Finds how far solid things reach from left to right in each of 16 bands of a view's picture,
 * leaving out what lies below the deepest wave trough. The constructor projects the boxes of solid
 * renderers and widens the spans of the bands they touch; Areas turns the spans into pixels
 * afterwards.
 */
#include "engine/render/gl/solid_bands.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/render/gl/drawn_parts.h"
#include "engine/render/outline.h"
#include "engine/render/sea.h"

namespace engine {
namespace {

// Places in a picture run from -1 to 1.
int StepAt(float place, int steps) {
    // With 16 steps, a place of 0.5 gives 12, and 1 gives 16, one past the last band.
    return static_cast<int>((std::clamp(place, -1.0f, 1.0f) + 1) / 2 * static_cast<float>(steps));
}

} // namespace

SolidBands::SolidBands(const View& view) : lowestWater(-Sea::HighestWave()) {
    for (Renderer* renderer : view.seen) {
        if (!IsSolid(*renderer)) continue;
        AddOutline(*renderer, view, [&](const Bounds& box) { Add(box, view); });
    }
}

std::vector<PixelArea> SolidBands::Areas(const IntVector2& size) const {
    std::vector<PixelArea> areas;
    for (int band = 0; band < count; ++band) {
        const Span& span = bands[band];
        // A span that nothing has widened still runs from 1 to -1.
        if (span.left >= span.right) continue;
        // Some pixels are added at the sides: at a width of 1000, -0.5 to 0.5 becomes 248 to 753.
        // The area may reach beyond the picture.
        const int left = StepAt(span.left, size.x) - 2, right = StepAt(span.right, size.x) + 3;
        const int low = band * size.y / count, high = (band + 1) * size.y / count;
        areas.push_back({{left, low}, {right - left, high - low}});
    }
    return areas;
}

void SolidBands::Add(const Bounds& box, const View& view) {
    if (box.High().y < lowestWater) return;
    const Vector3 lowest(box.Low().x, std::max(box.Low().y, lowestWater), box.Low().z), size = box.High() - lowest;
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
    if (!isAhead || high.y < -1 || low.y > 1) return;
    // A top edge at 1 or above would give band 16, so it is held to 15.
    const int last = std::min(StepAt(high.y, count), count - 1);
    for (int band = StepAt(low.y, count); band <= last; ++band) {
        bands[band].left = std::min(bands[band].left, low.x);
        bands[band].right = std::max(bands[band].right, high.x);
    }
}

} // namespace engine
