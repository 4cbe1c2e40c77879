#pragma once

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"

namespace murkwell {

// The cursor of the grids. It follows the mouse or a finger, or goes to the cell that was selected, and draws a border
// around the item there.
class CursorProxy final : public Component {
public:
    Ref<Image> cursorBorderImage;
    Ref<RectTransform> cursorSquare; // tooltips stand beside it
    Vector3 cursorPos{0, 0, 0};      // screen pixels

    Vector3 GetPosition() const { return cursorPos; }
    void MoveTo(const Vector3& position);
    void Show();
    void Hide();
    void UpdateCursorBorder();
    void UpdateShouldShowCursor();
    void WaitForTooltip(); // touch: it stays where it is until the tooltip has found its place
    void HandleTooltipLayoutFinished();
    void BlockUpdateInputLocationUntilNextTouch();

    static void Describe(TypeBuilder<CursorProxy>& type);
};

} // namespace murkwell
