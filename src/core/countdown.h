#pragma once

#include "core/prelude.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"

namespace murkwell {

// Time until something comes again, in seconds. It is drawn anew each time.
class Countdown {
public:
    void Draw(float least, float most) { left = Random::Range(least, most); }
    // Counts the frame, and tells whether it is time.
    bool Pass() {
        left -= Time::delta;
        return left <= 0;
    }

private:
    float left = 0;
};

} // namespace murkwell
