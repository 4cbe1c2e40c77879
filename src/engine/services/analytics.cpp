#include "engine/services/analytics.h"

#include <cmath>
#include <deque>
#include <fstream>
#include <iterator>

#include "engine/console/log.h"
#include "engine/math/number_format.h"
#include "engine/objects/time.h"
#include "engine/reflection/json.h"
#include "engine/services/application.h"
#include "engine/services/preferences.h"

namespace engine {
namespace {

constexpr const char* fileKey = "analytics_file";

std::deque<AnalyticsEvent> events;

std::string ValueText(const std::string& value) { return QuoteJson(value); }
std::string ValueText(std::int64_t value) { return std::to_string(value); }
std::string ValueText(double value) { return std::isfinite(value) ? FormatNumber(value) : "null"; }

// A name may come twice, so the parameters are a list.
std::string LineOf(const AnalyticsEvent& event) {
    std::string line = "{\"time\":" + std::to_string(Time::UnixSeconds()) + ",\"event\":" + QuoteJson(event.name);
    line += ",\"parameters\":[";
    for (const auto& [name, value] : event.parameters) {
        if (line.back() != '[') line += ',';
        line += "[" + QuoteJson(name) + "," + std::visit([](const auto& one) { return ValueText(one); }, value) + "]";
    }
    return line + "]}\n";
}

void WriteDown(const AnalyticsEvent& event) {
    std::ofstream file(Application::DataFolder() + "/analytics.jsonl", std::ios::app);
    if (!(file << LineOf(event)).flush()) Log::Warning("The analytics can't be written");
}

} // namespace

bool Analytics::IsWrittenDown() { return Preferences::GetInt(fileKey) == 1; }
void Analytics::SetIsWrittenDown(bool isWritten) { Preferences::SetInt(fileKey, isWritten ? 1 : 0); }

void Analytics::LogEvent(std::string name, std::vector<AnalyticsParameter> parameters) {
    constexpr std::size_t most = 1000;
    if (events.size() == most) events.pop_front();
    events.push_back({std::move(name), std::move(parameters)});
    if (IsWrittenDown()) WriteDown(events.back());
}

std::vector<AnalyticsEvent> Analytics::Take() {
    std::vector<AnalyticsEvent> taken(std::make_move_iterator(events.begin()), std::make_move_iterator(events.end()));
    events.clear();
    return taken;
}

} // namespace engine
