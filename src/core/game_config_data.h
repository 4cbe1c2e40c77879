/*
 * Keeps the tuning values as public fields of one data asset, with a few const lookups for the
 * grid configurations and the settings template. Readers take most values straight from the
 * fields; the lookups add the handling of missing keys and of tiers out of range. Describe has to
 * name each field, so the class and that list change together.
 */
#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/prelude.h"
#include "core/tuning_enums.h"
#include "engine/assets/asset.h"
#include "engine/math/curve.h"
#include "engine/math/decimal.h"
#include "engine/math/dictionary.h"
#include "engine/math/vectors.h"
#include "items/grid_key.h"
#include "settings/settings_enums.h"

namespace murkwell {

// Declaring these is enough, as the fields hold them only through Asset. Code that looks inside
// one of them has to include its own header.
class GridConfiguration;
class HarvestDifficultyConfigData;
class SaveDataTemplate;
class SettingsSaveDataTemplate;

// The numbers that tune the whole game. There is one such asset; everybody reads it at the moment of use.
class GameConfigData final : public DataAsset {
public:
    Asset<SaveDataTemplate> saveDataTemplate;
    // The qualifier is needed because this class has a method called SettingsSaveDataTemplate,
    // which would hide the type of that name inside the class.
    Asset<murkwell::SettingsSaveDataTemplate> settingsSaveDataTemplate;
    Asset<murkwell::SettingsSaveDataTemplate> switchSettingsSaveDataTemplate;
    Asset<murkwell::SettingsSaveDataTemplate> pS4SettingsSaveDataTemplate;
    Asset<murkwell::SettingsSaveDataTemplate> pS5SettingsSaveDataTemplate;
    Asset<murkwell::SettingsSaveDataTemplate> gameCoreXboxOneSettingsSaveDataTemplate;
    Asset<murkwell::SettingsSaveDataTemplate> gameCoreXboxSeriesSettingsSaveDataTemplate;
    Asset<murkwell::SettingsSaveDataTemplate> iOSSettingsSaveDataTemplate;
    Asset<murkwell::SettingsSaveDataTemplate> iOSLowMemSettingsSaveDataTemplate;
    Asset<murkwell::SettingsSaveDataTemplate> AndroidSettingsSaveDataTemplate;
    std::vector<std::string> platformsSupportingControlRebindings;
    // Looked up through GetGridConfigForKey, which turns a missing key into a null asset.
    Dictionary<GridKey, Asset<GridConfiguration>> gridConfigs;
    // Ordered by tier, with tier 1 first. GetGridConfigForHullTier reaches for entries 0 to 4, so
    // five are needed for every tier to have an answer.
    std::vector<Asset<GridConfiguration>> hullTierGridConfigs;
    // The plain numbers start at zero, not at a playable value. An object made in code has to set
    // whatever its readers use, above all what they divide by.
    float worldSize = 0;
    float depthModifier = 0;
    Dictionary<DepthEnum, Vector2> depthBands;
    int basePlayerHealth = 0;
    int playerHealthPerHullTier = 0;
    int maxPlayerHealth = 0;
    float baseMovementSpeedModifier = 0;
    float baseReverseSpeedModifier = 0;
    float baseTurnSpeed = 0;
    int numAttachedMonstersToNullifyEngines = 0;
    float globalSanityModifier = 0;
    float nightSanityModifier = 0;
    float daySanityModifier = 0;
    float sleepingSanityModifier = 0;
    float maxLightSanityModifier = 0;
    float lumensForMaxLightSanityModifier = 0;
    float advancedLightsIntensityModifier = 0;
    float advancedLightsRangeModifier = 0;
    int aberrationStartDay = 0;
    float baseAberrationSpawnChance = 0;
    float nightAberrationSpawnChance = 0;
    float specialSpotAberrationSpawnBonus = 0;
    // Decimal fields have no initialiser because the class brings its own default. Mixing them
    // with the float fields around them takes a conversion.
    Decimal spawnChanceIncreasePerNonAberrationCaught;
    float maxAberrationSpawnChance = 0;
    float researchItemMurkwellSpotSpawnChance = 0;
    float researchItemCrabPotSpawnChance = 0;
    float trophyMaxSize = 0;
    int maxCrabPotCount = 0;
    float specialSpotChanceDay = 0;
    float specialSpotChanceNight = 0;
    Decimal minSizeSaleModifier;
    Decimal maxSizeSaleModifier;
    // The count is part of the type: a fourth modifier means changing this declaration, whereas
    // the vectors in this class grow with the data.
    std::array<Decimal, 3> freshnessSaleModifiers;
    float freshnessLossPerDay = 0;
    float maxFreshness = 0;
    float maxFreshnessLossReduction = 0;
    int cellsForMaxFreshnessLossReduction = 0;
    Curve freshnessLossReductionCurve;
    int numFishInBaitBallMin = 0;
    int numFishInBaitBallMax = 0;
    int numFishSpeciesInBaitBall = 0;
    float hourDurationInSeconds = 0;
    float basePlayerSpeed = 0;
    float baseFishingSpeedModifier = 0;
    float forcedTimePassageSpeedModifier = 0;
    float fishingTimePassageSpeedModifier = 0;
    float equipmentInstallTimePerSquare = 0;
    Decimal hullRepairCostPerSquare;
    Decimal potRepairCostPerDay;
    Decimal netRepairCostPerDay;
    float deployableDamagePerHitProportional = 0;
    float atrophyStockPenalty = 0;
    int atrophyGuaranteedAberrationCount = 0;
    float atrophyTotalParasiteChance = 0;
    float atrophyConditionMin = 0;
    float atrophyConditionMax = 0;
    Decimal rezazurAzerirDebt;
    Decimal rezazurAzerirDebtRepaymentProportion;
    // Holds a value per game mode, while worldEventChance below is one number for all modes.
    Dictionary<GameMode, float> worldEventRollFrequency;
    float worldEventChance = 0;
    Dictionary<ResearchBenefitType, ResearchBenefitCalculationStrategy> ResearchBenefitCalculationStrategies;
    // This table and the next have the same shape but separate entries, so a difficulty can be
    // tuned in one without touching the other. The values are assets, so several difficulties may
    // also point to the same one.
    Dictionary<HarvestDifficulty, Asset<HarvestDifficultyConfigData>> MurkwellingDifficultyConfigs;
    Dictionary<HarvestDifficulty, Asset<HarvestDifficultyConfigData>> FishingDifficultyConfigs;
    float trophyNotchSpawnChance = 0;
    float baitedTrophyNotchSpawnChance = 0;
    int fishToCatchBetweenTrophyNotches = 0;
    float stockReplenishCoefficient = 0;
    float minStockReplenish = 0;
    float insaneTooltipThreshold = 0;
    float banishMachineDurationDays = 0;
    float itemInfectionSpreadIntervalDays = 0;
    float itemInfectionSpreadChance = 0;
    float infectionAberrationSwapChance = 0;
    std::vector<Colour> colors;
    float cameraShakeScaleFactor = 0;
    float hasteHeatCap = 0;
    float hasteHeatGain = 0;
    float hasteHeatLoss = 0;
    float hasteHeatCooldown = 0;
    float iceMonsterSpawnDelayPerCellOfFish = 0;
    float iceMonsterSpawnDelayBase = 0;
    float iceMonsterSpawnDelayOnFailedHunt = 0;
    float oozeCollectionCoefficient = 0;
    float oozePatchProportionMinimum = 0;
    float maxMovementPropInOoze = 0;
    int maxNumMapMarkers = 0;
    float darkSplashInfectionChance = 0;

    Asset<murkwell::SettingsSaveDataTemplate> SettingsSaveDataTemplate() const; // of this platform
    // Null when there is no entry for the key.
    Asset<GridConfiguration> GetGridConfigForKey(GridKey key) const;
    // Takes tiers from 1 to 5 and moves others to the nearer end. Throws when the list has no
    // entry for the resulting tier.
    Asset<GridConfiguration> GetGridConfigForHullTier(int tier) const;

    static void Describe(TypeBuilder<GameConfigData>& type);
};

} // namespace murkwell
