#pragma once

#include "fishing/minigames/harvest_minigame.h"

namespace engine {
class Image;
}

namespace murkwell {

// The usual fishing game: a pointer turns round a dial, and a press counts while it is over one of the arcs. Each arc
// can be hit once a turn. A trophy's narrow arc is there in the first turn only.
class FishMinigame final : public RodMinigame {
public:
    Ref<SceneObject> indicatorObject;
    std::vector<Ref<Image>> targetImages; // radial ones; they fill clockwise from where they are turned to

    void StartGame(Asset<HarvestDifficultyConfigData> difficultyConfig, Ref<HarvestPOI> currentPOI, bool showTargets,
                   bool showTrophyNotch) override;
    void ResetGame() override;
    float GetCurrentIndicatorAngle() const override;
    void OnMinigameInteractPress() override;

    static void Describe(TypeBuilder<FishMinigame>& type);

private:
    void OnFrame() override;
    void OnInputDisabled() override;
    void OnInputReenabled() override;
    void GenerateTargets() override;
    void ClearTargetImages() override;
    void ClearTargetConfigs() override { targetConfigs.clear(); }

    TargetConfig DrawTarget(int index, float sector);
    void ShowTarget(std::size_t index);
    void ColourTarget(std::size_t index);
    void TurnIndicator(float degrees);
    void CompleteTurn();
    void HideTrophyTarget();
    HitResult TryHitTarget();
    bool DoesHitTarget(const TargetConfig& target) const;

    std::vector<TargetConfig> targetConfigs;
    float indicatorAngle = 0; // shrinks
    float prevIndicatorRotation = 0;
    bool isTrophyNotchShowing = false;
};

} // namespace murkwell
