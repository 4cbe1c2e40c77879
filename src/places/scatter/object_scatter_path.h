#pragma once

#include <array>
#include <vector>

#include "core/prelude.h"
#include "engine/cameras/dolly.h"
#include "engine/objects/component.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

enum class DistributionMode { ALONGSIDE, INSIDE, AROUND_POINTS };
inline EnumTable Describe(DistributionMode) {
    return EnumTable::Of<DistributionMode::ALONGSIDE, DistributionMode::INSIDE, DistributionMode::AROUND_POINTS>();
}

// An area for things to be strewn over, or kept out of: inside, along or around the points of the track at its object.
// Heights don't matter; its outline lies on the object's x and z.
class ObjectScatterPath final : public Component {
public:
    DistributionMode distribution = DistributionMode::INSIDE;
    float width = 1;             // how far it reaches beside the track or around its points
    bool loop = true;            // the last point leads to the first
    std::vector<Vector2> points; // that the author adds to those of a scatter
    std::vector<Vector2> computedPoints;

    Ref<DollyTrack> Spline() const;
    void ComputePoints();
    // A place in the world.
    bool Excludes(const Vector3& place) const;

    static void Describe(TypeBuilder<ObjectScatterPath>& type);
};

// The box around an outline.
struct ObjectScatterBoundary {
    Vector2 minCorner{0, 0}, maxCorner{0, 0}, cornersMidPoint{0, 0};
    Vector2 dimensions{2, 2};

    void CalculateBoundaries(const std::vector<Vector2>& points);
};

struct ObjectScatterHelper {
    struct Nearest {
        float distance;
        Vector2 point;
    };

    static bool ContainsPoint(const std::vector<Vector2>& points, const Vector2& point);
    // These take the points of an outline to the world.
    static bool IsCloseToPoint(const Transform& transform, const std::vector<Vector2>& points, const Vector3& place,
                               float width);
    static bool IsCloseToASegment(const Transform& transform, const std::vector<Vector2>& points, const Vector3& place,
                                  float width, bool isClosed);
    static Nearest FindDistanceSegment(const Vector2& place, const Vector2& from, const Vector2& to);
};

} // namespace murkwell
