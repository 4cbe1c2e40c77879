/*
 * Asks the device for its refresh rates, keeps a successful answer for later calls, and passes the
 * wanted rate on. The highest and lowest rates are filled by that query alone, so it has to run
 * before they are read.
 */
#include "platform/refresh_rates.h"

#include <algorithm>

#include "engine/console/log.h"
#include "engine/services/display_rates.h"

namespace murkwell::AndroidDisplayRate {

std::vector<int> AndroidDisplayUtils::GetSupportedRefreshRates() {
    if (!_supportedRefreshRates.empty()) return _supportedRefreshRates;
    try {
        std::vector<int> told = DisplayRates::Supported();
        // An empty answer is kept as 30, which then counts for both extremes.
        if (told.empty()) told = {30};
        const auto [lowest, highest] = std::ranges::minmax(told);
        MaxDisplayRefreshRate = std::max(MaxDisplayRefreshRate, highest);
        MinDisplayRefreshRate = std::min(MinDisplayRefreshRate, lowest);
        return _supportedRefreshRates = std::move(told);
    } catch (const std::exception& error) {
        Log::Error(std::string("Failed to get refresh rate: ") + error.what());
        // Not stored, so the next call asks the device again.
        return {60};
    }
}

void AndroidDisplayUtils::SetDisplayRefreshRate(int refreshRate) {
    // A rate of -1 is sent as 0, while the log shows -1.
    DisplayRates::Ask(std::max(refreshRate, 0));
    Log::Information("SetDisplayRefreshRate: " + std::to_string(refreshRate) + "hz");
}

} // namespace murkwell::AndroidDisplayRate
