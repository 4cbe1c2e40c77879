/*
 * Numbers the controls for prompts and texts and lists them for reflection. The values count up
 * from 0 and serve GetPlayerAction as places in its table, so a new control needs an entry there
 * and in Describe as well.
 */
#pragma once

#include "core/prelude.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

// The controls that prompts and texts can name.
enum class MurkwellControlEnum {
    MOVE_FORWARD,
    MOVE_BACK,
    MOVE_LEFT,
    MOVE_RIGHT,
    CAMERA_UP,
    CAMERA_DOWN,
    CAMERA_LEFT,
    CAMERA_RIGHT,
    ABILITY_USE,
    ABILITY_CHANGE,
    INTERACT,
    MAP,
    ENCYCLOPEDIA,
    JOURNAL,
    MESSAGES,
    BACK,
    CANCEL_BINDING,
    SELECT_LEFT,
    SELECT_RIGHT,
    REEL,
    CYCLE_ABILITY_PREV,
    CYCLE_ABILITY_NEXT,
    TAG_SPYGLASS_MARKER,
    TOGGLE_CARGO,
    ROTATE_ITEM,
    PAUSE,
    // Has to stay last: GetPlayerAction takes its value plus one, 27, as the length of its table.
    REPAIR_MODE,
};
inline EnumTable Describe(MurkwellControlEnum) {
    using enum MurkwellControlEnum;
    return EnumTable::Of<MOVE_FORWARD, MOVE_BACK, MOVE_LEFT, MOVE_RIGHT, CAMERA_UP, CAMERA_DOWN, CAMERA_LEFT,
                         CAMERA_RIGHT, ABILITY_USE, ABILITY_CHANGE, INTERACT, MAP, ENCYCLOPEDIA, JOURNAL, MESSAGES,
                         BACK, CANCEL_BINDING, SELECT_LEFT, SELECT_RIGHT, REEL, CYCLE_ABILITY_PREV, CYCLE_ABILITY_NEXT,
                         TAG_SPYGLASS_MARKER, TOGGLE_CARGO, ROTATE_ITEM, PAUSE, REPAIR_MODE>();
}

} // namespace murkwell
