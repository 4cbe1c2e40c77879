#pragma once

#include <cstdint>
#include <string>

#include "core/prelude.h"

namespace murkwell {

// Unix seconds as the player's clock and language tell them.
struct TimeHelper {
    static std::string FormattedTimeString(std::int64_t time);     // "7:05:00"
    static std::string FormattedDateTimeString(std::int64_t time); // with the date
};

} // namespace murkwell
