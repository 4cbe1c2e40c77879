#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "driving/driver.h"
#include "engine/services/files.h"
#include "support/logged_errors.h"

// The real game, played by the lines that tools/drive takes:
//     Drive game;
//     game("until 20 GameManager.IsPlaying");
//     game("press W 2");
//     EXPECT_EQ(game("get PlayerController.IsMoving"), "true");
// A line that can't be obeyed fails the test, and so does an error in the log that it did not expect.
class Drive {
public:
    // content is a folder below tests/content, or empty for the game's own. What is saved goes with the test, unless it
    // has a folder of its own.
    explicit Drive(const std::string& content = "", const std::filesystem::path& dataFolder = {});

    std::string operator()(std::string_view line);
    // As soon as a click would reach what the path shows.
    void Click(const std::string& path);
    void Tap(const std::string& path);
    // From the start of the program or any other scene to the title.
    void ReachTitle();
    // From there into the last game, or a new one. Nobody greets there, unless the test wants to hear it.
    void BeginGame(bool byTouch = false);
    bool skipsGreeting = true;
    // Why the line can't be obeyed. Fails the test when it can.
    std::string Refusal(std::string_view line);
    // Ends the game and starts it anew, with what it has saved.
    void Restart();
    // The errors logged since the last call; asking for them is to expect them.
    std::vector<std::string> TakeErrors() { return LoggedErrors::Take(); }

private:
    void WaitToReach(const std::string& path);

    engine::TemporaryFolder folder;
    std::string contentFolder;
    std::filesystem::path dataFolder;
    LoggedErrors errors;
    std::unique_ptr<driving::Driver> driver;
};
