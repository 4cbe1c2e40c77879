#pragma once

#include <functional>

namespace engine {

// What a routine or a task can wait for with co_await, besides each other. A frame or a time is never over in the
// frame in which the wait for it began. One Wait can be used again and again.
struct Wait {
    enum Kind { FRAME, SCALED_TIME, REAL_TIME, CONDITION, FIXED_STEP, END_OF_FRAME };
    Kind kind = FRAME;
    double seconds = 0;
    std::function<bool()> condition = nullptr;
};

Wait NextFrame();
Wait Seconds(double seconds); // scaled: stands still while the game is paused
Wait RealSeconds(double seconds);
Wait Until(std::function<bool()> condition); // asked once a frame
Wait NextFixedStep();                        // after its physics
Wait EndOfFrame();                           // after drawing, also in runs that draw nothing

} // namespace engine
