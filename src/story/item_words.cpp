/*
 * Supplies the questions and commands with which scripts count, add, sell, remove and convert
 * items. AddItemQuestions and AddItemCommands bind script names to the helpers here, to ItemCounts
 * or to runner methods. The helpers look up the item's data by id, then work on grids of the save
 * record, and some raise events or show a notification so that the rest of the game follows. Most
 * removals and sales work from a copied list, because the grid's own list changes meanwhile.
 */
#include <algorithm>

#include "boat/player_stats.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "story/dialogue_words.h"
#include "story/item_counts.h"
#include "story/murkwell_dialogue_runner.h"
#include "texts/language_manager.h"
#include "ui/ui_controller.h"
#include "upgrades/research_helper.h"

namespace murkwell {
namespace {

// Passed as a count by scripts; it must be replaced by a real number before any countdown, where a
// negative count would match nothing.
constexpr int all = -1;

// What the word needs of the item, or an error in the log.
template <class T = ItemData>
Asset<T> FindItem(const std::string& word, const std::string& id, const char* kind = "ItemData") {
    // Logs a failed lookup and still returns null, so callers must test the result before using
    // it.
    const auto item = Items().GetItemDataById<T>(id);
    if (!item) {
        CustomDebug::EditorLogError("[MurkwellDialogueRunner] " + word + "(" + id + ") could not find " + kind +
                                    " with that id.");
    }
    return item;
}

int CountOfType(const SerializableGrid& grid, ItemType type, ItemSubtype subtype = ItemSubtype::NONE) {
    return static_cast<int>(grid.GetAllItemsOfType(type, subtype).size());
}

// The lower bound is included and the upper is not, so neighbouring ranges never share a fish:
// freshness 2 is missed by 1 to 2 and found by 2 to 3.
std::vector<Shared<FishItemInstance>> FishAsFresh(const std::string& id, int conditionMin, int conditionMax) {
    std::vector<Shared<FishItemInstance>> found;
    for (const auto& item : Hold().spatialItems) {
        const auto fish = item.As<FishItemInstance>();
        if (fish && fish->id == id && fish->freshness >= conditionMin && fish->freshness < conditionMax)
            found.push_back(fish);
    }
    return found;
}

int CountFishAsFresh(const std::string& id, int conditionMin, int conditionMax) {
    // An id without fish data is logged and counts as zero.
    if (!FindItem<FishItemData>("GetNumFishByIdAndCondition", id)) return 0;
    return static_cast<int>(FishAsFresh(id, conditionMin, conditionMax).size());
}

// Rods count in the hold and in storage, but pots and nets only in the hold. A rod whose data
// lists nothing to harvest is left out. One such usable rod in each place and two pots in the hold
// give 1 + 1 + 2 + 0 = 4.
int CountFishingEquipment() {
    const auto countRods = [](const SerializableGrid& grid) {
        const auto rods = grid.GetAllItemsOfType(ItemType::EQUIPMENT, ItemSubtype::ROD);
        return std::ranges::count_if(rods, [](const auto& rod) {
            const auto data = rod->template GetItemData<HarvesterItemData>();
            return data && !data->harvestableTypes.empty();
        });
    };
    const SerializableGrid& hold = Hold();
    return static_cast<int>(countRods(hold) + countRods(Record().Storage())) +
           CountOfType(hold, ItemType::EQUIPMENT, ItemSubtype::POT) +
           CountOfType(hold, ItemType::EQUIPMENT, ItemSubtype::NET);
}

void AddItem(const std::string& id, SerializableGrid& grid) {
    const auto item = Items().AddItemById(id, &grid, true).As<SpatialItemInstance>();
    // Getting an instance back is not enough: only when it really lies in the grid are the event
    // raised and an aberrant fish tallied.
    if (!item || std::ranges::find(grid.spatialItems, item) == grid.spatialItems.end()) return;
    Events().TriggerItemAddedEvent(item, true);
    const auto fish = item.As<FishItemInstance>();
    if (fish && fish->IsAberrant()) Record().SetNumAberrationsCaught(Record().NumAberrationsCaught() + 1);
}

// Places the item straight from its data, without the added event or the aberration tally of
// AddItem. An unknown id or missing grid does nothing.
void AddItemToGrid(const std::string& id, GridKey key) {
    const auto item = Items().GetItemDataById<SpatialItemData>(id);
    const auto grid = Record().GetGridByKey(key);
    if (item && grid) grid->FindSpaceAndAddObjectToGridData(item.Get(), false);
}

// On board, then in the trawl net.
std::vector<Shared<SpatialItemInstance>> Goods() {
    // This is a copy, so appending the net's items leaves the hold as it is.
    auto goods = Hold().spatialItems;
    if (const auto net = Record().GetGridByKey(Record().GetCurrentTrawlNetGridKey()))
        goods.insert(goods.end(), net->spatialItems.begin(), net->spatialItems.end());
    return goods;
}

// Sells up to the given count from Goods, so matches in the hold go before those in the net. A
// count of -1 becomes the number counted in the hold: with two there and one in the net, -1 sells
// two, while 3 sells all three.
void Sell(const std::string& id, int count, float valueMultiplier) {
    if (!Items().GetItemDataById<ItemData>(id)) {
        return CustomDebug::EditorLogError(
            "[MurkwellDialogueRunner] SellItemById() could not find ItemData with id: " + id + ".");
    }
    if (count == all) count = ItemCounts::InInventory(id);
    auto goods = Goods();
    std::erase_if(goods, [&](const auto& item) { return item->id != id; });
    // The clamps make sure that the list only shrinks. Of five matches, a count of 3 keeps three,
    // 8 keeps five, and -4 becomes 0 and keeps none.
    goods.resize(std::min(goods.size(), static_cast<std::size_t>(std::max(count, 0))));
    if (!goods.empty()) Items().SellItems(goods, valueMultiplier, true);
}

// Sells one fish at most, looking through the hold before the net, and does nothing if none passes
// the test. The loop runs over the list Goods built, so the sale cannot disturb it.
void SellFirstFish(ItemCounts::FishTest test, float valueMultiplier) {
    for (const auto& item : Goods()) {
        const auto fish = item.As<FishItemInstance>();
        if (fish && ((*fish).*test)()) return Items().SellItems({item}, valueMultiplier, true);
    }
}

void TakeOut(SerializableGrid& grid, const std::string& id, int count) {
    // The loop needs its own copy, since removing items changes the grid's list.
    const auto items = grid.spatialItems;
    for (const auto& item : items) {
        // The id is tested first, so only matches use up the count: with a count of 2, the first
        // two matches go, whatever lies between them.
        if (item->id == id && count-- > 0) grid.RemoveObjectFromGridData(item, true);
    }
    // Raised once for the whole removal rather than for each item, and also when nothing matched.
    Events().TriggerItemInventoryChanged(Items().GetItemDataById<SpatialItemData>(id));
}

void TakeOutOfCabin(const std::string& id, int count) {
    // The count is captured by reference, so copies of the predicate made by the algorithm share
    // one countdown. With two matches and a count of 1, only the first is erased.
    std::erase_if(Record().ownedNonSpatialItems, [&](const auto& item) { return item->id == id && count-- > 0; });
}

void TellOfRemoval(const ItemData& item, NotificationType type) {
    Screens().ShowNotificationWithItemName(type, "notification.item-removed", item.itemNameKey,
                                           ColourOf(MurkwellColorTypeEnum::NEUTRAL));
}

// Empties the hold and the storage of this item but leaves the trawl net alone, and shows one
// notification for both grids together.
void RemoveEverywhere(const std::string& id) {
    const auto item = FindItem("RemoveItemById", id);
    if (!item) return;
    // The number of all items in a grid is at least the number of matches, so this count never
    // runs out early.
    for (SerializableGrid* grid : {&Hold(), &Record().Storage()})
        TakeOut(*grid, id, static_cast<int>(grid->spatialItems.size()));
    TellOfRemoval(*item, NotificationType::ITEM_HANDED_IN);
}

void RemoveFishAsFresh(const std::string& id, int conditionMin, int conditionMax, int count) {
    const auto item = FindItem("RemoveFishByIdAndCondition", id);
    if (!item) return;
    // Counts the fish in the hold whatever their freshness. That may be more than the range holds,
    // which does no harm, as the loop below ends with the fish found.
    if (count == all) count = ItemCounts::InInventory(id);
    // FishAsFresh returns a separate list, so removing from the hold is possible within the loop.
    for (const auto& fish : FishAsFresh(id, conditionMin, conditionMax)) {
        if (count-- > 0) Hold().RemoveObjectFromGridData(fish, true);
    }
    TellOfRemoval(*item, NotificationType::ITEM_REMOVED);
}

// Fish that find no room as bait are gone all the same.
void MakeBait() {
    const auto input = Record().GetGridByKey(GridKey::BAIT_INPUT);
    if (!input) return;
    // Must be read before Clear empties the grid. Three items laid in mean three attempts to add
    // bait.
    const std::size_t count = input->spatialItems.size();
    input->Clear(true);
    for (std::size_t made = 0; made < count; ++made) AddItemToGrid("bait", GridKey::BAIT_OUTPUT);
}

// One item of a size above zero is enough; an empty or missing grid gives false.
bool HasFishForBait() {
    const auto input = Record().GetGridByKey(GridKey::BAIT_INPUT);
    return input && std::ranges::any_of(input->spatialItems, [](const auto& item) {
               return item->template GetItemData<SpatialItemData>()->GetSize() > 0;
           });
}

// Each tag is worth a research part, as long as the other grid has room.
bool ConvertDogTags() {
    const auto tags = Record().GetGridByKey(GridKey::SOLDIER_DOG_TAG_INPUT);
    if (!tags) return false;
    // Works on a copy, so the grid can change during removal, and items with another id stay where
    // they are.
    auto given = tags->spatialItems;
    std::erase_if(given, [](const auto& item) { return item->id != "quest-dog-tag"; });
    for (const auto& tag : given) tags->RemoveObjectFromGridData(tag, false);
    // Adds to a running total in the save: after 2 returned earlier, handing in 3 makes it 5.
    Record().AdjustIntVariable("dog-tags-returned", static_cast<int>(given.size()));
    const auto parts = Record().GetGridByKey(GridKey::SOLDIER_DOG_TAG_OUTPUT);
    const auto& part = Game().ResearchHelper->researchItemData;
    // A missing output grid ends this loop at once, by which time the tags are already removed and
    // counted.
    for (std::size_t made = 0; parts && made < given.size(); ++made)
        parts->FindSpaceAndAddObjectToGridData(part.Get(), false);
    // Reports whether tags were handed in, not whether the parts found room.
    return !given.empty();
}

} // namespace

// Items are added one by one, so those that fit stay even if a later one finds no room. A quantity
// of zero or less adds nothing.
void MurkwellDialogueRunner::AddItemById(const std::string& id, SerializableGrid& grid, int quantity) {
    for (int added = 0; added < quantity; ++added) AddItem(id, grid);
}

void MurkwellDialogueRunner::RemoveItemById(const std::string& id, int removeCount) {
    const auto item = FindItem("RemoveItemById", id);
    if (!item) return;
    const int count = removeCount == all ? ItemCounts::InInventory(id) : removeCount;
    // The kind of data decides the place: items with a shape for grids leave the hold, others
    // leave the list of owned items without one.
    if (item.As<SpatialItemData>()) {
        TakeOut(Hold(), id, count);
    } else {
        TakeOutOfCabin(id, count);
    }
    TellOfRemoval(*item, NotificationType::ITEM_HANDED_IN);
}

bool MurkwellDialogueRunner::GetHasSpaceForItem(const std::string& id) const {
    const auto item = FindItem<SpatialItemData>("GetHasSpaceForItem", id, "SpatialItemData");
    // The search must have somewhere to write the place it finds; only its yes or no is used here.
    IntVector3 position;
    return item && Hold().FindPositionForObject(item.Get(), position);
}

void AddItemQuestions(MurkwellDialogueRunner& runner) {
    // Binds each answer to the runner, which is also what lets a member function such as
    // GetHasSpaceForItem be registered this way.
    const auto function = [&runner](const char* name, auto answer) { runner.AddFunction(name, &runner, answer); };
    using Text = std::string;

    function("GetCanAffordItemById", [](const Text& id) {
        const auto item = Items().GetItemDataById<SpatialItemData>(id);
        // Funds equal to the value are enough.
        return !item || Record().Funds() >= item->value;
    });
    function("GetNumItemInInventoryById", &ItemCounts::InInventory);
    function("GetNumItemInInventoryAndStorageById",
             [](const Text& id) { return ItemCounts::InInventory(id) + ItemCounts::InStorage(id); });
    function("GetNumItemInInventoryAndNetById",
             [](const Text& id) { return ItemCounts::InInventory(id) + ItemCounts::InTrawlNet(id); });
    function("GetNumItemInStorageById", &ItemCounts::InStorage);
    function("GetNumItemAnywhereById", [](const Text& id) {
        return ItemCounts::InInventory(id) + ItemCounts::InTrawlNet(id) + ItemCounts::InStorage(id);
    });
    function("GetNumFishByIdAndCondition", &CountFishAsFresh);
    function("GetNumItemsByType", [](ItemType type) { return CountOfType(Hold(), type); });
    function("GetNumItemsByTypeAndSubtype",
             [](ItemType type, ItemSubtype subtype) { return CountOfType(Hold(), type, subtype); });
    function("GetNumItemsByTypeAndSubtypeIncludingStorage", [](ItemType type, ItemSubtype subtype) {
        return CountOfType(Hold(), type, subtype) + CountOfType(Record().Storage(), type, subtype);
    });
    function("GetNumItemInGridById", [](const Text& id, GridKey key) {
        return Record().GetNumItemInGridById(id, Record().GetGridByKey(key).Get());
    });
    function("GetHasEquipmentForHarvestType",
             [](HarvestableType type) { return Game().PlayerStats->GetHasEquipmentForHarvestType(type, false); });
    function("GetNumTrophyFish", [] { return ItemCounts::FishAnywhere(&FishItemInstance::IsTrophySize); });
    function("GetNumAberrantFish", [] { return ItemCounts::FishAnywhere(&FishItemInstance::IsAberrant); });
    function("GetNumAberrantFishInInventory",
             [] { return static_cast<int>(ItemCounts::Fish(&Hold(), &FishItemInstance::IsAberrant).size()); });
    function("GetNumOwnedItemsThatCanCatchFish", &CountFishingEquipment);
    function("GetNumDamage", [] { return Record().GetNumberOfDamagedSlots(); });
    function("GetNumDamagedDeployables", [] { return static_cast<int>(Items().GetDamagedDeployables().size()); });
    function("GetHasSpaceForItem", &MurkwellDialogueRunner::GetHasSpaceForItem);
    function("GetNumItemsSoldById", [](const Text& id) {
        const auto transaction = Record().GetItemTransactionById(id);
        // An item with no recorded transaction has been sold zero times.
        return transaction ? transaction->sold : 0;
    });
    function("GetHasEverOwnedItem", [](const Text& id) { return Record().historyOfItemsOwned.Contains(id); });
    function("GetDidAddEnoughFishToMakeBait", &HasFishForBait);
    // Asking this also changes the save: the tags leave their grid, so asking again gives false
    // until new ones are laid in.
    function("TryConvertDogTags", &ConvertDogTags);
}

void AddItemCommands(MurkwellDialogueRunner& runner) {
    const auto command = [&runner](const char* name, auto act) { runner.AddCommand(name, &runner, act); };

    // The word takes only an id, so the lambda fixes the hold as target and one as quantity.
    command("AddItemById", [&runner](const std::string& id) { runner.AddItemById(id, Hold(), 1); });
    command("AddItemToGrid", &AddItemToGrid);
    command("SellItemById", &Sell);
    command("SellSingleTrophyFish",
            [](float multiplier) { SellFirstFish(&FishItemInstance::IsTrophySize, multiplier); });
    command("SellSingleAberrantFish",
            [](float multiplier) { SellFirstFish(&FishItemInstance::IsAberrant, multiplier); });
    command("RemoveItemById", &MurkwellDialogueRunner::RemoveItemById);
    command("RemoveItemByIdInInventoryAndStorage", &RemoveEverywhere);
    command("RemoveFishByIdAndCondition", &RemoveFishAsFresh);
    command("MakeBait", &MakeBait);
}

} // namespace murkwell
