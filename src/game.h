#pragma once

#include "engine/engine.h"

namespace murkwell {

// Starts the engine, makes it know the game's classes and loads the first scene. The program and the tools share it;
// engine::Stop ends it.
void StartGame(const engine::EngineOptions& options);

} // namespace murkwell
