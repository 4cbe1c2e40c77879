#pragma once

#include <array>
#include <vector>

#include "engine/canvas/rect_transform.h"
#include "engine/reflection/enum_table.h"

namespace engine {

enum class Axis { X, Y };

// How long a rectangle wants to be along an axis. flexible is its share of room that is left over.
struct LayoutWish {
    float min = 0;
    float preferred = -1; // below 0 it doesn't mind and keeps its length
    float flexible = 0;
};

enum class Alignment {
    UPPER_LEFT,
    UPPER_CENTRE,
    UPPER_RIGHT,
    MIDDLE_LEFT,
    MIDDLE_CENTRE,
    MIDDLE_RIGHT,
    LOWER_LEFT,
    LOWER_CENTRE,
    LOWER_RIGHT
};
EnumTable Describe(Alignment);

// Base of what arranges the active rectangles right below it. Layouts calls it when something changed.
class LayoutGroup : public Component {
public:
    void SetPadding(const Vector4& newPadding); // left, bottom, right, top
    const Vector2& Spacing() const { return spacing; }
    void SetSpacing(const Vector2& newSpacing);
    void SetAlignment(Alignment newAlignment);

    void OnEnabled() override;
    void OnDisabled() override;

    static void Describe(TypeBuilder<LayoutGroup>& type);

protected:
    virtual LayoutWish Measure(Axis axis) = 0;
    virtual void Arrange(Axis axis) = 0;

    RectTransform& Rectangle() const { return static_cast<RectTransform&>(*transform); }
    void MarkChanged();
    // Measured from the left or from the top.
    static void Put(RectTransform& child, Axis axis, float start, float length);
    float PaddingBefore(Axis axis) const { return axis == Axis::X ? padding.x : padding.w; }
    float PaddingAlong(Axis axis) const { return axis == Axis::X ? padding.x + padding.z : padding.y + padding.w; }
    float SpacingAlong(Axis axis) const { return axis == Axis::X ? spacing.x : spacing.y; }
    // The share of unused room that lies before what is arranged.
    float RoomBefore(Axis axis) const;

    std::vector<RectTransform*> children; // while it is being laid out

private:
    friend class Layouts;
    void CollectChildren();

    Vector4 padding{0, 0, 0, 0};
    Vector2 spacing{0, 0};
    Alignment alignment = Alignment::UPPER_LEFT;
    std::array<LayoutWish, 2> wishes;
    Vector2 arrangedSize{-1, -1};
};

float LengthAlong(const RectTransform& rectangle, Axis axis);

} // namespace engine
