// How many species the selected pot, net or bait can bring here and now.
#include "abilities/active_ability_info_panel.h"
#include "abilities/bait_ability.h"
#include "abilities/player_ability_manager.h"
#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/enum_helper.h"
#include "core/game_manager.h"
#include "engine/animation/animator.h"
#include "engine/localisation/localised_text.h"
#include "fishing/harvest_zone_detector.h"
#include "items/grid_configuration.h"
#include "items/item_data.h"
#include "ooze/ooze_patch_manager.h"
#include "sea/time_controller.h"
#include "sea/wave_controller.h"
#include "texts/language_manager.h"

namespace murkwell {

// Turns the count into a word and a colour: 0 is poor, 1 is ok, 2 or more is good. Ooze is only
// there or not, so it has its own word, and its absence is shown as neutral instead of negative.
void ActiveAbilityInfoPanel::UpdateCatchableSpecies() {
    if (enableLogs) debugStr = "Depth: " + depthTextField->GetText() + " | ";
    // The counting methods use the player without a check, so this has to come before them.
    if (abilityMode == AbilityMode::NONE || !Game().Player) return;
    const int species = CountSpecies();
    if (enableLogs) CustomDebug::EditorLog(debugStr);
    using enum MurkwellColorTypeEnum;
    if (abilityMode == AbilityMode::TRAWL_OOZE) {
        species > 0 ? Rate(oozeQualityStringKey, CRITICAL) : Rate(poorQualityStringKey, NEUTRAL);
    } else if (species == 0) {
        Rate(poorQualityStringKey, NEGATIVE);
    } else {
        species == 1 ? Rate(okQualityStringKey, NEUTRAL) : Rate(goodQualityStringKey, POSITIVE);
    }
}

void ActiveAbilityInfoPanel::Rate(const LocalisedString& word, MurkwellColorTypeEnum color) {
    localizedQualityString->SetReference(word);
    qualityTextField->SetColour(ColourOf(color));
}

int ActiveAbilityInfoPanel::CountSpecies() {
    switch (abilityMode) {
        case AbilityMode::POT: // tries its luck at all hours
            return CountInZones(&ActiveAbilityInfoPanel::FitsPot, true);
        case AbilityMode::TRAWL:
            if (enableLogs) {
                debugStr += "net: " + (currentlySelectedItemData ? currentlySelectedItemData->id : "NONE") + " | ";
            }
            // Nets are matched against the present time of day, so the rating can change at dusk
            // though the boat stays put.
            return CountInZones(&ActiveAbilityInfoPanel::FitsNet, Clock().IsDaytime);
        case AbilityMode::TRAWL_OOZE:
            return FindOoze();
        case AbilityMode::POT_MATERIAL:
        case AbilityMode::TRAWL_MATERIAL:
            // No count is made for material: 2 is the least that UpdateCatchableSpecies rates as
            // good.
            return 2;
        default:
            // Just the bait modes get here, as NONE has already been turned away by the caller.
            return CountForBait();
    }
}

// Pots and nets share this search and differ only in the predicate and the time of day. The lambda
// binds the member function to this panel.
int ActiveAbilityInfoPanel::CountInZones(bool (ActiveAbilityInfoPanel::*fits)(const HarvestableItemData&) const,
                                         bool isDay) {
    const auto& ids = Game().Player->HarvestZoneDetector->GetHarvestableItemIds(
        [this, fits](const HarvestableItemData& item) { return (this->*fits)(item); },
        Game().WaveController->SampleWaterDepthAtPlayerPosition(), isDay);
    if (enableLogs) {
        for (const auto& id : ids) debugStr += id + ", ";
    }
    return static_cast<int>(ids.size());
}

int ActiveAbilityInfoPanel::CountForBait() {
    const auto ability = Abilities().GetAbilityForData(baitAbility).As<BaitAbility>();
    if (!ability) return 0;
    // Takes the full list and not GetFishForBait, which shuffles and cuts it. The rating therefore
    // does not depend on chance or on the size of a bait ball. With no bait selected the list is
    // empty, which rates as poor.
    const auto fish = ability->FishThatCouldCome(currentlySelectedItemData);
    if (enableLogs) {
        for (const auto& one : fish) debugStr += one->id + ", ";
    }
    return static_cast<int>(fish.size());
}

int ActiveAbilityInfoPanel::FindOoze() {
    const auto& ooze = Game().OozePatchManager;
    // The canister animation is set in passing, so it follows the pace of the rating and not each
    // frame.
    if (oozeCanisterAnimator) oozeCanisterAnimator->SetBool("IsActive", ooze && ooze->GetIsCurrentlyGatheringOoze());
    return ooze && ooze->isOozeNearToPlayer ? 1 : 0;
}

bool ActiveAbilityInfoPanel::FitsPot(const HarvestableItemData& item) const {
    // The cast gives null for no item or for one that is not deployable, and then nothing fits.
    const auto pot = currentlySelectedItemData.As<DeployableItemData>();
    return pot && item.canBeCaughtByPot && EnumHelper::Contains(pot->gridConfig->mainItemSubtype, item.itemSubtype);
}

bool ActiveAbilityInfoPanel::FitsNet(const HarvestableItemData& item) const {
    // As with pots, without a harvester item no species fits.
    const auto net = currentlySelectedItemData.As<HarvesterItemData>();
    return net && item.canBeCaughtByNet && std::ranges::count(net->harvestableTypes, item.harvestableType) > 0;
}

} // namespace murkwell
