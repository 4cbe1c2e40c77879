/*
 * Plays the story from the command line and leaves a log and a last picture in a folder. main
 * checks the words and prepares the folder; Play runs the story step by step and turns an
 * exception into the exit code 1.
 */
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>

#include "engine/math/random.h"
#include "playthrough/story.h"

namespace {

constexpr const char* usage = R"(playthrough [FOLDER [SEED]]
Plays the whole story without a screen, some minutes for some weeks of the game, and keeps a diary of what it took:
days, money, gear. For whoever changes prices, quests, talks or creatures.
  FOLDER  keeps the saves, the log, all that people said and a picture of where it came to an end; a game that lies
          there goes on
  SEED    a number: chance takes another course with each
)";

int Play(const std::filesystem::path& folder, const char* seed) {
    Story story(folder);
    // Seeded after the story is built but before it begins. Text that isn't a number counts as 0.
    if (seed) engine::Random::Seed(std::strtoul(seed, nullptr, 10));
    int result = 0;
    try {
        story.Begin();
        while (story.GoOn()) continue;
        std::cout << "the end" << std::endl;
    } catch (const std::exception& fault) {
        std::cout << fault.what() << std::endl;
        result = 1;
    }
    // The game is over by now, and a failed check here must not throw: it would leave Play outside
    // the try block, without the log.
    GTEST_FLAG_SET(throw_on_failure, false);
    story("shot " + (folder / "end.png").string());
    std::ofstream(folder / "log.txt") << story("log");
    std::cout << "More is in " << folder.string() << std::endl;
    return result;
}

} // namespace

int main(int count, char** words) {
    testing::InitGoogleTest(&count, words);
    GTEST_FLAG_SET(throw_on_failure, true); // whatever a line of the driver can't do ends the game
    // The count includes the program's name, so two words at most are allowed. It is tested before
    // words[1] is read.
    const bool isUnderstood = count < 4 && (count < 2 || *words[1] != '-');
    if (!isUnderstood) {
        std::cerr << usage;
        return 2;
    }
    // The process number keeps runs without a folder apart from each other.
    const std::filesystem::path folder =
        count > 1 ? words[1] : std::filesystem::temp_directory_path() / ("playthrough-" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    return Play(folder, count > 2 ? words[2] : nullptr);
}
