/*
 * Draws the sun's depth map while redrawing as little as it can. Find splits what the sun sees
 * into still and moving by pose numbers, and has to run before Draw, which uses those lists. The
 * still parts go into the shown surface in the first draw and into the kept one in the second.
 * From then on, the places that moving things covered are copied back from the kept surface before
 * the moving ones are drawn over them.
 */
#include "engine/render/gl/shadow_map.h"

#include <algorithm>
#include <glm/matrix.hpp>
#include <iterator>
#include <utility>

#include "engine/render/gl/frame_block.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/session.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/renderer.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

constexpr int patience = 1000; // draws until what has come to rest counts as standing still

// What can fade casts a shadow while all of it is there.
bool IsWhole(const DrawnPart& part) {
    const Material& look = *part.material;
    if (look.shader != "creature") return false;
    const float opacity = look.GetFloat("_Opacity") * look.GetFloat("_Alpha") * look.GetFloat("_IceOpacity");
    return opacity > 0.9f && look.GetFloat("_DissolveAmount") < 0.1f;
}

void FindCasters(const View& sun, std::vector<DrawnPart>& casters) {
    static std::vector<DrawnPart> transparent;
    Collect(sun, FrameBlock(), casters, transparent);
    std::ranges::copy_if(transparent, std::back_inserter(casters), IsWhole);
    std::ranges::sort(casters, {}, &DrawnPart::Kind);
}

} // namespace

ShadowMap::Surface::Surface(int size) : session(DrawingSession()) {
    glGenTextures(1, &texture);
    BindTexture(unit::shadow, texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT16, size, size);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glGenFramebuffers(1, &id);
    glBindFramebuffer(GL_FRAMEBUFFER, id);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture, 0);
}

ShadowMap::Surface::~Surface() {
    // In a later context these numbers may belong to other objects, so they are left alone.
    if (session != DrawingSession()) return;
    glDeleteFramebuffers(1, &id);
    glDeleteTextures(1, &texture);
}

void ShadowMap::Find(View& sun) {
    const bool isNew = std::exchange(worldToClip, sun.worldToClip) != sun.worldToClip || draws >= patience;
    const auto standsStill = [&](const Renderer* renderer) {
        // Under a new view, what has kept its pose since the last Find counts as still if it is
        // solid; lastPose starts at its highest value, so at first every solid renderer does.
        // Otherwise only those already remembered can.
        return isNew ? renderer->Pose() <= lastPose && IsSolid(*renderer)
                     : std::ranges::binary_search(stillPoses, renderer->Pose());
    };
    const auto firstMoving = std::partition(sun.seen.begin(), sun.seen.end(), standsStill);
    lastPose = Renderer::LastPose();
    const std::vector<Renderer*> others(firstMoving, sun.seen.end());
    sun.seen.erase(firstMoving, sun.seen.end());
    // Fewer found than remembered means that one has moved or is no longer seen, yet its depth is
    // still in the map, so that has to be begun again.
    const bool hasOneLeft = sun.seen.size() < stillPoses.size();
    if (isNew || hasOneLeft) BeginWith(sun.seen);
    // Draws 0 and 1 need the still parts; later ones take them from the kept surface.
    if (draws < 2) FindCasters(sun, still);
    sun.seen = others;
    FindCasters(sun, moving);
}

void ShadowMap::BeginWith(const std::vector<Renderer*>& standing) {
    stillPoses.clear();
    for (const Renderer* renderer : standing) stillPoses.push_back(renderer->Pose());
    std::ranges::sort(stillPoses);
    draws = 0;
    ++version;
}

// What stands still is kept by the second draw only, so that none has more to do than a map without memory.
void ShadowMap::Draw() {
    if (draws == 0) DrawAnew(shown);
    if (draws == 1) DrawAnew(kept);
    // The first draw has just cleared the shown surface, so it has nothing to take back.
    if (draws > 0) Restore(covered);
    covered = CellsOf(moving);
    DrawOver(shown, moving);
    ++draws;
}

void ShadowMap::DrawAnew(const Surface& surface) const {
    glBindFramebuffer(GL_FRAMEBUFFER, surface.id);
    // Clearing the depth has no effect while the depth mask is off.
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT);
    DrawOver(surface, still);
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
    glPolygonOffset(4, 1);
    DrawDepth(parts);
    glDisable(GL_POLYGON_OFFSET_FILL);
}

void ShadowMap::Restore(const Cells& cells) const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, kept.id);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, shown.id);
    for (const Vector4& area : cells.Areas()) {
        // Areas run from 0 to 1: in a map of 2048 points, 0.25 to 0.5 becomes 512 to 1024.
        const glm::ivec4 at(area * static_cast<float>(size));
        glBlitFramebuffer(at.x, at.y, at.z, at.w, at.x, at.y, at.z, at.w, GL_DEPTH_BUFFER_BIT, GL_NEAREST);
    }
}

Cells ShadowMap::CellsOf(std::span<const DrawnPart> parts) const {
    Cells cells;
    for (const DrawnPart& part : parts) {
        // The sun's view has no perspective, so the box goes straight to the map's -1 to 1 without
        // a division.
        const Bounds inMap = part.mesh->bounds.Moved(worldToClip * part.Placement());
        cells.Mark(inMap.Low(), inMap.High());
    }
    return cells;
}

} // namespace engine
