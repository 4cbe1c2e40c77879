#pragma once

#include "engine/canvas/selectable.h"
#include "engine/events/event.h"

namespace engine {

enum class SlideDirection { TO_RIGHT, TO_LEFT, UP, DOWN };
EnumTable Describe(SlideDirection);

// Base of handles that slide along a track. Pointers drag them; the keys of their axis move them.
class Slide : public Selectable, public DragHandler {
public:
    Ref<RectTransform> handle; // lies in its track

    void SetDirection(SlideDirection newDirection) { direction = newDirection; }

    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    bool DragsAtOnce() const override { return true; }
    void OnMove(const MoveEvent& event) override;

    static void Describe(TypeBuilder<Slide>& type);

protected:
    bool IsVertical() const { return direction == SlideDirection::UP || direction == SlideDirection::DOWN; }
    bool IsReversed() const { return direction == SlideDirection::TO_LEFT || direction == SlideDirection::DOWN; }
    // Stretches a rectangle over a part of its parent, from 0 at the start of the track to 1 at its end.
    void Span(const Ref<RectTransform>& rectangle, float from, float to) const;

    virtual float Place() const = 0; // of the handle, from 0 to 1
    virtual void SetPlace(float place) = 0;
    virtual float Step() const = 0;        // of one key press
    virtual float HandleShare() const = 0; // of the track's length

private:
    float PlaceAt(const PointerEvent& event) const;

    SlideDirection direction = SlideDirection::TO_RIGHT;
    float grabbedAt = 0; // from the handle's start to the pointer, as a share of the track
};

// Chooses a number.
class Slider final : public Slide {
public:
    Event<float> onValueChanged;
    Ref<RectTransform> fill; // from the start to the handle

    float Value() const { return value; }
    void SetValue(float newValue);
    void SetValueWithoutNotice(float newValue);
    void SetRange(float newMin, float newMax, bool wholeNumbers = false);

    void OnEnabled() override;

    static void Describe(TypeBuilder<Slider>& type);

private:
    float Place() const override { return max > min ? (value - min) / (max - min) : 0; }
    void SetPlace(float place) override { SetValue(min + place * (max - min)); }
    float Step() const override;
    float HandleShare() const override { return 0; }
    float Allowed(float wanted) const;
    void ShowValue();

    float min = 0;
    float max = 1;
    float value = 0;
    bool isWhole = false;
};

// Shows and moves the visible part of something longer.
class ScrollBar final : public Slide {
public:
    Event<float> onValueChanged;

    float Value() const { return value; } // 0 at the start of the track, 1 at its end
    void SetValue(float newValue);
    void Show(float newValue, float newSize); // without notice
    float Size() const { return size; }       // the visible share

    static void Describe(TypeBuilder<ScrollBar>& type);

private:
    float Place() const override { return value; }
    void SetPlace(float place) override { SetValue(place); }
    float Step() const override { return 0.1f; }
    float HandleShare() const override { return size; }

    float value = 0;
    float size = 1;
};

} // namespace engine
