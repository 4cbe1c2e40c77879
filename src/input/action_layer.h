/*
 * Names the layers of input actions and lists them for reflection.
 */
#pragma once

#include "core/prelude.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

enum class ActionLayer {
    NONE,
    SYSTEM,
    PERSISTENT,
    BASE,
    DOCKED,
    UI_WINDOW,
    DIALOGUE,
    POPUP_WINDOW,
    PHOTO_MODE,
    // Has to stay last: its value, 9, is the number of layers before it, NONE included.
    COUNT,
};
inline EnumTable Describe(ActionLayer) {
    using enum ActionLayer;
    return EnumTable::Of<NONE, SYSTEM, PERSISTENT, BASE, DOCKED, UI_WINDOW, DIALOGUE, POPUP_WINDOW, PHOTO_MODE,
                         COUNT>();
}

} // namespace murkwell
