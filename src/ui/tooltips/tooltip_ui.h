#pragma once

#include <limits>

#include "core/prelude.h"
#include "engine/async/routine.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/rect_transform.h"
#include "engine/console/console.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "engine/tweens/tween.h"
#include "ui/tooltips/tooltip_contents.h"
#include "ui/tooltips/tooltip_mode.h"

namespace murkwell {

class BannerUI;
class GridObject;
class MurkwellPlayerActionSet;
class NotificationsUI;
class TooltipRequester;

// The one tooltip. It tells of the item that the player points at or holds in a grid, and of whatever a
// TooltipRequester asks for.
class TooltipUI final : public Component {
public:
    Ref<GridObject> storedGridObject; // the last one from a grid
    bool isTooltipRegenerating = false;
    Event<> OnTooltipLayoutFinished; // it is to be seen, in its final size

    // What it lies beside.
    Ref<RectTransform> Cursor() const;
    // In screen pixels; it never leaves them.
    void SetNewTooltipBounds(float minX, float minY, float maxX, float maxY);
    void ForcedRefresh(); // of a grid's item

    // Its places on a screen that fingers touch.
    void UpdateLeftMobineAnchorY(float y);
    void UpdateRightMobineAnchorY(float y);
    void UpdateLeftMobileAnchor(Ref<RectTransform> anchor) { mobileTooltipLeftAnchorOverride = std::move(anchor); }
    void UpdateRightMobileAnchor(Ref<RectTransform> anchor) { mobileTooltipRightAnchorOverride = std::move(anchor); }

    static void Describe(TypeBuilder<TooltipUI>& type);

private:
    static constexpr float unbounded = std::numeric_limits<float>::max();

    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnLateFrame() override;
    void OnDisabled() override;

    void OnItemHoveredChanged(Ref<GridObject> gridObject);
    void OnItemPickedUp(Ref<GridObject> gridObject);
    void OnItemPlaceComplete(Ref<GridObject> gridObject, bool result);
    void OnItemRemovedFromCursor(Ref<GridObject> gridObject);
    void OnGameWindowToggled(bool showing);
    void OnActivelyHarvestingChanged(bool isHarvesting);
    void OnPlayerActionSetChanged(Shared<MurkwellPlayerActionSet> set);
    void OnInputChanged();
    void OnUITooltipRequested(Ref<TooltipRequester> requester);
    void OnUITooltipClearRequested(Ref<TooltipRequester> requester, bool force);
    void ToggleTooltips(const ConsoleArguments& arguments);

    void RefreshSpatialTooltipContent(Ref<GridObject> gridObject, TooltipMode mode);
    bool CanTellOf(const Ref<GridObject>& gridObject, TooltipMode mode) const;

    void PrepareForTooltipShow();
    void StartLayout();
    Routine DoUpdateLayoutGroups();
    void UpdateTooltipWidth();
    bool IsTooHigh() const;

    bool GoesRight(const Vector4& cursor) const;
    bool IsInTouchedWindow() const;
    Vector4 Box() const; // left, bottom, right, top of where it may be
    Vector4 BesideNews(Vector4 box, float height) const;
    Ref<RectTransform> FixedPlace(bool onTheRight) const;

    Ref<RectTransform> containerRect;
    Ref<CanvasGroup> canvasGroup;
    TooltipContents contents;
    Ref<RectTransform> mobileTooltipLeftAnchor;
    Ref<RectTransform> mobileTooltipRightAnchor;
    float tooltipNormalWidth = 300;
    float tooltipNormalButtonWidth = 350;
    float tooltipWideModeWidth = 450;

    Ref<TooltipRequester> currentlyFulfilledTooltipRequester; // none while it tells of a grid's item
    TooltipMode storedTooltipMode = TooltipMode::NONE;
    Ref<RectTransform> mobileTooltipLeftAnchorOverride;
    Ref<RectTransform> mobileTooltipRightAnchorOverride;
    bool forceTooltipToFixedPosition = false;
    bool useWideLayout = false;
    bool debugTooltipsDisabled = false;
    Vector2 boxMin{-unbounded, -unbounded};
    Vector2 boxMax{unbounded, unbounded};
    Ref<RectTransform> tooltipShowArea; // may be absent
    Ref<NotificationsUI> notifications; // they share that area, and so does the banner; both may be absent
    Ref<BannerUI> banner;
    Tween canvasGroupFadeTween;
    RoutineHandle layout;
};

} // namespace murkwell
