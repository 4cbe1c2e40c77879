/*
 * Keeps the last 10000 lines, prints them to the standard error stream if wanted, and hands them
 * to readers. A reader's place is a count of lines written, not an index, so it stays right when
 * old lines are dropped.
 */
#include "engine/console/log.h"

#include <cxxabi.h>
#include <execinfo.h>

#include <algorithm>
#include <array>
#include <cstdio>
#include <deque>
#include <exception>

namespace engine {
namespace {

constexpr std::size_t mostKeptLines = 10000;
std::deque<LogLine> lines;
std::uint64_t writtenCount = 0;
int tracedLevels = 0; // a bit each

constexpr int BitOf(LogLevel level) { return 1 << static_cast<int>(level); }

void Print(const LogLine& line) {
    std::fprintf(stderr, "%s\n", line.Marked().c_str());
    if (!(tracedLevels & BitOf(line.level))) return;
    std::array<void*, 32> calls;
    backtrace_symbols_fd(calls.data(), backtrace(calls.data(), calls.size()), fileno(stderr));
}

} // namespace

std::string LogLine::Marked() const {
    if (level == LogLevel::INFORMATION) return text;
    return (level == LogLevel::WARNING ? "warning: " : "error: ") + text;
}

void Log::Write(LogLevel level, std::string text) {
    if (lines.size() == mostKeptLines) lines.pop_front();
    lines.push_back({level, std::move(text)});
    ++writtenCount;
    if (isPrinted) Print(lines.back());
}

void Log::Trace(LogLevel level) { tracedLevels |= BitOf(level); }

void Log::Caught(const std::string& where) {
    try {
        throw;
    } catch (const std::exception& error) {
        Exception(where + ": " + error.what());
    } catch (const abi::__forced_unwind&) {
        // A cancelled thread is unwound this way, and the program is ended if a catch block keeps
        // it.
        throw;
    } catch (...) {
        Exception(where + ": unknown failure");
    }
}

std::vector<LogLine> Log::Take() {
    static std::uint64_t taken = 0;
    return ReadFrom(taken);
}

std::vector<LogLine> Log::ReadFrom(std::uint64_t& place) {
    // A reader that is far behind gets what is still kept: at place 5 of 12000 written lines it
    // has missed 11995 and gets the last 10000.
    const auto count = std::min<std::uint64_t>(writtenCount - place, lines.size());
    place = writtenCount;
    return {lines.end() - static_cast<std::ptrdiff_t>(count), lines.end()};
}

} // namespace engine
