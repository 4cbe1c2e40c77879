#pragma once

#include <string>

#include "core/prelude.h"
#include "docks/dock_enums.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"

namespace engine {
class Animator;
class TimelinePlayer;
} // namespace engine

namespace murkwell {

class AnimationEvents;
class VibrationData;

// Base of what plays when a talk asks for it by its id, and tells the talk when it is over.
class Triggerable : public Component {
public:
    std::string animationId;

    static bool CanPlay(const std::string& id); // somebody in the scene answers to it

    static void Describe(TypeBuilder<Triggerable>& type);

protected:
    void OnCreated() override;
    virtual void Begin() = 0;

private:
    void OnAnimationStartRequested(const std::string& id);
};

// Lets an animator play. In later games it may begin with the end.
class TriggerableAnimation final : public Triggerable {
public:
    Ref<AnimationEvents> animationEvents; // beside the animator
    Ref<Animator> animator;
    std::string animatorTriggerId;
    bool saveStateOnComplete = false; // under the animation's id
    bool canJumpToCompletedStateOnStartup = false;
    std::string skipAnimationTriggerId;

    void Trigger();
    void SkipToCompletedState();

    static void Describe(TypeBuilder<TriggerableAnimation>& type);

private:
    void OnCreated() override;
    void Begin() override { Trigger(); }
    void OnAnimationComplete();
};

class TriggerableTimeline : public Triggerable {
public:
    Ref<TimelinePlayer> director;

    void Play();
    void OnTimelineComplete(); // from the timeline

    static void Describe(TypeBuilder<TriggerableTimeline>& type);

protected:
    void Begin() override { Play(); }
};

// A building rises and stands from then on.
class TriggerableConstructionTimeline final : public TriggerableTimeline {
public:
    BuildingTierId buildingTierId{};
    Asset<VibrationData> buildingCompleteVibrationData;

    // From the timeline.
    void DoConstruct();
    void OnScaffoldingFallComplete();

    static void Describe(TypeBuilder<TriggerableConstructionTimeline>& type);
};

} // namespace murkwell
