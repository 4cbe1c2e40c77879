/*
 * Names what an on-screen control can do and lists the same sixteen values for the engine's
 * reflection.
 */
#pragma once

#include "core/prelude.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

// What an on-screen control does.
enum class InteractionTypeEnum {
    // The values are numbered from 0 in this order, so one inserted in the middle shifts the
    // numbers of those after it.
    NONE,
    FISHING,
    CHANGE_ABILITY,
    ACTIVATE_LIGHT,
    ACTIVATE_HORN,
    ACTIVATE_SPYGLASS,
    ACTIVATE_CRAB_POT,
    ACTIVATE_NET,
    ACTIVATE_BAIT,
    ACTIVATE_HASTE,
    ACTIVATE_ATROPHY,
    ACTIVATE_BANISH,
    ACTIVATE_MANIFEST,
    DOCK,
    MURKWELL, // the salvage crane
    TOUCH,
};
inline EnumTable Describe(InteractionTypeEnum) {
    using enum InteractionTypeEnum;
    // Written by hand, so a new value has to be added here as well as above.
    return EnumTable::Of<NONE, FISHING, CHANGE_ABILITY, ACTIVATE_LIGHT, ACTIVATE_HORN, ACTIVATE_SPYGLASS,
                         ACTIVATE_CRAB_POT, ACTIVATE_NET, ACTIVATE_BAIT, ACTIVATE_HASTE, ACTIVATE_ATROPHY,
                         ACTIVATE_BANISH, ACTIVATE_MANIFEST, DOCK, MURKWELL, TOUCH>();
}

} // namespace murkwell
