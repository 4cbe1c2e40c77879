/*
 * Turns pointers and keys into a place from 0 to 1 along a track, and shows such a place by
 * setting anchors. Slide does the geometry and leaves the meaning of the place to Place, SetPlace,
 * Step and HandleShare, which Slider answers with a number in a range and ScrollBar with a scroll
 * position. PlaceAt and Span both mirror reversed directions, so the code between them counts from
 * the track's start.
 */
#include "engine/canvas/slider.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/reflection/type_builder.h"

namespace engine {

EnumTable Describe(SlideDirection) {
    return EnumTable::Of<SlideDirection::TO_RIGHT, SlideDirection::TO_LEFT, SlideDirection::UP, SlideDirection::DOWN>();
}

// Where the pointer is along the track, as a share of its length.
float Slide::PlaceAt(const PointerEvent& event) const {
    const RectTransform* track = handle ? handle->Parent() : nullptr;
    if (!track) return 0;
    const Rect& area = track->Rect();
    const Vector2 point = track->FromScreen(event.position) - area.Min();
    const float length = IsVertical() ? area.height : area.width;
    // Not clamped: a pointer beyond the track gives less than 0 or more than 1, and OnDrag limits
    // the result.
    const float share = length > 0 ? (IsVertical() ? point.y : point.x) / length : 0;
    return IsReversed() ? 1 - share : share;
}

void Slide::Span(const Ref<RectTransform>& rectangle, float from, float to) const {
    if (!rectangle) return;
    // Mirrors both ends and swaps them, so that from stays the smaller: 0.2 to 0.5 becomes 0.5 to
    // 0.8.
    if (IsReversed()) from = 1 - std::exchange(to, 1 - from);
    Vector2 min = rectangle->AnchorMin();
    Vector2 max = rectangle->AnchorMax();
    min[IsVertical()] = from;
    max[IsVertical()] = to;
    rectangle->SetAnchors(min, max);
}

void Slide::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    if (!IsUsable()) return;
    // A handle of share 0.4 at place 0.5 starts at 0.3. Pressed at 0.4 it is held 0.1 from its
    // start and doesn't jump; pressed at 0.9, outside it, its middle goes towards the pointer.
    const float inHandle = PlaceAt(event) - Place() * (1 - HandleShare());
    const bool isOnHandle = inHandle >= 0 && inHandle <= HandleShare();
    grabbedAt = isOnHandle ? inHandle : HandleShare() / 2;
    OnDrag(event);
}

void Slide::OnDrag(const PointerEvent& event) {
    if (!IsUsable()) return;
    const float room = 1 - HandleShare();
    // A handle that fills the track has no room to move, and the division would be by zero.
    if (room > 0) SetPlace(std::clamp((PlaceAt(event) - grabbedAt) / room, 0.0f, 1.0f));
}

void Slide::OnMove(const MoveEvent& event) {
    const bool isAlong =
        IsVertical() == (event.direction == MoveDirection::UP || event.direction == MoveDirection::DOWN);
    // Keys along the track stay here even at its ends; only those across it move the selection.
    if (!isAlong || !IsUsable()) return Selectable::OnMove(event);
    const bool isAhead = event.direction == MoveDirection::RIGHT || event.direction == MoveDirection::UP;
    SetPlace(std::clamp(Place() + (isAhead != IsReversed() ? Step() : -Step()), 0.0f, 1.0f));
}

void Slide::Describe(TypeBuilder<Slide>& type) {
    type.Base<Selectable>();
    type.Fields<&Slide::handle, &Slide::direction>();
}

float Slider::Allowed(float wanted) const {
    if (isWhole) wanted = std::round(wanted);
    // std::clamp needs ordered limits; with max below min the result is min.
    return std::clamp(wanted, min, std::max(min, max));
}

void Slider::SetValue(float newValue) {
    const float before = value;
    SetValueWithoutNotice(newValue);
    // Compared after rounding and clamping: a whole slider at 3 that is set to 3.4 raises nothing.
    if (value != before) onValueChanged.Raise(value);
}

void Slider::SetValueWithoutNotice(float newValue) {
    value = Allowed(newValue);
    ShowValue();
}

void Slider::SetRange(float newMin, float newMax, bool wholeNumbers) {
    min = newMin;
    max = newMax;
    isWhole = wholeNumbers;
    SetValue(value);
}

// One whole number a key press: 0.25 in a range from 0 to 4.
float Slider::Step() const { return isWhole && max > min ? 1 / (max - min) : 0.1f; }

void Slider::ShowValue() {
    Span(handle, Place(), Place());
    Span(fill, 0, Place());
}

void Slider::OnEnabled() {
    Slide::OnEnabled();
    ShowValue();
}

void Slider::Describe(TypeBuilder<Slider>& type) {
    type.Base<Slide>();
    type.Fields<&Slider::min, &Slider::max, &Slider::value, &Slider::isWhole, &Slider::fill, &Slider::onValueChanged>();
}

void ScrollBar::SetValue(float newValue) {
    const float before = value;
    Show(newValue, size);
    if (value != before) onValueChanged.Raise(value);
}

void ScrollBar::Show(float newValue, float newSize) {
    value = std::clamp(newValue, 0.0f, 1.0f);
    size = std::clamp(newSize, 0.0f, 1.0f);
    // The start covers only the room that the handle leaves: value 1 with size 0.4 spans 0.6 to 1.
    const float start = value * (1 - size);
    Span(handle, start, start + size);
}

void ScrollBar::Describe(TypeBuilder<ScrollBar>& type) {
    type.Base<Slide>();
    type.Fields<&ScrollBar::onValueChanged>();
}

} // namespace engine
