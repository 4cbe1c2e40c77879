/*
 * Puts an achievement's conditions together into one answer, and prints them for the log.
 */
#include "platform/achievement_data.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

std::string AchievementCondition::Print() const {
    // For a polymorphic object typeid gives the actual class, so the subclass is named. If Types
    // doesn't know it, the name stays empty.
    const TypeInfo* type = Types::Find(typeid(*this));
    return std::string(type ? type->name : "") + ": " + Written(Evaluate()) + " [" + Progress() + "]";
}

void AchievementCondition::Describe(TypeBuilder<AchievementCondition>& /*type*/) {}

bool AchievementData::Evaluate() const {
    // all_of is true for an empty list, so without the first test an achievement awarded by hand
    // would be earned at its first evaluation.
    return !evaluationConditions.empty() &&
           std::ranges::all_of(evaluationConditions, [](const auto& condition) { return condition->Evaluate(); });
}

void AchievementData::Print() const {
    std::string line = NameOf(id) + ": ";
    if (evaluationConditions.empty()) line += "This achievement is triggered manually.";
    for (const auto& condition : evaluationConditions) line += condition->Print() + " ";
    CustomDebug::Log(line);
}

void AchievementData::Describe(TypeBuilder<AchievementData>& type) {
    type.Base<DataAsset>();
    type.Fields<&AchievementData::id, &AchievementData::steamId, &AchievementData::playStationId,
                &AchievementData::xboxId, &AchievementData::eosId, &AchievementData::androidId, &AchievementData::iOSId,
                &AchievementData::dlc, &AchievementData::hidden, &AchievementData::evaluationConditions>();
}

} // namespace murkwell
