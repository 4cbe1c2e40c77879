/*
 * Answers questions about the player's record and changes it. Grids, owned items, markers,
 * upgrades and shops sit in collections that the templates at the top search, extend and shorten,
 * while flags and progress are variables under keys built from an id. What other parts of the game
 * watch is announced through Tell after the record has changed, so listeners find the new state.
 * Methods that look up items, upgrades or markers by id also need the managers behind Items() and
 * Game().
 */
#include "saves/save_data.h"

#include <algorithm>

#include "abilities/ability_data.h"
#include "core/custom_debug.h"
#include "core/data_loader.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/time.h"
#include "items/item_manager.h"
#include "upgrades/recipe_data.h"
#include "upgrades/upgrade_data.h"
#include "upgrades/upgrade_manager.h"
#include "windows/map_marker_data.h"

namespace murkwell {
namespace {

// The first record whose member has the value, or none.
template <class Record, class Member>
Shared<Record> FindBy(const std::vector<Shared<Record>>& records, Member Record::*member, const Member& value) {
    const auto found =
        std::find_if(records.begin(), records.end(), [&](const auto& one) { return (*one).*member == value; });
    return found == records.end() ? Shared<Record>() : *found;
}

// Hands out the record that the list holds, so writing to the result changes the save. A new one
// has only its id set, the rest is as its type makes it.
template <class Record>
Shared<Record> FindOrAdd(std::vector<Shared<Record>>& records, std::string Record::*member, const std::string& id) {
    if (auto found = FindBy(records, member, id)) return found;
    records.push_back(MakeShared<Record>());
    (*records.back()).*member = id;
    return records.back();
}

template <class Value>
bool Holds(const std::vector<Value>& values, const Value& value) {
    return std::find(values.begin(), values.end(), value) != values.end();
}

// Takes out one occurrence at most, which is enough where the adding method keeps duplicates out.
// A value that isn't there changes nothing.
template <class Value>
void RemoveFirst(std::vector<Value>& values, const Value& value) {
    if (const auto found = std::find(values.begin(), values.end(), value); found != values.end()) values.erase(found);
}

// Items and recipes share these keys, so a recipeId equal to an item's id would share its
// progress.
std::string ProgressKey(const std::string& id) { return "research-progress-" + id; }

// The record also lives without a loaded game, and then nobody listens.
template <class... Args>
void Tell(void (GameEvents::*raise)(Args...), std::type_identity_t<Args>... args) {
    // Args is deduced from the event alone, and the arguments are converted to what it takes.
    if (GameEvents::Instance) (GameEvents::Instance.Get()->*raise)(std::move(args)...);
}

} // namespace

void SaveData::StampSaveTime() { lastSavedTime = Time::UnixSeconds(); }

// Throws where GetGridByKey gives null, because its callers return references. Inventory, Storage,
// OverflowStorage and TrawlNet all rely on it, so their grids have to exist before they are
// called. Though the method is const, the grid it hands out can be changed.
SerializableGrid& SaveData::GridOrFail(GridKey key) const {
    const auto grid = GetGridByKey(key);
    if (!grid) throw std::out_of_range("the save has no grid " + NameOf(key));
    return *grid;
}

SerializableGrid& SaveData::Inventory() const { return GridOrFail(GridKey::INVENTORY); }
SerializableGrid& SaveData::Storage() const { return GridOrFail(GridKey::STORAGE); }
SerializableGrid& SaveData::OverflowStorage() const { return GridOrFail(GridKey::OVERFLOW_STORAGE); }
SerializableGrid& SaveData::TrawlNet() const { return GridOrFail(GetCurrentTrawlNetGridKey()); }
Shared<SerializableGrid> SaveData::GetGridByKey(GridKey key) const { return grids.GetOr(key, {}); }

// Ranks nets by a pair compared from left to right: the chosen net wins even when worn out, and
// only then does durability count. If neither of two nets is chosen and their durability is 0 and
// 5, they rank (false, false) and (false, true), so the second is taken. Of equals, max_element
// keeps the first.
Shared<SpatialItemInstance> SaveData::EquippedTrawlNetInstance() const {
    const auto nets = Inventory().GetAllItemsOfType(ItemType::EQUIPMENT, ItemSubtype::NET);
    const auto rank = [chosen = ChosenTrawlNet()](const Shared<SpatialItemInstance>& net) {
        return std::pair(net->id == chosen, net->durability > 0);
    };
    return nets.empty() ? Shared<SpatialItemInstance>() : *std::ranges::max_element(nets, {}, rank);
}

// Each kind of net may name its own grid. Without a net, or when its data isn't
// DeployableItemData, TRAWL_NET is the fallback, so there is a key to look up in any case.
GridKey SaveData::GetCurrentTrawlNetGridKey() const {
    const auto net = EquippedTrawlNetInstance();
    const auto data = net ? net->GetItemData<DeployableItemData>() : nullptr;
    return data ? data->gridKey : GridKey::TRAWL_NET;
}

// Damage lies under the inventory as underlay items with the id "dmg"; other underlay items aren't
// counted.
int SaveData::GetNumberOfDamagedSlots() const {
    const auto& underlay = Inventory().spatialUnderlayItems;
    return static_cast<int>(
        std::count_if(underlay.begin(), underlay.end(), [](auto& item) { return item->id == "dmg"; }));
}

// Counts instances, whatever room they take up. A null grid quietly gives 0, while an id without
// ItemData gives 0 and logs an error.
int SaveData::GetNumItemInGridById(const std::string& id, const SerializableGrid* grid) const {
    const auto data = Items().GetItemDataById<ItemData>(id);
    if (!grid) return 0;
    if (!data) {
        CustomDebug::EditorLogError("[SaveData] GetNumItemInGridById(" + id +
                                    ") could not find ItemData with that id.");
        return 0;
    }
    const auto& items = grid->spatialItems;
    return static_cast<int>(std::count_if(items.begin(), items.end(), [&](auto& item) { return item->id == id; }));
}

// The order of the grid decides, not that of ids: with ids {b, a} and a grid holding a before b, a
// is returned. The ids therefore express no preference.
Shared<SpatialItemInstance> SaveData::FindItemInstanceById(const std::vector<std::string>& ids, bool allowDamaged,
                                                           const SerializableGrid& grid) const {
    for (const auto& item : grid.spatialItems) {
        if (Holds(ids, item->id) && (allowDamaged || !item->GetIsOnDamagedCell())) return item;
    }
    return {};
}

bool SaveData::HasAnyOfTheseItemsInInventory(const std::vector<std::string>& ids, bool allowDamaged) const {
    return bool(FindItemInstanceById(ids, allowDamaged, Inventory()));
}

// What rules an item out depends on its damageMode. OPERATION items are broken on a damaged cell,
// DURABILITY items are exhausted at 0 or below. So a DURABILITY item on a damaged cell still
// counts when allowDamaged is false.
bool SaveData::HasItemsOfSubtypeInInventory(ItemSubtype subtype, bool allowDamaged, bool allowExhausted) const {
    const auto& items = Inventory().spatialItems;
    return std::any_of(items.begin(), items.end(), [&](const auto& item) {
        const auto data = item->template GetItemData<SpatialItemData>();
        if (!data || data->itemSubtype != subtype) return false;
        const bool isBroken = data->damageMode == DamageMode::OPERATION && item->GetIsOnDamagedCell();
        const bool isExhausted = data->damageMode == DamageMode::DURABILITY && item->durability <= 0;
        return (allowDamaged || !isBroken) && (allowExhausted || !isExhausted);
    });
}

// Setter and getter must build the same key, here and in the pairs below. A key that was never set
// reads as the default that the getter passes.
void SaveData::SetHasVisitedDock(const std::string& id, bool visited) {
    SetBoolVariable("has-visited-dock-" + id, visited);
}
bool SaveData::GetHasVisitedDock(const std::string& id) const {
    return GetBoolVariable("has-visited-dock-" + id, false);
}

void SaveData::SetHasSeenItem(const std::string& id, bool seen) { SetBoolVariable("seen-" + id, seen); }
bool SaveData::GetHasSeenItem(const std::string& id) const { return GetBoolVariable("seen-" + id, false); }
int SaveData::GetCaughtCountById(const std::string& id) const { return caughtFishCounts.GetOr(id, 0); }
void SaveData::IncrementCaughtCounterById(const std::string& id) { ++caughtFishCounts[id]; }

// An equal size changes nothing: with 12.5 on record, 12.5 is ignored and 13 replaces it. A fish
// without a record compares with 0, so its first positive size is kept.
void SaveData::RecordFishSize(const FishItemData& fish, float size) {
    if (size > GetLargestFishRecordById(fish.id)) harvestedItemSizeRecords[fish.id] = size;
}

float SaveData::GetLargestFishRecordById(const std::string& id) const { return harvestedItemSizeRecords.GetOr(id, 0); }

bool SaveData::GetIsItemResearched(const SpatialItemData& item) const { return Holds(itemIdsResearched, item.id); }
bool SaveData::GetIsItemResearched(const RecipeData& recipe) const { return Holds(itemIdsResearched, recipe.recipeId); }
int SaveData::GetResearchProgress(const SpatialItemData& item) const { return GetIntVariable(ProgressKey(item.id), 0); }
int SaveData::GetResearchProgress(const RecipeData& recipe) const {
    return GetIntVariable(ProgressKey(recipe.recipeId), 0);
}

int SaveData::AdjustResearchProgress(const SpatialItemData& item, int change) {
    return AdjustResearchProgress(item.id, change, item.researchPointsRequired, &item);
}

// Progress is kept under the recipe's own id, but the event names the item it produces. A recipe
// that isn't an ItemRecipeData passes null and completes without an event.
int SaveData::AdjustResearchProgress(const RecipeData& recipe, int change) {
    const auto* itemRecipe = dynamic_cast<const ItemRecipeData*>(&recipe);
    return AdjustResearchProgress(recipe.recipeId, change, recipe.researchRequired,
                                  itemRecipe ? itemRecipe->itemProduced.Get() : nullptr);
}

// Returns the new total. With 3 required and 2 reached, a change of 1 gives 3, so the id joins the
// researched list and then the event is raised; a total of 2 returns before that. The
// "has-spent-research" flag is set by any call, completed or not.
int SaveData::AdjustResearchProgress(const std::string& id, int change, int required, const SpatialItemData* item) {
    const int total = AdjustIntVariable(ProgressKey(id), change);
    SetBoolVariable("has-spent-research", true);
    if (total < required) return total;
    itemIdsResearched.push_back(id);
    // The Asset in the event wants a pointer that isn't const, so the cast only serves to pass the
    // item on.
    if (item) Tell(&GameEvents::TriggerResearchCompleted, Asset<SpatialItemData>(const_cast<SpatialItemData*>(item)));
    return total;
}

std::vector<Asset<SpatialItemData>> SaveData::GetResearchedItemData() const {
    std::vector<Asset<SpatialItemData>> items;
    for (const std::string& id : itemIdsResearched) {
        // Recipe ids are in the same list, and those that name no SpatialItemData are left out
        // here.
        if (auto item = Items().GetItemDataById<SpatialItemData>(id)) items.push_back(item);
    }
    return items;
}

bool SaveData::GetIsUpgradeOwned(const UpgradeData& upgrade) const { return Holds(upgradeIdsOwned, upgrade.id); }

void SaveData::SetUpgradeOwned(Asset<UpgradeData> upgrade, bool owned) {
    if (owned) {
        // Owning an upgrade again changes nothing and raises no event. It also keeps the id from
        // being listed twice, so removing one occurrence is enough to give the upgrade up.
        if (GetIsUpgradeOwned(*upgrade)) return;
        upgradeIdsOwned.push_back(upgrade->id);
    } else {
        RemoveFirst(upgradeIdsOwned, upgrade->id);
    }
    Tell(&GameEvents::TriggerUpgradesChanged, upgrade);
}

// Gives one entry for each owned id, in the order of the list, with whatever the lookup returns
// for it.
std::vector<Asset<UpgradeData>> SaveData::GetOwnedUpgrades() const {
    std::vector<Asset<UpgradeData>> upgrades;
    for (const std::string& id : upgradeIdsOwned) {
        upgrades.push_back(Game().UpgradeManager->GetUpgradeDataById(id));
    }
    return upgrades;
}

// The key rests on the tier's name as NameOf gives it, so after a change of name a building
// already on record would no longer be found.
std::string SaveData::BuildingKey(BuildingTierId tier) const {
    return NameOf(tier) + "-" + buildingTierConstructionSuffix;
}
bool SaveData::GetIsBuildingConstructed(BuildingTierId tier) const { return GetBoolVariable(BuildingKey(tier), false); }
void SaveData::SetIsBuildingConstructed(BuildingTierId tier, bool constructed) {
    SetBoolVariable(BuildingKey(tier), constructed);
}
// An amount that was never set reads as 1, while the other variables in these methods default to 0
// or false.
float SaveData::GetOozePatchFillAmount(const std::string& id) const { return GetFloatVariable("ooze-amount-" + id, 1); }
void SaveData::SetOozePatchFillAmount(const std::string& id, float amount) {
    SetFloatVariable("ooze-amount-" + id, amount);
}

// A marker already on the map keeps its own seen state; the argument sets it only for a new one.
// The event goes by the argument alone.
void SaveData::AddMapMarker(const MapMarkerData& marker, bool seen) {
    if (!FindBy(mapMarkers, &SerializedMapMarker::id, marker.name)) {
        FindOrAdd(mapMarkers, &SerializedMapMarker::id, marker.name)->seen = seen;
    }
    if (!seen) Tell(&GameEvents::TriggerHasUnseenItemsChanged);
}

// The name must be that of a marker in the DataLoader's list; with any other, nothing happens.
void SaveData::AddMapMarker(const std::string& markerName, bool seen) {
    for (const auto& marker : Game().DataLoader->allMapMarkers) {
        if (marker->name == markerName) return AddMapMarker(*marker, seen);
    }
}

void SaveData::RemoveMapMarker(const MapMarkerData& marker) { RemoveMapMarker(marker.name); }

void SaveData::RemoveMapMarker(const std::string& markerId) {
    // Fetched before the erase, and held by its own handle, so that its seen flag can still be
    // read once the list has let go of it.
    const auto first = FindBy(mapMarkers, &SerializedMapMarker::id, markerId);
    std::erase_if(mapMarkers, [&](const auto& marker) { return marker->id == markerId; });
    if (first && !first->seen) Tell(&GameEvents::TriggerHasUnseenItemsChanged);
}

bool SaveData::GetHasUnseenMapMarkers() const { return bool(FindBy(mapMarkers, &SerializedMapMarker::seen, false)); }

void SaveData::AddHarvestPOIMarker(const std::string& id) {
    // Each id is listed once, so RemoveHarvestPOIMarker needs to take out only one.
    if (!Holds(harvestPOIMapMarkers, id)) harvestPOIMapMarkers.push_back(id);
}
void SaveData::RemoveHarvestPOIMarker(const std::string& id) { RemoveFirst(harvestPOIMapMarkers, id); }
void SaveData::RemoveAllHarvestPOIMarkers() { harvestPOIMapMarkers.clear(); }
int SaveData::GetTotalUserPlacedMapMarkers() const {
    // mapStamps may be null, which counts as no stamps.
    return static_cast<int>(harvestPOIMapMarkers.size() + (mapStamps ? mapStamps->size() : 0));
}

// Each id can be owned once: a second item with the same id is refused with false, and the one
// already owned stays as it is. The events are raised only for an item that comes in as new, the
// second of them telling whether it can be researched.
bool SaveData::AddNonSpatialItemInstance(Shared<NonSpatialItemInstance> item) {
    if (GetNonSpatialItemInstance(item->id)) return false;
    ownedNonSpatialItems.push_back(item);
    if (!item->isNew) return true;
    Tell(&GameEvents::TriggerHasUnseenItemsChanged);
    Tell(&GameEvents::TriggerCabinItemAdded, item->id, bool(item.As<ResearchableItemInstance>()));
    return true;
}

Shared<NonSpatialItemInstance> SaveData::GetNonSpatialItemInstance(const std::string& id) const {
    for (const auto& item : ownedNonSpatialItems) {
        if (item->id == id) return item;
    }
    return {};
}

std::vector<Shared<NonSpatialItemInstance>> SaveData::GetNonSpatialItemsBySubtype(ItemSubtype subtype) const {
    std::vector<Shared<NonSpatialItemInstance>> found;
    for (const auto& item : ownedNonSpatialItems) {
        const auto data = item->GetItemData();
        if (data && data->itemSubtype == subtype) found.push_back(item);
    }
    return found;
}

std::vector<Shared<ResearchableItemInstance>> SaveData::GetResearchableItemInstances(bool completedOnly) const {
    std::vector<Shared<ResearchableItemInstance>> books;
    for (const auto& item : ownedNonSpatialItems) {
        const auto book = item.As<ResearchableItemInstance>();
        // Items of other classes become null in the cast and are dropped here.
        if (book && (!completedOnly || book->IsResearchComplete())) books.push_back(book);
    }
    return books;
}

// Takes the first active one, and completed ones are searched too, so the result may be fully
// researched. The list searched is temporary, but the returned handle keeps the item itself alive.
Shared<ResearchableItemInstance> SaveData::GetActiveResearchItem() const {
    return FindBy(GetResearchableItemInstances(false), &ResearchableItemInstance::isActive, true);
}

// A set of -1 means messages of every set. Items whose data isn't MessageItemData are no messages
// and are left out.
std::vector<Shared<NonSpatialItemInstance>> SaveData::GetMessages(int set) const {
    std::vector<Shared<NonSpatialItemInstance>> messages;
    for (const auto& item : ownedNonSpatialItems) {
        const auto data = item->GetItemData<MessageItemData>();
        if (data && (set == -1 || data->set == set)) messages.push_back(item);
    }
    return messages;
}

bool SaveData::GetHasUnseenMessages(int set) const {
    return bool(FindBy(GetMessages(set), &NonSpatialItemInstance::isNew, true));
}

bool SaveData::HasUnseenNonSpatialCabinItems() const {
    return std::any_of(ownedNonSpatialItems.begin(), ownedNonSpatialItems.end(), [](const auto& item) {
        // Items already seen skip the lookup, and their null data fails the test below, as does
        // data of another class.
        const auto data = item->isNew ? item->template GetItemData<NonSpatialItemData>() : nullptr;
        return data && data->showInCabin;
    });
}

bool SaveData::HasUnseenNonSpatialItems() const {
    return bool(FindBy(ownedNonSpatialItems, &NonSpatialItemInstance::isNew, true));
}

bool SaveData::GetHasUnseenSpatialItems() const { return HasUnseenNonSpatialItems(); }

bool SaveData::GetHasUnseenQuestEntries() const {
    return std::any_of(questEntries.begin(), questEntries.end(),
                       [](const auto& entry) { return entry.second->hasUnseenUpdate; });
}

Shared<SerializedShopHistory> SaveData::GetShopHistoryById(const std::string& id) const {
    return FindBy(shopHistories, &SerializedShopHistory::id, id);
}

// A shop without a history has a total of zero, and asking doesn't create one.
Decimal SaveData::GetShopTransactionTotalById(const std::string& id) const {
    const auto history = GetShopHistoryById(id);
    return history ? history->totalTransactionValue : Decimal();
}

// Every call counts as a visit, but a day is listed once: two calls for day 4 add 2 to visits and
// a single 4 to visitDays.
void SaveData::RecordShopVisit(const std::string& id, int day) {
    const auto history = FindOrAdd(shopHistories, &SerializedShopHistory::id, id);
    ++history->visits;
    if (!Holds(history->visitDays, day)) history->visitDays.push_back(day);
}

// Adds to the same history as RecordShopVisit but leaves visits alone, so a transaction doesn't
// count as a visit.
void SaveData::RecordShopTransaction(const std::string& id, int day, const Decimal& value) {
    const auto history = FindOrAdd(shopHistories, &SerializedShopHistory::id, id);
    history->totalTransactionValue += value;
    if (!Holds(history->transactionDays, day)) history->transactionDays.push_back(day);
}

Shared<SerializedItemTransaction> SaveData::GetItemTransactionById(const std::string& id) const {
    return FindBy(itemTransactions, &SerializedItemTransaction::itemId, id);
}

// Adds one per call, to either sold or bought, in one record for the item, so a trade of several
// items takes as many calls.
void SaveData::RecordItemTransaction(const std::string& id, bool sold) {
    const auto transaction = FindOrAdd(itemTransactions, &SerializedItemTransaction::itemId, id);
    ++(sold ? transaction->sold : transaction->bought);
}

// Without replace the first time stays: a marker at 3.5 remains so when 7.25 is passed. With
// replace it becomes 7.25 in the same record, so an id keeps a single marker.
void SaveData::RecordTemporalMarker(const std::string& id, float timeAndDay, bool replace) {
    if (GetTemporalMarkerById(id) && !replace) return;
    FindOrAdd(temporalMarkers, &SerializedTemporalMarker::id, id)->timeAndDay = timeAndDay;
}

Shared<SerializedTemporalMarker> SaveData::GetTemporalMarkerById(const std::string& id) const {
    return FindBy(temporalMarkers, &SerializedTemporalMarker::id, id);
}

// For an unknown id the lookup gives null, which matches nothing in the list, so nothing is
// removed.
void SaveData::RemoveTemporalMarker(const std::string& id) { RemoveFirst(temporalMarkers, GetTemporalMarkerById(id)); }

// Holds can't be used here: it wants the list's own element type, and name is a string_view.
bool SaveData::HasUnlockedAbility(std::string_view name) const {
    return std::find(unlockedAbilities.begin(), unlockedAbilities.end(), name) != unlockedAbilities.end();
}
void SaveData::SetAbilityUnseen(const AbilityData& ability, bool unseen) {
    SetBoolVariable(ability.abilityKey + "-unseen", unseen);
}
bool SaveData::GetAbilityUnseen(const AbilityData& ability) const {
    return GetBoolVariable(ability.abilityKey + "-unseen", false);
}

// The key takes the name in small letters, so a type named ABC would go under "spied-abc". Only A
// to Z are changed, whatever the locale, so that the key is the same on every device.
void SaveData::SetHasSpiedHarvestCategory(HarvestableType type, bool seen) {
    std::string name = NameOf(type);
    std::transform(name.begin(), name.end(), name.begin(), [](char letter) {
        return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter;
    });
    SetBoolVariable("spied-" + name, seen);
}

bool SaveData::GetHasTeleportAnchor() const { return GetBoolVariable("has-placed-teleport-anchor", false); }
void SaveData::SetHasTeleportAnchor(bool placed) { SetBoolVariable("has-placed-teleport-anchor", placed); }
// Only x and z are stored, and the height comes back as 0. An anchor that was never placed reads
// as the origin, so GetHasTeleportAnchor has to tell whether the position means anything.
Vector3 SaveData::GetTeleportAnchorPosition() const {
    return {GetFloatVariable("teleport-anchor-x", 0), 0, GetFloatVariable("teleport-anchor-z", 0)};
}
// Leaves the flag that an anchor is placed as it is; SetHasTeleportAnchor sets that one.
void SaveData::SetTeleportAnchorPosition(float x, float z) {
    SetFloatVariable("teleport-anchor-x", x);
    SetFloatVariable("teleport-anchor-z", z);
}

} // namespace murkwell
