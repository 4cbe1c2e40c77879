/*
 * Fills two tooltip sections for fish: one for a particular fish with its size and freshness, one
 * for a species that tells what catches it. The first reads both the instance and its item data,
 * the second item data alone. Both treat HarvestableType::NONE as having no tag to show and hide
 * the tag's container then. Freshness and trophy limits come from the game's configuration.
 */
#include "ui/tooltips/tooltip_fish_sections.h"

#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/managers.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "items/item_instance.h"
#include "items/item_manager.h"
#include "texts/language_manager.h"
#include "texts/number_text.h"
#include "texts/rich_text.h"
#include "ui/harvestable_type_tag_ui.h"

namespace murkwell {
namespace {

// Pairs a key in the string table with its colour, so that one decision settles both.
struct Freshness {
    const char* key;
    MurkwellColorTypeEnum colour;
};

// The order matters: infection outranks any freshness, and the fresh band is tested before the
// rotting one. With maxFreshness 3, a value above 2 is fresh, 1 up to and including 2 is stale,
// and below 1 is rotting.
Freshness FreshnessOf(const FishItemInstance& fish) {
    if (fish.isInfected) return {"freshness.infected", MurkwellColorTypeEnum::CRITICAL};
    if (fish.freshness > Config().maxFreshness - 1) {
        return {"freshness.fresh", MurkwellColorTypeEnum::POSITIVE};
    }
    if (fish.freshness < 1) return {"freshness.rotting", MurkwellColorTypeEnum::NEGATIVE};
    return {"freshness.stale", MurkwellColorTypeEnum::NEUTRAL};
}

} // namespace

void TooltipSectionFishDetails::Init(const FishItemInstance& fish) {
    const auto data = fish.GetItemData<FishItemData>();
    ShowFreshness(fish);
    ShowSize(fish, *data);
    // A fish shows either its type or its catch depth. Both containers are set each time, so the
    // one used for an earlier fish does not stay on.
    const bool hasType = data->harvestableType != HarvestableType::NONE;
    harvestableTypeContainer->SetActive(hasType);
    catchDepthContainer->SetActive(!hasType);
    if (hasType)
        harvestableTypeTagUI->Init(data->harvestableType, data->requiresAdvancedEquipment);
    else
        catchDepthString->SetText(data->GetDepthString());
}

void TooltipSectionFishDetails::ShowFreshness(const FishItemInstance& fish) const {
    const auto [key, colour] = FreshnessOf(fish);
    std::string text = Coloured(Localisation::GetText({LanguageManager::STRING_TABLE, key, {}}), colour);
    // Added after the coloured part is closed, so the number keeps the field's own colour.
    if (showFreshnessRaw) text += "(" + NumberText(fish.freshness, "n2") + ")";
    freshnessString->SetText(std::move(text));
}

void TooltipSectionFishDetails::ShowSize(const FishItemInstance& fish, const FishItemData& data) const {
    // The limit itself counts: a fish of exactly trophyMaxSize gets the mark.
    const bool isTrophy = fish.size >= Config().trophyMaxSize;
    const std::string mark = isTrophy ? std::string(trophyMark) + " " : "";
    sizeString->SetText(mark + Items().GetFormattedFishSizeString(fish.size, data));
}

void TooltipSectionFishDetails::Describe(TypeBuilder<TooltipSectionFishDetails>& type) {
    type.Base<TooltipSection>();
    type.Fields<&TooltipSectionFishDetails::sizeString, &TooltipSectionFishDetails::freshnessString,
                &TooltipSectionFishDetails::catchDepthContainer, &TooltipSectionFishDetails::catchDepthString,
                &TooltipSectionFishDetails::harvestableTypeContainer, &TooltipSectionFishDetails::harvestableTypeTagUI,
                &TooltipSectionFishDetails::showFreshnessRaw>();
}

void TooltipSectionFishHarvestDetails::Init(const FishItemData& fish) {
    CustomDebug::EditorLog("[TooltipSectionFishHarvestDetails] Init(" + fish.name + ")");
    // Without a type there is no fallback to the catch depth, and the tag is left unfilled inside
    // its hidden container.
    const bool hasType = fish.harvestableType != HarvestableType::NONE;
    harvestableTypeContainer->SetActive(hasType);
    if (hasType) harvestableTypeTagUI->Init(fish.harvestableType, fish.requiresAdvancedEquipment);
    // The three icons are independent, so a fish that both rod and pot can catch shows two of
    // them.
    rodIcon->SetActive(fish.canBeCaughtByRod);
    potIcon->SetActive(fish.canBeCaughtByPot);
    netIcon->SetActive(fish.canBeCaughtByNet);
}

void TooltipSectionFishHarvestDetails::Describe(TypeBuilder<TooltipSectionFishHarvestDetails>& type) {
    type.Base<TooltipSection>();
    type.Fields<&TooltipSectionFishHarvestDetails::harvestableTypeContainer,
                &TooltipSectionFishHarvestDetails::harvestableTypeTagUI, &TooltipSectionFishHarvestDetails::rodIcon,
                &TooltipSectionFishHarvestDetails::potIcon, &TooltipSectionFishHarvestDetails::netIcon>();
}

} // namespace murkwell
