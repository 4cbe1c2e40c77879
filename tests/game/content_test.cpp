#include "game.h"
#include "support/test_game.h"

// Everything in /content is what its classes expect.
TEST(Content, HasNoFaults) {
    engine::Log::isPrinted = false;
    murkwell::StartGame({.contentFolder = "content", .dataFolder = testing::TempDir(), .isHeadless = true});
    std::vector<std::string> complaints;
    for (const auto& line : engine::Log::Take()) {
        if (line.level != engine::LogLevel::INFORMATION) complaints.push_back(line.text);
    }
    EXPECT_THAT(complaints, testing::IsEmpty());
    engine::Stop();
}
