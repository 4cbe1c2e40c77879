#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/events/event.h"
#include "engine/math/vectors.h"
#include "engine/objects/shared.h"
#include "items/grid_configuration.h"
#include "items/item_instance.h"

namespace murkwell {

class GridObject;

struct GridCellData {
    int x = 0;
    int y = 0;
    bool damageImmune = false;
    bool IsHidden = false;
    ItemType acceptedItemType = ItemType::GENERAL;
    ItemSubtype acceptedItemSubtype = ItemSubtype::NONE;
    Asset<ItemData> acceptedItemData;
    Shared<SpatialItemInstance> spatialItemInstance;
    Shared<SpatialItemInstance> underlaySpatialItemInstance; // damage and whatever else lies under items

    bool ContainsObject() const { return bool(spatialItemInstance); }
    bool DoesCellAcceptItem(const SpatialItemData& itemData) const;
    bool CanDamageThisCell() const;
    bool IsDamaged() const;
};

// Called by a grid's screen with the view that it makes for a new item.
using PostCreateAction = Callback<Ref<GridObject>>;

// Items in a rectangle of cells, each covering a shape of them at one of four rotations. Saves hold the two lists
// only; Init builds the cells. Columns count to the right, rows downwards.
class SerializableGrid final : public Trackable {
public:
    std::vector<Shared<SpatialItemInstance>> spatialUnderlayItems;
    std::vector<Shared<SpatialItemInstance>> spatialItems;

    Event<Shared<SpatialItemInstance>, PostCreateAction> OnItemAdded;
    Event<Shared<SpatialItemInstance>> OnItemRemoved;
    Event<> OnContentsUpdated; // after every change, last
    Event<> OnGridRefreshed;   // the whole grid is to be shown anew

    void Init(Asset<murkwell::GridConfiguration> gridConfiguration, bool clear);
    void Clear(bool reInit);
    void ApplyCellGroupConfig(const CellGroupConfiguration& cgc);
    void TriggerRefreshEvent() { OnGridRefreshed.Raise(); }
    const Asset<murkwell::GridConfiguration>& GridConfiguration() const { return gridConfiguration; }

    GridCellData* GetCell(int x, int y); // nullptr outside the grid
    // The result is valid until the next query.
    const std::vector<GridCellData*>& GetCellsAffectedByObjectAtPosition(const std::vector<IntVector2>& dimensions,
                                                                         const IntVector3& position);
    bool TestPos(const SpatialItemData& itemData, int x, int y, int z, IntVector3& position);
    // Tries one rotation everywhere before the next, or all of them at each cell.
    bool FindPositionForObject(const SpatialItemData* itemData, IntVector3& position, int startZ = 0,
                               bool prioritizeRotation = false);
    bool FindRandomPositionForObject(const SpatialItemData* itemData, IntVector3& position);

    // Makes no test whether the item fits.
    void AddObjectToGridData(Shared<SpatialItemInstance> instance, const IntVector3& position, bool dispatchEvent,
                             PostCreateAction postCreateAction = {});
    void RemoveObjectFromGridData(Shared<SpatialItemInstance> instance, bool notify);
    // They make a new item where there is room, and answer none where there is not.
    Shared<SpatialItemInstance> FindSpaceAndAddObjectToGridData(const SpatialItemData* itemData, bool dispatchEvent,
                                                                PostCreateAction postCreateAction = {});
    Shared<SpatialItemInstance> FindRandomSpaceAndAddObjectToGridData(const SpatialItemData* itemData,
                                                                      bool dispatchEvent,
                                                                      PostCreateAction postCreateAction = {});
    void ForceTriggerItemAddEvent(Shared<SpatialItemInstance> instance);

    Shared<SpatialItemInstance> GetItemAtPosition(const IntVector3& position);
    GridCellData* GetRootCellForObject(const SpatialItemInstance& instance);
    bool IsOnDamage(const SpatialItemInstance& instance); // with any part of it

    int GetFilledCells(ItemSubtype itemSubtype);
    int GetFilledCells(ItemSubtype itemSubtype, ItemSubtype excludeType);
    int GetFilledCells(ItemType itemType);
    float GetFillProportional(ItemSubtype itemSubtype);
    float GetFillProportional(ItemSubtype itemSubtype, ItemSubtype excludeType);
    int GetCountNonHiddenCells() const;
    int GetCountCellsAcceptingType(ItemType itemType) const;

    // Those whose kinds contain every bit asked for. An item of another class is left out.
    template <class T = SpatialItemInstance>
    std::vector<Shared<T>> GetAllItemsOfType(ItemType itemTypes, ItemSubtype itemSubtypes = ItemSubtype::NONE) const {
        std::vector<Shared<T>> found;
        for (const auto& item : spatialItems) {
            if (!IsOfType(*item, itemTypes, itemSubtypes)) continue;
            if (auto match = item.template As<T>()) found.push_back(std::move(match));
        }
        return found;
    }

    static void Describe(TypeBuilder<SerializableGrid>& type);

private:
    static bool IsOfType(const SpatialItemInstance& item, ItemType itemTypes, ItemSubtype itemSubtypes);
    void BuildCells();
    void SetInCells(const SpatialItemInstance& place, const Shared<SpatialItemInstance>& item);
    Shared<SpatialItemInstance> AddNewItem(const SpatialItemData& itemData, const IntVector3& position,
                                           bool dispatchEvent, PostCreateAction postCreateAction);
    void RaiseItemAdded(const Shared<SpatialItemInstance>& instance, PostCreateAction postCreateAction);
    template <class Counts>
    int AddUpSizes(Counts counts);
    float ShareOfVisibleCells(int filled) const;

    Asset<murkwell::GridConfiguration> gridConfiguration;
    std::vector<GridCellData> cells; // row by row
    std::vector<GridCellData*> cellsAffectedByQuery;
};

} // namespace murkwell
