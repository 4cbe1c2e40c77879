/*
 * Feeds standard input to a Driver line by line and prints an answer to each line it passes on.
 * Options are read first, since the screen's size and the folders are set before the driver
 * exists. A line that fails is answered with its error, and the next one still gets its turn. When
 * the input ends, the driver is destroyed and the log is searched for errors. The run ends with 0
 * when all went well, 1 after failed lines, logged errors or another exception, and 2 for bad
 * options.
 */
#include <algorithm>
#include <charconv>
#include <cstdio>
#include <iostream>
#include <span>
#include <stdexcept>

#include "driving/driver.h"
#include "engine/console/log.h"
#include "engine/render/screen.h"
#include "engine/services/files.h"

namespace {

constexpr const char* usage = R"(drive [--content DIR] [--data DIR] [--seed N] [--size WxH]
Runs the game without a screen and obeys the lines of its standard input, such as "frames 60"; "help" lists them.
  --content DIR  other content than the game's
  --data DIR     where saves and settings lie; without it, in a new folder that goes when the run ends
  --seed N       chance takes the same course in every run with the same number
  --size WxH     how many pixels the screen has, such as 1024x768; 1280x720 without it
)";

struct Options {
    engine::EngineOptions engine{.contentFolder = "content", .dataFolder = {}, .isHeadless = true};
    std::optional<std::uint64_t> seed;
};

// Writes straight into the engine's screen size. With "1024x768" the first read stops at the x,
// and the second begins behind it and has to reach the end of the text. "1024" alone is refused by
// middle != end, which also keeps *middle from reading past the text. A side of 0 is refused too.
void ReadSize(std::string_view text) {
    const char* end = text.data() + text.size();
    const char* middle = std::from_chars(text.data(), end, engine::Screen::width).ptr;
    const bool isWhole =
        middle != end && *middle == 'x' && std::from_chars(middle + 1, end, engine::Screen::height).ptr == end;
    if (!isWhole || std::min(engine::Screen::width, engine::Screen::height) < 1) throw std::invalid_argument(usage);
}

Options ReadOptions(std::span<char*> words) {
    Options options;
    for (std::size_t at = 0; at < words.size(); at += 2) {
        const std::string_view name = words[at];
        // Names and values come in pairs, so a name at the very end has no value.
        if (at + 1 == words.size()) throw std::invalid_argument(usage);
        const std::string_view value = words[at + 1];
        if (name == "--content") {
            options.engine.contentFolder = value;
        } else if (name == "--data") {
            options.engine.dataFolder = value;
        } else if (name == "--seed") {
            const auto end = value.data() + value.size();
            if (std::from_chars(value.data(), end, options.seed.emplace()).ptr != end)
                throw std::invalid_argument(usage);
        } else if (name == "--size") {
            ReadSize(value);
        } else {
            throw std::invalid_argument(usage);
        }
    }
    return options;
}

// False when something went wrong that nobody else has told of.
bool ObeyInput(const Options& options) {
    bool isFine = true;
    driving::Driver driver(options.engine, options.seed);
    for (std::string line; std::getline(std::cin, line);) {
        if (line.empty() || line.starts_with('#')) continue;
        std::string answer;
        try {
            answer = driver.Obey(line);
        } catch (const std::exception& error) {
            answer = std::string("error: ") + error.what();
            isFine = false;
        }
        // std::endl flushes, so a program at the other end of a pipe can read the answer before it
        // sends its next line.
        std::cout << (answer.empty() ? "ok" : answer) << std::endl;
    }
    return isFine;
}

bool HasLoggedErrors() {
    bool hasErrors = false;
    std::uint64_t start = 0;
    for (const auto& line : engine::Log::ReadFrom(start)) {
        if (line.level < engine::LogLevel::ERROR) continue;
        std::cerr << "in the log: " << line.Marked() << "\n";
        hasErrors = true;
    }
    return hasErrors;
}

} // namespace

int main(int count, char** words) {
    try {
        Options options = ReadOptions(std::span(words, static_cast<std::size_t>(count)).subspan(1));
        // Declared out here so that it outlives the driver, which lives and dies inside ObeyInput.
        std::optional<engine::TemporaryFolder> folder;
        if (options.engine.dataFolder.empty()) options.engine.dataFolder = folder.emplace().path;
        engine::Log::isPrinted = false;
        const bool isFine = ObeyInput(options);
        // With !isFine in front, || would skip HasLoggedErrors after a failed line, and the log's
        // errors would not be shown.
        return HasLoggedErrors() || !isFine;
    } catch (const std::invalid_argument& error) {
        std::cerr << error.what();
        return 2;
    } catch (const std::exception& error) {
        std::cerr << "error: " << error.what() << "\n";
        return 1;
    }
}
