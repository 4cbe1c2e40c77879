/*
 * Loads the definitions of all items, finds them by id, makes items from them and puts these into
 * a grid or the cabin. Load fills both the list and the table by id, and OnGameEnded empties them,
 * so lookups find something only in between. One MakeItem builds straight from a definition, while
 * the other starts from an id and sends fish through CreateFishItem. AddItemById joins the steps,
 * and whatever enters a grid here also passes through SetItemSeen, which keeps the history and the
 * catch counts.
 */
#include "items/item_manager.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "core/math_util.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_poi.h"
#include "points/poi_manager.h"
#include "saves/save_data.h"
#include "texts/language_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

// A fish gets a size and full freshness, and its durability stays 0. Any other spatial item starts
// with the durability that its definition gives.
Shared<ItemInstance> MakeSpatialItem(const SpatialItemData& data) {
    if (data.itemType == ItemType::GENERAL && data.itemSubtype == ItemSubtype::FISH) {
        const auto fish = MakeShared<FishItemInstance>();
        fish->size = MathUtil::GetRandomGaussian(0, 1);
        fish->freshness = Config().maxFreshness;
        return fish;
    }
    const auto item = MakeShared<SpatialItemInstance>();
    item->durability = data.GetStartDurability();
    return item;
}

Shared<ItemInstance> MakeCabinItem(const NonSpatialItemData& data) {
    // The class has to be chosen here, since only a ResearchableItemInstance has progress and can
    // be active. AddToCabin later tells a book by that same class.
    const bool isBook = dynamic_cast<const ResearchableItemData*>(&data);
    const Shared<NonSpatialItemInstance> item =
        isBook ? Shared<NonSpatialItemInstance>(MakeShared<ResearchableItemInstance>())
               : MakeShared<NonSpatialItemInstance>();
    item->isNew = true;
    return item;
}

void TellOfNewItem(const ItemData& data, NotificationType type, const char* key) {
    const GameManager& game = Game();
    // Without a UI the message is dropped, but the item has already been added by then.
    if (!game.UI) return;
    game.UI->ShowNotificationWithItemName(type, key, data.itemNameKey, ColourOf(MurkwellColorTypeEnum::POSITIVE));
}

void AddToCabin(const Shared<NonSpatialItemInstance>& item) {
    // When the save answers false, no message appears, yet AddItemById still returns the item to
    // its caller.
    if (!Record().AddNonSpatialItemInstance(item)) return;
    const bool isBook = bool(item.As<ResearchableItemInstance>());
    TellOfNewItem(*item->GetItemData(), isBook ? NotificationType::BOOK_ADDED : NotificationType::ITEM_ADDED,
                  "notification.cabin-item-added");
}

Ref<HarvestPOI> EmptiestSpotWith(const ItemData& itemData) {
    Ref<HarvestPOI> emptiest;
    for (const auto& spot : Game().POIManager->GetHarvestPOIs()) {
        if (!spot || !spot->harvestable || !spot->harvestable->ContainsItem(itemData)) continue;
        // The strict comparison keeps the first of equals: with stocks of 3, 1 and 1 the second
        // spot is chosen. If no spot holds the item, the result is empty.
        if (!emptiest || spot->Stock() < emptiest->Stock()) emptiest = spot;
    }
    return emptiest;
}

} // namespace

void ItemManager::OnCreated() {
    CustomDebug::EditorLog("[ItemManager] OnCreated()");
    Game().OnGameStarted.Add(this, &ItemManager::OnGameStarted);
    Game().OnGameEnded.Add(this, &ItemManager::OnGameEnded);
}

Task<void> ItemManager::Load() {
    CustomDebug::EditorLog("[ItemManager] Load()");
    // Cleared before the wait, so HasLoaded says no while the load is under way, and goes on
    // saying so if it ends with an error. The old list stays in place until the new one has
    // arrived.
    hasLoaded = false;
    const std::string label = itemDataAssetLabelReference;
    auto items = co_await Assets::LoadLabelled<ItemData>(label);
    allItems = std::move(items);
    itemsById.Clear();
    for (const auto& item : allItems) {
        // The first definition with an id wins. A later one with the same id stays in allItems, so
        // GetAllItemsOfType still returns it, though a lookup by id doesn't.
        if (!itemsById.Contains(item->id)) itemsById[item->id] = item;
    }
    hasLoaded = true;
}

void ItemManager::OnGameStarted() {
    CustomDebug::EditorLog("[ItemManager] OnGameStarted()");
    for (const auto& runner : coroutineRunners) Instantiate(runner);
    Events().OnItemDestroyed.Add(this, &ItemManager::OnItemDestroyed);
    AddTerminalCommands();
}

void ItemManager::OnGameEnded() {
    CustomDebug::EditorLog("[ItemManager] OnGameEnded()");
    Console::RemoveAllOf(*this);
    // From here on no item can be found or made by id until Load has run again; OnGameStarted
    // doesn't call it.
    allItems.clear();
    itemsById.Clear();
    hasLoaded = false;
    // The events may be gone before this manager hears of the end, hence the test.
    if (GameEvents::Instance) Events().OnItemDestroyed.Remove(this, &ItemManager::OnItemDestroyed);
}

Asset<ItemData> ItemManager::FindItemData(const std::string& id) const { return itemsById.GetOr(id, nullptr); }

std::vector<Asset<SpatialItemData>> ItemManager::GetSpatialItemDataBySubtype(ItemSubtype itemSubtype) const {
    auto items = GetAllItemsOfType<SpatialItemData>();
    std::erase_if(items, [&](const auto& item) { return item->itemSubtype != itemSubtype; });
    return items;
}

// A null definition gives no item, because dynamic_cast turns null into null and both branches are
// passed over. The same happens with a definition that is neither spatial nor for the cabin.
Shared<ItemInstance> ItemManager::MakeItem(const ItemData* itemData) const {
    Shared<ItemInstance> item;
    if (const auto* spatial = dynamic_cast<const SpatialItemData*>(itemData)) item = MakeSpatialItem(*spatial);
    if (const auto* cabin = dynamic_cast<const NonSpatialItemData*>(itemData)) item = MakeCabinItem(*cabin);
    if (item) item->id = itemData->id;
    return item;
}

Shared<ItemInstance> ItemManager::MakeItem(const std::string& itemId) {
    const auto data = FindItemData(itemId);
    if (!data) {
        CustomDebug::EditorLogError("[ItemManager] CreateItem() invalid itemId '" + itemId + "'");
        return {};
    }
    // A fish asked for by id goes through CreateFishItem, with aberrations forbidden and any size
    // allowed. Other items are built directly.
    if (!data.As<FishItemData>()) return MakeItem(data.Get());
    return CreateFishItem(itemId, FishAberrationGenerationMode::FORBID, false, FishSizeGenerationMode::ANY, 1);
}

Shared<ItemInstance> ItemManager::AddItemById(const std::string& itemId, SerializableGrid* grid, bool dispatchEvent) {
    const auto item = MakeItem(itemId);
    if (!item) {
        CustomDebug::EditorLogError("[ItemManager] AddItemById() failed to add item '" + itemId + "'");
        return {};
    }
    if (const auto cabinItem = item.As<NonSpatialItemInstance>()) AddToCabin(cabinItem);
    // The grid matters only to spatial items. If it is null, such an item is returned without a
    // place, and it is not marked as seen.
    if (const auto gridItem = item.As<SpatialItemInstance>(); gridItem && grid) {
        AddToGrid(gridItem, *grid, dispatchEvent);
    }
    return item;
}

void ItemManager::AddToGrid(const Shared<SpatialItemInstance>& item, SerializableGrid& grid, bool dispatchEvent) {
    const auto data = item->GetItemData<SpatialItemData>();
    IntVector3 position;
    // Leaving here also skips SetItemSeen, so an item without room changes neither the history nor
    // the catch count.
    if (!grid.FindPositionForObject(data.Get(), position)) return;
    grid.AddObjectToGridData(item, position, dispatchEvent);
    SetItemSeen(item);
    TellOfNewItem(*data, NotificationType::ITEM_ADDED, "notification.item-added");
}

void ItemManager::AddObjectToInventory(Shared<SpatialItemInstance> item, const IntVector3& position, bool notify) {
    Hold().AddObjectToGridData(item, position, notify);
    SetItemSeen(item);
}

void ItemManager::SetItemSeen(Shared<SpatialItemInstance> item) {
    if (item->seen) return;
    // Set before the event goes out, so that a listener that leads back here returns at once and
    // the fish isn't counted twice.
    item->seen = true;
    SaveData& save = Record();
    save.historyOfItemsOwned.Add(item->id);
    Events().TriggerItemSeen(item);

    const auto fish = item.As<FishItemInstance>();
    if (!fish) return;
    save.IncrementCaughtCounterById(fish->id);
    if (const auto species = fish->GetItemData<FishItemData>()) save.RecordFishSize(*species, fish->size);
    if (fish->IsTrophySize()) Events().TriggerTrophyFishCaught(fish);
}

void ItemManager::MarkNonSpatialItemAsSeen(Shared<NonSpatialItemInstance> item) {
    if (!item) return;
    item->isNew = false;
    Events().TriggerHasUnseenItemsChanged();
}

void ItemManager::SetActiveResearchableItem(Shared<ItemInstance> item) {
    for (const auto& book : Record().GetResearchableItemInstances(false)) {
        // Every book in the list is written, not just the chosen one, which puts the former one
        // away. The event goes out even when the chosen book was active already.
        book->isActive = book == item;
        if (book->isActive && GameEvents::Instance) Events().TriggerBookReadStarted(book);
    }
}

float ItemManager::GetInstallTimeForItem(const SpatialItemData& itemData) const {
    // Grows in step with the size: at 0.5 per square, an item of size 4 takes 2.
    return Config().equipmentInstallTimePerSquare * static_cast<float>(itemData.GetSize());
}

// Some things must never run out: what is lost goes back into the sea.
void ItemManager::OnItemDestroyed(Asset<SpatialItemData> itemData, bool) {
    const auto harvestable = itemData.As<HarvestableItemData>();
    if (!harvestable || !harvestable->regenHarvestSpotOnDestroy) return;
    if (const auto spot = EmptiestSpotWith(*harvestable)) spot->AddStock(1, true);
}

void ItemManager::Describe(TypeBuilder<ItemManager>& type) {
    type.Base<Component>();
    type.Fields<&ItemManager::itemDataAssetLabelReference, &ItemManager::coroutineRunners,
                &ItemManager::DebugNextFishSize>();
    type.Property<&ItemManager::HasLoaded>("HasLoaded");
}

} // namespace murkwell
