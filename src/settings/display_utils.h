#pragma once

#include <vector>

#include "core/prelude.h"

namespace murkwell {

// The frame rates that the player can choose from, and the one that the game keeps to.
class DisplayUtils {
public:
    static std::vector<int> RefreshRateOptions(); // in hertz, ascending
    static int RefreshRateAt(int option);         // the last one for all beyond it
    static int GetMaxRefreshRate();               // 60 while the display doesn't tell
    static void SetFrameRate(int frameRate);      // -1 leaves it to the device
    static void ResetTargetFramerate();           // as high as the display can go; its own rate stays
};

} // namespace murkwell
