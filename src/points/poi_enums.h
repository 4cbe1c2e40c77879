/*
 * Sorts points of interest, fishing results, prompts and quick-harvest grids into scoped enums,
 * and pairs each enum with a Describe overload that hands its enumerators to an EnumTable. The
 * overloads never use their argument: its type alone selects the table. An enumerator that is
 * added, renamed or removed has to be changed in both places.
 */
#pragma once

#include "core/prelude.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

enum class POIType {
    Dock,
    Harvest,
    AutoMove,
    Conversation,
    Explosive,
    Item,
    TeleportAnchor,
    // Names the list of everything, and is also what KindOf gives for a class that it has no test
    // for.
    All,
};
inline EnumTable Describe(POIType) {
    using enum POIType;
    return EnumTable::Of<Dock, Harvest, AutoMove, Conversation, Explosive, Item, TeleportAnchor, All>();
}

// Whether something can be caught at a spot now.
enum class HarvestQueryEnum {
    NONE,
    VALID,
    INVALID_NO_STOCK,
    INVALID_INCORRECT_TIME,
};
inline EnumTable Describe(HarvestQueryEnum) {
    using enum HarvestQueryEnum;
    return EnumTable::Of<NONE, VALID, INVALID_NO_STOCK, INVALID_INCORRECT_TIME>();
}

enum class InteractPointType {
    DOCK,
    FISH,
    MURKWELL,
    CRAB,
    INSPECT,
    ITEM,
    UNAVAILABLE,
    TELEPORT,
};
inline EnumTable Describe(InteractPointType) {
    using enum InteractPointType;
    return EnumTable::Of<DOCK, FISH, MURKWELL, CRAB, INSPECT, ITEM, UNAVAILABLE, TELEPORT>();
}

enum class QuickHarvestGridMode {
    ATROPHY,
    CRAB_BAIT,
};
inline EnumTable Describe(QuickHarvestGridMode) {
    using enum QuickHarvestGridMode;
    return EnumTable::Of<ATROPHY, CRAB_BAIT>();
}

} // namespace murkwell
