/*
 * Turns an indicator round a dial and counts a press while it is over a target. TurnIndicator
 * keeps the angle from 0 up to 360, OnFrame notices a full turn by the jump at 0, and CompleteTurn
 * then lets the targets be hit again. Configs and images share their indexes: entry 1 of
 * targetConfigs is shown by image 1.
 */
#include "fishing/minigames/fish_minigame.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "core/custom_debug.h"
#include "engine/canvas/image.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_poi.h"
#include "fishing/minigames/looks.h"
#include "texts/language_manager.h"

namespace murkwell {
namespace {

// Sectors lie between 0 and 300. The indicator starts at 0 and runs downwards from 360, so it
// crosses 60 free degrees first.
constexpr float sharedDegrees = 300; // of the dial, by all targets
constexpr float leastGap = 20;       // degrees between two targets, where there is room
constexpr int trophyTarget = 1;      // which one it is

} // namespace

void FishMinigame::StartGame(Asset<HarvestDifficultyConfigData> newDifficultyConfig, Ref<HarvestPOI> newPOI,
                             bool showTargets, bool showTrophyNotch) {
    isTrophyNotchShowing = showTrophyNotch;
    RodMinigame::StartGame(newDifficultyConfig, newPOI, showTargets, showTrophyNotch);
}

void FishMinigame::ResetGame() {
    TurnIndicator(0);
    // The first step goes from 0 to, say, 358, which would look like a full turn and take the
    // trophy away at once; nothing is larger than infinity.
    prevIndicatorRotation = std::numeric_limits<float>::infinity();
    HarvestMinigame::ResetGame();
}

// Turns -2 into 358. This works down to -360, so the step of one frame must stay below a full
// turn.
float FishMinigame::GetCurrentIndicatorAngle() const { return std::fmod(indicatorAngle + 360, 360.0f); }

void FishMinigame::TurnIndicator(float degrees) {
    indicatorAngle = degrees;
    indicatorAngle = GetCurrentIndicatorAngle();
    if (indicatorObject) TurnTo(*indicatorObject->transform, indicatorAngle);
}

void FishMinigame::OnFrame() {
    if (IsGameRunning) {
        TurnIndicator(indicatorAngle - difficultyConfig->rotationSpeed * Time::delta);
        // The angle falls while the indicator runs, so a rise, as from 1 to 359, means that it has
        // passed 0.
        if (indicatorAngle > prevIndicatorRotation) CompleteTurn();
        prevIndicatorRotation = indicatorAngle;
    }
    HarvestMinigame::OnFrame();
}

void FishMinigame::CompleteTurn() {
    targetIndexesHitThisRotation.clear();
    // The trophy is there for the first turn only, hit or not.
    if (isTrophyNotchShowing) HideTrophyTarget();
    isTrophyNotchShowing = false;
}

void FishMinigame::HideTrophyTarget() {
    if (targetConfigs.size() > trophyTarget) targetImages[trophyTarget]->object->SetActive(false);
}

void FishMinigame::GenerateTargets() {
    targetConfigs.clear();
    const int drawn = Random::Range(difficultyConfig->minTargets, difficultyConfig->maxTargets + 1);
    const int count = std::min(drawn, static_cast<int>(targetImages.size()));
    for (int index = 0; index < count; ++index) {
        targetConfigs.push_back(DrawTarget(index, sharedDegrees / static_cast<float>(count)));
        ShowTarget(static_cast<std::size_t>(index));
    }
}

HarvestMinigame::TargetConfig FishMinigame::DrawTarget(int index, float sector) {
    const HarvestDifficultyConfigData& config = *difficultyConfig;
    TargetConfig target;
    target.isSpecial = isTrophyNotchShowing && index == trophyTarget;
    target.widthDeg = static_cast<float>(
        target.isSpecial ? config.specialTargetWidth : Random::Range(config.minTargetWidth, config.maxTargetWidth));
    const float middle = sector * (static_cast<float>(index) + 0.5f);
    // Target 1 of 3 has the sector from 100 to 200 with its middle at 150. A width of 30 leaves a
    // room of 25, so it lands between 125 and 175 and its edges stay 10 degrees inside the sector.
    // A wider target that makes the room negative loses that gap.
    const float room = (sector - target.widthDeg - leastGap) / 2;
    target.angleDeg = Random::Range(middle - room, middle + room);
    return target;
}

void FishMinigame::ShowTarget(std::size_t index) {
    const TargetConfig& target = targetConfigs[index];
    Image& image = *targetImages[index];
    image.object->SetActive(true);
    TurnTo(*image.transform, target.angleDeg + target.widthDeg / 2);
    image.SetFillAmount(target.widthDeg / 360);
    ColourTarget(index);
}

void FishMinigame::ColourTarget(std::size_t index) {
    targetImages[index]->SetColour(ColourOfTarget(targetConfigs[index].isSpecial));
}

bool FishMinigame::DoesHitTarget(const TargetConfig& target) const {
    if (target.isSpecial && !isTrophyNotchShowing) return false;
    // A plain difference will do while targets stay inside their sectors, since none then reaches
    // across 0.
    return std::abs(GetCurrentIndicatorAngle() - target.angleDeg) < target.widthDeg / 2;
}

HarvestMinigame::HitResult FishMinigame::TryHitTarget() {
    for (int index = 0; index < static_cast<int>(targetConfigs.size()); ++index) {
        const TargetConfig& target = targetConfigs[static_cast<std::size_t>(index)];
        // A target counts once a turn; a second press on it tries the others and, if none fits, is
        // a MISS.
        if (!DoesHitTarget(target) || std::ranges::count(targetIndexesHitThisRotation, index) > 0) continue;
        targetIndexesHitThisRotation.push_back(index);
        return target.isSpecial ? HitResult::SPECIAL_HIT : HitResult::HIT;
    }
    return HitResult::MISS;
}

void FishMinigame::OnMinigameInteractPress() {
    if (!inputEnabled) return;
    const HitResult result = TryHitTarget();
    CustomDebug::EditorLog(NameOf(result));
    AnswerPress(result, difficultyConfig->targetValue * equipmentSpeed, difficultyConfig->targetValue);
    // Only the image goes. The flag stays until the turn ends, and until then
    // targetIndexesHitThisRotation keeps the trophy from counting again.
    if (result == HitResult::SPECIAL_HIT) HideTrophyTarget();
}

void FishMinigame::OnInputDisabled() {
    for (const auto& image : targetImages) image->SetColour(ColourOf(MurkwellColorTypeEnum::NEGATIVE));
}

void FishMinigame::OnInputReenabled() {
    for (std::size_t index = 0; index < targetConfigs.size(); ++index) ColourTarget(index);
}

void FishMinigame::ClearTargetImages() {
    for (const auto& image : targetImages) {
        image->object->SetActive(false);
        image->SetColour(ColourOf(MurkwellColorTypeEnum::POSITIVE));
    }
}

void FishMinigame::Describe(TypeBuilder<FishMinigame>& type) {
    type.Base<HarvestMinigame>();
    // The number of images caps how many targets GenerateTargets lays out.
    type.Fields<&FishMinigame::indicatorObject, &FishMinigame::targetImages>();
}

} // namespace murkwell
