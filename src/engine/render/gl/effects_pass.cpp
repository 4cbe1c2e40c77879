#include "engine/render/gl/effects_pass.h"

#include <memory>

#include "engine/cameras/camera.h"
#include "engine/render/gl/full_screen.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/target.h"
#include "engine/render/viewing.h"
#include "engine/render/volume.h"

namespace engine {
namespace {

void BindPicture(GLint unit, GLuint texture) {
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, texture);
}

// How far the steps of an edge are followed, in pixels; 0 leaves edges alone.
float EdgeSteps(const Camera& camera) {
    if (camera.antiAliasing == AntiAliasing::NONE) return 0;
    if (camera.antiAliasing == AntiAliasing::FXAA) return 3;
    constexpr float steps[] = {5, 9, 14};
    return steps[static_cast<int>(camera.antiAliasingQuality)];
}

void Set(ShaderValues& values, const char* keyword, const char* name, float strength) {
    values.SetKeyword(keyword, strength > 0);
    values.SetFloat(name, strength);
}

const ShaderValues& Describe(const View& view) {
    static ShaderValues values;
    const auto effects = Volume::Blend(view.position);
    const auto intensity = [&](EffectKind kind) { return effects[static_cast<std::size_t>(kind)].intensity; };
    Set(values, "SMOOTH_EDGES", "_EdgeSteps", EdgeSteps(*view.camera));
    Set(values, "ABERRATION", "_Aberration", intensity(EffectKind::CHROMATIC_ABERRATION));
    Set(values, "VIGNETTE", "_Vignette", intensity(EffectKind::VIGNETTE));
    Set(values, "BLOOM", "_Bloom", intensity(EffectKind::BLOOM));
    Set(values, "MOTION_BLUR", "_MotionBlur", intensity(EffectKind::MOTION_BLUR));
    Colour tint = effects[static_cast<std::size_t>(EffectKind::TINT)].colour;
    tint.a = intensity(EffectKind::TINT);
    values.SetKeyword("TINT", tint.a > 0);
    values.SetColour("_Tint", tint);
    return values;
}

void Blur(GLuint from, const Target& to, const Vector2& step, bool isFirst) {
    static ShaderValues values;
    values.SetVector("_Step", {step, 0, 0});
    values.SetKeyword("FIRST", isFirst);
    to.Use();
    BindPicture(unit::picture, from);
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
    Blur(down.colour, across, {2.2f / size.x, 0}, false);
    Blur(across.colour, down, {0, 2.2f / size.y}, false);
    BindPicture(unit::mask, down.colour);
}

} // namespace

void FinishPicture(const View& view, const Target& picture, GLuint surface, const IntVector2& size) {
    const ShaderValues& values = Describe(view);
    if (!view.camera->drawsEffects || !values.HasKeywords()) {
        picture.CopyColour(surface, size);
        return;
    }
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    if (values.HasKeyword("BLOOM")) MakeGlow(picture);
    glBindFramebuffer(GL_FRAMEBUFFER, surface);
    glViewport(0, 0, size.x, size.y);
    BindPicture(unit::picture, picture.colour);
    FillTarget("finish", &values);
}

} // namespace engine
