/*
 * Gives a bait trap's animation clips something to call: the methods start particles with a
 * vibration, set animator parameters or play a sound. They keep no state of their own and do not
 * call each other, so the order of the scene lies in the clips; what lasts is held in the
 * animators' booleans.
 */
#include "monsters/twisted_strand_trap_animation_events.h"

#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/math/random.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "sound/vibration_manager.h"

namespace murkwell {

void TwistedStrandTrapAnimationEvents::MortarFire() {
    mortarFireParticles->Play();
    Shake(mortarFireVibration);
}

void TwistedStrandTrapAnimationEvents::MortarHit() {
    mortarHitParticles->Play();
    Shake(mortarHitVibration);
}

void TwistedStrandTrapAnimationEvents::StartTrap() {
    // The boolean stays set until ResetTrap clears it, while the monster gets a one-time trigger.
    trapAnimator->SetBool("TrapActive", true);
    monsterAnimator->SetTrigger("TriggerTrap");
}
void TwistedStrandTrapAnimationEvents::ResetTrap() { trapAnimator->SetBool("TrapActive", false); }
// Goes to mainTrapAnimator, not to the trapAnimator that StartTrap and ResetTrap use, and no
// method here sets it back to false.
void TwistedStrandTrapAnimationEvents::SetDestroyed() { mainTrapAnimator->SetBool("IsDestroyed", true); }
void TwistedStrandTrapAnimationEvents::StartMonsterAnimations() { monsterAnimator->SetTrigger("Start"); }
void TwistedStrandTrapAnimationEvents::StartBaitEat() { monsterAnimator->SetTrigger("Eat"); }

// One clip is drawn from the list at each call, so repeated scenes can sound different.
void TwistedStrandTrapAnimationEvents::PlayEmergeSFX() { trapAudioSource->PlayOnce(Random::Pick(emergeSFXClips)); }
void TwistedStrandTrapAnimationEvents::PlayEmergeCallSFX() {
    trapAudioSource->PlayOnce(Random::Pick(emergeCallSFXClips));
}
void TwistedStrandTrapAnimationEvents::PlayTrappedSFX() { trapAudioSource->PlayOnce(Random::Pick(trappedSFXClips)); }
void TwistedStrandTrapAnimationEvents::PlayEatingSFX() { trapAudioSource->PlayOnce(eatingSFXClip); }
void TwistedStrandTrapAnimationEvents::PlayTriggerSFX() { trapAudioSource->PlayOnce(triggerSFXClip); }
void TwistedStrandTrapAnimationEvents::PlayExplodeSFX() { trapAudioSource->PlayOnce(explodeSFXClip); }
// Takes no clip, unlike PlayOnce: the mortar's source plays what is set on it, and trapAudioSource
// stays free for the trap's own sounds.
void TwistedStrandTrapAnimationEvents::PlayFireSFX() { mortarAudioSource->Play(); }

void TwistedStrandTrapAnimationEvents::Describe(TypeBuilder<TwistedStrandTrapAnimationEvents>& type) {
    using Trap = TwistedStrandTrapAnimationEvents;
    type.Base<Component>();
    type.Fields<&Trap::trapAudioSource, &Trap::mortarAudioSource, &Trap::emergeSFXClips, &Trap::emergeCallSFXClips,
                &Trap::trappedSFXClips, &Trap::eatingSFXClip, &Trap::triggerSFXClip, &Trap::explodeSFXClip,
                &Trap::mainTrapAnimator, &Trap::trapAnimator, &Trap::monsterAnimator, &Trap::mortarFireParticles,
                &Trap::mortarHitParticles, &Trap::mortarFireVibration, &Trap::mortarHitVibration>();
    // Each method is registered under a string; renaming the C++ method alone leaves the string as
    // it was.
    type.Method<&Trap::MortarFire>("MortarFire");
    type.Method<&Trap::MortarHit>("MortarHit");
    type.Method<&Trap::StartTrap>("StartTrap");
    type.Method<&Trap::ResetTrap>("ResetTrap");
    type.Method<&Trap::SetDestroyed>("SetDestroyed");
    type.Method<&Trap::StartMonsterAnimations>("StartMonsterAnimations");
    type.Method<&Trap::StartBaitEat>("StartBaitEat");
    type.Method<&Trap::PlayEmergeSFX>("PlayEmergeSFX");
    type.Method<&Trap::PlayEmergeCallSFX>("PlayEmergeCallSFX");
    type.Method<&Trap::PlayTrappedSFX>("PlayTrappedSFX");
    type.Method<&Trap::PlayEatingSFX>("PlayEatingSFX");
    type.Method<&Trap::PlayTriggerSFX>("PlayTriggerSFX");
    type.Method<&Trap::PlayExplodeSFX>("PlayExplodeSFX");
    type.Method<&Trap::PlayFireSFX>("PlayFireSFX");
}

} // namespace murkwell
