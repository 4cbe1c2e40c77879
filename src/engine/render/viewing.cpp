/*
 * Works out which renderers a view shows and tells them when that changes. Add and Remove keep one
 * shared list; From makes a View with its six planes, and FindSeen tests the list against them.
 * NoteSeen flags what a view shows, and TellChanges compares the flags with the last state, clears
 * them and raises the events. So a frame's views must all be noted before TellChanges runs.
 */
#include "engine/render/viewing.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/matrix.hpp>
#include <utility>

#include "engine/cameras/camera.h"
#include "engine/objects/lifecycle.h"
#include "engine/objects/scene_object.h"
#include "engine/render/detail_levels.h"
#include "engine/render/renderer.h"

namespace engine {
namespace {

std::vector<Renderer*> all;
std::vector<Ref<Renderer>> lost; // switched off since the last frame while somebody saw them

} // namespace

std::array<Vector3, 8> CornersOf(const Bounds& bounds) {
    std::array<Vector3, 8> corners;
    for (int at = 0; at < 8; ++at) {
        // The three bits of the number choose the sides: corner 5, binary 101, lies at +x, -y, +z.
        const Vector3 side(at & 1 ? 1 : -1, at & 2 ? 1 : -1, at & 4 ? 1 : -1);
        corners[at] = bounds.centre + bounds.extents * side;
    }
    return corners;
}

View::View(const Camera& from) : View(from.WorldToCamera(), from.Projection()) { camera = &from; }

View::View(const glm::mat4& worldToCamera, const glm::mat4& cameraToClip)
    : worldToCamera(worldToCamera), cameraToClip(cameraToClip) {
    worldToClip = cameraToClip * worldToCamera;
    const glm::mat4 cameraToWorld = glm::inverse(worldToCamera);
    position = Vector3(cameraToWorld[3]);
    ahead = Vector3(cameraToWorld[2]);
    skyline.CentreOn(position);
    busyWater.CentreOn(position);
    shadedWater.CentreOn(position);
    // glm keeps columns, so the matrix is turned to get at its rows. A point in view has -w <= x
    // <= w: row 3 plus row 0 is the plane of the first bound, row 3 minus row 0 that of the
    // second. Dividing by the normal's length makes distances metres, as Sees needs for a radius.
    const glm::mat4 rows = glm::transpose(worldToClip);
    for (int side = 0; side < 6; ++side) {
        const Vector4 row = rows[side / 2];
        const Vector4 plane = side % 2 == 0 ? rows[3] + row : rows[3] - row;
        sides[side] = plane / glm::length(Vector3(plane));
    }
}

Vector4 View::Eye() const { return IsFlat() ? Vector4(-ahead, 0) : Vector4(position, 1); }

bool View::Sees(const Bounds& bounds) const {
    for (const Vector4& side : sides) {
        const float nearest = glm::dot(Vector3(side), bounds.centre) + side.w;
        // The second term is how far the box reaches along the plane's normal. With its centre 3
        // metres behind and a reach of 2, even the nearest corner is outside. A box near an edge
        // between two planes may pass although it is out of view.
        if (nearest + glm::dot(glm::abs(Vector3(side)), bounds.extents) < 0) return false;
    }
    return true;
}

bool View::Sees(const Vector3& centre, float radius) const {
    return std::ranges::all_of(
        sides, [&](const Vector4& side) { return glm::dot(Vector3(side), centre) + side.w >= -radius; });
}

float View::FinestAt(const Bounds& bounds) const {
    constexpr float finestShadow = 0.0625f; // a point of the map
    if (shadedView) return std::max(shadedView->FinestAt(bounds), finestShadow);
    constexpr float smallest = 0.008f, close = 100, hazy = 500; // metres at which haze hides half of what one sees
    const float nearest = bounds.DistanceTo(position), middle = glm::distance(bounds.centre, position);
    if (IsFlat() || nearest < close) return 0;
    // Little of what is large and far lies as near as its box.
    const float away = glm::mix(nearest, middle, 0.5f * glm::smoothstep(close, 3 * close, nearest));
    // With 300 metres to the box and 500 to its middle, away is 400, and 0.008 * 400 * 1.8 gives
    // 5.76 metres where the matrix holds 1. A narrower angle of view has a larger number there and
    // so gets a finer result.
    return smallest * away * (1 + away / hazy) / cameraToClip[1][1];
}

void Viewing::Add(Renderer& renderer) {
    ++changes;
    renderer.place = all.size();
    all.push_back(&renderer);
}

void Viewing::Remove(Renderer& renderer) {
    ++changes;
    // The last one fills the gap, which spares a search but changes the list's order.
    all[renderer.place] = all.back();
    all[renderer.place]->place = renderer.place;
    all.pop_back();
    if (renderer.isVisible) lost.emplace_back(renderer);
    renderer.isVisible = renderer.isSeenNow = false;
}

// While a camera rests, as at a dock, only what moves is looked for anew.
void Viewing::FindSeen(View& view, LayerMask layers) {
    static std::vector<Renderer*> seen; // keeps its room from frame to frame
    static glm::mat4 lastView{0};
    static std::uint64_t views = 0;
    if (std::exchange(lastView, view.worldToClip) != view.worldToClip) ++views;
    seen.clear();
    for (Renderer* renderer : all) {
        if (!layers.Contains(renderer->object->layer) || renderer->isReplaced) continue;
        const std::pair look(views, renderer->Pose());
        // The old answer stands only while both the count and the pose are unchanged. All views
        // share lastView, so two cameras that take turns raise the count each time, and the answer
        // for one never serves the other.
        if (std::exchange(renderer->lastLook, look) != look) renderer->isInView = view.Sees(renderer->WorldBounds());
        if (renderer->isInView) seen.push_back(renderer);
    }
    view.seen = seen;
}

View Viewing::From(const Camera& camera) {
    View view(camera);
    DetailLevels::Choose(view);
    FindSeen(view, camera.cullingMask);
    return view;
}

void Viewing::NoteSeen(const View& view) {
    for (Renderer* renderer : view.seen) renderer->isSeenNow = true;
}

void Viewing::TellChanges() {
    std::vector<Ref<Renderer>> changed = std::exchange(lost, {});
    std::erase_if(changed, [](const auto& renderer) {
        const bool isBack = renderer && renderer->isSeenNow; // before anybody missed it
        // It was switched off and on again in between: with isVisible set back, the loop below
        // finds no change and listeners hear nothing.
        if (isBack) renderer->isVisible = true;
        return isBack;
    });
    for (Renderer* renderer : all) {
        const bool isSeen = std::exchange(renderer->isSeenNow, false);
        if (std::exchange(renderer->isVisible, isSeen) == isSeen) continue;
        changed.emplace_back(renderer);
    }
    // Events wait until the loop over the list is done, as a listener may add or remove renderers
    // and so change it.
    for (const auto& renderer : changed) {
        if (!renderer) continue;
        Guarded(*renderer, "visibilityChanged", [&] { renderer->visibilityChanged.Raise(renderer->isVisible); });
    }
}

} // namespace engine
