#include "story/quest_grid_config.h"

#include <algorithm>

#include "engine/reflection/type_builder.h"
#include "items/serializable_grid.h"

namespace murkwell {

std::vector<Shared<ItemCountCondition>> QuestGridConfig::ItemCosts() const {
    std::vector<Shared<ItemCountCondition>> costs;
    for (const auto& condition : completeConditions) {
        if (auto cost = condition.As<ItemCountCondition>()) costs.push_back(std::move(cost));
    }
    return costs;
}

bool QuestGridConfig::FindPlaceFor(const SpatialItemData& kind, SerializableGrid& grid, IntVector3& position) const {
    if (!gridConfiguration->canAddItemsInQuestMode) return false;
    const auto isItsOutline = [&](const auto& outline) {
        return outline->id == kind.id && grid.TestPos(kind, outline->x, outline->y, outline->z, position);
    };
    const bool hasOutlines = presetGrid && presetGridMode == PresetGridMode::SILHOUETTE;
    if (hasOutlines && std::ranges::any_of(presetGrid->spatialItems, isItsOutline)) return true;
    const auto isMissing = [&](const auto& condition) { return condition->Counts(kind) && !condition->Evaluate(grid); };
    const bool isWanted = completeConditions.empty() || std::ranges::any_of(completeConditions, isMissing);
    return isWanted && grid.FindPositionForObject(&kind, position);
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
