#pragma once

#include "fishing/minigames/harvest_minigame.h"

namespace engine {
class Image;
}

namespace murkwell {

// A pendulum swings to and fro over an arc, and a press counts once a swing while it is over the arc's target. A hit
// carries it on into the next arc. A trophy's target comes later in the game, and never after a miss.
class PendulumMinigame final : public RodMinigame {
public:
    Ref<SceneObject> pendulumObject;
    std::vector<Ref<SceneObject>> segments;   // the arcs; each is turned to its middle
    std::vector<Ref<Image>> segmentTargets;   // radial ones; they fill clockwise from where they are turned to
    float segmentAngleArcHalfWidth = 0;       // degrees
    int notchesUntilSpecialNotchCanSpawn = 3; // the trophy's target is the one of this number

    void PrepareGame(const Asset<HarvestDifficultyConfigData>& difficultyConfig) override;
    void StartGame(Asset<HarvestDifficultyConfigData> difficultyConfig, Ref<HarvestPOI> currentPOI, bool showTargets,
                   bool showTrophyNotch) override;
    void ResetGame() override;
    float GetCurrentIndicatorAngle() const override;
    void OnMinigameInteractPress() override;

    static void Describe(TypeBuilder<PendulumMinigame>& type);

private:
    void OnFrame() override;
    void OnInputDisabled() override;
    void OnInputReenabled() override;
    void GenerateTargets() override;
    void ClearTargetImages() override;
    void ClearTargetConfigs() override;

    float GetAngleForSegmentStart(std::size_t segment) const;
    float GetAngleForSegmentEnd(std::size_t segment) const;
    void SwingTo(float degrees);
    void Swing();
    void MoveToNextSegment();
    void GenerateTargetForSegment(std::size_t segment);
    float DrawOffset(float room) const;
    HitResult TryHitTarget();
    bool DoesHitTarget(const TargetConfig& target) const;

    std::vector<TargetConfig> targetConfigs; // one an arc; those without a width are still to come
    std::size_t activeSegmentIndex = 0;
    float indicatorAngle = 0;
    float lastTargetPos = 0; // from the middle of its arc
    int specialNotchCounter = 0;
    bool shouldTrophyNotchSpawnInThisRound = false;
    bool didHitTargetThisSwing = false;
    bool isPendulumSwingingRight = true; // the angle shrinks
};

} // namespace murkwell
