#include "engine/render/gl/scene_pass.h"

#include <algorithm>
#include <memory>

#include "engine/cameras/camera.h"
#include "engine/objects/scene_object.h"
#include "engine/render/gl/drawn_parts.h"
#include "engine/render/gl/frame_block.h"
#include "engine/render/gl/full_screen.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/shadow_pass.h"
#include "engine/render/gl/target.h"
#include "engine/render/renderer.h"
#include "engine/render/sorting_group.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

std::vector<DrawnPart> solid, transparent;

void Clear(CameraClear clear, const Colour& colour) {
    glClearColor(colour.r, colour.g, colour.b, colour.a);
    glDepthMask(GL_TRUE);
    const GLbitfield colours = clear == CameraClear::COLOUR ? GL_COLOR_BUFFER_BIT : 0;
    const GLbitfield depth = clear == CameraClear::NOTHING ? 0 : GL_DEPTH_BUFFER_BIT;
    glClear(depth | colours);
}

// Water comes before all that is sorted by hand.
auto PlaceInOrder(const DrawnPart& part) {
    const auto group = part.renderer->object->Get<SortingGroup>();
    const int layer = group ? group->sortingLayer : part.renderer->sortingLayer;
    const int order = group ? group->sortingOrder : part.renderer->sortingOrder;
    const int queue = part.material->Queue();
    return std::tuple(queue >= 2500, layer, order, queue, -part.distance);
}

// Where nothing else is.
void DrawSky() {
    glDisable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    glDepthMask(GL_FALSE);
    glDepthFunc(GL_LEQUAL);
    FillTarget("sky", nullptr);
    glDepthFunc(GL_LESS);
}

void CollectInOrder(const View& view) {
    Collect(view, solid, transparent);
    std::ranges::sort(solid, {}, [](const DrawnPart& part) { return std::tuple(part.material->Queue(), part.Kind()); });
    std::ranges::sort(transparent, {}, &PlaceInOrder);
}

// behind is for looking up how far away is what they are drawn over.
void DrawTransparent(const Target& target, const Target& behind) {
    if (transparent.empty()) return;
    target.CopyDepth(behind);
    glActiveTexture(GL_TEXTURE0 + unit::sceneDepth);
    glBindTexture(GL_TEXTURE_2D, behind.depth);
    target.Use();
    DrawParts(transparent);
}

} // namespace

void DrawScene(const View& view, const Target& target, const Target& behind) {
    const Camera& camera = *view.camera;
    FrameBlock block(view, target.size);
    if (camera.drawsShadows && block.sunwards.w > 0) {
        block.worldToShadow = DrawShadows(view, block.sunwards);
    } else {
        block.sunwards.w = 0;
    }
    block.Upload();
    CollectInOrder(view);
    target.Use();
    Clear(camera.clear, camera.backgroundColour);
    glEnable(GL_DEPTH_TEST);
    DrawParts(solid);
    if (camera.clear == CameraClear::SKY) DrawSky();
    DrawTransparent(target, behind);
}

void DrawAlone(const View& view, const Target& target, const Target& behind) {
    FrameBlock block(view, target.size);
    block.sunwards.w = 0;
    block.fog.x = 0;
    block.Upload();
    CollectInOrder(view);
    target.Use();
    Clear(CameraClear::COLOUR, {0, 0, 0, 0});
    glEnable(GL_DEPTH_TEST);
    DrawParts(solid);
    DrawTransparent(target, behind);
}

} // namespace engine
