/*
 * Keeps a picture of what stands still, so that it need not be drawn again in each frame. Find
 * watches which firm parts stay the same; after enough frames it takes them out of the parts to
 * draw and marks where moving shadows change them. Show then redraws those places in the kept
 * target and copies its colour and depth into the frame's picture. A change of light or of the
 * still shadows begins it all anew.
 */
#include "engine/render/gl/still_picture.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/render/gl/shadow_pass.h"
#include "engine/render/gl/solid_cells.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

// Neither wind nor waves move it.
bool IsFirm(const DrawnPart& part) {
    const Material& look = *part.material;
    if (part.isYielding || look.HasKeyword("SWAYING") || look.HasKeyword("WAVING")) return false;
    return look.shader == "lit" || look.shader == "window" || look.shader == "lamp";
}

// Whether any of it has, by that many metres.
bool HasMoved(const DrawnPart& from, const DrawnPart& to, float least) {
    if (from.mesh != to.mesh || from.version != to.version) return true;
    // The difference of the placements maps a point to the way it has moved, so the box of these
    // ways limits the farthest movement, turns included: a mere shift of 0.1 metres along x gives
    // 0.1.
    const Bounds way = to.mesh->bounds.Moved(to.Placement() - from.Placement());
    return glm::length(glm::abs(way.centre) + way.extents) > least;
}

} // namespace

void StillPicture::Find(const View& view, const FrameBlock& newLight, std::vector<DrawnPart>& parts) {
    if (!light.LightsAlike(newLight) || shadowVersion != StillShadowsVersion()) {
        light = newLight;
        shadowVersion = StillShadowsVersion();
        // On an early return parts stays as it came, with the standing ones still in it to be
        // drawn.
        return Forget();
    }
    const bool areLampsSteady = light.LampsAlike(newLight);
    const auto stands = [&](const DrawnPart& part) {
        if (part.isNearLamps && !areLampsSteady) return false;
        // The first frame picks the firm parts; later ones can drop parts from that choice but not
        // add to it.
        return rests == 0 ? IsFirm(part) : std::ranges::find(standing, part) != standing.end();
    };
    static std::vector<DrawnPart> found, others;
    found.clear();
    others.clear();
    std::ranges::partition_copy(parts, std::back_inserter(found), std::back_inserter(others), stands);
    // Once in use, the picture holds the standing parts, so the loss of one spoils it. Before
    // that, the set merely shrinks.
    if (IsUsed() && found.size() < standing.size()) return Forget();
    standing.swap(found);
    if (++rests < patience) return;
    parts.swap(others);
    FindChanges(view);
    FindImages(view, parts);
}

void StillPicture::Forget() {
    rests = 0;
    isDrawn = false;
}

void StillPicture::FindImages(const View& view, std::span<const DrawnPart> moving) {
    // The images of the last frame count as well, since the water has to lose them where things
    // moved away.
    changingImages = std::exchange(images, {});
    hasImages = std::exchange(drewImages, false);
    for (const DrawnPart& part : moving) {
        if (!part.material->HasKeyword("SWAYING")) MarkImage(images, part.WorldBounds(), view); // which hardly shows
    }
    changingImages.Add(images);
}

void StillPicture::FindChanges(const View& view) {
    changes = {};
    changing.clear();
    if (isDrawn) {
        MarkMovedShadows(view);
    } else {
        changes.Mark({-1, -1}, {1, 1});
        casters = CastersNow();
    }
    std::ranges::copy_if(standing, std::back_inserter(changing),
                         [&](const DrawnPart& part) { return ShowsIn(changes, part.WorldBounds(), view); });
    SortSolid(changing);
}

// All at once, and in each fourth frame only unless one is fast.
void StillPicture::MarkMovedShadows(const View& view) {
    constexpr float hardly = 0.01f, fast = 0.15f; // metres
    const std::vector<Caster> now = CastersNow();
    // Movement is measured from the casters last marked, so that slow ones add up: at 0.02 metres
    // a frame from a fourth frame on, three frames stay below 0.15, and the next fourth one finds
    // 0.08, above the finer limit.
    const float most = rests % 4 == 0 ? hardly : fast;
    const auto isClose = [most](const Caster& from, const Caster& to) { return !HasMoved(from.part, to.part, most); };
    if (std::ranges::equal(casters, now, isClose)) return;
    const auto mark = [&](const Caster& caster) { MarkShadow(changes, caster.bounds, light.sunwards, view); };
    for (std::size_t at = 0; at < std::max(casters.size(), now.size()); ++at) {
        const bool was = at < casters.size(), is = at < now.size();
        if (was && is && !HasMoved(casters[at].part, now[at].part, hardly)) continue;
        // Both places change: the old one loses the shadow, the new one gains it.
        if (was) mark(casters[at]);
        if (is) mark(now[at]);
    }
    casters = now;
}

std::vector<StillPicture::Caster> StillPicture::CastersNow() {
    std::vector<Caster> now;
    for (const DrawnPart& part : MovingCasters()) now.push_back({part, part.WorldBounds()});
    return now;
}

void StillPicture::DrawChanges() const {
    if (changing.empty()) return;
    kept->Use();
    glDepthMask(GL_TRUE);
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_SCISSOR_TEST);
    glm::ivec4 all(kept->size, 0, 0);
    for (const Vector4& area : changes.Areas()) {
        const glm::ivec4 at(area * Vector4(kept->size, kept->size));
        glScissor(at.x, at.y, at.z - at.x, at.w - at.y);
        // The scissor limits the clearing to this area; the colour stays until it is drawn over.
        glClear(GL_DEPTH_BUFFER_BIT);
        all = {glm::min(all.x, at.x), glm::min(all.y, at.y), glm::max(all.z, at.z), glm::max(all.w, at.w)};
    }
    glScissor(all.x, all.y, all.z - all.x, all.w - all.y); // so that triangles beside them are left out early
    DrawParts(changing);
    glDisable(GL_SCISSOR_TEST);
}

void StillPicture::Show(const Target& picture) {
    Target::Sized(kept, picture.size);
    // Images in the water take some of the colour beside a thing's edge: that of the sky, as it last was.
    if (!std::exchange(isDrawn, true)) picture.CopyColour(kept->id, kept->size);
    // The changes go into the kept target first. The copies below then replace the picture's
    // colour and depth, so what moves has to be drawn after them.
    DrawChanges();
    kept->CopyColour(picture.id, picture.size);
    kept->CopyDepth(picture);
}

} // namespace engine
