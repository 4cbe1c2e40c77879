#pragma once

#include "core/prelude.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

// What a tooltip is for, which decides how much it tells.
enum class TooltipMode {
    NONE,
    HOVER,
    HOLD,
    RESEARCH_PREVIEW,
    MYSTERY,
    HINT,
    RECIPE,
};
inline EnumTable Describe(TooltipMode) {
    using enum TooltipMode;
    return EnumTable::Of<NONE, HOVER, HOLD, RESEARCH_PREVIEW, MYSTERY, HINT, RECIPE>();
}

} // namespace murkwell
