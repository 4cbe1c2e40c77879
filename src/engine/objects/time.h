#pragma once

#include <cstdint>

namespace engine {

// The clocks of the game, in seconds. They move once a frame. Scaled time follows scale and stands still at 0;
// routines, physics, tweens and animations follow it unless they say otherwise.
class Time {
public:
    static inline float scale = 1;
    static inline float delta = 0;         // scaled, of this frame; in a fixed step, the step's length
    static inline float unscaledDelta = 0; // of this frame, long frames clamped
    static inline float fixedDelta = 0.02f;
    static inline double now = 0;         // scaled, since the start
    static inline double unscaledNow = 0; // the sum of the unscaled deltas
    static inline double realNow = 0;     // as a watch shows it, since the start
    static inline std::uint64_t frame = 0;

    // Seconds since 1970, by the machine's clock or by the one that tests set.
    static std::int64_t UnixSeconds();
    static inline std::int64_t (*readUnixSeconds)() = nullptr;
};

} // namespace engine
