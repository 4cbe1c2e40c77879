/*
 * Finds out which parts of the sea have something showing on them, by marking squares in four
 * grids of bits around the eye. CentreOn places the grids and reads the height of the waves, so it
 * comes first. AddSeenThrough and AddShadow then pass boxes to Add, which projects them onto the
 * plane at height 0 and marks the rectangle they cover in every grid. Touches answers from the
 * finest grid that covers the area in question.
 */
#include "engine/render/busy_water.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/render/outline.h"
#include "engine/render/sea.h"

namespace engine {
namespace {

constexpr float deepestSight = -2; // metres, into the water
constexpr float farthestSight = 5;
constexpr float anywhere = 1e4f;

} // namespace

void BusyWater::CentreOn(const Vector3& eye) {
    highestWave = Sea::HighestWave();
    float square = 1;
    // The sides become 1, 4, 16 and 64 metres, so that 64 squares in a row span from 64 to 4096
    // metres.
    for (Field& field : fields) {
        field.square = square;
        field.CentreOn({eye.x, eye.z});
        square *= 4;
    }
}

void BusyWater::AddSeenThrough(Renderer& renderer, const View& view, const Sea& sea) {
    if (renderer.WorldBounds().Low().y >= highestWave) return;
    AddOutline(renderer, view, [&](const Bounds& box) {
        // Leaves out boxes wholly above the waves, those too deep to be seen and those that the
        // sea hides.
        if (box.Low().y >= highestWave || box.High().y <= deepestSight || sea.HidesAllBelow(box)) return;
        const float lowest = std::max(box.Low().y, deepestSight);
        Add(box, lowest, std::min(box.High().y, 0.0f), Vector4(view.position, 1), farthestSight);
    });
}

void BusyWater::AddShadow(Renderer& renderer, const View& sun, const Vector3& sunwards) {
    if (renderer.WorldBounds().High().y <= 0) return;
    AddOutline(renderer, sun, [&](const Bounds& box) {
        if (box.High().y > 0) Add(box, std::max(box.Low().y, 0.0f), box.High().y, Vector4(sunwards, 0), anywhere);
    });
}

void BusyWater::Add(const Bounds& box, float lowest, float highest, const Vector4& light, float farthest) {
    const Vector3 from(box.Low().x, lowest, box.Low().z), to(box.High().x, highest, box.High().z);
    Vector2 low(anywhere), high(-anywhere);
    for (const Vector3& corner : CornersOf(Bounds::Between(from, to))) {
        // With w at 1 this leads from the corner to the eye, with w at 0 it is the direction to
        // the sun, the same for all corners.
        const Vector3 towards = Vector3(light) - corner * light.w;
        // Goes along that line until height 0. A corner at -2 with the eye 10 higher and 10 aside
        // gets the factor 0.2, so it meets the water 2 metres aside. Corners above the water get a
        // negative factor and go away from the sun. The lower limit avoids a division by zero when
        // the light is level.
        Vector3 way = towards * (-corner.y / std::max(towards.y, 0.05f));
        // Shortens the way to about the farthest length; the small addend is for corners that lie
        // on the water already, whose way is 0.
        way *= std::min(farthest / (glm::length(way) + 0.01f), 1.0f);
        const Vector2 met(corner.x + way.x, corner.z + way.z);
        low = glm::min(low, met);
        high = glm::max(high, met);
    }
    for (Field& field : fields) field.Mark(low, high);
}

bool BusyWater::Touches(const Vector2& low, const Vector2& high) const {
    const auto covers = [&](const Field& field) { return field.Covers(low, high); };
    const auto finest = std::ranges::find_if(fields, covers);
    // When no grid covers the whole area, the coarsest answers, and what lies beyond its edge
    // counts as unmarked.
    return (finest == fields.end() ? fields.back() : *finest).IsMarked(low, high);
}

void BusyWater::Field::CentreOn(const Vector2& middle) {
    // Snaps to whole squares, so that they keep their places on the sea while the eye moves within
    // one. For squares of 4 metres and a middle at 10, the corner is (2 - 32) * 4 = -120.
    corner = (glm::floor(middle / square) - static_cast<float>(size / 2)) * square;
}

bool BusyWater::Field::Covers(const Vector2& low, const Vector2& high) const {
    return glm::all(glm::greaterThanEqual(low, corner)) && glm::all(glm::lessThan(high, corner + square * size));
}

template <class Visit>
void BusyWater::Field::VisitRows(const Vector2& low, const Vector2& high, Visit visit) const {
    const Vector2 from = (low - corner) / square, to = (high - corner) / square;
    if (to.x < 0 || to.y < 0 || from.x >= size || from.y >= size) return;
    const IntVector2 first(glm::max(from, 0.0f)), last(glm::min(to, size - 1.0f));
    // A run of ones from the first column to the last: for 3 to 5, the shift by 61 leaves three
    // ones, which then move up by 3. Low must not exceed high, or the shift could leave its range.
    const std::uint64_t squares = ~0ull >> (size - 1 - (last.x - first.x)) << first.x;
    for (int row = first.y; row <= last.y; ++row) visit(row, squares);
}

void BusyWater::Field::Mark(const Vector2& low, const Vector2& high) {
    VisitRows(low, high, [this](int row, std::uint64_t squares) { rows[row] |= squares; });
}

bool BusyWater::Field::IsMarked(const Vector2& low, const Vector2& high) const {
    std::uint64_t marked = 0;
    VisitRows(low, high, [&](int row, std::uint64_t squares) { marked |= rows[row] & squares; });
    return marked != 0;
}

} // namespace engine
