/*
 * Moves a list's content to where the selected element can be seen, at once and without a tween.
 */
#include "ui/scroll_rect_magnet.h"

#include "core/engine_extensions.h"
#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"

namespace murkwell {

void ScrollRectMagnet::OnSelect(const CanvasEvent&) {
    // Selection by other devices leaves the list where it is, but ScrollToThis can be called
    // directly and doesn't ask for a controller.
    if (Input().IsUsingController()) ScrollToThis();
}

void ScrollRectMagnet::ScrollToThis() {
    const auto& element = static_cast<RectTransform&>(*transform);
    const Vector2 place = EngineExtensions::GetSnapToPositionToBringChildIntoView(*scrollRect, element);
    scrollRect->content->SetAnchoredPosition(place);
}

void ScrollRectMagnet::Describe(TypeBuilder<ScrollRectMagnet>& type) {
    type.Base<Component>();
    type.Fields<&ScrollRectMagnet::scrollRect>();
}

} // namespace murkwell
