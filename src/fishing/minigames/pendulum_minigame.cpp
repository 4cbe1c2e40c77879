/*
 * Swings a pendulum between the ends of one arc and judges a press by the pendulum's angle to that
 * arc's target. PrepareGame must run before StartGame, because it sets the number of arcs in
 * targetConfigs, which drawing, moving on and hit tests all rely on. A press goes through
 * TryHitTarget to AnswerPress; an ordinary hit that leaves progress to make then redraws the
 * target and moves on. The trophy's target is counted out as targets are drawn, and a miss calls
 * it off.
 */
#include "fishing/minigames/pendulum_minigame.h"

#include <algorithm>
#include <cmath>

#include "core/math_util.h"
#include "engine/canvas/image.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_poi.h"
#include "fishing/minigames/looks.h"
#include "texts/language_manager.h"

namespace murkwell {

void PendulumMinigame::PrepareGame(const Asset<HarvestDifficultyConfigData>& newDifficultyConfig) {
    // At least one arc is used and at most as many as there are: with 5 segments, 0 becomes 1 and
    // 8 becomes 5. The segments must not be empty, as clamp needs its lower bound not to exceed
    // its upper one.
    const int count = std::clamp(newDifficultyConfig->numPendulumSegments, 1, static_cast<int>(segments.size()));
    targetConfigs.assign(static_cast<std::size_t>(count), {});
    for (std::size_t segment = 0; segment < segments.size(); ++segment) {
        segments[segment]->SetActive(segment < targetConfigs.size());
    }
    activeSegmentIndex = 0;
    didHitTargetThisSwing = false;
    isPendulumSwingingRight = true;
    SwingTo(GetAngleForSegmentStart(0));
}

void PendulumMinigame::StartGame(Asset<HarvestDifficultyConfigData> newDifficultyConfig, Ref<HarvestPOI> newPOI,
                                 bool showTargets, bool showTrophyNotch) {
    // The base StartGame draws the first targets, so the trophy flag and its counter must be set
    // before that call.
    shouldTrophyNotchSpawnInThisRound = showTrophyNotch;
    specialNotchCounter = notchesUntilSpecialNotchCanSpawn;
    ClearTargetConfigs();
    RodMinigame::StartGame(newDifficultyConfig, newPOI, showTargets, false);
}

void PendulumMinigame::ResetGame() {
    // Goes back to the start of the current arc; PrepareGame is what returns to the first one.
    SwingTo(GetAngleForSegmentStart(activeSegmentIndex));
    HarvestMinigame::ResetGame();
}

// The swing may run below 0, so -30 is given out as 330.
float PendulumMinigame::GetCurrentIndicatorAngle() const { return std::fmod(indicatorAngle + 360, 360.0f); }

// Start is the end with the larger angle, where a swing to the right begins: a middle of 90 and a
// half width of 30 give a start of 120 and an end of 60.
float PendulumMinigame::GetAngleForSegmentStart(std::size_t segment) const {
    return segments[segment]->transform->LocalEulerAngles().z + segmentAngleArcHalfWidth;
}
float PendulumMinigame::GetAngleForSegmentEnd(std::size_t segment) const {
    return segments[segment]->transform->LocalEulerAngles().z - segmentAngleArcHalfWidth;
}

void PendulumMinigame::SwingTo(float degrees) {
    indicatorAngle = degrees;
    TurnTo(*pendulumObject->transform, degrees);
}

void PendulumMinigame::OnFrame() {
    if (IsGameRunning) Swing();
    HarvestMinigame::OnFrame();
}

void PendulumMinigame::Swing() {
    const float step = difficultyConfig->rotationSpeed * Time::delta;
    SwingTo(indicatorAngle + (isPendulumSwingingRight ? -step : step));
    // Only the end ahead is checked. A step from 60.5 to 58.5 passes an end at 60 and turns the
    // swing; if the next step is shorter and stays outside, it does not turn again.
    const bool isAtEnd = isPendulumSwingingRight ? indicatorAngle < GetAngleForSegmentEnd(activeSegmentIndex)
                                                 : indicatorAngle > GetAngleForSegmentStart(activeSegmentIndex);
    if (!isAtEnd) return;
    isPendulumSwingingRight = !isPendulumSwingingRight;
    didHitTargetThisSwing = false;
}

void PendulumMinigame::MoveToNextSegment() {
    didHitTargetThisSwing = false;
    // Redraws the arc being left, so a fresh target waits there when the pendulum comes back.
    GenerateTargetForSegment(activeSegmentIndex);
    const int next = static_cast<int>(activeSegmentIndex) + (isPendulumSwingingRight ? 1 : -1);
    // Wraps round at both ends: to the left of arc 0 of 3, -1 becomes 2.
    const auto segment = static_cast<std::size_t>(MathUtil::NegativeMod(next, static_cast<int>(targetConfigs.size())));
    // With a single arc the pendulum swings on from where it is, and the new target can be hit in
    // the same swing.
    if (segment == activeSegmentIndex) return;
    activeSegmentIndex = segment;
    // Enters the new arc at the end from which the current direction crosses it.
    SwingTo(isPendulumSwingingRight ? GetAngleForSegmentStart(segment) : GetAngleForSegmentEnd(segment));
}

void PendulumMinigame::GenerateTargets() {
    for (std::size_t segment = 0; segment < targetConfigs.size(); ++segment) GenerateTargetForSegment(segment);
}

void PendulumMinigame::GenerateTargetForSegment(std::size_t segment) {
    const HarvestDifficultyConfigData& config = *difficultyConfig;
    TargetConfig& target = targetConfigs[segment];
    // Each draw counts down while the trophy is due. From 3, the third target is special: with
    // three arcs it is there from the start, with one arc after two hits.
    target.isSpecial = shouldTrophyNotchSpawnInThisRound && --specialNotchCounter <= 0;
    if (target.isSpecial) shouldTrophyNotchSpawnInThisRound = false;
    target.widthDeg = static_cast<float>(
        target.isSpecial ? config.specialTargetWidth : Random::Range(config.minTargetWidth, config.maxTargetWidth));
    // The room keeps the whole target inside its arc: a half width of 30 and a target of 20 allow
    // offsets from -20 to 20. DrawOffset still reads the previous lastTargetPos here.
    lastTargetPos = DrawOffset(segmentAngleArcHalfWidth - target.widthDeg / 2);

    Image& image = *segmentTargets[segment];
    // Turned to the upper edge, from which the fill runs clockwise. DoesHitTarget takes the same
    // half width off again to find the middle, so the two must change together.
    TurnTo(*image.transform, target.widthDeg / 2 + lastTargetPos);
    image.SetFillAmount(target.widthDeg / 360);
    image.SetColour(ColourOfTarget(target.isSpecial));
    image.object->SetActive(true);
}

// On a single arc the targets change sides, so that the pendulum has some way to go.
float PendulumMinigame::DrawOffset(float room) const {
    if (targetConfigs.size() > 1) return Random::Range(-room, room);
    // After a target at -12 the next lies between 0 and room, after one at 12 between -room and 0;
    // after 0 both sides are open.
    const float lowest = lastTargetPos < 0 ? 0 : -room;
    const float highest = lastTargetPos > 0 ? 0 : room;
    float drawn = 0;
    for (int draw = 0; draw < 10; ++draw) {
        drawn = Random::Range(lowest, highest);
        if (std::abs(lastTargetPos) - std::abs(drawn) >= segmentAngleArcHalfWidth / 2) break;
    }
    return drawn;
}

// Also for arcs at the lower end of the dial, where angles turn from 180 to -180 degrees.
bool PendulumMinigame::DoesHitTarget(const TargetConfig& target) const {
    // A target not yet drawn has no width; without this check a pendulum exactly on its middle
    // would count as a hit.
    if (target.widthDeg <= 0) return false;
    const float middle = segmentTargets[activeSegmentIndex]->transform->EulerAngles().z - target.widthDeg / 2;
    const float pendulum = pendulumObject->transform->EulerAngles().z;
    // The remainder gives the shorter way round: 350 against a middle of 10 is 20 degrees apart,
    // not 340, and hits a target at least 40 wide.
    return std::abs(std::remainder(pendulum - middle, 360.0f)) <= target.widthDeg / 2;
}

HarvestMinigame::HitResult PendulumMinigame::TryHitTarget() {
    const TargetConfig& target = targetConfigs[activeSegmentIndex];
    // A press in a swing already used up counts as a miss, like one beside the target.
    // MoveToNextSegment frees the swing again after an ordinary hit.
    if (didHitTargetThisSwing || !DoesHitTarget(target)) return HitResult::MISS;
    didHitTargetThisSwing = true;
    return target.isSpecial ? HitResult::SPECIAL_HIT : HitResult::HIT;
}

void PendulumMinigame::OnMinigameInteractPress() {
    if (!inputEnabled) return;
    const HitResult result = TryHitTarget();
    // Equipment raises the gain but not the loss: with a targetValue of 0.2 and a speed of 1.5, a
    // hit adds 0.3 and a miss costs at most 0.2.
    AnswerPress(result, difficultyConfig->targetValue * equipmentSpeed, difficultyConfig->targetValue);
    if (result == HitResult::HIT && Progress < 1) MoveToNextSegment();
}

void PendulumMinigame::OnInputDisabled() {
    // Also calls off a trophy still to come; one already showing is replaced by an ordinary target
    // below.
    shouldTrophyNotchSpawnInThisRound = false;
    for (std::size_t segment = 0; segment < targetConfigs.size(); ++segment) {
        if (targetConfigs[segment].isSpecial) GenerateTargetForSegment(segment);
    }
    // Has to follow the redraw, which gives its target the normal colour. OnInputReenabled brings
    // the colours back.
    for (const auto& image : segmentTargets) image->SetColour(ColourOf(MurkwellColorTypeEnum::NEGATIVE));
}

void PendulumMinigame::OnInputReenabled() {
    for (std::size_t segment = 0; segment < targetConfigs.size(); ++segment) {
        segmentTargets[segment]->SetColour(ColourOfTarget(targetConfigs[segment].isSpecial));
    }
}

void PendulumMinigame::ClearTargetImages() {
    for (const auto& image : segmentTargets) {
        image->object->SetActive(false);
        image->SetColour(ColourOf(MurkwellColorTypeEnum::POSITIVE));
    }
}

// Empties the targets but keeps their number, which PrepareGame set and activeSegmentIndex depends
// on.
void PendulumMinigame::ClearTargetConfigs() { targetConfigs.assign(targetConfigs.size(), {}); }

void PendulumMinigame::Describe(TypeBuilder<PendulumMinigame>& type) {
    using Game = PendulumMinigame;
    type.Base<HarvestMinigame>();
    type.Fields<&Game::pendulumObject, &Game::segments, &Game::segmentTargets, &Game::segmentAngleArcHalfWidth,
                &Game::notchesUntilSpecialNotchCanSpawn>();
}

} // namespace murkwell
