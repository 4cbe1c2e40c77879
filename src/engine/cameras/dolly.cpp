/*
 * Turns a track's points into a smooth curve measured in metres, and moves carts along it at an
 * even speed. The track samples its spline once into steps that hold the distance from the start;
 * PointAt searches these and goes straight between two of them. A cart advances its position each
 * frame and asks the track for its place and heading.
 */
#include "engine/cameras/dolly.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/math/approach.h"
#include "engine/math/rotations.h"
#include "engine/math/spline.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace engine {

// The steps are kept after the first call, so the points and isClosed have to be set before it.
// Four points give 60 stretches on an open track and 80 on a closed one.
const std::vector<DollyTrack::Step>& DollyTrack::Steps() const {
    constexpr int stepsBetweenPoints = 20;
    if (!steps.empty() || points.empty()) return steps;
    const std::size_t count = (points.size() - (isClosed ? 0 : 1)) * stepsBetweenPoints;
    steps.push_back({points.front(), 0});
    for (std::size_t index = 1; index <= count; ++index) {
        const Vector3 point = OnSpline(points, static_cast<float>(index) / stepsBetweenPoints, isClosed);
        steps.push_back({point, steps.back().metres + glm::distance(steps.back().point, point)});
    }
    return steps;
}

// Steps() has to come first, for it fills the steps that back() reads.
float DollyTrack::Length() const { return Steps().empty() ? 0 : steps.back().metres; }

Vector3 DollyTrack::PointAt(float metres) const {
    const float length = Length();
    if (length == 0) return points.empty() ? Position() : transform->ToWorld(points.front());
    // On a closed track of 50 m, -10 becomes 40 and 120 becomes 20.
    const float at = isClosed ? metres - std::floor(metres / length) * length : std::clamp(metres, 0.0f, length);
    // Leaving out the first and last step from the search makes sure that next has one before it
    // and is itself a step, even at both ends.
    const auto next = std::ranges::lower_bound(steps.begin() + 1, steps.end() - 1, at, {}, &Step::metres);
    const auto last = next - 1;
    return transform->ToWorld(glm::mix(last->point, next->point, FractionOf(at, last->metres, next->metres)));
}

void DollyCart::OnFrame() {
    if (!track) return;
    constexpr float lookingAhead = 0.1f; // metres
    position += speed * Time::delta;
    const float length = track->Length();
    position = track->isClosed || length == 0 ? position : std::clamp(position, 0.0f, length);
    // At the end of an open track nothing lies ahead, so the cart takes its direction from the
    // last 0.1 m.
    const float behind = track->isClosed ? position : std::min(position, length - lookingAhead);
    const Vector3 ahead = track->PointAt(behind + lookingAhead) - track->PointAt(behind);
    transform->SetPose(track->PointAt(position), LookRotation(ahead));
}

void DollyTrack::Describe(TypeBuilder<DollyTrack>& type) {
    type.Base<Component>();
    type.Fields<&DollyTrack::points, &DollyTrack::isClosed>();
}

void DollyCart::Describe(TypeBuilder<DollyCart>& type) {
    type.Base<Component>();
    type.Fields<&DollyCart::track, &DollyCart::position, &DollyCart::speed>();
}

} // namespace engine
