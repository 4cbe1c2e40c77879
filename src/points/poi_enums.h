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
    All,
};
inline EnumTable Describe(POIType) {
    using enum POIType;
    return {"POIType",
            {{"Dock", Dock},
             {"Harvest", Harvest},
             {"AutoMove", AutoMove},
             {"Conversation", Conversation},
             {"Explosive", Explosive},
             {"Item", Item},
             {"TeleportAnchor", TeleportAnchor},
             {"All", All}}};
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
    return {"HarvestQueryEnum",
            {{"NONE", NONE},
             {"VALID", VALID},
             {"INVALID_NO_STOCK", INVALID_NO_STOCK},
             {"INVALID_INCORRECT_TIME", INVALID_INCORRECT_TIME}}};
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
    return {"InteractPointType",
            {{"DOCK", DOCK},
             {"FISH", FISH},
             {"MURKWELL", MURKWELL},
             {"CRAB", CRAB},
             {"INSPECT", INSPECT},
             {"ITEM", ITEM},
             {"UNAVAILABLE", UNAVAILABLE},
             {"TELEPORT", TELEPORT}}};
}

enum class QuickHarvestGridMode {
    ATROPHY,
    CRAB_BAIT,
};
inline EnumTable Describe(QuickHarvestGridMode) {
    using enum QuickHarvestGridMode;
    return {"QuickHarvestGridMode", {{"ATROPHY", ATROPHY}, {"CRAB_BAIT", CRAB_BAIT}}};
}

} // namespace murkwell
