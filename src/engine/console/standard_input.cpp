/*
 * Runs the commands that arrive on standard input without waiting for them. Each call reads at
 * most 4096 bytes and runs the whole lines; the rest stays in unfinished until its line break
 * comes.
 */
#include <poll.h>
#include <unistd.h>

#include <array>
#include <cstdio>

#include "engine/console/console.h"

namespace engine {
namespace {

std::string unfinished;
bool hasEnded = false;

bool IsReady() {
    // A program in the background would be stopped for reading from its terminal.
    if (isatty(STDIN_FILENO) && tcgetpgrp(STDIN_FILENO) != getpgrp()) return false;
    pollfd input{STDIN_FILENO, POLLIN, 0};
    // The timeout of 0 answers at once. A closed pipe counts as ready too, so that read can report
    // the end.
    return poll(&input, 1, 0) > 0;
}

void ReadWhatIsThere() {
    std::array<char, 4096> bytes;
    const ssize_t count = read(STDIN_FILENO, bytes.data(), bytes.size());
    // 0 is the end and -1 a failure; nothing is read after either.
    hasEnded = count <= 0;
    if (count > 0) unfinished.append(bytes.data(), static_cast<std::size_t>(count));
}

} // namespace

void Console::RunStandardInput() {
    if (hasEnded || !IsReady()) return;
    ReadWhatIsThere();
    for (auto end = unfinished.find('\n'); end != std::string::npos; end = unfinished.find('\n')) {
        const std::string line = unfinished.substr(0, end);
        unfinished.erase(0, end + 1);
        std::fputs(Run(line).c_str(), stdout);
        std::fflush(stdout);
    }
}

} // namespace engine
