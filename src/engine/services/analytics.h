#pragma once

#include <cstdint>
#include <string>
#include <variant>
#include <vector>

#include "engine/math/dictionary.h"

namespace engine {

struct AnalyticsParameter {
    std::string name;
    std::variant<std::string, std::int64_t, double> value;

    bool operator==(const AnalyticsParameter&) const = default;
};

struct AnalyticsEvent {
    std::string name;
    std::vector<AnalyticsParameter> parameters; // a name may come twice

    bool operator==(const AnalyticsEvent&) const = default;
};

// Takes note of what players do. It stays in memory, where tests and developers can read it, and is sent nowhere.
class Analytics {
public:
    static void LogEvent(std::string name, std::vector<AnalyticsParameter> parameters = {});
    static inline Dictionary<std::string, std::string> userProperties;

    // Those since the last call. The oldest of many are dropped.
    static std::vector<AnalyticsEvent> Take();
};

} // namespace engine
