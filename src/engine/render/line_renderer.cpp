/*
 * Turns a row of points into a flat ribbon that is built anew for each view, since its sides
 * depend on where the eye is. Shape puts two vertices at each point and fills its one mesh again,
 * so a later call overwrites what an earlier one returned. Placement decides whether the points
 * count as world or object positions, and Shape and FindWorldBounds both keep to that.
 */
#include "engine/render/line_renderer.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/math/colours.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/viewing.h"

namespace engine {
void LineRenderer::SetPointCount(std::size_t count) {
    points.resize(count, Vector3(0));
    MarkReshaped();
}

void LineRenderer::SetPoint(std::size_t index, const Vector3& point) {
    points.at(index) = point;
    MarkReshaped();
}

glm::mat4 LineRenderer::Placement() const { return isInWorld ? glm::mat4(1) : transform->LocalToWorld(); }

const Mesh* LineRenderer::Shape(const View& view) {
    if (points.size() < 2) return nullptr;
    mesh.vertices.clear();
    mesh.indices.clear();
    // The eye has to be in the same space as the points, or the ribbon would turn to the wrong
    // place.
    const Vector3 eye = isInWorld ? view.position : transform->ToLocal(view.position);
    const std::size_t last = points.size() - 1;
    for (std::size_t index = 0; index <= last; ++index) {
        const float along = static_cast<float>(index) / static_cast<float>(last);
        // The first and last point have one neighbour only and stand in for the other themselves.
        const Vector3 direction = points[std::min(index + 1, last)] - points[index > 0 ? index - 1 : 0];
        const Vector3 across = glm::cross(direction, points[index] - eye);
        const float length = glm::length(across);
        // The length is 0 where the line runs straight at the eye or the neighbours coincide, and
        // must not divide then. Widths of 0.1 and 0.3 give 0.2 halfway, so 0.1 to each side.
        const Vector3 side = length > 0 ? across * ((startWidth + (endWidth - startWidth) * along) / 2 / length) : up;
        const std::uint32_t colour = Pack(Blend(startColour, endColour, along));
        mesh.vertices.push_back({points[index] - side, up, colour, {along, 0}});
        mesh.vertices.push_back({points[index] + side, up, colour, {along, 1}});
    }
    for (std::uint32_t corner = 0; corner + 3 < mesh.vertices.size(); corner += 2) {
        mesh.indices.insert(mesh.indices.end(), {corner, corner + 1, corner + 3, corner, corner + 3, corner + 2});
    }
    mesh.parts = {{0, static_cast<std::uint32_t>(mesh.indices.size())}};
    mesh.Update();
    return &mesh;
}

Bounds LineRenderer::FindWorldBounds() const {
    if (points.empty()) return {Position(), {}};
    Vector3 low = points.front(), high = low;
    for (const Vector3& point : points) {
        low = glm::min(low, point);
        high = glm::max(high, point);
    }
    // The ribbon can turn any way around its points, so half the greater width is added in all
    // directions.
    const Vector3 margin(std::max(startWidth, endWidth) / 2);
    return Bounds::Between(low - margin, high + margin).Moved(Placement());
}

void LineRenderer::Describe(TypeBuilder<LineRenderer>& type) {
    type.Base<Renderer>();
    type.Fields<&LineRenderer::isInWorld, &LineRenderer::startWidth, &LineRenderer::endWidth,
                &LineRenderer::startColour, &LineRenderer::endColour, &LineRenderer::points>();
}

} // namespace engine
