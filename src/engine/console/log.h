#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

enum class LogLevel { INFORMATION, WARNING, ERROR, ASSERTION, EXCEPTION };

struct LogLine {
    LogLevel level;
    std::string text;

    std::string Marked() const; // the text after "warning: " or "error: "
};

// Where every line goes: the engine's own and the game's. Lines are kept whether or not they are printed, so that
// tests, the driver and the console can read them.
class Log {
public:
    static void Write(LogLevel level, std::string text);
    static void Information(std::string text) { Write(LogLevel::INFORMATION, std::move(text)); }
    static void Warning(std::string text) { Write(LogLevel::WARNING, std::move(text)); }
    static void Error(std::string text) { Write(LogLevel::ERROR, std::move(text)); }
    static void Exception(std::string text) { Write(LogLevel::EXCEPTION, std::move(text)); }
    // Inside a catch block: what was caught, after where it was.
    static void Caught(const std::string& where);

    // The lines since the last call. The oldest of many are dropped.
    static std::vector<LogLine> Take();
    // For readers that keep a place of their own: the lines written since, and the place moves on. 0 is the start.
    static std::vector<LogLine> ReadFrom(std::uint64_t& place);

    static inline bool isPrinted = true;
    static void Trace(LogLevel level); // from now on, printed lines of this level say which calls led to them
};

// Runs a call into code that isn't ours; what it throws is logged, and we go on.
template <class Call>
void Guarded(const char* where, Call call) {
    try {
        call();
    } catch (...) {
        Log::Caught(where);
    }
}

} // namespace engine
