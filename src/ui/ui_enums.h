/*
 * Lists the kinds of windows, notices, colours, screen sides and window movements used by the
 * interface, and gives each enum an overload of Describe that returns a table of its values. Each
 * table is written by hand, so a new value has to be added in two places: the enum and its
 * Describe. The functions are inline because several source files include this header.
 */
#pragma once

#include "core/prelude.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

// Every number is written out, with none at 22 or 28. A value can therefore be added or taken away
// without moving the others, as long as no number is used twice.
enum class UIWindowType {
    NONE = 0,
    INVENTORY = 1,
    DOCK = 2,
    STORAGE = 3,
    MARKET = 4,
    SHIPYARD = 5,
    PLAYER_COMBINED_PANEL = 6,
    SHIPYARD_COMBINED_PANEL = 7,
    SETTINGS = 8,
    GENERIC = 9,
    CABIN = 10,
    DIALOGUE = 11,
    HOME = 12,
    TRAWL_NET = 13,
    REST = 14,
    CHARACTER_DESTINATION = 15,
    RESEARCH = 16,
    PURSUITS = 17,
    MAP = 18,
    MESSAGES = 19,
    ENCYCLOPEDIA = 20,
    UPGRADES = 21,
    SAVE_SLOTS = 23,
    OVERFLOW_STORAGE = 24,
    CONSTRUCTABLE_COMBINED_PANEL = 25,
    CONSTRUCTABLE_PANEL = 26,
    RECIPE_LIST_PANEL = 27,
    RESOLVE_SAVE = 29,
    QUEST_GRID = 30,
};
// The parameter has no name because only its type matters: it selects the overload for this enum.
inline EnumTable Describe(UIWindowType) {
    using enum UIWindowType;
    return EnumTable::Of<NONE, INVENTORY, DOCK, STORAGE, MARKET, SHIPYARD, PLAYER_COMBINED_PANEL,
                         SHIPYARD_COMBINED_PANEL, SETTINGS, GENERIC, CABIN, DIALOGUE, HOME, TRAWL_NET, REST,
                         CHARACTER_DESTINATION, RESEARCH, PURSUITS, MAP, MESSAGES, ENCYCLOPEDIA, UPGRADES, SAVE_SLOTS,
                         OVERFLOW_STORAGE, CONSTRUCTABLE_COMBINED_PANEL, CONSTRUCTABLE_PANEL, RECIPE_LIST_PANEL,
                         RESOLVE_SAVE, QUEST_GRID>();
}

// Numbers follow from the order, starting at 0, so ERROR is 7. A value put in the middle shifts
// all after it; one added at the end moves none.
enum class NotificationType {
    NONE,
    MONEY_GAINED,
    MONEY_LOST,
    BOOK_ADDED,
    BOOK_COMPLETED,
    ITEM_ADDED,
    ITEM_REMOVED,
    ERROR,
    SPOOKY_EVENT,
    QUEST_STARTED,
    QUEST_UPDATED,
    QUEST_COMPLETED,
    EQUIPMENT_DAMAGED,
    EQUIPMENT_REPAIRED,
    DURABILITY_LOST,
    CRAB_POT_DEPLOYED,
    DAMAGE_TAKEN,
    ITEM_HANDED_IN,
    DEBT_REPAID,
    ROT,
    TELEPORT_ANCHOR_PLACED,
    TELEPORT_ANCHOR_RETRIEVED,
    DARK_SPLASH_ADDED,
    ANY_REPAIR_KIT_USED,
};
inline EnumTable Describe(NotificationType) {
    using enum NotificationType;
    return EnumTable::Of<NONE, MONEY_GAINED, MONEY_LOST, BOOK_ADDED, BOOK_COMPLETED, ITEM_ADDED, ITEM_REMOVED, ERROR,
                         SPOOKY_EVENT, QUEST_STARTED, QUEST_UPDATED, QUEST_COMPLETED, EQUIPMENT_DAMAGED,
                         EQUIPMENT_REPAIRED, DURABILITY_LOST, CRAB_POT_DEPLOYED, DAMAGE_TAKEN, ITEM_HANDED_IN,
                         DEBT_REPAID, ROT, TELEPORT_ANCHOR_PLACED, TELEPORT_ANCHOR_RETRIEVED, DARK_SPLASH_ADDED,
                         ANY_REPAIR_KIT_USED>();
}

// Callers pass these to get a colour code from LanguageManager or a coloured amount from
// MoneyText.
enum class MurkwellColorTypeEnum {
    NEUTRAL,
    EMPHASIS,
    POSITIVE,
    NEGATIVE,
    CRITICAL,
    WARNING,
    VALUABLE,
    DISABLED,
};
inline EnumTable Describe(MurkwellColorTypeEnum) {
    using enum MurkwellColorTypeEnum;
    return EnumTable::Of<NEUTRAL, EMPHASIS, POSITIVE, NEGATIVE, CRITICAL, WARNING, VALUABLE, DISABLED>();
}

enum class ScreenSide {
    NONE,
    LEFT,
    RIGHT,
};
inline EnumTable Describe(ScreenSide) {
    using enum ScreenSide;
    return EnumTable::Of<NONE, LEFT, RIGHT>();
}

enum class WindowHideMode {
    NONE,
    CLOSE,
    SWITCH, // it gives way to another window
};
inline EnumTable Describe(WindowHideMode) {
    using enum WindowHideMode;
    return EnumTable::Of<NONE, CLOSE, SWITCH>();
}

enum class ShowDirection {
    EXTEND_RIGHT, // from the left edge
    EXTEND_LEFT,
};
inline EnumTable Describe(ShowDirection) {
    using enum ShowDirection;
    return EnumTable::Of<EXTEND_RIGHT, EXTEND_LEFT>();
}

} // namespace murkwell
