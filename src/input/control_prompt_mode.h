#pragma once

#include "core/prelude.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

// Where a prompt stands. A screen that places one itself (CUSTOM) also writes its text.
enum class ControlPromptMode {
    NONE,
    BOTTOM_RIGHT,
    TOOLTIP,
    CUSTOM,
};
inline EnumTable Describe(ControlPromptMode) {
    using enum ControlPromptMode;
    return EnumTable::Of<NONE, BOTTOM_RIGHT, TOOLTIP, CUSTOM>();
}

} // namespace murkwell
