/*
 * Picks the item-counting conditions out of a quest grid's completion rules and registers the
 * fields of the config.
 */
#include "story/quest_grid_config.h"

#include "engine/reflection/type_builder.h"
#include "items/serializable_grid.h"

namespace murkwell {

// The conditions are shared with the config rather than rebuilt, so a change made through this
// list would reach the config too.
std::vector<Shared<ItemCountCondition>> QuestGridConfig::ItemCosts() const {
    std::vector<Shared<ItemCountCondition>> costs;
    for (const auto& condition : completeConditions) {
        // A condition of another kind gives null and is skipped: of a count, another kind and a
        // count, the first and third remain, in that order.
        if (auto cost = condition.As<ItemCountCondition>()) costs.push_back(std::move(cost));
    }
    return costs;
}

void QuestGridConfig::Describe(TypeBuilder<QuestGridConfig>& type) {
    type.Base<DataAsset>();
    type.Fields<&QuestGridConfig::questGridExitMode, &QuestGridConfig::titleString,
                &QuestGridConfig::helpStringOverride, &QuestGridConfig::exitPromptOverride,
                &QuestGridConfig::backgroundImage, &QuestGridConfig::gridHeightOverride,
                &QuestGridConfig::overrideGridCellColor, &QuestGridConfig::gridCellColor,
                &QuestGridConfig::allowStorageAccess, &QuestGridConfig::isSaved, &QuestGridConfig::createItemsIfEmpty,
                &QuestGridConfig::gridKey, &QuestGridConfig::allowManualExit,
                &QuestGridConfig::allowEquipmentInstallation, &QuestGridConfig::createWithDurabilityValue,
                &QuestGridConfig::startingDurabilityProportion, &QuestGridConfig::gridConfiguration,
                &QuestGridConfig::presetGrid, &QuestGridConfig::presetGridMode, &QuestGridConfig::completeConditions>();
}

} // namespace murkwell
