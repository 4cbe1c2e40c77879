#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/events/event.h"
#include "engine/objects/shared.h"
#include "input/murkwell_control_enum.h"

namespace engine {
class InputAction;
}

namespace murkwell {

class AbilityData;
class SpatialItemData;
class TutorialStepData;

// Something that must be so before a step of the tutorial shows, or before it is done. While somebody is subscribed it
// watches, and calls back each time it comes true.
class TutorialStepCondition : public Trackable {
public:
    bool evaluateOnSubscribe = false;
    bool isConditionMet = false;
    bool reportsProgress = false;

    bool IsConditionMet() const { return isConditionMet; }
    void Subscribe(Callback<Asset<TutorialStepData>> newCallback, Asset<TutorialStepData> data); // again is no harm
    void Unsubscribe();
    virtual float GetProgress() const { return 0; }
    virtual void Update(float /*deltaTime*/) {}
    virtual void Evaluate() = 0;

    static void Describe(TypeBuilder<TutorialStepCondition>& type);

protected:
    void SetMet(bool isMet);
    virtual void Watch() {} // begins with the subscription
    // Until its end.
    template <class... Args, class Me, class Result, class... Taken>
    void Listen(Event<Args...>& event, Result (Me::*method)(Taken...)) {
        subscriptions.Add(event, static_cast<Me*>(this), method);
    }

private:
    Callback<Asset<TutorialStepData>> callback;
    Asset<TutorialStepData> linkedData;
    Subscriptions subscriptions;
};

class TutorialStepDockCondition final : public TutorialStepCondition {
public:
    bool triggerOnDock = false;
    bool triggerOnUndock = false;

    void Evaluate() override;
    static void Describe(TypeBuilder<TutorialStepDockCondition>& type);

private:
    void Watch() override;
};

// A node of a talk was visited.
class TutorialStepDialogueCondition final : public TutorialStepCondition {
public:
    std::string nodeName;

    void Evaluate() override;
    static void Describe(TypeBuilder<TutorialStepDialogueCondition>& type);

private:
    void Watch() override;
};

// Between two times of one day.
class TutorialStepTimeOfDayCondition final : public TutorialStepCondition {
public:
    float minTimeOfDay = 0;
    float maxTimeOfDay = 0;
    float timeNow = 0;

    void Update(float deltaTime) override;
    void Evaluate() override;
    static void Describe(TypeBuilder<TutorialStepTimeOfDayCondition>& type);
};

class TutorialStepSanityCondition final : public TutorialStepCondition {
public:
    float sanityThreshold = 0; // that much or less
    float sanityNow = 0;

    void Update(float deltaTime) override;
    void Evaluate() override;
    static void Describe(TypeBuilder<TutorialStepSanityCondition>& type);
};

// One of the items is in the boat's hold.
class TutorialStepItemCondition final : public TutorialStepCondition {
public:
    std::vector<Asset<SpatialItemData>> items;
    bool allowItemsWithZeroDurability = false;

    void Evaluate() override;
    static void Describe(TypeBuilder<TutorialStepItemCondition>& type);

private:
    void Watch() override;
};

class TutorialStepHarvestCondition final : public TutorialStepCondition {
public:
    bool triggerOnHarvestEnter = false;
    bool triggerOnHarvestExit = false;

    void Evaluate() override;
    static void Describe(TypeBuilder<TutorialStepHarvestCondition>& type);

private:
    void Watch() override;
};

// The last ability that was switched on or off.
class TutorialStepUseAbilityCondition final : public TutorialStepCondition {
public:
    Asset<AbilityData> abilityData;

    void Evaluate() override {}
    static void Describe(TypeBuilder<TutorialStepUseAbilityCondition>& type);

private:
    void Watch() override;
    void OnPlayerAbilityToggled(Asset<AbilityData> ability, bool isOn);
};

class TutorialStepTimeCondition final : public TutorialStepCondition {
public:
    float time = 0;  // seconds
    float timer = 0; // that are left

    float GetProgress() const override;
    void Update(float deltaTime) override;
    void Evaluate() override {}
    static void Describe(TypeBuilder<TutorialStepTimeCondition>& type);

private:
    void Watch() override;
};

// Some controls were held long enough, or pressed often enough.
class TutorialStepControlCondition final : public TutorialStepCondition {
public:
    bool useHoldTime = false;
    float targetHoldTime = 0; // seconds
    bool loseProgressOverTime = false;
    bool useNumPresses = false;
    int numPressesRequired = 0;
    std::vector<MurkwellControlEnum> dismissControls;
    float heldTime = 0;
    int numPresses = 0; // goes on counting when the step shows again

    float GetProgress() const override;
    void Update(float deltaTime) override;
    void Evaluate() override {}
    static void Describe(TypeBuilder<TutorialStepControlCondition>& type);

private:
    void Watch() override;
    void UpdateHold(float deltaTime);
    void UpdatePresses();

    std::vector<Shared<InputAction>> playerActions;
};

} // namespace murkwell
