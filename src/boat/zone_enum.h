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
    return {"ZoneEnum",
            {{"NONE", NONE},
             {"THE_MARROWS", THE_MARROWS},
             {"GALE_CLIFFS", GALE_CLIFFS},
             {"STELLAR_BASIN", STELLAR_BASIN},
             {"TWISTED_STRAND", TWISTED_STRAND},
             {"DEVILS_SPINE", DEVILS_SPINE},
             {"OPEN_OCEAN", OPEN_OCEAN},
             {"LORNMERE", LORNMERE},
             {"ALL", ALL}},
            EnumTable::FLAGS};
}

} // namespace murkwell
