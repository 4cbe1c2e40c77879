/*
 * Holds the state of a game that has to outlive a session, in plain records and dictionaries that
 * are written to a save. Many single values live in five dictionaries, one for each value type,
 * and are reached by name; the paired accessors fix the key and the fallback for a missing entry.
 * Bulkier state, such as grids, quest entries and shop histories, has members of its own. A record
 * starts from a template or is filled from a save. Init then has to run before play, since it
 * creates the grids that accessors such as Inventory fail without.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/prelude.h"
#include "docks/dock_enums.h"
#include "engine/math/decimal.h"
#include "engine/math/dictionary.h"
#include "engine/objects/shared.h"
#include "items/serializable_grid.h"
#include "story/story_enums.h"

namespace murkwell {

class AbilityData;
class MapMarkerData;
class RecipeData;
class SaveDataTemplate;
// A forward declaration is enough for the list of shared records in SaveData. Code that copies or
// describes such a record needs the full type, so those sources include its header.
class SerializedCrabPotPOIData;
class UpgradeData;

// Progress of one quest. SaveData holds these by key in questEntries, and a new game gets its own
// copies of the template's entries. A fresh entry is UNAVAILABLE and has no completed steps.
struct SerializedQuestEntry {
    std::string id;
    QuestState state = QuestState::UNAVAILABLE;
    std::string activeStepId;
    std::vector<std::string> completedStepIds;
    int resolutionIndex = 0;
    bool hasUnseenUpdate = false;

    // A member added to one of these records also has to be named in its Describe, or it is not
    // written to the save.
    static void Describe(TypeBuilder<SerializedQuestEntry>& type);
};

// A named moment. Day and time of day share one float, so 12.5 is half a day after 12, and two
// markers can be compared or subtracted directly.
struct SerializedTemporalMarker {
    std::string id;
    float timeAndDay = 0;

    static void Describe(TypeBuilder<SerializedTemporalMarker>& type);
};

// Running counts for one item, both from 0. SaveData keeps these in a list and not in a
// dictionary, so the id has to be part of the record, and the list itself does not stop two
// records from having the same one.
struct SerializedItemTransaction {
    std::string itemId;
    int sold = 0;
    int bought = 0;

    static void Describe(TypeBuilder<SerializedItemTransaction>& type);
};

// The total has the same type as Funds, so the two combine without conversion. Days are whole
// numbers here, while temporal markers also keep the part of the day.
struct SerializedShopHistory {
    std::string id;
    int visits = 0;
    Decimal totalTransactionValue;
    std::vector<int> visitDays;
    std::vector<int> transactionDays;

    static void Describe(TypeBuilder<SerializedShopHistory>& type);
};

struct SerializedMapMarker {
    std::string id;
    bool seen = false;

    static void Describe(TypeBuilder<SerializedMapMarker>& type);
};

// A position on the map's plane, without a height. There is no id, so two stamps of one type at
// the same place cannot be told apart.
struct SerializedMapStamp {
    int stampType = 0;
    float x = 0;
    float z = 0;

    static void Describe(TypeBuilder<SerializedMapStamp>& type);
};

// The whole state of a game: what a save slot holds and what the game reads and changes while it runs. The members
// and their names are the save file's format. Game times are in days.
class SaveData final {
public:
    // Saved like the rest, though under a stored name that differs from this one. The template
    // constructor does not set it, so a new game starts with false.
    bool ForbidSave = false;
    // 64 bits wide, because Unix seconds outgrow a signed 32-bit number in 2038. A new game starts
    // with 0 here.
    std::int64_t lastSavedTime = 0; // Unix seconds
    int version = 0;
    // Empty when no dock is recorded. An empty optional compared with an id gives false, so a
    // check such as the one in PreventIcebreakerSoftLock needs no test beforehand.
    std::optional<std::string> dockId;
    int dockSlotIndex = 0;
    // The grids are held by shared pointer, so an entry can exist and still be empty; LayOutGrid
    // fills such entries. Copying this dictionary alone would share the grids with the original,
    // which is why the template constructor copies each grid too.
    Dictionary<GridKey, Shared<SerializableGrid>> grids;
    // The five dictionaries are independent, so one name in two of them means two values. The
    // clock relies on this: "time" here is the current value, and "time" in floatVariables is the
    // older one that FixTimeFormat reads.
    Dictionary<std::string, Decimal> decimalVariables;
    // CheckForResearchProgress takes any key here that contains research-progress as a sign of
    // spent research, so a counter for something else must not have that text in its name.
    Dictionary<std::string, int> intVariables;
    Dictionary<std::string, float> floatVariables;
    Dictionary<std::string, std::string> stringVariables;
    Dictionary<std::string, bool> boolVariables;
    Dictionary<std::string, float> eventHistory; // world event -> when it came last
    // Several steps of Init take a name in this set as proof that something happened, such as
    // Photographer_HandInItem for the camera. Renaming a node would therefore make those steps
    // misjudge existing saves.
    Set<std::string> visitedNodes;
    std::vector<Shared<NonSpatialItemInstance>> ownedNonSpatialItems;
    Dictionary<std::string, Shared<SerializedQuestEntry>> questEntries;
    std::vector<Shared<SerializedTemporalMarker>> temporalMarkers;
    std::vector<Shared<SerializedItemTransaction>> itemTransactions;
    std::vector<Shared<SerializedShopHistory>> shopHistories;
    Set<std::string> availableDestinations;
    Set<std::string> availableSpeakers;
    // An id has to stay here after its item is gone: ApplyMissingMurkwellFixes uses this set to
    // tell a lost crane from one that was never owned.
    Set<std::string> historyOfItemsOwned;
    Dictionary<std::string, float> harvestSpotStocks;
    std::vector<std::string> unlockedAbilities;
    Dictionary<std::string, float> abilityHistory; // ability key -> when it was cast last
    Dictionary<std::string, bool> abilityToggleStates;
    Dictionary<std::string, int> caughtFishCounts;
    Dictionary<std::string, float> harvestedItemSizeRecords;
    std::vector<Shared<SerializedMapMarker>> mapMarkers;
    std::vector<Shared<SerializedCrabPotPOIData>> serializedCrabPotPOIs;
    // Test it before use in a record that has not been through Init, since reading an empty
    // optional is undefined. After Init the list is present, though it may hold no stamps.
    std::optional<std::vector<Shared<SerializedMapStamp>>> mapStamps; // none before the first Init
    std::vector<std::string> harvestPOIMapMarkers;

    // Leaves the members at their defaults, ready to be filled from a save. It does not set
    // buildingTierConstructionSuffix as the other constructor does, so such a record has to take
    // that from the stored data.
    SaveData() = default;
    // A new game. It shares nothing with the template.
    explicit SaveData(const SaveDataTemplate& saveDataTemplate);
    // Before each game: lays out the grids and brings older saves up to date.
    void Init();
    void StampSaveTime();

    // Named values. A read never adds the name; an adjustment counts a missing one as 0.
    bool GetBoolVariable(std::string_view key, bool otherwise) const { return boolVariables.GetOr(key, otherwise); }
    // Adds the entry or overwrites it. The key is a std::string and not a view, because operator[]
    // may have to store it.
    void SetBoolVariable(const std::string& key, bool value) { boolVariables[key] = value; }
    int GetIntVariable(std::string_view key, int otherwise) const { return intVariables.GetOr(key, otherwise); }
    void SetIntVariable(const std::string& key, int value) { intVariables[key] = value; }
    // Returns the value after the change: with 3 stored, a change of 2 stores and returns 5. No
    // limit is applied, so a negative change can take the value below 0. The float and decimal
    // versions return nothing.
    int AdjustIntVariable(const std::string& key, int change) { return intVariables[key] += change; }
    float GetFloatVariable(std::string_view key, float otherwise) const { return floatVariables.GetOr(key, otherwise); }
    void SetFloatVariable(const std::string& key, float value) { floatVariables[key] = value; }
    void AdjustFloatVariable(const std::string& key, float change) { floatVariables[key] += change; }
    Decimal GetDecimalVariable(std::string_view key, const Decimal& otherwise) const {
        return decimalVariables.GetOr(key, otherwise);
    }
    void SetDecimalVariable(const std::string& key, const Decimal& value) { decimalVariables[key] = value; }
    void AdjustDecimalVariable(const std::string& key, const Decimal& change) { decimalVariables[key] += change; }
    // Returns a copy, so the result stays valid when the entry is changed later.
    std::string GetStringVariable(std::string_view key, const std::string& otherwise) const {
        return stringVariables.GetOr(key, otherwise);
    }
    void SetStringVariable(const std::string& key, const std::string& value) { stringVariables[key] = value; }

    // From here on each pair ties a key to one dictionary and one fallback, and getter and setter
    // have to agree on both key and type. The keys are part of the save format: after a change of
    // key, existing saves read as the fallback while the old value stays behind under the old
    // name.
    Decimal Funds() const { return GetDecimalVariable("funds", 0); }
    void SetFunds(const Decimal& value) { SetDecimalVariable("funds", value); }
    Decimal FishSaleTotal() const { return GetDecimalVariable("fish-sale-total", 0); }
    void SetFishSaleTotal(const Decimal& value) { SetDecimalVariable("fish-sale-total", value); }
    Decimal TrinketSaleTotal() const { return GetDecimalVariable("trinket-sale-total", 0); }
    void SetTrinketSaleTotal(const Decimal& value) { SetDecimalVariable("trinket-sale-total", value); }
    // In days, so 3.25 is a quarter of a day past 3. The setter takes any value and does not stop
    // the clock from going back.
    Decimal Time() const { return GetDecimalVariable("time", 0); }
    void SetTime(const Decimal& value) { SetDecimalVariable("time", value); }
    Decimal AberrationSpawnModifier() const { return GetDecimalVariable("aberration-spawn-modifier", 0); }
    void SetAberrationSpawnModifier(const Decimal& value) { SetDecimalVariable("aberration-spawn-modifier", value); }
    // The key does not follow the method's name, so a search for one misses the other. The same
    // goes for some pairs below, such as DepletedSpotCount with fish-depleted-count.
    Decimal RezazurAzerirRepayments() const { return GetDecimalVariable("gm-repayments", 0); }
    void SetRezazurAzerirRepayments(const Decimal& value) { SetDecimalVariable("gm-repayments", value); }
    int FishUntilNextTrophyNotch() const { return GetIntVariable("fish-before-next-trophy-notch", 0); }
    void SetFishUntilNextTrophyNotch(int value) { SetIntVariable("fish-before-next-trophy-notch", value); }
    int RodFishCaught() const { return GetIntVariable("rod-fish-caught", 0); }
    void SetRodFishCaught(int value) { SetIntVariable("rod-fish-caught", value); }
    int NetFishCaught() const { return GetIntVariable("net-fish-caught", 0); }
    void SetNetFishCaught(int value) { SetIntVariable("net-fish-caught", value); }
    int PotCrabsCaught() const { return GetIntVariable("pot-crabs-caught", 0); }
    void SetPotCrabsCaught(int value) { SetIntVariable("pot-crabs-caught", value); }
    int NumAberrationsCaught() const { return GetIntVariable("num-aberrations-caught", 0); }
    void SetNumAberrationsCaught(int value) { SetIntVariable("num-aberrations-caught", value); }
    // The three world phases are separate counters with keys of their own; setting one leaves the
    // other two as they are.
    int WorldPhase() const { return GetIntVariable("world-phase", 0); }
    void SetWorldPhase(int value) { SetIntVariable("world-phase", value); }
    int LORNWorldPhase() const { return GetIntVariable("lorn-world-phase", 0); }
    void SetLORNWorldPhase(int value) { SetIntVariable("lorn-world-phase", value); }
    int VEXWorldPhase() const { return GetIntVariable("vex-world-phase", 0); }
    void SetVEXWorldPhase(int value) { SetIntVariable("vex-world-phase", value); }
    int FishDiscardCount() const { return GetIntVariable("fish-discard-count", 0); }
    void SetFishDiscardCount(int value) { SetIntVariable("fish-discard-count", value); }
    int DepletedSpotCount() const { return GetIntVariable("fish-depleted-count", 0); }
    void SetDepletedSpotCount(int value) { SetIntVariable("fish-depleted-count", value); }
    int ThreatsBanishedCount() const { return GetIntVariable("threats-banished", 0); }
    void SetThreatsBanishedCount(int value) { SetIntVariable("threats-banished", value); }
    // LayOutGrid picks the inventory's layout by this number. The setter just stores it, so the
    // hold keeps its old layout until the grid is laid out again.
    int HullTier() const { return GetIntVariable("hull-tier", 0); }
    void SetHullTier(int value) { SetIntVariable("hull-tier", value); }
    int RoofColorIndex() const { return GetIntVariable("roof-color-index", 0); }
    void SetRoofColorIndex(int value) { SetIntVariable("roof-color-index", value); }
    int HullColorIndex() const { return GetIntVariable("hull-color-index", 0); }
    void SetHullColorIndex(int value) { SetIntVariable("hull-color-index", value); }
    int BoatFlagStyle() const { return GetIntVariable("boat-flag-style", 0); }
    void SetBoatFlagStyle(int value) { SetIntVariable("boat-flag-style", value); }
    // A missing entry reads as 0, just like a stored 0. Where the difference matters, call
    // GetFloatVariable with a fallback that cannot be a real value.
    float Sanity() const { return GetFloatVariable("sanity", 0); }
    void SetSanity(float value) { SetFloatVariable("sanity", value); }
    float WeatherChangeTime() const { return GetFloatVariable("weather-time", 0); }
    void SetWeatherChangeTime(float value) { SetFloatVariable("weather-time", value); }
    float BanishMachineExpiry() const { return GetFloatVariable("banish-machine-expiry", 0); }
    void SetBanishMachineExpiry(float value) { SetFloatVariable("banish-machine-expiry", value); }
    float LastInfectTime() const { return GetFloatVariable("last-infect-time", 0); }
    void SetLastInfectTime(float value) { SetFloatVariable("last-infect-time", value); }
    float IceMonsterTimeUntilSpawn() const { return GetFloatVariable("ice-monster-time-until-spawn", 0); }
    void SetIceMonsterTimeUntilSpawn(float value) { SetFloatVariable("ice-monster-time-until-spawn", value); }
    std::string Weather() const { return GetStringVariable("weather", ""); }
    void SetWeather(const std::string& value) { SetStringVariable("weather", value); }
    std::string LastUnseenCaughtSpecies() const { return GetStringVariable("last-unseen-caught-species", ""); }
    void SetLastUnseenCaughtSpecies(const std::string& value) {
        SetStringVariable("last-unseen-caught-species", value);
    }
    std::string LastSelectedAbility() const { return GetStringVariable("last-selected-ability", ""); }
    void SetLastSelectedAbility(const std::string& value) { SetStringVariable("last-selected-ability", value); }
    std::string ChosenTrawlNet() const { return GetStringVariable("chosen-trawl-net", ""); } // the kind in use
    void SetChosenTrawlNet(const std::string& value) { SetStringVariable("chosen-trawl-net", value); }
    // These flags read as false until they are set, so a save from before a flag existed behaves
    // as if false had been stored.
    bool CanUseStorageTray() const { return GetBoolVariable("can-use-storage-tray", false); }
    void SetCanUseStorageTray(bool value) { SetBoolVariable("can-use-storage-tray", value); }
    bool UpgradeBought() const { return GetBoolVariable("upgrade-bought", false); }
    void SetUpgradeBought(bool value) { SetBoolVariable("upgrade-bought", value); }
    bool CanShowFinaleHijack() const { return GetBoolVariable("can-show-finale-hijack", false); }
    void SetCanShowFinaleHijack(bool value) { SetBoolVariable("can-show-finale-hijack", value); }
    bool HasViewedIntroCutscene() const { return GetBoolVariable("viewed-intro-cutscene", false); }
    void SetHasViewedIntroCutscene(bool value) { SetBoolVariable("viewed-intro-cutscene", value); }
    bool HasCaughtAberrationAtSpecialSpot() const { return GetBoolVariable("aberration-special-spot", false); }
    void SetHasCaughtAberrationAtSpecialSpot(bool value) { SetBoolVariable("aberration-special-spot", value); }
    bool CanCatchAberrations() const { return GetBoolVariable("can-catch-aberrations", false); }
    void SetCanCatchAberrations(bool value) { SetBoolVariable("can-catch-aberrations", value); }
    bool HasChangedBoatColors() const { return GetBoolVariable("has-changed-boat-colors", false); }
    void SetHasChangedBoatColors(bool value) { SetBoolVariable("has-changed-boat-colors", value); }
    bool IsBoatBuntingEnabled() const { return GetBoolVariable("is-boat-bunting-enabled", false); }
    void SetIsBoatBuntingEnabled(bool value) { SetBoolVariable("is-boat-bunting-enabled", value); }
    // Init turns this on when the recorded dock is dock.lorn-south, whatever was stored before.
    bool GetIsIcebreakerEquipped() const { return GetBoolVariable("is-icebreaker-equipped", false); }
    void SetIsIcebreakerEquipped(bool value) { SetBoolVariable("is-icebreaker-equipped", value); }
    // Stamped on each save, so that players see which expansions it needs.
    bool UsesFirstExpansion() const { return GetBoolVariable("uses-expansion-1", false); }
    void SetUsesFirstExpansion(bool value) { SetBoolVariable("uses-expansion-1", value); }
    bool UsesSecondExpansion() const { return GetBoolVariable("uses-expansion-2", false); }
    void SetUsesSecondExpansion(bool value) { SetBoolVariable("uses-expansion-2", value); }

    // Grids. The first four fail when the record has no such grid.
    SerializableGrid& Inventory() const;
    // These accessors are const, yet the grids they return can be changed, because the record
    // holds just pointers to them. A const SaveData therefore does not protect the contents of its
    // grids.
    SerializableGrid& Storage() const;
    SerializableGrid& OverflowStorage() const;
    SerializableGrid& TrawlNet() const; // of the net on board
    // The result shares ownership, so the grid stays alive while the caller holds it. Test it for
    // empty before use.
    Shared<SerializableGrid> GetGridByKey(GridKey key) const;
    // One of the kind in use, if that is on board; a whole one rather than a worn-out one.
    Shared<SpatialItemInstance> EquippedTrawlNetInstance() const;
    GridKey GetCurrentTrawlNetGridKey() const;
    int GetNumberOfDamagedSlots() const;
    int GetNumItemInGridById(const std::string& id, const SerializableGrid* grid) const;
    // The first match decides: empty when it is of another class.
    template <class T>
    Shared<T> GetItemInstanceById(const std::vector<std::string>& ids, bool allowDamaged,
                                  const SerializableGrid& grid) const {
        // The search does not know T, and the cast comes after it. When the item found is no T,
        // the search is not resumed for a later one that is, so callers have to handle an empty
        // result.
        return FindItemInstanceById(ids, allowDamaged, grid).template As<T>();
    }
    bool HasAnyOfTheseItemsInInventory(const std::vector<std::string>& ids, bool allowDamaged) const;
    bool HasItemsOfSubtypeInInventory(ItemSubtype subtype, bool allowDamaged, bool allowExhausted) const;

    // Docks visited, items seen and caught.
    void SetHasVisitedDock(const std::string& id, bool visited);
    bool GetHasVisitedDock(const std::string& id) const;
    void SetHasSeenItem(const std::string& id, bool seen);
    bool GetHasSeenItem(const std::string& id) const;
    int GetCaughtCountById(const std::string& id) const;
    void IncrementCaughtCounterById(const std::string& id);
    void RecordFishSize(const FishItemData& fish, float size);
    float GetLargestFishRecordById(const std::string& id) const;

    // Research of items and recipes.
    bool GetIsItemResearched(const SpatialItemData& item) const;
    bool GetIsItemResearched(const RecipeData& recipe) const;
    int GetResearchProgress(const SpatialItemData& item) const;
    int GetResearchProgress(const RecipeData& recipe) const;
    int AdjustResearchProgress(const SpatialItemData& item, int change);
    int AdjustResearchProgress(const RecipeData& recipe, int change);
    std::vector<Asset<SpatialItemData>> GetResearchedItemData() const;

    // Upgrades, buildings, ooze.
    bool GetIsUpgradeOwned(const UpgradeData& upgrade) const;
    void SetUpgradeOwned(Asset<UpgradeData> upgrade, bool owned);
    std::vector<Asset<UpgradeData>> GetOwnedUpgrades() const; // in order of purchase; empty for an unknown id
    bool GetIsBuildingConstructed(BuildingTierId tier) const;
    void SetIsBuildingConstructed(BuildingTierId tier, bool constructed);
    float GetOozePatchFillAmount(const std::string& id) const;
    void SetOozePatchFillAmount(const std::string& id, float amount);

    // The map.
    void AddMapMarker(const MapMarkerData& marker, bool seen);
    void AddMapMarker(const std::string& markerName, bool seen);
    void RemoveMapMarker(const MapMarkerData& marker);
    void RemoveMapMarker(const std::string& markerId);
    bool GetHasUnseenMapMarkers() const;
    void AddHarvestPOIMarker(const std::string& id);
    void RemoveHarvestPOIMarker(const std::string& id);
    void RemoveAllHarvestPOIMarkers();
    int GetTotalUserPlacedMapMarkers() const;

    // The cabin, quests and messages. Set -1 is all messages.
    bool AddNonSpatialItemInstance(Shared<NonSpatialItemInstance> item); // false when one with its id is there
    // Empty when no such item is owned. AddHoodedFigureBooks relies on this to avoid giving a book
    // a second time.
    Shared<NonSpatialItemInstance> GetNonSpatialItemInstance(const std::string& id) const;
    std::vector<Shared<NonSpatialItemInstance>> GetNonSpatialItemsBySubtype(ItemSubtype subtype) const;
    std::vector<Shared<ResearchableItemInstance>> GetResearchableItemInstances(bool completedOnly) const;
    Shared<ResearchableItemInstance> GetActiveResearchItem() const;
    std::vector<Shared<NonSpatialItemInstance>> GetMessages(int set) const;
    bool GetHasUnseenMessages(int set) const;
    bool HasUnseenNonSpatialCabinItems() const;
    bool HasUnseenNonSpatialItems() const;
    bool GetHasUnseenSpatialItems() const; // the same, in spite of its name
    bool GetHasUnseenQuestEntries() const;

    // Trade and time markers.
    Shared<SerializedShopHistory> GetShopHistoryById(const std::string& id) const;
    Decimal GetShopTransactionTotalById(const std::string& id) const;
    void RecordShopVisit(const std::string& id, int day);
    void RecordShopTransaction(const std::string& id, int day, const Decimal& value);
    Shared<SerializedItemTransaction> GetItemTransactionById(const std::string& id) const;
    void RecordItemTransaction(const std::string& id, bool sold);
    void RecordTemporalMarker(const std::string& id, float timeAndDay, bool replace);
    Shared<SerializedTemporalMarker> GetTemporalMarkerById(const std::string& id) const;
    void RemoveTemporalMarker(const std::string& id);

    // Abilities and the teleport anchor.
    bool HasUnlockedAbility(std::string_view name) const;
    void SetAbilityUnseen(const AbilityData& ability, bool unseen);
    bool GetAbilityUnseen(const AbilityData& ability) const;
    void SetHasSpiedHarvestCategory(HarvestableType type, bool seen);
    bool GetHasTeleportAnchor() const;
    void SetHasTeleportAnchor(bool placed);
    Vector3 GetTeleportAnchorPosition() const;
    // Takes no height, although the getter returns a full vector.
    void SetTeleportAnchorPosition(float x, float z);

    static void Describe(TypeBuilder<SaveData>& type);

private:
    Shared<SpatialItemInstance> FindItemInstanceById(const std::vector<std::string>& ids, bool allowDamaged,
                                                     const SerializableGrid& grid) const;
    SerializableGrid& GridOrFail(GridKey key) const;
    int AdjustResearchProgress(const std::string& id, int change, int required, const SpatialItemData* item);
    std::string BuildingKey(BuildingTierId tier) const;

    void LayOutGrid(GridKey key);
    // What saves of earlier builds lack.
    void ApplyMissingMurkwellFixes();
    // The steps of Init run at the start of each game and not once per save, so a step added here
    // has to be harmless when it is repeated on a record that is already up to date.
    void AddMissingCrane();
    void CheckForResearchProgress();
    void AddHoodedFigureBooks();
    void RemoveCameraAbilityIfUnearned();
    void AddDefaultBoatCustomizationOptions();
    void UnlockPainterIfRequired();
    void FixTimeFormat();
    void PreventIcebreakerSoftLock();
    void RemoveNullDataFromMapMarkers();

    // These lists are private but still part of the save. Outside code has to go through the
    // upgrade and research methods above.
    std::vector<std::string> upgradeIdsOwned;
    std::vector<std::string> itemIdsResearched;
    // A new game sets this to is-constructed, and it is then stored with the record. A save
    // therefore keeps the suffix it began with, even if the constructor's text changes.
    std::string buildingTierConstructionSuffix;
};

} // namespace murkwell
