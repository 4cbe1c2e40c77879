/*
 * Compares a canvas's draw list with the one kept from the last look and marks the cells where the
 * two differ. Triangles are compared place by place within batches of the same place, and those
 * that differ are marked from both lists, so that what vanished counts as well as what appeared.
 * Then textures and materials are checked, as they can change the picture while the list stays the
 * same.
 */
#include "engine/render/gl/seen_canvas.h"

#include <algorithm>
#include <utility>

#include "engine/render/gl/drawn_texture.h"
#include "engine/render/screen.h"
#include "engine/render/texture.h"

namespace engine {
namespace {

// Of one batch.
class Triangles {
public:
    Triangles(const CanvasDrawList& list, const CanvasBatch& batch)
        : list(list), batch(batch), indices(list.IndicesOf(batch)) {}

    std::size_t Count() const { return indices.size() / 3; }
    bool AreLike(const Triangles& others) const { return batch.LooksLike(others.batch) && Count() == others.Count(); }
    bool HasSame(std::size_t at, const Triangles& others) const {
        return std::ranges::equal(Corners(at), others.Corners(at), [&](std::uint32_t own, std::uint32_t other) {
            return list.vertices[own] == others.list.vertices[other];
        });
    }
    void Mark(std::size_t at, Cells& cells) const {
        // A triangle whose corners all have zero alpha, the top eight bits, shows nothing; one
        // visible corner is enough to go on.
        if (std::ranges::none_of(Corners(at), [&](auto corner) { return list.vertices[corner].colour >> 24; })) return;
        const Vector4 area = list.AreaOf(batch, Corners(at));
        if (area.x >= area.z || area.y >= area.w) return;
        // Turns pixels into the -1 to 1 of the cells, half a pixel wider on each side: at a width
        // of 1000, 100 to 200 becomes -0.801 to -0.599.
        const Vector2 perPixel = 2.0f / Vector2(Screen::width, Screen::height);
        cells.Mark((Vector2(area) - 0.5f) * perPixel - 1.0f, (Vector2(area.z, area.w) + 0.5f) * perPixel - 1.0f);
    }
    void MarkAll(Cells& cells) const {
        for (std::size_t at = 0; at < Count(); ++at) Mark(at, cells);
    }

private:
    std::span<const std::uint32_t> Corners(std::size_t at) const { return indices.subspan(at * 3, 3); }

    const CanvasDrawList& list;
    const CanvasBatch& batch;
    std::span<const std::uint32_t> indices;
};

// What a list shows and another one doesn't.
void MarkOwn(const CanvasDrawList& list, const CanvasDrawList& other, Cells& cells) {
    for (std::size_t place = 0; place < list.batches.size(); ++place) {
        const Triangles own(list, list.batches[place]);
        if (place >= other.batches.size()) {
            own.MarkAll(cells);
            continue;
        }
        const Triangles others(other, other.batches[place]);
        const bool areLike = own.AreLike(others);
        for (std::size_t at = 0; at < own.Count(); ++at) {
            // Likeness is asked first: it ensures equal counts, so that HasSame doesn't read past
            // the other batch.
            if (!areLike || !own.HasSame(at, others)) own.Mark(at, cells);
        }
    }
}

std::uint64_t PictureOf(const Texture* texture) {
    return texture && texture->width > 0 ? DrawnTexture::Of(*texture).look : 0;
}

} // namespace

void SeenCanvas::Look(const CanvasDrawList& now, Cells& changed) {
    if (now.version != list.version) {
        MarkOwn(list, now, changed);
        MarkOwn(now, list, changed);
        list = now;
        covered = {};
        // Against an empty list every visible triangle is its own, which gives the cells the
        // canvas covers.
        MarkOwn(list, {}, covered);
    }
    // Places added here start at 0, the number for no picture.
    pictures.resize(list.batches.size());
    for (std::size_t at = 0; at < pictures.size(); ++at) {
        const CanvasBatch& batch = list.batches[at];
        const std::uint64_t picture = PictureOf(batch.texture) + PictureOf(batch.mask);
        const bool looksNew = std::exchange(pictures[at], picture) != picture;
        if (looksNew || batch.material) Triangles(list, batch).MarkAll(changed); // whose values may be others
    }
}

} // namespace engine
