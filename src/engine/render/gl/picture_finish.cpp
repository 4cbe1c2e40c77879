/*
 * Shows a picture on a surface with the effects of the volumes and, over solid things, with smooth
 * edges. The constructor from a view works out the values and splits the picture into solid and
 * other areas. Show then fills the other areas with effects alone and leaves the solid ones to
 * SmoothEdges, both within what the cover lets through. They share one set of values, so
 * SMOOTH_EDGES is on only while the solid areas are filled.
 */
#include "engine/render/gl/picture_finish.h"

#include <algorithm>
#include <array>
#include <memory>

#include "engine/cameras/camera.h"
#include "engine/render/gl/frame_block.h"
#include "engine/render/gl/full_screen.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/solid_cells.h"
#include "engine/render/gl/target.h"
#include "engine/render/viewing.h"
#include "engine/render/volume.h"

namespace engine {
namespace {

// How far the steps of an edge are followed, in pixels; 0 leaves edges alone.
float EdgeSteps(const Camera& camera) {
    if (camera.antiAliasing == AntiAliasing::NONE) return 0;
    if (camera.antiAliasing == AntiAliasing::FXAA) return 8;
    constexpr float steps[] = {5, 9, 14};
    return steps[static_cast<int>(camera.antiAliasingQuality)];
}

constexpr Vector4 wholePicture{0, 0, 1, 1};
constexpr unsigned seen = Cover::PART | Cover::ALL;

// By their order.
constexpr std::array<const char*, effectKindCount> keywords{"ABERRATION", "VIGNETTE", "BLOOM", "MOTION_BLUR", "TINT"};
// One fewer than the keywords, in the same order: the tint comes last and carries its strength in
// the alpha of _Tint.
constexpr std::array strengths{"_Aberration", "_Vignette", "_Bloom", "_MotionBlur"};

const char* KeywordOf(EffectKind kind) { return keywords[static_cast<std::size_t>(kind)]; }

// All but the smoothing.
ShaderValues ValuesOf(const View& view) {
    ShaderValues values;
    const auto effects = Volume::Blend(view.position);
    for (std::size_t kind = 0; kind < effectKindCount; ++kind) {
        values.SetKeyword(keywords[kind], effects[kind].intensity > 0);
        if (kind < strengths.size()) values.SetFloat(strengths[kind], effects[kind].intensity);
    }
    const VolumeEffect& tint = effects[static_cast<std::size_t>(EffectKind::TINT)];
    values.SetColour("_Tint", {tint.colour.r, tint.colour.g, tint.colour.b, tint.intensity});
    return values;
}

void Blur(GLuint from, const Target& to, const Vector2& step, bool isFirst) {
    static ShaderValues values;
    values.SetVector("_Step", {step, 0, 0});
    values.SetKeyword("FIRST", isFirst);
    to.Use();
    BindTexture(unit::picture, from);
    FillTarget("glow_blur", &values);
}

// What is bright in the picture, blurred, on a quarter of its width and height.
void MakeGlow(const Target& picture) {
    static std::unique_ptr<Target> first, second;
    const IntVector2 size = glm::max(picture.size / 4, IntVector2(1));
    const Target& across = Target::Sized(first, size);
    const Target& down = Target::Sized(second, size);
    Blur(picture.colour, across, {1.0f / size.x, 0}, true);
    Blur(across.colour, down, {0, 1.0f / size.y}, false);
    // The first round leaves its result in down, so the wider one can start there. After four
    // passes the glow is in down again, ready to be bound as the mask.
    Blur(down.colour, across, {2.2f / size.x, 0}, false);
    Blur(across.colour, down, {0, 2.2f / size.y}, false);
    BindTexture(unit::mask, down.colour);
}

} // namespace

PictureFinish::PictureFinish(const View& view) : otherAreas{wholePicture}, hasEffects(view.camera->drawsEffects) {
    if (!hasEffects) return;
    values = ValuesOf(view);
    edgeSteps = EdgeSteps(*view.camera);
    // Without smoothing, otherAreas stays the whole picture and solidAreas stays empty.
    if (edgeSteps == 0) return;
    const Cells cells = SolidCells(view);
    solidAreas = cells.Areas(true);
    otherAreas = cells.Areas(false);
}

PictureFinish::PictureFinish(const std::vector<VolumeEffect>& effects, bool smoothsEdges)
    : edgeSteps(1), otherAreas{wholePicture}, hasEffects(true) {
    if (smoothsEdges) solidAreas = {wholePicture};
    // Only the kind counts here: an effect with an intensity of 0 switches its keyword on, too.
    for (const VolumeEffect& effect : effects) values.SetKeyword(KeywordOf(effect.kind), true);
}

void PictureFinish::Show(const Target& picture, GLuint surface, const IntVector2& size, const Cover& cover) {
    if (!hasEffects) return picture.CopyColour(surface, size);
    // Takes the place of the view's block, as all blocks share one buffer. Beyond the size of the
    // picture it holds defaults.
    FrameBlock(picture.size).Upload();
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    if (values.HasKeyword("BLOOM")) MakeGlow(picture);
    // Has to follow MakeGlow, which binds targets of its own.
    glBindFramebuffer(GL_FRAMEBUFFER, surface);
    glViewport(0, 0, size.x, size.y);
    BindTexture(unit::picture, picture.colour);
    // Looking up single points is quicker than mixing four, and shows the same where the picture keeps its size.
    SetFilter(picture.size == size ? GL_NEAREST : GL_LINEAR);
    // Asks for the effects by name, as a picture without any needs no more than a copy.
    const bool changes = std::ranges::any_of(keywords, [this](const char* word) { return values.HasKeyword(word); });
    FillAreas(changes ? "finish" : "copy", &values, cover.Within(otherAreas, seen));
    SmoothEdges(cover);
    SetFilter(GL_LINEAR);
}

// Water and sky have no edges that need it.
void PictureFinish::SmoothEdges(const Cover& cover) {
    values.SetFloat("_EdgeSteps", edgeSteps);
    // The keywords of the effects stay on, so solid areas get effects and smoothing in a single
    // fill.
    values.SetKeyword("SMOOTH_EDGES", true);
    FillAreas("finish", &values, cover.Within(solidAreas, seen));
    // Left on, it would have the next Show smooth the other areas as well.
    values.SetKeyword("SMOOTH_EDGES", false);
}

} // namespace engine
