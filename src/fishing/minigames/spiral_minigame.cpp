/*
 * Runs a ball along a spiral track barred by gates that a well-timed press opens. GenerateTargets
 * draws the notches and sets a gate at the end of each, so notches and gateAnimators share one
 * index, as gateStates does. In each frame of a running game the ball turns at its bounds, moves,
 * and shuts the gate it has just passed. An ordinary hit moves nextGateProp on at once, while
 * prevGateProp follows only when the ball is through. The bounds that StartGame works out rely on
 * the blocking index that ResetGame puts back to 0.
 */
#include "fishing/minigames/spiral_minigame.h"

#include <algorithm>
#include <cmath>

#include "core/custom_debug.h"
#include "engine/animation/animator.h"
#include "engine/canvas/image.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/material.h"
#include "fishing/harvest_poi.h"
#include "fishing/minigames/looks.h"
#include "texts/language_manager.h"

namespace murkwell {
namespace {

// Counted from 0. With fewer than two notches no index matches it, and the round has no trophy.
constexpr int trophyNotch = 1; // which one it is

void LogSpiral(const std::string& text) { CustomDebug::EditorLog("[SpiralMinigame] " + text); }
// The material counts its notches from 1, the code from 0: index 0 gives "_notch1".
std::string PrefixOf(int index) { return "_notch" + std::to_string(index + 1); }

} // namespace

float SpiralConfig::AngleAt(float position) const {
    // The clamp keeps a ball that has overshot an end by a part of a step on the track. With an
    // offset of 90, 720 degrees in all and direction -1, position 0.5 gives -(90 + 360) = -450.
    return direction * (startAngleOffset + std::clamp(position, 0.0f, 1.0f) * totalDegrees);
}
float SpiralConfig::RadiusAt(float position) const {
    return startRadius + std::clamp(position, 0.0f, 1.0f) * (endRadius - startRadius);
}

void SpiralComponent::SetPosition(float newPosition, const SpiralConfig& config) {
    const float angle = glm::radians(config.AngleAt(newPosition));
    // The cast is unchecked, so the component must sit on an object whose transform is a
    // RectTransform.
    static_cast<RectTransform&>(*transform)
        .SetAnchoredPosition(Vector2(std::cos(angle), std::sin(angle)) * config.RadiusAt(newPosition));
}

void SpiralComponent::SetRotation(float newPosition, const SpiralConfig& config) {
    // The turn of the whole picture is added here, but not to the angle in SetPosition.
    TurnTo(*transform, config.AngleAt(newPosition) + config.baseGameRotation);
}

void SpiralMinigame::OnCreated() {
    // The notches are written into this copy, so the material that the image came with keeps its
    // own values.
    track = Assets::CopyOf(spiralImage->GetMaterial());
    spiralImage->SetMaterial(track);
    TurnTo(*spiralImage->transform, spiralConfig.baseGameRotation);
}

void SpiralMinigame::PrepareGame(const Asset<HarvestDifficultyConfigData>& /*newDifficultyConfig*/) {
    LogSpiral("PrepareGame()");
}

void SpiralMinigame::StartGame(Asset<HarvestDifficultyConfigData> newDifficultyConfig, Ref<HarvestPOI> newPOI,
                               bool showTargets, bool newShowTrophyNotch) {
    LogSpiral("StartGame()");
    // GenerateTargets reads this flag, so it is set before the base class starts the game.
    showTrophyNotch = newShowTrophyNotch;
    movingForward = true;
    RodMinigame::StartGame(newDifficultyConfig, newPOI, showTargets, newShowTrophyNotch);
    justOpenedGateIndexThatNeedsClosing = -1;
    // The bounds are worked out from the notches, so this has to come after the base class's
    // start.
    RefreshNextGateBounds();
    RefreshPrevGateBounds();
}

void SpiralMinigame::StopGame() {
    LogSpiral("StopGame()");
    RodMinigame::StopGame();
}

void SpiralMinigame::ResetGame() {
    LogSpiral("ResetGame()");
    HarvestMinigame::ResetGame();
    // StartGame does not set this index. If it stayed above 0, the next round would begin with a
    // later gate as the blocking one, and its lower bound would be taken from a gate that the ball
    // never passed.
    currentlyBlockingGateIndex = 0;
    currentBallProgressProp = 0;
    ballSpiralComponent->SetPosition(0, spiralConfig);
}

void SpiralMinigame::GenerateTargets() {
    LogSpiral("GenerateTargets()");
    // A difficulty may ask for more notches than the material has room for; the surplus is
    // dropped. With 0 the track stays free of gates.
    const int count = std::clamp(difficultyConfig->spiralNumNotches, 0, maxNumNotches);
    notches.clear();
    // All notches are drawn before the first CreateNotch, which looks its own up by index.
    for (int index = 0; index < count; ++index) notches.push_back(DrawNotch(index, count));
    // Sized for the maximum, not for count: once the last gate is open, the blocking index equals
    // count and may still be looked up.
    gateStates.assign(static_cast<std::size_t>(maxNumNotches), false);
    gateAnimators.clear();
    trophyNotchIndex = showTrophyNotch ? trophyNotch : -1;
    for (int index = 0; index < maxNumNotches; ++index) {
        index < count ? CreateNotch(index, ColourOfTarget(index == trophyNotchIndex)) : HideNotch(index);
    }
}

// Each notch has a share of the track to itself.
Vector2 SpiralMinigame::DrawNotch(int index, int count) const {
    const float share = 1 / static_cast<float>(count);
    const float width = Random::Range(difficultyConfig->spiralMinNotchWidth, difficultyConfig->spiralMaxNotchWidth);
    const float lowest = index == 0 ? startDeadzone : 0;
    // With 4 notches a share is 0.25. Notch 1 with a width of 0.1 starts between 0.25 and 0.4 and
    // so ends by 0.5. The last notch also keeps clear of endDeadzone. If the width leaves no room,
    // highest falls below lowest, and std::max narrows the range to lowest alone.
    const float highest = share - (index == count - 1 ? endDeadzone : 0) - width;
    return {static_cast<float>(index) * share + Random::Range(lowest, std::max(lowest, highest)), width};
}

void SpiralMinigame::CreateNotch(int index, const Colour& colour) {
    const std::string prefix = PrefixOf(index);
    const Vector2 notch = notches[static_cast<std::size_t>(index)];
    LogSpiral("CreateNotch((" + std::to_string(notch.x) + ", " + std::to_string(notch.y) + "), " + prefix + ")");
    track->SetFloat(prefix + "_start", notch.x);
    track->SetFloat(prefix + "_end", notch.x + notch.y);
    track->SetFloat(prefix + "_opacity", 1);
    SetNotchToColorByIndex(index, colour);

    const auto gate = Instantiate<SpiralComponent>(gateTemplate, gateContainer);
    gate->SetPosition(GetGatePropByNotchIndex(index), spiralConfig);
    gate->SetRotation(GetGatePropByNotchIndex(index), spiralConfig);
    // Gates are made in the order of their notches, which is what lets the index of a notch find
    // its animator.
    gateAnimators.push_back(gate->object->Get<Animator>());
}

void SpiralMinigame::HideNotch(int index) {
    const std::string prefix = PrefixOf(index);
    LogSpiral("HideNotch(" + prefix + ")");
    for (const char* value : {"_start", "_end", "_opacity"}) track->SetFloat(prefix + value, 0);
}

void SpiralMinigame::SetNotchToColorByIndex(int index, const Colour& colour) {
    track->SetColour(PrefixOf(index) + "_color", colour);
}

void SpiralMinigame::DisableAllNotches() {
    for (int index = 0; index < maxNumNotches; ++index) {
        SetNotchToColorByIndex(index, ColourOf(MurkwellColorTypeEnum::DISABLED));
    }
}

void SpiralMinigame::ReenableAllNotches() {
    for (int index = 0; index < static_cast<int>(gateStates.size()); ++index) {
        // Opened notches keep the disabled colour, since another press in them is a miss. After
        // ClearTargetConfigs the list is empty and nothing is coloured.
        if (!IsOpen(index)) SetNotchToColorByIndex(index, ColourOfTarget(false));
    }
}

void SpiralMinigame::ClearTargetImages() {
    LogSpiral("ClearTargetImages()");
    for (int index = 0; index < maxNumNotches; ++index) HideNotch(index);
    DestroyAllGates();
}

void SpiralMinigame::DestroyAllGates() {
    LogSpiral("DestroyAllGates()");
    DestroyChildren(*gateContainer);
}

void SpiralMinigame::ClearTargetConfigs() {
    LogSpiral("ClearTargetConfigs()");
    gateStates.clear();
    notches.clear();
}

void SpiralMinigame::OnFrame() {
    // The ball moves first, so that the base class's frame already sees the progress added by a
    // ball that reached the end.
    if (IsGameRunning) RunBall();
    HarvestMinigame::OnFrame();
}

void SpiralMinigame::RunBall() {
    // The turn is decided from where the last frame left the ball. It may therefore pass a bound
    // by one step before it goes back.
    TurnAtGates();
    const float step = baseSpeed * difficultyConfig->spiralRotationSpeed * Time::delta;
    currentBallProgressProp += movingForward ? step : -step;
    // Without notches there is nothing to win: progress may pass 1, and TurnAtGates sends the ball
    // back. With notches it is held at exactly 1, which is not beyond a bound of 1, so the ball
    // does not bounce off the end.
    if (!notches.empty() && currentBallProgressProp >= 1) {
        currentBallProgressProp = 1;
        AddProgress(1);
    }
    ballSpiralComponent->SetPosition(currentBallProgressProp, spiralConfig);
    CloseGateBehindBall();
}

void SpiralMinigame::TurnAtGates() {
    if (movingForward && currentBallProgressProp > nextGateProp) {
        const bool isThere = currentlyBlockingGateIndex < static_cast<int>(gateStates.size());
        if (isThere && IsOpen(currentlyBlockingGateIndex)) return;
        movingForward = false;
        PlaySound(hitGate);
    } else if (!movingForward && currentBallProgressProp < prevGateProp) {
        movingForward = true;
        PlaySound(hitGate);
    }
}

void SpiralMinigame::CloseGateBehindBall() {
    const int index = justOpenedGateIndexThatNeedsClosing;
    // The gate stays open until the ball is past it, even if the ball was running backwards when
    // the press came and has to turn first.
    if (index < 0 || currentBallProgressProp <= GetGatePropByNotchIndex(index)) return;
    gateAnimators[static_cast<std::size_t>(index)]->SetBool("open", false);
    PlaySound(closeGate);
    justOpenedGateIndexThatNeedsClosing = -1;
    // Only now does the lower bound move up. Had OpenGate moved it, a ball still in front of the
    // gate would already lie below the bound.
    RefreshPrevGateBounds();
}

float SpiralMinigame::GetGatePropByNotchIndex(int index) const {
    const Vector2& notch = notches[static_cast<std::size_t>(index)];
    return notch.x + notch.y;
}

void SpiralMinigame::RefreshNextGateBounds() {
    const bool isBlocked = currentlyBlockingGateIndex < static_cast<int>(notches.size());
    // With gates at 0.3 and 0.7 and a buffer of 0.02, a ball between them turns at 0.68 and, on
    // its way back, at 0.32. After the last gate the bound is the end of the track.
    nextGateProp = isBlocked ? GetGatePropByNotchIndex(currentlyBlockingGateIndex) - preAndPostGateBufferProp : 1;
}

void SpiralMinigame::RefreshPrevGateBounds() {
    const int passed = currentlyBlockingGateIndex - 1;
    // Before the first gate is passed, the ball turns back at the start of the track.
    prevGateProp = passed < 0 ? 0 : GetGatePropByNotchIndex(passed) + preAndPostGateBufferProp;
}

int SpiralMinigame::GetNotchByProp(float prop) const {
    // The padding can reach back into the notch before; the first match in track order wins then.
    const auto found = std::ranges::find_if(
        notches, [&](const Vector2& notch) { return notch.x - preNotchPadding <= prop && prop <= notch.x + notch.y; });
    const int index = found == notches.end() ? -1 : static_cast<int>(found - notches.begin());
    LogSpiral("GetNotchByProp(" + std::to_string(prop) + ") : " + std::to_string(index));
    return index;
}

void SpiralMinigame::OnMinigameInteractPress() {
    LogSpiral("OnMinigameInteractPress()");
    if (!inputEnabled) return;
    const int index = GetNotchByProp(currentBallProgressProp);
    HitResult result = HitResult::HIT;
    // A press outside the notches and one in a notch already opened both count as misses, and
    // either ends the chance of a trophy for the round.
    if (index < 0 || IsOpen(index)) {
        result = HitResult::MISS;
        trophyNotchIndex = -1;
    } else if (index == trophyNotchIndex) {
        // A trophy hit leaves the gate shut and the bounds as they are; it is passed on to
        // AnswerPress as a special hit.
        result = HitResult::SPECIAL_HIT;
    } else {
        OpenGate(index);
    }
    const HarvestDifficultyConfigData& config = *difficultyConfig;
    AnswerPress(result, config.targetValue * equipmentSpeed * config.spiralValueFactor, config.targetValue);
}

void SpiralMinigame::OpenGate(int index) {
    gateAnimators[static_cast<std::size_t>(index)]->SetBool("open", true);
    SetNotchToColorByIndex(index, ColourOf(MurkwellColorTypeEnum::DISABLED));
    gateStates[static_cast<std::size_t>(index)] = true;
    justOpenedGateIndexThatNeedsClosing = index;
    // The index has to move on before RefreshNextGateBounds reads it, or the ball would still turn
    // at the gate just opened.
    ++currentlyBlockingGateIndex;
    RefreshNextGateBounds();
    PlaySound(openGate);
}

void SpiralMinigame::OnInputDisabled() {
    LogSpiral("OnInputDisabled()");
    DisableAllNotches();
}

void SpiralMinigame::OnInputReenabled() {
    LogSpiral("OnInputReenabled()");
    ReenableAllNotches();
}

void SpiralConfig::Describe(TypeBuilder<SpiralConfig>& type) {
    type.Fields<&SpiralConfig::baseGameRotation, &SpiralConfig::startRadius, &SpiralConfig::endRadius,
                &SpiralConfig::totalDegrees, &SpiralConfig::startAngleOffset, &SpiralConfig::direction>();
}

// There are no fields to list: each call hands the component the spiral it lies on.
void SpiralComponent::Describe(TypeBuilder<SpiralComponent>& type) { type.Base<Component>(); }

void SpiralMinigame::Describe(TypeBuilder<SpiralMinigame>& type) {
    using Game = SpiralMinigame;
    type.Base<HarvestMinigame>();
    // These are the values set from outside; the state of a running round is left out.
    type.Fields<&Game::spiralImage, &Game::gateContainer, &Game::gateTemplate, &Game::baseSpeed,
                &Game::ballSpiralComponent, &Game::startDeadzone, &Game::endDeadzone, &Game::preAndPostGateBufferProp,
                &Game::preNotchPadding, &Game::maxNumNotches, &Game::spiralConfig, &Game::openGate, &Game::closeGate,
                &Game::hitGate>();
}

} // namespace murkwell
