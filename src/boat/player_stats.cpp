/*
 * Works out the boat's figures from the equipment in the hold, the researched books and the hull
 * tier. Events about items, damage and finished books lead to CalculateEquipmentStats or
 * CalculateResearchedBenefits, which rebuild their own group of fields from scratch and then raise
 * OnPlayerStatsChanged. Getters combine both groups when asked, so neither group needs the other
 * to be recalculated. The damage threshold stands apart and raises no event.
 */
#include "boat/player_stats.h"

#include <algorithm>
#include <cmath>

#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/math/approach.h"
#include "engine/math/number_format.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_object.h"
#include "items/item_data.h"
#include "saves/save_data.h"

namespace murkwell {
namespace {

// What is installed of a kind, with its definition.
template <class Data, class Use>
void ForEachInstalled(ItemSubtype subtype, Use use) {
    for (const auto& item : Hold().GetAllItemsOfType(ItemType::EQUIPMENT, subtype)) {
        // Items whose data is of another class than Data are skipped.
        if (const auto data = item->GetItemData<Data>()) use(*data, item->GetIsOnDamagedCell());
    }
}

// Folds the benefits of one type into one number, starting from 0. Books worth 0.1 and 0.25 give
// 0.35 when cumulative and 0.25 when the highest counts. Without matching books the result is 0,
// which callers treat as no bonus.
float ResearchedBenefit(const std::vector<Asset<ResearchableItemData>>& books, ResearchBenefitType type) {
    using enum ResearchBenefitCalculationStrategy;
    const ResearchBenefitCalculationStrategy* strategy = Config().ResearchBenefitCalculationStrategies.Find(type);
    if (!strategy) {
        CustomDebug::LogError("[PlayerStats] The configuration has no strategy for " + NameOf(type));
        return 0;
    }
    float total = 0;
    for (const auto& book : books) {
        if (book->researchBenefitType != type) continue;
        const float value = book->researchBenefitValue;
        total = *strategy == CUMULATIVE ? total + value
                : *strategy == HIGHEST  ? std::max(total, value)
                                        : std::min(total, value);
    }
    return total;
}

} // namespace

void PlayerStats::OnCreated() {
    // Set before calculating, because the events raised there reach listeners that read the stats
    // through Game().
    Game().PlayerStats = this;
    CalculateAllStats();
}

void PlayerStats::OnEnabled() {
    GameEvents& events = Events();
    Listen(events.OnItemAdded, &PlayerStats::OnItemAdded);
    // Picking up, placing and letting go share one handler, since each may change what is
    // installed.
    Listen(events.OnItemPickedUp, &PlayerStats::OnItemMoved);
    Listen(events.OnItemPlaceComplete, &PlayerStats::OnItemPlaceComplete);
    Listen(events.OnItemRemovedFromCursor, &PlayerStats::OnItemMoved);
    Listen(events.OnBookReadCompleted, &PlayerStats::CalculateResearchedBenefits);
    Listen(events.OnEquipmentDamageChanged, &PlayerStats::CalculateEquipmentStats);
    // No event heard here recalculates the threshold, so a change of hull tier needs its own call
    // to CalculateDamageThreshold.
    CalculateDamageThreshold();
}

float PlayerStats::MovementSpeedModifier() const {
    // The equipment part already holds the base speed, while research is a fraction on top: 20
    // from equipment, 0.5 from ooze and 0.1 from research give 11.
    return OozeMovementSpeedModifier * EquipmentMovementSpeedModifier * (1 + ResearchedMovementSpeedModifier);
}

float PlayerStats::AttachedMonsterMovementSpeedFactor() const {
    // Falls as monsters attach: with 5 needed to nullify the engines, 2 leave 0.6.
    // MovementSpeedModifier does not include this factor.
    return 1 - FractionOf(static_cast<float>(AttachedMonsterCount), 0,
                          static_cast<float>(Config().numAttachedMonstersToNullifyEngines));
}

float PlayerStats::FishingSpeedModifier() const {
    // Research multiplies the equipment, but gadgets are added afterwards. The 1 in the gadget
    // modifier is taken off first: equipment 1.5, research 0.2 and gadgets 0.3 give 1.5 * 1.2 +
    // 0.3 = 2.1.
    return EquipmentFishingSpeedModifier * (1 + ResearchedFishingSpeedModifier) +
           (GetGadgetModifierForType(GadgetEffect::FISHING_SPEED) - 1).ToFloat();
}

float PlayerStats::MinigameFishingSpeedModifier() const {
    const float speed = FishingSpeedModifier();
    // Flattens high speeds, so 4 becomes about 1.87. Speeds up to 1 stay as they are, because this
    // power would raise them; both branches meet at 1.
    return speed > 1 ? std::pow(speed, 0.45f) : speed;
}

float PlayerStats::MurkwellingSpeedModifier() const {
    return GetGadgetModifierForType(GadgetEffect::MURKWELL_SPEED).ToFloat();
}

Decimal PlayerStats::GetGadgetModifierForType(GadgetEffect effectType) const {
    // Magnitudes are stored as bonuses, so 0.25 and 0.1 give 1.35.
    return gadgetMagnitudes.GetOr(effectType, 0) + 1;
}

bool PlayerStats::GetHasEquipmentForHarvestType(HarvestableType hType, bool requireAdvancedHarvestType) const {
    // Only rods marked as advanced fill the advanced set, so cranes never satisfy an advanced
    // requirement.
    return (requireAdvancedHarvestType ? AdvancedHarvestableTypes : HarvestableTypes).Contains(hType);
}

void PlayerStats::AttachMonsterToPlayer() {
    ++AttachedMonsterCount;
    Events().TriggerMonsterAttachedToPlayer();
}

void PlayerStats::CalculateAllStats() {
    CalculateEquipmentStats();
    CalculateResearchedBenefits();
}

void PlayerStats::CalculateDamageThreshold() {
    // With a base of 3, 1 for each tier and a maximum of 6, tier 2 gives 5 and tier 4 gives 6.
    DamageThreshold = std::min(Config().basePlayerHealth + Record().HullTier() * Config().playerHealthPerHullTier,
                               Config().maxPlayerHealth);
}

void PlayerStats::CalculateEquipmentStats() {
    CalculateGadgets();
    CalculateFishingGear();
    CalculateEngines();
    CalculateLights();
    // Raised after all four steps, since listeners such as PlayerLight read the new fields in
    // their handlers.
    Events().TriggerPlayerStatsChanged();
}

void PlayerStats::CalculateGadgets() {
    // Starting empty drops the effects of gadgets that were removed or damaged since the last run.
    gadgetMagnitudes = {};
    ForEachInstalled<GadgetItemData>(ItemSubtype::GADGET, [&](const GadgetItemData& gadget, bool isDamaged) {
        if (!isDamaged) gadgetMagnitudes[gadget.effectType] += gadget.effectMagnitude;
    });
}

// A damaged rod still catches its kinds of fish, only more slowly.
void PlayerStats::CalculateFishingGear() {
    // The sets and sums are reset because the loops below only add; otherwise each run would count
    // the same gear again.
    HarvestableTypes.Clear();
    AdvancedHarvestableTypes.Clear();
    EquipmentFishingSpeedModifier = Config().baseFishingSpeedModifier;
    EquipmentAberrationCatchModifier = 0;
    ForEachInstalled<RodItemData>(ItemSubtype::ROD, [&](const RodItemData& rod, bool isDamaged) {
        for (const HarvestableType type : rod.harvestableTypes) {
            HarvestableTypes.Add(type);
            if (rod.isAdvancedEquipment) AdvancedHarvestableTypes.Add(type);
        }
        if (!isDamaged) EquipmentFishingSpeedModifier += rod.fishingSpeedModifier;
        // Counts even when the rod is damaged, unlike its speed.
        EquipmentAberrationCatchModifier += rod.aberrationBonus;
    });
    // Nets give only their aberration bonus; their kinds of catch don't enter HarvestableTypes.
    ForEachInstalled<HarvesterItemData>(ItemSubtype::NET, [&](const HarvesterItemData& net, bool /*isDamaged*/) {
        EquipmentAberrationCatchModifier += net.aberrationBonus;
    });
    ForEachInstalled<HarvesterItemData>(ItemSubtype::MURKWELL, [&](const HarvesterItemData& crane, bool /*isDamaged*/) {
        for (const HarvestableType type : crane.harvestableTypes) HarvestableTypes.Add(type);
    });
}

void PlayerStats::CalculateEngines() {
    // The base speed remains even if every engine is damaged or none is installed.
    EquipmentMovementSpeedModifier = Config().basePlayerSpeed;
    ForEachInstalled<EngineItemData>(ItemSubtype::ENGINE, [&](const EngineItemData& engine, bool isDamaged) {
        if (!isDamaged) EquipmentMovementSpeedModifier += engine.speedBonus;
    });
}

void PlayerStats::CalculateLights() {
    LightLumens = LightRange = 0;
    ForEachInstalled<LightItemData>(ItemSubtype::LIGHT, [&](const LightItemData& light, bool isDamaged) {
        if (isDamaged) return;
        LightLumens += light.lumens;
        // Brightness adds up but range does not: lamps of 200 lumens with range 30 and 300 lumens
        // with range 50 give 500 and 50.
        LightRange = std::max(LightRange, light.range);
    });
    // Grows with the light: if 1000 lumens earn the full modifier of 2, 500 earn 1.
    SanityModifier =
        Config().maxLightSanityModifier * FractionOf(LightLumens, 0, Config().lumensForMaxLightSanityModifier);
    CustomDebug::EditorLog("Light-based sanity modifier is now: " + FormatNumber(SanityModifier));
}

void PlayerStats::CalculateResearchedBenefits() {
    using enum ResearchBenefitType;
    std::vector<Asset<ResearchableItemData>> books;
    for (const auto& item : Record().GetResearchableItemInstances(true)) {
        books.push_back(item->GetItemData<ResearchableItemData>());
    }
    // Stored as a whole factor, with the 1 included and limits of 1 and 1.99; a benefit of 0.15
    // gives 1.15. The modifiers below keep the bare benefit, so their users add the 1 themselves.
    ResearchedBarteringModifier = std::clamp(1 + ResearchedBenefit(books, BARTER), 1.0f, 1.99f);
    ResearchedFishingSustainModifier = ResearchedBenefit(books, FISHING_SUSTAIN);
    ResearchedFishingSpeedModifier = ResearchedBenefit(books, FISHING_SPEED);
    ResearchedMovementSpeedModifier = ResearchedBenefit(books, MOVEMENT_SPEED);
    ResearchedSanityModifier = ResearchedBenefit(books, SANITY_RESILIENCE);
    ResearchedEquipmentMaintenanceModifier = ResearchedBenefit(books, EQUIPMENT_MAINTENANCE);
    ResearchedAberrationCatchModifier = ResearchedBenefit(books, ABERRATION_CATCH_BONUS);
    CustomDebug::EditorLog(
        "[PlayerStats] CalculateResearchedBenefits() BarteringModifier: " + FormatNumber(ResearchedBarteringModifier) +
        ", FishingSustainModifier: " + FormatNumber(ResearchedFishingSustainModifier) +
        ", AberrationCatchModifier: " + FormatNumber(ResearchedAberrationCatchModifier));
    Events().TriggerPlayerStatsChanged();
}

void PlayerStats::OnItemAdded(Shared<SpatialItemInstance> item, bool /*belongsToPlayer*/) {
    // The owner doesn't matter, because the recalculation reads the hold afresh anyway.
    if (item->GetItemData()->itemType == ItemType::EQUIPMENT) CalculateEquipmentStats();
}

void PlayerStats::OnItemMoved(Ref<GridObject> gridObject) {
    // Pieces in another state can't change the stats and cost no recalculation.
    if (gridObject->state != GridObjectState::IN_INVENTORY) return;
    if (gridObject->ItemData()->itemType == ItemType::EQUIPMENT) CalculateEquipmentStats();
}

void PlayerStats::OnItemPlaceComplete(Ref<GridObject> gridObject, bool result) {
    if (result) OnItemMoved(gridObject);
}

void PlayerStats::Describe(TypeBuilder<PlayerStats>& type) {
    type.Base<Component>();
    type.Property<&PlayerStats::AttachedMonsterCount>("AttachedMonsterCount");
    type.Property<&PlayerStats::DamageThreshold>("DamageThreshold");
    // Registered as a method, so a reader gets the value combined at that moment.
    type.Property<&PlayerStats::MovementSpeedModifier>("MovementSpeedModifier");
    type.Property<&PlayerStats::FishingSpeedModifier>("FishingSpeedModifier");
    type.Property<&PlayerStats::LightLumens>("LightLumens");
    type.Property<&PlayerStats::LightRange>("LightRange");
}

} // namespace murkwell
