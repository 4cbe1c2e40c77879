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
    return {"AudioLayer",
            {{"MASTER", MASTER},
             {"MUSIC", MUSIC},
             {"MUSIC_WORLD", MUSIC_WORLD},
             {"MUSIC_STINGER", MUSIC_STINGER},
             {"SFX", SFX},
             {"SFX_PLAYER", SFX_PLAYER},
             {"SFX_WORLD", SFX_WORLD},
             {"SFX_UI", SFX_UI},
             {"SFX_VOCALS", SFX_VOCALS}}};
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
    return {"SnapshotType",
            {{"NONE", NONE},
             {"UNDOCKED", UNDOCKED},
             {"MUSIC_ONLY", MUSIC_ONLY},
             {"DOCKED_INDOORS", DOCKED_INDOORS},
             {"DOCKED_OUTDOORS", DOCKED_OUTDOORS},
             {"MENU", MENU},
             {"LOADING", LOADING},
             {"CUTSCENE", CUTSCENE}}};
}

} // namespace murkwell
