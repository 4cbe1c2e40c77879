/*
 * Answers lookups on the tuning asset and lists its fields for the type builder. The lookups read
 * the fields at each call and keep nothing, so a changed field shows in the next answer. They
 * treat a bad argument differently: an unknown grid key gives a null asset, while a hull tier out
 * of range is moved to the nearest valid one.
 */
#include "core/game_config_data.h"

#include <algorithm>

#include "engine/reflection/type_builder.h"
#include "fishing/harvest_difficulty_config_data.h"
#include "items/grid_configuration.h"
#include "saves/save_data_template.h"
#include "settings/settings_save_data_template.h"

namespace murkwell {

// The return type needs no murkwell:: here, unlike in the header, because it stands before the
// class name and is looked up in the namespace, where the name still means the type.
Asset<SettingsSaveDataTemplate> GameConfigData::SettingsSaveDataTemplate() const { return settingsSaveDataTemplate; }

// Gives a null asset when the dictionary has no entry for the key, so a caller has to test the
// result before using it. A key that is filed with an empty asset looks the same to the caller as
// a missing one.
Asset<GridConfiguration> GameConfigData::GetGridConfigForKey(GridKey key) const {
    return gridConfigs.GetOr(key, nullptr);
}

// Tiers count from 1 and the list from 0, so tier 3 reads entry 2. Tiers outside 1 to 5 take the
// nearest end: 0 gives the first entry and 7 the fifth. The clamp comes before the cast, as a
// negative number would otherwise turn into a huge index. The list itself may still be too short:
// with three entries, tier 4 asks for entry 3 and at() throws std::out_of_range.
Asset<GridConfiguration> GameConfigData::GetGridConfigForHullTier(int tier) const {
    return hullTierGridConfigs.at(static_cast<std::size_t>(std::clamp(tier, 1, 5) - 1));
}

// Each field is named by hand, in the order of the header. Renaming or removing one there stops
// this from compiling, but a newly added one goes unnoticed: the code builds, and the type builder
// never hears of the field. So a new field in the class needs its line here too. The three lookups
// aren't listed, since they only read fields that are.
void GameConfigData::Describe(TypeBuilder<GameConfigData>& type) {
    type.Base<DataAsset>();
    type.Fields<&GameConfigData::saveDataTemplate, &GameConfigData::settingsSaveDataTemplate,
                &GameConfigData::switchSettingsSaveDataTemplate, &GameConfigData::pS4SettingsSaveDataTemplate,
                &GameConfigData::pS5SettingsSaveDataTemplate, &GameConfigData::gameCoreXboxOneSettingsSaveDataTemplate,
                &GameConfigData::gameCoreXboxSeriesSettingsSaveDataTemplate,
                &GameConfigData::iOSSettingsSaveDataTemplate, &GameConfigData::iOSLowMemSettingsSaveDataTemplate,
                &GameConfigData::AndroidSettingsSaveDataTemplate, &GameConfigData::platformsSupportingControlRebindings,
                &GameConfigData::gridConfigs, &GameConfigData::hullTierGridConfigs, &GameConfigData::worldSize,
                &GameConfigData::depthModifier, &GameConfigData::depthBands, &GameConfigData::basePlayerHealth,
                &GameConfigData::playerHealthPerHullTier, &GameConfigData::maxPlayerHealth,
                &GameConfigData::baseMovementSpeedModifier, &GameConfigData::baseReverseSpeedModifier,
                &GameConfigData::baseTurnSpeed, &GameConfigData::numAttachedMonstersToNullifyEngines,
                &GameConfigData::globalSanityModifier, &GameConfigData::nightSanityModifier,
                &GameConfigData::daySanityModifier, &GameConfigData::sleepingSanityModifier,
                &GameConfigData::maxLightSanityModifier, &GameConfigData::lumensForMaxLightSanityModifier,
                &GameConfigData::advancedLightsIntensityModifier, &GameConfigData::advancedLightsRangeModifier,
                &GameConfigData::aberrationStartDay, &GameConfigData::baseAberrationSpawnChance,
                &GameConfigData::nightAberrationSpawnChance, &GameConfigData::specialSpotAberrationSpawnBonus,
                &GameConfigData::spawnChanceIncreasePerNonAberrationCaught, &GameConfigData::maxAberrationSpawnChance,
                &GameConfigData::researchItemMurkwellSpotSpawnChance, &GameConfigData::researchItemCrabPotSpawnChance,
                &GameConfigData::trophyMaxSize, &GameConfigData::maxCrabPotCount, &GameConfigData::specialSpotChanceDay,
                &GameConfigData::specialSpotChanceNight, &GameConfigData::minSizeSaleModifier,
                &GameConfigData::maxSizeSaleModifier, &GameConfigData::freshnessSaleModifiers,
                &GameConfigData::freshnessLossPerDay, &GameConfigData::maxFreshness,
                &GameConfigData::maxFreshnessLossReduction, &GameConfigData::cellsForMaxFreshnessLossReduction,
                &GameConfigData::freshnessLossReductionCurve, &GameConfigData::numFishInBaitBallMin,
                &GameConfigData::numFishInBaitBallMax, &GameConfigData::numFishSpeciesInBaitBall,
                &GameConfigData::hourDurationInSeconds, &GameConfigData::basePlayerSpeed,
                &GameConfigData::baseFishingSpeedModifier, &GameConfigData::forcedTimePassageSpeedModifier,
                &GameConfigData::fishingTimePassageSpeedModifier, &GameConfigData::equipmentInstallTimePerSquare,
                &GameConfigData::hullRepairCostPerSquare, &GameConfigData::potRepairCostPerDay,
                &GameConfigData::netRepairCostPerDay, &GameConfigData::deployableDamagePerHitProportional,
                &GameConfigData::atrophyStockPenalty, &GameConfigData::atrophyGuaranteedAberrationCount,
                &GameConfigData::atrophyTotalParasiteChance, &GameConfigData::atrophyConditionMin,
                &GameConfigData::atrophyConditionMax, &GameConfigData::rezazurAzerirDebt,
                &GameConfigData::rezazurAzerirDebtRepaymentProportion, &GameConfigData::worldEventRollFrequency,
                &GameConfigData::worldEventChance, &GameConfigData::ResearchBenefitCalculationStrategies,
                &GameConfigData::MurkwellingDifficultyConfigs, &GameConfigData::FishingDifficultyConfigs,
                &GameConfigData::trophyNotchSpawnChance, &GameConfigData::baitedTrophyNotchSpawnChance,
                &GameConfigData::fishToCatchBetweenTrophyNotches, &GameConfigData::stockReplenishCoefficient,
                &GameConfigData::minStockReplenish, &GameConfigData::insaneTooltipThreshold,
                &GameConfigData::banishMachineDurationDays, &GameConfigData::itemInfectionSpreadIntervalDays,
                &GameConfigData::itemInfectionSpreadChance, &GameConfigData::infectionAberrationSwapChance,
                &GameConfigData::colors, &GameConfigData::cameraShakeScaleFactor, &GameConfigData::hasteHeatCap,
                &GameConfigData::hasteHeatGain, &GameConfigData::hasteHeatLoss, &GameConfigData::hasteHeatCooldown,
                &GameConfigData::iceMonsterSpawnDelayPerCellOfFish, &GameConfigData::iceMonsterSpawnDelayBase,
                &GameConfigData::iceMonsterSpawnDelayOnFailedHunt, &GameConfigData::oozeCollectionCoefficient,
                &GameConfigData::oozePatchProportionMinimum, &GameConfigData::maxMovementPropInOoze,
                &GameConfigData::maxNumMapMarkers, &GameConfigData::darkSplashInfectionChance>();
}

} // namespace murkwell
