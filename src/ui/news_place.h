#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

// What the screen shows decides where news covers nothing that the player reads or touches.
enum class NewsRoom { VIEW, TALK, DOCK, WINDOW, PANELS, PANELS_AT_SEA, PANELS_FOR_FINGERS };
inline EnumTable Describe(NewsRoom) {
    using enum NewsRoom;
    return EnumTable::Of<VIEW, TALK, DOCK, WINDOW, PANELS, PANELS_AT_SEA, PANELS_FOR_FINGERS>();
}

struct NewsPlace {
    Vector2 anchor{0.5f, 1}; // as a share of the screen
    Vector2 banner{0, 0};    // from there to the middle of its upper edge
    Vector2 notices{0, 0};

    static void Describe(TypeBuilder<NewsPlace>& type) {
        type.Fields<&NewsPlace::anchor, &NewsPlace::banner, &NewsPlace::notices>();
    }
};

} // namespace murkwell
