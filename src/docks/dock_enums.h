/*
 * Names the building tiers and the kinds of dock progress, each with a table of its values for
 * reflection.
 */
#pragma once

#include "core/prelude.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

enum class BuildingTierId {
    NONE,
    BASE,
    FACTORY_TIER_1,
    FACTORY_TIER_2,
    FACTORY_TIER_3,
    FACTORY_TIER_4,
    FOUNDRY_TIER_1,
    FOUNDRY_TIER_2,
    FLEET_SERVICES_TIER_1,
    DEFENSES_TIER_1,
    SCIENCE_LAB_TIER_1,
    RND_TIER_1,
    RND_TIER_2,
};
// The unnamed parameter only selects the overload by its type. A new tier belongs both in the enum
// and in this list, as the table is not derived from the enum.
inline EnumTable Describe(BuildingTierId) {
    using enum BuildingTierId;
    return EnumTable::Of<NONE, BASE, FACTORY_TIER_1, FACTORY_TIER_2, FACTORY_TIER_3, FACTORY_TIER_4, FOUNDRY_TIER_1,
                         FOUNDRY_TIER_2, FLEET_SERVICES_TIER_1, DEFENSES_TIER_1, SCIENCE_LAB_TIER_1, RND_TIER_1,
                         RND_TIER_2>();
}

enum class DockProgressType {
    NONE,
    GM_REPAYMENTS,
};
inline EnumTable Describe(DockProgressType) {
    using enum DockProgressType;
    return EnumTable::Of<NONE, GM_REPAYMENTS>();
}

} // namespace murkwell
