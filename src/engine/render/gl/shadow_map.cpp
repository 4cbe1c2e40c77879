#include "engine/render/gl/shadow_map.h"

#include <algorithm>
#include <bit>
#include <glm/matrix.hpp>
#include <utility>

#include "engine/render/gl/frame_block.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/session.h"
#include "engine/render/mesh.h"

namespace engine {
namespace {

constexpr int patience = 8; // draws with one view until it is worth keeping something

} // namespace

ShadowMap::Surface::Surface(int size) : session(DrawingSession()) {
    glGenTextures(1, &texture);
    BindTexture(unit::shadow, texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT24, size, size);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glGenFramebuffers(1, &id);
    glBindFramebuffer(GL_FRAMEBUFFER, id);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture, 0);
}

ShadowMap::Surface::~Surface() {
    if (session != DrawingSession()) return;
    glDeleteFramebuffers(1, &id);
    glDeleteTextures(1, &texture);
}

ShadowMap::Caster::Caster(const DrawnPart& part)
    : mesh(part.mesh),
      version(part.mesh->version),
      index(part.index),
      place(std::bit_cast<decltype(place)>(part.rows)) {}

void ShadowMap::Draw(const glm::mat4& view, std::vector<DrawnPart>& casters) {
    std::ranges::sort(casters, {}, &DrawnPart::Kind);
    if (std::exchange(worldToClip, view) != view) {
        drawsToWait = patience;
        still.reset();
        return DrawAnew(shown, casters);
    }
    const std::span<const DrawnPart> all(casters);
    const std::size_t standing = SortOutStill(casters);
    if (drawsToWait > 0) {
        --drawsToWait;
        return DrawAnew(shown, all);
    }
    if (!std::exchange(isKept, true)) Keep(all.first(standing));
    Restore(std::exchange(covered, CellsOf(all.subspan(standing))));
    DrawOver(shown, all.subspan(standing));
}

// What has moved once counts as moving from then on, so that who only fidgets causes no work each time.
std::size_t ShadowMap::SortOutStill(std::vector<DrawnPart>& casters) {
    const auto isStill = [&](const DrawnPart& part) {
        return !still || std::ranges::binary_search(*still, Caster(part));
    };
    const auto firstMoving = std::ranges::stable_partition(casters, isStill).begin();
    const auto count = static_cast<std::size_t>(firstMoving - casters.begin());
    const bool areAllLeft = still && still->size() == count;
    if (areAllLeft) return count;
    std::ranges::sort(still.emplace(casters.begin(), firstMoving));
    isKept = false;
    return count;
}

void ShadowMap::Keep(std::span<const DrawnPart> parts) {
    DrawAnew(kept, parts);
    covered.Mark({-1, -1}, {1, 1});
}

void ShadowMap::DrawAnew(const Surface& surface, std::span<const DrawnPart> parts) const {
    glBindFramebuffer(GL_FRAMEBUFFER, surface.id);
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT);
    DrawOver(surface, parts);
}

void ShadowMap::DrawOver(const Surface& surface, std::span<const DrawnPart> parts) const {
    glBindFramebuffer(GL_FRAMEBUFFER, surface.id);
    glViewport(0, 0, size, size);
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    glDisable(GL_BLEND);
    glDepthMask(GL_TRUE);
    FrameBlock block;
    block.worldToClip = worldToClip;
    block.Upload();
    // So that faces don't shade themselves.
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(4, 8);
    DrawDepth(parts);
    glDisable(GL_POLYGON_OFFSET_FILL);
}

void ShadowMap::Restore(const Cells& cells) const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, kept.id);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, shown.id);
    for (const Vector4& area : cells.Areas()) {
        const glm::ivec4 at(area * static_cast<float>(size));
        glBlitFramebuffer(at.x, at.y, at.z, at.w, at.x, at.y, at.z, at.w, GL_DEPTH_BUFFER_BIT, GL_NEAREST);
    }
}

Cells ShadowMap::CellsOf(std::span<const DrawnPart> parts) const {
    Cells cells;
    for (const DrawnPart& part : parts) {
        const glm::mat4 placement = glm::transpose(glm::mat4(part.rows[0], part.rows[1], part.rows[2], {0, 0, 0, 1}));
        const Bounds inMap = part.mesh->bounds.Moved(worldToClip * placement);
        cells.Mark(inMap.Low(), inMap.High());
    }
    return cells;
}

} // namespace engine
