/*
 * Lets a Wanderer play until an exception stops it or its time is over. The seed goes to the
 * wanderer and is printed in either case, so that the run can be repeated. When play throws,
 * Report saves the log, the last inputs and a picture, and the run ends with 1. Bad options and
 * failures outside of play end it with 2, a run without faults with 0.
 */
#include <charconv>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <span>
#include <stdexcept>

#include "engine/console/log.h"
#include "engine/services/files.h"
#include "wandering/wanderer.h"

namespace {

constexpr const char* usage = R"(wander [--days N | --nights N] [--seed N]
Plays the game by chance, without a screen, until it finds a fault or the days of the game are over.
  --days N    1 without it
  --nights N  each in another region, and nothing that came may stay
  --seed N    the same game again; without it, another one each time
)";

struct Options {
    double days = 1;
    int nights = 0;
    // Between 0 and 999999 when none is given, which is short to type again; a given one may use
    // all 64 bits.
    std::uint64_t seed = std::random_device()() % 1'000'000;
};

template <class Number>
void Read(std::string_view word, Number& number) {
    const auto end = word.data() + word.size();
    const auto read = std::from_chars(word.data(), end, number);
    // Both tests are needed: the pointer finds the "x" in "3x", while the error code finds a
    // number too large for its type, whose digits are all read.
    if (read.ec != std::errc() || read.ptr != end) throw std::invalid_argument(usage);
}

Options ReadOptions(std::span<char*> words) {
    Options options;
    for (std::size_t at = 0; at < words.size(); at += 2) {
        const std::string_view name = words[at];
        if (at + 1 == words.size()) throw std::invalid_argument(usage);
        if (name == "--days") {
            Read(words[at + 1], options.days);
        } else if (name == "--nights") {
            Read(words[at + 1], options.nights);
        } else if (name == "--seed") {
            Read(words[at + 1], options.seed);
        } else {
            throw std::invalid_argument(usage);
        }
    }
    return options;
}

// Where everything else that helps to find the cause is kept.
std::filesystem::path ReportFile(std::uint64_t seed, const char* ending) {
    // Seed 42 and ".txt" give "wander-42.txt"; another report with the same seed writes over it.
    return std::filesystem::temp_directory_path() / ("wander-" + std::to_string(seed) + ending);
}

void Report(const std::string& fault, wandering::Wanderer& wanderer, std::uint64_t seed) {
    std::vector<std::string> log;
    std::uint64_t start = 0;
    for (const auto& line : engine::Log::ReadFrom(start)) log.push_back(line.Marked());
    const auto& inputs = wanderer.LastInputs();
    std::ofstream all(ReportFile(seed, ".txt"));
    const auto tell = [&](const char* title, const auto& lines, std::size_t count) {
        std::cout << title << "\n";
        all << title << "\n";
        for (std::size_t at = 0; at < lines.size(); ++at) {
            all << "    " << lines[at] << "\n";
            // Of 100 lines with a count of 15, those from 85 to 99 go to the console too; of 10
            // lines, all do.
            if (at + count >= lines.size()) std::cout << "    " << lines[at] << "\n";
        }
    };
    tell("The log ends:", log, 15);
    tell("The last inputs:", inputs, 30);
    wanderer.Shoot(ReportFile(seed, ".png"));
    std::cout << "With seed " << seed << ", " << fault << "\n"
              << wanderer.Summary() << "\nMore of both, and a picture, are in " << ReportFile(seed, ".*").string()
              << std::endl;
}

} // namespace

int main(int count, char** words) {
    try {
        const Options options = ReadOptions(std::span(words, static_cast<std::size_t>(count)).subspan(1));
        // Stands before the wanderer so that it is destroyed after it, and the folder is there as
        // long as the game runs.
        const engine::TemporaryFolder folder;
        engine::Log::isPrinted = false;
        wandering::Wanderer wanderer({.contentFolder = "content", .dataFolder = folder.path, .isHeadless = true},
                                     options.seed);
        try {
            // Nights win when both are given, and the days are then ignored.
            options.nights > 0 ? wanderer.SpendNights(options.nights) : wanderer.Play(options.days);
        } catch (const std::exception& fault) {
            // Report needs the wanderer alive, hence the inner try. An exception out of Report
            // itself goes to the outer handler and ends the run with 2.
            Report(fault.what(), wanderer, options.seed);
            return 1;
        }
        std::cout << "With seed " << options.seed << " all is well: " << wanderer.Summary() << "\n";
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 2;
    }
}
