#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"

namespace engine {
class Animator;
}

namespace murkwell {

class QuestStepData;

// Something in the world that changes once a quest step is done.
class QuestStepTriggerable : public Component {
public:
    Asset<QuestStepData> questStepData;
    bool checkTriggerOnStart = false; // so that a loaded game shows what is done already

    virtual void Trigger() = 0;

    static void Describe(TypeBuilder<QuestStepTriggerable>& type);

protected:
    void OnFirstFrame() override;
};

class QuestStepToggleTriggerable final : public QuestStepTriggerable {
public:
    std::vector<Ref<SceneObject>> gameObjects;
    bool shouldEnable = false;

    void Trigger() override;

    static void Describe(TypeBuilder<QuestStepToggleTriggerable>& type);
};

class QuestStepAnimatorTriggerable : public QuestStepTriggerable {
public:
    Ref<Animator> animator;
    std::string triggerName;

    void Trigger() override;
    virtual void OnAnimationComplete(); // the animation calls it

    static void Describe(TypeBuilder<QuestStepAnimatorTriggerable>& type);

protected:
    void Trace(const char* operation) const;
};

// Fires at a baited trap, which completes a step of its own and springs the trap. A game that was left meanwhile finds
// it done.
class MortarQuestStepAnimatorTriggerable final : public QuestStepAnimatorTriggerable {
public:
    Asset<QuestStepData> completeThisStepOnAnimationComplete;
    int triggerThisTrapOnAnimationComplete = 0;

    void OnAnimationComplete() override;

    static void Describe(TypeBuilder<MortarQuestStepAnimatorTriggerable>& type);

private:
    void OnFirstFrame() override;
};

// Tells the first one of its list that waits for a step when that is done.
class QuestStepTriggerer final : public Component {
public:
    std::vector<Ref<QuestStepTriggerable>> questStepTriggerables;

    static void Describe(TypeBuilder<QuestStepTriggerer>& type);

private:
    void OnEnabled() override;
    void OnQuestStepCompleted(Asset<QuestStepData> step);
};

} // namespace murkwell
