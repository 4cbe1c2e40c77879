/*
 * Names the layers that sounds are played on and the mixer snapshots that can be asked for. Each
 * enum has a hand-written table of its values for reflection, so a value added to one has to be
 * added to its table as well.
 */
#pragma once

#include "core/prelude.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

enum class AudioLayer {
    MASTER,
    MUSIC,
    MUSIC_WORLD,
    MUSIC_STINGER,
    SFX,
    SFX_PLAYER,
    SFX_WORLD,
    SFX_UI,
    SFX_VOCALS,
};
inline EnumTable Describe(AudioLayer) {
    using enum AudioLayer;
    return EnumTable::Of<MASTER, MUSIC, MUSIC_WORLD, MUSIC_STINGER, SFX, SFX_PLAYER, SFX_WORLD, SFX_UI, SFX_VOCALS>();
}

enum class SnapshotType {
    NONE,
    UNDOCKED,
    MUSIC_ONLY,
    DOCKED_INDOORS,
    DOCKED_OUTDOORS,
    MENU,
    LOADING,
    CUTSCENE,
};
inline EnumTable Describe(SnapshotType) {
    using enum SnapshotType;
    return EnumTable::Of<NONE, UNDOCKED, MUSIC_ONLY, DOCKED_INDOORS, DOCKED_OUTDOORS, MENU, LOADING, CUTSCENE>();
}

} // namespace murkwell
