#pragma once

#include "engine/assets/object_template.h"
#include "fishing/minigames/harvest_minigame.h"

namespace engine {
class Image;
class Material;
} // namespace engine

namespace murkwell {

// The way of a track. Places on it run from 0 at its start to 1 at its end, angles against the clock from the right.
struct SpiralConfig {
    float baseGameRotation = 0; // degrees, of the whole picture
    float startRadius = 0;
    float endRadius = 0;
    float totalDegrees = 0;
    float startAngleOffset = 0;
    float direction = 1; // -1 with the clock

    float AngleAt(float position) const;
    float RadiusAt(float position) const;

    static void Describe(TypeBuilder<SpiralConfig>& type);
};

// Lies on a spiral.
class SpiralComponent final : public Component {
public:
    void SetPosition(float newPosition, const SpiralConfig& config);
    void SetRotation(float newPosition, const SpiralConfig& config); // across the track

    static void Describe(TypeBuilder<SpiralComponent>& type);
};

// A ball runs along a spiral and bounces off closed gates. A press in the notch before a gate opens it; who lets the
// ball through to the end has the catch. The second notch may be a trophy's, until the first miss.
class SpiralMinigame final : public RodMinigame {
public:
    Ref<Image> spiralImage; // its material draws the track and the notches
    Ref<SceneObject> gateContainer;
    Asset<ObjectTemplate> gateTemplate;
    float baseSpeed = 0; // shares of the track in a second
    Ref<SpiralComponent> ballSpiralComponent;
    float startDeadzone = 0; // without notches
    float endDeadzone = 0;
    float preAndPostGateBufferProp = 0; // the ball turns so far from a gate
    float preNotchPadding = 0;          // so much too early is in time
    int maxNumNotches = 5;
    SpiralConfig spiralConfig;
    AssetReference<AudioClip> openGate, closeGate, hitGate;

    void PrepareGame(const Asset<HarvestDifficultyConfigData>& difficultyConfig) override;
    void StartGame(Asset<HarvestDifficultyConfigData> difficultyConfig, Ref<HarvestPOI> currentPOI, bool showTargets,
                   bool showTrophyNotch) override;
    void StopGame() override;
    void ResetGame() override;
    void OnMinigameInteractPress() override;

    static void Describe(TypeBuilder<SpiralMinigame>& type);

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnInputDisabled() override;
    void OnInputReenabled() override;
    void GenerateTargets() override;
    void ClearTargetImages() override;
    void ClearTargetConfigs() override;

    Vector2 DrawNotch(int index, int count) const;
    void CreateNotch(int index, const Colour& colour);
    void HideNotch(int index);
    void SetNotchToColorByIndex(int index, const Colour& colour);
    void DisableAllNotches();
    void ReenableAllNotches();
    void DestroyAllGates();

    void RunBall();
    void TurnAtGates();
    void CloseGateBehindBall();
    void OpenGate(int index);
    int GetNotchByProp(float prop) const; // -1 for none
    float GetGatePropByNotchIndex(int index) const;
    bool IsOpen(int index) const { return gateStates[static_cast<std::size_t>(index)]; }
    void RefreshNextGateBounds();
    void RefreshPrevGateBounds();

    Asset<Material> track;
    float currentBallProgressProp = 0;
    std::vector<bool> gateStates; // open
    std::vector<Vector2> notches; // start and width
    std::vector<Ref<Animator>> gateAnimators;
    int trophyNotchIndex = -1;
    bool showTrophyNotch = false;
    bool movingForward = true;
    int currentlyBlockingGateIndex = 0;
    int justOpenedGateIndexThatNeedsClosing = -1; // once the ball is through
    float prevGateProp = 0;                       // where the ball turns
    float nextGateProp = 1;
};

} // namespace murkwell
