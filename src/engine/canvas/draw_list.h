#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/vectors.h"
#include "engine/render/drawn_slot.h"

namespace engine {

class DrawnMesh;
class Material;
class Texture;

struct CanvasVertex {
    Vector2 position;                  // screen pixels from the lower left corner
    Vector2 uv;                        // (0, 0) is the texture's lower left corner
    std::uint32_t colour = 0xffffffff; // opacity in the highest byte, then blue, green, red

    bool operator==(const CanvasVertex&) const = default;
};

// Of two areas: left, bottom, right, top.
Vector4 Overlap(const Vector4& a, const Vector4& b);

// Triangles that are drawn together. Pointers stay valid until the canvas is laid out again.
struct CanvasBatch {
    const Texture* texture = nullptr;   // none is white
    const Material* material = nullptr; // none is the plain canvas shader
    bool isGlyphs = false;              // only the texture's opacity counts
    Vector4 clip{0, 0, 0, 0};           // left, bottom, right, top in pixels; nothing outside is drawn
    const Texture* mask = nullptr;      // its opacity counts too; it covers maskArea: left, bottom, right, top
    Vector4 maskArea{0, 0, 0, 0};
    std::uint32_t firstIndex = 0;
    std::uint32_t indexCount = 0;

    bool LooksLike(const CanvasBatch& other) const {
        return texture == other.texture && material == other.material && isGlyphs == other.isGlyphs &&
               clip == other.clip && mask == other.mask && maskArea == other.maskArea;
    }
};

// What a canvas shows, in drawing order. The canvas service keeps one for each canvas and makes it anew only where
// something changed; the renderer draws it.
struct CanvasDrawList {
    std::vector<CanvasVertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<CanvasBatch> batches;
    std::uint32_t version = 0; // no two lists ever have the same

    void MarkChanged() {
        static std::uint32_t last = 0;
        version = ++last;
    }

    std::span<const std::uint32_t> IndicesOf(const CanvasBatch& batch) const {
        return std::span(indices).subspan(batch.firstIndex, batch.indexCount);
    }
    // Around all that is seen of some of its triangles, which its material may push a little aside.
    Vector4 AreaOf(const CanvasBatch& batch, std::span<const std::uint32_t> corners) const;

    mutable DrawnSlot<DrawnMesh> drawn;
};

} // namespace engine
