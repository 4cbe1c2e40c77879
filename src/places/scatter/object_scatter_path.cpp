/*
 * Tells whether a place in the world falls inside an outline, alongside it or near its points.
 * ComputePoints samples the track's curve into flat x and z points, and Excludes tests against
 * those stored points, so a changed track only counts after ComputePoints has run again. The
 * inside test takes the place into the object's space, while the two distance tests take the
 * outline out to the world, so width is measured between world positions.
 */
#include "places/scatter/object_scatter_path.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/math/spline.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {
namespace {

Vector2 FromAbove(const Vector3& place) { return {place.x, place.z}; }
Vector2 InWorld(const Transform& transform, const Vector2& point) {
    return FromAbove(transform.ToWorld({point.x, 0, point.y}));
}

} // namespace

Ref<DollyTrack> ObjectScatterPath::Spline() const { return object->Get<DollyTrack>(); }

void ObjectScatterPath::ComputePoints() {
    constexpr int stepsBetweenPoints = 10;
    // Cleared before the check, so an object without a track ends up with an empty outline, which
    // excludes nothing in any mode.
    computedPoints.clear();
    const auto spline = Spline();
    if (!spline || spline->points.empty()) return;
    // Ten steps to each span between neighbouring points: 4 points give last = 30, hence 31
    // samples from 0 to 3.0, and a single point gives one sample. The way from the last point back
    // to the first isn't sampled; the tests close it with a straight line.
    const int last = (static_cast<int>(spline->points.size()) - 1) * stepsBetweenPoints;
    for (int step = 0; step <= last; ++step) {
        const Vector3 point = OnSpline(spline->points, static_cast<float>(step) / stepsBetweenPoints);
        computedPoints.push_back(FromAbove(point));
    }
}

bool ObjectScatterPath::Excludes(const Vector3& place) const {
    switch (distribution) {
        case DistributionMode::ALONGSIDE:
            return ObjectScatterHelper::IsCloseToASegment(*transform, computedPoints, place, width, loop);
        case DistributionMode::AROUND_POINTS:
            return ObjectScatterHelper::IsCloseToPoint(*transform, computedPoints, place, width);
        case DistributionMode::INSIDE:
            // Neither width nor loop matters here, as ContainsPoint joins the last point to the
            // first by itself.
            return ObjectScatterHelper::ContainsPoint(computedPoints, FromAbove(transform->ToLocal(place)));
    }
    return false;
}

void ObjectScatterBoundary::CalculateBoundaries(const std::vector<Vector2>& points) {
    if (points.empty()) return;
    // Starting from a real point rather than from zero keeps the origin out of the box when the
    // outline lies far from it.
    minCorner = maxCorner = points.front();
    for (const Vector2& point : points) {
        minCorner = glm::min(minCorner, point);
        maxCorner = glm::max(maxCorner, point);
    }
    cornersMidPoint = (minCorner + maxCorner) / 2.0f;
    dimensions = maxCorner - minCorner;
}

bool ObjectScatterHelper::ContainsPoint(const std::vector<Vector2>& points, const Vector2& point) {
    bool isInside = false;
    for (std::size_t index = 0; index < points.size(); ++index) {
        const Vector2& from = points[index];
        const Vector2& to = points[index == 0 ? points.size() - 1 : index - 1];
        // An edge counts only if one end is above the point's y and the other is level with it or
        // below. So a corner at that very height isn't counted twice, and level edges drop out
        // before the division by their height.
        if ((from.y <= point.y) == (to.y <= point.y)) continue;
        // Each edge crossed to the right of the point flips the answer. In a square from (0, 0) to
        // (4, 4), the point (1, 2) has one crossing, at x = 4, and is inside; (5, 2) has none.
        if (point.x < from.x + (point.y - from.y) * (to.x - from.x) / (to.y - from.y)) isInside = !isInside;
    }
    return isInside;
}

bool ObjectScatterHelper::IsCloseToPoint(const Transform& transform, const std::vector<Vector2>& points,
                                         const Vector3& place, float width) {
    return std::ranges::any_of(points, [&](const Vector2& point) {
        return glm::distance(InWorld(transform, point), FromAbove(place)) <= width;
    });
}

bool ObjectScatterHelper::IsCloseToASegment(const Transform& transform, const std::vector<Vector2>& points,
                                            const Vector3& place, float width, bool isClosed) {
    // A closed outline starts with the segment from its last point to its first. An open one
    // starts at 1, since point 0 has none before it, so a single open point is close to nothing.
    for (std::size_t index = isClosed ? 0 : 1; index < points.size(); ++index) {
        const Vector2 from = InWorld(transform, points[index == 0 ? points.size() - 1 : index - 1]);
        if (FindDistanceSegment(FromAbove(place), from, InWorld(transform, points[index])).distance < width) {
            return true;
        }
    }
    return false;
}

ObjectScatterHelper::Nearest ObjectScatterHelper::FindDistanceSegment(const Vector2& place, const Vector2& from,
                                                                      const Vector2& to) {
    const Vector2 way = to - from;
    const float square = glm::dot(way, way);
    // The clamp keeps the nearest point between the ends: from (0, 0) to (4, 0), the place (6, 3)
    // gives 24 / 16 = 1.5, cut to 1, so (4, 0) is nearest. Ends that coincide give share 0 instead
    // of a division by zero.
    const float share = square > 0 ? std::clamp(glm::dot(place - from, way) / square, 0.0f, 1.0f) : 0;
    const Vector2 nearest = from + way * share;
    return {glm::distance(place, nearest), nearest};
}

void ObjectScatterPath::Describe(TypeBuilder<ObjectScatterPath>& type) {
    type.Base<Component>();
    type.Fields<&ObjectScatterPath::distribution, &ObjectScatterPath::width, &ObjectScatterPath::loop,
                &ObjectScatterPath::points>();
}

} // namespace murkwell
