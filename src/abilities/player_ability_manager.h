#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/console/console.h"
#include "engine/events/event.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"

namespace murkwell {

class Ability;
class AbilityData;

// Knows the abilities of the boat, which of them the player has, and which one is selected.
class PlayerAbilityManager final : public Component {
public:
    static constexpr int order = -600;

    std::vector<Asset<AbilityData>> abilityDatas; // all, advanced versions too
    Dictionary<std::string, Ref<Ability>> abilityMap;
    Asset<AbilityData> CurrentlySelectedAbilityData;

    void RegisterAbility(Asset<AbilityData> abilityData, Ref<Ability> ability);
    bool ActivateAbility(const Asset<AbilityData>& abilityData);
    void DeactivateAbility(const Asset<AbilityData>& abilityData);
    void UnlockAbility(std::string_view abilityKey);
    void UnlockAbility(const Asset<AbilityData>& abilityData);

    Ref<Ability> GetAbilityForData(const Asset<AbilityData>& abilityData) const;
    Asset<AbilityData> GetAbilityDataByKey(std::string_view abilityKey) const;
    // What the player sees of an ability: its advanced version, if he has that.
    Asset<AbilityData> GetOwnedVersion(const Asset<AbilityData>& abilityData) const;
    bool GetIsAbilityActive(const Asset<AbilityData>& abilityData) const;
    // Tells of this ability alone, with true when it begins and false when it ends.
    Event<bool>& OnToggled(const Asset<AbilityData>& abilityData);
    bool GetIsAbilityUnlocked(const Asset<AbilityData>& abilityData) const;
    bool GetHasDependantItems(const Asset<AbilityData>& abilityData) const;  // on board
    float GetTimeSinceLastCast(const Asset<AbilityData>& abilityData) const; // game days; infinite before the first
    bool GetHasAnyUnseenAbilities() const;

    static void Describe(TypeBuilder<PlayerAbilityManager>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnPlayerAbilitySelected(Asset<AbilityData> abilityData) { CurrentlySelectedAbilityData = abilityData; }
    void OnPlayerAbilityToggled(Asset<AbilityData> abilityData, bool active);
    void ListAbilities();
    void AddAbility(const ConsoleArguments& arguments);
    void RemoveAbility(const ConsoleArguments& arguments);

    std::map<std::string, Event<bool>> toggleEvents; // by the names of the abilities
};

} // namespace murkwell
