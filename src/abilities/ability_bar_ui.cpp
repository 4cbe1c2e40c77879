/*
 * Turns the selected ability into one of three input actions on the same control and casts the
 * ability through it. A selection event swaps the action in; after that the item check, run on
 * events, and the cooldown check, run on a timer, together enable or disable it. When the player
 * uses the control, VerifyAbilityCast has the last word before the ability manager is asked to
 * activate anything. Init has to run before the first selection, because the actions are made
 * there. Whether the bar is visible is worked out separately, from the action layer, docking and
 * the spyglass.
 */
#include "abilities/ability_bar_ui.h"

#include <algorithm>

#include "abilities/ability_data.h"
#include "abilities/ability_icon.h"
#include "abilities/player_ability_manager.h"
#include "abilities/spyglass_ui.h"
#include "boat/player.h"
#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "input/control_prompt_entry_ui.h"
#include "input/control_prompt_icon.h"
#include "input/murkwell_input_manager.h"
#include "input/murkwell_player_action.h"
#include "input/touch/hold_indicators.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr const char* PROMPT = "prompt.action";
// Adding a finite delay to minus infinity still gives minus infinity, so a refresh time set to
// this makes the next frame's check pass.
constexpr double atOnce = -std::numeric_limits<double>::infinity();

} // namespace

void AbilityBarUI::OnCreated() { Show(false); }

void AbilityBarUI::Init() {
    const auto& control = Input().Controls->DoAbility;
    currentAbilityActionPress = MakeShared<MurkwellPlayerActionPress>(PROMPT, control);
    // The one second only fills the parameter: OfferCurrentAction replaces it with the ability's
    // castTime whenever a hold ability is offered.
    currentAbilityActionHold = MakeShared<MurkwellPlayerActionHold>(PROMPT, control, 1.0f);
    currentAbilityActionHoldDelegate = MakeShared<MurkwellPlayerActionHoldDelegate>(PROMPT, control);
    // A press and a timed hold both cast once, on completion, and so share a handler. The third
    // action needs both ends of the press, because its ability runs in between.
    currentAbilityActionPress->OnPressComplete.Add(this, &AbilityBarUI::OnCurrentPressComplete);
    currentAbilityActionHold->OnPressComplete.Add(this, &AbilityBarUI::OnCurrentPressComplete);
    currentAbilityActionHoldDelegate->OnPressBegin.Add(this, &AbilityBarUI::OnCurrentPressBegin);
    currentAbilityActionHoldDelegate->OnPressEnd.Add(this, &AbilityBarUI::OnCurrentPressEnd);
    RefreshAttentionCallout();
}

void AbilityBarUI::OnEnabled() {
    GameEvents& events = Events();
    Listen(events.OnPlayerAbilitySelected, &AbilityBarUI::OnPlayerAbilitySelected);
    Listen(events.OnItemInventoryChanged, &AbilityBarUI::CheckAbilityItems);
    Listen(events.OnItemsRepaired, &AbilityBarUI::CheckAbilityItems);
    Listen(events.OnRadialMenuShowingToggled, &AbilityBarUI::OnRadialMenuShowingToggled);
    Listen(events.OnFinaleCutsceneStarted, &AbilityBarUI::OnFinaleCutsceneStarted);
    Listen(events.OnSpyglassToggled, &AbilityBarUI::OnSpyglassToggled);
    Listen(ApplicationEvents::Instance->OnInputActionLayerChanged, &AbilityBarUI::OnInputActionLayerChanged);
    if (CurrentAbilityData) OnSpyglassToggled(SpyglassUI::IsInUse()); // which a window may have put away
}

// Continuous wins over castTime: an ability with isContinuous set and a castTime of 2 still gets
// the open-ended hold. The result is null as long as nothing is selected, so callers check
// CurrentAbilityData first or must cope with null.
Shared<MurkwellPlayerActionBase> AbilityBarUI::GetCurrentAbilityAction() const {
    if (!CurrentAbilityData) return {};
    if (CurrentAbilityData->isContinuous) return currentAbilityActionHoldDelegate;
    if (CurrentAbilityData->castTime > 0) return currentAbilityActionHold;
    return currentAbilityActionPress;
}

void AbilityBarUI::RefreshAttentionCallout() {
    const auto& abilities = Game().PlayerAbilities; // may have left before the controls change
    if (abilities) attentionCallout->SetActive(abilities->GetHasAnyUnseenAbilities());
}

void AbilityBarUI::OnPlayerAbilitySelected(Asset<AbilityData> abilityData) {
    CustomDebug::EditorLog("[ActionBarUI] OnPlayerAbilitySelected(" + abilityData->name + ")");
    RefreshAttentionCallout();
    // Must be set before OfferCurrentAction and CheckAbilityItems, which both read the ability
    // from here rather than from a parameter.
    CurrentAbilityData = abilityData;
    currentAbilityIcon->SetAbility(abilityData);
    OfferCurrentAction();
    for (const auto& one : holdObjects) one->SetActive(isHoldAbility);
    Record().SetLastSelectedAbility(abilityData->name);
    CheckAbilityItems();
    // The cooldown flag still describes the previous ability at this point. Resetting the time has
    // the next frame work it out anew instead of up to refreshDelaySec later.
    timeOfLastRefresh = atOnce;
}

void AbilityBarUI::OfferCurrentAction() {
    const auto action = GetCurrentAbilityAction();
    isHoldAbility = action == currentAbilityActionHold;
    if (isHoldAbility) currentAbilityActionHold->holdTimeRequiredSec = CurrentAbilityData->castTime;
    currentPrompt->Init(action);
    if (currentButton) currentButton->Init(action, ControlPromptMode::CUSTOM);
    MurkwellInputManager& input = Input();
    const std::vector<Shared<MurkwellPlayerActionBase>> all{currentAbilityActionPress, currentAbilityActionHold,
                                                            currentAbilityActionHoldDelegate};
    // All three actions listen to the same control, so the two that don't fit are taken off.
    // Otherwise one press could cast through several of them.
    for (const auto& other : all) {
        if (other != action) input.RemoveActionListener({other}, ActionLayer::BASE);
    }
    input.AddActionListener({action}, ActionLayer::BASE);
}

void AbilityBarUI::OnFrame() {
    // Measured in real time, so the slow motion of the radial menu doesn't stretch the interval.
    // The default of 0.25 gives about four checks a second.
    if (Time::realNow > timeOfLastRefresh + refreshDelaySec) {
        timeOfLastRefresh = Time::realNow;
        CheckAbilityCooldown();
    }
    if (isHoldAbility) {
        const MurkwellPlayerActionHold& action = *currentAbilityActionHold;
        ShowHoldProgress(*holdFillImage, action, action.Enabled() && (action.IsHeld() || action.IsForcePressed()));
    }
    EndWhatNobodyHolds();
}

// The icon fills up as the ability recovers: with a cooldown of 0.5 days and 0.125 days gone by,
// the fill is 0.25. A cooldown of zero or less counts as ready before the division is reached. At
// exactly the cooldown the ability still counts as cooling down.
void AbilityBarUI::CheckAbilityCooldown() {
    if (!CurrentAbilityData) return;
    const float cooldown = CurrentAbilityData->cooldown;
    const float sinceLastCast = Abilities().GetTimeSinceLastCast(CurrentAbilityData);
    isCurrentAbilityOffCooldown = cooldown <= 0 || sinceLastCast > cooldown;
    currentAbilityIcon->UpdateCooldownFill(isCurrentAbilityOffCooldown ? 1 : sinceLastCast / cooldown);
    RefreshAbilityAvailability();
}

// The answer is kept in hasRequiredItems, which the cooldown check and VerifyAbilityCast reuse
// without asking the manager again. Whatever changes the items must therefore raise one of the
// events that lead here.
void AbilityBarUI::CheckAbilityItems() {
    if (!CurrentAbilityData) return;
    hasRequiredItems = Abilities().GetHasDependantItems(CurrentAbilityData);
    RefreshAbilityAvailability();
}

// Needs a selected ability, since the action would be null without one; both callers check that.
// It also runs with each cooldown check, and so re-enables an action that a failed cast has
// disabled.
void AbilityBarUI::RefreshAbilityAvailability() {
    const auto action = GetCurrentAbilityAction();
    hasRequiredItems&& isCurrentAbilityOffCooldown ? action->Enable() : action->Disable(true);
    // Only missing items grey out the icon. A cooldown is already visible in its fill.
    currentAbilityIcon->SetDisabledEntirely(!hasRequiredItems);
}

bool AbilityBarUI::VerifyAbilityCast() {
    const std::string attempt =
        "[AbilityBarUI] OnCurrentPressComplete(): attempted to cast " + CurrentAbilityData->name + ", but ";
    bool isAllowed = true;
    // Each reason that applies is logged, as a refusal doesn't end the checks.
    const auto refuseIf = [&](bool isWrong, const char* reason) {
        if (!isWrong) return;
        CustomDebug::LogWarning(attempt + reason + " Ignoring.");
        isAllowed = false;
    };
    refuseIf(IsCastingForbidden, "casting abilities is forbidden.");
    // Asks the manager again, because isCurrentAbilityOffCooldown may be as old as the last timed
    // refresh.
    refuseIf(Abilities().GetTimeSinceLastCast(CurrentAbilityData) < CurrentAbilityData->cooldown,
             "we think it's on cooldown.");
    refuseIf(!hasRequiredItems, "we think it doesn't have its requirements met.");
    refuseIf(Screens().IsShowingRadialMenu, "radial is showing.");
    return isAllowed;
}

void AbilityBarUI::OnCurrentPressComplete() {
    if (!VerifyAbilityCast()) return;
    // Ability and action are copied before activation, so the steps after it deal with what was
    // cast even if the selection has changed by then.
    const auto ability = CurrentAbilityData;
    const auto action = GetCurrentAbilityAction();
    const bool didActivate = Abilities().ActivateAbility(ability);
    CustomDebug::EditorLog("[ActionBarUI] OnCurrentPressComplete(): " + ability->name +
                           " didActivate: " + (didActivate ? "true" : "false"));
    if (didActivate) {
        // Disabled at once, without waiting for the next timed check to notice the cooldown.
        if (ability->cooldown > 0) action->Disable(true);
        Record().abilityHistory[ability->abilityKey] = Clock().TimeAndDay();
    } else if (ability->canFailCast) {
        // The reset drops the progress of the failed attempt. The action stays disabled until the
        // next availability refresh.
        action->Disable(true);
        action->Reset();
    }
}

void AbilityBarUI::OnCurrentPressBegin() {
    if (VerifyAbilityCast()) Abilities().ActivateAbility(CurrentAbilityData);
}

// Also called by EndWhatNobodyHolds, so it can't rely on a real release having taken place.
void AbilityBarUI::OnCurrentPressEnd() { Abilities().DeactivateAbility(CurrentAbilityData); }

// Who takes up another device never lets go of the first.
void AbilityBarUI::EndWhatNobodyHolds() {
    // Other abilities may rightly stay active with nothing held, so only continuous ones are ended
    // here.
    if (!CurrentAbilityData || !CurrentAbilityData->isContinuous) return;
    const auto action = GetCurrentAbilityAction();
    const bool isHeld = action->IsHeld() || action->IsForcePressed();
    // Testing for an active ability keeps this from deactivating it again on each frame that
    // nothing is held.
    if (!isHeld && Abilities().GetIsAbilityActive(CurrentAbilityData)) OnCurrentPressEnd();
}

void AbilityBarUI::Show(bool show) {
    isShowing = show;
    for (const auto& container : containers) container->SetActive(show);
}

bool AbilityBarUI::ShouldShow() const {
    const GameManager& game = Game();
    // Without a player object the boat counts as at sea.
    const bool isAtSea = !game.Player || !game.Player->IsDocked;
    return CurrentAbilityData && isAtSea && game.Input->GetActiveActionLayer() == ActionLayer::BASE;
}

void AbilityBarUI::OnInputActionLayerChanged() {
    const bool shouldShow = ShouldShow();
    // Listeners are only touched when visibility changes, not on each change of layer.
    if (shouldShow != isShowing) {
        Show(shouldShow);
        const auto action = GetCurrentAbilityAction();
        shouldShow ? Input().AddActionListener({action}, ActionLayer::BASE)
                   : Input().RemoveActionListener({action}, ActionLayer::BASE);
    }
    RefreshAttentionCallout();
}

// Changes visibility only; unlike a layer change, it leaves the action registered.
void AbilityBarUI::OnSpyglassToggled(bool enabled) { Show(!enabled && ShouldShow()); }
// Hides just the prompt. VerifyAbilityCast refuses casts meanwhile.
void AbilityBarUI::OnRadialMenuShowingToggled(bool showing) { currentPrompt->object->SetActive(!showing); }

void AbilityBarUI::Describe(TypeBuilder<AbilityBarUI>& type) {
    type.Base<Component>();
    type.Fields<&AbilityBarUI::containers, &AbilityBarUI::currentAbilityIcon, &AbilityBarUI::currentPrompt,
                &AbilityBarUI::currentButton, &AbilityBarUI::refreshDelaySec, &AbilityBarUI::attentionCallout,
                &AbilityBarUI::holdObjects, &AbilityBarUI::holdFillImage>();
    type.Property<&AbilityBarUI::CurrentAbilityData>("CurrentAbilityData");
}

} // namespace murkwell
