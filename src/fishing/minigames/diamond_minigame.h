#pragma once

#include "engine/assets/object_template.h"
#include "engine/math/curve.h"
#include "fishing/minigames/harvest_minigame.h"

namespace engine {
class Image;
}

namespace murkwell {

// Turns into place and grows. It fails when nobody has pressed before it is fully grown.
class DiamondMinigameTarget final : public Component {
public:
    float dismissScale = 0; // at the end of its way out
    float dismissScaleDurationSec = 0;
    float dismissFadeDurationSec = 0;
    Ref<Image> image;
    Curve scaleCurve; // share of its size by the share of its time
    Event<Ref<DiamondMinigameTarget>> OnScaleLimitReached;
    Event<Ref<DiamondMinigameTarget>> OnDismissed; // it has gone

    void Init(float timeToHitFullScale, bool isSpecial, float scaleLimit, float angleFrom);
    float GetCurrentScale() const { return transform->LocalScale().x; }
    void Dismiss(bool success);
    void OnInputDisabled();
    void OnInputEnabled();

    bool IsInPlay() const { return isInPlay; }
    bool IsSpecial() const { return isSpecial; }

    static void Describe(TypeBuilder<DiamondMinigameTarget>& type);

private:
    void OnFrame() override;
    void Grow();
    void FinishDismissing() { OnDismissed.Raise(this); }

    float scaleLimit = 0;
    float timeToHitFullScale = 0;
    float lifetime = 0;
    bool isInPlay = false;
    bool isSpecial = false;
};

enum class DiamondMinigameState { NONE, WAITING, FIRING };

// Diamonds grow one after the other, and a press counts while one is as large as the window that is marked around them.
// A trophy comes first, at a pace of its own.
class DiamondMinigame final : public RodMinigame {
public:
    Asset<ObjectTemplate> targetTemplate;
    Ref<SceneObject> targetContainer;
    float thresholdMin = 0; // the window, as scales
    float thresholdMax = 0; // the size at which a diamond fails, too

    void StartGame(Asset<HarvestDifficultyConfigData> difficultyConfig, Ref<HarvestPOI> currentPOI, bool showTargets,
                   bool showTrophyNotch) override;
    void OnMinigameInteractPress() override;

    static void Describe(TypeBuilder<DiamondMinigame>& type);

private:
    void OnFrame() override;
    void OnInputDisabled() override;
    void OnInputReenabled() override;
    void ClearTargetImages() override;

    void FireWhenDue();
    void FireTarget(bool forceTrophy);
    void OnScaleLimitReached(Ref<DiamondMinigameTarget> target) { target->Dismiss(false); }
    void OnDismissed(Ref<DiamondMinigameTarget> target);
    bool DoesHitTarget(float scale) const { return thresholdMin < scale && scale < thresholdMax; }
    HitResult HitTargets();

    std::vector<Ref<DiamondMinigameTarget>> targets;
    float timeUntilNextTarget = 0;
    DiamondMinigameState currentState = DiamondMinigameState::NONE;
};

} // namespace murkwell
