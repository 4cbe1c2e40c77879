/*
 * Defines the scales and kinds that tuning data chooses from, each with a Describe() overload that
 * gives its table to the reflection. The argument of Describe() only selects the overload by type;
 * its value is ignored. Each table is a list written by hand, so a new enumerator has to be added
 * in both places.
 */
#pragma once

#include "core/prelude.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

// The values count up from 0, from easiest to hardest: MEDIUM is 2. One inserted in the middle
// renumbers those after it.
enum class HarvestDifficulty {
    VERY_EASY,
    EASY,
    MEDIUM,
    HARD,
    VERY_HARD,
};
inline EnumTable Describe(HarvestDifficulty) {
    using enum HarvestDifficulty;
    return EnumTable::Of<VERY_EASY, EASY, MEDIUM, HARD, VERY_HARD>();
}

// Ordered from shallowest to deepest, so comparing two values compares depths.
enum class DepthEnum {
    VERY_SHALLOW,
    SHALLOW,
    MEDIUM,
    DEEP,
    VERY_DEEP,
};
inline EnumTable Describe(DepthEnum) {
    using enum DepthEnum;
    return EnumTable::Of<VERY_SHALLOW, SHALLOW, MEDIUM, DEEP, VERY_DEEP>();
}

enum class ResearchBenefitType {
    FISHING_SUSTAIN,
    BARTER,
    FISHING_SPEED,
    MOVEMENT_SPEED,
    SANITY_RESILIENCE,
    EQUIPMENT_MAINTENANCE,
    ABERRATION_CATCH_BONUS,
};
inline EnumTable Describe(ResearchBenefitType) {
    using enum ResearchBenefitType;
    return EnumTable::Of<FISHING_SUSTAIN, BARTER, FISHING_SPEED, MOVEMENT_SPEED, SANITY_RESILIENCE,
                         EQUIPMENT_MAINTENANCE, ABERRATION_CATCH_BONUS>();
}

enum class ResearchBenefitCalculationStrategy {
    CUMULATIVE,
    HIGHEST,
    LOWEST,
};
inline EnumTable Describe(ResearchBenefitCalculationStrategy) {
    using enum ResearchBenefitCalculationStrategy;
    return EnumTable::Of<CUMULATIVE, HIGHEST, LOWEST>();
}

} // namespace murkwell
