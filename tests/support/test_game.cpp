/*
 * Runs a headless engine for as long as a TestEngine lives, and steps it by sixtieths of a second.
 */
#include "support/test_game.h"

#include <cmath>

#include "engine/objects/frame.h"

TestEngine::TestEngine(const std::string& content) {
    engine::Log::isPrinted = false;
    engine::Start({.contentFolder = content.empty() ? "" : "tests/content/" + content,
                   .dataFolder = dataFolder,
                   .isHeadless = true});
}

TestEngine::~TestEngine() { engine::Stop(); }

void TestEngine::RunFrames(int count) {
    for (int frame = 0; frame < count; ++frame) engine::Frame::Run(1 / 60.0);
}

// Rounds to the nearest whole frame: 0.2 seconds are 12 frames, and less than half a frame runs
// none.
void TestEngine::RunSeconds(double seconds) { RunFrames(static_cast<int>(std::lround(seconds * 60))); }
