/*
 * Replaces a rigid body's gravity with forces at several points, so that uneven water tilts it. A
 * timer samples how strong the waves are at the object, the fixed step smooths that sample, and
 * Lift then uses the smoothed value for each effector. Disabling hands gravity back to the body.
 */
#include "sea/buoyant_object.h"

#include <algorithm>

#include "core/game_manager.h"
#include "engine/async/timed_calls.h"
#include "engine/math/approach.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigid_body.h"
#include "engine/reflection/type_builder.h"
#include "sea/wave_controller.h"

namespace murkwell {
namespace {

constexpr float secondsBetweenLooks = 0.5f;
// With objectDepth at 0 the division in Lift uses 0.01 instead, which caps the lift at 100 times
// strength times gravity.
constexpr float leastDepth = 0.01f; // the lift has no end at 0

} // namespace

void BuoyantObject::OnEnabled() { rb->usesGravity = false; }

void BuoyantObject::OnFirstFrame() {
    // A static object takes one sample and starts no timer.
    if (isStatic) return UpdateWaveSteepness();
    TimedCalls::Repeat({this, &BuoyantObject::UpdateWaveSteepness}, secondsBetweenLooks, secondsBetweenLooks);
}

void BuoyantObject::UpdateWaveSteepness() { waveSteepness = Game().WaveController->WaveFactorAt(Position()); }

void BuoyantObject::OnFixedStep() {
    const WaveController& waves = *Game().WaveController;
    // The sample changes only twice a second, so it is eased in; used directly, it would make the
    // water height jump. This has to come before the loop, as Lift reads the result.
    SmoothedWaveSteepness = Approach(SmoothedWaveSteepness, waveSteepness, Time::fixedDelta);
    CurrentWaveSteepness = SmoothedWaveSteepness * waves.steepness;
    for (const auto& effector : effectors) Lift(waves, effector->Position());
}

void BuoyantObject::Lift(const WaveController& waves, const Vector3& effector) {
    const Vector3 gravity = Physics::gravity * gravityModifier;
    // The weight is shared among the points, and it is applied before the test for water, so
    // points in the air still fall. The size can't be 0, because Lift is called from the loop over
    // effectors.
    rb->AddForceAt(gravity / static_cast<float>(effectors.size()), effector, ForceMode::ACCELERATION);

    const float depth = waves.HeightAt(effector, SmoothedWaveSteepness) - effector.y;
    if (depth <= 0) return;
    // Lift grows down to a depth of 1 and then stays level. With strength 1 and objectDepth 2, a
    // point 0.5 deep gets a quarter of gravity upwards. Unlike the weight, this is not divided
    // among the points.
    const float lift = strength * std::min(depth, 1.0f) / std::max(objectDepth, leastDepth) * -Physics::gravity.y;
    rb->AddForceAt(up * lift, effector, ForceMode::ACCELERATION);
    // Drag is added once for each point under water, so a body with more points submerged is
    // slowed more.
    rb->AddForce(-rb->Velocity() * (velocityDrag * Time::fixedDelta), ForceMode::VELOCITY_CHANGE);
    rb->AddTorque(-rb->AngularVelocity() * (angularDrag * Time::fixedDelta), ForceMode::IMPULSE);
}

void BuoyantObject::OnDisabled() {
    // The body may be gone before this component is.
    if (rb) rb->usesGravity = true;
}

void BuoyantObject::Describe(TypeBuilder<BuoyantObject>& type) {
    type.Base<Component>();
    type.Fields<&BuoyantObject::rb, &BuoyantObject::effectors, &BuoyantObject::isStatic, &BuoyantObject::strength,
                &BuoyantObject::objectDepth, &BuoyantObject::gravityModifier, &BuoyantObject::velocityDrag,
                &BuoyantObject::angularDrag>();
    type.Property<&BuoyantObject::CurrentWaveSteepness>("CurrentWaveSteepness");
}

} // namespace murkwell
