#pragma once

#include "engine/reflection/enum_table.h"
#include "engine/render/texture.h"

namespace engine {

struct CanvasDrawList;

enum class CursorLock { FREE, CONFINED, LOCKED };
inline EnumTable Describe(CursorLock) {
    return EnumTable::Of<CursorLock::FREE, CursorLock::CONFINED, CursorLock::LOCKED>();
}

// The mouse's arrow: may it leave the window, and is it shown? A locked one is out of the way; Devices still tells of
// the mouse's movement.
class Cursor {
public:
    static inline CursorLock lock = CursorLock::FREE;
    static inline bool isVisible = true;
    // The mouse turns a view: its movement goes on where the arrow stops, at the window's edge.
    static inline bool turnsView = false;
    // Drawn in front of everything in place of the system's arrow, with its upper left corner where the mouse points.
    static inline Asset<Texture> image;

    // nullptr while no image is to be seen: there is none, or a finger has taken the mouse's place.
    static const CanvasDrawList* DrawList();

    static void Apply();  // the frame's step: to the window, if there is one in front
    static void Forget(); // the engine stops

private:
    static inline bool isOutside = false; // of the window
};

} // namespace engine
