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
    COUNT,
};
inline EnumTable Describe(ActionLayer) {
    using enum ActionLayer;
    return {"ActionLayer",
            {{"NONE", NONE},
             {"SYSTEM", SYSTEM},
             {"PERSISTENT", PERSISTENT},
             {"BASE", BASE},
             {"DOCKED", DOCKED},
             {"UI_WINDOW", UI_WINDOW},
             {"DIALOGUE", DIALOGUE},
             {"POPUP_WINDOW", POPUP_WINDOW},
             {"PHOTO_MODE", PHOTO_MODE},
             {"COUNT", COUNT}}};
}

} // namespace murkwell
