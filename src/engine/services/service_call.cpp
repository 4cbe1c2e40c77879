/*
 * Turns a delay in frames into a condition on the frame counter.
 */
#include "engine/services/service_call.h"

#include "engine/objects/time.h"

namespace engine {

Wait LaterFrame(int framesLate) {
    // Asked in frame 10 with framesLate 2, due is 13.
    const std::uint64_t due = Time::frame + 1 + static_cast<std::uint64_t>(framesLate);
    return Until([due] { return Time::frame >= due; });
}

} // namespace engine
