/*
 * Keeps the position of the grid cursor and the size and visibility of its border. Each frame the
 * cursor either follows the pointer or stays where MoveTo put it, and a finger that lets go of a
 * held item makes it settle on the grid or return. Two waits can hold it still: one for the
 * tooltip's layout, one for the next touch. Events about items and input refresh the border, which
 * also ends the wait for the tooltip.
 */
#include "hold/cursor_proxy.h"

#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/canvas/event_system.h"
#include "engine/input/devices.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/screen.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "input/murkwell_input_manager.h"
#include "input/on_screen_control_manager.h"
#include "ui/tooltips/tooltip_ui.h"

namespace murkwell {

void CursorProxy::OnCreated() {
    cursorPos = {Screen::width * 0.5f, Screen::height * 0.5f, 0};
    UpdateCursorBorder();
}

void CursorProxy::OnEnabled() {
    Listen(Input().OnInputChanged, &CursorProxy::OnInputChanged);
    GameEvents& events = Events();
    Listen(events.OnItemPickedUp, &CursorProxy::UpdateCursorBorder);
    Listen(events.OnItemPlaceComplete, &CursorProxy::UpdateCursorBorder);
    Listen(events.OnItemRemovedFromCursor, &CursorProxy::UpdateCursorBorder);
    Listen(events.OnItemRotated, &CursorProxy::UpdateCursorBorder);
}

// Ends a wait for the tooltip, so that its event keeps no subscription of a disabled cursor.
void CursorProxy::OnDisabled() { HandleTooltipLayoutFinished(); }

void CursorProxy::OnFrame() {
    if (Game().IsPaused) return;
    if (!Grids().IsShowingGrid()) Hide();
    if (waitingForNextTouch) return;
    // Taken before the position changes below, so LetGo can go back to where the drag began.
    if (IsDragging() && !wasDragging) placeBeforeDrag = cursorPos;
    if (FollowsPointer()) {
        // Leaving here skips the update of wasDragging. A drag that begins while the cursor must
        // stay is therefore still new on the next frame, and placeBeforeDrag is read again from
        // the unmoved position.
        if (MustStay()) return;
        cursorPos = {Devices::PointerPosition(), 0};
    } else if (wasDragging && Grids().currentlyHeldObject) {
        // Reached when the pointer isn't followed, a drag was on in the last frame and the item is
        // still in the hand: the finger has just been lifted.
        LetGo();
    }
    wasDragging = IsDragging();
    cursorSquare->SetPosition(cursorPos);
}

// What a finger let go shows where it would lie, or goes back when that is nowhere.
void CursorProxy::LetGo() {
    GridObject& held = *Grids().currentlyHeldObject;
    held.transform->SetPosition(cursorPos); // it follows one frame behind
    const bool isAboveGrid = !held.GetPlacementResult().cells.empty();
    cursorPos = isAboveGrid ? Vector3(held.PlaceAboveCells(), 0) : placeBeforeDrag;
}

// A drag takes all three: on-screen controls in use, an item in the hand and a finger on the
// screen.
bool CursorProxy::IsDragging() const {
    return OnScreenControlManager::IsInUse() && Grids().currentlyHeldObject && !Devices::Touches().empty();
}

// Controllers go from cell to cell.
bool CursorProxy::FollowsPointer() const {
    return Input().CurrentBindingSource() != InputSourceKind::DEVICE || IsDragging();
}

// Keeps the cursor from moving while the tooltip is being laid out or rebuilt, while the item was
// only just picked up, and while the pointer is on an on-screen control, where a press is meant
// for the button.
bool CursorProxy::MustStay() const {
    const auto tooltip = Game().Tooltip;
    const auto held = Grids().currentlyHeldObject;
    return waitingForTooltip || (held && held->wasJustPickedUp) || (tooltip && tooltip->isTooltipRegenerating) ||
           OnScreenControlManager::HasControlAt(Devices::PointerPosition());
}

void CursorProxy::MoveTo(const Vector3& position) {
    cursorPos = position;
    cursorSquare->SetPosition(cursorPos);
    UpdateCursorBorder();
}

// The border takes its size from the held item, then with touch from the hovered one, and failing
// both from the selected element. With none of them it keeps its last size.
void CursorProxy::UpdateCursorBorder() {
    const GridManager& grids = Grids();
    auto target = grids.currentlyHeldObject;
    if (!target && Input().IsUsingTouchInput()) target = grids.currentlyHoveredObject;
    if (target) {
        const Vector2 size = target->Rectangle().Rect().Size();
        // At 90 or 270 degrees the remainder isn't 0 and the sides change places, so an item of
        // 120 by 40 gets a border of 40 by 120. At 0 or 180 the size stays.
        const bool isOnItsSide = target->currentRotation % 180 != 0;
        cursorBorderImage->Rectangle().SetSize(isOnItsSide ? Vector2(size.y, size.x) : size);
    } else if (const auto* selected = RectTransform::Of(EventSystem::Selected().Get())) {
        cursorBorderImage->Rectangle().SetSize(selected->Rect().Size());
    }
    UpdateShouldShowCursor();
    HandleTooltipLayoutFinished();
    if (const auto parent = object->Parent()) object->SetSiblingIndex(parent->ChildCount() - 1);
}

// The mouse has its own picture.
void CursorProxy::UpdateShouldShowCursor() {
    const GridManager& grids = Grids();
    const bool hasPlace = grids.currentlyHeldObject || Input().IsUsingController() ||
                          (Input().IsUsingTouchInput() && grids.currentlyHoveredObject);
    cursorBorderImage->object->SetActive(grids.IsShowingGrid() && hasPlace);
}

// The flag is checked first, so repeated calls subscribe once. Controllers and games without
// on-screen controls don't wait.
void CursorProxy::WaitForTooltip() {
    if (waitingForTooltip || Input().IsUsingController() || !OnScreenControlManager::IsInUse()) return;
    waitingForTooltip = true;
    Game().Tooltip->OnTooltipLayoutFinished.Add(this, &CursorProxy::HandleTooltipLayoutFinished);
}

// Can be called at any time: without a wait the exchange gives false and nothing happens. The flag
// is cleared even when the tooltip is gone, or the cursor would stay stuck.
void CursorProxy::HandleTooltipLayoutFinished() {
    if (!std::exchange(waitingForTooltip, false) || !Game().Tooltip) return;
    Game().Tooltip->OnTooltipLayoutFinished.Remove(this, &CursorProxy::HandleTooltipLayoutFinished);
}

// Each call renews justSetWaitingForTouch, but only the first one subscribes, because
// waitingForNextTouch is already true for the others.
void CursorProxy::BlockUpdateInputLocationUntilNextTouch() {
    justSetWaitingForTouch = true;
    if (std::exchange(waitingForNextTouch, true)) return;
    Input().OnNewTouchStarted.Add(this, &CursorProxy::UnblockTouchInput);
}

// The touch that caused the block may be reported in the same frame. It is ignored until
// OnLateFrame clears the flag, and the next touch lifts the block.
void CursorProxy::UnblockTouchInput() {
    if (justSetWaitingForTouch) return;
    waitingForNextTouch = false;
    Input().OnNewTouchStarted.Remove(this, &CursorProxy::UnblockTouchInput);
}

void CursorProxy::OnInputChanged() {
    UpdateCursorBorder();
    // Cleared before the call below, which would otherwise return early and leave the cursor
    // blocked after a change of device.
    justSetWaitingForTouch = false;
    UnblockTouchInput();
}

void CursorProxy::Describe(TypeBuilder<CursorProxy>& type) {
    type.Base<Component>();
    type.Fields<&CursorProxy::cursorBorderImage, &CursorProxy::cursorSquare, &CursorProxy::cursorPos>();
}

} // namespace murkwell
