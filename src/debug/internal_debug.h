/*
 * Offers one set of log calls that differ in level, context and format, and brings them all to
 * Write, which alone looks at the condition. The message is therefore built even when the
 * condition is false, and the Format calls fill in their arguments first, which counts in code
 * that runs every frame. The assertions take anything and have empty bodies.
 */
#pragma once

#include <exception>
#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/console/log.h"
#include "engine/localisation/localised_string.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace murkwell {

// For whoever looks for a fault: lines in the log when a condition holds, and lines in the picture. With a component,
// the log says on which object it lies. Formats have {0}, {1} and so on.
class InternalDebug {
public:
    using Arguments = std::vector<TextArgument>;

    // This game carries on whatever is asserted.
    template <class... Anything>
    static void Assert(const Anything&...) {}
    // The arguments are still evaluated by the caller, so whatever they do besides giving a value
    // happens all the same.
    template <class... Anything>
    static void AssertFormat(const Anything&...) {}
    template <class... Anything>
    static void LogAssertion(const Anything&...) {}
    template <class... Anything>
    static void LogAssertionFormat(const Anything&...) {}

    static void Break();
    static void ClearDeveloperConsole();

    static void DrawLine(const Vector3& start, const Vector3& end, const Colour& colour = {}, float duration = 0,
                         bool depthTest = true);
    // The direction carries the length too: from (1, 0, 0) with (0, 5, 0) the line ends at (1, 5,
    // 0).
    static void DrawRay(const Vector3& start, const Vector3& direction, const Colour& colour = {}, float duration = 0,
                        bool depthTest = true);

    // INFORMATION is known here although the using enum stands at the end of the class, because
    // member bodies see the whole class.
    static void Log(const std::string& message, bool condition) { Write(INFORMATION, message, condition); }
    static void Log(const std::string& message, const Component& context, bool condition) {
        Write(INFORMATION, message, condition, &context);
    }
    static void LogWarning(const std::string& message, bool condition) { Write(WARNING, message, condition); }
    static void LogWarning(const std::string& message, const Component& context, bool condition) {
        Write(WARNING, message, condition, &context);
    }
    static void LogError(const std::string& message, bool condition) { Write(ERROR, message, condition); }
    static void LogError(const std::string& message, const Component& context, bool condition) {
        Write(ERROR, message, condition, &context);
    }
    // Only the text of what() reaches the log, not the type of the exception.
    static void LogException(const std::exception& exception, bool condition) {
        Write(EXCEPTION, exception.what(), condition);
    }
    static void LogException(const std::exception& exception, const Component& context, bool condition) {
        Write(EXCEPTION, exception.what(), condition, &context);
    }

    // "{0} of {1}" with 3 and 8 gives "3 of 8". Here the condition may be left out, while the
    // plain calls insist on one.
    static void LogFormat(const std::string& format, const Arguments& arguments, bool condition = true) {
        Write(INFORMATION, Filled(format, arguments), condition);
    }
    // The context comes first here, but second in the plain calls.
    static void LogFormat(const Component& context, const std::string& format, const Arguments& arguments,
                          bool condition = true) {
        Write(INFORMATION, Filled(format, arguments), condition, &context);
    }
    static void LogWarningFormat(const std::string& format, const Arguments& arguments, bool condition = true) {
        Write(WARNING, Filled(format, arguments), condition);
    }
    static void LogWarningFormat(const Component& context, const std::string& format, const Arguments& arguments,
                                 bool condition = true) {
        Write(WARNING, Filled(format, arguments), condition, &context);
    }
    static void LogErrorFormat(const std::string& format, const Arguments& arguments, bool condition = true) {
        Write(ERROR, Filled(format, arguments), condition);
    }
    static void LogErrorFormat(const Component& context, const std::string& format, const Arguments& arguments,
                               bool condition = true) {
        Write(ERROR, Filled(format, arguments), condition, &context);
    }

private:
    using enum LogLevel;
    static std::string Filled(const std::string& format, const Arguments& arguments);
    // The context is a pointer so that calls without an object can leave it null.
    static void Write(LogLevel level, const std::string& message, bool condition, const Component* context = nullptr);
};

} // namespace murkwell
