#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/math/vectors.h"
#include "engine/reflection/enum_table.h"

namespace engine {

// Areas are bits: the open surface is 1, a marked place has the bit of its own number.
inline constexpr std::int32_t allAreas = -1;

enum class PathStatus {
    COMPLETE,
    PARTIAL, // ends at the reachable point that is nearest to the goal
    INVALID, // the start is off the mesh, or there is none
};
inline EnumTable Describe(PathStatus) {
    return EnumTable::Of<PathStatus::COMPLETE, PathStatus::PARTIAL, PathStatus::INVALID>();
}

struct NavigationPath {
    PathStatus status = PathStatus::INVALID;
    std::vector<Vector3> corners;        // from the start to the end
    std::vector<std::uint32_t> polygons; // of the mesh, which it crosses

    std::span<const Vector3> FirstCorners(std::size_t most = 20) const {
        return std::span(corners).first(std::min(most, corners.size()));
    }
};

// Where creatures can go: a flat mesh at one height, made by the scene's NavigationSurface.
class Navigation {
public:
    // Both ends may lie a little beside the mesh.
    static NavigationPath FindPath(const Vector3& from, const Vector3& to, std::int32_t areas = allAreas);
    // The nearest point of the mesh, when one lies within the radius.
    static std::optional<Vector3> Sample(const Vector3& point, float radius, std::int32_t areas = allAreas);

    // All edges of the mesh's polygons, two ends each, for those who want to look at it.
    static std::vector<Vector3> Edges();

    static void RunAgents(); // the frame's step
};

} // namespace engine
