#include "engine/console/log.h"

#include <cstdio>
#include <deque>
#include <iterator>

namespace engine {
namespace {

constexpr std::size_t mostKeptLines = 10000;
std::deque<LogLine> lines;

const char* Mark(LogLevel level) {
    switch (level) {
        case LogLevel::INFORMATION:
            return "";
        case LogLevel::WARNING:
            return "warning: ";
        default:
            return "error: ";
    }
}

} // namespace

void Log::Write(LogLevel level, std::string text) {
    if (isPrinted) std::fprintf(stderr, "%s%s\n", Mark(level), text.c_str());
    if (lines.size() == mostKeptLines) lines.pop_front();
    lines.push_back({level, std::move(text)});
}

std::vector<LogLine> Log::Take() {
    std::vector<LogLine> taken(std::make_move_iterator(lines.begin()), std::make_move_iterator(lines.end()));
    lines.clear();
    return taken;
}

} // namespace engine
