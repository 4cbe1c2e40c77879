/*
 * Keeps a rectangle of cells in step with two lists of items, those on top and those that lie
 * under them. Init lays out the cells and writes the listed items into them; after that, adding
 * and removing change list and cells together through SetInCells. The methods that find space
 * settle a position first and then go through the same adding step. Fill counts walk the upper
 * list and not the cells, looking up the root cell of each item. Listeners hear of changes through
 * the grid's own events, and of added items through the game's events as well.
 */
#include "items/serializable_grid.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/enum_helper.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "items/item_manager.h"
#include "saves/save_data.h"

namespace murkwell {
namespace {

// The fill counts take a request for all kinds as none at all.
template <class Flags>
bool IsAskedFor(Flags flags, Flags request) {
    // Without the first test, a request for ALL would match only an item that has every kind at
    // once.
    return request == Flags::ALL || EnumHelper::Contains(flags, request);
}

} // namespace

// Damage counts only in the underlay slot; what lies on top is not looked at.
bool GridCellData::IsDamaged() const {
    const auto data = underlaySpatialItemInstance ? underlaySpatialItemInstance->GetItemData() : nullptr;
    return data && data->itemType == ItemType::DAMAGE;
}

// The tests run from the items to the cell: something that takes no damage, on top or below, rules
// it out first, then the cell's own settings, and last the state of the shipwright for cells that
// hold equipment.
bool GridCellData::CanDamageThisCell() const {
    for (const auto& item : {spatialItemInstance, underlaySpatialItemInstance}) {
        // An empty slot gives no data and so forbids nothing.
        const auto data = item ? item->GetItemData<SpatialItemData>() : nullptr;
        if (data && data->damageMode == DamageMode::NONE) return false;
    }
    if (acceptedItemType == ItemType::NONE || damageImmune) return false;
    // One shared bit is enough to make this an equipment cell, even if it accepts other kinds too.
    // Cells without that bit need no shipwright.
    if (!EnumHelper::Overlaps(acceptedItemType, ItemType::EQUIPMENT)) return true;
    if (Record().availableDestinations.Contains(Grids().shipwrightDestinationKey)) return true;
    CustomDebug::LogWarning(
        "[GridCellData] CanDamageThisCell() can't damage as cell that holds equipment before "
        "unlocking the shipwright.");
    return false;
}

// Each step rests on the one before. Fresh cells know nothing of groups or items, so both have to
// be written after BuildCells, and the event comes last, when listeners can read a finished grid.
void SerializableGrid::Init(Asset<murkwell::GridConfiguration> newConfiguration, bool clear) {
    CustomDebug::EditorLog("[SerializableGrid] Init(" + newConfiguration->name + ")");
    gridConfiguration = newConfiguration;
    // The argument is false because true would start Init again from within itself.
    if (clear) Clear(false);
    BuildCells();
    // Groups overwrite what the layout gave their cells, and where two groups share a cell the
    // later one wins.
    for (const auto& group : gridConfiguration->cellGroupConfigs) ApplyCellGroupConfig(group);
    for (const auto& item : spatialItems) SetInCells(*item, item);
    for (const auto& item : spatialUnderlayItems) SetInCells(*item, item);
    // This has to wait for the underlay items, as IsOnDamage reads them from the cells and would
    // find no damage before.
    for (const auto& item : spatialItems) item->SetIsOnDamagedCell(IsOnDamage(*item));
    OnGridRefreshed.Raise();
}

void SerializableGrid::BuildCells() {
    const auto& layout = *gridConfiguration;
    // The old cells are replaced, so pointers taken from GetCell before this must not be used
    // afterwards.
    cells.assign(static_cast<std::size_t>(layout.GetSize()), {});
    for (std::size_t place = 0; place < cells.size(); ++place) {
        // Cells run row by row: with 4 columns, place 6 becomes x 2 and y 1.
        cells[place].x = static_cast<int>(place) % layout.columns;
        cells[place].y = static_cast<int>(place) / layout.columns;
        cells[place].acceptedItemType = layout.mainItemType;
        cells[place].acceptedItemSubtype = layout.mainItemSubtype;
        cells[place].acceptedItemData = layout.mainItemData;
    }
}

// The cells below the one hold the other from now on, or nothing.
void SerializableGrid::SetInCells(const SpatialItemInstance& place, const Shared<SpatialItemInstance>& item) {
    const auto data = place.GetItemData<SpatialItemData>();
    if (!data) return;
    // The kind of item decides which slot is written, so an item and the damage below it can share
    // a cell without pushing each other out.
    const auto slot =
        data->isUnderlayItem ? &GridCellData::underlaySpatialItemInstance : &GridCellData::spatialItemInstance;
    // The cells follow from the position stored in the item, which must therefore be set before
    // this is called.
    for (GridCellData* cell : GetCellsAffectedByObjectAtPosition(data->dimensions, place.GetPosition())) {
        cell->*slot = item;
    }
}

bool SerializableGrid::IsOnDamage(const SpatialItemInstance& instance) {
    const auto data = instance.GetItemData<SpatialItemData>();
    if (!data) return false;
    // This is the grid's shared query result, not a copy. IsDamaged starts no new query, so it
    // stays valid through the search.
    const auto& covered = GetCellsAffectedByObjectAtPosition(data->dimensions, instance.GetPosition());
    return std::any_of(covered.begin(), covered.end(), [](const auto* cell) { return cell->IsDamaged(); });
}

void SerializableGrid::Clear(bool reInit) {
    spatialItems.clear();
    spatialUnderlayItems.clear();
    for (GridCellData& cell : cells) cell.spatialItemInstance = nullptr;
    // Init puts the cells back to the layout's state and raises OnGridRefreshed. Without reInit no
    // event is raised here, and the caller has to tell of the change.
    if (reInit) Init(gridConfiguration, false);
}

// Sets kinds, visibility and immunity for the listed cells; the accepted item data stays as the
// layout gave it.
void SerializableGrid::ApplyCellGroupConfig(const CellGroupConfiguration& cgc) {
    for (const IntVector2& place : cgc.cells) {
        GridCellData* cell = GetCell(place.x, place.y);
        // Places outside the grid are passed over, so a group may be larger than the layout.
        if (!cell) continue;
        cell->acceptedItemType = cgc.itemType;
        cell->acceptedItemSubtype = cgc.itemSubtype;
        cell->IsHidden = cgc.isHidden;
        cell->damageImmune = cgc.damageImmune;
    }
}

GridCellData* SerializableGrid::GetCell(int x, int y) {
    // A grid that has not been through Init has no configuration and answers nullptr for any
    // place.
    if (!gridConfiguration || x < 0 || y < 0 || x >= gridConfiguration->columns || y >= gridConfiguration->rows) {
        return nullptr;
    }
    // The reverse of the count in BuildCells: with 4 columns, x 2 and y 1 lead to place 6.
    return &cells[static_cast<std::size_t>(y * gridConfiguration->columns + x)];
}

void SerializableGrid::AddObjectToGridData(Shared<SpatialItemInstance> instance, const IntVector3& position,
                                           bool dispatchEvent, PostCreateAction postCreateAction) {
    const auto data = instance->GetItemData<SpatialItemData>();
    if (!data) return;
    // The position goes into the item first, because SetInCells reads it from there.
    instance->x = position.x;
    instance->y = position.y;
    instance->z = position.z;
    SetInCells(*instance, instance);
    (data->isUnderlayItem ? spatialUnderlayItems : spatialItems).push_back(instance);
    // Without dispatchEvent nobody hears of the item itself, but OnContentsUpdated is still
    // raised.
    if (dispatchEvent) RaiseItemAdded(instance, std::move(postCreateAction));
    OnContentsUpdated.Raise();
}

void SerializableGrid::RemoveObjectFromGridData(Shared<SpatialItemInstance> instance, bool notify) {
    const auto data = instance->GetItemData<SpatialItemData>();
    if (!data) return;
    // The item must still hold the position it was added with, or the wrong cells would be
    // emptied. To move an item, remove it before changing its position.
    SetInCells(*instance, nullptr);
    auto& items = data->isUnderlayItem ? spatialUnderlayItems : spatialItems;
    // An item missing from the list is no error; the events are raised all the same.
    if (const auto place = std::find(items.begin(), items.end(), instance); place != items.end()) items.erase(place);
    if (notify) OnItemRemoved.Raise(instance);
    OnContentsUpdated.Raise();
}

Shared<SpatialItemInstance> SerializableGrid::FindSpaceAndAddObjectToGridData(const SpatialItemData* itemData,
                                                                              bool dispatchEvent,
                                                                              PostCreateAction postCreateAction) {
    IntVector3 position;
    // Room is sought before an item is made, so a full grid leaves no stray instance behind. The
    // search starts at rotation 0.
    if (!FindPositionForObject(itemData, position, 0, true)) return {};
    return AddNewItem(*itemData, position, dispatchEvent, std::move(postCreateAction));
}

Shared<SpatialItemInstance> SerializableGrid::FindRandomSpaceAndAddObjectToGridData(const SpatialItemData* itemData,
                                                                                    bool dispatchEvent,
                                                                                    PostCreateAction postCreateAction) {
    IntVector3 position;
    if (!FindRandomPositionForObject(itemData, position)) return {};
    return AddNewItem(*itemData, position, dispatchEvent, std::move(postCreateAction));
}

Shared<SpatialItemInstance> SerializableGrid::AddNewItem(const SpatialItemData& itemData, const IntVector3& position,
                                                         bool dispatchEvent, PostCreateAction postCreateAction) {
    auto instance = Items().CreateItem<SpatialItemInstance>(&itemData);
    // If no item could be made, the grid stays unchanged and the caller gets the empty result.
    if (instance) AddObjectToGridData(instance, position, dispatchEvent, std::move(postCreateAction));
    return instance;
}

// Repeats the news of an item without touching lists or cells, and with no action for the new
// view.
void SerializableGrid::ForceTriggerItemAddEvent(Shared<SpatialItemInstance> instance) { RaiseItemAdded(instance, {}); }

void SerializableGrid::RaiseItemAdded(const Shared<SpatialItemInstance>& instance, PostCreateAction postCreateAction) {
    OnItemAdded.Raise(instance, std::move(postCreateAction));
    // Where the game's events do not exist, the grid's own listeners have still been told. Past
    // this line a configuration is needed, so Init must have run.
    if (!GameEvents::Instance) return;
    Events().TriggerItemAddedEvent(instance, gridConfiguration->itemsInThisBelongToPlayer);
}

Shared<SpatialItemInstance> SerializableGrid::GetItemAtPosition(const IntVector3& position) {
    // Answers with the upper item alone, and the rotation in z plays no part.
    const GridCellData* cell = GetCell(position.x, position.y);
    return cell ? cell->spatialItemInstance : nullptr;
}

GridCellData* SerializableGrid::GetRootCellForObject(const SpatialItemInstance& instance) {
    return GetCell(instance.x, instance.y);
}

// An item counts with its whole size or not at all, as its root cell stands for the rest: one of
// size 3 adds 3 or 0. The root passed to the test may be nullptr, and the test has to deal with
// that. Underlay items are not counted.
template <class Counts>
int SerializableGrid::AddUpSizes(Counts counts) {
    int filled = 0;
    for (const auto& item : spatialItems) {
        const auto data = item->GetItemData<SpatialItemData>();
        if (data && counts(*data, GetRootCellForObject(*item))) filled += data->GetSize();
    }
    return filled;
}

int SerializableGrid::GetFilledCells(ItemSubtype itemSubtype) {
    return AddUpSizes([&](const SpatialItemData& data, const GridCellData* root) {
        // Items rooted in a hidden cell or outside the grid are left out.
        return root && !root->IsHidden && IsAskedFor(data.itemSubtype, itemSubtype);
    });
}

int SerializableGrid::GetFilledCells(ItemSubtype itemSubtype, ItemSubtype excludeType) {
    return AddUpSizes([&](const SpatialItemData& data, const GridCellData* root) {
        // NONE has no bits, and every kind contains that, so without the first test it would
        // exclude everything. An excluded kind stays out even if it is also asked for. Hidden
        // cells make no difference to this count.
        const bool isExcluded = excludeType != ItemSubtype::NONE && IsAskedFor(data.itemSubtype, excludeType);
        return root && !isExcluded && IsAskedFor(data.itemSubtype, itemSubtype);
    });
}

int SerializableGrid::GetFilledCells(ItemType itemType) {
    return AddUpSizes([&](const SpatialItemData& data, const GridCellData* root) {
        // Unlike the counts by subtype, this one takes in an item whose root lies outside the
        // grid.
        return !(root && root->IsHidden) && IsAskedFor(data.itemType, itemType);
    });
}

float SerializableGrid::GetFillProportional(ItemSubtype itemSubtype) {
    return ShareOfVisibleCells(GetFilledCells(itemSubtype));
}

float SerializableGrid::GetFillProportional(ItemSubtype itemSubtype, ItemSubtype excludeType) {
    return ShareOfVisibleCells(GetFilledCells(itemSubtype, excludeType));
}

float SerializableGrid::ShareOfVisibleCells(int filled) const {
    const int visible = GetCountNonHiddenCells();
    // A grid without visible cells gives 0 instead of a division by zero; 12 filled of 48 visible
    // give 0.25.
    return visible == 0 ? 0 : static_cast<float>(filled) / static_cast<float>(visible);
}

int SerializableGrid::GetCountNonHiddenCells() const {
    return static_cast<int>(std::count_if(cells.begin(), cells.end(), [](const auto& cell) { return !cell.IsHidden; }));
}

int SerializableGrid::GetCountCellsAcceptingType(ItemType itemType) const {
    return static_cast<int>(std::count_if(cells.begin(), cells.end(), [&](const auto& cell) {
        // The cell has to accept every bit of the kind asked for; one shared bit is not enough.
        return !cell.IsHidden && EnumHelper::Contains(cell.acceptedItemType, itemType);
    }));
}

bool SerializableGrid::IsOfType(const SpatialItemInstance& item, ItemType itemTypes, ItemSubtype itemSubtypes) {
    const auto data = item.GetItemData<SpatialItemData>();
    // Both kinds must match in every bit asked for. NONE asks for no bits, which is how a call
    // that names no subtype finds them all.
    return data && EnumHelper::Contains(data->itemType, itemTypes) &&
           EnumHelper::Contains(data->itemSubtype, itemSubtypes);
}

// A new field that is to outlast a save has to be named here too, or be rebuilt in Init like the
// cells.
void SerializableGrid::Describe(TypeBuilder<SerializableGrid>& type) {
    type.Saveable();
    type.Fields<&SerializableGrid::spatialUnderlayItems, &SerializableGrid::spatialItems>();
}

} // namespace murkwell
