/*
 * Keeps interface rectangles in step with the part of the screen that notches and system bars
 * leave free. Both components check the safe area and the screen size every late frame and do the
 * work only when one of them has changed. The panel turns the area into anchors, as fractions of
 * the screen, while the filler adds the covered strip to its original width. Pixels become canvas
 * units in SafeAreaInset, which needs a canvas around the rectangle for that.
 */
#include "ui/safe_area.h"

#include "engine/canvas/canvas.h"
#include "engine/console/log.h"
#include "engine/math/number_format.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/screen.h"

namespace murkwell {

float SafeAreaInset(const RectTransform& rectangle, bool isRight) {
    const Rect area = Screen::SafeArea();
    // On a screen 2400 wide with an area at x 100 and 2200 wide, the right strip is 2400 - 2200 -
    // 100 = 100 pixels. At a scale factor of 2 that makes 50 canvas units.
    const float pixels = isRight ? Screen::width - area.width - area.x : area.x;
    const Canvas* canvas = Canvas::Around(rectangle);
    return canvas ? pixels / canvas->ScaleFactor() : pixels;
}

void SafeAreaPanel::OnCreated() {
    // ApplySafeArea casts the transform without a test, so an object of another kind must not get
    // past here.
    if (RectTransform::Of(object.Get())) return Refresh();
    Log::Error("Cannot apply safe area - no RectTransform found on " + Name());
    SetEnabled(false);
    Destroy(object);
}

void SafeAreaPanel::Refresh() {
    const Rect area = GetSafeArea();
    // The area already contains the padding, so new padding is noticed at the next late frame
    // without a call to Refresh.
    if (area == LastSafeArea && Screen::Size() == LastScreenSize) return;
    LastSafeArea = area;
    LastScreenSize = Screen::Size();
    ApplySafeArea(area);
}

// Padding at the left and at the top moves the area without making it smaller.
Rect SafeAreaPanel::GetSafeArea() const {
    const Rect area = Screen::SafeArea();
    const RectOffset& padding = SafeAreaPadding;
    return {area.x + padding.left, area.y - padding.top, area.width - padding.right, area.height - padding.bottom};
}

void SafeAreaPanel::ApplySafeArea(Rect area) {
    // An axis that doesn't conform ignores the safe area but keeps its padding. With none, it runs
    // from 0 to the full width, so its anchors become 0 and 1.
    if (!ConformX) {
        area.x = SafeAreaPadding.left;
        area.width = Screen::width - SafeAreaPadding.right;
    }
    if (!ConformY) {
        area.y = SafeAreaPadding.top;
        area.height = Screen::height - SafeAreaPadding.bottom;
    }
    const Vector2 screen = Screen::Size();
    const Vector2 min = area.Min() / screen, max = area.Max() / screen;
    // Drops the result of a division by an empty screen, and areas with negative corners. The
    // anchors then stay as they were, and since Refresh has already stored the area, it isn't
    // tried again until something changes.
    const bool isOnScreen =
        Screen::width > 0 && Screen::height > 0 && min.x >= 0 && min.y >= 0 && max.x >= 0 && max.y >= 0;
    if (isOnScreen) static_cast<RectTransform&>(*transform).SetAnchors(min, max);
    if (!Logging) return;
    Log::Information("New safe area applied to " + Name() + ": x=" + FormatNumber(area.x) + ", y=" +
                     FormatNumber(area.y) + ", w=" + FormatNumber(area.width) + ", h=" + FormatNumber(area.height) +
                     " on full extents w=" + FormatNumber(Screen::width) + ", h=" + FormatNumber(Screen::height));
}

void SafeAreaFiller::OnCreated() {
    // Has to be read before the first Refresh, which may widen the rectangle.
    defaultSize = static_cast<RectTransform&>(*transform).Width();
    Refresh();
}

void SafeAreaFiller::Refresh() {
    // Lifting the suppression alone doesn't get past this test. Whoever lifts it must have brought
    // the width to the full sum already, as SidePanelTabResizer does.
    if (Screen::SafeArea() == LastSafeArea && Screen::Size() == LastScreenSize) return;
    LastSafeArea = Screen::SafeArea();
    LastScreenSize = Screen::Size();
    auto& rectangle = static_cast<RectTransform&>(*transform);
    // Kept up to date even while suppressed, because SidePanelTabResizer works out its target
    // width from it.
    safeAreaSize = SafeAreaInset(rectangle, isAnchoredRight);
    // Starts from the original width each time, so insets don't pile up: 300 with an inset of 50
    // gives 350, and 300 again once the inset is 0.
    if (!suppressSafeArea) rectangle.SetWidth(defaultSize + safeAreaSize);
}

void RectOffset::Describe(TypeBuilder<RectOffset>& type) {
    type.Fields<&RectOffset::left, &RectOffset::right, &RectOffset::top, &RectOffset::bottom>();
}

void SafeAreaPanel::Describe(TypeBuilder<SafeAreaPanel>& type) {
    type.Base<Component>();
    type.Fields<&SafeAreaPanel::ConformX, &SafeAreaPanel::ConformY, &SafeAreaPanel::Logging,
                &SafeAreaPanel::SafeAreaPadding>();
}

void SafeAreaFiller::Describe(TypeBuilder<SafeAreaFiller>& type) {
    type.Base<Component>();
    type.Fields<&SafeAreaFiller::isAnchoredRight, &SafeAreaFiller::suppressSafeArea>();
}

} // namespace murkwell
