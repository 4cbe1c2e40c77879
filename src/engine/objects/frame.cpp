/*
 * Keeps a list of plain functions for each phase and runs them in the order of the enum. Run first
 * moves the clocks on, then runs the phases up to the first frames, the fixed phases as often as
 * needed, and the rest.
 */
#include "engine/objects/frame.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <vector>

#include "engine/console/log.h"
#include "engine/objects/time.h"

namespace engine {
namespace {

std::array<std::vector<void (*)()>, static_cast<std::size_t>(FramePhase::CLEAN_UP) + 1> steps;
double untilNextFixedStep = 0;

void RunPhases(FramePhase first, FramePhase last) {
    for (auto phase = static_cast<std::size_t>(first); phase <= static_cast<std::size_t>(last); ++phase) {
        for (const auto step : steps[phase]) Guarded("A step of the frame failed", step);
    }
}

void RunFixedSteps() {
    const float frameDelta = Time::delta;
    untilNextFixedStep -= frameDelta;
    while (untilNextFixedStep <= 0) {
        Time::delta = Time::fixedDelta;
        RunPhases(FramePhase::FIXED_STEPS, FramePhase::FIXED_ROUTINES);
        untilNextFixedStep += Time::fixedDelta;
        // A step may have stopped time; the steps still due then wait.
        if (Time::scale == 0) break;
    }
    // The later phases need the frame's own delta again.
    Time::delta = frameDelta;
    Frame::fixedFraction = std::clamp(1 - static_cast<float>(untilNextFixedStep / Time::fixedDelta), 0.0f, 1.0f);
}

} // namespace

void Frame::Add(FramePhase phase, void (*step)()) { steps[static_cast<std::size_t>(phase)].push_back(step); }

void Frame::Clear() {
    for (auto& phase : steps) phase.clear();
    untilNextFixedStep = 0;
    Time::scale = 1;
}

void Frame::Run(double realSeconds) {
    ++Time::frame;
    Time::realNow += realSeconds;
    // After a stall of 2 seconds the game moves on by 0.1 only, while realNow takes all of it.
    Time::unscaledDelta = static_cast<float>(std::clamp(realSeconds, 0.0, longestDelta));
    Time::unscaledNow += Time::unscaledDelta;
    Time::delta = Time::unscaledDelta * Time::scale;
    Time::now += Time::delta;

    RunPhases(FramePhase::DEVICES, FramePhase::FIRST_FRAMES);
    if (Time::delta > 0) RunFixedSteps();
    RunPhases(FramePhase::UPDATES, FramePhase::CLEAN_UP);
}

std::int64_t Time::UnixSeconds() {
    if (readUnixSeconds) return readUnixSeconds();
    return std::chrono::duration_cast<std::chrono::seconds>(std::chrono::system_clock::now().time_since_epoch())
        .count();
}

} // namespace engine
