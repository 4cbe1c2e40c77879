/*
 * Names the kinds of time passage and lists them for reflection; a new value must go into both
 * lists.
 */
#pragma once

#include "core/prelude.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

enum class TimePassageMode {
    NONE,
    SLEEP,
    INSTALL,
    RESEARCH,
    OTHER,
};
inline EnumTable Describe(TimePassageMode) {
    using enum TimePassageMode;
    return EnumTable::Of<NONE, SLEEP, INSTALL, RESEARCH, OTHER>();
}

} // namespace murkwell
