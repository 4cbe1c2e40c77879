#pragma once

#include <functional>

#include "engine/async/task.h"

namespace engine {

// Work that would hold up the frame, done on another thread, one after the other. It touches nothing that others use
// meanwhile.
class Background {
public:
    // The task ends in a later frame, with the error if the work throws one.
    static Task<void> Run(std::function<void()> work);
    // Comes back when all work is done and those who waited for it have gone on.
    static void Finish();
    // Or as soon as the work so far is enough.
    static void FinishUntil(const std::function<bool()>& isEnough);

    static void RunFrame(); // the frame's step

    static inline bool isInPlace = true; // work is done at once, so that runs without a screen are all alike
};

} // namespace engine
