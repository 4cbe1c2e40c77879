#pragma once

#include "engine/events/callback.h"

namespace engine {

// Calls an operation later, once or again and again, in scaled time. A timed call goes on while its owner is switched
// off and ends with its owner.
class TimedCalls {
public:
    static void Once(Callback<> call, double delay);
    static void Repeat(Callback<> call, double delay, double interval);
    // All equal ones.
    static void Cancel(const Callback<>& call);

    static void Run(); // the frame's step
};

} // namespace engine
