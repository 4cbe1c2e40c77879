#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/events/event.h"
#include "engine/math/decimal.h"
#include "engine/math/vectors.h"
#include "engine/objects/shared.h"
#include "items/item_data.h"

namespace murkwell {

// One owned item: it names its definition and keeps what differs from copy to copy. All of it lies in save files.
class ItemInstance : public Trackable {
public:
    std::string id;

    // The definition, when there is one and it is of the class.
    template <class T = ItemData>
    Asset<T> GetItemData() const {
        return FindItemData().As<T>();
    }

    static void Describe(TypeBuilder<ItemInstance>& type);

private:
    Asset<ItemData> FindItemData() const;

    mutable Asset<ItemData> _itemData;
};

class NonSpatialItemInstance : public ItemInstance {
public:
    bool isNew = false;

    // New ones come first.
    int CompareTo(const NonSpatialItemInstance* other) const;

    static void Describe(TypeBuilder<NonSpatialItemInstance>& type);
};

class ResearchableItemInstance final : public NonSpatialItemInstance {
public:
    bool isActive = false; // the book that is being read now
    float progress = 0;    // from 0 to 1

    bool IsResearchComplete() const { return progress >= 1; }

    static void Describe(TypeBuilder<ResearchableItemInstance>& type);
};

class SpatialItemInstance : public ItemInstance {
public:
    int x = 0; // the cell of its root
    int y = 0;
    int z = 0;            // its rotation: 0, 90, 180 or 270 degrees
    float durability = 0; // days left
    bool seen = false;

    Event<> OnDamagedStatusChanged;
    Event<> OnDurabilityRepaired;
    Event<> OnInfected;

    bool GetIsOnDamagedCell() const { return isOnDamagedCell; }
    void SetIsOnDamagedCell(bool onDamagedCell);

    // They act on items that wear down by days.
    void ChangeDurability(float changeInDays);
    float GetMissingDurabilityAmount() const;
    void RepairToFullDurability();
    float GetMaxDurability() const;

    IntVector3 GetPosition() const { return {x, y, z}; }
    // The same kind of item at the same place, turned the same way.
    bool Equals(const SpatialItemInstance* other) const;

    static void Describe(TypeBuilder<SpatialItemInstance>& type);

private:
    bool isOnDamagedCell = false;
};

class FishItemInstance final : public SpatialItemInstance {
public:
    float size = 0; // from 0, the smallest of its kind, to 1
    float freshness = 0;
    bool isInfected = false;

    Decimal GetSaleModifierForSize() const;
    Decimal GetSaleModifierForFreshness() const;
    bool IsTrophySize() const;
    bool IsAberrant() const;
    void Infect();

    static void Describe(TypeBuilder<FishItemInstance>& type);
};

} // namespace murkwell
