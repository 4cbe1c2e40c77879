/*
 * Turns Unix seconds into text in two steps: the system's time zone gives the local calendar time,
 * then the selected locale applies a pattern. The locale is looked up on each call, so a change of
 * language shows at once.
 */
#include "core/time_helper.h"

#include "engine/localisation/localisation.h"

namespace murkwell {
namespace {

std::string Formatted(std::int64_t time, const std::string& pattern) {
    const std::time_t seconds = time;
    std::tm local{};
    // The _r form fills our own buffer instead of one shared by the whole process.
    localtime_r(&seconds, &local);
    return Localisation::SelectedLocale()->FormatTime(local, pattern);
}

} // namespace

std::string TimeHelper::FormattedTimeString(std::int64_t time) { return Formatted(time, "H:mm:ss"); }

std::string TimeHelper::FormattedDateTimeString(std::int64_t time) {
    return Formatted(time, Localisation::SelectedLocale()->dateTimePattern);
}

} // namespace murkwell
