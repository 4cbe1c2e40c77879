/*
 * Runs two encounters with the leviathan. In the first, activation looks for a deep line across
 * the boat's heading, and timed states then carry the body along it through rising, holding and
 * diving, after which it either finishes or attacks. During the attack the handlers at the top,
 * registered by name, stop, hide and kill the boat unless it is spared, and Leave gives a
 * surviving boat back. The second only waits for its animation to complete, then fades and sinks
 * before it vanishes.
 */
#include "dangers/leviathan.h"

#include <algorithm>

#include "boat/boat_place.h"
#include "boat/player.h"
#include "boat/player_controller.h"
#include "boat/player_zone_detector.h"
#include "core/enum_helper.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/bodies.h"
#include "dangers/world_event_manager.h"
#include "engine/animation/animator.h"
#include "engine/async/timed_calls.h"
#include "engine/audio/audio_source.h"
#include "engine/math/approach.h"
#include "engine/math/random.h"
#include "engine/math/rotations.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/renderer.h"
#include "engine/tweens/transform_tweens.h"
#include "places/animation_events.h"
#include "sea/wave_controller.h"
#include "sound/fade_audio.h"
#include "sound/vibration_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {

// Asked again by each handler, so a teleport that begins halfway through the clip still stops the
// calls to come.
bool LeviathanAnimationEvents::IsPlayerSpared() const {
    return HasPlayerTeleportedAway || Game().Player->IsGodModeEnabled;
}
void LeviathanAnimationEvents::DisableMovement() {
    if (!IsPlayerSpared()) Game().Player->Controller->IsMovementAllowed = false;
}
void LeviathanAnimationEvents::DisableBoatModel() {
    if (!IsPlayerSpared()) Game().Player->ToggleBoatModel(false);
}
void LeviathanAnimationEvents::KillPlayer() {
    if (!IsPlayerSpared()) Game().Player->Die();
}

// The speed covers the whole path in exactly the time of the three timed states: 300 metres over 5
// + 10 + 5 seconds make 15 metres a second. The durations must not add up to 0.
void LeviathanWorldEvent::OnEnabled() { moveSpeed = pathLength / (spawnDuration + holdDuration + despawnDuration); }

// Tries the line straight across the boat's heading first, then turned ones, and takes the first
// that is deep all along. If ten tries find none, the event is aborted and Begin never runs.
void LeviathanWorldEvent::Activate() {
    WorldEvent::Activate();
    float degrees = 0;
    for (int attempt = 0; attempt < 10; ++attempt) {
        degrees -= 18.0f * static_cast<float>(attempt);
        const Line line = CrossingLine(degrees);
        if (IsDeep(line)) return Begin(line);
    }
    Abort();
}

LeviathanWorldEvent::Line LeviathanWorldEvent::CrossingLine(float degrees) const {
    // Only the z of the offset is used. With 50 there, a pathLength of 200 and 0 degrees, the line
    // runs from 100 metres on the boat's right to 100 metres on its left, through a point 50
    // metres ahead.
    const Transform& boat = BoatTransform();
    const Vector3 middle = boat.Position() + boat.Forward() * intersectionPointOffset.z;
    const Vector3 half = FromEuler({0, degrees, 0}) * boat.Right() * (pathLength * 0.5f);
    return {middle + half, middle - half};
}

bool LeviathanWorldEvent::IsDeep(const Line& line) const {
    // Eleven samples, both ends included. A path of 200 metres is tested every 20, so a narrower
    // shoal between two samples goes unnoticed.
    for (int step = 0; step <= 10; ++step) {
        if (!CheckIsDeepEnough(line.from + (line.to - line.from) * (static_cast<float>(step) / 10))) return false;
    }
    return true;
}

bool LeviathanWorldEvent::CheckIsDeepEnough(const Vector3& testPos) const {
    return Game().WaveController->SampleWaterDepthAtPosition(testPos) > worldEventData->minDepth;
}

void LeviathanWorldEvent::Begin(const Line& line) {
    // Keeps the present height, as the curves set it from the first frame of spawning on.
    transform->SetPosition({line.from.x, Position().y, line.from.z});
    worldDestPos = line.to;
    direction = Normalized(line.to - line.from);
    transform->SetRotation(LookRotation(direction));
    Enter(LeviathanState::SPAWNING);
    rumbleAudioSource->PlayOnce(Random::Pick(leviathanCallSFX));
    altAudioSource->PlayOnce(leviathanAppearSFX);
    Shake(leviathanAppearVibration);
    // Listened to only once a line is found, so an aborted event never reacts to a teleport.
    Events().OnTeleportBegin.Add(this, &LeviathanWorldEvent::OnTeleportBegin);
}

// State and start time have to change together: Progress measures from stateTime, and a stale one
// would skip through the next state.
void LeviathanWorldEvent::Enter(LeviathanState state) {
    currentState = state;
    stateTime = Time::now;
}

// Not clamped, so it may pass 1 in the last frame of a state; callers take 1 or more as the sign
// to move on.
float LeviathanWorldEvent::Progress(float duration) const {
    return static_cast<float>(Time::now - stateTime) / duration;
}

void LeviathanWorldEvent::OnFrame() {
    if (currentState == LeviathanState::SPAWNING) {
        const float progress = Progress(spawnDuration);
        // The order must match the members of Look: height, visibility, rumble, wake. All are
        // curves, so the compiler won't notice a swap.
        Show({spawnYPosCurve, spawnMaterialVisibilityCurve, spawnVolumeCurve, spawnWakeVolumeCurve}, progress);
        if (progress >= 1) Enter(LeviathanState::HOLDING);
    } else if (currentState == LeviathanState::HOLDING) {
        const float progress = Progress(holdDuration);
        // Only the height changes while holding. Volumes and visibility stay as the last frame of
        // spawning left them.
        SetHeight(holdYPosCurve.Evaluate(progress));
        if (progress >= 1) Enter(LeviathanState::DESPAWNING);
    } else if (currentState == LeviathanState::DESPAWNING) {
        const float progress = Progress(despawnDuration);
        Show({despawnYPosCurve, despawnMaterialVisibilityCurve, despawnVolumeCurve, despawnWakeVolumeCurve}, progress);
        if (progress >= 1) EndDive();
    }
    // Runs after the state change, so in the very frame in which the attack begins the body is
    // already moved to the boat.
    Travel();
}

void LeviathanWorldEvent::Show(const Look& look, float progress) {
    SetHeight(look.height.Evaluate(progress));
    // The curve is clamped before scaling, so one that overshoots 1 can't get louder than
    // maxVolume.
    rumbleAudioSource->volume = maxVolume * std::clamp(look.rumble.Evaluate(progress), 0.0f, 1.0f);
    wakeAudioSource->volume = maxVolume * std::clamp(look.wake.Evaluate(progress), 0.0f, 1.0f);
    SetOnBody(*leviathanMeshRenderer, "ArtificialRefractAmount", look.visibility.Evaluate(progress));
}

void LeviathanWorldEvent::SetHeight(float height) { transform->SetPosition({Position().x, height, Position().z}); }

// Judges the place where the boat is at the end of the dive, not the line chosen at the start.
// Reaching shallow water, a forbidden zone or a safe zone by then is enough to prevent the attack.
bool LeviathanWorldEvent::MayAttack() const {
    const GameManager& game = Game();
    const Vector3 boat = game.Player->Position();
    const ZoneEnum zone = game.Player->PlayerZoneDetector->GetCurrentZone();
    return attackAfterDive && CheckIsDeepEnough(boat) && !EnumHelper::Overlaps(worldEventData->forbiddenZones, zone) &&
           !game.WorldEventManager->DoesHitSafeZone(boat);
}

void LeviathanWorldEvent::EndDive() {
    if (!MayAttack()) return RequestEventFinish();
    Enter(LeviathanState::ATTACKING);
    animator->SetTrigger("attack");
    altAudioSource->PlayOnce(leviathanAttackSFX);
    Shake(leviathanSwallowedVibration);
}

void LeviathanWorldEvent::Travel() {
    if (currentState != LeviathanState::ATTACKING) {
        transform->SetPosition(Position() + direction * moveSpeed * Time::delta);
        // Turning eases towards the heading, while the movement above follows the line exactly.
        transform->SetRotation(Slerp(transform->Rotation(), LookRotation(direction), turnSpeed * Time::delta));
    } else if (!hasPlayerTeleportedAway) {
        // Pinned to the boat in each frame, facing away from the end of its path. The y of 0 keeps
        // it level. After a teleport it stays where it was and doesn't follow the boat to its new
        // place.
        const Vector3 boat = BoatTransform().Position();
        transform->SetPose(boat, LookRotation({boat.x - worldDestPos.x, 0, boat.z - worldDestPos.z}));
    }
}

void LeviathanWorldEvent::OnTeleportBegin() {
    // Two flags for two readers: this one stops Travel from following the boat, the other spares
    // the player from the rest of the clip. The event asks to finish only when the teleport is
    // complete.
    hasPlayerTeleportedAway = true;
    animationEvents->HasPlayerTeleportedAway = true;
    Events().OnTeleportComplete.Add(this, &LeviathanWorldEvent::RequestEventFinish);
}

// A boat that it had half swallowed is free again.
void LeviathanWorldEvent::Leave() {
    Player& player = *Game().Player;
    // Undoes what the clip may have done to the boat. A dead player, or one who teleported away,
    // is left as is.
    if (currentState == LeviathanState::ATTACKING && player.IsAlive && !hasPlayerTeleportedAway) {
        player.ToggleBoatModel(true);
        // An open window keeps movement blocked, so leaving must not free the boat behind it.
        player.Controller->IsMovementAllowed = Screens().showingWindowTypes.empty();
    }
    Vanish();
}

void LeviathanCircleWorldEvent::Activate() {
    WorldEvent::Activate();
    animationEvents->OnComplete.Add(this, &LeviathanCircleWorldEvent::OnAnimationComplete);
    audioSource->PlayOnce(leviathanAppearSFX);
    audioSource->PlayOnce(Random::Pick(leviathanCallSFX));
    FadeIn(*rumbleAudioSource, 1, 1);
    animationRunning = true;
}

void LeviathanCircleWorldEvent::OnFrame() {
    if (animationRunning) Shake(CircleVibration, false);
}

void LeviathanCircleWorldEvent::OnAnimationComplete() {
    animationRunning = false;
    // Removed before the finish is requested, so another completion can't ask for it again.
    animationEvents->OnComplete.Remove(this, &LeviathanCircleWorldEvent::OnAnimationComplete);
    RequestEventFinish();
}

void LeviathanCircleWorldEvent::Leave() {
    // Fade, sinking and the delayed Vanish share one duration, so the object stays until the sound
    // has faded and the body has sunk.
    FadeOut(*rumbleAudioSource, delayBeforeDestroying);
    TweenLocalY(*transform, Position().y - 14, delayBeforeDestroying); // out of sight
    TimedCalls::Once({this, &LeviathanCircleWorldEvent::Vanish}, delayBeforeDestroying);
}

void LeviathanAnimationEvents::Describe(TypeBuilder<LeviathanAnimationEvents>& type) {
    type.Base<Component>();
    // Registered under the names by which the clip calls them; a changed string here would cut
    // that link.
    type.Method<&LeviathanAnimationEvents::DisableMovement>("DisableMovement");
    type.Method<&LeviathanAnimationEvents::DisableBoatModel>("DisableBoatModel");
    type.Method<&LeviathanAnimationEvents::KillPlayer>("KillPlayer");
}
void LeviathanWorldEvent::Describe(TypeBuilder<LeviathanWorldEvent>& type) {
    using Leviathan = LeviathanWorldEvent;
    type.Base<WorldEvent>();
    type.Fields<&Leviathan::animationEvents, &Leviathan::animator, &Leviathan::leviathanAppearSFX,
                &Leviathan::leviathanAttackSFX, &Leviathan::leviathanCallSFX, &Leviathan::rumbleAudioSource,
                &Leviathan::wakeAudioSource, &Leviathan::altAudioSource, &Leviathan::leviathanMeshRenderer,
                &Leviathan::leviathanAppearVibration, &Leviathan::leviathanSwallowedVibration,
                &Leviathan::spawnYPosCurve, &Leviathan::spawnMaterialVisibilityCurve, &Leviathan::spawnVolumeCurve,
                &Leviathan::spawnWakeVolumeCurve, &Leviathan::holdYPosCurve, &Leviathan::despawnYPosCurve,
                &Leviathan::despawnMaterialVisibilityCurve, &Leviathan::despawnVolumeCurve,
                &Leviathan::despawnWakeVolumeCurve, &Leviathan::spawnDuration, &Leviathan::holdDuration,
                &Leviathan::despawnDuration, &Leviathan::turnSpeed, &Leviathan::pathLength, &Leviathan::maxVolume,
                &Leviathan::attackAfterDive, &Leviathan::intersectionPointOffset>();
    type.Method<&Leviathan::RequestEventFinish>("RequestEventFinish");
    type.Property<&Leviathan::currentState>("currentState");
}
void LeviathanCircleWorldEvent::Describe(TypeBuilder<LeviathanCircleWorldEvent>& type) {
    using Circle = LeviathanCircleWorldEvent;
    type.Base<WorldEvent>();
    type.Fields<&Circle::animationEvents, &Circle::animator, &Circle::audioSource, &Circle::rumbleAudioSource,
                &Circle::leviathanAppearSFX, &Circle::leviathanCallSFX, &Circle::delayBeforeDestroying,
                &Circle::CircleVibration>();
}

} // namespace murkwell
