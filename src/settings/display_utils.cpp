/*
 * Builds the list of frame rates from 30, 60 and whatever the device reports, turns a stored
 * option into one of them, and passes a chosen rate to both the display and the game.
 */
#include "settings/display_utils.h"

#include <algorithm>
#include <set>

#include "engine/console/log.h"
#include "engine/services/application.h"
#include "platform/refresh_rates.h"

namespace murkwell {

using AndroidDisplayRate::AndroidDisplayUtils;

std::vector<int> DisplayUtils::RefreshRateOptions() {
    // The set sorts the rates and drops duplicates: 60 and 120 from the device give 30, 60, 120.
    std::set<int> rates{30, 60};
    for (const int rate : AndroidDisplayUtils::GetSupportedRefreshRates()) rates.insert(rate);
    return {rates.begin(), rates.end()};
}

int DisplayUtils::RefreshRateAt(int option) {
    const auto rates = RefreshRateOptions();
    // The list holds at least 30 and 60, so the upper bound is at least 1. Option -1 gives 30.
    return rates.at(std::clamp(option, 0, static_cast<int>(rates.size()) - 1));
}

int DisplayUtils::GetMaxRefreshRate() {
    AndroidDisplayUtils::GetSupportedRefreshRates();
    return AndroidDisplayUtils::MaxDisplayRefreshRate > 0 ? AndroidDisplayUtils::MaxDisplayRefreshRate : 60;
}

void DisplayUtils::SetFrameRate(int frameRate) {
    engine::Guarded("The display's refresh rate", [&] { AndroidDisplayUtils::SetDisplayRefreshRate(frameRate); });
    Application::targetFrameRate = frameRate;
}

void DisplayUtils::ResetTargetFramerate() { Application::targetFrameRate = GetMaxRefreshRate(); }

} // namespace murkwell
