/*
 * Fills the tooltip parts that describe equipment: install time and working state, catchable
 * types, and the figures of rods, engines, lights and gadgets. The figures come from item data,
 * with the player's research scaling fishing and movement speed, and an instance on a damaged cell
 * turns them into zeros in the alarming colour. Only the equipment details keep their instance,
 * because an event redraws them after Init; the other sections read their arguments once.
 */
#include "ui/tooltips/tooltip_equipment_sections.h"

#include <cmath>

#include "boat/player_stats.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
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

// The damage mode decides which sign counts. DURABILITY ignores the cells, so durability 0 is
// broken and 1 is not; OPERATION looks only at the cells. Items of another mode are never broken,
// even on a damaged cell.
bool IsBroken(const SpatialItemInstance& instance, const SpatialItemData& data) {
    if (data.damageMode == DamageMode::DURABILITY) return instance.durability <= 0;
    return data.damageMode == DamageMode::OPERATION && instance.GetIsOnDamagedCell();
}

std::string PercentText(const Decimal& percent) { return "+" + std::to_string(percent.ToInteger()) + "%"; }

} // namespace

// The event can come before Init has supplied an instance, which is why Refresh checks for one.
void TooltipSectionEquipmentDetails::OnEnabled() {
    Listen(Events().OnPlayerDamageChanged, &TooltipSectionEquipmentDetails::Refresh);
}

void TooltipSectionEquipmentDetails::Init(const Shared<SpatialItemInstance>& instance) {
    spatialItemInstance = instance;
    Refresh();
}

void TooltipSectionEquipmentDetails::Refresh() {
    if (!spatialItemInstance) return;
    const auto data = spatialItemInstance->GetItemData<SpatialItemData>();
    const auto& language = *Game().LanguageManager;
    const float hours = Items().GetInstallTimeForItem(*data);
    // A gadget hides the whole install time; the text below is still written but not seen.
    installTimeContainer->SetActive(data->itemSubtype != ItemSubtype::GADGET);
    installTimeTextField->SetText(Coloured(NumberText(hours, "0.#") + "h", MurkwellColorTypeEnum::NEUTRAL));
    const bool isBroken = IsBroken(*spatialItemInstance, *data);
    operationalStatusLocalizedString->SetReference(
        LanguageManager::STRING_TABLE, isBroken ? "equipment-status.damaged" : "equipment-status.operational");
    operationalStatusTextField->SetColour(
        language.GetColor(isBroken ? MurkwellColorTypeEnum::NEGATIVE : MurkwellColorTypeEnum::NEUTRAL));
}

// spatialItemInstance is not listed, as Init supplies it at run time.
void TooltipSectionEquipmentDetails::Describe(TypeBuilder<TooltipSectionEquipmentDetails>& type) {
    type.Base<TooltipSection>();
    type.Fields<&TooltipSectionEquipmentDetails::installTimeContainer,
                &TooltipSectionEquipmentDetails::installTimeTextField,
                &TooltipSectionEquipmentDetails::operationalStatusTextField,
                &TooltipSectionEquipmentDetails::operationalStatusLocalizedString>();
}

// Reuses a fixed set of tags: those below types.size() are switched on and filled, the rest
// switched off, so none stays from an earlier item. Types beyond tags.size() get no tag.
void TooltipSectionWithTypes::ShowTypes(const std::vector<HarvestableType>& types, bool isAdvanced) const {
    tagContainer->SetActive(!types.empty());
    for (std::size_t at = 0; at < tags.size(); ++at) {
        tags[at]->object->SetActive(at < types.size());
        if (at < types.size()) tags[at]->Init(types[at], isAdvanced);
    }
    // Up to two types take one row, three or more take two: with heightPerTagRow 30, three types
    // give 60. An empty list still gets one row's height.
    const float height = types.size() < 3 ? heightPerTagRow : 2 * heightPerTagRow;
    for (const auto& container : containersToAdjustHeightByRow) container->SetHeight(height);
}

// The bonus is a fraction, so 0.25 reads "+25%". At zero the container is hidden and the text in
// it goes unseen.
void TooltipSectionWithTypes::ShowAberrationBonus(const HarvesterItemData& item) const {
    aberrationBonusContainer->SetActive(item.aberrationBonus > 0);
    aberrationBonusTextField->SetText("+" + NumberText(item.aberrationBonus * 100, ".#") + "%");
}

void TooltipSectionWithTypes::Describe(TypeBuilder<TooltipSectionWithTypes>& type) {
    type.Base<TooltipSection>();
    type.Fields<&TooltipSectionWithTypes::containersToAdjustHeightByRow, &TooltipSectionWithTypes::heightPerTagRow,
                &TooltipSectionWithTypes::tagContainer, &TooltipSectionWithTypes::tags,
                &TooltipSectionWithTypes::aberrationBonusContainer,
                &TooltipSectionWithTypes::aberrationBonusTextField>();
}

void TooltipSectionRodDetails::Init(const RodItemData& rod, const SpatialItemInstance* instance, TooltipMode mode) {
    ShowTypes(rod.harvestableTypes, rod.isAdvancedEquipment);
    // A mystery tells only the types. Both containers are switched off here because the return
    // skips the lines that otherwise set them.
    if (mode == TooltipMode::MYSTERY) {
        fishingSpeedContainer->SetActive(false);
        aberrationBonusContainer->SetActive(false);
        return;
    }
    const float research = Game().PlayerStats->ResearchedFishingSpeedModifier;
    // Research scales the modifier instead of adding to it: 0.5 with research 0.1 gives 0.5 * 1.1
    // * 100 = 55. Rounding comes before formatting, so no decimals appear; in the default mode a
    // tie goes to the even number, 12.5 to 12.
    const float percent = std::nearbyint(rod.fishingSpeedModifier * (1 + research) * 100);
    const bool isDamaged = IsDamaged(instance);
    WriteValue(fishingSpeedValueTextField, isDamaged ? "0%" : "+" + NumberText(percent, ".#") + "%", isDamaged);
    // Judged by the item's own modifier, so a damaged rod keeps this part and reads "0%".
    fishingSpeedContainer->SetActive(rod.fishingSpeedModifier != 0);
    ShowAberrationBonus(rod);
}

void TooltipSectionRodDetails::Describe(TypeBuilder<TooltipSectionRodDetails>& type) {
    type.Base<TooltipSectionWithTypes>();
    type.Fields<&TooltipSectionRodDetails::fishingSpeedValueTextField,
                &TooltipSectionRodDetails::fishingSpeedContainer>();
}

void TooltipSectionMurkwellDetails::Init() { harvestableTypeTagUI->Init(HarvestableType::MURKWELL, false); }

void TooltipSectionMurkwellDetails::Describe(TypeBuilder<TooltipSectionMurkwellDetails>& type) {
    type.Base<TooltipSection>();
    type.Fields<&TooltipSectionMurkwellDetails::harvestableTypeTagUI>();
}

void TooltipSectionEngineDetails::Init(const EngineItemData& engine, const SpatialItemInstance* instance,
                                       TooltipMode mode) {
    // Set on both paths, so a section last used for a mystery shows its speed again for a known
    // engine.
    speedContainer->SetActive(mode != TooltipMode::MYSTERY);
    if (mode == TooltipMode::MYSTERY) return;
    const float research = Game().PlayerStats->ResearchedMovementSpeedModifier;
    const bool isDamaged = IsDamaged(instance);
    // A speedBonus of 10 with research 0.5 gives 10 * 1.5, shown as "+15 kn".
    WriteValue(speedTextField, isDamaged ? "0 kn" : "+" + NumberText(engine.speedBonus * (1 + research), ".#") + " kn",
               isDamaged);
}

void TooltipSectionEngineDetails::Describe(TypeBuilder<TooltipSectionEngineDetails>& type) {
    type.Base<TooltipSection>();
    type.Fields<&TooltipSectionEngineDetails::speedTextField, &TooltipSectionEngineDetails::speedContainer>();
}

void TooltipSectionLightDetails::Init(const LightItemData& light, const SpatialItemInstance* instance) {
    const bool isDamaged = IsDamaged(instance);
    // The zero takes the same way through the language manager as a real range, so the unit stays
    // consistent.
    const float range = isDamaged ? 0 : light.range;
    WriteValue(lumensTextField, isDamaged ? "0 lm" : "+" + NumberText(light.lumens, {}) + " lm", isDamaged);
    WriteValue(rangeTextField, Game().LanguageManager->FormatDistanceString(range), isDamaged);
}

void TooltipSectionLightDetails::Describe(TypeBuilder<TooltipSectionLightDetails>& type) {
    type.Base<TooltipSection>();
    type.Fields<&TooltipSectionLightDetails::lumensTextField, &TooltipSectionLightDetails::rangeTextField>();
}

void TooltipSectionGadgetDetails::Init(const GadgetItemData& gadget, const SpatialItemInstance* instance) {
    // An effect without a name is logged, and the numbers below are filled all the same.
    const LocalisedString* name = gadgetEffectNames.Find(gadget.effectType);
    if (name)
        localizedEffectNameField->SetReference(*name);
    else
        CustomDebug::LogError("[TooltipSectionGadgetDetails] Init() no name for " + NameOf(gadget.effectType));
    const bool isDamaged = IsDamaged(instance);
    const Decimal magnitude = isDamaged ? Decimal(0) : gadget.effectMagnitude * 100;
    // The player's modifier is a factor, so 1 is taken off to compare it with this gadget's share:
    // 1.4 gives 40, against 25 for a magnitude of 0.25.
    const Decimal total = (Game().PlayerStats->GetGadgetModifierForType(gadget.effectType) - 1) * 100;
    WriteValue(thisMagnitudeTextField, PercentText(magnitude), isDamaged);
    totalMagnitudeTextField->SetText(PercentText(total));
    // Hidden when the total adds nothing to this gadget's figure, as with 25 against 25. A damaged
    // gadget counts as 0 here, so a positive total shows.
    totalMagnitudeSection->SetActive(total > magnitude);
}

void TooltipSectionGadgetDetails::Describe(TypeBuilder<TooltipSectionGadgetDetails>& type) {
    type.Base<TooltipSection>();
    type.Fields<&TooltipSectionGadgetDetails::localizedEffectNameField,
                &TooltipSectionGadgetDetails::thisMagnitudeTextField,
                &TooltipSectionGadgetDetails::totalMagnitudeTextField,
                &TooltipSectionGadgetDetails::totalMagnitudeSection, &TooltipSectionGadgetDetails::gadgetEffectNames>();
}

} // namespace murkwell
