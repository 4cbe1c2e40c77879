#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"

namespace engine {
class RectTransform;
class ScrollView;
} // namespace engine

namespace murkwell {

struct EngineExtensions {
    // Where the view's content has to be anchored for the child to stand at its start. Lays the canvases out first.
    static Vector2 GetSnapToPositionToBringChildIntoView(const ScrollView& scroller, const RectTransform& child);
};

} // namespace murkwell
