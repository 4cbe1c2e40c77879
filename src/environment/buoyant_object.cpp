/*
 * Floats a rigid body on the waves by pushing at a set of effectors. The wave factor at the
 * object's place is read once if it is static, otherwise twice a second. Each fixed step eases a
 * smoothed copy towards that value, and Lift then uses the copy to find the water's height at each
 * effector and applies gravity, lift and drag there.
 */
#include "environment/buoyant_object.h"

#include <algorithm>

#include "core/game_manager.h"
#include "engine/async/timed_calls.h"
#include "engine/math/approach.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigid_body.h"
#include "engine/reflection/type_builder.h"
#include "environment/wave_controller.h"
#include "environment/wave_displacement.h"

namespace murkwell {
namespace {

constexpr float secondsBetweenLooks = 0.5f;

} // namespace

void BuoyantObject::OnCreated() { waveController = GameManager::Instance->WaveController; }

void BuoyantObject::OnFirstFrame() {
    if (isStatic) return UpdateWaveSteepness();
    TimedCalls::Repeat({this, &BuoyantObject::UpdateWaveSteepness}, secondsBetweenLooks, secondsBetweenLooks);
}

void BuoyantObject::UpdateWaveSteepness() {
    waveSteepness = GameManager::Instance->WaveController->WaveFactorAt(Position());
}

void BuoyantObject::OnFixedStep() {
    // The factor jumps at each reading, so the height of the water follows this smoothed copy
    // instead and the body isn't jolted.
    SmoothedWaveSteepness = Approach(SmoothedWaveSteepness, waveSteepness, Time::fixedDelta);
    CurrentWaveSteepness = SmoothedWaveSteepness * waveController->steepness;
    for (const auto& effector : effectors) Lift(effector->Position());
}

void BuoyantObject::Lift(const Vector3& effector) {
    const Vector3 gravity = Physics::gravity * gravityModifier;
    // Each effector carries an equal share: with four of them each applies a quarter, which adds
    // up to one whole gravity. Without effectors Lift isn't called, so the divisor is at least
    // one.
    rb->AddForceAt(gravity / static_cast<float>(effectors.size()), effector, ForceMode::ACCELERATION);

    const float depth = waveController->HeightAt(effector, SmoothedWaveSteepness) - effector.y;
    if (depth <= 0) return;
    // Depth counts only up to 1. With strength 2, objectDepth 4 and a depth of 3 this is 2 * 1 /
    // 4, half of gravity. Unlike gravity it isn't shared out, so more effectors lift more.
    const float lift = strength * std::min(depth, 1.0f) / objectDepth * -Physics::gravity.y;
    rb->AddForceAt(up * lift, effector, ForceMode::ACCELERATION);
    rb->AddForce(-rb->Velocity() * (velocityDrag * Time::fixedDelta), ForceMode::VELOCITY_CHANGE);
    rb->AddTorque(-rb->AngularVelocity() * (angularDrag * Time::fixedDelta), ForceMode::IMPULSE);
}

void BuoyantObject::OnDisabled() {
    // The pull that Lift applies ends with this component, so the body goes back to the engine's
    // own gravity.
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
