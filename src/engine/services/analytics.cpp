/*
 * Queues events in memory until Take moves them out.
 */
#include "engine/services/analytics.h"

#include <deque>
#include <iterator>

namespace engine {
namespace {

std::deque<AnalyticsEvent> events;

} // namespace

void Analytics::LogEvent(std::string name, std::vector<AnalyticsParameter> parameters) {
    constexpr std::size_t most = 1000;
    // Event 1001 pushes out the first.
    if (events.size() == most) events.pop_front();
    events.push_back({std::move(name), std::move(parameters)});
}

std::vector<AnalyticsEvent> Analytics::Take() {
    std::vector<AnalyticsEvent> taken(std::make_move_iterator(events.begin()), std::make_move_iterator(events.end()));
    // Moving out leaves emptied events behind in the queue, which have to go too.
    events.clear();
    return taken;
}

} // namespace engine
