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
    return {"GridMode",
            {{"NONE", NONE},
             {"DEFAULT", DEFAULT},
             {"STORAGE", STORAGE},
             {"SELL_TYPE", SELL_TYPE},
             {"SELL_SPECIFIC", SELL_SPECIFIC},
             {"BUY", BUY},
             {"EQUIPMENT", EQUIPMENT},
             {"MAINTENANCE", MAINTENANCE}}};
}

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
    return {"GridObjectState",
            {{"NONE", NONE},
             {"IN_INVENTORY", IN_INVENTORY},
             {"IN_STORAGE", IN_STORAGE},
             {"IN_SHOP", IN_SHOP},
             {"BEING_HARVESTED", BEING_HARVESTED},
             {"IN_QUEST_GRID", IN_QUEST_GRID},
             {"IS_HINT", IS_HINT},
             {"JUST_PURCHASED", JUST_PURCHASED},
             {"MYSTERY", MYSTERY},
             {"IN_TRAY", IN_TRAY}}};
}

enum class PresetGridMode {
    NONE,
    CREATE,
    SILHOUETTE,
    MYSTERY,
};
inline EnumTable Describe(PresetGridMode) {
    using enum PresetGridMode;
    return {"PresetGridMode", {{"NONE", NONE}, {"CREATE", CREATE}, {"SILHOUETTE", SILHOUETTE}, {"MYSTERY", MYSTERY}}};
}

// What a cell looks like.
enum class CellType { HIDDEN, REGULAR, OCCUPIED, HAS_TYPE };
inline EnumTable Describe(CellType) {
    using enum CellType;
    return {"CellType", {{"HIDDEN", HIDDEN}, {"REGULAR", REGULAR}, {"OCCUPIED", OCCUPIED}, {"HAS_TYPE", HAS_TYPE}}};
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
    return {"CellState", {{"REGULAR", REGULAR}, {"VALID", VALID}, {"INVALID", INVALID}, {"SEMI_VALID", SEMI_VALID}}};
}

} // namespace murkwell
