/*
 * Copies one part of a mesh into another mesh, cut to a strip and faded across it. Each triangle
 * is unpacked into a polygon, cut at both lines of the strip and written back as a fan of
 * triangles with vertices of its own. The new part copies the old one's settings, but its index
 * range covers just what was added here.
 */
#include "engine/canvas/mesh_cutting.h"

#include <array>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

namespace engine {
namespace {

struct CutCorner {
    Vector2 position;
    Vector2 uv;
    Vector4 colour;
};
// A triangle that was cut twice.
struct Polygon {
    // Cutting a convex polygon removes at least one corner if it adds two, so a triangle grows to
    // 4 and then at most 5 corners. Add relies on this.
    std::array<CutCorner, 5> corners;
    std::size_t count = 0;
    void Add(const CutCorner& corner) { corners[count++] = corner; }
};

CutCorner CornerBetween(const CutCorner& a, const CutCorner& b, float share) {
    return {glm::mix(a.position, b.position, share), glm::mix(a.uv, b.uv, share), glm::mix(a.colour, b.colour, share)};
}

// Keeps what lies at limit or further along a direction.
Polygon Cut(const Polygon& polygon, const Vector2& along, float limit) {
    Polygon kept;
    for (std::size_t at = 0; at < polygon.count; ++at) {
        const CutCorner& here = polygon.corners[at];
        const CutCorner& next = polygon.corners[(at + 1) % polygon.count];
        const float inside = glm::dot(here.position, along) - limit;
        const float nextInside = glm::dot(next.position, along) - limit;
        if (inside >= 0) kept.Add(here);
        // The edge crosses the limit where the distance is 0: from 2 to -6 that is 2 / 8, a
        // quarter of the way. The signs differ here, so the divisor isn't 0.
        if ((inside >= 0) != (nextInside >= 0)) kept.Add(CornerBetween(here, next, inside / (inside - nextInside)));
    }
    return kept;
}

Vector4 ToVector(const Colour& colour) { return {colour.r, colour.g, colour.b, colour.a}; }

} // namespace

void AddStrip(const CanvasMesh& mesh, const CanvasMesh::Part& part, const MeshStrip& strip, const Colour* silhouette,
              CanvasMesh& result) {
    CanvasMesh::Part added = part;
    added.isGlyphs |= silhouette != nullptr;
    added.firstIndex = static_cast<std::uint32_t>(result.indices.size());
    for (std::uint32_t triangle = 0; triangle < part.indexCount; triangle += 3) {
        Polygon polygon;
        for (std::uint32_t corner = 0; corner < 3; ++corner) {
            const CanvasVertex& vertex = mesh.vertices[mesh.indices[part.firstIndex + triangle + corner]];
            Vector4 colour = ToVector(Unpack(vertex.colour));
            // A silhouette replaces the colour but still fades where the vertex did.
            if (silhouette) colour = ToVector(*silhouette) * Vector4(1, 1, 1, colour.a);
            polygon.Add({vertex.position, vertex.uv, colour});
        }
        // The second cut turns direction and limit round, which keeps what lies at to or before
        // it.
        polygon = Cut(Cut(polygon, strip.across, strip.from), -strip.across, -strip.to);

        const auto first = static_cast<std::uint32_t>(result.vertices.size());
        for (std::size_t at = 0; at < polygon.count; ++at) {
            const CutCorner& corner = polygon.corners[at];
            // Needs from and to to differ. Rounding can put a cut corner slightly outside the
            // strip, hence the clamp below.
            const float share = (glm::dot(corner.position, strip.across) - strip.from) / (strip.to - strip.from);
            const float opacity = glm::mix(strip.opacityFrom, strip.opacityTo, glm::clamp(share, 0.0f, 1.0f));
            const Vector4& colour = corner.colour;
            result.vertices.push_back(
                {corner.position, corner.uv, Pack({colour.r, colour.g, colour.b, colour.a * opacity})});
        }
        // A triangle wholly outside the strip leaves no corners and adds nothing.
        for (std::uint32_t at = 2; at < polygon.count; ++at) {
            result.indices.insert(result.indices.end(), {first, first + at - 1, first + at});
        }
    }
    added.indexCount = static_cast<std::uint32_t>(result.indices.size()) - added.firstIndex;
    result.parts.push_back(added);
}

} // namespace engine
