#include "support/test_game.h"

#include <unistd.h>

#include <cmath>

#include "engine/objects/frame.h"

namespace {

std::filesystem::path NewFolder() {
    static int count = 0;
    const auto folder = std::filesystem::temp_directory_path() /
                        ("murkwell-test-" + std::to_string(getpid()) + "-" + std::to_string(++count));
    std::filesystem::create_directories(folder);
    return folder;
}

} // namespace

TestEngine::TestEngine(const std::string& content) : dataFolder(NewFolder()) {
    engine::Log::isPrinted = false;
    engine::Start({.contentFolder = content.empty() ? "" : "tests/content/" + content,
                   .dataFolder = dataFolder,
                   .isHeadless = true});
}

TestEngine::~TestEngine() {
    engine::Stop();
    for (const std::string& error : TakeErrors()) ADD_FAILURE() << "unexpected error in the log: " << error;
    std::filesystem::remove_all(dataFolder);
}

void TestEngine::RunFrames(int count) {
    for (int frame = 0; frame < count; ++frame) engine::Frame::Run(1 / 60.0);
}

void TestEngine::RunSeconds(double seconds) { RunFrames(static_cast<int>(std::lround(seconds * 60))); }

std::vector<std::string> TestEngine::TakeErrors() {
    Collect();
    return std::exchange(errors, {});
}

void TestEngine::Collect() {
    for (auto& line : engine::Log::Take()) {
        if (line.level >= engine::LogLevel::ERROR) errors.push_back(std::move(line.text));
    }
}
