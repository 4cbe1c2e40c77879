#pragma once

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"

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
    void Show() { cursorBorderImage->object->SetActive(true); }
    void Hide() { cursorBorderImage->object->SetActive(false); }
    void UpdateCursorBorder();
    void UpdateShouldShowCursor();
    void WaitForTooltip(); // touch: it stays where it is until the tooltip has found its place
    void HandleTooltipLayoutFinished();
    void BlockUpdateInputLocationUntilNextTouch();

    static void Describe(TypeBuilder<CursorProxy>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    void OnLateFrame() override { justSetWaitingForTouch = false; }

    bool IsDragging() const;
    void LetGo();
    bool FollowsPointer() const;
    bool MustStay() const;
    void OnInputChanged();
    void UnblockTouchInput();

    bool wasDragging = false;
    Vector3 placeBeforeDrag{0, 0, 0};
    bool waitingForTooltip = false;
    bool waitingForNextTouch = false;
    bool justSetWaitingForTouch = false; // in this frame: its touch doesn't count
};

} // namespace murkwell
