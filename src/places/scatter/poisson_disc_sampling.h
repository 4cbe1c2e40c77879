#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/math/vectors.h"

namespace murkwell {

struct PointSamplingGridPoint {
    Vector2 point{0, 0};
    IntVector2 index{0, 0}; // of its cell
};

struct PointsSamplingData {
    std::vector<std::vector<int>> grid; // by column and row: 0, or the number of the point there, from 1 on
    std::vector<Vector2> points;
    std::vector<PointSamplingGridPoint> gridPointsData;
};

// Strews points over a region from (0, 0) on, so that no two lie closer together than a radius.
class PoissonDiscSampling {
public:
    static PointsSamplingData GeneratePoints(float radius, const Vector2& sampleRegionSize,
                                             int numSamplesBeforeRejection);
    // None lies in a cell of the ignored ones.
    static std::vector<Vector2> RegeneratePoints(float radius, const Vector2& sampleRegionSize,
                                                 const std::vector<PointSamplingGridPoint>& ignoredGridPoints,
                                                 int numSamplesBeforeRejection);
    static bool IsValid(const Vector2& candidate, const Vector2& sampleRegionSize, float cellSize, float radius,
                        const std::vector<Vector2>& points, const std::vector<std::vector<int>>& grid);
};

} // namespace murkwell
