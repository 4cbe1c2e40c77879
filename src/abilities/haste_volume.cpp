/*
 * Drives the vignette and motion blur of a volume profile from the boost's burn. The ability is
 * looked up on creation or, failing that, once it registers; from then on each frame moves a
 * smoothed burn towards its target and writes both intensities from it.
 */
#include "abilities/haste_volume.h"

#include <algorithm>

#include "abilities/ability_data.h"
#include "abilities/boost_ability.h"
#include "abilities/player_ability_manager.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/math/approach.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void HasteVolume::OnCreated() {
    FetchAbility();
    if (hasteAbility) return;
    Events().OnPlayerAbilityRegistered.Add(this, &HasteVolume::OnPlayerAbilityRegistered);
}

void HasteVolume::FetchAbility() { hasteAbility = Abilities().GetAbilityForData(hasteAbilityData).As<BoostAbility>(); }

void HasteVolume::OnPlayerAbilityRegistered(Asset<AbilityData> abilityData) {
    if (abilityData != hasteAbilityData) return;
    // The manager stores an ability before it raises this event, so the lookup can already find it
    // here.
    FetchAbility();
    Events().OnPlayerAbilityRegistered.Remove(this, &HasteVolume::OnPlayerAbilityRegistered);
}

void HasteVolume::OnFirstFrame() {
    if (!volume->profile->Find(EffectKind::VIGNETTE)) CustomDebug::LogWarning("[HasteVolume] finds no vignette");
    if (!volume->profile->Find(EffectKind::MOTION_BLUR)) CustomDebug::LogWarning("[HasteVolume] finds no motion blur");
}

void HasteVolume::OnFrame() {
    if (!hasteAbility) return;
    // With the effects switched off the target is 0, so they ease back to their defaults instead
    // of stopping at once.
    smoothedBurnValue = Approach(smoothedBurnValue, useHasteVFX ? hasteAbility->CurrentBurnProp : 0, Time::delta);
    SetIntensity(EffectKind::VIGNETTE, defaultVignetteIntensity, hasteVignetteIntensity);
    SetIntensity(EffectKind::MOTION_BLUR, defaultMotionBlurIntensity, hasteMotionBlurIntensity);
}

void HasteVolume::SetIntensity(EffectKind kind, float cool, float hot) {
    VolumeEffect* effect = volume->profile->Find(kind);
    // With cool 0.2, hot 0.6 and a smoothed burn of 0.5 the intensity is 0.4. Only the value used
    // here is clamped, not the stored one.
    if (effect) effect->intensity = cool + std::clamp(smoothedBurnValue, 0.0f, 1.0f) * (hot - cool);
}

void HasteVolume::Describe(TypeBuilder<HasteVolume>& type) {
    type.Base<Component>();
    type.Fields<&HasteVolume::volume, &HasteVolume::hasteAbilityData, &HasteVolume::defaultVignetteIntensity,
                &HasteVolume::defaultMotionBlurIntensity, &HasteVolume::hasteVignetteIntensity,
                &HasteVolume::hasteMotionBlurIntensity>();
}

} // namespace murkwell
