/*
 * Grows diamonds from nothing and counts a press while one has a size between the two thresholds.
 * FireWhenDue counts down and fires, and each target then grows by itself until it is pressed or
 * reaches its limit. Both ways lead to Dismiss, whose scale tween ends in OnDismissed, upon which
 * the game drops the target from `targets` and destroys it.
 */
#include "fishing/minigames/diamond_minigame.h"

#include <algorithm>

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/image.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/tweens/transform_tweens.h"
#include "fishing/harvest_poi.h"
#include "fishing/minigames/looks.h"
#include "texts/language_manager.h"

namespace murkwell {

void DiamondMinigameTarget::Init(float newTimeToHitFullScale, bool newIsSpecial, float newScaleLimit, float angleFrom) {
    timeToHitFullScale = newTimeToHitFullScale;
    isSpecial = newIsSpecial;
    scaleLimit = newScaleLimit;
    isInPlay = true;
    transform->SetLocalScale(Vector3(0));
    TweenBetween(*this, -angleFrom, 0, timeToHitFullScale, [this](float degrees) { TurnTo(*transform, degrees); });
    image->SetColour(ColourOfTarget(isSpecial));
}

void DiamondMinigameTarget::OnFrame() {
    lifetime += Time::delta;
    if (isInPlay) Grow();
}

void DiamondMinigameTarget::Grow() {
    const float grown = timeToHitFullScale > 0 ? std::clamp(lifetime / timeToHitFullScale, 0.0f, 1.0f) : 0;
    // With a limit of 1.2 and a time of 2 seconds, a straight curve gives 0.6 after 1 second. The
    // curve has to reach 1, or the limit is never met and the target stays in play.
    const float scale = scaleCurve.Evaluate(grown) * scaleLimit;
    transform->SetLocalScale(Vector3(scale));
    if (scale < scaleLimit) return;
    isInPlay = false;
    OnScaleLimitReached.Raise(this);
}

void DiamondMinigameTarget::Dismiss(bool success) {
    // Stops Grow, which would set the scale against the tween, and rules out a second hit.
    isInPlay = false;
    if (!success) image->SetColour(ColourOf(MurkwellColorTypeEnum::NEGATIVE));
    TweenAlpha(*image, 0, dismissFadeDurationSec);
    // The end of this tween destroys the target, so a fade that lasts longer is cut short.
    TweenScale(*transform, Vector3(dismissScale), dismissScaleDurationSec)
        .OnCompleted(this, &DiamondMinigameTarget::FinishDismissing);
}

void DiamondMinigameTarget::OnInputDisabled() { image->SetColour(ColourOf(MurkwellColorTypeEnum::NEGATIVE)); }

void DiamondMinigameTarget::OnInputEnabled() {
    if (isInPlay) image->SetColour(ColourOfTarget(isSpecial));
}

void DiamondMinigame::StartGame(Asset<HarvestDifficultyConfigData> newDifficultyConfig, Ref<HarvestPOI> newPOI,
                                bool showTargets, bool showTrophyNotch) {
    RodMinigame::StartGame(newDifficultyConfig, newPOI, showTargets, showTrophyNotch);
    currentState = showTargets ? DiamondMinigameState::FIRING : DiamondMinigameState::NONE;
    // Comes after the state is set, because FireTarget changes it to WAITING: the first ordinary
    // diamond then follows after a drawn pause instead of on the next frame.
    if (showTrophyNotch) FireTarget(true);
}

void DiamondMinigame::OnFrame() {
    if (IsGameRunning) FireWhenDue();
    HarvestMinigame::OnFrame();
}

void DiamondMinigame::FireWhenDue() {
    if (currentState == DiamondMinigameState::WAITING) {
        timeUntilNextTarget -= Time::delta;
        if (timeUntilNextTarget <= 0) currentState = DiamondMinigameState::FIRING;
    }
    if (currentState == DiamondMinigameState::FIRING) FireTarget(false);
}

void DiamondMinigame::FireTarget(bool forceTrophy) {
    const HarvestDifficultyConfigData& config = *difficultyConfig;
    const float pace = forceTrophy ? config.diamondTrophySpeedFactor : 1;
    const auto target = Instantiate<DiamondMinigameTarget>(targetTemplate, targetContainer);
    // The factor stretches the time: a scale-up of 2 seconds with a factor of 1.5 takes the trophy
    // 3. The limit is the upper end of the window, so a fully grown diamond can no longer be hit.
    target->Init(config.diamondScaleUpTimeSec * pace, forceTrophy, thresholdMax, config.diamondRotation);
    target->OnScaleLimitReached.Add(this, &DiamondMinigame::OnScaleLimitReached);
    target->OnDismissed.Add(this, &DiamondMinigame::OnDismissed);
    targets.push_back(target);
    // Counted from the firing, not from the end of this diamond, so several can be growing at
    // once.
    timeUntilNextTarget = Random::Range(config.timeBetweenDiamondTargetsMin, config.timeBetweenDiamondTargetsMax);
    currentState = DiamondMinigameState::WAITING;
}

void DiamondMinigame::OnDismissed(Ref<DiamondMinigameTarget> target) {
    std::erase(targets, target);
    Destroy(target->object);
}

// All that are in the window at once count as one hit.
HarvestMinigame::HitResult DiamondMinigame::HitTargets() {
    HitResult result = HitResult::MISS;
    for (const auto& target : targets) {
        // Both ends are excluded: with thresholds of 0.8 and 1, a scale of 0.9 hits and 0.8 does
        // not.
        if (!target->IsInPlay() || !DoesHitTarget(target->GetCurrentScale())) continue;
        if (result != HitResult::SPECIAL_HIT) result = target->IsSpecial() ? HitResult::SPECIAL_HIT : HitResult::HIT;
        // The loop relies on `targets` staying as it is: Dismiss starts the way out, and
        // OnDismissed erases when the tween is over.
        target->Dismiss(true);
    }
    return result;
}

void DiamondMinigame::OnMinigameInteractPress() {
    if (!inputEnabled) return;
    AnswerPress(HitTargets(), difficultyConfig->targetValue * equipmentSpeed,
                difficultyConfig->targetValue * difficultyConfig->valueFactor);
}

void DiamondMinigame::OnInputDisabled() {
    for (const auto& target : targets) target->OnInputDisabled();
}

void DiamondMinigame::OnInputReenabled() {
    for (const auto& target : targets) target->OnInputEnabled();
}

void DiamondMinigame::ClearTargetImages() {
    for (const auto& target : targets) Destroy(target->object);
    targets.clear();
}

void DiamondMinigameTarget::Describe(TypeBuilder<DiamondMinigameTarget>& type) {
    using Target = DiamondMinigameTarget;
    type.Base<Component>();
    type.Fields<&Target::dismissScale, &Target::dismissScaleDurationSec, &Target::dismissFadeDurationSec,
                &Target::image, &Target::scaleCurve>();
}

void DiamondMinigame::Describe(TypeBuilder<DiamondMinigame>& type) {
    using Game = DiamondMinigame;
    type.Base<HarvestMinigame>();
    // thresholdMin has to be below thresholdMax, or no scale can hit.
    type.Fields<&Game::targetTemplate, &Game::targetContainer, &Game::thresholdMin, &Game::thresholdMax>();
}

} // namespace murkwell
