/*
 * Plays a lure until something enters the trigger, then strikes once through TryAttack. From that
 * moment isCurrentlyAttacking locks out further strikes until the animation component raises
 * OnComplete, and an active banish ability blocks them too. The second class plays the sounds of
 * the strike.
 */
#include "monsters/wreck_monster.h"

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "boat/player.h"
#include "core/game_manager.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "places/followers.h"

namespace murkwell {

void WreckMonster::OnEnabled() {
    lureParticles->Play();
    isCurrentlyAttacking = false; // a strike ends where its animator was switched off
    // Toggle events tell of changes, so the present value is applied by hand first; a banish begun
    // while this was disabled would otherwise not reach the animator.
    OnBanishToggled(IsBanished());
    Listen(Abilities().OnToggled(banishAbility), &WreckMonster::OnBanishToggled);
    Listen(animationEvents->OnComplete, &WreckMonster::OnAttackComplete);
}

void WreckMonster::TryAttack() {
    if (isCurrentlyAttacking || IsBanished()) return;
    // The lure is started in OnEnabled alone, so it stays off after a strike until the object is
    // enabled again.
    lureParticles->Stop();
    // The arms aim at the player whatever collider set off the trigger, since OnTriggerEntered
    // drops its argument.
    lookAtTarget->target = Game().Player->transform;
    animator->SetTrigger("Attack");
    isCurrentlyAttacking = true;
}

bool WreckMonster::IsBanished() const { return Abilities().GetIsAbilityActive(banishAbility); }
void WreckMonster::OnBanishToggled(bool isBanished) { animator->SetBool("isBanished", isBanished); }

void WreckMonster::Describe(TypeBuilder<WreckMonster>& type) {
    type.Base<Component>();
    type.Fields<&WreckMonster::lureParticles, &WreckMonster::animator, &WreckMonster::lookAtTarget,
                &WreckMonster::banishAbility, &WreckMonster::animationEvents>();
    type.Property<&WreckMonster::isCurrentlyAttacking>("isCurrentlyAttacking");
}

void WreckMonsterAnimationEvents::OnCreated() {
    // These assignments replace any values the source had before creation, so changes to its
    // distances or blend belong here.
    audioSource->spatialBlend = 1;
    audioSource->minDistance = 25;
    audioSource->maxDistance = 100;
    audioSource->dopplerLevel = 0;
}

void WreckMonsterAnimationEvents::PlaySFXEmerge() { audioSource->PlayOnce(emergeSFX); }
void WreckMonsterAnimationEvents::PlaySFXSlamAttack() { audioSource->PlayOnce(slamAttackSFX); }
void WreckMonsterAnimationEvents::PlaySFXSwipeAttack() { audioSource->PlayOnce(swipeAttackSFX); }
void WreckMonsterAnimationEvents::PlaySFXRetreat() { audioSource->PlayOnce(retreatSFX); }

void WreckMonsterAnimationEvents::Describe(TypeBuilder<WreckMonsterAnimationEvents>& type) {
    using Me = WreckMonsterAnimationEvents;
    type.Base<AnimationEvents>();
    type.Fields<&Me::audioSource, &Me::emergeSFX, &Me::slamAttackSFX, &Me::swipeAttackSFX, &Me::retreatSFX>();
    type.Method<&Me::PlaySFXEmerge>("PlaySFXEmerge");
    type.Method<&Me::PlaySFXSlamAttack>("PlaySFXSlamAttack");
    type.Method<&Me::PlaySFXSwipeAttack>("PlaySFXSwipeAttack");
    type.Method<&Me::PlaySFXRetreat>("PlaySFXRetreat");
}

} // namespace murkwell
