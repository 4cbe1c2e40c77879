/*
 * Names the islands of the cliffs and the holes of their monster, with a table of values for each
 * enum.
 */
#pragma once

#include "core/prelude.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

enum class GaleCliffsIsland { NONE, NORTH, NORTHWEST, SOUTH, SOUTHEAST, NORTHEAST };
inline EnumTable Describe(GaleCliffsIsland) {
    using enum GaleCliffsIsland;
    // The table is written by hand, so a new island has to be added here as well.
    return EnumTable::Of<NONE, NORTH, NORTHWEST, SOUTH, SOUTHEAST, NORTHEAST>();
}

// Where the monster of the cliffs comes out.
enum class GaleCliffsMonsterHole {
    NONE = 0,
    NORTH1 = 1,
    NORTH2 = 2,
    NORTH3 = 3,
    // Holes are numbered in tens by island, with room to add more. The tens do not match
    // GaleCliffsIsland: 21 is a northeast hole, while 2 is NORTHWEST there.
    NORTHWEST1 = 11,
    NORTHWEST2 = 12,
    NORTHEAST1 = 21,
    NORTHEAST2 = 22,
    SOUTH1 = 31,
    SOUTH2 = 32,
    SOUTHEAST1 = 41,
    SOUTHEAST2 = 42,
};
inline EnumTable Describe(GaleCliffsMonsterHole) {
    using enum GaleCliffsMonsterHole;
    return EnumTable::Of<NONE, NORTH1, NORTH2, NORTH3, NORTHWEST1, NORTHWEST2, NORTHEAST1, NORTHEAST2, SOUTH1, SOUTH2,
                         SOUTHEAST1, SOUTHEAST2>();
}

} // namespace murkwell
