/*
 * Lets arms rise beside the boat and tells when their attack is over. Once enabled, an arm waits,
 * sets off its animation, and from then on the clips call back into it, while OnFrame moves and
 * turns it by two strengths that those calls change. AttackFinished sets its flag before it raises
 * the event, because the group answers by asking all members and must already count the one that
 * reports. A group that has to leave early asks its arms to exit and waits for the same flags.
 */
#include "dangers/attacking_tentacle.h"

#include <algorithm>

#include "boat/boat_place.h"
#include "core/game_manager.h"
#include "engine/animation/animator.h"
#include "engine/async/timed_calls.h"
#include "engine/async/waits.h"
#include "engine/math/approach.h"
#include "engine/math/rotations.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "sea/wave_controller.h"
#include "sound/audio_player.h"
#include "sound/vibration_manager.h"

namespace murkwell {

void AttackingTentacle::OnEnabled() { TimedCalls::Once({this, &AttackingTentacle::PlayAnimation}, animationDelay); }

void AttackingTentacle::PlayAnimation() {
    animator->SetTrigger("play");
    Shake(emergeVibration);
}

void AttackingTentacle::Play(const AssetReference<AudioClip>& sound) {
    Game().AudioPlayer->PlaySFX(sound, AudioLayer::SFX_WORLD);
}

void AttackingTentacle::OnFrame() {
    const float step = Time::delta;
    // This strength only ever runs down here; StartTrackingPlayer fills it again. A
    // trackingStrength above 1 is clamped below, so the arm keeps up fully until the value has
    // sunk under 1.
    playerFollowStrength = Approach(playerFollowStrength, 0.0f, step);
    // Unlike the strength above, this one heads for a target that the clips switch between 1 and
    // 0, so turning fades in and out rather than jumping.
    playerTrackingStrength = Approach(playerTrackingStrength, playerTrackingStrengthTarget, step);
    const float follow = std::clamp(playerFollowStrength, 0.0f, 1.0f);
    Vector3 place = Approach(Position(), PlaceBesideBoat(tentacleAnchorPos), step * 5 * follow);
    // Else it would strike below or above a boat on a wave.
    place.y = Game().WaveController->HeightAt(place);
    transform->SetPosition(place);

    Vector3 toBoat = BoatTransform().Position() - Position();
    // Flattened, so that the arm turns towards the boat without tipping over when the two are at
    // different heights.
    toBoat.y = 0;
    // The share of the remaining turn made in this frame: at full strength and a frame of 0.01
    // seconds it is 0.4.
    const float turn = step * 40 * std::clamp(playerTrackingStrength, 0.0f, 1.0f);
    // Right above or below the boat there is no direction to look in, and the arm stays as it is.
    if (toBoat != Vector3(0)) transform->SetRotation(Slerp(transform->Rotation(), LookRotation(toBoat), turn));
}

void AttackingTentacle::StartTrackingPlayer() {
    // Off again, so that PlaySplashEffect has something to switch on later in the clip.
    splashEffect->SetActive(false);
    playerTrackingStrengthTarget = 1;
    playerFollowStrength = trackingStrength;
}

void AttackingTentacle::PlaySplashEffect() { splashEffect->SetActive(true); }

void AttackingTentacle::TurnOffColliders() {
    for (const auto& collider : colliders) collider->SetEnabled(false);
}

// Only a request: IsAttackFinished stays false until the clip that follows calls AttackFinished.
void AttackingTentacle::RequestAttackFinish() { animator->SetBool("exit", true); }

void AttackingTentacle::AttackFinished() {
    IsAttackFinished = true;
    OnAttackComplete.Raise();
}

void TentaclesWorldEvent::Activate() {
    Log("Activate()");
    for (const auto& member : members) member->OnAttackComplete.Add(this, &TentaclesWorldEvent::OnSingleAttackComplete);
}

bool TentaclesWorldEvent::GetAllAttacksFinished() const {
    // True for an empty group as well, so such a group does not keep DelayedEventFinish waiting.
    return std::ranges::all_of(members, [](const auto& member) { return member->IsAttackFinished; });
}

void TentaclesWorldEvent::OnSingleAttackComplete() {
    Log("OnSingleAttackComplete()");
    // Each arm reports for itself; of three, the first two to finish find another still busy and
    // nothing happens.
    if (GetAllAttacksFinished()) RequestEventFinish();
}

void TentaclesWorldEvent::Leave() {
    for (const auto& member : members) member->RequestAttackFinish();
    StartRoutine(DelayedEventFinish());
}

Routine TentaclesWorldEvent::DelayedEventFinish() {
    // Vanishing at once would cut off the arms while they sink. If all have finished already,
    // there is nothing left to wait for.
    co_await Until([this] { return GetAllAttacksFinished(); });
    Vanish();
}

void AttackingTentacle::Describe(TypeBuilder<AttackingTentacle>& type) {
    type.Base<WorldEvent>();
    type.Fields<&AttackingTentacle::emergeSFX, &AttackingTentacle::submergeSFX, &AttackingTentacle::attackSFX,
                &AttackingTentacle::emergeVibration, &AttackingTentacle::animator, &AttackingTentacle::splashEffect,
                &AttackingTentacle::tentacleAnchorPos, &AttackingTentacle::trackingStrength,
                &AttackingTentacle::animationDelay, &AttackingTentacle::colliders>();
    // The clips call these methods by the quoted names, so a new name here needs the same change
    // in the clips.
    type.Method<&AttackingTentacle::PlayEmergeSFX>("PlayEmergeSFX");
    type.Method<&AttackingTentacle::PlaySubmergeSFX>("PlaySubmergeSFX");
    type.Method<&AttackingTentacle::PlayAttackSFX>("PlayAttackSFX");
    type.Method<&AttackingTentacle::StartTrackingPlayer>("StartTrackingPlayer");
    type.Method<&AttackingTentacle::StopTrackingPlayer>("StopTrackingPlayer");
    type.Method<&AttackingTentacle::PlaySplashEffect>("PlaySplashEffect");
    type.Method<&AttackingTentacle::TurnOffColliders>("TurnOffColliders");
    type.Method<&AttackingTentacle::AttackFinished>("AttackFinished");
}
void TentaclesWorldEvent::Describe(TypeBuilder<TentaclesWorldEvent>& type) { type.Base<WorldEvent>(); }
void AttackingTentacleWorldEvent::Describe(TypeBuilder<AttackingTentacleWorldEvent>& type) {
    type.Base<TentaclesWorldEvent>();
    // The list is inherited, but each kind of group registers it under a name of its own, here and
    // for the vines below. The common base registers no list, so a new kind has to do it too.
    type.Field<&AttackingTentacleWorldEvent::members>("tentacles");
}
void VinesWorldEvent::Describe(TypeBuilder<VinesWorldEvent>& type) {
    type.Base<TentaclesWorldEvent>();
    type.Field<&VinesWorldEvent::members>("vines");
}

} // namespace murkwell
