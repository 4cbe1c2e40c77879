#pragma once

#include <vector>

#include "core/prelude.h"

namespace murkwell::AndroidDisplayRate {

// The bridge to the display of the device: which refresh rates it has, in hertz, and which one it shall use.
class AndroidDisplayUtils {
public:
    // The device is asked until it has answered once.
    static std::vector<int> GetSupportedRefreshRates();
    // Below 0 the device decides. Throws when it can't be reached.
    static void SetDisplayRefreshRate(int refreshRate);

    // Of all rates that it has told; until then, impossible ones.
    static inline int MaxDisplayRefreshRate = -999;
    static inline int MinDisplayRefreshRate = 999;

private:
    static inline std::vector<int> _supportedRefreshRates;
};

} // namespace murkwell::AndroidDisplayRate
