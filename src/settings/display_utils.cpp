#include "settings/display_utils.h"

#include <algorithm>
#include <set>

#include "engine/console/log.h"
#include "engine/services/application.h"
#include "engine/services/display_rates.h"

namespace murkwell {

std::vector<int> DisplayUtils::RefreshRateOptions() {
    std::set<int> rates{30, 60};
    engine::Guarded("The display's refresh rates", [&] {
        for (const int rate : DisplayRates::Supported()) rates.insert(rate);
    });
    return {rates.begin(), rates.end()};
}

void DisplayUtils::SetFrameRate(int frameRate) {
    engine::Guarded("The display's refresh rate", [&] { DisplayRates::Ask(std::max(frameRate, 0)); });
    Application::targetFrameRate = frameRate;
}

} // namespace murkwell
