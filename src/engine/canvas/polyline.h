#pragma once

#include <vector>

#include "engine/canvas/graphic.h"

namespace engine {

// A line through points, in canvas units from the pivot of its rectangle.
class Polyline final : public Graphic {
public:
    void SetPoints(std::vector<Vector2> newPoints);
    void SetPoint(std::size_t index, const Vector2& point); // nothing when there is no such point
    void SetThickness(float units);

    static void Describe(TypeBuilder<Polyline>& type);

private:
    void Paint(CanvasPainter& painter) override;

    std::vector<Vector2> points;
    float thickness = 2;
};

} // namespace engine
