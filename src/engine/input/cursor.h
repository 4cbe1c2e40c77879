#pragma once

#include "engine/reflection/enum_table.h"

namespace engine {

enum class CursorLock { FREE, CONFINED, LOCKED };
inline EnumTable Describe(CursorLock) {
    return {"CursorLock",
            {{"FREE", CursorLock::FREE}, {"CONFINED", CursorLock::CONFINED}, {"LOCKED", CursorLock::LOCKED}}};
}

// The mouse's arrow: may it leave the window, and is it shown? A locked one is out of the way; Devices still tells of
// the mouse's movement.
class Cursor {
public:
    static inline CursorLock lock = CursorLock::FREE;
    static inline bool isVisible = true;

    static void Apply(); // the frame's step: to the window, if there is one in front
};

} // namespace engine
