#include "engine/render/gl/scene_pass.h"

#include <algorithm>
#include <tuple>

#include "engine/cameras/camera.h"
#include "engine/render/gl/full_screen.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/shadow_pass.h"
#include "engine/render/gl/target.h"
#include "engine/render/land.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/renderer.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

// Kept from frame to frame for their memory.
std::vector<DrawnPart> solidParts, transparentParts;

void Clear(CameraClear clear, const Colour& colour) {
    glClearColor(colour.r, colour.g, colour.b, colour.a);
    glDepthMask(GL_TRUE);
    const GLbitfield colours = clear == CameraClear::COLOUR ? GL_COLOR_BUFFER_BIT : 0;
    const GLbitfield depth = clear == CameraClear::NOTHING ? 0 : GL_DEPTH_BUFFER_BIT;
    glClear(depth | colours);
}

// So far away that it would cover two or three points of the picture.
bool IsSpeck(const View& view, const Bounds& bounds) {
    constexpr float smallest = 0.004f; // radius, as a share of half the picture's height
    const bool isFlat = view.cameraToClip[3][3] != 0;
    return !isFlat &&
           bounds.Radius() * view.cameraToClip[1][1] < smallest * glm::distance(bounds.centre, view.position);
}

} // namespace

ScenePass::ScenePass(const View& view, const Target& target, const Target& behind, const Target& coarse)
    : view(view),
      target(target),
      behind(behind),
      coarse(coarse),
      block(view, target.size),
      solid(solidParts),
      transparent(transparentParts) {}

void ScenePass::DrawShadows() { block.worldToShadow = engine::DrawShadows(view, block.sunwards); }

// A land near a dock hides much of the world.
void ScenePass::LeaveOutHidden() {
    constexpr float farthest = 200;  // metres to a land that is worth a look
    if (view.position.y < 0) return; // as in a mirror
    for (Renderer* renderer : view.seen) {
        if (renderer->WorldBounds().DistanceTo(view.position) > farthest) continue;
        const auto shown = dynamic_cast<MeshRenderer*>(renderer);
        const auto land = shown ? dynamic_cast<const Land*>(shown->GetMesh().Get()) : nullptr;
        if (land) view.skyline.Add(*land, renderer->Placement());
    }
    std::erase_if(view.seen, [&](Renderer* renderer) {
        const Bounds& bounds = renderer->WorldBounds();
        return IsSpeck(view, bounds) || view.skyline.Hides(bounds);
    });
}

void ScenePass::DrawSolid() {
    block.Upload();
    LeaveOutHidden();
    for (Renderer* renderer : view.seen) {
        if (!IsSolid(*renderer)) continue;
        view.busyWater.AddSeenThrough(*renderer, view);
        view.mirroringWater.AddMirrored(*renderer, view);
    }
    Collect(view, block, solid, transparent);
    std::ranges::sort(solid, {}, [](const DrawnPart& part) { return std::tuple(part.queue, part.Kind()); });
    std::ranges::sort(transparent, {}, &DrawnPart::PlaceInOrder);
    target.Use();
    glEnable(GL_DEPTH_TEST);
    DrawParts(solid);
}

// Where nothing else is: water hides most of it.
void ScenePass::DrawSky() {
    FillCoarse("clouds", Horizon() - 0.05f, 1);
    glDisable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    glDepthMask(GL_FALSE);
    glDepthFunc(GL_LEQUAL);
    FillTarget("sky", nullptr);
    glDepthFunc(GL_LESS);
}

void ScenePass::DrawWater() {
    if (transparent.begin() == FirstSorted()) return;
    target.CopyDepth(behind);
    glActiveTexture(GL_TEXTURE0 + unit::sceneDepth);
    glBindTexture(GL_TEXTURE_2D, behind.depth);
    if (!GlobalShaderValues().GetTexture("_PlanarReflectionTexture")) FindMirrored(); // else it is drawn already
    target.Use();
    DrawParts({transparent.begin(), FirstSorted()});
}

void ScenePass::FindMirrored() {
    const bool canBeLookedUp = target.samples == 1;
    if (!canBeLookedUp) target.CopyColour(behind.id, behind.size);
    glActiveTexture(GL_TEXTURE0 + unit::picture);
    glBindTexture(GL_TEXTURE_2D, canBeLookedUp ? target.colour : behind.colour);
    FillCoarse("mirror", 0, Horizon() + 0.05f); // waves look a little beyond
}

// How high in the picture, from 0 to 1.
float ScenePass::Horizon() const { return 0.5f - 0.5f * block.cameraAhead.y / std::max(block.toTopEdge.y, 0.001f); }

// Draws what needs no sharp picture, for all shaders to look up, from one height in the picture to another.
void ScenePass::FillCoarse(const char* shader, float low, float high) {
    const auto rowAt = [this](float place) { return static_cast<int>(std::clamp(place, 0.0f, 1.0f) * coarse.size.y); };
    coarse.Use();
    glEnable(GL_SCISSOR_TEST);
    glScissor(0, rowAt(low), coarse.size.x, rowAt(high) - rowAt(low));
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    FillTarget(shader, nullptr);
    glDisable(GL_SCISSOR_TEST);
    glActiveTexture(GL_TEXTURE0 + unit::coarse);
    glBindTexture(GL_TEXTURE_2D, coarse.colour);
    glEnable(GL_DEPTH_TEST);
    target.Use();
}

void ScenePass::DrawTransparent() { DrawParts({FirstSorted(), transparent.end()}); }

std::vector<DrawnPart>::const_iterator ScenePass::FirstSorted() const {
    return std::ranges::find_if(transparent, &DrawnPart::IsSorted);
}

void ScenePass::DrawAll() {
    const Camera& camera = *view.camera;
    if (!camera.drawsShadows) block.sunwards.w = 0;
    if (block.sunwards.w > 0) DrawShadows();
    target.Use();
    Clear(camera.clear, camera.backgroundColour);
    DrawSolid();
    DrawWater();
    if (camera.clear == CameraClear::SKY) DrawSky();
    DrawTransparent();
}

void ScenePass::DrawThings() {
    block.sunwards.w = 0;
    block.fog.x = 0;
    target.Use();
    Clear(CameraClear::COLOUR, {0, 0, 0, 0});
    DrawSolid();
    DrawWater();
    DrawTransparent();
}

} // namespace engine
