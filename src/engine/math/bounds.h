/*
 * Stores a box as its centre and half its size, so that tests compare the distance from the centre
 * on each axis with the extents.
 */
#pragma once

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/mat4x4.hpp>

#include "engine/math/vectors.h"

namespace engine {

// An upright box around something.
struct Bounds {
    Vector3 centre{0, 0, 0};
    Vector3 extents{0, 0, 0}; // half its size

    // Low must not be above high on any axis, or the extents become negative and Contains fails
    // for every point.
    static Bounds Between(const Vector3& low, const Vector3& high) {
        return {(low + high) * 0.5f, (high - low) * 0.5f};
    }
    Vector3 Low() const { return centre - extents; }
    Vector3 High() const { return centre + extents; }
    float Radius() const { return glm::length(extents); }

    bool Contains(const Vector3& point) const {
        return glm::all(glm::lessThanEqual(glm::abs(point - centre), extents));
    }
    // 0 inside.
    float DistanceTo(const Vector3& point) const {
        // A point (4, 5, 0) from the centre of a box with extents of 1 is (3, 4, 0) outside, so 5
        // away.
        return glm::length(glm::max(glm::abs(point - centre) - extents, Vector3(0)));
    }
    Bounds Around(const Bounds& other) const {
        return Between(glm::min(Low(), other.Low()), glm::max(High(), other.High()));
    }
    // The upright box around the turned one.
    Bounds Moved(const glm::mat4& by) const {
        // Each column is where an axis of the box goes; absolute values add up its farthest reach.
        // Turned by 45 degrees, extents of 1 and 1 become about 1.41.
        const Vector3 size = glm::abs(Vector3(by[0])) * extents.x + glm::abs(Vector3(by[1])) * extents.y +
                             glm::abs(Vector3(by[2])) * extents.z;
        return {Vector3(by * Vector4(centre, 1)), size};
    }
    bool operator==(const Bounds&) const = default;
};

} // namespace engine
