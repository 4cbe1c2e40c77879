#pragma once

#include <cstdint>
#include <vector>

#include "engine/canvas/draw_list.h"
#include "engine/math/colours.h"

namespace engine {

// The triangles of one graphic in the space of its rectangle, kept until it changes.
struct CanvasMesh {
    // Triangles that share a texture and a material.
    struct Part {
        const Texture* texture = nullptr;
        const Material* material = nullptr;
        bool isGlyphs = false;
        std::uint32_t firstIndex = 0;
        std::uint32_t indexCount = 0;
        bool operator==(const Part&) const = default;
    };
    std::vector<CanvasVertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<Part> parts;
    bool hasGlyphs = false; // they are only sharp on whole pixels

    void Clear();
    // Adds another mesh, moved; as a silhouette when there is a colour.
    void Append(const CanvasMesh& other, const Vector2& offset, const Colour* silhouette);
};

// What a graphic draws itself with.
class CanvasPainter {
public:
    CanvasPainter(CanvasMesh& mesh, const Rect& area, float pixelsPerUnit)
        : mesh(mesh), area(area), pixelsPerUnit(pixelsPerUnit) {}

    const Rect& Area() const { return area; } // the graphic's rectangle, around its pivot
    float PixelsPerUnit() const { return pixelsPerUnit; }

    // How all that follows is drawn. No texture is white, no material is the plain one.
    void Use(const Texture* texture, const Material* material = nullptr);
    // Only the texture's opacity counts.
    void UseGlyphs(const Texture* texture, const Material* material = nullptr);

    void AddQuad(const Rect& place, const Rect& uv, const Colour& colour);
    std::uint32_t AddVertex(const Vector2& position, const Vector2& uv, const Colour& colour);
    void AddTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c);

private:
    CanvasMesh& mesh;
    Rect area;
    float pixelsPerUnit;
};

} // namespace engine
