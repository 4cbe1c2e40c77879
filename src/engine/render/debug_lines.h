#pragma once

#include <vector>

#include "engine/math/vectors.h"

namespace engine {

// Lines in the world for those who build it, over the picture on the screen. While there are none, they cost nothing.
class DebugLines {
public:
    struct Line {
        Vector3 from;
        Vector3 to;
        Colour colour;
        bool isHidden;    // by what stands before it
        double endOfLife; // in scaled time; it always lasts for the frame in which it was added
    };

    // Lasts so many seconds, or else for this frame.
    static void Add(const Vector3& from, const Vector3& to, const Colour& colour = {1, 1, 1, 1}, float seconds = 0,
                    bool isHidden = true);
    static void Clear() { lines.clear(); }
    static const std::vector<Line>& Current();

private:
    static void DropOld();

    static inline std::vector<Line> lines;
    static inline std::uint64_t frame = 0; // in which the old ones were dropped
};

} // namespace engine
