#pragma once

namespace engine {

// What happens in a frame, in this order. The four fixed phases run as often as physics needs steps.
enum class FramePhase {
    DEVICES,
    LOADS,
    POINTER_EVENTS,
    FIRST_FRAMES,
    FIXED_STEPS,
    PHYSICS,
    CONTACTS,
    FIXED_ROUTINES,
    UPDATES,
    ROUTINES,
    TIMED_CALLS,
    TWEENS,
    ANIMATORS,
    TIMELINES,
    VIRTUAL_CAMERAS,
    LATE_UPDATES,
    DESTROYS,
    LAYOUT,
    DRAWING,
    END_OF_FRAME,
    CLEAN_UP,
};

// Runs the engine's services phase by phase. A service adds its steps once, when the engine starts.
class Frame {
public:
    static void Add(FramePhase phase, void (*step)());
    static void Clear(); // the engine stops
    // One frame, so many seconds after the last.
    static void Run(double realSeconds);

    // How far physics is between its last two steps, from 0 to 1: moving bodies are drawn there.
    static inline float fixedFraction = 0;
    static constexpr double longestDelta = 0.1;
};

} // namespace engine
