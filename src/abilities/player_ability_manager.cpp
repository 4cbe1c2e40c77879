/*
 * Keeps the register of abilities and answers what is unlocked, active, usable or unseen.
 * Abilities register themselves under their key, and activation is passed on to the registered
 * object. Unlocks, unseen marks and cast times live in the save record instead, so an ability can
 * be unlocked without being registered, and the other way round. Changes are announced through the
 * game events, from which this class also learns the current selection and passes toggles on to
 * listeners of a single ability.
 */
#include "abilities/player_ability_manager.h"

#include <algorithm>
#include <limits>

#include "abilities/ability.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"

namespace murkwell {
namespace {

std::string Lower(std::string text) {
    // std::tolower is undefined for negative values, which a plain char may hold for letters
    // outside ASCII; hence the unsigned parameter.
    std::transform(text.begin(), text.end(), text.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return text;
}

bool IsUnseen(const Asset<AbilityData>& ability) {
    return ability && ability->showUnseenNotification && Record().GetAbilityUnseen(*ability);
}

} // namespace

void PlayerAbilityManager::OnCreated() { Game().PlayerAbilities = this; }

void PlayerAbilityManager::OnEnabled() {
    Listen(Events().OnPlayerAbilitySelected, &PlayerAbilityManager::OnPlayerAbilitySelected);
    Listen(Events().OnPlayerAbilityToggled, &PlayerAbilityManager::OnPlayerAbilityToggled);
    Console::Add(this, {{"ability.list", &PlayerAbilityManager::ListAbilities, 0, 0, "Lists all abilities."},
                        {"ability.add", &PlayerAbilityManager::AddAbility, 1, 1,
                         "Unlocks an ability e.g. 'ability.add ability1'"},
                        {"ability.remove", &PlayerAbilityManager::RemoveAbility, 1, 1,
                         "Locks an ability e.g. 'ability.remove ability1'"}});
}

void PlayerAbilityManager::OnDisabled() {
    // The game manager may already be gone when everything is shut down.
    if (GameManager::Instance) Game().PlayerAbilities = nullptr;
}

void PlayerAbilityManager::RegisterAbility(Asset<AbilityData> abilityData, Ref<Ability> ability) {
    CustomDebug::EditorLog("[PlayerAbilityManager] RegisterAbility(): " + abilityData->name);
    // The first object to register under a key keeps it; a later one is dropped and no event is
    // raised.
    if (abilityMap.Contains(abilityData->abilityKey)) return;
    abilityMap[abilityData->abilityKey] = ability;
    Events().TriggerPlayerAbilityRegistered(abilityData);
}

bool PlayerAbilityManager::ActivateAbility(const Asset<AbilityData>& abilityData) {
    CustomDebug::EditorLog("[PlayerAbilityManager] ActivateAbility(): " + abilityData->name);
    const Ref<Ability> ability = GetAbilityForData(abilityData);
    // False if nothing is registered under the key, or if the ability itself returns false.
    return ability && ability->Activate();
}

void PlayerAbilityManager::DeactivateAbility(const Asset<AbilityData>& abilityData) {
    if (const Ref<Ability> ability = GetAbilityForData(abilityData)) ability->Deactivate();
}

void PlayerAbilityManager::UnlockAbility(std::string_view abilityKey) {
    // An unknown key gives null here, which the other overload ignores without a message.
    UnlockAbility(GetAbilityDataByKey(abilityKey));
}

void PlayerAbilityManager::UnlockAbility(const Asset<AbilityData>& abilityData) {
    // Unlocking twice does nothing, so the record holds no duplicate from here and an ability
    // already seen is not marked unseen again.
    if (!abilityData || Record().HasUnlockedAbility(abilityData->name)) return;
    Record().unlockedAbilities.push_back(abilityData->name);
    if (abilityData->showUnseenNotification) Record().SetAbilityUnseen(*abilityData, true);
    // Raised last, so that listeners who query the record find the unlock and the unseen mark in
    // place.
    Events().TogglePlayerAbilitiesChanged(abilityData);
}

// The data must not be null, as its key is read at once. An ability that has not registered gives
// null, which callers have to check.
Ref<Ability> PlayerAbilityManager::GetAbilityForData(const Asset<AbilityData>& abilityData) const {
    return abilityMap.GetOr(abilityData->abilityKey, nullptr);
}

Asset<AbilityData> PlayerAbilityManager::GetAbilityDataByKey(std::string_view abilityKey) const {
    const auto found = std::find_if(abilityDatas.begin(), abilityDatas.end(),
                                    [&](const auto& data) { return data->abilityKey == abilityKey; });
    return found == abilityDatas.end() ? nullptr : *found;
}

// Looks one step ahead only: an advanced version of the advanced version is not considered.
Asset<AbilityData> PlayerAbilityManager::GetOwnedVersion(const Asset<AbilityData>& abilityData) const {
    const auto& advanced = abilityData->linkedAdvancedVersion;
    return advanced && Record().HasUnlockedAbility(advanced->name) ? advanced : abilityData;
}

bool PlayerAbilityManager::GetIsAbilityActive(const Asset<AbilityData>& abilityData) const {
    const Ref<Ability> ability = abilityData ? GetAbilityForData(abilityData) : nullptr;
    return ability && ability->isActive;
}

Event<bool>& PlayerAbilityManager::OnToggled(const Asset<AbilityData>& abilityData) {
    // Creates the event on first request, so one can listen before the ability has registered. A
    // std::map keeps its elements in place, so the returned reference stays valid as others are
    // added.
    return toggleEvents[abilityData->name];
}

void PlayerAbilityManager::OnPlayerAbilityToggled(Asset<AbilityData> abilityData, bool active) {
    toggleEvents[abilityData->name].Raise(active);
}

bool PlayerAbilityManager::GetIsAbilityUnlocked(const Asset<AbilityData>& abilityData) const {
    return abilityData && Record().HasUnlockedAbility(abilityData->abilityKey);
}

bool PlayerAbilityManager::GetHasDependantItems(const Asset<AbilityData>& abilityData) const {
    if (!abilityData) return false;
    // A list of linked items takes precedence, and the subtype is then not looked at. With neither
    // a list nor a subtype the ability needs nothing, and the answer is true.
    if (!abilityData->linkedItems.empty()) {
        std::vector<std::string> ids;
        for (const auto& item : abilityData->linkedItems) ids.push_back(item->id);
        return Record().HasAnyOfTheseItemsInInventory(ids, true);
    }
    return abilityData->linkedItemSubtype == ItemSubtype::NONE ||
           Record().HasItemsOfSubtypeInInventory(abilityData->linkedItemSubtype, abilityData->allowDamagedItems,
                                                 abilityData->allowExhaustedItems);
}

float PlayerAbilityManager::GetTimeSinceLastCast(const Asset<AbilityData>& abilityData) const {
    const float* lastCast = Record().abilityHistory.Find(abilityData->abilityKey);
    // A cast at 3.25 asked about at 4.75 gives 1.5 days. Infinity lets an ability never cast pass
    // any test for a minimum wait.
    return lastCast ? Clock().TimeAndDay() - *lastCast : std::numeric_limits<float>::infinity();
}

bool PlayerAbilityManager::GetHasAnyUnseenAbilities() const {
    return std::any_of(abilityDatas.begin(), abilityDatas.end(), [](const Asset<AbilityData>& data) {
        // Many abilities have no advanced version; IsUnseen takes the null and returns false.
        return IsUnseen(data) || IsUnseen(data->linkedAdvancedVersion);
    });
}

void PlayerAbilityManager::ListAbilities() {
    std::string keys;
    // Lists what has registered, locked or not, rather than what abilityDatas holds.
    for (const auto& [key, ability] : abilityMap) keys += key + ", ";
    CustomDebug::EditorLog(keys);
}

void PlayerAbilityManager::AddAbility(const ConsoleArguments& arguments) {
    // The argument is lowered but the keys are not, so only keys written in lower case can be
    // found.
    const auto ability = GetAbilityDataByKey(Lower(arguments.front().Text()));
    ability ? UnlockAbility(ability) : Console::PrintMissing("ability", arguments.front());
}

void PlayerAbilityManager::RemoveAbility(const ConsoleArguments& arguments) {
    auto& unlocked = Record().unlockedAbilities;
    const auto found = std::find(unlocked.begin(), unlocked.end(), Lower(arguments.front().Text()));
    if (found != unlocked.end()) unlocked.erase(found);
    // Raised with null, even if nothing was removed, so listeners must not count on getting an
    // ability.
    Events().TogglePlayerAbilitiesChanged(nullptr);
}

void PlayerAbilityManager::Describe(TypeBuilder<PlayerAbilityManager>& type) {
    type.Base<Component>();
    type.Fields<&PlayerAbilityManager::abilityDatas>();
    type.Property<&PlayerAbilityManager::CurrentlySelectedAbilityData>("CurrentlySelectedAbilityData");
}

} // namespace murkwell
