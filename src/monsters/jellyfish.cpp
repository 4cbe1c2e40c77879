/*
 * Raises and sinks jellyfish, lets them burst when the boat comes close, and infects the cargo
 * through the spores. JellyfishController polls the clock and the banish ability and calls Show or
 * Hide on its swarm; each Jellyfish ignores calls that do not fit its state. isUp and isChanging
 * hold that state: down, rising, up or sinking. A detected boat starts the explode animation,
 * whose signal releases the spores and sends the jellyfish down.
 */
#include "monsters/jellyfish.h"

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "boat/player_detector.h"
#include "core/custom_debug.h"
#include "core/managers.h"
#include "engine/animation/animator.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"
#include "engine/tweens/transform_tweens.h"
#include "hold/grid_manager.h"
#include "places/ambient_props.h"
#include "places/animation_events.h"
#include "sea/time_controller.h"
#include "sound/vibration_data.h"
#include "sound/vibration_manager.h"

namespace murkwell {

void Jellyfish::Show() {
    // The controller repeats its call at every check, so a jellyfish that is up or still moving
    // has to ignore it. One that burst comes up again at a later check, if it is still night and
    // nothing is banished.
    if (isChanging || isUp) return;
    isChanging = true;
    // Has to come before the move: OnEnabled puts the jellyfish at downY, where the rise begins.
    object->SetActive(true);
    MoveTo(upY, riseDuration, &Jellyfish::OnRisen);
}

void Jellyfish::OnRisen() {
    // Listening starts only at the top, so a boat that passes over a rising jellyfish does not set
    // it off.
    playerDetector->OnPlayerDetected.Add(this, &Jellyfish::OnPlayerDetected);
    isUp = true;
    isChanging = false;
    waterTrailObject->SetActive(true);
}

void Jellyfish::Hide(bool didHit) {
    if (isChanging || !isUp) return;
    // Cleared at the start of the sinking, while Show sets it only at the end of the rise: isUp
    // means fully up.
    isUp = false;
    isChanging = true;
    playerDetector->OnPlayerDetected.Remove(this, &Jellyfish::OnPlayerDetected);
    waterTrailObject->SetActive(false);
    MoveTo(downY, didHit ? retreatDuration : fallDuration, &Jellyfish::OnSunk);
}

void Jellyfish::OnSunk() {
    isChanging = false;
    object->SetActive(false);
}

void Jellyfish::MoveTo(float height, float seconds, void (Jellyfish::*whenThere)()) {
    TweenValue(
        *transform, [this] { return Position().y; },
        [this](float y) {
            // Reads x and z afresh at each step, so a sideways move during the tween is kept and
            // only the height is driven.
            transform->SetPosition({Position().x, y, Position().z});
        },
        height, seconds)
        .OnCompleted(this, whenThere);
}

void Jellyfish::OnEnabled() {
    rotator->counterClockwise = counterClockwise;
    transform->SetPosition({Position().x, downY, Position().z});
    // Starts at the inner end of the swing. With a radius of 10 and a variance of 2, the body goes
    // from 8 to 12 and back; with no variance it stays at 10.
    bodyTransform->SetLocalPosition({0, 0, orbitRadius - orbitVariance});
    // The loop has no end of its own. Without this, enabling the object again would leave two
    // tweens writing the same z.
    varianceTween.Kill();
    if (orbitVariance != 0) Swing();
}

void Jellyfish::Swing() {
    varianceTween = TweenLocalZ(*bodyTransform, orbitRadius + orbitVariance, varianceSpeed)
                        .Delay(varianceDelay)
                        .Ease(Easing::IN_OUT_SINE)
                        .Loop(TweenLoop::PING_PONG);
}

void Jellyfish::OnDisabled() { StopListening(); }

void Jellyfish::StopListening() {
    playerDetector->OnPlayerDetected.Remove(this, &Jellyfish::OnPlayerDetected);
    animationEvents->OnSignalFired.Remove(this, &Jellyfish::OnChargeUpComplete);
}

void Jellyfish::OnPlayerDetected() {
    CustomDebug::EditorLog("[Jellyfish] OnPlayerDetected()");
    // Drops the detection listener, so that a boat still in range cannot start the explosion a
    // second time while it charges.
    StopListening();
    animationEvents->OnSignalFired.Add(this, &Jellyfish::OnChargeUpComplete);
    explodeAnimator->SetTrigger("explode");
}

void Jellyfish::OnChargeUpComplete() {
    CustomDebug::EditorLog("[Jellyfish] OnChargeUpComplete()");
    StopListening();
    Instantiate(sporeEffectPrefab, bodyTransform->Position(), bodyTransform->Rotation());
    Hide(true);
    Shake(explodeVibration);
}

void JellyfishController::OnEnabled() {
    Listen(Abilities().OnToggled(banishAbility), &JellyfishController::OnBanishToggled);
}

void JellyfishController::OnBanishToggled(bool isActive) {
    if (isActive) HideAll(true);
}

void JellyfishController::OnFrame() {
    timeUntilNextCheck -= Time::delta;
    if (timeUntilNextCheck > 0) return;
    // The overshoot is dropped: with checks 1 s apart and frames of 0.3 s, the next check comes
    // after 1.2 s. The timer begins at zero, so the first frame already checks.
    timeUntilNextCheck = timeBetweenChecks;
    if (Clock().IsDaytime) return HideAll(false);
    if (Abilities().GetIsAbilityActive(banishAbility)) return;
    for (const auto& jellyfish : jellyfishes) jellyfish->Show();
}

void JellyfishController::HideAll(bool didHit) {
    for (const auto& jellyfish : jellyfishes) jellyfish->Hide(didHit);
}

void JellySporeCollision::OnTriggerEntered(Collider& other) {
    if (hasTriggered || !other.HasTag("Player")) return;
    // Each cloud infects once, however often the boat leaves it and returns.
    hasTriggered = true;
    Grids().InfectRandomItemInInventory();
}

void Jellyfish::Describe(TypeBuilder<Jellyfish>& type) {
    type.Base<Component>();
    type.Fields<&Jellyfish::playerDetector, &Jellyfish::sporeEffectPrefab, &Jellyfish::explodeAnimator,
                &Jellyfish::animationEvents, &Jellyfish::bodyTransform, &Jellyfish::waterTrailObject,
                &Jellyfish::rotator, &Jellyfish::upY, &Jellyfish::downY, &Jellyfish::riseDuration,
                &Jellyfish::fallDuration, &Jellyfish::retreatDuration, &Jellyfish::orbitRadius,
                &Jellyfish::orbitVariance, &Jellyfish::varianceSpeed, &Jellyfish::varianceDelay,
                &Jellyfish::counterClockwise, &Jellyfish::explodeVibration>();
    type.Property<&Jellyfish::isUp>("isUp");
}
void JellyfishController::Describe(TypeBuilder<JellyfishController>& type) {
    type.Base<Component>();
    type.Fields<&JellyfishController::jellyfishes, &JellyfishController::timeBetweenChecks,
                &JellyfishController::banishAbility>();
}
void JellySporeCollision::Describe(TypeBuilder<JellySporeCollision>& type) { type.Base<Component>(); }

} // namespace murkwell
