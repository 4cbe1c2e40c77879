/*
 * Draws smoke as a line whose points chase a straight, slanted rest line that starts at the
 * object. InitialisePositions has to run before UpdatePositions, because it fetches the material
 * and fills lerpSpeeds, whose size decides how many points are moved.
 */
#include "places/smoke_column.h"

#include <algorithm>
#include <cmath>

#include "engine/math/approach.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/line_renderer.h"

namespace murkwell {
namespace {

// Nearly all of the column is slow, only its foot keeps up with the source.
float FollowSpeed(std::size_t point, std::size_t count) {
    // Point 0 gets 12 + 488 = 500. With 20 points, point 1 has 0.95 to the power of 20, about
    // 0.36, hence a speed near 187, and from the middle up it is practically 12.
    const float down = 1 - static_cast<float>(point) / static_cast<float>(count);
    return 12 + 488 * std::clamp(std::pow(down, 20.0f), 0.0f, 1.0f);
}

} // namespace

Vector3 SmokeColumn::RestOf(std::size_t point) const {
    return Position() + (windDirection + up) * (positionSpacing * static_cast<float>(point));
}

void SmokeColumn::InitialisePositions() {
    smokeMaterial = line->OwnMaterial();
    distance += initialUvOffest;
    // Set here so that the first frame doesn't count the way from an old position as movement.
    positionLast = Position();
    lerpSpeeds.clear();
    for (std::size_t point = 0; point < line->PointCount(); ++point) {
        lerpSpeeds.push_back(FollowSpeed(point, line->PointCount()));
        line->SetPoint(point, RestOf(point));
    }
}

void SmokeColumn::UpdatePositions() {
    distance += 0.75f * glm::distance(Position(), positionLast);
    smokeMaterial->SetFloat("_Distance", distance);
    for (std::size_t point = 0; point < lerpSpeeds.size(); ++point) {
        const Vector3 rest = RestOf(point);
        Vector3 place = Approach(line->Point(point), rest, Time::delta * lerpSpeeds[point]);
        // Height skips the approach, so the points lag only sideways and keep their spacing
        // upwards.
        place.y = rest.y;
        line->SetPoint(point, place);
    }
    positionLast = Position();
    transform->SetRotation({1, 0, 0, 0}); // upright, whatever it stands on
}

void SmokeColumn::Describe(TypeBuilder<SmokeColumn>& type) {
    type.Base<Component>();
    type.Fields<&SmokeColumn::windDirection, &SmokeColumn::positionSpacing, &SmokeColumn::line,
                &SmokeColumn::initialUvOffest>();
}

} // namespace murkwell
