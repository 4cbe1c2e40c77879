#pragma once

#include <string>

namespace engine {

struct EngineOptions {
    std::string title = {}; // of the window
    std::string contentFolder;
    std::string dataFolder; // where saves, preferences and settings go
    bool isHeadless = false;
};

// Starts and stops all services, in an order in which each finds those that it needs. Between the two, run frames.
void Start(const EngineOptions& options);
void Stop();

} // namespace engine
