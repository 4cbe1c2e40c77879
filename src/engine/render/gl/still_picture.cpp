#include "engine/render/gl/still_picture.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/render/gl/shadow_pass.h"
#include "engine/render/gl/solid_cells.h"
#include "engine/render/material.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

// Neither wind nor waves move it.
bool IsFirm(const DrawnPart& part) {
    const Material& look = *part.material;
    if (part.isYielding || look.HasKeyword("SWAYING") || look.HasKeyword("WAVING")) return false;
    return look.shader == "lit" || look.shader == "window" || look.shader == "lamp";
}

bool HasMoved(const Bounds& from, const Bounds& to, float least) {
    return glm::distance(from.Low(), to.Low()) > least || glm::distance(from.High(), to.High()) > least;
}

std::vector<Bounds> BoundsOf(std::span<const DrawnPart> parts) {
    std::vector<Bounds> bounds;
    for (const DrawnPart& part : parts) bounds.push_back(part.WorldBounds());
    return bounds;
}

} // namespace

void StillPicture::Find(const View& view, const FrameBlock& newLight, std::vector<DrawnPart>& parts) {
    const std::uint32_t newVersion = StillShadowsVersion();
    if (!light.LightsAlike(newLight) || shadowVersion != newVersion) {
        light = newLight;
        shadowVersion = newVersion;
        return Forget();
    }
    if (rests == 0) {
        standing.clear();
        std::ranges::copy_if(parts, std::back_inserter(standing), IsFirm);
    }
    static std::vector<DrawnPart> found, others;
    found.clear();
    others.clear();
    for (auto next = standing.begin(); const DrawnPart& part : parts) {
        const auto same = std::find(next, standing.end(), part);
        (same == standing.end() ? others : found).push_back(part);
        if (same != standing.end()) next = same + 1;
    }
    if (IsUsed() && found.size() < standing.size()) return Forget();
    standing.swap(found);
    if (++rests < patience) return;
    parts.swap(others);
    FindChanges(view);
}

void StillPicture::Forget() {
    rests = 0;
    isDrawn = false;
}

void StillPicture::FindChanges(const View& view) {
    changes = {};
    changing.clear();
    if (isDrawn) {
        MarkMovedShadows(view);
    } else {
        changes.Mark({-1, -1}, {1, 1});
        casters = BoundsOf(MovingCasters());
    }
    std::ranges::copy_if(standing, std::back_inserter(changing),
                         [&](const DrawnPart& part) { return ShowsIn(changes, part.WorldBounds(), view); });
    SortSolid(changing);
}

// All at once, as soon as one has moved by as much as a point of their map is wide.
void StillPicture::MarkMovedShadows(const View& view) {
    constexpr float point = 0.06f, hardly = 0.01f; // metres
    std::vector<Bounds> now = BoundsOf(MovingCasters());
    now.resize(std::max(now.size(), casters.size())); // with nothing in place of those that are gone
    casters.resize(now.size());
    const auto isClose = [](const Bounds& from, const Bounds& to) { return !HasMoved(from, to, point); };
    if (std::ranges::equal(casters, now, isClose)) return;
    for (std::size_t at = 0; at < now.size(); ++at) {
        if (!HasMoved(casters[at], now[at], hardly)) continue;
        for (const Bounds& caster : {casters[at], now[at]}) MarkShadow(changes, caster, light.sunwards, view);
        casters[at] = now[at];
    }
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
    DrawChanges();
    kept->CopyColour(picture.id, picture.size);
    kept->CopyDepth(picture);
}

} // namespace engine
