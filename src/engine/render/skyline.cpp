/*
 * Keeps, for 1024 directions around an eye, the steepest slope at which ground stands there and
 * how far away that ground is, and tells from them whether a box is hidden. CentreOn comes first,
 * then Add for the ground, then Hides. In doubt a box counts as seen: until ground is added,
 * nothing is hidden.
 */
#include "engine/render/skyline.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>
#include <vector>

#include "engine/render/mesh.h"

namespace engine {

void Skyline::CentreOn(const Vector3& newEye) {
    eye = newEye;
    isEmpty = true;
}

Skyline::Sight Skyline::SightOf(const Vector3& place) const {
    const Vector3 way = place - eye;
    const float distance = std::hypot(way.x, way.z);
    const float turn = std::atan2(way.x, way.z) / glm::two_pi<float>() + 0.5f;
    return {turn * count, way.y / std::max(distance, 0.01f), distance};
}

// What lies behind an edge of a face and lower can't be seen.
void Skyline::Add(const Mesh& ground, const glm::mat4& placement) {
    if (isEmpty) columns.fill({});
    isEmpty = false;
    static std::vector<Sight> sights;
    sights.clear();
    for (const MeshVertex& vertex : ground.vertices) {
        sights.push_back(SightOf(placement * Vector4(vertex.position, 1)));
    }
    const MeshPart& shown = ground.parts.front();
    for (std::uint32_t index = shown.firstIndex; index < shown.firstIndex + shown.indexCount; index += 3) {
        const std::uint32_t* face = &ground.indices[index];
        for (int corner = 0; corner < 3; ++corner) Raise(sights[face[corner]], sights[face[(corner + 1) % 3]]);
    }
}

// Each edge belongs to two faces, which run along it in opposite ways: one of them is enough.
void Skyline::Raise(const Sight& first, const Sight& second) {
    const float low = first.column, high = second.column;
    if (low >= high || high - low > count / 2) return; // or it runs across the seam
    // The lower slope and the greater distance of the two ends keep the estimate cautious.
    const float slope = std::min(first.slope, second.slope), distance = std::max(first.distance, second.distance);
    // Only columns that the edge crosses entirely count: from 10.3 to 13.6 these are 11 and 12.
    for (int at = static_cast<int>(std::ceil(low)); at + 1 <= high; ++at) {
        if (slope > columns[at].slope) columns[at] = {slope, distance};
    }
}

bool Skyline::Hides(const Bounds& box) const {
    if (isEmpty) return false;
    const Sight middle = SightOf(box.centre);
    const float radius = std::hypot(box.extents.x, box.extents.z), nearest = middle.distance - radius;
    // This also keeps the share given to asin below 1.
    if (nearest < 1) return false;
    const float rise = box.High().y - eye.y;
    // A top below the eye looks highest at its far side: 10 m down, between 80 and 120 m away,
    // gives -0.083 and not -0.125.
    const float slope = rise / (rise > 0 ? nearest : middle.distance + radius);
    const float halfWidth = std::asin(radius / middle.distance) / glm::two_pi<float>() * count;
    const int last = static_cast<int>(middle.column + halfWidth);
    for (int at = static_cast<int>(std::floor(middle.column - halfWidth)); at <= last; ++at) {
        // Near the seam a box may begin at column -3, which is 1021.
        const Column& column = columns[(at + count) % count];
        if (column.slope <= slope || column.distance >= nearest) return false;
    }
    return true;
}

} // namespace engine
