#include "engine/render/gl/scene_pass.h"

#include <algorithm>

#include "engine/cameras/camera.h"
#include "engine/render/environment.h"
#include "engine/render/gl/ceiling_pass.h"
#include "engine/render/gl/cloud_pass.h"
#include "engine/render/gl/full_screen.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/session.h"
#include "engine/render/gl/shadow_pass.h"
#include "engine/render/gl/sky_pass.h"
#include "engine/render/gl/solid_cells.h"
#include "engine/render/gl/target.h"
#include "engine/render/mesh.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/renderer.h"
#include "engine/render/sea.h"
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

void UseCoarse(const Target& target) {
    target.Use();
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_BLEND);
    glDisable(GL_CULL_FACE);
}

// While it lives, only what lies above a share of a picture's height is drawn.
class OnlyAbove {
public:
    OnlyAbove(const Target& target, float height) {
        glEnable(GL_SCISSOR_TEST);
        glScissor(0, static_cast<int>(std::clamp(height, 0.0f, 1.0f) * target.size.y), target.size.x, target.size.y);
    }
    ~OnlyAbove() { glDisable(GL_SCISSOR_TEST); }
};

// The device begins with the first half while the second is prepared.
void DrawInHalves(std::span<const DrawnPart> parts) {
    const std::size_t half = parts.size() / 2;
    DrawParts(parts.first(half));
    glFlush();
    DrawParts(parts.subspan(half));
}

// So far away that it would cover two or three points of the picture.
bool IsSpeck(const View& view, const Bounds& bounds) {
    constexpr float smallest = 0.004f; // radius, as a share of half the picture's height
    return !view.IsFlat() &&
           bounds.Radius() * view.cameraToClip[1][1] < smallest * glm::distance(bounds.centre, view.position);
}

// In the picture itself, unless a camera has drawn them.
bool LooksForImages() { return Sea::MirrorsThings() && !GlobalShaderValues().GetTexture("_PlanarReflectionTexture"); }

const Sea* SeaIn(const View& view) {
    for (const Renderer* renderer : view.seen) {
        if (const auto sea = dynamic_cast<const Sea*>(renderer)) return sea;
    }
    return nullptr;
}

} // namespace

ScenePass::ScenePass(const View& view, const SceneTargets& targets)
    : view(view),
      targets(targets),
      block(view, targets.picture.size),
      solid(solidParts),
      transparent(transparentParts) {}

// A land near a dock hides much of the world.
void ScenePass::LeaveOutHidden() {
    constexpr float farthest = 200;  // metres to a land that is worth a look
    if (view.position.y < 0) return; // as in a mirror
    for (Renderer* renderer : view.seen) {
        if (renderer->WorldBounds().DistanceTo(view.position) > farthest) continue;
        const auto shown = dynamic_cast<MeshRenderer*>(renderer);
        const Mesh* mesh = shown ? shown->GetMesh().Get() : nullptr;
        if (mesh && mesh->isGround) view.skyline.Add(*mesh, renderer->Placement());
    }
    std::erase_if(view.seen, [&](Renderer* renderer) {
        const Bounds& bounds = renderer->WorldBounds();
        return IsSpeck(view, bounds) || view.skyline.Hides(bounds);
    });
}

void ScenePass::FindParts() {
    if (block.shadows > 0) FindShadows(view, block);
    LeaveOutHidden();
    if (const Sea* sea = SeaIn(view)) FindBusyWater(*sea);
    Collect(view, block, solid, transparent);
    if (CanKeep()) {
        targets.still.Find(view, block, solid);
        usesStill = targets.still.IsUsed();
        keepsImages = usesStill && targets.still.HasImages();
        if (keepsImages) mirroredAreas = targets.still.ChangingImages();
    }
    SortSolid(solid);
    std::ranges::sort(transparent, {}, &DrawnPart::PlaceInOrder);
}

bool ScenePass::CanKeep() const { return view.camera && HasSky() && targets.picture.samples == 1; }

void ScenePass::FindBusyWater(const Sea& sea) {
    for (Renderer* renderer : view.seen) {
        if (IsSolid(*renderer)) view.busyWater.AddSeenThrough(*renderer, view, sea);
    }
    if (!LooksForImages()) return;
    view.images = MirroredCells(view);
    mirroredAreas = view.images.Areas();
}

void ScenePass::DrawShadows() {
    if (block.shadows > 0) engine::DrawShadows();
}

void ScenePass::DrawSolid() {
    block.Upload();
    usesStill ? targets.still.Show(targets.picture) : DrawClearSky();
    UsePicture();
    DrawInHalves(solid);
}

void ScenePass::UsePicture() const {
    targets.picture.Use();
    glEnable(GL_DEPTH_TEST);
}

// On a surface of its own, for it needs no sharp picture.
void ScenePass::DrawAurora() {
    if (!GlobalShaderValues().HasKeyword("AURORA")) return;
    UseCoarse(targets.aurora);
    const OnlyAbove sky(targets.aurora, BelowHorizon());
    FillTarget("aurora", nullptr);
    BindTexture(unit::aurora, targets.aurora.colour);
}

bool ScenePass::HasSky() const { return !view.camera || view.camera->clear == CameraClear::SKY; }

bool ScenePass::HasWater() const { return transparent.begin() != FirstSorted(); }

// What water shows of the things around it. The device looks for images while the depth is copied.
void ScenePass::FindBehindWater() {
    if (!HasWater()) return;
    const bool looksForImages = LooksForImages();
    if (looksForImages) FindImages();
    targets.picture.CopyDepth(targets.behind);
    // Where the processor draws, whoever looks up what was drawn waits for all that is under way, but not with a copy.
    if (looksForImages) targets.images.CopyColour(targets.copyOfImages.id, targets.copyOfImages.size);
    BindTexture(unit::mirrored, targets.copyOfImages.colour);
    BindTexture(unit::sceneDepth, targets.behind.depth);
    SettleTextures();
}

void ScenePass::FindImages() {
    const bool canBeLookedUp = targets.picture.samples == 1;
    const Target& solids = canBeLookedUp ? targets.picture : targets.behind;
    if (!canBeLookedUp) {
        targets.picture.CopyDepth(solids);
        targets.picture.CopyColour(solids.id, solids.size);
    }
    BindTexture(unit::picture, solids.colour);
    BindTexture(unit::sceneDepth, solids.depth);
    UseCoarse(targets.images);
    if (!keepsImages) Clear(CameraClear::COLOUR, {0, 0, 0, 0});
    FillAreas("mirror", nullptr, mirroredAreas);
    targets.still.TellImages(usesStill);
    glFlush();
}

void ScenePass::DrawWater() {
    UsePicture();
    DrawInHalves({transparent.begin(), FirstSorted()});
}

// So cheap that as the first thing in a picture it needn't ask what stands before it.
void ScenePass::DrawClearSky() {
    if (!HasSky() || IsCeilingClosed()) return;
    DrawAurora();
    UsePicture();
    if (!usesStill) glDisable(GL_DEPTH_TEST);
    const OnlyAbove sky(targets.picture, BelowHorizon());
    engine::DrawClearSky(block);
}

void ScenePass::DrawSky() {
    if (!HasSky()) return;
    if (usesStill) DrawClearSky();
    UsePicture();
    const OnlyAbove sky(targets.picture, BelowHorizon());
    if (!IsCeilingClosed()) DrawCloudField(targets.picture);
    DrawCeiling(targets.picture);
}

// A height in the picture, from 0 to 1, below which there is no sky, or water hides it.
float ScenePass::BelowHorizon() const {
    if (!HasWater()) return 0;
    const float top = block.toTopEdge.y;
    if (top < 0.15f * glm::length(Vector3(block.toTopEdge))) return 0; // on its side, upside down or from above
    const float middle = -block.cameraAhead.y / top, tilt = std::abs(block.toRightEdge.y) / top;
    constexpr float seaEnds = 2000; // metres away, and by so much below the horizon
    const float dip = std::max(block.cameraPosition.y, 0.0f) / seaEnds / top;
    return 0.5f + 0.5f * (middle - tilt - dip) - 0.05f;
}

void ScenePass::DrawTransparent() {
    UsePicture();
    DrawParts({FirstSorted(), transparent.end()});
}

std::vector<DrawnPart>::const_iterator ScenePass::FirstSorted() const {
    return std::ranges::find_if(transparent, &DrawnPart::IsSorted);
}

void ScenePass::Prepare() {
    if (!view.camera->drawsShadows) block.shadows = 0;
    FindParts();
    DrawShadows();
}

void ScenePass::Begin() {
    targets.picture.Use();
    if (!usesStill) Clear(view.camera->clear, view.camera->backgroundColour);
    DrawSolid();
}

void ScenePass::BindAll() const {
    engine::DrawShadows();
    block.Upload();
    BindTexture(unit::mirrored, targets.copyOfImages.colour);
    BindTexture(unit::sceneDepth, targets.behind.depth);
}

void ScenePass::DrawSampleImages() {
    mirroredAreas = {{0, 0, 1, 1}};
    FindImages();
}

void ScenePass::DrawSampleSky(float cloudiness, bool hasStars, bool hasAurora) {
    block.sunwards = glm::normalize(block.cameraAhead); // so that some of the sky is uneven, and some smooth
    block.darkClouds = 0;
    ShaderValues& global = GlobalShaderValues();
    const float usual = Environment::cloudiness;
    Environment::cloudiness = cloudiness;
    global.SetKeyword("STARS", hasStars);
    global.SetKeyword("AURORA", hasAurora);
    DrawClearSky();
    usesStill = true;
    DrawSky();
    usesStill = false;
    Environment::cloudiness = usual;
}

void ScenePass::End() {
    block.Upload(); // others may have drawn in between
    FindBehindWater();
    DrawSky();
    DrawWater();
    DrawTransparent();
    glFlush(); // for the device to draw it while the next picture is prepared
}

} // namespace engine
