/*
 * Hands each log line on to the engine's log at the level its method stands for.
 */
#include "core/custom_debug.h"

#include "engine/console/log.h"

namespace murkwell {

void CustomDebug::Init() {
    for (const auto level : {engine::LogLevel::ERROR, engine::LogLevel::EXCEPTION}) engine::Log::Trace(level);
}
void CustomDebug::Log(std::string message) { engine::Log::Information(std::move(message)); }
void CustomDebug::LogWarning(std::string message) { engine::Log::Warning(std::move(message)); }
void CustomDebug::LogError(std::string message) { engine::Log::Error(std::move(message)); }
// Editor lines go through Log and LogError, so a change to those two reaches them as well.
void CustomDebug::EditorLog(std::string message) { Log(std::move(message)); }
void CustomDebug::EditorLogError(std::string message) { LogError(std::move(message)); }

} // namespace murkwell
