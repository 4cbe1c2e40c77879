/*
 * Sorts the errors out of the engine's log, and fails the test for those still there at the end.
 */
#include "support/logged_errors.h"

#include <gtest/gtest.h>

#include "engine/console/log.h"

LoggedErrors::~LoggedErrors() {
    for (const std::string& error : Take()) ADD_FAILURE() << "unexpected error in the log: " << error;
}

std::vector<std::string> LoggedErrors::Take() {
    std::vector<std::string> errors;
    // Lines below ERROR are dropped.
    for (auto& line : engine::Log::Take()) {
        if (line.level >= engine::LogLevel::ERROR) errors.push_back(std::move(line.text));
    }
    return errors;
}
