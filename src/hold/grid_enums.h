/*
 * Defines the modes, states and looks that the grid code shares, each with a Describe overload
 * that gives its values to the reflection system. The overload is found by the type of its unnamed
 * argument. A new value has to be added to the enum and to its table, because the tables spell
 * their values out.
 */
#pragma once

#include "core/prelude.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

enum class GridMode {
    NONE,
    DEFAULT,
    STORAGE,
    SELL_TYPE,
    SELL_SPECIFIC,
    BUY,
    EQUIPMENT,
    MAINTENANCE,
};
inline EnumTable Describe(GridMode) {
    using enum GridMode;
    return EnumTable::Of<NONE, DEFAULT, STORAGE, SELL_TYPE, SELL_SPECIFIC, BUY, EQUIPMENT, MAINTENANCE>();
}

// Used for single objects and also for whole grids: a cell takes its grid's default state, by
// which handlers tell the cargo from the storage.
enum class GridObjectState {
    NONE,
    IN_INVENTORY,
    IN_STORAGE,
    IN_SHOP,
    BEING_HARVESTED,
    IN_QUEST_GRID,
    IS_HINT,
    JUST_PURCHASED,
    MYSTERY,
    IN_TRAY,
};
inline EnumTable Describe(GridObjectState) {
    using enum GridObjectState;
    return EnumTable::Of<NONE, IN_INVENTORY, IN_STORAGE, IN_SHOP, BEING_HARVESTED, IN_QUEST_GRID, IS_HINT,
                         JUST_PURCHASED, MYSTERY, IN_TRAY>();
}

enum class PresetGridMode {
    NONE,
    CREATE,
    SILHOUETTE,
    MYSTERY,
};
inline EnumTable Describe(PresetGridMode) {
    using enum PresetGridMode;
    return EnumTable::Of<NONE, CREATE, SILHOUETTE, MYSTERY>();
}

// What a cell looks like.
enum class CellType { HIDDEN, REGULAR, OCCUPIED, HAS_TYPE };
inline EnumTable Describe(CellType) {
    using enum CellType;
    return EnumTable::Of<HIDDEN, REGULAR, OCCUPIED, HAS_TYPE>();
}

// What a cell says about the item that is held over it.
enum class CellState {
    REGULAR,
    VALID,
    INVALID,
    SEMI_VALID,
};
inline EnumTable Describe(CellState) {
    using enum CellState;
    return EnumTable::Of<REGULAR, VALID, INVALID, SEMI_VALID>();
}

} // namespace murkwell
