/*
 * Holds the state from which SaveManager::CreateSaveData builds a new game, as an asset filled
 * with data rather than code.
 */
#pragma once

#include "engine/assets/asset.h"
#include "saves/save_data.h"

namespace murkwell {

// How a new game begins.
class SaveDataTemplate final : public DataAsset {
public:
    // Also the measure for saves on disk: SaveManager::Activate reports VERSION_MISMATCH when a
    // loaded game has any other number, higher or lower.
    int version = 0;
    std::string dockId;
    int dockSlotIndex = 0;
    Dictionary<std::string, Decimal> decimalVariables;
    Dictionary<std::string, int> intVariables;
    Dictionary<std::string, float> floatVariables;
    Dictionary<std::string, std::string> stringVariables;
    Dictionary<std::string, bool> boolVariables;
    Dictionary<GridKey, Shared<SerializableGrid>> grids;
    std::vector<Shared<NonSpatialItemInstance>> ownedNonSpatialItems;
    Set<std::string> availableDestinations;
    Set<std::string> availableSpeakers;
    std::vector<std::string> unlockedAbilities;
    Dictionary<std::string, Shared<SerializedQuestEntry>> questEntries;
    std::vector<Shared<SerializedCrabPotPOIData>> serializedCrabPotPOIs;

    static void Describe(TypeBuilder<SaveDataTemplate>& type);
};

} // namespace murkwell
