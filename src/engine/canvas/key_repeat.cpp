/*
 * Answers, each time it is asked, whether a key should act now, by keeping the unscaled time from
 * which it may act again.
 */
#include "engine/canvas/key_repeat.h"

#include <algorithm>

#include "engine/input/devices.h"
#include "engine/objects/time.h"

namespace engine {
namespace {

constexpr double untilFirst = 0.5;
constexpr double untilNext = 0.1;

} // namespace

bool KeyRepeat::Acts(std::span<const Control> controls) {
    // A new press acts at once and restarts the wait, even while another of the controls is held.
    if (std::any_of(controls.begin(), controls.end(), Devices::WasPressed)) {
        isHeld = true;
        next = Time::unscaledNow + untilFirst;
        return true;
    }
    // Only a press seen here starts the holding, so a key that was already down doesn't repeat.
    isHeld = isHeld && std::any_of(controls.begin(), controls.end(), Devices::IsPressed);
    if (!isHeld || Time::unscaledNow < next) return false;
    // Counted from now, so a long frame yields one repeat and not a burst.
    next = Time::unscaledNow + untilNext;
    return true;
}

} // namespace engine
