// What save files hold of a game, under the names and in the order of their format.
#include "engine/reflection/type_builder.h"
#include "fishing/serialized_crab_pot_poi_data.h"
#include "saves/save_data.h"
#include "saves/save_data_template.h"

namespace murkwell {

// The names come from the members themselves, so renaming one in the struct also renames it in the
// file, and saves written before no longer match. DeepCopy works as if through a save, so a member
// left out here would also be missing from a new game's quest entries.
void SerializedQuestEntry::Describe(TypeBuilder<SerializedQuestEntry>& type) {
    type.Saveable();
    type.Fields<&SerializedQuestEntry::id, &SerializedQuestEntry::state, &SerializedQuestEntry::activeStepId,
                &SerializedQuestEntry::completedStepIds, &SerializedQuestEntry::resolutionIndex,
                &SerializedQuestEntry::hasUnseenUpdate>();
}

void SerializedTemporalMarker::Describe(TypeBuilder<SerializedTemporalMarker>& type) {
    type.Saveable();
    type.Fields<&SerializedTemporalMarker::id, &SerializedTemporalMarker::timeAndDay>();
}

void SerializedItemTransaction::Describe(TypeBuilder<SerializedItemTransaction>& type) {
    type.Saveable();
    type.Fields<&SerializedItemTransaction::itemId, &SerializedItemTransaction::sold,
                &SerializedItemTransaction::bought>();
}

void SerializedShopHistory::Describe(TypeBuilder<SerializedShopHistory>& type) {
    type.Saveable();
    type.Fields<&SerializedShopHistory::id, &SerializedShopHistory::visits,
                &SerializedShopHistory::totalTransactionValue, &SerializedShopHistory::visitDays,
                &SerializedShopHistory::transactionDays>();
}

void SerializedMapMarker::Describe(TypeBuilder<SerializedMapMarker>& type) {
    type.Saveable();
    type.Fields<&SerializedMapMarker::id, &SerializedMapMarker::seen>();
}

// stampType is stored as a bare number, so the numbers already in use have to keep their meaning.
void SerializedMapStamp::Describe(TypeBuilder<SerializedMapStamp>& type) {
    type.Saveable();
    type.Fields<&SerializedMapStamp::stampType, &SerializedMapStamp::x, &SerializedMapStamp::z>();
}

// As a member of SaveData, this can name the private lists and the suffix, which are saved along
// with the public members.
void SaveData::Describe(TypeBuilder<SaveData>& type) {
    type.Saveable();
    // This stored name is no C++ identifier, so it cannot be taken from the member and is given by
    // hand. It has to stay as it is, character for character, to match existing saves.
    type.Field<&SaveData::ForbidSave>("ForbidSave").StoredAs("<ForbidSave>k__BackingField");
    // The order is the file's and not the class's: upgradeIdsOwned and itemIdsResearched follow
    // harvestSpotStocks, though the class declares them near its end. Keep it when members move in
    // the header.
    type.Fields<&SaveData::lastSavedTime, &SaveData::version, &SaveData::dockId, &SaveData::dockSlotIndex,
                &SaveData::grids, &SaveData::decimalVariables, &SaveData::intVariables, &SaveData::floatVariables,
                &SaveData::stringVariables, &SaveData::boolVariables, &SaveData::eventHistory, &SaveData::visitedNodes,
                &SaveData::ownedNonSpatialItems, &SaveData::questEntries, &SaveData::temporalMarkers,
                &SaveData::itemTransactions, &SaveData::shopHistories, &SaveData::availableDestinations,
                &SaveData::availableSpeakers, &SaveData::historyOfItemsOwned, &SaveData::harvestSpotStocks,
                &SaveData::upgradeIdsOwned, &SaveData::itemIdsResearched, &SaveData::unlockedAbilities,
                &SaveData::abilityHistory, &SaveData::abilityToggleStates, &SaveData::caughtFishCounts,
                &SaveData::harvestedItemSizeRecords, &SaveData::mapMarkers, &SaveData::serializedCrabPotPOIs,
                &SaveData::mapStamps, &SaveData::harvestPOIMapMarkers, &SaveData::buildingTierConstructionSuffix>();
}

} // namespace murkwell
