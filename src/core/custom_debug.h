#pragma once

#include <string>

#include "core/prelude.h"

namespace murkwell {

// Where the game writes its log lines. A line begins with the class in brackets and goes on with what it does:
// "[ItemManager] CreateFishItem(cod)". Editor lines trace what the game does. The build that players get writes them
// too.
class CustomDebug {
public:
    static void Init(); // the game's first step
    static void Log(std::string message);
    static void LogWarning(std::string message);
    static void LogError(std::string message);
    static void EditorLog(std::string message);
    static void EditorLogError(std::string message);
};

inline std::string Written(bool isTrue) { return isTrue ? "True" : "False"; } // as in log lines

} // namespace murkwell
