#pragma once

#include "core/prelude.h"

namespace murkwell {

// Written for the timers of people who race through the game; nothing here reads them.
struct AutoSplitterData {
    static inline bool isLoading = false;
    static inline int relicsAcquired = 0;
    static inline int relicsRelinquished = 0;
    static inline int isRunning = 0; // 1 in a game, 2 once it is won
};

} // namespace murkwell
