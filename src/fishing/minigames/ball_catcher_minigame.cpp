/*
 * Sends balls over the dial in patterns and judges a press by what lies in the target zone at that
 * moment. OnFrame drives RunPattern, a state machine that waits, fires ball after ball, waits out
 * the last delay and draws the next pattern. A ball moves itself and raises OnReachedOtherSide at
 * the end, upon which the game takes it out of `balls` and destroys it. PrepareGame has to come
 * before the first ball, since Init copies an edge of the zone.
 */
#include "fishing/minigames/ball_catcher_minigame.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/math_util.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/image.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_poi.h"
#include "fishing/minigames/looks.h"
#include "texts/language_manager.h"

namespace murkwell {
namespace {

const Colour missedColour{1, 1, 1, 0.15f};
constexpr float missedFadeSeconds = 0.2f;

// Content that leaves a factor out means the plain speed.
float OrPlain(float factor) { return factor > 0 ? factor : 1; }

} // namespace

void BallCatcherBall::Init(BallCatcherBallDirection newDirection, BallCatcherBallType newBallType, float newSpeed,
                           float targetZoneAngleMin, float targetZoneAngleMax) {
    const bool isRight = newDirection == BallCatcherBallDirection::RIGHT;
    direction = newDirection;
    // The sign has to agree with the direction, because OnFrame picks the end of the run by the
    // sign while IsBeyond compares by the direction; newSpeed must therefore be above 0.
    speed = isRight ? newSpeed : -newSpeed;
    targetZoneEdge = isRight ? targetZoneAngleMax : targetZoneAngleMin;
    RollTo(isRight ? -launcherAngle : launcherAngle);
    SetBallType(newBallType);
}

void BallCatcherBall::SetBallType(BallCatcherBallType newBallType) {
    ballType = newBallType;
    const bool isObstacle = ballType == BallCatcherBallType::OBSTACLE;
    ballImage->SetSprite(isObstacle ? negativeBallSprite : regularBallSprite);
    ballImage->SetColour(isObstacle ? ColourOf(MurkwellColorTypeEnum::NEGATIVE)
                                    : ColourOfTarget(ballType == BallCatcherBallType::SPECIAL));
}

void BallCatcherBall::RollTo(float degrees) {
    angle = degrees;
    TurnTo(*transform, angle);
}

bool BallCatcherBall::IsBeyond(float edge) const {
    return direction == BallCatcherBallDirection::RIGHT ? angle > edge : angle < edge;
}

void BallCatcherBall::OnFrame() {
    // Tested on the angle of the previous frame, before the ball moves on. The flag lets the fade
    // start just once and keeps the two input methods from painting over it.
    if (!hasGonePastTargetZone && IsBeyond(targetZoneEdge)) {
        hasGonePastTargetZone = true;
        TweenColour(*ballImage, missedColour, missedFadeSeconds);
    }
    if (hasReachedOtherSide) return;
    hasReachedOtherSide = IsBeyond(speed > 0 ? launcherAngle : -launcherAngle);
    // Raising the event comes last, since the listener destroys this ball; the flag keeps it from
    // being raised twice.
    hasReachedOtherSide ? OnReachedOtherSide.Raise(this) : RollTo(angle + speed * Time::delta);
}

void BallCatcherBall::OnInputDisabled() {
    if (!hasGonePastTargetZone) ballImage->SetColour(ColourOf(MurkwellColorTypeEnum::NEGATIVE));
}

void BallCatcherBall::OnInputReenabled() {
    if (!hasGonePastTargetZone) SetBallType(ballType);
}

void BallCatcherMinigame::PrepareGame(const Asset<HarvestDifficultyConfigData>& newDifficultyConfig) {
    // A width of 60 gives a zone from -30 to 30: the image fills 60/360, a sixth, clockwise from
    // 30.
    const float width = newDifficultyConfig->targetZoneDegrees;
    targetZoneAngleMin = -width / 2;
    targetZoneAngleMax = width / 2;
    targetZoneImage->SetFillAmount(width / 360);
    targetZoneImage->transform->SetLocalEulerAngles({0, 0, targetZoneAngleMax});
}

void BallCatcherMinigame::StartGame(Asset<HarvestDifficultyConfigData> newDifficultyConfig, Ref<HarvestPOI> newPOI,
                                    bool showTargets, bool newShowTrophyNotch) {
    showTrophyNotch = newShowTrophyNotch;
    RodMinigame::StartGame(newDifficultyConfig, newPOI, showTargets, newShowTrophyNotch);
    if (showTargets) GenerateNewPattern();
    ballDelaySec = 0;
    // Has to follow GenerateNewPattern, which sets the full pause: the first pattern starts
    // without one.
    patternDelaySec = 0;
}

void BallCatcherMinigame::StopGame() {
    RodMinigame::StopGame();
    currentState = BallCatcherState::NONE;
}

void BallCatcherMinigame::ResetGame() {
    HarvestMinigame::ResetGame();
    currentState = BallCatcherState::NONE;
}

void BallCatcherMinigame::GenerateNewPattern() {
    // NONE comes first, so that an empty list leaves the game idle; had PATTERN_FINISHED stayed,
    // RunPattern would call this and log the error on every frame.
    currentState = BallCatcherState::NONE;
    if (difficultyConfig->ballCatcherPatterns.empty()) {
        return CustomDebug::LogError("[BallCatcherMinigame] There are no patterns in " + difficultyConfig->name);
    }
    currentPattern = Random::Pick(difficultyConfig->ballCatcherPatterns);
    indexInCurrentPattern = 0;
    patternDelaySec = basePatternDelaySec / OrPlain(difficultyConfig->speedFactor);
    currentState = BallCatcherState::WAITING_FOR_PATTERN_TO_START;
}

void BallCatcherMinigame::OnFrame() {
    if (IsGameRunning) RunPattern();
    HarvestMinigame::OnFrame();
}

void BallCatcherMinigame::RunPattern() {
    using enum BallCatcherState;
    if (currentState == FIRING_PATTERN || currentState == FINISHING_PATTERN) {
        ballDelaySec -= Time::delta;
        if (ballDelaySec <= 0) currentState == FIRING_PATTERN ? FireBall() : void(currentState = PATTERN_FINISHED);
    }
    if (currentState == PATTERN_FINISHED) GenerateNewPattern();
    if (currentState == WAITING_FOR_PATTERN_TO_START) {
        patternDelaySec -= Time::delta;
        // An empty pattern is replaced on the next frame. Otherwise the first ball comes on the
        // next frame, since ballDelaySec is at or below 0 by now.
        if (patternDelaySec < 0) currentState = currentPattern.empty() ? PATTERN_FINISHED : FIRING_PATTERN;
    }
}

void BallCatcherMinigame::FireBall() {
    // RunPattern comes here only in FIRING_PATTERN, which it enters with a pattern that isn't
    // empty and which ends below with the last ball, so the index is in range.
    const BallCatcherBallConfig& config = currentPattern[indexInCurrentPattern++];
    const float pace = OrPlain(difficultyConfig->speedFactor);
    // Used up by the first ball, which becomes the trophy whatever type its config names.
    const bool isTrophy = std::exchange(showTrophyNotch, false);
    const float slowness = isTrophy ? OrPlain(difficultyConfig->ballTrophySpeedFactor) : 1;

    const auto ball = Instantiate<BallCatcherBall>(ballTemplate, ballContainer);
    ball->OnReachedOtherSide.Add(this, &BallCatcherMinigame::OnBallReachedOtherSide);
    // A larger ballTrophySpeedFactor makes the trophy slower: a baseSpeed of 60 with a pace of 1.5
    // gives 90, and a factor of 2 brings it down to 45.
    ball->Init(config.direction, isTrophy ? BallCatcherBallType::SPECIAL : config.ballType, baseSpeed * pace / slowness,
               targetZoneAngleMin, targetZoneAngleMax);
    balls.push_back(ball);

    // Dividing by the pace keeps the distance between ordinary balls: twice the speed for half the
    // time.
    ballDelaySec = config.delayBeforeNextBall / pace;
    if (indexInCurrentPattern >= currentPattern.size()) currentState = BallCatcherState::FINISHING_PATTERN;
}

void BallCatcherMinigame::OnBallReachedOtherSide(Ref<BallCatcherBall> ball) { RemoveBall(ball); }

void BallCatcherMinigame::RemoveBall(const Ref<BallCatcherBall>& ball) {
    std::erase(balls, ball);
    Destroy(ball->object);
}

std::vector<Ref<BallCatcherBall>> BallCatcherMinigame::BallsInZone() const {
    std::vector<Ref<BallCatcherBall>> found;
    std::ranges::copy_if(balls, std::back_inserter(found), [this](const auto& ball) {
        return !ball->HasGonePastTargetZone() &&
               MathUtil::IsBetween(ball->TransformedAngle(), targetZoneAngleMin, targetZoneAngleMax);
    });
    return found;
}

HarvestMinigame::HitResult BallCatcherMinigame::TryCatch(const std::vector<Ref<BallCatcherBall>>& caught) const {
    const auto has = [&caught](BallCatcherBallType type) {
        return std::ranges::any_of(caught, [type](const auto& ball) { return ball->BallType() == type; });
    };
    // A trophy outranks the rest, and a target outranks an obstacle: both in the zone make a HIT.
    if (has(BallCatcherBallType::SPECIAL)) return HitResult::SPECIAL_HIT;
    return has(BallCatcherBallType::TARGET) ? HitResult::HIT : HitResult::MISS;
}

void BallCatcherMinigame::OnMinigameInteractPress() {
    CustomDebug::EditorLog("[BallCatcherMinigame] OnMinigameInteractPress()");
    if (!inputEnabled) return;
    const auto caught = BallsInZone();
    CustomDebug::EditorLog("[BallCatcherMinigame] OnMinigameInteractPress() " + std::to_string(caught.size()) +
                           " in target zone.");
    const HitResult result = TryCatch(caught);
    // Obstacles go as well, and all before AnswerPress; one press gets one answer however many
    // balls were caught.
    for (const auto& ball : caught) RemoveBall(ball);
    AnswerPress(result, difficultyConfig->targetValue * equipmentSpeed,
                difficultyConfig->targetValue * difficultyConfig->valueFactor);
}

void BallCatcherMinigame::OnInputDisabled() {
    for (const auto& ball : balls) ball->OnInputDisabled();
}

void BallCatcherMinigame::OnInputReenabled() {
    for (const auto& ball : balls) ball->OnInputReenabled();
}

// RemoveBall gets a copy, as erasing from `balls` would pull a reference to its last element away
// before Destroy uses it.
void BallCatcherMinigame::ClearTargetImages() {
    while (!balls.empty()) RemoveBall(Ref<BallCatcherBall>(balls.back()));
}

void BallCatcherBall::Describe(TypeBuilder<BallCatcherBall>& type) {
    type.Base<Component>();
    type.Fields<&BallCatcherBall::ballImage, &BallCatcherBall::regularBallSprite, &BallCatcherBall::negativeBallSprite,
                &BallCatcherBall::launcherAngle>();
}

void BallCatcherMinigame::Describe(TypeBuilder<BallCatcherMinigame>& type) {
    using Game = BallCatcherMinigame;
    type.Base<HarvestMinigame>();
    type.Fields<&Game::targetZoneImage, &Game::ballTemplate, &Game::ballContainer, &Game::basePatternDelaySec,
                &Game::baseSpeed>();
}

} // namespace murkwell
