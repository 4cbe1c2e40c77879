#pragma once

#include <limits>
#include <vector>

#include "core/prelude.h"
#include "engine/canvas/rect_transform.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "ui/tooltip_mode.h"

namespace murkwell {

class GridObject;

// The one tooltip. It tells of the item that the player points at or holds in a grid, and of whatever a
// TooltipRequester asks for.
class TooltipUI final : public Component {
public:
    Ref<GridObject> storedGridObject; // the last one from a grid
    bool isTooltipRegenerating = false;
    Event<> OnTooltipLayoutFinished;

    // What it lies beside.
    Ref<RectTransform> Cursor() const { return {}; }
    // In screen pixels; it never leaves them.
    void SetNewTooltipBounds(float minX, float minY, float maxX, float maxY) {
        boxMin = {minX, minY};
        boxMax = {maxX, maxY};
    }
    // Of the places on a phone's screen.
    void UpdateLeftMobineAnchorY(float) {}
    void UpdateRightMobineAnchorY(float) {}

    static void Describe(TypeBuilder<TooltipUI>& type);

private:
    static constexpr float unbounded = std::numeric_limits<float>::max();

    Vector2 boxMin{-unbounded, -unbounded};
    Vector2 boxMax{unbounded, unbounded};
};

} // namespace murkwell
