/*
 * Runs an effect that ends by itself. Activate() starts particles, sound and a countdown and
 * changes the player's sanity; DelayedDeactivate() waits out the duration from AbilityData, fades
 * the sound and then calls Deactivate(). Meanwhile OnFrame() renews the vibration as long as
 * isActive is set.
 */
#include "abilities/banish_ability.h"

#include "abilities/ability_data.h"
#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "dangers/player_sanity.h"
#include "engine/async/waits.h"
#include "engine/audio/audio_source.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "engine/tweens/tween.h"
#include "sound/fade_audio.h"
#include "sound/vibration_manager.h"

namespace murkwell {

bool BanishAbility::Activate() {
    CustomDebug::EditorLog("[BanishAbility] Activate()");
    vfxParticles->startLifetime = {AbilityData->duration, AbilityData->duration};
    // A fade left over from an earlier use would go on lowering the volume and then stop the
    // source started here.
    Tweens::KillAll(*mainSFX);
    mainSFX->volume = 1;
    mainSFX->Play();
    vfx->SetActive(true);
    // The old countdown must go before a new one starts: used again after 8 of 10 seconds, the
    // sound then fades at 18 and not at 10.
    deactivation.Stop();
    deactivation = StartRoutine(DelayedDeactivate());
    Game().Player->Sanity->ChangeSanity(sanityLossOnActivate);
    isActive = true;
    return Ability::Activate();
}

Routine BanishAbility::DelayedDeactivate() {
    co_await Seconds(AbilityData->duration);
    PlaySound(endSFX, endSFXVolume);
    FadeOut(*mainSFX, 0.5f).OnCompleted(mainSFX.Get(), &AudioSource::Stop);
    co_await Seconds(animationEndDuration);
    Deactivate();
}

void BanishAbility::Deactivate() {
    Ability::Deactivate();
    vfx->SetActive(false);
}

void BanishAbility::OnFrame() {
    // Waits for the last vibration to finish, or each frame would start it afresh.
    if (!isActive || Game().VibrationManager->IsPlayingVibration()) return;
    Shake(AbilityData->primaryVibration, false);
}

void BanishAbility::Describe(TypeBuilder<BanishAbility>& type) {
    type.Base<Ability>();
    type.Fields<&BanishAbility::vfx, &BanishAbility::animationEndDuration, &BanishAbility::vfxParticles,
                &BanishAbility::sanityLossOnActivate, &BanishAbility::mainSFX, &BanishAbility::endSFX,
                &BanishAbility::endSFXVolume>();
}

} // namespace murkwell
