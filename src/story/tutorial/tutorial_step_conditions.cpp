/*
 * Watches the game for the things that let a tutorial step show or finish. Subscribe stores whom
 * to tell and calls Watch, where a condition starts listening to events or resets its counters.
 * From then on events or the per-frame Update lead to SetMet, which calls back when the condition
 * turns from unmet to met. Unsubscribe stops the listening and forgets the result.
 */
#include "story/tutorial/tutorial_step_conditions.h"

#include <algorithm>

#include "abilities/ability_data.h"
#include "boat/player.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/player_sanity.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "items/item_data.h"
#include "items/serializable_grid.h"
#include "sea/time_controller.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/tutorial/tutorial_step_data.h"
#include "ui/ui_controller.h"

namespace murkwell {

void TutorialStepCondition::Subscribe(Callback<Asset<TutorialStepData>> newCallback, Asset<TutorialStepData> data) {
    // Ends the earlier listening first, so subscribing twice doesn't hear each event twice.
    subscriptions.End();
    callback = std::move(newCallback);
    linkedData = std::move(data);
    Watch();
    if (!evaluateOnSubscribe) return;
    // SetMet ignores an unchanged value, so a condition still marked as met would not call back
    // here. Without evaluateOnSubscribe, the condition waits for its next event or update.
    isConditionMet = false;
    Evaluate();
}

void TutorialStepCondition::Unsubscribe() {
    subscriptions.End();
    callback = {};
    linkedData = nullptr;
    isConditionMet = false;
}

// Calls back once for each change to met: the values false, true, true, false, true make two
// calls.
void TutorialStepCondition::SetMet(bool isMet) {
    if (isMet == isConditionMet) return;
    // Stored before the call, because the manager asks IsConditionMet from within it.
    isConditionMet = isMet;
    const auto toTell = callback; // who hears it may unsubscribe
    if (isMet) toTell(linkedData);
}

void TutorialStepDockCondition::Watch() {
    Listen(Events().OnPlayerDockedToggled, &TutorialStepDockCondition::Evaluate);
}
// The player's present state picks the flag. With just triggerOnDock set, the condition is met
// while docked and unmet after leaving; with both set, it stays met. Without a player the last
// result stands.
void TutorialStepDockCondition::Evaluate() {
    const auto& player = Game().Player;
    if (player) SetMet(player->IsDocked ? triggerOnDock : triggerOnUndock);
}

void TutorialStepDialogueCondition::Watch() {
    Listen(Events().OnNodeVisited, &TutorialStepDialogueCondition::Evaluate);
}
// The event only prompts the question. The answer comes from the nodes visited so far, so a node
// visited before the subscription counts too.
void TutorialStepDialogueCondition::Evaluate() { SetMet(Runner().GetHasVisitedNode(nodeName)); }

void TutorialStepTimeOfDayCondition::Update(float) { Evaluate(); }
void TutorialStepTimeOfDayCondition::Evaluate() {
    if (!Game().Time) return;
    timeNow = Clock().Time();
    // Both ends belong to the span: 0.25 to 0.5 is still met at 0.5. A minimum above the maximum
    // is never met, so a span can't run past midnight.
    SetMet(minTimeOfDay <= timeNow && timeNow <= maxTimeOfDay);
}

void TutorialStepSanityCondition::Update(float) { Evaluate(); }
void TutorialStepSanityCondition::Evaluate() {
    if (!Game().Player) return;
    sanityNow = Game().Player->Sanity->CurrentSanity();
    // Asked every frame, so the condition becomes unmet again when sanity rises above the
    // threshold.
    SetMet(sanityNow <= sanityThreshold);
}

void TutorialStepItemCondition::Watch() {
    Listen(Events().OnItemInventoryChanged, &TutorialStepItemCondition::Evaluate);
    // Damage is heard too, because an item's durability can decide the result without the item
    // leaving the hold.
    Listen(Events().OnPlayerDamageChanged, &TutorialStepItemCondition::Evaluate);
}
// One fitting item is enough, and an empty list of items is never met. Unless the flag allows it,
// an item with no durability left is passed over.
void TutorialStepItemCondition::Evaluate() {
    SetMet(std::ranges::any_of(Hold().spatialItems, [this](const auto& item) {
        return (allowItemsWithZeroDurability || item->durability > 0) &&
               std::ranges::count(items, item->template GetItemData<SpatialItemData>()) > 0;
    }));
}

void TutorialStepHarvestCondition::Watch() {
    Listen(Events().OnHarvestModeToggled, &TutorialStepHarvestCondition::Evaluate);
}
void TutorialStepHarvestCondition::Evaluate() {
    SetMet(Screens().IsHarvesting ? triggerOnHarvestEnter : triggerOnHarvestExit);
}

void TutorialStepUseAbilityCondition::Watch() {
    Listen(Events().OnPlayerAbilityToggled, &TutorialStepUseAbilityCondition::OnPlayerAbilityToggled);
}
// Switching on and switching off count alike. Toggling another ability makes the condition unmet
// again, and names are compared, not the assets themselves.
void TutorialStepUseAbilityCondition::OnPlayerAbilityToggled(Asset<AbilityData> ability, bool) {
    SetMet(ability->name == abilityData->name);
}

// Each subscription starts the full time again, also for a step that comes back after making room.
void TutorialStepTimeCondition::Watch() { timer = time; }
// With 4 seconds set and 1 left this gives 1 - 1/4 = 0.75. A time of 0 counts as finished, which
// also avoids dividing by it.
float TutorialStepTimeCondition::GetProgress() const { return time > 0 ? 1 - timer / time : 1; }
void TutorialStepTimeCondition::Update(float deltaTime) {
    timer -= deltaTime;
    SetMet(timer <= 0);
}

// The actions are collected anew, so subscribing again doesn't double them. The held time starts
// over, but numPresses is left alone.
void TutorialStepControlCondition::Watch() {
    heldTime = 0;
    playerActions.clear();
    for (const auto control : dismissControls) playerActions.push_back(Input().Controls->GetPlayerAction(control));
}
// Holding takes precedence when both ways are on. 2 presses of 4 give 0.5; without the casts the
// integer division would give 0.
float TutorialStepControlCondition::GetProgress() const {
    if (useHoldTime) return heldTime / targetHoldTime;
    return useNumPresses ? static_cast<float>(numPresses) / static_cast<float>(numPressesRequired) : 0;
}
// With both ways on, whichever is fulfilled first is enough. Neither sets the condition back to
// unmet, so it stays met until it is unsubscribed.
void TutorialStepControlCondition::Update(float deltaTime) {
    if (useHoldTime) UpdateHold(deltaTime);
    if (useNumPresses) UpdatePresses();
}
// Any one control will do, and holding two at once counts no faster. Held for 2 seconds and then
// released for 0.5, it stands at 1.5 if progress is lost over time, else at 2.
void TutorialStepControlCondition::UpdateHold(float deltaTime) {
    if (std::ranges::any_of(playerActions, [](const auto& action) { return action->IsPressed(); })) {
        heldTime += deltaTime;
        if (heldTime > targetHoldTime) SetMet(true);
    } else if (loseProgressOverTime) {
        heldTime = std::max(heldTime - deltaTime, 0.0f);
    }
}
void TutorialStepControlCondition::UpdatePresses() {
    // Adds at most one per frame, even if several of the controls are pressed in it.
    if (std::ranges::any_of(playerActions, [](const auto& action) { return action->WasPressed(); })) ++numPresses;
    if (numPresses >= numPressesRequired) SetMet(true);
}

// These fields reach the derived conditions through their Base call.
void TutorialStepCondition::Describe(TypeBuilder<TutorialStepCondition>& type) {
    type.Fields<&TutorialStepCondition::evaluateOnSubscribe, &TutorialStepCondition::reportsProgress>();
}
void TutorialStepDockCondition::Describe(TypeBuilder<TutorialStepDockCondition>& type) {
    type.Base<TutorialStepCondition>();
    type.Fields<&TutorialStepDockCondition::triggerOnDock, &TutorialStepDockCondition::triggerOnUndock>();
}
void TutorialStepDialogueCondition::Describe(TypeBuilder<TutorialStepDialogueCondition>& type) {
    type.Base<TutorialStepCondition>();
    type.Fields<&TutorialStepDialogueCondition::nodeName>();
}
void TutorialStepTimeOfDayCondition::Describe(TypeBuilder<TutorialStepTimeOfDayCondition>& type) {
    type.Base<TutorialStepCondition>();
    type.Fields<&TutorialStepTimeOfDayCondition::minTimeOfDay, &TutorialStepTimeOfDayCondition::maxTimeOfDay>();
}
void TutorialStepSanityCondition::Describe(TypeBuilder<TutorialStepSanityCondition>& type) {
    type.Base<TutorialStepCondition>();
    type.Fields<&TutorialStepSanityCondition::sanityThreshold>();
}
void TutorialStepItemCondition::Describe(TypeBuilder<TutorialStepItemCondition>& type) {
    type.Base<TutorialStepCondition>();
    type.Fields<&TutorialStepItemCondition::items, &TutorialStepItemCondition::allowItemsWithZeroDurability>();
}
void TutorialStepHarvestCondition::Describe(TypeBuilder<TutorialStepHarvestCondition>& type) {
    type.Base<TutorialStepCondition>();
    type.Fields<&TutorialStepHarvestCondition::triggerOnHarvestEnter,
                &TutorialStepHarvestCondition::triggerOnHarvestExit>();
}
void TutorialStepUseAbilityCondition::Describe(TypeBuilder<TutorialStepUseAbilityCondition>& type) {
    type.Base<TutorialStepCondition>();
    type.Fields<&TutorialStepUseAbilityCondition::abilityData>();
}
void TutorialStepTimeCondition::Describe(TypeBuilder<TutorialStepTimeCondition>& type) {
    type.Base<TutorialStepCondition>();
    type.Fields<&TutorialStepTimeCondition::time>();
}
// The held time and the number of presses are left out, being running counts and not settings.
void TutorialStepControlCondition::Describe(TypeBuilder<TutorialStepControlCondition>& type) {
    using Condition = TutorialStepControlCondition;
    type.Base<TutorialStepCondition>();
    type.Fields<&Condition::useHoldTime, &Condition::targetHoldTime, &Condition::loseProgressOverTime,
                &Condition::useNumPresses, &Condition::numPressesRequired, &Condition::dismissControls>();
}

} // namespace murkwell
