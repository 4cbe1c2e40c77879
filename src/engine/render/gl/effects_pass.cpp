/*
 * Brings a drawn picture to the surface that shows it, changed by what the volumes blend to at the
 * eye. FinishPicture takes the values from Describe, has a glow made if bloom is on, fills the
 * surface once with all effects and then lets SmoothEdges draw the pixels along edges again.
 * SolidBands narrows the search for these edges to where solid things stand. The values live in
 * one static object that outlasts the frame, so SMOOTH_EDGES has to be off before the next one
 * begins.
 */
#include "engine/render/gl/effects_pass.h"

#include <algorithm>
#include <array>
#include <memory>
#include <span>

#include "engine/cameras/camera.h"
#include "engine/render/gl/drawn_parts.h"
#include "engine/render/gl/full_screen.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/target.h"
#include "engine/render/mesh.h"
#include "engine/render/renderer.h"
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
    if (camera.antiAliasing == AntiAliasing::FXAA) return 8;
    // Modes other than NONE and FXAA go by quality, which serves as an index and must lie from 0
    // to 2: 1 gives 9 pixels.
    constexpr float steps[] = {5, 9, 14};
    return steps[static_cast<int>(camera.antiAliasingQuality)];
}

void SetStrength(ShaderValues& values, const char* keyword, const char* name, float strength) {
    values.SetKeyword(keyword, strength > 0);
    values.SetFloat(name, strength);
}

// All but the smoothing.
ShaderValues& Describe(const View& view) {
    static ShaderValues values;
    const auto effects = Volume::Blend(view.position);
    const auto intensity = [&](EffectKind kind) { return effects[static_cast<std::size_t>(kind)].intensity; };
    SetStrength(values, "ABERRATION", "_Aberration", intensity(EffectKind::CHROMATIC_ABERRATION));
    SetStrength(values, "VIGNETTE", "_Vignette", intensity(EffectKind::VIGNETTE));
    SetStrength(values, "BLOOM", "_Bloom", intensity(EffectKind::BLOOM));
    SetStrength(values, "MOTION_BLUR", "_MotionBlur", intensity(EffectKind::MOTION_BLUR));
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
    // Division drops the rest, but at least one pixel stays: 1280 by 720 becomes 320 by 180, and 3
    // by 2 becomes 1 by 1.
    const IntVector2 size = glm::max(picture.size / 4, IntVector2(1));
    const Target& across = Target::Sized(first, size);
    const Target& down = Target::Sized(second, size);
    Blur(picture.colour, across, {1.0f / size.x, 0}, true);
    Blur(across.colour, down, {0, 1.0f / size.y}, false);
    // The second round steps 2.2 pixels instead of 1 and so spreads the glow wider. The two
    // targets take turns because a pass can't read the one it draws on.
    Blur(down.colour, across, {2.2f / size.x, 0}, false);
    Blur(across.colour, down, {0, 2.2f / size.y}, false);
    BindPicture(unit::mask, down.colour);
}

// Where solid things stand in the picture above the water, in bands across it. Places run from -1 to 1.
class SolidBands {
public:
    explicit SolidBands(const View& view) : view(view) {
        for (Renderer* renderer : view.seen) {
            if (renderer->MaterialOf(0).Queue() < firstTransparentQueue) Add(*renderer);
        }
    }

    // In pixels; empty where a band has nothing.
    template <class Call>
    void ForEach(const IntVector2& size, Call call) const {
        const auto pixels = [](float place, int count) {
            return static_cast<int>((std::clamp(place, -1.0f, 1.0f) + 1) / 2 * static_cast<float>(count));
        };
        for (int at = 0; at < count; ++at) {
            // At a width of 1280, places from -0.5 to 0.5 become 320 to 960, widened to 318 to
            // 963. The left may fall below 0, which glScissor allows; only a negative width or
            // height is an error.
            const int left = pixels(bands[at].left, size.x) - 2, right = pixels(bands[at].right, size.x) + 3;
            const int low = at * size.y / count, high = (at + 1) * size.y / count;
            // A band that nothing touched still runs from 1 to -1 and is left out here.
            if (bands[at].left < bands[at].right) call(left, low, right - left, high - low);
        }
    }

private:
    static constexpr int count = 16;
    static constexpr float lowestWater = -1; // in metres
    struct Span {
        float left = 1, right = -1;
    };

    void Add(Renderer& renderer) {
        const Bounds bounds = renderer.WorldBounds();
        std::array<Vector3, 8> corners;
        for (int at = 0; at < 8; ++at) {
            // The bits of the number choose the sides: 5 is 101 in binary, so x and z go up and y
            // goes down.
            corners[at] = bounds.centre + bounds.extents * Vector3(at & 1 ? 1 : -1, at & 2 ? 1 : -1, at & 4 ? 1 : -1);
        }
        const bool isLand = bounds.extents.x > 20; // its box is far from its form
        const Mesh* mesh = isLand ? renderer.Shape(view) : nullptr;
        // Large land is added face by face, so that it claims only bands its form touches. Without
        // a mesh the box has to do.
        if (!mesh) return Add(corners);
        const glm::mat4 placement = renderer.Placement();
        std::array<Vector3, 3> face;
        for (std::size_t at = 0; at < mesh->indices.size(); ++at) {
            face[at % 3] = placement * Vector4(mesh->vertices[mesh->indices[at]].position, 1);
            if (at % 3 == 2) Add(face);
        }
    }

    void Add(std::span<const Vector3> corners) {
        if (std::ranges::all_of(corners, [](const Vector3& corner) { return corner.y < lowestWater; })) return;
        Vector2 low(1), high(-1);
        bool isVisible = false;
        for (const Vector3& corner : corners) {
            // Lifting sunken corners to the lowest water keeps the hidden part of a thing from
            // stretching its bands.
            const Vector4 clip = view.worldToClip * Vector4(corner.x, std::max(corner.y, lowestWater), corner.z, 1);
            // Dividing by a w of -2 would swap the sides: an x of 3 would land at -1.5, on the
            // left. With 0.01 it lands at 300, on the right.
            const Vector2 place = Vector2(clip) / std::max(clip.w, 0.01f); // behind the camera: far to that side
            low = glm::min(low, place);
            high = glm::max(high, place);
            isVisible |= clip.w > 0;
        }
        if (!isVisible) return;
        const auto band = [](float y) { return static_cast<int>((y + 1) / 2 * count); };
        // A y of 0.3 gives 10.4 and so band 10. A y of 1 would give 16, one past the last, hence
        // the limits.
        for (int at = std::max(band(low.y), 0); at <= std::min(band(high.y), count - 1); ++at) {
            bands[at].left = std::min(bands[at].left, low.x);
            bands[at].right = std::max(bands[at].right, high.x);
        }
    }

    const View& view;
    std::array<Span, count> bands;
};

// Marks edges in the surface's depth and draws only them again, for looking along them is dear. Water and sky have no
// edges that need it.
void SmoothEdges(const View& view, const ShaderValues& values, const IntVector2& size) {
    glEnable(GL_DEPTH_TEST);
    glDepthMask(GL_TRUE);
    // Clearing obeys the depth mask and the scissor, so the mask has to be open and the scissor
    // still off.
    glClear(GL_DEPTH_BUFFER_BIT);
    glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    glEnable(GL_SCISSOR_TEST);
    SolidBands(view).ForEach(size, [](int left, int low, int width, int height) {
        glScissor(left, low, width, height);
        FillTarget("edges", nullptr);
    });
    glDisable(GL_SCISSOR_TEST);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glDepthMask(GL_FALSE);
    glDepthFunc(GL_EQUAL);
    FillTarget("finish", &values);
    glDepthFunc(GL_LESS);
}

} // namespace

void FinishPicture(const View& view, const Target& picture, GLuint surface, const IntVector2& size) {
    if (!view.camera->drawsEffects) return picture.CopyColour(surface, size);
    ShaderValues& values = Describe(view);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    if (values.HasKeyword("BLOOM")) MakeGlow(picture);
    if (!values.HasKeywords()) picture.CopyColour(surface, size);
    glBindFramebuffer(GL_FRAMEBUFFER, surface);
    glViewport(0, 0, size.x, size.y);
    BindPicture(unit::picture, picture.colour);
    if (values.HasKeywords()) FillTarget("finish", &values);
    // Set only after the first fill, which thereby skips the dear search along edges.
    SetStrength(values, "SMOOTH_EDGES", "_EdgeSteps", EdgeSteps(*view.camera));
    if (values.HasKeyword("SMOOTH_EDGES")) SmoothEdges(view, values, size);
    // Describe doesn't touch this keyword. Left on, it would make HasKeywords true in the next
    // frame and have the first fill smooth the whole picture.
    values.SetKeyword("SMOOTH_EDGES", false);
}

} // namespace engine
