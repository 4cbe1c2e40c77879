/*
 * Fills a rectangle with random points that keep at least a radius apart. Sample grows them
 * outwards from the middle: it picks an active point, tries candidates in a ring around it, keeps
 * the first free one, and retires the active point once its tries run out. The grid it shares with
 * IsValid holds at most one point to a cell, so a check looks at a few nearby cells instead of all
 * points.
 */
#include "places/scatter/poisson_disc_sampling.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <numbers>

#include "engine/math/random.h"

namespace murkwell {
namespace {

IntVector2 CellOf(const Vector2& point, float cellSize, const std::vector<std::vector<int>>& grid) {
    const IntVector2 last(static_cast<int>(grid.size()) - 1, static_cast<int>(grid.front().size()) - 1);
    // A point on the far edge would land one cell past the end: 10 / 1 gives cell 10 of 0 to 9, so
    // it is pulled back to 9. The grid must have at least one column.
    return glm::min(IntVector2(point / cellSize), last);
}

Vector2 PointBeside(const Vector2& point, float radius) {
    const float angle = Random::Value() * 2 * std::numbers::pi_v<float>;
    return point + Vector2(std::sin(angle), std::cos(angle)) * Random::Range(radius, radius * 2);
}

PointsSamplingData Sample(float radius, const Vector2& size, const std::vector<PointSamplingGridPoint>& ignored,
                          int tries) {
    PointsSamplingData found;
    if (radius <= 0 || size.x <= 0 || size.y <= 0) return found;
    // With this side a cell's diagonal equals the radius, so two points in one cell would be too
    // close and one number per cell is enough. A radius of 2 gives cells of about 1.41; a side of
    // 10 then needs 7.07 of them, rounded up to 8.
    const float cellSize = radius / std::numbers::sqrt2_v<float>;
    const IntVector2 cells(glm::ceil(size / cellSize));
    found.grid.assign(static_cast<std::size_t>(cells.x), std::vector<int>(static_cast<std::size_t>(cells.y)));
    const auto isFree = [&](const Vector2& candidate) {
        // IsValid comes first because it turns away candidates outside the region, which CellOf
        // can't place.
        if (!PoissonDiscSampling::IsValid(candidate, size, cellSize, radius, found.points, found.grid)) return false;
        const IntVector2 cell = CellOf(candidate, cellSize, found.grid);
        return std::ranges::find(ignored, cell, &PointSamplingGridPoint::index) == ignored.end();
    };
    // The middle only starts the search; it goes into neither the points nor the grid.
    std::vector<Vector2> active{size / 2.0f};
    while (!active.empty()) {
        const auto from = active.begin() + Random::Range(0, static_cast<int>(active.size()));
        Vector2 candidate(0);
        int left = tries;
        while (left > 0 && !isFree(candidate = PointBeside(*from, radius))) --left;
        // Nothing is left only when each try failed. With no tries at all, the middle is retired
        // at once and the result has no points.
        if (left <= 0) {
            active.erase(from);
            continue;
        }
        // This may move the list's storage, so the iterator to the active point must not be used
        // from here on.
        active.push_back(candidate);
        found.points.push_back(candidate);
        const IntVector2 cell = CellOf(candidate, cellSize, found.grid);
        // The size after adding is the point's index plus 1, which leaves 0 to mean an empty cell:
        // the first point is stored as 1 and IsValid reads it from index 0.
        found.grid[cell.x][cell.y] = static_cast<int>(found.points.size());
        found.gridPointsData.push_back({candidate, cell});
    }
    return found;
}

} // namespace

PointsSamplingData PoissonDiscSampling::GeneratePoints(float radius, const Vector2& sampleRegionSize,
                                                       int numSamplesBeforeRejection) {
    return Sample(radius, sampleRegionSize, {}, numSamplesBeforeRejection);
}

std::vector<Vector2> PoissonDiscSampling::RegeneratePoints(float radius, const Vector2& sampleRegionSize,
                                                           const std::vector<PointSamplingGridPoint>& ignoredGridPoints,
                                                           int numSamplesBeforeRejection) {
    return Sample(radius, sampleRegionSize, ignoredGridPoints, numSamplesBeforeRejection).points;
}

bool PoissonDiscSampling::IsValid(const Vector2& candidate, const Vector2& sampleRegionSize, float cellSize,
                                  float radius, const std::vector<Vector2>& points,
                                  const std::vector<std::vector<int>>& grid) {
    // This has to precede CellOf, whose cast cuts towards zero and would put a slightly negative
    // candidate into cell 0.
    if (!Rect{0, 0, sampleRegionSize.x, sampleRegionSize.y}.Contains(candidate)) return false;
    const IntVector2 cell = CellOf(candidate, cellSize, grid);
    const IntVector2 last(static_cast<int>(grid.size()) - 1, static_cast<int>(grid.front().size()) - 1);
    // A radius is about 1.41 cells long, so a point that is too close lies at most two cells away.
    // At the border the block shrinks: cell (0, 7) of 8 by 8 checks columns 0 to 2 and rows 5 to
    // 7.
    const IntVector2 from = glm::max(cell - 2, 0), to = glm::min(cell + 2, last);
    for (int column = from.x; column <= to.x; ++column) {
        for (int row = from.y; row <= to.y; ++row) {
            const int number = grid[column][row];
            if (number > 0 && glm::distance(candidate, points[static_cast<std::size_t>(number - 1)]) < radius) {
                return false;
            }
        }
    }
    return true;
}

} // namespace murkwell
