#pragma once

#include <limits>

#include "core/prelude.h"
#include "engine/async/routine.h"
#include "engine/math/vectors.h"

namespace engine {
class RectTransform;
class ScrollView;
class Transform;
} // namespace engine

namespace murkwell {

struct EngineExtensions {
    // Where the view's content has to be anchored for the child to stand at its start, or as near to that as the
    // content reaches. Lays the canvases out first.
    static Vector2 GetSnapToPositionToBringChildIntoView(const ScrollView& scroller, const RectTransform& child);
    // Glides there, within so many seconds.
    static Routine ScrollIntoView(Ref<ScrollView> scroller, Ref<Transform> child,
                                  float longest = std::numeric_limits<float>::infinity());
};

} // namespace murkwell
