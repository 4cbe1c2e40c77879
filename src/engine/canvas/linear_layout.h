#pragma once

#include "engine/canvas/layout_group.h"

namespace engine {

// Arranges rectangles in a row or in a column.
class LinearLayout : public LayoutGroup {
public:
    // What it expands also gets a share of the room left over.
    void SetExpands(bool width, bool height);

    static void Describe(TypeBuilder<LinearLayout>& type);

protected:
    explicit LinearLayout(Axis along) : along(along) {}

private:
    bool Controls(Axis axis) const { return axis == Axis::X ? controlsWidth : controlsHeight; }
    bool Expands(Axis axis) const { return axis == Axis::X ? expandsWidth : expandsHeight; }
    LayoutWish WishOf(const RectTransform& child, Axis axis) const;
    LayoutWish Measure(Axis axis) override;
    void Arrange(Axis axis) override;
    void ArrangeAlong();
    void ArrangeAcross(Axis axis);
    void PutInSlot(RectTransform& child, Axis axis, float start, float slot, float length) const;

    Axis along;
    bool controlsWidth = true; // what it controls gets the length that it wants
    bool controlsHeight = true;
    bool expandsWidth = false;
    bool expandsHeight = false;
};

class HorizontalLayout final : public LinearLayout {
public:
    HorizontalLayout() : LinearLayout(Axis::X) {}
    static void Describe(TypeBuilder<HorizontalLayout>& type);
};

class VerticalLayout final : public LinearLayout {
public:
    VerticalLayout() : LinearLayout(Axis::Y) {}
    static void Describe(TypeBuilder<VerticalLayout>& type);
};

} // namespace engine
