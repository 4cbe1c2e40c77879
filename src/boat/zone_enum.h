/*
 * Names the regions as bit flags, so one value can hold several: GALE_CLIFFS with TWISTED_STRAND
 * is 2 + 8 = 10. ALL is -1, which has every bit set.
 */
#pragma once

#include "core/prelude.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

enum class ZoneEnum {
    NONE = 0,
    THE_MARROWS = 1,
    GALE_CLIFFS = 2,
    STELLAR_BASIN = 4,
    TWISTED_STRAND = 8,
    DEVILS_SPINE = 16,
    OPEN_OCEAN = 32,
    LORNMERE = 64,
    ALL = -1,
};
inline EnumTable Describe(ZoneEnum) {
    using enum ZoneEnum;
    return EnumTable::Of<NONE, THE_MARROWS, GALE_CLIFFS, STELLAR_BASIN, TWISTED_STRAND, DEVILS_SPINE, OPEN_OCEAN,
                         LORNMERE, ALL>(EnumTable::FLAGS);
}

} // namespace murkwell
