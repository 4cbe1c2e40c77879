/*
 * Fills, sizes and places the one tooltip. Grid events lead to RefreshSpatialTooltipContent and
 * other requests to OnUITooltipRequested; both record their source, clear the container, let
 * contents tell of it and start the layout routine. That routine measures the container while it
 * is still invisible, widens it if needed and then fades it in. OnLateFrame places the container
 * for as long as it is active. A current requester comes before the grid when Cursor() chooses
 * what to lie beside.
 */
#include "ui/tooltips/tooltip_ui.h"

#include <algorithm>

#include "boat/player.h"
#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/async/waits.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/layouts.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/screen.h"
#include "hold/cursor_proxy.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "input/murkwell_input_manager.h"
#include "input/on_screen_control_manager.h"
#include "items/item_data.h"
#include "sea/time_controller.h"
#include "ui/banner_ui.h"
#include "ui/notifications_ui.h"
#include "ui/tooltips/tooltip_placement.h"
#include "ui/tooltips/tooltip_requester.h"
#include "ui/ui_controller.h"
#include "ui/ui_focus_object.h"

namespace murkwell {
namespace {

// The object's own state outranks the mode of the event: a hovered object in state MYSTERY is told
// of as MYSTERY. Only contents gets this result; the stored mode stays HOVER, so ForcedRefresh
// judges the state anew.
TooltipMode ModeFor(const GridObject& gridObject, TooltipMode mode) {
    if (gridObject.state == GridObjectState::IS_HINT) return TooltipMode::HINT;
    return gridObject.state == GridObjectState::MYSTERY ? TooltipMode::MYSTERY : mode;
}

// In repair mode only what can be repaired matters.
bool CanBeRepaired(const SpatialItemData& item) {
    return item.isUnderlayItem || item.damageMode == DamageMode::DURABILITY;
}

// Keeps x and sets z to 0. An absent anchor is passed over.
void MoveAnchor(const Ref<RectTransform>& anchor, float y) {
    if (anchor) anchor->SetLocalPosition({anchor->LocalPosition().x, y, 0});
}

} // namespace

void TooltipUI::OnCreated() {
    // While the container is inactive, OnLateFrame returns at once and needs no cursor.
    containerRect->object->SetActive(false);
    Game().Tooltip = this;
}

void TooltipUI::OnEnabled() {
    // Without GameEvents the tooltip still serves requesters, whose events come from
    // ApplicationEvents. That instance and the input manager must exist by now.
    if (const auto events = GameEvents::Instance) {
        Listen(events->OnItemHoveredChanged, &TooltipUI::OnItemHoveredChanged);
        Listen(events->OnItemPickedUp, &TooltipUI::OnItemPickedUp);
        Listen(events->OnItemPlaceComplete, &TooltipUI::OnItemPlaceComplete);
        Listen(events->OnItemRemovedFromCursor, &TooltipUI::OnItemRemovedFromCursor);
        Listen(events->OnGameWindowToggled, &TooltipUI::OnGameWindowToggled);
        Listen(events->OnActivelyHarvestingChanged, &TooltipUI::OnActivelyHarvestingChanged);
    }
    Listen(ApplicationEvents::Instance->OnUITooltipRequested, &TooltipUI::OnUITooltipRequested);
    Listen(ApplicationEvents::Instance->OnUITooltipClearRequested, &TooltipUI::OnUITooltipClearRequested);
    Listen(Input().OnPlayerActionSetChanged, &TooltipUI::OnPlayerActionSetChanged);
    Listen(Input().OnInputChanged, &TooltipUI::OnInputChanged);
}

void TooltipUI::OnDisabled() {
    // The flag is otherwise cleared only at the end of DoUpdateLayoutGroups, so a routine cut
    // short would leave it true.
    isTooltipRegenerating = false; // the layout ends with the object's routines
}

void TooltipUI::OnFirstFrame() {
    Console::Add(this, {{"tooltips", &TooltipUI::ToggleTooltips, 1, 1, "Toggles tooltips [0 = off | 1 = on]"}});
}

// CanTellOf reads this switch, so it takes effect at the next refresh for a grid's item and not at
// once. Every number but 0 turns the tooltips on.
void TooltipUI::ToggleTooltips(const ConsoleArguments& arguments) { debugTooltipsDisabled = arguments[0].Int() == 0; }

void TooltipUI::OnItemHoveredChanged(Ref<GridObject> gridObject) {
    // The held item keeps the tooltip, whatever the cursor passes over.
    if (Grids().IsCurrentlyHoldingObject()) return;
    RefreshSpatialTooltipContent(gridObject, TooltipMode::HOVER);
}

void TooltipUI::OnItemPickedUp(Ref<GridObject> gridObject) {
    RefreshSpatialTooltipContent(gridObject, TooltipMode::HOLD);
}

void TooltipUI::OnItemPlaceComplete(Ref<GridObject> gridObject, bool result) {
    // NONE hides the tooltip although the placed object is stored, and ForcedRefresh does nothing
    // in that mode. A failed placement changes nothing, as the item is still held.
    if (result) RefreshSpatialTooltipContent(gridObject, TooltipMode::NONE);
}

void TooltipUI::OnItemRemovedFromCursor(Ref<GridObject>) { RefreshSpatialTooltipContent({}, TooltipMode::NONE); }

void TooltipUI::OnGameWindowToggled(bool showing) {
    if (showing || Grids().IsCurrentlyHoldingObject()) return;
    RefreshSpatialTooltipContent({}, TooltipMode::NONE);
}

void TooltipUI::OnActivelyHarvestingChanged(bool isHarvesting) {
    if (isHarvesting) RefreshSpatialTooltipContent({}, TooltipMode::NONE);
}

void TooltipUI::OnPlayerActionSetChanged(Shared<MurkwellPlayerActionSet>) {
    if (storedGridObject) ForcedRefresh();
}

// Each device has its own buttons there.
void TooltipUI::OnInputChanged() {
    // The requester is taken out first because OnUITooltipRequested returns early for the one it
    // already fulfils, and the old device's buttons would stay.
    const auto requester = std::exchange(currentlyFulfilledTooltipRequester, {});
    requester ? OnUITooltipRequested(requester) : ForcedRefresh();
}

void TooltipUI::ForcedRefresh() {
    if (storedTooltipMode != TooltipMode::NONE) RefreshSpatialTooltipContent(storedGridObject, storedTooltipMode);
}

void TooltipUI::RefreshSpatialTooltipContent(Ref<GridObject> gridObject, TooltipMode mode) {
    // From here Cursor() follows the grid's cursor, and a late clear request from the former
    // requester is ignored unless it is forced.
    currentlyFulfilledTooltipRequester = nullptr;
    mobileTooltipLeftAnchorOverride = mobileTooltipRightAnchorOverride = nullptr;
    // Stored before the check, so that ForcedRefresh can still show an item that was refused for
    // the moment, such as while time was passing forcefully.
    storedGridObject = gridObject;
    storedTooltipMode = mode;
    if (!CanTellOf(gridObject, mode)) return containerRect->object->SetActive(false);
    tooltipShowArea = Screens().GetTooltipAreaForShowingGrids();
    PrepareForTooltipShow();
    contents.TellOfItem(gridObject->spatialItemInstance, gridObject->ItemData(), ModeFor(*gridObject, mode), {});
    StartLayout();
}

bool TooltipUI::CanTellOf(const Ref<GridObject>& gridObject, TooltipMode mode) const {
    if (!gridObject || mode == TooltipMode::NONE || debugTooltipsDisabled) return false;
    // An absent player counts as not fishing.
    const auto player = Game().Player;
    const bool isWaiting = Clock().IsTimePassingForcefully(); // the tooltip would cover how long
    if (isWaiting || (player && player->IsFishing)) return false;
    const auto& grids = Grids();
    return grids.IsShowingGrid() && (!grids.IsInRepairMode || CanBeRepaired(*gridObject->ItemData()));
}

void TooltipUI::OnUITooltipRequested(Ref<TooltipRequester> requester) {
    // Without a show area Box() starts from the full width and the safe height, and BesideNews
    // leaves it unchanged.
    tooltipShowArea = nullptr;
    forceTooltipToFixedPosition = requester->forceTooltipIntoAnchoredPosition;
    mobileTooltipLeftAnchorOverride = mobileTooltipRightAnchorOverride = requester->overrideAttachPoint;
    // A repeated request has updated the placement above, but it doesn't rebuild the content,
    // which would hide the tooltip and fade it in again.
    if (requester == currentlyFulfilledTooltipRequester) return;
    currentlyFulfilledTooltipRequester = requester;
    PrepareForTooltipShow();
    contents.TellOfRequested(requester);
    StartLayout();
}

// What lies under a popup window keeps its tooltip.
void TooltipUI::OnUITooltipClearRequested(Ref<TooltipRequester> requester, bool force) {
    const bool isUnderPopup = Input().GetActiveActionLayer() == ActionLayer::POPUP_WINDOW;
    // A clear request counts only for the current requester. If A is shown, B is requested and
    // then A's clear arrives, B stays. With force neither condition matters.
    if (!force && (isUnderPopup || requester != currentlyFulfilledTooltipRequester)) return;
    containerRect->object->SetActive(false);
    currentlyFulfilledTooltipRequester = nullptr;
}

void TooltipUI::PrepareForTooltipShow() {
    // Every tooltip starts at normal width; only the measuring in DoUpdateLayoutGroups makes it
    // wide.
    useWideLayout = false;
    // The old fade must end before alpha is set, or it would go on raising it while the new
    // content is laid out.
    canvasGroupFadeTween.Kill();
    canvasGroup->SetAlpha(0);
    canvasGroup->SetBlocksRaycasts(OnScreenControlManager::IsInUse()); // it has buttons for fingers only
    containerRect->object->SetActive(true);
    // Clears away the earlier tooltip's sections. The routine later switches on just those in
    // activeTooltipSections.
    for (const auto& section : containerRect->object->Children()) section->SetActive(false);
    UpdateTooltipWidth();
}

void TooltipUI::StartLayout() {
    // If requests follow quickly, the earlier routine must not go on to fade in and report a
    // layout that is out of date.
    layout.Stop();
    layout = StartRoutine(DoUpdateLayoutGroups());
}

// It stays invisible until it has its final size.
Routine TooltipUI::DoUpdateLayoutGroups() {
    co_await EndOfFrame();
    isTooltipRegenerating = true;
    for (const auto& section : contents.activeTooltipSections) section->object->SetActive(true);
    // Rebuilt at once because IsTooHigh reads the resulting height on the next line.
    Layouts::RebuildNow(*containerRect);
    if (IsTooHigh()) {
        // Wider text wraps into fewer lines and so needs less height: by default the sections grow
        // from 300 to 450. This is tried once; a tooltip that is still too high stays that way.
        useWideLayout = true;
        UpdateTooltipWidth();
        Layouts::RebuildNow(*containerRect);
    }
    // One more frame lets OnLateFrame place the container by its final size before it can be seen.
    co_await EndOfFrame();
    canvasGroupFadeTween = TweenAlpha(*canvasGroup, 1, UIController::TRANSITION_OUT_DURATION_SEC).Unscaled();
    isTooltipRegenerating = false;
    // Raised as the fade begins, not when it ends.
    OnTooltipLayoutFinished.Raise();
}

bool TooltipUI::IsTooHigh() const {
    // The measure is the rectangle of the object that carries this component. Without one, nothing
    // is too high.
    const RectTransform* window = RectTransform::Of(object.Get());
    return window && containerRect->Height() > window->Height();
}

void TooltipUI::UpdateTooltipWidth() {
    for (const auto& section : containerRect->object->Children()) {
        // The touch buttons have a normal width of their own, 350 against 300 by default. In the
        // wide layout all sections share one width.
        const bool hasButtons = section == contents.tooltipTouchButtons->object;
        const float normalWidth = hasButtons ? tooltipNormalButtonWidth : tooltipNormalWidth;
        RectTransform::Of(section.Get())->SetWidth(useWideLayout ? tooltipWideModeWidth : normalWidth);
    }
}

Ref<RectTransform> TooltipUI::Cursor() const {
    // The requester's own attach point comes first, then the focus frame. Null is a possible
    // result, and OnLateFrame then leaves the tooltip where it is.
    if (const auto& requester = currentlyFulfilledTooltipRequester) {
        if (requester->overrideAttachPoint) return requester->overrideAttachPoint;
        const auto frame = Game().UIFocusObject;
        return frame ? frame->container : nullptr;
    }
    const auto grids = Game().GridManager;
    return grids && grids->cursorProxy ? grids->cursorProxy->cursorSquare : nullptr;
}

void TooltipUI::OnLateFrame() {
    if (!containerRect->object->IsActive()) return;
    // This matters only in touched windows, since FixedPlace ignores the flag elsewhere.
    if (storedGridObject) forceTooltipToFixedPosition = true;
    const auto cursor = Cursor();
    if (!cursor) {
        return CustomDebug::LogWarning("[TooltipUI] tried to show a tooltip with a null cursor position");
    }
    const Vector4 cursorArea = cursor->AreaOnScreen();
    const bool goesRight = GoesRight(cursorArea);
    const Vector4 area = containerRect->AreaOnScreen();
    // An area holds left, bottom, right and top, so {100, 50, 400, 250} gives a size of 300 by
    // 200.
    const Vector2 size{area.z - area.x, area.w - area.y};
    const auto anchor = FixedPlace(goesRight);
    // Under a finger nothing moves.
    const Vector4 box = anchor ? Box() : BesideNews(Box(), size.y);
    const TooltipPlace place =
        anchor ? FitTooltip({anchor->Pivot(), Vector2(anchor->Position())}, cursorArea, goesRight, size, box)
               : PlaceTooltipBeside(cursorArea, goesRight, size, box);
    containerRect->SetPivot(place.pivot);
    containerRect->SetPosition({place.position, 0});
}

bool TooltipUI::GoesRight(const Vector4& cursor) const {
    // Compares the middles: on a screen 1920 wide, a cursor from 900 to 940 has its middle at 920,
    // left of 960, and goes on to the next test.
    if ((cursor.x + cursor.z) / 2 >= Screen::width / 2.0f) return false;
    const auto grids = Game().GridManager;
    return !Input().IsUsingTouchInput() || !grids || grids->HasAnyActiveGridsOnLeftSideOfScreen();
}

Vector4 TooltipUI::Box() const {
    const Rect safe = Screen::SafeArea();
    Vector4 box{0, safe.Min().y, Screen::width, safe.Max().y};
    if (tooltipShowArea) {
        const Vector4 area = tooltipShowArea->AreaOnScreen();
        // The show area sets both sides but can only raise the bottom. Its top is not used; that
        // of the safe area stays.
        box = {area.x, std::max(box.y, area.y), area.z, box.w}; // above the prompts
    }
    if (IsInTouchedWindow() && mobileTooltipLeftAnchor && mobileTooltipRightAnchor) {
        box.x = std::max(box.x, mobileTooltipLeftAnchor->Position().x);
        box.z = std::min(box.z, mobileTooltipRightAnchor->Position().x);
    }
    // Narrows the box to the bounds from SetNewTooltipBounds, which by default are too wide to
    // change anything.
    return {std::max(box.x, boxMin.x), std::max(box.y, boxMin.y), std::min(box.z, boxMax.x), std::min(box.w, boxMax.y)};
}

// As far as a tooltip of that height has room there.
Vector4 TooltipUI::BesideNews(Vector4 box, float height) const {
    if (!tooltipShowArea) return box;
    float above = notifications ? notifications->LowerEdge() : unbounded;
    float below = -unbounded;
    if (banner && banner->isShowing) {
        const Vector4 news = static_cast<RectTransform&>(*banner->transform).AreaOnScreen();
        // A banner in the upper half lowers the ceiling to its bottom edge; one in the lower half
        // raises the floor to its top edge.
        news.y > Screen::height / 2.0f ? above = std::min(above, news.y) : below = news.w;
    }
    // Take a box from 0 to 1080 and a ceiling of 900. A height of 300 gives max(900, 300), so the
    // top becomes 900; a height of 950 gives 950, and the tooltip overlaps the news rather than
    // lose room.
    box.w = std::min(box.w, std::max(above, box.y + height));
    // Must follow the line above, as the floor may rise only to the new top less the height.
    box.y = std::max(box.y, std::min(below, box.w - height));
    return box;
}

bool TooltipUI::IsInTouchedWindow() const {
    const auto& input = Input();
    return input.IsUsingTouchInput() && input.GetActiveActionLayer() == ActionLayer::UI_WINDOW;
}

// Fingers hide what lies beside them: in windows the tooltip has a place of its own then.
Ref<RectTransform> TooltipUI::FixedPlace(bool onTheRight) const {
    if (!forceTooltipToFixedPosition || !IsInTouchedWindow()) return {};
    // A tooltip that goes right uses the left anchor, otherwise the right one, and an override
    // comes before either. If the result is null, OnLateFrame places the tooltip beside the
    // cursor.
    if (onTheRight) return mobileTooltipLeftAnchorOverride ? mobileTooltipLeftAnchorOverride : mobileTooltipLeftAnchor;
    return mobileTooltipRightAnchorOverride ? mobileTooltipRightAnchorOverride : mobileTooltipRightAnchor;
}

void TooltipUI::SetNewTooltipBounds(float minX, float minY, float maxX, float maxY) {
    boxMin = {minX, minY};
    boxMax = {maxX, maxY};
}

void TooltipUI::UpdateLeftMobineAnchorY(float y) { MoveAnchor(mobileTooltipLeftAnchor, y); }
void TooltipUI::UpdateRightMobineAnchorY(float y) { MoveAnchor(mobileTooltipRightAnchor, y); }

void TooltipUI::Describe(TypeBuilder<TooltipUI>& type) {
    type.Base<Component>();
    type.Fields<&TooltipUI::containerRect, &TooltipUI::canvasGroup, &TooltipUI::contents,
                &TooltipUI::mobileTooltipLeftAnchor, &TooltipUI::mobileTooltipRightAnchor,
                &TooltipUI::tooltipNormalWidth, &TooltipUI::tooltipNormalButtonWidth, &TooltipUI::tooltipWideModeWidth,
                &TooltipUI::notifications, &TooltipUI::banner>();
    type.Property<&TooltipUI::isTooltipRegenerating>("isTooltipRegenerating");
}

} // namespace murkwell
