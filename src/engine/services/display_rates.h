#pragma once

#include <vector>

namespace engine {

// The refresh rates of the display as a device tells them. Unlike the screen itself, a device can fail to answer.
class DisplayRates {
public:
    // In hertz. Both throw std::runtime_error.
    static std::vector<int> Supported();
    static void Ask(int rate); // 0 leaves it to the device

    static inline int asked = 0;
    static inline bool fails = false; // for tests
};

} // namespace engine
