#pragma once

#include "engine/assets/object_template.h"
#include "engine/render/texture.h"
#include "fishing/minigames/harvest_minigame.h"

namespace engine {
class Image;
}

namespace murkwell {

// Runs along the dial from one launcher to the other. Angles are 0 at the top and grow against the clock.
class BallCatcherBall final : public Component {
public:
    Ref<Image> ballImage;
    Asset<Sprite> regularBallSprite;
    Asset<Sprite> negativeBallSprite; // of obstacles
    float launcherAngle = 165;
    Event<Ref<BallCatcherBall>> OnReachedOtherSide;

    void Init(BallCatcherBallDirection direction, BallCatcherBallType ballType, float speed, float targetZoneAngleMin,
              float targetZoneAngleMax);
    void SetBallType(BallCatcherBallType newBallType);
    void OnInputDisabled();
    void OnInputReenabled();

    float TransformedAngle() const { return angle; }
    BallCatcherBallType BallType() const { return ballType; }
    BallCatcherBallDirection Direction() const { return direction; }
    bool HasGonePastTargetZone() const { return hasGonePastTargetZone; }

    static void Describe(TypeBuilder<BallCatcherBall>& type);

private:
    void OnFrame() override;

    bool IsBeyond(float edge) const; // as it runs
    void RollTo(float degrees);

    BallCatcherBallDirection direction = BallCatcherBallDirection::LEFT;
    BallCatcherBallType ballType = BallCatcherBallType::TARGET;
    float speed = 0; // degrees a second; below 0 with the clock
    float angle = 0;
    float targetZoneEdge = 0; // where it leaves the zone
    bool hasGonePastTargetZone = false;
    bool hasReachedOtherSide = false;
};

enum class BallCatcherState { NONE, FIRING_PATTERN, FINISHING_PATTERN, PATTERN_FINISHED, WAITING_FOR_PATTERN_TO_START };

// Balls cross a zone at the top of the dial, and a press catches all that are in it. Obstacles are let through: alone
// in the zone they make the press a miss. The first ball may be a trophy.
class BallCatcherMinigame final : public RodMinigame {
public:
    Ref<Image> targetZoneImage; // radial; it fills clockwise from where it is turned to
    Asset<ObjectTemplate> ballTemplate;
    Ref<SceneObject> ballContainer;
    float basePatternDelaySec = 0; // between patterns
    float baseSpeed = 0;           // of balls, in degrees a second

    void PrepareGame(const Asset<HarvestDifficultyConfigData>& difficultyConfig) override;
    void StartGame(Asset<HarvestDifficultyConfigData> difficultyConfig, Ref<HarvestPOI> currentPOI, bool showTargets,
                   bool showTrophyNotch) override;
    void StopGame() override;
    void ResetGame() override;
    void OnMinigameInteractPress() override;

    static void Describe(TypeBuilder<BallCatcherMinigame>& type);

private:
    void OnFrame() override;
    void OnInputDisabled() override;
    void OnInputReenabled() override;
    void ClearTargetImages() override;

    void RunPattern();
    void GenerateNewPattern();
    void FireBall();
    void OnBallReachedOtherSide(Ref<BallCatcherBall> ball);
    void RemoveBall(const Ref<BallCatcherBall>& ball);
    std::vector<Ref<BallCatcherBall>> BallsInZone() const;
    HitResult TryCatch(const std::vector<Ref<BallCatcherBall>>& caught) const;

    std::vector<Ref<BallCatcherBall>> balls;
    float targetZoneAngleMin = 0;
    float targetZoneAngleMax = 0;
    float ballDelaySec = 0;    // until the next ball
    float patternDelaySec = 0; // until the next pattern
    bool showTrophyNotch = false;
    BallCatcherState currentState = BallCatcherState::NONE;
    std::vector<BallCatcherBallConfig> currentPattern;
    std::size_t indexInCurrentPattern = 0;
};

} // namespace murkwell
