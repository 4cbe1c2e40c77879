#pragma once

#include <functional>
#include <utility>

namespace engine {

// What a routine or a task can wait for with co_await, besides each other. A frame or a time is never over in the
// frame in which the wait for it began. One Wait can be used again and again.
struct Wait {
    enum Kind { FRAME, SCALED_TIME, REAL_TIME, CONDITION, FIXED_STEP, END_OF_FRAME };
    Kind kind = FRAME;
    double seconds = 0;
    std::function<bool()> condition = nullptr;
};

inline Wait NextFrame() { return {}; }
// Scaled: stands still while the game is paused.
inline Wait Seconds(double seconds) { return {.kind = Wait::SCALED_TIME, .seconds = seconds}; }
inline Wait RealSeconds(double seconds) { return {.kind = Wait::REAL_TIME, .seconds = seconds}; }
// Asked once a frame.
inline Wait Until(std::function<bool()> condition) {
    return {.kind = Wait::CONDITION, .condition = std::move(condition)};
}
// After its physics.
inline Wait NextFixedStep() { return {.kind = Wait::FIXED_STEP}; }
// After drawing, also in runs that draw nothing.
inline Wait EndOfFrame() { return {.kind = Wait::END_OF_FRAME}; }

} // namespace engine
