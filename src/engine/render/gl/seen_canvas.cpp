#include "engine/render/gl/seen_canvas.h"

#include <algorithm>
#include <utility>

#include "engine/render/gl/drawn_texture.h"
#include "engine/render/screen.h"
#include "engine/render/texture.h"

namespace engine {
namespace {

bool IsSeen(const CanvasDrawList& list, std::span<const std::uint32_t> corners) {
    return std::ranges::any_of(corners, [&](std::uint32_t corner) { return list.vertices[corner].colour >> 24 != 0; });
}

void MarkTriangle(const CanvasDrawList& list, const CanvasBatch& batch, std::span<const std::uint32_t> corners,
                  Cells& cells) {
    if (!IsSeen(list, corners)) return;
    const Vector4 area = list.AreaOf(batch, corners);
    if (area.x >= area.z || area.y >= area.w) return;
    const Vector2 perPixel = 2.0f / Vector2(Screen::width, Screen::height);
    cells.Mark((Vector2(area) - 0.5f) * perPixel - 1.0f, (Vector2(area.z, area.w) + 0.5f) * perPixel - 1.0f);
}

void MarkBatch(const CanvasDrawList& list, const CanvasBatch& batch, Cells& cells) {
    const auto indices = list.IndicesOf(batch);
    for (std::size_t at = 0; at < indices.size(); at += 3) MarkTriangle(list, batch, indices.subspan(at, 3), cells);
}

void MarkDifferences(const CanvasDrawList& a, const CanvasDrawList& b, std::size_t place, Cells& cells) {
    const CanvasBatch &inA = a.batches[place], &inB = b.batches[place];
    const auto cornersOfA = a.IndicesOf(inA), cornersOfB = b.IndicesOf(inB);
    for (std::size_t at = 0; at < cornersOfA.size(); at += 3) {
        const auto triangleOfA = cornersOfA.subspan(at, 3), triangleOfB = cornersOfB.subspan(at, 3);
        const bool isSame =
            std::ranges::equal(triangleOfA, triangleOfB, [&](std::uint32_t cornerOfA, std::uint32_t cornerOfB) {
                return a.vertices[cornerOfA] == b.vertices[cornerOfB];
            });
        if (isSame) continue;
        MarkTriangle(a, inA, triangleOfA, cells);
        MarkTriangle(b, inB, triangleOfB, cells);
    }
}

void MarkDifferences(const CanvasDrawList& a, const CanvasDrawList& b, Cells& cells) {
    const std::size_t inBoth = std::min(a.batches.size(), b.batches.size());
    for (std::size_t place = 0; place < inBoth; ++place) {
        const CanvasBatch &inA = a.batches[place], &inB = b.batches[place];
        if (inA.LooksLike(inB) && inA.indexCount == inB.indexCount) {
            MarkDifferences(a, b, place, cells);
        } else {
            MarkBatch(a, inA, cells);
            MarkBatch(b, inB, cells);
        }
    }
    for (const CanvasDrawList* list : {&a, &b}) {
        for (std::size_t place = inBoth; place < list->batches.size(); ++place) {
            MarkBatch(*list, list->batches[place], cells);
        }
    }
}

std::uint64_t PictureOf(const Texture* texture) {
    return texture && texture->width > 0 ? DrawnTexture::Of(*texture).look : 0;
}

} // namespace

void SeenCanvas::Look(const CanvasDrawList& now, Cells& changed) {
    if (now.version != list.version) {
        MarkDifferences(list, now, changed);
        list = now;
        covered = {};
        for (const CanvasBatch& batch : list.batches) MarkBatch(list, batch, covered);
    }
    pictures.resize(list.batches.size());
    for (std::size_t at = 0; at < pictures.size(); ++at) {
        const CanvasBatch& batch = list.batches[at];
        const std::uint64_t picture = PictureOf(batch.texture) + PictureOf(batch.mask);
        if (std::exchange(pictures[at], picture) != picture || batch.material) MarkBatch(list, batch, changed);
    }
}

} // namespace engine
