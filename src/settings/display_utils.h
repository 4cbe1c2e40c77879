#pragma once

#include <vector>

#include "core/prelude.h"

namespace murkwell {

// The frame rates that the player can choose from.
class DisplayUtils {
public:
    static std::vector<int> RefreshRateOptions(); // in hertz, ascending
    static void SetFrameRate(int frameRate);      // -1 leaves it to the device
};

} // namespace murkwell
