/*
 * Runs what the harvest games share: start, reset and stop, progress by time and by presses, and
 * the penalty after a miss. StartGame resets, stores the config, has the subclass draw its targets
 * and only then lets presses and frames count. A subclass judges a press itself and can hand the
 * result to AnswerPress, which ends in AddProgress or in Miss. Progress and DidHitSpecialTarget
 * outlast StopGame; the next ResetGame clears them.
 */
#include "fishing/minigames/harvest_minigame.h"

#include <algorithm>

#include "boat/player.h"
#include "boat/player_stats.h"
#include "core/game_manager.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_poi.h"
#include "platform/chroma_manager.h"
#include "settings/settings_save_data.h"
#include "sound/audio_player.h"
#include "sound/vibration_manager.h"

namespace murkwell {

void HarvestMinigame::OnEnabled() {
    if (feedbackAnimationController) feedbackAnimationController->SetController(controller);
}

void HarvestMinigame::StartGame(Asset<HarvestDifficultyConfigData> newDifficultyConfig, Ref<HarvestPOI> newPOI,
                                bool showTargets, bool /*showTrophyNotch*/) {
    // Has to come first: it hides the target images and switches the game off, which would undo
    // what GenerateTargets and the lines below set up.
    ResetGame();
    difficultyConfig = newDifficultyConfig;
    currentPOI = newPOI;
    showTargets ? GenerateTargets() : ClearTargetConfigs();
    if (loopAudioSource) {
        loopAudioSource->clip = loopSFX;
        loopAudioSource->Play();
    }
    inputEnabled = true;
    IsGameRunning = true;
    TriggerFeedback("start");
    ShowLights(MurkwellChromaAnimation::FISHING);
}

void HarvestMinigame::StopGame() {
    if (loopAudioSource) loopAudioSource->Stop();
    PlaySound(endSFX);
    IsGameRunning = false;
    ClearTargetImages();
    TriggerFeedback(DidHitSpecialTarget ? "end-special" : "end");
    ShowLights(MurkwellChromaAnimation::SAILING);
}

void HarvestMinigame::ResetGame() {
    IsGameRunning = false;
    inputEnableRoutine.Stop();
    targetIndexesHitThisRotation.clear();
    inputEnabled = false;
    Progress = 0;
    progressDisabled = false;
    DidHitSpecialTarget = false;
    ClearTargetImages();
    if (loopAudioSource) loopAudioSource->Stop();
}

void HarvestMinigame::OnFrame() {
    // With a time of 0 or less, waiting brings nothing; the check also keeps the division below
    // from dividing by 0.
    if (!IsGameRunning || progressDisabled || difficultyConfig->secondsToPassivelyCatch <= 0) return;
    const float speed = currentPOI && currentPOI->IsMurkwellPOI() ? equipmentSpeed : 1;
    // With 20 seconds to catch and a speed of 1, a frame of 0.02 seconds adds 0.001. Unlike
    // AddProgress this does not clamp, so Progress can end slightly above 1.
    Progress += Time::delta * speed / difficultyConfig->secondsToPassivelyCatch;
}

void HarvestMinigame::AddProgress(float amount) { Progress = std::clamp(Progress + amount, 0.0f, 1.0f); }

void HarvestMinigame::RemoveProgress(float amount, bool initialHit) {
    // Under this setting nothing is lost, and OnProgressRemoved stays silent too.
    if (Settings().noFailBehaviour == 1) return;
    AddProgress(-amount);
    if (initialHit) OnProgressRemoved.Raise();
}

void HarvestMinigame::AnswerPress(HitResult result, float hitAmount, float missAmount) {
    const float pitch = Random::Range(randomPitchMin, randomPitchMax);
    const Player& player = *Game().Player;
    // Raised before the progress changes, so listeners still see the value from before the hit.
    if (result == HitResult::HIT || result == HitResult::SPECIAL_HIT) OnTargetHit.Raise();
    switch (result) {
        case HitResult::HIT:
            AddProgress(hitAmount);
            // Progress already includes this hit: at 0.9, a hit of 0.2 is clamped to 1, which
            // gives the success vibration and leaves hitSFX out.
            Shake(Progress < 1 ? player.FishingBlipVibration : player.FishingSuccessVibration, false);
            if (Progress < 1) PlaySound(hitSFX, pitch);
            return TriggerFeedback("hit");
        case HitResult::SPECIAL_HIT:
            AddProgress(1);
            DidHitSpecialTarget = true;
            Shake(player.FishingSuccessVibration, false);
            return TriggerFeedback("hit-special");
        case HitResult::MISS:
            return Miss(missAmount, pitch);
        case HitResult::AVOID:
            return;
    }
}

void HarvestMinigame::Miss(float amount, float pitch) {
    if (removeProgressOnMiss) RemoveProgress(amount, true);
    inputEnabled = false;
    // The handle is kept so that ResetGame can stop the wait; otherwise an old penalty could
    // switch the input on in a later game.
    inputEnableRoutine = StartRoutine(InputEnableDelayed());
    Shake(Game().Player->FishingFailVibration, false);
    PlaySound(missSFX, pitch);
    TriggerFeedback("miss");
}

// Holds back progress by time as well as presses until the penalty is over. ResetGame can cut this
// off halfway, so it sets both flags itself.
Routine HarvestMinigame::InputEnableDelayed() {
    progressDisabled = true;
    OnInputDisabled();
    co_await Seconds(inputDisablePenaltySec);
    progressDisabled = false;
    OnInputReenabled();
    inputEnabled = true;
}

void HarvestMinigame::TriggerFeedback(const char* trigger) {
    if (feedbackAnimationController) feedbackAnimationController->SetTrigger(trigger);
}

void HarvestMinigame::PlaySound(const AssetReference<AudioClip>& sound, float pitch) const {
    if (const auto& audio = Game().AudioPlayer) audio->PlaySFX(sound, AudioLayer::SFX_UI, 1, pitch);
}

void RodMinigame::StartGame(Asset<HarvestDifficultyConfigData> newDifficultyConfig, Ref<HarvestPOI> newPOI,
                            bool showTargets, bool showTrophyNotch) {
    // Subclasses multiply the worth of a hit by it; the passive progress in OnFrame uses it only
    // at a Murkwell POI.
    equipmentSpeed = Game().PlayerStats->MinigameFishingSpeedModifier();
    HarvestMinigame::StartGame(newDifficultyConfig, newPOI, showTargets, showTrophyNotch);
}

void RodMinigame::StopGame() {
    Shake(Game().Player->FishingSuccessVibration, false);
    HarvestMinigame::StopGame();
}

void HarvestMinigame::Describe(TypeBuilder<HarvestMinigame>& type) {
    using Game = HarvestMinigame;
    type.Base<Component>();
    type.Fields<&Game::harvestMinigameType, &Game::inputDisablePenaltySec, &Game::removeProgressOnMiss,
                &Game::feedbackAnimationController, &Game::controller, &Game::loopAudioSource, &Game::hitSFX,
                &Game::missSFX, &Game::specialSFX, &Game::endSFX, &Game::loopSFX, &Game::randomPitchMin,
                &Game::randomPitchMax>();
    type.Property<&Game::IsGameRunning>("IsGameRunning");
    type.Property<&Game::Progress>("Progress");
    type.Property<&Game::GetCurrentIndicatorAngle>("IndicatorAngle");
}

} // namespace murkwell
