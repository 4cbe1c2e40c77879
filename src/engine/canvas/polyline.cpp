/*
 * Draws the line as one connected band with soft edges. Each point adds a row of four vertices
 * across the line, the outer two transparent, and each row after the first is joined to the one
 * before. Changes to the points or the thickness mark the graphic as changed.
 */
#include "engine/canvas/polyline.h"

#include <algorithm>
#include <array>
#include <glm/geometric.hpp>

#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

constexpr float sharpestCorner = 0.25f; // keeps the tips of narrow corners short

// To the left of the way from one point to the next.
Vector2 SideOf(const Vector2& from, const Vector2& to) {
    const Vector2 along = to - from;
    const float length = glm::length(along);
    // Two equal points have no direction; zero avoids dividing by their distance.
    return length > 0 ? Vector2(-along.y, along.x) / length : Vector2(0);
}

} // namespace

void Polyline::SetPoints(std::vector<Vector2> newPoints) {
    points = std::move(newPoints);
    MarkChanged();
}

void Polyline::SetPoint(std::size_t index, const Vector2& point) {
    if (index >= points.size() || points[index] == point) return;
    points[index] = point;
    MarkChanged();
}

void Polyline::SetThickness(float units) {
    thickness = units;
    MarkChanged();
}

void Polyline::Paint(CanvasPainter& painter) {
    if (points.size() < 2) return;
    painter.Use(nullptr, GetMaterial().Get());
    const float softness = 1 / painter.PixelsPerUnit();
    // With thickness 2 and two pixels per unit these are 1.5, 1, -1 and -1.5, so the fade is one
    // pixel wide on either side.
    const std::array reaches{thickness / 2 + softness, thickness / 2, -thickness / 2, -thickness / 2 - softness};
    Colour faded = GetColour();
    faded.a = 0;
    for (std::size_t at = 0; at < points.size(); ++at) {
        const Vector2 before = at > 0 ? SideOf(points[at - 1], points[at]) : SideOf(points[0], points[1]);
        const Vector2 after = at + 1 < points.size() ? SideOf(points[at], points[at + 1]) : before;
        const Vector2 middle = (before + after) / 2.0f;
        // Lengthens the side so that the band keeps its thickness round corners: a right angle
        // gives a length of about 1.41. The lower limit of the divisor keeps it to 2 at most.
        const Vector2 side = middle / std::max(glm::dot(middle, middle), sharpestCorner);
        for (std::uint32_t edge = 0; edge < reaches.size(); ++edge) {
            const bool isOuter = edge == 0 || edge == 3;
            const auto added = painter.AddVertex(points[at] + side * reaches[edge], {}, isOuter ? faded : GetColour());
            if (at == 0 || edge == 0) continue;
            // Four back is the same edge at the last point, five back the edge before that. Vertex
            // 5 thus makes the triangles 0, 4, 5 and 0, 5, 1.
            painter.AddTriangle(added - 5, added - 1, added);
            painter.AddTriangle(added - 5, added, added - 4);
        }
    }
}

void Polyline::Describe(TypeBuilder<Polyline>& type) {
    type.Base<Graphic>();
    type.Fields<&Polyline::points, &Polyline::thickness>();
}

} // namespace engine
