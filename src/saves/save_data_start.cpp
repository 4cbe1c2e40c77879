// How a save record begins, and what each game does to it before it starts.
#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "engine/reflection/copying.h"
#include "engine/reflection/type_builder.h"
#include "fishing/serialized_crab_pot_poi_data.h"
#include "items/item_manager.h"
#include "saves/save_data_template.h"
#include "upgrades/upgrade_manager.h"

namespace murkwell {
namespace {

// This id finds the crane's data and its mark in historyOfItemsOwned. Cranes inside a grid are
// found by type and subtype instead.
constexpr const char* craneId = "murkwell1";

// Copies are made as if each record had been saved and read back.
template <class Record>
std::vector<Shared<Record>> Copied(const std::vector<Shared<Record>>& records) {
    // Each record is dereferenced, so the list must hold no empty pointers. The order is kept.
    std::vector<Shared<Record>> copies;
    for (const auto& record : records) copies.push_back(DeepCopy(*record));
    return copies;
}

template <class Key, class Record>
Dictionary<Key, Shared<Record>> Copied(const Dictionary<Key, Shared<Record>>& records) {
    Dictionary<Key, Shared<Record>> copies;
    for (const auto& [key, record] : records) copies[key] = DeepCopy(*record);
    return copies;
}

// Read from the enum's table, so Init tries a new GridKey without a change here. Sorting by value
// makes the order independent of the table's.
std::vector<GridKey> AllGridKeys() {
    std::vector<GridKey> keys;
    for (const auto& member : EnumTableOf<GridKey>().members) keys.push_back(static_cast<GridKey>(member.value));
    std::erase(keys, GridKey::NONE);
    std::sort(keys.begin(), keys.end());
    return keys;
}

} // namespace

// Members not listed keep their defaults: histories and map markers start empty, and mapStamps
// stays absent until Init. The variable dictionaries hold plain values and are copied directly,
// while shared records go through Copied.
SaveData::SaveData(const SaveDataTemplate& saveDataTemplate)
    : version(saveDataTemplate.version),
      dockId(saveDataTemplate.dockId),
      dockSlotIndex(saveDataTemplate.dockSlotIndex),
      grids(Copied(saveDataTemplate.grids)),
      decimalVariables(saveDataTemplate.decimalVariables),
      intVariables(saveDataTemplate.intVariables),
      floatVariables(saveDataTemplate.floatVariables),
      stringVariables(saveDataTemplate.stringVariables),
      boolVariables(saveDataTemplate.boolVariables),
      ownedNonSpatialItems(Copied(saveDataTemplate.ownedNonSpatialItems)),
      questEntries(Copied(saveDataTemplate.questEntries)),
      availableDestinations(saveDataTemplate.availableDestinations),
      availableSpeakers(saveDataTemplate.availableSpeakers),
      unlockedAbilities(saveDataTemplate.unlockedAbilities),
      serializedCrabPotPOIs(Copied(saveDataTemplate.serializedCrabPotPOIs)),
      buildingTierConstructionSuffix("is-constructed") {}

// The grids come first, because ApplyMissingMurkwellFixes calls Storage, OverflowStorage and
// Inventory, which fail without them. The hull tier has to be set before the call, since the
// inventory's layout depends on it.
void SaveData::Init() {
    CustomDebug::EditorLog("[SaveData] Init()");
    for (const GridKey key : AllGridKeys()) LayOutGrid(key);
    if (!mapStamps) mapStamps.emplace();
    ApplyMissingMurkwellFixes();
    CheckForResearchProgress();
    AddHoodedFigureBooks();
    RemoveCameraAbilityIfUnearned();
    AddDefaultBoatCustomizationOptions();
    UnlockPainterIfRequired();
    FixTimeFormat();
    PreventIcebreakerSoftLock();
    RemoveNullDataFromMapMarkers();
}

// A key without a configured layout gets no entry. An existing grid is laid out again in place; a
// missing or empty one is replaced through the reference into grids.
void SaveData::LayOutGrid(GridKey key) {
    const GameConfigData& config = Config();
    const auto layout =
        key == GridKey::INVENTORY ? config.GetGridConfigForHullTier(HullTier()) : config.GetGridConfigForKey(key);
    if (!layout) return;
    auto& grid = grids[key];
    if (!grid) grid = MakeShared<SerializableGrid>();
    grid->Init(layout, false);
    if (key == GridKey::INVENTORY) Game().UpgradeManager->ApplyOwnedSlotUpgrades();
}

// Early builds could lose the salvage crane, which nobody can buy again, or let it into storage.
void SaveData::ApplyMissingMurkwellFixes() {
    const auto cranesIn = [](const SerializableGrid& grid) {
        return grid.GetAllItemsOfType(ItemType::EQUIPMENT, ItemSubtype::MURKWELL);
    };
    // Cranes ashore go first, so one in storage then counts as missing and is put back by
    // AddMissingCrane. If another is already on board, the one ashore is just dropped.
    for (SerializableGrid* ashore : {&Storage(), &OverflowStorage()}) {
        // The lambda returns its list by value, so removing cranes from the grid does not disturb
        // this loop.
        for (const auto& crane : cranesIn(*ashore)) {
            ashore->RemoveObjectFromGridData(crane, false);
            if (ashore != &Storage()) continue;
            CustomDebug::EditorLog("[SaveData] ApplyMissingMurkwellFixes() removed murkwell crane from storage.");
        }
    }
    // Without the history check, a player who never had a crane would be given one.
    if (!historyOfItemsOwned.Contains(craneId) || !cranesIn(Inventory()).empty()) return;
    CustomDebug::EditorLog("[SaveData] ApplyMissingMurkwellFixes() identified save with a missing murkwell crane.");
    AddMissingCrane();
}

// Among what was left behind while the hold has no slot for it.
void SaveData::AddMissingCrane() {
    const auto& items = Items();
    const auto data = items.GetItemDataById<SpatialItemData>(craneId);
    // The return ends the loop at the first fit, so at most one crane is added. One put into
    // overflow is taken out by the next Init, which then tries the hold again. If neither grid has
    // room, nothing is added.
    for (SerializableGrid* grid : {&Inventory(), &OverflowStorage()}) {
        IntVector3 position;
        if (!grid->FindPositionForObject(data.Get(), position)) continue;
        CustomDebug::EditorLog("[SaveData] ApplyMissingMurkwellFixes() added missing murkwell crane.");
        return grid->AddObjectToGridData(items.CreateItem<SpatialItemInstance>(data.Get()), position, false);
    }
}

void SaveData::CheckForResearchProgress() {
    if (GetBoolVariable("has-spent-research", false)) return;
    // The key alone counts, so even an entry of 0 sets the flag. Once set, the flag spares later
    // games the search.
    for (const auto& [key, value] : intVariables) {
        if (key.find("research-progress") != std::string::npos) return SetBoolVariable("has-spent-research", true);
    }
}

void SaveData::AddHoodedFigureBooks() {
    constexpr std::pair<const char*, const char*> books[] = {{"HoodedFigure1_Failed", "book-barter-1"},
                                                             {"HoodedFigure2_Failed", "book-fishing-2"},
                                                             {"HoodedFigure3_Failed", "book-speed-2"},
                                                             {"HoodedFigure4_Failed", "book-equip-2"}};
    for (const auto& [node, book] : books) {
        if (!visitedNodes.Contains(node) || GetNonSpatialItemInstance(book)) continue;
        Items().AddItemById(book, nullptr, true);
    }
}

// The visited node is the only proof accepted; a camera gained in another way is removed at the
// next start.
void SaveData::RemoveCameraAbilityIfUnearned() {
    if (visitedNodes.Contains("Photographer_HandInItem")) return;
    const auto camera = std::find(unlockedAbilities.begin(), unlockedAbilities.end(), "camera");
    if (camera != unlockedAbilities.end()) unlockedAbilities.erase(camera);
}

void SaveData::AddDefaultBoatCustomizationOptions() {
    for (const char* key : {"has-paint-0", "has-paint-1", "has-paint-2", "has-flag-3"}) SetBoolVariable(key, true);
}

void SaveData::UnlockPainterIfRequired() {
    if (visitedNodes.Contains("Collector_StrangeFish_Proposal_Accepted")) {
        availableDestinations.Add("destination.lm-painter");
    }
}

// The clock was a plain float once.
void SaveData::FixTimeFormat() {
    // Time reads the decimal of the same name, 0 when missing. With 12.5 as the old float and no
    // decimal, the clock becomes 12.5; once the decimal has reached 14, the leftover float has no
    // effect.
    const float oldTime = GetFloatVariable("time", 0);
    if (Time().ToFloat() < oldTime) SetTime(Decimal(oldTime));
}

void SaveData::PreventIcebreakerSoftLock() {
    if (dockId == "dock.lorn-south") SetIsIcebreakerEquipped(true);
}

// Clears empty ids from harvestPOIMapMarkers and, despite the method's name, leaves mapMarkers
// alone.
void SaveData::RemoveNullDataFromMapMarkers() { std::erase(harvestPOIMapMarkers, ""); }

} // namespace murkwell
