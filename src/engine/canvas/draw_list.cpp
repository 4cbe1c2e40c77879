/*
 * Works out which part of the screen some triangles of a batch can cover, cut to the batch's clip.
 */
#include "engine/canvas/draw_list.h"

#include <algorithm>
#include <glm/common.hpp>

namespace engine {

Vector4 Overlap(const Vector4& a, const Vector4& b) {
    // Areas that lie apart give left beyond right or bottom beyond top.
    return {std::max(a.x, b.x), std::max(a.y, b.y), std::min(a.z, b.z), std::min(a.w, b.w)};
}

Vector4 CanvasDrawList::AreaOf(const CanvasBatch& batch, std::span<const std::uint32_t> corners) const {
    constexpr float farthestPush = 12;
    // Begins inside out, so that without corners the area stays empty.
    Vector2 low(batch.clip.z, batch.clip.w), high(batch.clip);
    for (const std::uint32_t corner : corners) {
        low = glm::min(low, vertices[corner].position);
        high = glm::max(high, vertices[corner].position);
    }
    const float push = batch.material ? farthestPush : 0;
    return Overlap(batch.clip, {low - push, high + push});
}

} // namespace engine
