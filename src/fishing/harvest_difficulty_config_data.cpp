/*
 * Names the fields of the minigames' difficulty settings to the reflection system and does nothing
 * else.
 */
#include "fishing/harvest_difficulty_config_data.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

// Names no base, as this is a plain struct that the asset below holds by value in its patterns.
void BallCatcherBallConfig::Describe(TypeBuilder<BallCatcherBallConfig>& type) {
    type.Fields<&BallCatcherBallConfig::direction, &BallCatcherBallConfig::delayBeforeNextBall,
                &BallCatcherBallConfig::ballType>();
}

void HarvestDifficultyConfigData::Describe(TypeBuilder<HarvestDifficultyConfigData>& type) {
    using Config = HarvestDifficultyConfigData;
    type.Base<DataAsset>();
    // Nothing is checked here, so it is up to each asset that its smallest values don't exceed its
    // largest. A new setting needs an entry in this list as well as a field in the class.
    type.Fields<&Config::targetValue, &Config::secondsToPassivelyCatch, &Config::rotationSpeed, &Config::minTargets,
                &Config::maxTargets, &Config::minTargetWidth, &Config::maxTargetWidth, &Config::specialTargetWidth,
                &Config::numPendulumSegments, &Config::ballCatcherPatterns, &Config::valueFactor, &Config::speedFactor,
                &Config::ballTrophySpeedFactor, &Config::targetZoneDegrees, &Config::diamondRotation,
                &Config::diamondScaleUpTimeSec, &Config::diamondTrophySpeedFactor,
                &Config::timeBetweenDiamondTargetsMin, &Config::timeBetweenDiamondTargetsMax,
                &Config::spiralRotationSpeed, &Config::spiralNumNotches, &Config::spiralMinNotchWidth,
                &Config::spiralMaxNotchWidth, &Config::spiralValueFactor>();
}

} // namespace murkwell
