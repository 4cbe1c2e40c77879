#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <string>
#include <vector>

#include "engine/console/log.h"
#include "engine/engine.h"
#include "engine/objects/scene.h"
#include "engine/objects/time.h"
#include "engine/services/files.h"
#include "support/logged_errors.h"

// A running engine on a clock that the test steps. Errors in the log that the test did not expect fail it.
class TestEngine {
public:
    // content is a folder below tests/content, or empty for none.
    explicit TestEngine(const std::string& content = "");
    ~TestEngine();

    void RunFrames(int count);
    void RunSeconds(double seconds);
    // The errors logged since the last call; asking for them is to expect them.
    std::vector<std::string> TakeErrors() { return LoggedErrors::Take(); }

private:
    engine::TemporaryFolder folder;
    LoggedErrors errors;

public:
    const std::filesystem::path dataFolder = folder.path;
};
