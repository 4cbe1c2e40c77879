/*
 * Defines the categories by which items are sorted, filtered and configured, each with a Describe
 * overload that hands its values to reflection. The overload is chosen by the type of its unnamed
 * argument, whose value isn't read. Enums meant to be combined use powers of two, with NONE as 0
 * and ALL as -1, and pass FLAGS; the others count up from 0 and hold one choice. The tables are
 * written by hand, so a new value has to be added in both places.
 */
#pragma once

#include "core/prelude.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

enum class ItemType {
    NONE = 0,
    GENERAL = 1,
    EQUIPMENT = 2,
    DAMAGE = 4,
    // All bits are set in -1, so it also covers any flag added later.
    ALL = -1,
};
inline EnumTable Describe(ItemType) {
    using enum ItemType;
    return EnumTable::Of<NONE, GENERAL, EQUIPMENT, DAMAGE, ALL>(EnumTable::FLAGS);
}

// FISH and RELIC together make 1 + 16 = 17. GENERAL is 8 here but 1 in ItemType, so the numbers of
// the two enums can't be exchanged.
enum class ItemSubtype {
    NONE = 0,
    FISH = 1,
    ENGINE = 2,
    ROD = 4,
    GENERAL = 8,
    RELIC = 16,
    TRINKET = 32,
    MATERIAL = 64,
    LIGHT = 128,
    POT = 256,
    NET = 512,
    MURKWELL = 1024,
    GADGET = 2048,
    ALL = -1,
};
inline EnumTable Describe(ItemSubtype) {
    using enum ItemSubtype;
    return EnumTable::Of<NONE, FISH, ENGINE, ROD, GENERAL, RELIC, TRINKET, MATERIAL, LIGHT, POT, NET, MURKWELL, GADGET,
                         ALL>(EnumTable::FLAGS);
}

enum class DamageMode {
    NONE,
    DURABILITY,
    OPERATION,
    DESTROY,
};
inline EnumTable Describe(DamageMode) {
    using enum DamageMode;
    return EnumTable::Of<NONE, DURABILITY, OPERATION, DESTROY>();
}

// NONE comes last here, so a value of zero means FREE and not that moving is forbidden.
enum class MoveMode {
    FREE,
    INSTALL,
    NONE,
};
inline EnumTable Describe(MoveMode) {
    using enum MoveMode;
    return EnumTable::Of<FREE, INSTALL, NONE>();
}

enum class HarvestableType {
    NONE,
    COASTAL,
    SHALLOW,
    OCEANIC,
    ABYSSAL,
    HADAL,
    VOLCANIC,
    MANGROVE,
    MURKWELL,
    CRAB,
    ICE,
    // Equals the number of values before it, 11 with NONE included, as long as it stays last.
    COUNT,
};
inline EnumTable Describe(HarvestableType) {
    using enum HarvestableType;
    return EnumTable::Of<NONE, COASTAL, SHALLOW, OCEANIC, ABYSSAL, HADAL, VOLCANIC, MANGROVE, MURKWELL, CRAB, ICE,
                         COUNT>();
}

enum class HarvestPOICategory {
    NONE,
    FISH_SMALL,
    FISH_MEDIUM,
    FISH_LARGE,
    TRINKET,
    MATERIAL,
    RELIC,
};
inline EnumTable Describe(HarvestPOICategory) {
    using enum HarvestPOICategory;
    return EnumTable::Of<NONE, FISH_SMALL, FISH_MEDIUM, FISH_LARGE, TRINKET, MATERIAL, RELIC>();
}

// Has no NONE, so zero already names a real game.
enum class HarvestMinigameType {
    FISHING_RADIAL,
    FISHING_PENDULUM,
    FISHING_BALL_CATCHER,
    FISHING_DIAMOND,
    MURKWELL_RADIAL,
    FISHING_SPIRAL,
};
inline EnumTable Describe(HarvestMinigameType) {
    using enum HarvestMinigameType;
    return EnumTable::Of<FISHING_RADIAL, FISHING_PENDULUM, FISHING_BALL_CATCHER, FISHING_DIAMOND, MURKWELL_RADIAL,
                         FISHING_SPIRAL>();
}

enum class GadgetEffect {
    NONE,
    MURKWELL_SPEED,
    TURN_SPEED,
    REVERSE_SPEED,
    FISHING_SPEED,
    HEAT_SINK,
    TRAWL_CATCH_RATE,
};
inline EnumTable Describe(GadgetEffect) {
    using enum GadgetEffect;
    return EnumTable::Of<NONE, MURKWELL_SPEED, TURN_SPEED, REVERSE_SPEED, FISHING_SPEED, HEAT_SINK, TRAWL_CATCH_RATE>();
}

// Flags, so one sprite override can serve several platforms: PS4 and PS5 together make 2 + 4 = 6.
enum class Platform {
    NONE = 0,
    SWITCH = 1,
    PS4 = 2,
    PS5 = 4,
    XBOX_ONE = 8,
    XBOX_SERIES_X = 16,
    XBOX_SERIES_S = 32,
    PC_STEAM = 64,
    PC_GOG = 128,
    PC_EOS = 256,
    OSX_STEAM = 512,
    OSX_GOG = 1024,
    OSX_EOS = 2048,
    OSX_MAC = 4096,
    ANDROID = 8192,
    IOS = 16384,
    ALL = -1,
};
inline EnumTable Describe(Platform) {
    using enum Platform;
    return EnumTable::Of<NONE, SWITCH, PS4, PS5, XBOX_ONE, XBOX_SERIES_X, XBOX_SERIES_S, PC_STEAM, PC_GOG, PC_EOS,
                         OSX_STEAM, OSX_GOG, OSX_EOS, OSX_MAC, ANDROID, IOS, ALL>(EnumTable::FLAGS);
}

// Not flags: an item names its packs in a list, one entry for each.
enum class ContentPack {
    NONE,
    DLC_1,
    DLC_2,
};
inline EnumTable Describe(ContentPack) {
    using enum ContentPack;
    return EnumTable::Of<NONE, DLC_1, DLC_2>();
}

enum class FishAberrationGenerationMode {
    RANDOM_CHANCE,
    FORBID,
    FORCE,
};
inline EnumTable Describe(FishAberrationGenerationMode) {
    using enum FishAberrationGenerationMode;
    return EnumTable::Of<RANDOM_CHANCE, FORBID, FORCE>();
}

// ANY is the zero value and sets no condition.
enum class FishSizeGenerationMode {
    ANY,
    NO_BIG_TROPHY,
    FORCE_BIG_TROPHY,
};
inline EnumTable Describe(FishSizeGenerationMode) {
    using enum FishSizeGenerationMode;
    return EnumTable::Of<ANY, NO_BIG_TROPHY, FORCE_BIG_TROPHY>();
}

enum class BuySellMode {
    BUY,
    SELL,
};
inline EnumTable Describe(BuySellMode) {
    using enum BuySellMode;
    return EnumTable::Of<BUY, SELL>();
}

} // namespace murkwell
