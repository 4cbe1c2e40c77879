/*
 * Turns two rings of obstacles past a hook and takes progress away while the hook overlaps an
 * obstacle in its own lane. Each frame moves both rings by one shared offset, checks for a
 * collision, runs down the penalty and then lets the base class add progress by time. A press only
 * switches lanes, so AnswerPress and its timed input lock play no part; Scrape and
 * timeUntilProgressReenabled take their place. The obstacles are drawn once, at the start of a
 * game.
 */
#include "fishing/minigames/murkwell_minigame.h"

#include <algorithm>
#include <cmath>

#include "boat/player.h"
#include "boat/player_stats.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/canvas/image.h"
#include "engine/math/colours.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_poi.h"
#include "fishing/minigames/looks.h"
#include "sound/vibration_manager.h"

namespace murkwell {
namespace {

// The sectors cover 0 to 300 degrees. With a positive rotationSpeed the hook's angle falls from
// 360, so a game opens with the 60 free degrees above them.
constexpr float obstructedDegrees = 300; // of the rings, by all obstacles
constexpr float leastRoom = 20;          // degrees between two of them, where there is room
constexpr float changeOfLane = 0.9f;     // how likely the next obstacle lies in the other lane
constexpr float scrapedPerSecond = 0.6f; // progress

} // namespace

void MurkwellMinigame::StartGame(Asset<HarvestDifficultyConfigData> newDifficultyConfig, Ref<HarvestPOI> newPOI,
                                 bool showTargets, bool showTrophyNotch) {
    CustomDebug::EditorLog("[MurkwellMinigameView] StartGame(" + newDifficultyConfig->name + ")");
    // Here the equipment speeds up the progress by time, not the hits.
    equipmentSpeed = Game().PlayerStats->MurkwellingSpeedModifier();
    HarvestMinigame::StartGame(newDifficultyConfig, newPOI, showTargets, showTrophyNotch);
}

void MurkwellMinigame::StopGame() {
    Shake(Game().Player->MurkwellingSuccessVibration);
    HarvestMinigame::StopGame();
}

void MurkwellMinigame::ResetGame() {
    CustomDebug::EditorLog("[MurkwellMinigameView] ResetGame()");
    // Must be set before ShowHook, which shows the indicator of the lane in isInner.
    isInner = false;
    ShowHook();
    UpdateRingPositions(0);
    timeUntilProgressReenabled = 0;
    HarvestMinigame::ResetGame();
}

void MurkwellMinigame::UpdateRingPositions(float degrees) {
    // Adding 360 before the remainder keeps the offset from 0 up to 360, also for a small negative
    // angle: 361 becomes 1, and -1 becomes 359.
    currentRotationOffset = std::fmod(degrees + 360, 360.0f);
    TurnTo(*outerRing->transform, currentRotationOffset);
    TurnTo(*innerRing->transform, currentRotationOffset);
}

// Seen from the rings, the hook moves the other way: rings turned by 90 put it at 270. The
// remainder turns the 360 of an offset of 0 into 0.
float MurkwellMinigame::GetCurrentIndicatorAngle() const { return std::fmod(360 - currentRotationOffset, 360.0f); }

void MurkwellMinigame::ShowHook() {
    outerIndicator->object->SetActive(!isInner);
    innerIndicator->object->SetActive(isInner);
}

// The last obstacle lies in the inner lane; the others mostly change lanes.
void MurkwellMinigame::GenerateTargets() {
    outerTargetConfigs.clear();
    innerTargetConfigs.clear();
    const int drawn = Random::Range(difficultyConfig->minTargets, difficultyConfig->maxTargets + 1);
    // Chance may put nearly all obstacles into one lane, so the shorter image list limits the
    // count. That keeps lane.size() a valid index below.
    const int count =
        std::min({drawn, static_cast<int>(outerTargetImages.size()), static_cast<int>(innerTargetImages.size())});
    bool liesInside = true;
    for (int index = 0; index < count; ++index) {
        const TargetConfig target = DrawTarget(index, obstructedDegrees / static_cast<float>(count));
        // The hook starts in the outer lane and meets the highest sector first, so an inner last
        // obstacle cannot hit it before the player has switched.
        liesInside = index == count - 1 || (Random::Value() < changeOfLane ? !liesInside : liesInside);
        auto& lane = liesInside ? innerTargetConfigs : outerTargetConfigs;
        // The lane's size is the index of its next unused image, so the target may be added only
        // afterwards.
        ConfigureTargetImage(*(liesInside ? innerTargetImages : outerTargetImages)[lane.size()], target);
        lane.push_back(target);
    }
}

HarvestMinigame::TargetConfig MurkwellMinigame::DrawTarget(int index, float sector) const {
    const HarvestDifficultyConfigData& config = *difficultyConfig;
    TargetConfig target;
    target.widthDeg = widthFactor * static_cast<float>(Random::Range(config.minTargetWidth, config.maxTargetWidth));
    const float middle = sector * (static_cast<float>(index) + 0.5f);
    // Leaves at least 10 degrees free at either end of the sector. With 5 obstacles a sector has
    // 60 degrees; a width of 20 gives a room of 10, so the first middle lies between 20 and 40 and
    // its edges between 10 and 50.
    const float room = (sector - target.widthDeg - leastRoom) / 2;
    target.angleDeg = Random::Range(middle - room, middle + room);
    return target;
}

void MurkwellMinigame::ConfigureTargetImage(Image& image, const TargetConfig& target) {
    image.object->SetActive(true);
    // The fill runs clockwise while angles grow the other way, so it starts at the upper edge: a
    // middle of 90 and a width of 40 start at 110 and fill back to 70.
    TurnTo(*image.transform, target.angleDeg + target.widthDeg / 2);
    image.SetFillAmount(target.widthDeg / 360);
}

bool MurkwellMinigame::IsOverlappingTarget() const {
    const float hook = GetCurrentIndicatorAngle();
    return std::ranges::any_of(isInner ? innerTargetConfigs : outerTargetConfigs, [hook](const TargetConfig& target) {
        // A plain difference will do while the obstacles keep to their sectors, since none then
        // crosses from 360 to 0.
        return std::abs(hook - target.angleDeg) < target.widthDeg / 2;
    });
}

void MurkwellMinigame::OnFrame() {
    if (IsGameRunning) {
        UpdateRingPositions(currentRotationOffset + difficultyConfig->rotationSpeed * Time::delta);
        if (IsOverlappingTarget()) Scrape();
        timeUntilProgressReenabled -= Time::delta;
        if (timeUntilProgressReenabled <= 0) progressDisabled = false;
        const auto& vibrations = Game().VibrationManager;
        // The continuous vibration only fills the gaps between the others.
        if (vibrations && !vibrations->IsPlayingVibration()) {
            Shake(Game().Player->MurkwellingContinuousVibration, false);
        }
    }
    HarvestMinigame::OnFrame();
}

// The blow counts once in its penalty's time; what follows wears the catch off.
void MurkwellMinigame::Scrape() {
    // progressDisabled marks a blow already counted. Once the penalty has run out, a hook still on
    // an obstacle takes a new blow.
    if (!progressDisabled) {
        OnInputDisabled();
        PlaySound(hitSFX, Random::Range(randomPitchMin, randomPitchMax));
        timeUntilProgressReenabled = inputDisablePenaltySec;
    }
    progressDisabled = true;
    // A frame of 0.02 seconds takes 0.012. The false keeps OnProgressRemoved from being raised on
    // every frame of contact.
    RemoveProgress(scrapedPerSecond * Time::delta, false);
    Shake(Game().Player->MurkwellingFailVibration);
}

void MurkwellMinigame::OnLateFrame() {
    if (!IsGameRunning) return;
    outerRingImage->SetColour(isInner ? inactiveRingColor : activeRingColor);
    innerRingImage->SetColour(isInner ? activeRingColor : inactiveRingColor);
}

void MurkwellMinigame::OnMinigameInteractPress() {
    // A collision leaves inputEnabled alone, so the player can still switch out of an obstacle.
    if (inputEnabled) SwitchLane();
}

void MurkwellMinigame::SwitchLane() {
    isInner = !isInner;
    ShowHook();
    PlaySound(specialSFX, Random::Range(randomPitchMin, randomPitchMax));
    Shake(Game().Player->MurkwellingSwitchLaneVibration);
}

void MurkwellMinigame::OnInputDisabled() {
    // Scrape calls this once a blow; the true raises OnProgressRemoved.
    RemoveProgress(difficultyConfig->targetValue, true);
    TriggerFeedback("miss");
}

void MurkwellMinigame::OnInputReenabled() {
    ForAllTargetImages([](Image& image) { image.SetColour(black); });
}

void MurkwellMinigame::ClearTargetImages() {
    ForAllTargetImages([](Image& image) {
        image.object->SetActive(false);
        image.SetColour(black);
    });
}

// Covers the images without an obstacle too, so none stays visible from an earlier game with more
// of them.
template <class Change>
void MurkwellMinigame::ForAllTargetImages(Change change) {
    for (const auto& image : outerTargetImages) change(*image);
    for (const auto& image : innerTargetImages) change(*image);
}

void MurkwellMinigame::Describe(TypeBuilder<MurkwellMinigame>& type) {
    using Game = MurkwellMinigame;
    type.Base<HarvestMinigame>();
    type.Fields<&Game::outerTargetImages, &Game::innerTargetImages, &Game::outerRing, &Game::innerRing,
                &Game::outerRingImage, &Game::innerRingImage, &Game::outerIndicator, &Game::innerIndicator,
                &Game::widthFactor, &Game::activeRingColor, &Game::inactiveRingColor>();
}

} // namespace murkwell
