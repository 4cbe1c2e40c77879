#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/localisation/localised_string.h"
#include "engine/objects/shared.h"
#include "engine/render/texture.h"
#include "hold/grid_enums.h"
#include "items/grid_key.h"
#include "story/completed_grid_condition.h"
#include "story/story_enums.h"
#include "ui/ui_enums.h"

namespace murkwell {

class GridConfiguration;

// A grid into which the player lays what somebody asks for, or in which something waits.
class QuestGridConfig final : public DataAsset {
public:
    QuestGridExitMode questGridExitMode = QuestGridExitMode::REVISITABLE;
    LocalisedString titleString;
    LocalisedString helpStringOverride;
    LocalisedString exitPromptOverride;
    Asset<Sprite> backgroundImage;
    float gridHeightOverride = 0;
    bool overrideGridCellColor = false;
    MurkwellColorTypeEnum gridCellColor = MurkwellColorTypeEnum::NEUTRAL;
    bool allowStorageAccess = false;
    bool isSaved = false; // or else made anew at each showing
    bool createItemsIfEmpty = false;
    GridKey gridKey = GridKey::NONE;
    bool allowManualExit = false;
    bool allowEquipmentInstallation = false;
    bool createWithDurabilityValue = false;
    float startingDurabilityProportion = 1;
    Asset<GridConfiguration> gridConfiguration;
    Shared<SerializableGrid> presetGrid;
    PresetGridMode presetGridMode = PresetGridMode::NONE;
    std::vector<Shared<CompletedGridCondition>> completeConditions; // all must hold

    // The conditions that count items, in order: what somebody has to pay.
    std::vector<Shared<ItemCountCondition>> ItemCosts() const;

    static void Describe(TypeBuilder<QuestGridConfig>& type);
};

} // namespace murkwell
