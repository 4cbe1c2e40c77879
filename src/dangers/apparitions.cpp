/*
 * Runs three eerie events around the boat: eyes whose number follows sanity, a ghost that fades
 * once seen, and a wind that points to a place. In each, Activate() sets up the run, OnFrame()
 * watches for what ends it, and Leave() leads to its finish. The eyes and the wind delay that
 * finish until their particles have had time to go. The ghost does the reverse: it asks to finish
 * as it appears and goes on by itself.
 */
#include "dangers/apparitions.h"

#include <algorithm>

#include "boat/boat_place.h"
#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/player_sanity.h"
#include "dangers/world_event_manager.h"
#include "engine/animation/animator.h"
#include "engine/async/timed_calls.h"
#include "engine/audio/audio_source.h"
#include "engine/math/approach.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "places/animation_events.h"
#include "points/poi.h"
#include "points/poi_manager.h"
#include "sound/audio_player.h"
#include "sound/fade_audio.h"

namespace murkwell {

// Nothing may show before Activate() ramps the limit up.
void EyeParticlesWorldEvent::OnCreated() { eyeParticles->maxParticles = 0; }

float EyeParticlesWorldEvent::Madness() const {
    const float sanity = Game().Player->Sanity->CurrentSanity();
    // The highest sanity is given as the start and the lowest as the end, so the fraction grows as
    // sanity falls.
    return FractionOf(sanity, worldEventData->maxSanity, worldEventData->minSanity);
}

void EyeParticlesWorldEvent::Activate() {
    CustomDebug::EditorLog("[EyeParticlesWorldEvent] Activate()");
    // Read once, so sanity that changes later alters neither number nor length. With durations
    // from 10 to 30, a madness of 0.5 gives 20 seconds.
    const float madness = Madness();
    duration = durationMin + madness * (durationMax - durationMin);
    RampTo(particleCountMin + madness * (particleCountMax - particleCountMin), eventFadeInDuration);
    audioSource->Play();
    FadeIn(*audioSource, volumeMax, volumeFadeInDuration);
    WorldEvent::Activate();
}

Tween& EyeParticlesWorldEvent::RampTo(float count, float seconds) {
    // Leave() may come during the fade in; without this, two tweens would write the same count.
    particleTween.Kill();
    particleTween = TweenValue(*this, &EyeParticlesWorldEvent::currentMaxParticleCount, count, seconds);
    // The tween runs on a float because the particle limit is whole; fractions are cut off, so 3.9
    // shows 3.
    return particleTween.OnStep(this,
                                [this] { eyeParticles->maxParticles = static_cast<int>(currentMaxParticleCount); });
}

void EyeParticlesWorldEvent::OnFrame() {
    // A duration of 0 or less means not yet started or already run out, so the countdown asks for
    // the finish only once per run.
    if (finishRequested || duration <= 0) return;
    duration -= Time::delta;
    if (duration <= 0) RequestEventFinish();
}

void EyeParticlesWorldEvent::Leave() {
    FadeOut(*audioSource, eventFadeOutDuration);
    // The finish hangs on the end of the ramp, so the event isn't reported over while eyes are
    // still fading.
    RampTo(0, eventFadeOutDuration).OnCompleted(this, &EyeParticlesWorldEvent::DelayedEventFinish);
}

void EyeParticlesWorldEvent::DelayedEventFinish() {
    CustomDebug::EditorLog("[EyeParticlesWorldEvent] DelayedEventFinish()");
    audioSource->Stop();
    EventFinished();
}

void FogGhost::OnFirstFrame() {
    // Registers before it hides, since the ghost stands in the scene and waits there for
    // Activate() to switch it on.
    Game().WorldEventManager->RegisterStaticWorldEvent(WorldEventType::FOG_GHOST, this);
    object->SetActive(false);
}

void FogGhost::Activate() {
    object->SetActive(true);
    hasBeenSeen = false;
    fadingOut = false;
    // A fade out may still be under way from the last time; its listener would otherwise hide the
    // new ghost at the next OnComplete.
    animationEvents->OnComplete.Remove(this, &FogGhost::OnFadedOut);
    animator->Play("FogGhost_FadeIn");
    WorldEvent::Activate();
    RequestEventFinish(); // others may come while it stands there
}

void FogGhost::OnFrame() {
    if (fadingOut) return;
    const bool isVisible = ghostRenderer->IsVisible();
    // Being seen is remembered. With a threshold of 50, a ghost in view at 80 stays; once in view
    // at 40, it fades as soon as it leaves the view, at whatever distance, or at once if the flag
    // says so.
    if (isVisible && DistanceToBoat(*this) < seenMaxDistanceThreshold) hasBeenSeen = true;
    if (hasBeenSeen && (!isVisible || manuallyFadeOutIfCloserThanSeenDistance)) ManuallyFadeOut();
}

void FogGhost::ManuallyFadeOut() {
    // Set first, as it keeps OnFrame() from starting the fade again and adding the listener twice.
    fadingOut = true;
    animationEvents->OnComplete.Add(this, &FogGhost::OnFadedOut);
    animator->Play("FogGhost_FadeOut");
}

void FogGhost::OnFadedOut() {
    // The listener serves one fade only; left in place, it would also answer later animations.
    animationEvents->OnComplete.Remove(this, &FogGhost::OnFadedOut);
    object->SetActive(false);
}

void GhostWindWorldEvent::Activate() {
    WorldEvent::Activate();
    spawnTime = Time::now;
    // The search measures from the wind's own position, so it has to sit on the boat before
    // FindTarget() runs.
    object->SetParent(BoatTransform().object);
    transform->SetLocalPosition({0, 0, 0});
    Events().OnPlayerInteractedWithPOI.Add(this, &GhostWindWorldEvent::RequestEventFinish);
    target = FindTarget();
    if (target) ShowTarget();
    // Without a target, or if its particles couldn't be made, there is nothing to point at and the
    // event ends right away.
    if (!destinationParticles) RequestEventFinish();
}

// Both ranges are exclusive: with 20 and 100, a spot at exactly 20 is passed over. Later matches
// replace earlier ones, so the result is the last in the list's order, not the nearest.
Ref<Transform> GhostWindWorldEvent::FindTarget() const {
    Ref<Transform> found;
    for (const auto& poi : Game().POIManager->GetAllPOIs()) {
        if (!poi || !poi->CanBeGhostWindTarget()) continue;
        const float distance = glm::distance(poi->Position(), Position());
        if (distance <= minRange || distance >= maxRange) continue;
        found = poi->ghostWindTargetTransform ? poi->ghostWindTargetTransform : poi->transform;
    }
    return found;
}

void GhostWindWorldEvent::ShowTarget() {
    destinationParticles = Instantiate<ParticleSystem>(destinationPrefab, target->object);
    if (!destinationParticles) return;
    // The longer of the two lifetimes lets the last particles die out before removal: 3 and 4.5
    // seconds give 4.5.
    finishDelaySec = std::max(directionalParticles->MaxStartLifetime(), destinationParticles->MaxStartLifetime());
    // The particles are already there; only the sound is left out, so as not to play over the
    // stinger.
    if (Game().AudioPlayer->IsPlayingStinger()) return;
    audioSource->Play();
    FadeIn(*audioSource, volumeMax, volumeFadeInDuration);
}

void GhostWindWorldEvent::OnFrame() {
    // The wind travels with the boat, so its direction has to be renewed each frame.
    if (target) transform->LookAt(target->Position());
    if (Time::now > spawnTime + worldEventData->durationSec) RequestEventFinish();
}

void GhostWindWorldEvent::Leave() {
    // Pairs with the Add in Activate(); otherwise an interaction during the fade would ask for the
    // finish again.
    Events().OnPlayerInteractedWithPOI.Remove(this, &GhostWindWorldEvent::RequestEventFinish);
    directionalParticles->Stop();
    if (destinationParticles) destinationParticles->Stop();
    FadeOut(*audioSource, volumeFadeOutDuration);
    TimedCalls::Once({this, &GhostWindWorldEvent::DelayedEventFinish}, finishDelaySec);
}

void GhostWindWorldEvent::DelayedEventFinish() {
    // These particles hang on the target and not on the wind, so they need removing separately.
    // They may be missing if no target was found.
    if (destinationParticles) Destroy(destinationParticles->object);
    Vanish();
}

void EyeParticlesWorldEvent::Describe(TypeBuilder<EyeParticlesWorldEvent>& type) {
    using Eyes = EyeParticlesWorldEvent;
    type.Base<WorldEvent>();
    // The count and the remaining duration aren't listed, as they belong to a single run.
    type.Fields<&Eyes::particleCountMax, &Eyes::particleCountMin, &Eyes::durationMax, &Eyes::durationMin,
                &Eyes::eyeParticles, &Eyes::audioSource, &Eyes::volumeMax, &Eyes::volumeFadeInDuration,
                &Eyes::eventFadeInDuration, &Eyes::eventFadeOutDuration>();
}
void FogGhost::Describe(TypeBuilder<FogGhost>& type) {
    type.Base<WorldEvent>();
    // The two flags of the run are left out, since Activate() resets them.
    type.Fields<&FogGhost::ghostRenderer, &FogGhost::animator, &FogGhost::animationEvents,
                &FogGhost::manuallyFadeOutIfCloserThanSeenDistance, &FogGhost::seenMaxDistanceThreshold>();
}
void GhostWindWorldEvent::Describe(TypeBuilder<GhostWindWorldEvent>& type) {
    using Wind = GhostWindWorldEvent;
    type.Base<WorldEvent>();
    // The finish delay isn't offered to content, because ShowTarget() derives it from the
    // particles.
    type.Fields<&Wind::maxRange, &Wind::minRange, &Wind::destinationPrefab, &Wind::directionalParticles,
                &Wind::audioSource, &Wind::volumeMax, &Wind::volumeFadeInDuration, &Wind::volumeFadeOutDuration>();
}

} // namespace murkwell
