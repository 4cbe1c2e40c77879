/*
 * Turns the motion of the boat and the sea into pitch and volume, afresh on each frame. A speed or
 * a wave steepness becomes a fraction, and the fraction picks a point between a minimum and a
 * maximum. The engine also changes its clip with the hull, falls silent while monsters hold the
 * boat, and runs a second source for ooze, whose volume moves step by step instead of jumping.
 */
#include "sound/boat_audio.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "boat/player_controller.h"
#include "boat/player_stats.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/math/approach.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "ooze/ooze_patch_manager.h"
#include "saves/save_data.h"
#include "sea/buoyant_object.h"
#include "upgrades/upgrade_data.h"
#include "upgrades/upgrade_manager.h"

namespace murkwell {

void PlayerEngineAudio::OnCreated() {
    audioSource->pitch = minPitch;
    audioSource->volume = minVolume;
    // The event tells only of later changes, so the clip for the hull in the save is asked for
    // here.
    OnUpgradesChanged(Game().UpgradeManager->GetHullUpgradeDataByTier(Record().HullTier()));
}

void PlayerEngineAudio::OnEnabled() { Listen(Events().OnUpgradesChanged, &PlayerEngineAudio::OnUpgradesChanged); }

void PlayerEngineAudio::OnUpgradesChanged(Asset<UpgradeData> upgradeData) {
    const auto hull = upgradeData.As<HullUpgradeData>();
    // An upgrade that is no hull, or a hull without an engine clip, leaves the present sound as it
    // is.
    if (!hull || !hull->engineAudioClip.IsSet()) return;
    Assets::Load<AudioClip>(hull->engineAudioClip, {this, [this](Asset<AudioClip> clip) {
                                                        // The source may be gone by the time the clip
                                                        // arrives. If the load fails, the old clip plays on.
                                                        if (!clip || !audioSource) return;
                                                        audioSource->clip = clip;
                                                        audioSource->Play();
                                                    }});
}

void PlayerEngineAudio::OnFirstFrame() {
    // Settled once, on the first frame: OnFrame calls UpdateOoze only if the manager was there by
    // then.
    shouldUpdateOoze = bool(Game().OozePatchManager);
    if (oozeAudioSource) shouldUpdateOoze ? oozeAudioSource->Play() : oozeAudioSource->Stop();
}

void PlayerEngineAudio::OnFrame() {
    const PlayerController& boat = *playerControllerRef;
    const float speed = glm::length(boat.Velocity());
    if (boat.IsAutoMoving()) {
        // The boat's set speed takes the place of the measured one while it moves by itself. The
        // ooze below follows the measured speed in both cases.
        UpdateEngine(boat.autoMoveSpeed * autoMoveVelocityModifier, autoMovePitchModifier);
    } else {
        UpdateEngine(speed, 1);
    }
    if (shouldUpdateOoze) UpdateOoze(speed);
}

void PlayerEngineAudio::UpdateEngine(float speed, float pitchFactor) {
    const bool isHeld = Game().PlayerStats->AttachedMonsterCount > 0;
    if (attachedMonsterLoopingAudioSource) attachedMonsterLoopingAudioSource->volume = isHeld ? 1 : 0;
    if (isHeld) {
        // Only the volume is cut. The source plays on and keeps its pitch, so the engine is heard
        // again on the first frame without a monster.
        audioSource->volume = 0;
        return;
    }
    // With a velocityModifier of 0.1, a speed of 5 gives 0.5, and pitches from 0.8 to 1.2 then
    // give 1.0 before pitchFactor. From a speed of 10 on the effort stays at 1.
    const float effort = std::clamp(speed * velocityModifier, 0.0f, 1.0f);
    audioSource->pitch = std::lerp(minPitch, maxPitch, effort) * pitchFactor;
    audioSource->volume = std::lerp(minVolume, maxVolume, effort);
}

void PlayerEngineAudio::UpdateOoze(float speed) {
    // Away from ooze the target stays 0 and the pitch is left alone, so the sound fades out at the
    // pitch it had.
    float target = 0;
    if (Game().OozePatchManager->isOozeNearToPlayer) {
        const float effort = std::clamp(speed * oozeVelocityModifier, 0.0f, 1.0f);
        oozeAudioSource->pitch = std::lerp(oozeMinPitch, oozeMaxPitch, effort);
        target = std::lerp(oozeMinVolume, oozeMaxVolume, effort);
    }
    // The step grows with the length of the frame, to keep the pace alike at different frame
    // rates: 0.02 seconds and a modifier of 2 give 0.04.
    oozeAudioSource->volume = Approach(oozeAudioSource->volume, target, Time::delta * oozeChangeModifier);
}

void BoatWakeAudio::OnFrame() {
    const float speed = glm::length(playerControllerRef->Velocity());
    // The clamp holds the volume at maxVolume however fast the boat gets. With a modifier of 0.25
    // and volumes from 0.2 to 0.6, a speed of 2 gives 0.4.
    audioSource->volume = std::lerp(minVolume, maxVolume, std::clamp(speed * velocityModifier, 0.0f, 1.0f));
}

void HeavyWavesAudio::OnFrame() {
    // A steepness of 0.3 in a range from 0.1 to 0.5 lies halfway, which gives the mean of the two
    // volumes.
    const float roughness = FractionOf(buoyantObject->CurrentWaveSteepness, minSteepness, maxSteepness);
    audioSource->volume = std::lerp(minVolume, maxVolume, roughness);
}

// shouldUpdateOoze isn't listed, as it is worked out on the first frame.
void PlayerEngineAudio::Describe(TypeBuilder<PlayerEngineAudio>& type) {
    type.Base<Component>();
    type.Fields<&PlayerEngineAudio::playerControllerRef, &PlayerEngineAudio::audioSource,
                &PlayerEngineAudio::attachedMonsterLoopingAudioSource, &PlayerEngineAudio::oozeAudioSource,
                &PlayerEngineAudio::velocityModifier, &PlayerEngineAudio::minPitch, &PlayerEngineAudio::maxPitch,
                &PlayerEngineAudio::minVolume, &PlayerEngineAudio::maxVolume, &PlayerEngineAudio::oozeMinPitch,
                &PlayerEngineAudio::oozeMaxPitch, &PlayerEngineAudio::oozeMinVolume, &PlayerEngineAudio::oozeMaxVolume,
                &PlayerEngineAudio::oozeChangeModifier, &PlayerEngineAudio::oozeVelocityModifier,
                &PlayerEngineAudio::autoMoveVelocityModifier, &PlayerEngineAudio::autoMovePitchModifier>();
}
void BoatWakeAudio::Describe(TypeBuilder<BoatWakeAudio>& type) {
    type.Base<Component>();
    type.Fields<&BoatWakeAudio::audioSource, &BoatWakeAudio::playerControllerRef, &BoatWakeAudio::velocityModifier,
                &BoatWakeAudio::minVolume, &BoatWakeAudio::maxVolume>();
}
void HeavyWavesAudio::Describe(TypeBuilder<HeavyWavesAudio>& type) {
    type.Base<Component>();
    type.Fields<&HeavyWavesAudio::audioSource, &HeavyWavesAudio::buoyantObject, &HeavyWavesAudio::minSteepness,
                &HeavyWavesAudio::maxSteepness, &HeavyWavesAudio::minVolume, &HeavyWavesAudio::maxVolume>();
}

} // namespace murkwell
