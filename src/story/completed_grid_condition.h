#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "items/item_enums.h"

namespace murkwell {

class SerializableGrid;
class SpatialItemData;

// Tells whether a quest grid holds what is wanted. Items that lie under others never count.
class CompletedGridCondition {
public:
    virtual ~CompletedGridCondition() = default;
    virtual bool Evaluate(const SerializableGrid& grid) const = 0;

    static void Describe(TypeBuilder<CompletedGridCondition>& type);
};

class ItemCountCondition final : public CompletedGridCondition {
public:
    Asset<SpatialItemData> item;
    int count = 0;
    bool allowLinkedAberrations = false; // aberrant fish count for their ordinary kind

    bool Evaluate(const SerializableGrid& grid) const override;
    int CountItems(const SerializableGrid& grid) const;

    static void Describe(TypeBuilder<ItemCountCondition>& type);
};

class EmptyCondition final : public CompletedGridCondition {
public:
    bool Evaluate(const SerializableGrid& grid) const override;

    static void Describe(TypeBuilder<EmptyCondition>& type);
};

// Nothing but these kinds, and enough cells of them.
class CellCountOfItemTypeAndSubtypeCondition final : public CompletedGridCondition {
public:
    ItemType itemType = ItemType::NONE;
    ItemSubtype itemSubtype = ItemSubtype::NONE;
    int targetCellCount = 0;

    bool Evaluate(const SerializableGrid& grid) const override;

    static void Describe(TypeBuilder<CellCountOfItemTypeAndSubtypeCondition>& type);
};

// Nothing but these kinds, and exactly so many items.
class ExactCountOfItemTypeAndSubtypeCondition final : public CompletedGridCondition {
public:
    ItemType itemType = ItemType::NONE;
    ItemSubtype itemSubtype = ItemSubtype::NONE;
    int targetItemCount = 0;

    bool Evaluate(const SerializableGrid& grid) const override;

    static void Describe(TypeBuilder<ExactCountOfItemTypeAndSubtypeCondition>& type);
};

class AberrationCountCondition final : public CompletedGridCondition {
public:
    int targetItemCount = 0;

    bool Evaluate(const SerializableGrid& grid) const override;

    static void Describe(TypeBuilder<AberrationCountCondition>& type);
};

} // namespace murkwell
