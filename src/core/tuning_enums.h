#pragma once

#include "core/prelude.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

enum class HarvestDifficulty {
    VERY_EASY,
    EASY,
    MEDIUM,
    HARD,
    VERY_HARD,
};
inline EnumTable Describe(HarvestDifficulty) {
    using enum HarvestDifficulty;
    return {"HarvestDifficulty",
            {{"VERY_EASY", VERY_EASY}, {"EASY", EASY}, {"MEDIUM", MEDIUM}, {"HARD", HARD}, {"VERY_HARD", VERY_HARD}}};
}

enum class DepthEnum {
    VERY_SHALLOW,
    SHALLOW,
    MEDIUM,
    DEEP,
    VERY_DEEP,
};
inline EnumTable Describe(DepthEnum) {
    using enum DepthEnum;
    return {"DepthEnum",
            {{"VERY_SHALLOW", VERY_SHALLOW},
             {"SHALLOW", SHALLOW},
             {"MEDIUM", MEDIUM},
             {"DEEP", DEEP},
             {"VERY_DEEP", VERY_DEEP}}};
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
    return {"ResearchBenefitType",
            {{"FISHING_SUSTAIN", FISHING_SUSTAIN},
             {"BARTER", BARTER},
             {"FISHING_SPEED", FISHING_SPEED},
             {"MOVEMENT_SPEED", MOVEMENT_SPEED},
             {"SANITY_RESILIENCE", SANITY_RESILIENCE},
             {"EQUIPMENT_MAINTENANCE", EQUIPMENT_MAINTENANCE},
             {"ABERRATION_CATCH_BONUS", ABERRATION_CATCH_BONUS}}};
}

enum class ResearchBenefitCalculationStrategy {
    CUMULATIVE,
    HIGHEST,
    LOWEST,
};
inline EnumTable Describe(ResearchBenefitCalculationStrategy) {
    using enum ResearchBenefitCalculationStrategy;
    return {"ResearchBenefitCalculationStrategy",
            {{"CUMULATIVE", CUMULATIVE}, {"HIGHEST", HIGHEST}, {"LOWEST", LOWEST}}};
}

} // namespace murkwell
