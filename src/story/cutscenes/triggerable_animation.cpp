/*
 * Requests go out as an event with an id, every triggerable in the scene hears them, and those
 * whose id matches begin. When the animator or the timeline reports its end, the same id goes back
 * out as a completion event. For animators the id can also be a key in the save, which lets a
 * later start jump to the finished state.
 */
#include "story/cutscenes/triggerable_animation.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/animation/animator.h"
#include "engine/animation/timeline_player.h"
#include "engine/objects/scene.h"
#include "engine/reflection/type_builder.h"
#include "places/animation_events.h"
#include "saves/save_data.h"
#include "sound/vibration_manager.h"
#include "upgrades/constructable_building_manager.h"

namespace murkwell {

// Lets a caller ask first, since a request that nobody answers would bring no completion event
// either.
bool Triggerable::CanPlay(const std::string& id) {
    const auto all = Scenes::FindAll<Triggerable>();
    return std::ranges::any_of(all, [&id](const auto& one) { return one->animationId == id; });
}

void Triggerable::OnCreated() { Events().OnAnimationStartRequested.Add(this, &Triggerable::OnAnimationStartRequested); }

void Triggerable::OnAnimationStartRequested(const std::string& id) {
    if (id == animationId) Begin();
}

void TriggerableAnimation::OnCreated() {
    // The base subscribes to the requests. Without this call the animation would never hear its
    // id.
    Triggerable::OnCreated();
    animationEvents->OnComplete.Add(this, &TriggerableAnimation::OnAnimationComplete);
    // Reads the flag that OnAnimationComplete writes when saveStateOnComplete is set, so the two
    // options work as a pair. An animation that never finished has no flag and waits for its
    // request.
    if (canJumpToCompletedStateOnStartup && Record().GetBoolVariable(animationId, false)) SkipToCompletedState();
}

void TriggerableAnimation::Trigger() {
    CustomDebug::EditorLog("[TriggerableAnimation:" + Name() + "] Trigger()");
    animator->SetTrigger(animatorTriggerId);
}

void TriggerableAnimation::SkipToCompletedState() {
    CustomDebug::EditorLog("[TriggerableAnimation:" + Name() + "] SkipToCompletedState()");
    animator->SetTrigger(skipAnimationTriggerId);
}

void TriggerableAnimation::OnAnimationComplete() {
    CustomDebug::EditorLog("[TriggerableAnimation:" + Name() + "] OnAnimationComplete()");
    // Sent before the flag is written, so a listener that reads the record during this event still
    // finds the old value.
    Events().TriggerAnimationCompleted(animationId);
    if (saveStateOnComplete) Record().SetBoolVariable(animationId, true);
}

void TriggerableTimeline::Play() { director->Play(); }
// Depends on a signal in the timeline, because nothing here watches for the director's own end.
// Unlike an animation, a timeline saves nothing under its id.
void TriggerableTimeline::OnTimelineComplete() { Events().TriggerAnimationCompleted(animationId); }

// The timeline picks the moment at which the building counts as constructed. This is separate from
// its completion signal, which only tells the listeners that the scene is over.
void TriggerableConstructionTimeline::DoConstruct() {
    Game().ConstructableBuildingManager->SetIsBuildingConstructed(buildingTierId, true, true);
}
void TriggerableConstructionTimeline::OnScaffoldingFallComplete() { Shake(buildingCompleteVibrationData); }

void Triggerable::Describe(TypeBuilder<Triggerable>& type) {
    type.Base<Component>();
    type.Fields<&Triggerable::animationId>();
}
void TriggerableAnimation::Describe(TypeBuilder<TriggerableAnimation>& type) {
    using Animation = TriggerableAnimation;
    type.Base<Triggerable>();
    type.Fields<&Animation::animationEvents, &Animation::animator, &Animation::animatorTriggerId,
                &Animation::saveStateOnComplete, &Animation::canJumpToCompletedStateOnStartup,
                &Animation::skipAnimationTriggerId>();
}
void TriggerableTimeline::Describe(TypeBuilder<TriggerableTimeline>& type) {
    type.Base<Triggerable>();
    type.Fields<&TriggerableTimeline::director>();
    type.Method<&TriggerableTimeline::Play>("Play");
    type.Method<&TriggerableTimeline::OnTimelineComplete>("OnTimelineComplete");
}
void TriggerableConstructionTimeline::Describe(TypeBuilder<TriggerableConstructionTimeline>& type) {
    using Timeline = TriggerableConstructionTimeline;
    type.Base<TriggerableTimeline>();
    type.Fields<&Timeline::buildingTierId, &Timeline::buildingCompleteVibrationData>();
    type.Method<&Timeline::DoConstruct>("DoConstruct");
    type.Method<&Timeline::OnScaffoldingFallComplete>("OnScaffoldingFallComplete");
}

} // namespace murkwell
