#pragma once

#include "core/prelude.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

// Views in which a step may still be shown.
enum class TutorialStepViewEnum {
    NONE = 0,
    DOCKED = 1,
    POPUP = 2,
    INVENTORY = 4,
    DIALOGUE = 8,
    RADIAL = 16,
    ALL = -1,
};
inline EnumTable Describe(TutorialStepViewEnum) {
    using enum TutorialStepViewEnum;
    return EnumTable::Of<NONE, DOCKED, POPUP, INVENTORY, DIALOGUE, RADIAL, ALL>(EnumTable::FLAGS);
}

// The half of the screen that is darkened for fingers.
enum class TutorialPromptBlockArea { NONE, LEFT, RIGHT };
inline EnumTable Describe(TutorialPromptBlockArea) {
    using enum TutorialPromptBlockArea;
    return EnumTable::Of<NONE, LEFT, RIGHT>();
}

} // namespace murkwell
