#pragma once

#include <cstdint>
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
};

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
    std::uint32_t version = 0; // grows with every change

    mutable DrawnSlot<DrawnMesh> drawn;
};

} // namespace engine
