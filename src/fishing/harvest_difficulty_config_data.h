#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

enum class BallCatcherBallDirection { LEFT, RIGHT };
inline EnumTable Describe(BallCatcherBallDirection) {
    using enum BallCatcherBallDirection;
    return EnumTable::Of<LEFT, RIGHT>();
}

enum class BallCatcherBallType { TARGET, OBSTACLE, SPECIAL };
inline EnumTable Describe(BallCatcherBallType) {
    using enum BallCatcherBallType;
    return EnumTable::Of<TARGET, OBSTACLE, SPECIAL>();
}

struct BallCatcherBallConfig {
    BallCatcherBallDirection direction = BallCatcherBallDirection::LEFT;
    float delayBeforeNextBall = 1; // seconds
    BallCatcherBallType ballType = BallCatcherBallType::TARGET;

    static void Describe(TypeBuilder<BallCatcherBallConfig>& type);
};

// How hard a minigame is. Each of them reads what it has use for.
class HarvestDifficultyConfigData final : public DataAsset {
public:
    float targetValue = 0;             // progress of a hit, and what a miss costs
    float secondsToPassivelyCatch = 0; // when nothing is hit
    float rotationSpeed = 0;           // degrees a second
    int minTargets = 0;
    int maxTargets = 0;
    int minTargetWidth = 0; // degrees
    int maxTargetWidth = 0; // the widest is one less
    int specialTargetWidth = 0;
    int numPendulumSegments = 0; // 1 to 3
    std::vector<std::vector<BallCatcherBallConfig>> ballCatcherPatterns;
    float valueFactor = 0; // what a miss costs in some games, as a share of targetValue
    float speedFactor = 0;
    float ballTrophySpeedFactor = 0;
    float targetZoneDegrees = 0;
    float diamondRotation = 0;
    float diamondScaleUpTimeSec = 0;
    float diamondTrophySpeedFactor = 0;
    float timeBetweenDiamondTargetsMin = 0;
    float timeBetweenDiamondTargetsMax = 0;
    float spiralRotationSpeed = 0;
    int spiralNumNotches = 0;      // 5 at most
    float spiralMinNotchWidth = 0; // shares of the spiral
    float spiralMaxNotchWidth = 0;
    float spiralValueFactor = 0;

    static void Describe(TypeBuilder<HarvestDifficultyConfigData>& type);
};

} // namespace murkwell
