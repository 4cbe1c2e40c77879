/*
 * Places a camera on a curve through three rings around its target and turns it there as the
 * player steers. The base class's Move calls Steer first, then OffsetNow for the place and AimNow
 * for the framing, so both see this frame's axes. Both map the vertical axis alike: 1 is rigs[0],
 * 0.5 is rigs[1] and 0 is rigs[2].
 */
#include "engine/cameras/free_look_camera.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>

#include "engine/math/rotations.h"
#include "engine/math/spline.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/sea.h"

namespace engine {
namespace {

// How much higher the camera has to be, so that no wave hides what it looks at.
float RiseOverWaves(const Vector3& target, const Vector3& offset) {
    // Lifting the camera lifts a point at a share of the way only by that share, hence the
    // division below: 0.8 m missing at 0.4 of the way needs a rise of 2 m.
    constexpr float mostClear = 1.2f; // metres above the water, unless it is to be lower over a calm sea
    float rise = 0;
    for (const float share : {0.4f, 0.7f, 1.0f}) {
        const Vector3 aside = offset * share, place = target + aside;
        const float clear = std::clamp(aside.y, 0.0f, mostClear);
        rise = std::max(rise, (Sea::Height(place) + clear - place.y) / share);
    }
    return rise;
}

} // namespace

FreeLookCamera::FreeLookCamera() {
    rigs[0] = {8, 6, {}};
    rigs[1] = {4, 12, {}};
    rigs[2] = {1, 8, {}};
    vertical.value = 0.5f;
    vertical.min = 0;
    vertical.max = 1;
    vertical.speed = 2;
}

void FreeLookCamera::Steer(float seconds) {
    const bool isSteered = horizontal.Steer(seconds);
    vertical.Steer(seconds);
    const bool isInWorld = binding == CameraBinding::WORLD;
    // In the other bindings the offset already turns with the target, so behind it is 0; in the
    // world's it is the target's heading.
    const float behind = isInWorld && follow ? follow->EulerAngles().y : 0;
    recentering.Move(horizontal, behind, isSteered, seconds);
}

Vector3 FreeLookCamera::OffsetNow() const {
    std::array<Vector3, 3> ring;
    for (std::size_t index = 0; index < 3; ++index) ring[index] = {0, rigs[index].height, -rigs[index].radius};
    const Vector3 offset = FromEuler({0, horizontal.value, 0}) * OnSpline(ring, (1 - vertical.value) * 2);
    // The waves are looked up in the world, so the offset is turned by the binding first; that
    // needs a target.
    return offset + up * (follow ? RiseOverWaves(follow->Position(), BindingRotation() * offset) : 0);
}

CameraAim FreeLookCamera::AimNow() const {
    const float place = (1 - vertical.value) * 2;
    // At a vertical value of 0.25 the place is 1.5, halfway from rigs[1] to rigs[2].
    const CameraAim& from = rigs[place < 1 ? 0 : 1].aim;
    const CameraAim& to = rigs[place < 1 ? 1 : 2].aim;
    const float share = place < 1 ? place : place - 1;
    return {glm::mix(from.screenPosition, to.screenPosition, share),
            std::lerp(from.horizontalDamping, to.horizontalDamping, share),
            std::lerp(from.verticalDamping, to.verticalDamping, share)};
}

void CameraRig::Describe(TypeBuilder<CameraRig>& type) {
    type.Fields<&CameraRig::height, &CameraRig::radius, &CameraRig::aim>();
}

void FreeLookCamera::Describe(TypeBuilder<FreeLookCamera>& type) {
    type.Base<VirtualCamera>();
    type.Fields<&FreeLookCamera::rigs, &FreeLookCamera::recentering>();
}

} // namespace engine
