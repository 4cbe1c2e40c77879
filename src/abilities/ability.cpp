/*
 * Holds what the boat's abilities have in common: switching on and off, remembering that in the
 * save, leaving by a key, and cycling through the items they use. An ability registers itself when
 * created and sets up its actions and listeners in Init() on its first frame. From then on events
 * drive it: selection adds or removes the cycle actions, while other input layers and the radial
 * menu can end it. Overrides of Activate() set isActive and then call the one here, which
 * announces, saves and sounds the change.
 */
#include "abilities/ability.h"

#include <algorithm>

#include "abilities/player_ability_manager.h"
#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "core/math_util.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "items/item_data.h"
#include "items/item_instance.h"
#include "saves/save_data.h"
#include "sound/audio_player.h"
#include "ui/ui_controller.h"

namespace murkwell {

void Ability::OnCreated() {
    PlayerAbilityManager& abilities = Abilities();
    abilities.RegisterAbility(AbilityData, this);
    // Registered under both versions, so that either one leads to this same object.
    if (AbilityData->linkedAdvancedVersion) abilities.RegisterAbility(AbilityData->linkedAdvancedVersion, this);
    // Listens from creation on, so an override of OnItemInventoryChanged() may be called before
    // Init() has run.
    Events().OnItemInventoryChanged.Add(this, &Ability::OnItemInventoryChanged);
}

void Ability::OnFirstFrame() { Init(); }
// Deactivate() would also save the toggle as off, and the ability would then not come back on with
// the next load.
void Ability::OnDestroyed() { isActive = false; }

void Ability::Init() {
    CustomDebug::EditorLog("[" + Type().name + "] Init()");
    if (AbilityData->deactivateOnInputLayerChanged) {
        ApplicationEvents::Instance->OnInputActionLayerChanged.Add(this, &Ability::OnInputActionLayerChanged);
        Events().OnRadialMenuShowingToggled.Add(this, &Ability::OnRadialMenuShowingToggled);
    }
    // Must come before RestoreToggleState(), whose Activate() listens to the exit actions only if
    // they exist.
    if (AbilityData->allowExitAction) MakeExitActions();
    if (AbilityData->allowItemCycling) MakeCycleActions();
    if (AbilityData->persistAbilityToggle) RestoreToggleState();
    // Not before, since there were no actions to offer.
    Events().OnPlayerAbilitySelected.Add(this, &Ability::OnPlayerAbilitySelected);
    // The selection may have been made before this listener was added, so it is caught up on here.
    // Should the event still come, the check of isSelected ignores the repetition.
    if (IsCurrentlySelected()) OnPlayerAbilitySelected(AbilityData);
    // No particular kind has changed; this gives overrides a first look at the inventory.
    OnItemInventoryChanged({});
    // Set last, so that a Deactivate() during Init() makes no sound.
    isInit = true;
}

void Ability::RestoreToggleState() {
    const bool wasActive = Record().abilityToggleStates.GetOr(AbilityData->name, false);
    isActive = false;
    // The virtual call reaches the override, which has to set isActive; the base version alone
    // would return at once, as the flag was just cleared.
    if (wasActive) Activate();
}

void Ability::MakeExitActions() {
    const MurkwellControlBindings& controls = *Input().Controls;
    exitAbilityAction =
        MakeShared<MurkwellPlayerActionPress>("prompt.back", controls.GetPlayerAction(MurkwellControlEnum::BACK));
    exitAbilityAction->showInControlArea = true;
    exitAbilityActionSecondary = MakeShared<MurkwellPlayerActionPress>("prompt.back", controls.BackSecondary);
    exitAbilityAction->OnPressComplete.Add(this, &Ability::OnExitPressComplete);
    exitAbilityActionSecondary->OnPressComplete.Add(this, &Ability::OnExitPressComplete);
}

// The key may also be the one that opens the settings, which are not meant now.
void Ability::OnExitPressComplete() {
    Deactivate();
    if (const auto& screens = Game().UI) screens->showingWindowTypesChangedThisFrame = true;
}

void Ability::MakeCycleActions() {
    const MurkwellControlBindings& controls = *Input().Controls;
    CycleItemPrevAction = MakeShared<MurkwellPlayerActionPress>(
        "prompt.prev", controls.GetPlayerAction(MurkwellControlEnum::CYCLE_ABILITY_PREV));
    CycleItemNextAction = MakeShared<MurkwellPlayerActionPress>(
        "prompt.next", controls.GetPlayerAction(MurkwellControlEnum::CYCLE_ABILITY_NEXT));
    CycleItemPrevAction->OnPressComplete.Add(this, &Ability::CycleItemPrev);
    CycleItemNextAction->OnPressComplete.Add(this, &Ability::CycleItemNext);
}

bool Ability::Activate() {
    if (!isActive) return false;
    Events().TogglePlayerAbility(AbilityData, true);
    if (AbilityData->persistAbilityToggle) SaveAbilityState(true);
    // Quick switching stays quiet. With a threshold of 0.5 and a release at 10.0, activating at
    // 10.3 is silent and at 10.6 is heard.
    if (Time::now > timeOfLastRelease + AbilityData->sfxRepeatThreshold) {
        PlaySound(GetActivateSFX());
    }
    // Null unless the data allows an exit action, so the pointer serves as the check.
    if (exitAbilityAction) {
        Input().AddActionListener({exitAbilityAction, exitAbilityActionSecondary}, AbilityData->exitActionLayer);
    }
    return isActive;
}

// Doesn't ask whether the ability is active: each call sends the event, and once Init() is done
// also plays the sound. The listeners below therefore check isActive first.
void Ability::Deactivate() {
    CustomDebug::EditorLog("[" + Type().name + "] Deactivate()");
    isActive = false;
    timeOfLastRelease = Time::now;
    Events().TogglePlayerAbility(AbilityData, false);
    if (isInit) PlaySound(GetDeactivateSFX());
    if (AbilityData->persistAbilityToggle) SaveAbilityState(false);
    if (exitAbilityAction) {
        Input().RemoveActionListener({exitAbilityAction, exitAbilityActionSecondary}, AbilityData->exitActionLayer);
    }
}

// The key is the asset's name. After a renaming no state is found, and RestoreToggleState() takes
// that as off.
void Ability::SaveAbilityState(bool state) { Record().abilityToggleStates[AbilityData->name] = state; }

void Ability::CycleItem(int direction) {
    CustomDebug::EditorLog("[Ability] CycleItem(" + std::to_string(direction) + ")");
    if (direction != 0) {
        Game().AudioPlayer->PlaySFX(swapItemSFXReference, AudioLayer::SFX_UI, 1, 1);
    }
    const int count = static_cast<int>(UniqueItemDatasUsedByAbility.size());
    // Stays null when there are no kinds left, while the index is kept for when some return.
    CurrentlySelectedItem = nullptr;
    if (count > 0) {
        // Wraps at both ends: of three kinds, -1 leads from index 0 to 2, and 1 from 2 to 0. A
        // direction of 0 brings an index back into a list that has shrunk, such as 4 to 1.
        currentlySelectedItemIndex = MathUtil::NegativeMod(currentlySelectedItemIndex + direction, count);
        CurrentlySelectedItem = UniqueItemDatasUsedByAbility[currentlySelectedItemIndex];
    }
    // Only the selected ability reports, since others may also refresh their kinds when the
    // inventory changes.
    if (IsCurrentlySelected()) Events().TriggerAbilityItemCycled(CurrentlySelectedItem, count);
}

void Ability::PointAt(const Asset<SpatialItemData>& kind) {
    const auto place = std::ranges::find(UniqueItemDatasUsedByAbility, kind);
    // An unknown kind leaves the index as it is. CurrentlySelectedItem doesn't change here in
    // either case.
    if (place == UniqueItemDatasUsedByAbility.end()) return;
    currentlySelectedItemIndex = static_cast<int>(place - UniqueItemDatasUsedByAbility.begin());
}

bool Ability::IsCurrentlySelected() const { return AbilityData == Abilities().CurrentlySelectedAbilityData; }

void Ability::OnPlayerAbilitySelected(Asset<murkwell::AbilityData> abilityData) {
    const bool isSelectedNow = abilityData == AbilityData;
    // Lets only real changes through, so that the cycle actions are added and removed in turn and
    // never twice in a row.
    if (isSelected == isSelectedNow) return;
    isSelected = isSelectedNow;
    if (!AbilityData->allowItemCycling) return;
    CustomDebug::EditorLog("[Ability: " + AbilityData->name + "] OnPlayerAbilitySelected() " +
                           (isSelected ? "adding" : "removing") + " cycle actions for " + AbilityData->name);
    MurkwellInputManager& input = Input();
    if (isSelected) {
        input.AddActionListener({CycleItemPrevAction, CycleItemNextAction}, ActionLayer::BASE);
    } else {
        input.RemoveActionListener({CycleItemPrevAction, CycleItemNextAction}, ActionLayer::BASE);
    }
}

void Ability::OnInputActionLayerChanged(ActionLayer layer) {
    // Coming back to the BASE layer doesn't switch the ability on again.
    if (isActive && layer != ActionLayer::BASE) Deactivate();
}
void Ability::OnRadialMenuShowingToggled(bool showing) {
    if (isActive && showing) Deactivate();
}

bool Ability::GetOwnsAdvancedVersion() const {
    return AbilityData && AbilityData->linkedAdvancedVersion &&
           Record().HasUnlockedAbility(AbilityData->linkedAdvancedVersion->name);
}

const AbilityData& Ability::CurrentVersion() const {
    // Asked anew each time, so an upgrade counts at once, without a new Init(). AbilityData must
    // be set here, though GetOwnsAdvancedVersion() itself bears a null.
    return GetOwnsAdvancedVersion() ? *AbilityData->linkedAdvancedVersion : *AbilityData;
}

void Ability::PlaySound(const AssetReference<AudioClip>& sound, float volume) {
    Game().AudioPlayer->PlaySFX(sound, AudioLayer::SFX_PLAYER, volume, 1);
}

std::vector<Asset<SpatialItemData>> Ability::KindsOf(const std::vector<Shared<SpatialItemInstance>>& items) {
    std::vector<Asset<SpatialItemData>> kinds;
    for (const auto& item : items) {
        const auto kind = item->GetItemData<SpatialItemData>();
        // Items without data of this type are left out, and a kind stays where it first came: cod,
        // crab, cod gives cod, crab.
        if (kind && std::ranges::count(kinds, kind) == 0) kinds.push_back(kind);
    }
    return kinds;
}

void Ability::SortById(std::vector<Asset<SpatialItemData>>& kinds) {
    // Reads the id of each kind, so none may be null; KindsOf() gives no null ones.
    std::ranges::sort(kinds, {}, [](const Asset<SpatialItemData>& kind) { return kind->id; });
}

void Ability::Describe(TypeBuilder<Ability>& type) {
    type.Base<Component>();
    type.Fields<&Ability::AbilityData, &Ability::swapItemSFXReference>();
    // Conditions written as text, such as "5 LightAbility.isActive" in the benchmarks, use this
    // name, so the two must change together.
    type.Property<&Ability::isActive>("isActive");
    type.Property<&Ability::CurrentlySelectedItem>("CurrentlySelectedItem");
}

} // namespace murkwell
