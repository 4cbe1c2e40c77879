/*
 * Hands drawing, breaking and logging on to the engine; the header's log calls all end in Write.
 */
#include "debug/internal_debug.h"

#include "engine/console/console.h"
#include "engine/localisation/message.h"
#include "engine/render/debug_lines.h"
#include "engine/services/application.h"

namespace murkwell {

void InternalDebug::Break() { Application::Break(); }
void InternalDebug::ClearDeveloperConsole() { Console::Clear(); }

void InternalDebug::DrawLine(const Vector3& start, const Vector3& end, const Colour& colour, float duration,
                             bool depthTest) {
    DebugLines::Add(start, end, colour, duration, depthTest);
}
void InternalDebug::DrawRay(const Vector3& start, const Vector3& direction, const Colour& colour, float duration,
                            bool depthTest) {
    DrawLine(start, start + direction, colour, duration, depthTest);
}

// The lookup for names answers with nothing, so only the numbered arguments are filled in.
std::string InternalDebug::Filled(const std::string& format, const Arguments& arguments) {
    return FillIn(format, arguments, [](std::string_view) { return std::optional<TextArgument>(); }, {});
}

// With a context the line starts with its name, as in "Boat: no fuel"; null leaves the message as
// it is.
void InternalDebug::Write(LogLevel level, const std::string& message, bool condition, const Component* context) {
    if (condition) engine::Log::Write(level, context ? context->Name() + ": " + message : message);
}

} // namespace murkwell
