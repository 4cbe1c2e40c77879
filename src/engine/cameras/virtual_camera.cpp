/*
 * Moves and turns virtual cameras, and picks the one that has the view. Move runs a camera's frame
 * in a fixed order: it steers the axes, follows the target past obstacles, then turns from the new
 * place, since the direction depends on it. Derived cameras change the steps through Steer,
 * OffsetNow and AimNow. The detour around obstacles is kept from frame to frame, so that the
 * camera swings to a better view instead of jumping. First reads the list that OnEnabled and
 * OnDisabled keep.
 */
#include "engine/cameras/virtual_camera.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>
#include <limits>

#include "engine/cameras/best_shot_camera.h"
#include "engine/cameras/camera_target_group.h"
#include "engine/math/approach.h"
#include "engine/math/rotations.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/physics/physics.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/screen.h"

namespace engine {
namespace {

constexpr float distanceToObstacles = 0.8f; // metres
constexpr float nearest = 8;                // and to the target, also through walls, for it has a size
constexpr float roomAside = 6;              // metres on both sides of the camera that nothing hides
constexpr float steepest = 62;              // degrees
constexpr float farthestAround = 80;        // degrees that it gives way to what stands behind the target
constexpr float degreesPerTry = 5;
constexpr float lossPerDegree = 0.004f; // of the distance that it gives up instead
constexpr float lossPerChange = 0.001f; // the same for each degree from where it is, so that it doesn't waver
constexpr float fastestSwing = 60;      // degrees a second
constexpr float swingSeconds = 1;

std::vector<VirtualCamera*> enabledShots; // the last one switched on comes last

// As long as before, but so many degrees steeper.
Vector3 Raised(const Vector3& way, float degrees) {
    const float flat = std::hypot(way.x, way.z), length = glm::length(way);
    // A way straight up or down has no direction to lean in, and the division below would fail.
    if (flat < 1e-3f) return way;
    const float now = std::atan2(way.y, flat);
    // Raising ends at 62 degrees: 50 and 20 more give 62. A way that is already at 70 stays there,
    // for this never lowers it.
    const float angle = std::max(now, std::min(now + glm::radians(degrees), glm::radians(steepest)));
    const float reach = std::cos(angle) * length / flat;
    return {way.x * reach, std::sin(angle) * length, way.z * reach};
}

Vector3 Turned(const Vector3& way, float degrees) { return FromEuler({0, degrees, 0}) * way; }

float ScreenAspect() { return static_cast<float>(Screen::width) / static_cast<float>(std::max(Screen::height, 1)); }

// Degrees about the upright axis and below the horizon that bring a point of a view without roll to its place there.
Vector2 AnglesTo(const Vector3& towards, const Vector2& screenPosition, float fieldOfView) {
    const float top = std::tan(glm::radians(fieldOfView) / 2);
    // Brings the screen place from 0 to 1 into -1 to 1, then onto a plane one metre ahead; the
    // middle of the screen becomes (0, 0).
    const Vector2 fromMiddle = (screenPosition * 2.0f - 1.0f) * Vector2(top * ScreenAspect(), top);
    const Vector3 seen = glm::normalize(Vector3(fromMiddle, 1));
    const float height = glm::normalize(towards).y;
    const float reach = glm::length(Vector2(seen.y, seen.z));
    // Pitching turns the seen ray in its upright plane, where its height is reach * cos(pitch +
    // atan2(z, y)). Solved for the pitch, a target 30 degrees below the horizon, kept in the
    // middle, gives 120 - 90 = 30. The clamp covers targets too steep for that screen place.
    const float pitch = std::acos(std::clamp(height / reach, -1.0f, 1.0f)) - std::atan2(seen.z, seen.y);
    const float ahead = seen.y * std::sin(pitch) + seen.z * std::cos(pitch);
    // A place beside the middle is already turned aside by its own angle once pitched, so the
    // heading needs that much less.
    return {HeadingOf(towards) - glm::degrees(std::atan2(seen.x, ahead)), glm::degrees(pitch)};
}

} // namespace

float CameraLens::FieldOfViewOnScreen() const {
    const float narrowness = 16 / 9.0f / ScreenAspect();
    if (narrowness <= 1) return fieldOfView;
    // The angle itself doesn't grow in step with the width, but its tangent does. On a 4:3 screen
    // the narrowness is 1.33, and 40 degrees become about 51.8.
    return glm::degrees(2 * std::atan(std::tan(glm::radians(fieldOfView) / 2) * narrowness));
}

// These limits keep the view from tipping over straight up or down. FreeLookCamera's constructor
// runs afterwards and sets its own, from 0 to 1.
VirtualCamera::VirtualCamera() {
    vertical.min = -70;
    vertical.max = 70;
    vertical.isRound = false;
}

VirtualCamera* VirtualCamera::First() {
    // max_element returns the first of equals, so going backwards finds the one switched on last:
    // of priorities 10, 20 and 20 it takes the third.
    const auto found = std::max_element(enabledShots.rbegin(), enabledShots.rend(),
                                        [](const auto* a, const auto* b) { return a->priority < b->priority; });
    return found == enabledShots.rend() ? nullptr : *found;
}

void VirtualCamera::OnEnabled() {
    // The search starts at the parent, so a camera below a BestShotCamera stays out of the list
    // and can't take the view by itself, while a BestShotCamera isn't kept out by its own
    // component.
    const auto above = object->Parent();
    if (!above || !above->GetInParents<BestShotCamera>(true)) enabledShots.push_back(this);
}

void VirtualCamera::OnDisabled() { std::erase(enabledShots, this); }

void VirtualCamera::TellWarped(const Transform& target, const Vector3& by) {
    // Moving by the same amount keeps the distance that the camera lags behind, so damping goes on
    // as if nothing had happened.
    if (follow.Get() == &target) transform->SetPosition(Position() + by);
}

void VirtualCamera::Move(float seconds) {
    // Axes and damping would advance twice if a second call in the same frame went on.
    if (lastFrame == Time::frame) return;
    // Has to be worked out before lastFrame is overwritten in the next line.
    const bool wasAway = lastFrame + 1 != Time::frame;
    lastFrame = Time::frame;
    Steer(seconds);
    // Endless time leaves no lag in the damping or in the swing around obstacles. Steering still
    // gets the real seconds.
    const float catchingUp = wasAway ? std::numeric_limits<float>::infinity() : seconds;
    if (follow) Follow(catchingUp);
    if (aimsByAngles) {
        TurnByAngles();
    } else if (lookAt) {
        TurnTo(lookAt->Position(), catchingUp);
    }
    if (lookAt) lens.clearing = {lookAt->Position(), keepsInSight};
}

void VirtualCamera::Steer(float seconds) {
    // The axes only count here when the camera aims by angles. FreeLookCamera overrides this, for
    // its axes set the place instead.
    if (!aimsByAngles) return;
    horizontal.Steer(seconds);
    vertical.Steer(seconds);
}

Quaternion VirtualCamera::BindingRotation() const {
    if (binding == CameraBinding::WORLD) return {1, 0, 0, 0};
    if (binding == CameraBinding::TARGET) return follow->Rotation();
    // Takes only the heading, so a target that pitches or rolls doesn't swing the camera up or
    // down. Outside the world binding, follow must be set.
    return FromEuler({0, HeadingOf(follow->Forward()), 0});
}

void VirtualCamera::Follow(float seconds) {
    Vector3 beside = BindingRotation() * OffsetNow();
    if (const auto group = follow->object->Get<CameraTargetGroup>()) {
        // Keeps the direction of the offset and only ever lengthens it: one of 10.4 m grows to 15
        // if the group needs 15, but stays if 8 would do.
        beside = Normalized(beside) * std::max(glm::length(beside), group->DistanceToFit(lens.fieldOfView));
    }
    const Vector3 wanted = BeforeObstacles(follow->Position() + beside, seconds);
    // Obstacles change the goal and not the camera itself, so the damping smooths these changes
    // too.
    transform->SetPosition(Approach(Position(), wanted, ShareOfWay(followDamping, seconds)));
}

// What is low is looked over from little above it, and what is high from beside it.
Vector3 VirtualCamera::BeforeObstacles(const Vector3& wanted, float seconds) {
    if (obstacles == LayerMask()) return wanted;
    const Vector3 seen = (lookAt ? lookAt : follow)->Position(), way = wanted - seen;
    const Vector2 rest = BestDetour(seen, way) - detour;
    const float degrees = glm::length(rest);
    // Eases towards the best detour, but no faster than 60 degrees a second: with 40 degrees to go
    // and 0.02 seconds, the share is at most 0.03, which is 1.2 degrees. The check for 0 avoids
    // dividing by it.
    if (degrees > 0) detour += rest * std::min(ShareOfWay(swingSeconds, seconds), fastestSwing * seconds / degrees);
    const Vector3 other = Raised(Turned(way, detour.x), detour.y);
    // On a way of 20 m the camera keeps at least 0.4 of it; a way shorter than 8 m is kept whole.
    const float least = std::min(nearest / glm::length(way), 1.0f);
    // Measured along the detour reached so far, not the best one, since the camera may still be
    // swinging past the obstacle.
    return seen + other * std::max(ShareInFree(seen, seen + other), least);
}

// Degrees around the target and above the way.
Vector2 VirtualCamera::BestDetour(const Vector3& seen, const Vector3& way) const {
    float most = -1;
    Vector2 best{0, 0};
    const auto consider = [&](const Vector2& other, float loss) {
        // Each candidate pays for its distance from the present detour, so two that are nearly as
        // good don't take turns.
        loss += lossPerChange * glm::distance(other, detour);
        const float free = ShareWithRoom(seen, seen + Raised(Turned(way, other.x), other.y)) - loss;
        // On a tie the earlier one stays, and those are tried from the smallest detour upwards.
        if (free <= most) return;
        most = free;
        best = other;
    };
    consider({0, 0}, 0);
    for (float degrees = degreesPerTry; degrees <= farthestAround; degrees += degreesPerTry) {
        const float loss = lossPerDegree * degrees;
        // No later try can score above 1 - loss, so the search ends early: with 0.95 reached, it
        // stops at 15 degrees, where the loss is 0.06.
        if (most >= 1 - loss) break;
        // Going up is tried at half the degrees for the same loss: at 20, it is 10 up or 20 to
        // either side.
        consider({0, degrees / 2}, loss);
        consider({degrees, 0}, loss);
        consider({-degrees, 0}, loss);
    }
    return best;
}

// How much of the way nothing is in.
float VirtualCamera::ShareInFree(const Vector3& from, const Vector3& to) const {
    const float distance = glm::length(to - from);
    // The cast goes 0.8 m beyond the end, so that a wall close behind the camera counts as well.
    // On a way of 10 m, a hit at 6 gives 0.52 and one at 10.5 gives 0.97.
    const auto hit = Physics::Cast({from, to - from, distance + distanceToObstacles, obstacles, false});
    return hit ? std::max(hit->distance - distanceToObstacles, 0.0f) / distance : 1;
}

// The same with some room beside the camera.
float VirtualCamera::ShareWithRoom(const Vector3& from, const Vector3& to) const {
    const Vector3 aside = Normalized(glm::cross(up, to - from)) * roomAside;
    // Three rays fan out from the target to the camera and to 6 m on either side of it; the worst
    // one decides.
    return std::min({ShareInFree(from, to), ShareInFree(from, to - aside), ShareInFree(from, to + aside)});
}

void VirtualCamera::TurnByAngles() {
    const auto above = object->Parent();
    // The horizontal axis is added to the parent's heading, so the view turns along with the
    // object above; without one it counts from the world's.
    const float heading = above ? HeadingOf(above->transform->Forward()) : 0;
    transform->SetRotation(FromEuler({vertical.value, heading + horizontal.value, 0}));
}

void VirtualCamera::TurnTo(const Vector3& point, float seconds) {
    const Vector3 towards = point - Position();
    // A point at the camera's own place gives no direction to normalize.
    if (glm::length(towards) < 1e-4f) return;
    const CameraAim now = AimNow();
    // Uses the angle that the real screen shows, else the target would sit off its screen place on
    // narrow screens.
    const Vector2 wanted = AnglesTo(towards, now.screenPosition, lens.FieldOfViewOnScreen());
    const Vector3 turned = transform->EulerAngles();
    // Each axis closes its share of the angle that is left, with its own damping, so a camera can
    // follow quickly sideways and slowly up and down.
    const float yaw = turned.y + AngleTo(turned.y, wanted.x) * ShareOfWay(now.horizontalDamping, seconds);
    const float pitch = turned.x + AngleTo(turned.x, wanted.y) * ShareOfWay(now.verticalDamping, seconds);
    transform->SetRotation(FromEuler({pitch, yaw, 0}));
}

void CameraLens::Describe(TypeBuilder<CameraLens>& type) {
    // The clearing isn't listed, because Move fills it from lookAt and keepsInSight.
    type.Fields<&CameraLens::fieldOfView, &CameraLens::nearClip, &CameraLens::farClip, &CameraLens::roll>();
}

void CameraAim::Describe(TypeBuilder<CameraAim>& type) {
    type.Fields<&CameraAim::screenPosition, &CameraAim::horizontalDamping, &CameraAim::verticalDamping>();
}

void VirtualCamera::Describe(TypeBuilder<VirtualCamera>& type) {
    type.Base<Component>();
    // The detour and lastFrame stay out, being state that Move and BeforeObstacles build up while
    // running.
    type.Fields<&VirtualCamera::priority, &VirtualCamera::lens, &VirtualCamera::blendSeconds,
                &VirtualCamera::blendsAround, &VirtualCamera::follow, &VirtualCamera::offset, &VirtualCamera::binding,
                &VirtualCamera::followDamping, &VirtualCamera::obstacles, &VirtualCamera::lookAt,
                &VirtualCamera::keepsInSight, &VirtualCamera::aim, &VirtualCamera::aimsByAngles,
                &VirtualCamera::horizontal, &VirtualCamera::vertical>();
}

} // namespace engine
