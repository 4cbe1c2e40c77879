/*
 * Builds the mesh of a graphic: vertices, indices into them, and parts that say which run of
 * indices uses which texture and material. Use or UseGlyphs opens a part, and triangles go to the
 * last one opened, so it has to be called before the triangles it is meant for.
 */
#include "engine/canvas/canvas_painter.h"

namespace engine {

void CanvasMesh::Clear() {
    vertices.clear();
    indices.clear();
    parts.clear();
    hasGlyphs = false;
}

void CanvasMesh::Append(const CanvasMesh& other, const Vector2& offset, const Colour* silhouette) {
    // Both counts are taken before anything is added, as they shift the other mesh's indices and
    // parts. other must not be this mesh, since the loops read it while this one grows.
    const auto firstVertex = static_cast<std::uint32_t>(vertices.size());
    const auto firstIndex = static_cast<std::uint32_t>(indices.size());
    for (CanvasVertex vertex : other.vertices) {
        vertex.position += offset;
        if (silhouette) {
            Colour colour = *silhouette;
            // Keeps the vertex's own fading: a silhouette of 0.5 over a vertex of 0.8 gives 0.4.
            colour.a *= Unpack(vertex.colour).a;
            vertex.colour = Pack(colour);
        }
        vertices.push_back(vertex);
    }
    for (const std::uint32_t index : other.indices) indices.push_back(firstVertex + index);
    for (Part part : other.parts) {
        part.firstIndex += firstIndex;
        // As glyphs, only the texture's opacity counts, so the picture's colours don't show.
        part.isGlyphs |= silhouette != nullptr;
        parts.push_back(part);
    }
}

void CanvasPainter::Use(const Texture* texture, const Material* material) {
    mesh.parts.push_back({.texture = texture,
                          .material = material,
                          .isGlyphs = false,
                          .firstIndex = static_cast<std::uint32_t>(mesh.indices.size()),
                          .indexCount = 0});
}

void CanvasPainter::UseGlyphs(const Texture* texture, const Material* material) {
    Use(texture, material);
    mesh.parts.back().isGlyphs = mesh.hasGlyphs = true;
}

void CanvasPainter::AddQuad(const Rect& place, const Rect& uv, const Colour& colour) {
    const auto first = AddVertex(place.Min(), uv.Min(), colour);
    AddVertex({place.x, place.y + place.height}, {uv.x, uv.y + uv.height}, colour);
    AddVertex(place.Max(), uv.Max(), colour);
    AddVertex({place.x + place.width, place.y}, {uv.x + uv.width, uv.y}, colour);
    // Both triangles share the diagonal from the lowest to the highest corner: 0, 1, 2 and 0, 2,
    // 3.
    AddTriangle(first, first + 1, first + 2);
    AddTriangle(first, first + 2, first + 3);
}

std::uint32_t CanvasPainter::AddVertex(const Vector2& position, const Vector2& uv, const Colour& colour) {
    mesh.vertices.push_back({position, uv, Pack(colour)});
    return static_cast<std::uint32_t>(mesh.vertices.size() - 1);
}

void CanvasPainter::AddTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c) {
    // Triangles without a Use before them get a part with no texture.
    if (mesh.parts.empty()) Use(nullptr);
    mesh.indices.insert(mesh.indices.end(), {a, b, c});
    mesh.parts.back().indexCount += 3;
}

} // namespace engine
