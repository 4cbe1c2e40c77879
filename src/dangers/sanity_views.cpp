/*
 * Shows the player's sanity on screen in two independent ways. One component turns lost sanity
 * into a lens effect through a curve, if the settings allow it. The other feeds the present value
 * to an animator and lets particles grow with the speed of the loss. Both read the values each
 * frame and change nothing in the sanity itself.
 */
#include "dangers/sanity_views.h"

#include <algorithm>

#include "boat/player.h"
#include "core/application_events.h"
#include "core/game_manager.h"
#include "dangers/player_sanity.h"
#include "engine/reflection/type_builder.h"
#include "settings/settings_save_data.h"

namespace murkwell {

void SanityChromaticAberration::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnSettingChanged, &SanityChromaticAberration::OnSettingChanged);
    // The listener hears only of changes, so the current setting is read once here.
    RefreshPanicVisuals();
}
void SanityChromaticAberration::OnSettingChanged(SettingType setting) {
    if (setting == SettingType::PANIC_VISUALS) RefreshPanicVisuals();
}
void SanityChromaticAberration::RefreshPanicVisuals() {
    const auto settings = Game().SettingsSaveData();
    // Missing settings, or a value other than 1, leave the effect off.
    panicVisualsEnabled = settings && settings->panicVisuals == 1;
}

void SanityChromaticAberration::OnFrame() {
    const float magnitude = Magnitude();
    // The profile is written only when the strength changes. Switching the setting off shows up
    // here as a change to 0, which clears the effect.
    if (magnitude == previousMagnitude) return;
    previousMagnitude = magnitude;
    if (auto* effect = volumeProfile->Find(EffectKind::CHROMATIC_ABERRATION)) effect->intensity = magnitude;
}

float SanityChromaticAberration::Magnitude() const {
    const GameManager& game = Game();
    if (!panicVisualsEnabled || !game.IsPlaying || !game.Player) return 0;
    // The curve runs over lost sanity: a sanity of 0.3 is looked up at 0.7.
    return chromaticAberrationCurve.Evaluate(1 - game.Player->Sanity->CurrentSanity());
}

void SanityChromaticAberration::Describe(TypeBuilder<SanityChromaticAberration>& type) {
    type.Base<Component>();
    type.Fields<&SanityChromaticAberration::chromaticAberrationCurve, &SanityChromaticAberration::volumeProfile>();
}

void SanityUI::OnEnabled() {
    if (playerSanity) sanityAnimator->SetFloat("Sanity", playerSanity->CurrentSanity());
}

void SanityUI::OnFrame() {
    if (!playerSanity) {
        // The frame that finds the player only keeps the reference; the display starts with the
        // next one.
        if (const auto& player = Game().Player) playerSanity = player->Sanity;
        return;
    }
    sanityAnimator->SetFloat("Sanity", playerSanity->CurrentSanity());
    // Despite the name of the effect, its strength follows the loss: a rate of -0.1 gives 0.7, a
    // loss of a seventh a second or more gives 1, and any gain gives 0. Sizes from 1 to 3 then
    // make 2.4 at 0.7. At 0 the emission stops, while size and lifetime rest at their minimum.
    const float strength = std::clamp(-playerSanity->RateOfChange * 7, 0.0f, 1.0f);
    const float size = minSize + (maxSize - minSize) * strength;
    const float lifetime = minParticleLifetime + (maxParticleLifetime - minParticleLifetime) * strength;
    sanityIncreasingEffect->emissionRate = maxParticleIntensity * strength;
    sanityIncreasingEffect->startSize = {size, size};
    sanityIncreasingEffect->startLifetime = {lifetime, lifetime};
}

void SanityUI::Describe(TypeBuilder<SanityUI>& type) {
    type.Base<Component>();
    type.Fields<&SanityUI::sanityAnimator, &SanityUI::sanityIncreasingEffect, &SanityUI::maxParticleIntensity,
                &SanityUI::minSize, &SanityUI::maxSize, &SanityUI::minParticleLifetime, &SanityUI::maxParticleLifetime,
                &SanityUI::playerSanity>();
}

} // namespace murkwell
