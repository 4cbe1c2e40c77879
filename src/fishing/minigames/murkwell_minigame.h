#pragma once

#include "engine/math/vectors.h"
#include "fishing/minigames/harvest_minigame.h"

namespace engine {
class Image;
}

namespace murkwell {

// Raising wrecks with a crane: two lanes turn past a hook, and a press moves the hook from one to the other. It gets
// along by itself, as long as it meets none of the dark obstacles.
class MurkwellMinigame final : public HarvestMinigame {
public:
    std::vector<Ref<Image>> outerTargetImages; // radial ones; they fill clockwise from where they are turned to
    std::vector<Ref<Image>> innerTargetImages;
    Ref<SceneObject> outerRing, innerRing;
    Ref<Image> outerRingImage, innerRingImage;
    Ref<Image> outerIndicator, innerIndicator; // the hook in either lane
    float widthFactor = 1;                     // of obstacles
    Colour activeRingColor, inactiveRingColor;

    void StartGame(Asset<HarvestDifficultyConfigData> difficultyConfig, Ref<HarvestPOI> currentPOI, bool showTargets,
                   bool showTrophyNotch) override;
    void StopGame() override;
    void ResetGame() override;
    float GetCurrentIndicatorAngle() const override;
    void OnMinigameInteractPress() override;

    static void Describe(TypeBuilder<MurkwellMinigame>& type);

private:
    void OnFrame() override;
    void OnLateFrame() override;
    void OnInputDisabled() override;
    void OnInputReenabled() override;
    void GenerateTargets() override;
    void ClearTargetImages() override;

    TargetConfig DrawTarget(int index, float sector) const;
    void ConfigureTargetImage(Image& image, const TargetConfig& target);
    void UpdateRingPositions(float degrees);
    void ShowHook();
    void SwitchLane();
    bool IsOverlappingTarget() const;
    void Scrape();
    template <class Change>
    void ForAllTargetImages(Change change);

    std::vector<TargetConfig> outerTargetConfigs, innerTargetConfigs;
    bool isInner = false;
    float currentRotationOffset = 0;      // of both rings
    float timeUntilProgressReenabled = 0; // after a collision
};

} // namespace murkwell
