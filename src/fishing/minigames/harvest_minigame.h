#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "fishing/harvest_difficulty_config_data.h"
#include "items/item_enums.h"

namespace engine {
class Animator;
class AnimatorController;
class AudioSource;
} // namespace engine

namespace murkwell {

class HarvestPOI;

// A game of timing that lands a catch: progress grows by itself and faster with each hit. The harvest screen starts it,
// passes on the presses and stops it once the progress is full.
class HarvestMinigame : public Component {
public:
    HarvestMinigameType harvestMinigameType = HarvestMinigameType::FISHING_RADIAL; // that it serves
    float inputDisablePenaltySec = 0;                                              // after a miss
    bool removeProgressOnMiss = false;
    Ref<Animator> feedbackAnimationController;
    Asset<AnimatorController> controller; // of the feedback
    Ref<AudioSource> loopAudioSource;
    AssetReference<AudioClip> hitSFX, missSFX, specialSFX, endSFX;
    Asset<AudioClip> loopSFX;
    float randomPitchMin = 1;
    float randomPitchMax = 1;

    bool IsGameRunning = false;
    float Progress = 0;               // 1 is full
    bool DidHitSpecialTarget = false; // the catch is a trophy
    Event<> OnTargetHit;
    Event<> OnProgressRemoved; // a miss knocked it back

    // Without targets only time brings progress.
    virtual void StartGame(Asset<HarvestDifficultyConfigData> difficultyConfig, Ref<HarvestPOI> currentPOI,
                           bool showTargets, bool showTrophyNotch);
    virtual void StopGame();
    virtual void PrepareGame(const Asset<HarvestDifficultyConfigData>& /*difficultyConfig*/) {}
    virtual void ResetGame();
    virtual float GetCurrentIndicatorAngle() const { return 0; } // degrees, from 0 up to 360
    virtual void OnMinigameInteractPress() = 0;

    void AddProgress(float amount);
    void RemoveProgress(float amount, bool initialHit);

    static void Describe(TypeBuilder<HarvestMinigame>& type);

protected:
    enum class HitResult { HIT, SPECIAL_HIT, MISS, AVOID };
    friend EnumTable Describe(HitResult);
    struct TargetConfig {
        float angleDeg = 0; // its middle
        float widthDeg = 0;
        bool isSpecial = false; // lands a trophy
    };

    void OnEnabled() override;
    void OnFrame() override;

    virtual void OnInputDisabled() = 0;
    virtual void OnInputReenabled() = 0;
    virtual void GenerateTargets() {}
    virtual void ClearTargetImages() = 0;
    virtual void ClearTargetConfigs() {}

    // What a press does: progress, sound, vibration and feedback. A miss locks the input for a while.
    void AnswerPress(HitResult result, float hitAmount, float missAmount);
    void TriggerFeedback(const char* trigger);
    void PlaySound(const AssetReference<AudioClip>& sound, float pitch = 1) const;

    float equipmentSpeed = 1;
    bool progressDisabled = false;
    bool inputEnabled = false;
    Asset<HarvestDifficultyConfigData> difficultyConfig;
    Ref<HarvestPOI> currentPOI;
    std::vector<int> targetIndexesHitThisRotation;

private:
    Routine InputEnableDelayed();
    void Miss(float amount, float pitch);

    RoutineHandle inputEnableRoutine;
};

// What the games of a rod share: it makes hits count for more, and a catch shakes the hands.
class RodMinigame : public HarvestMinigame {
public:
    void StartGame(Asset<HarvestDifficultyConfigData> difficultyConfig, Ref<HarvestPOI> currentPOI, bool showTargets,
                   bool showTrophyNotch) override;
    void StopGame() override;
};

inline EnumTable Describe(HarvestMinigame::HitResult) {
    using enum HarvestMinigame::HitResult;
    return EnumTable::Of<HIT, SPECIAL_HIT, MISS, AVOID>();
}

} // namespace murkwell
