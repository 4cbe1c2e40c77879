#include "engine/render/gl/shadow_pass.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>
#include <iterator>
#include <utility>
#include <vector>

#include "engine/math/rotations.h"
#include "engine/objects/time.h"
#include "engine/render/gl/drawn_parts.h"
#include "engine/render/gl/frame_block.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/session.h"
#include "engine/render/quality.h"
#include "engine/render/renderer.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

constexpr float reach = 60; // metres from the middle of the shaded area to its edges
constexpr float height = 250;

struct ShadowMap {
    GLuint texture = 0;
    GLuint surface = 0;
    int size = 0;
    std::uint32_t session = 0;
    // As it was last drawn, or is to be drawn now.
    glm::mat4 worldToClip{0};
    Vector3 eye{0, 0, 0};
    std::uint64_t frame = 0;
    std::vector<DrawnPart> parts;
    bool isDue = false;
    // From the lower left to the upper right corner, between -1 and 1: where its parts lie, and where shadows still do.
    Vector4 covered{0}, stained{0};
} map;

void Resize(int size) {
    if (map.session == DrawingSession() && map.size == size) return;
    if (map.session == DrawingSession()) {
        glDeleteTextures(1, &map.texture);
        glDeleteFramebuffers(1, &map.surface);
    }
    map.session = DrawingSession();
    map.size = size;
    map.worldToClip = glm::mat4(0);
    map.stained = {-1, -1, 1, 1};
    glActiveTexture(GL_TEXTURE0 + unit::shadow);
    glGenTextures(1, &map.texture);
    glBindTexture(GL_TEXTURE_2D, map.texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT24, size, size);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glGenFramebuffers(1, &map.surface);
    glBindFramebuffer(GL_FRAMEBUFFER, map.surface);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, map.texture, 0);
}

// The area moves by whole points of the map, so that the edges of shadows stay where they are, and by many at once, so
// that it seldom moves.
glm::mat4 WorldToSun(const View& view, const Vector3& sunwards) {
    const glm::mat4 turn = glm::mat4_cast(glm::conjugate(LookRotation(-sunwards)));
    const Vector3 ahead = glm::normalize(Vector3(view.ahead.x, 0, view.ahead.z) + Vector3(0, 0, 1e-4f));
    const Vector3 middle = turn * Vector4(view.position + ahead * (reach * 0.75f), 1);
    const float step = 16 * reach / static_cast<float>(map.size);
    return glm::translate(glm::mat4(1), glm::round(middle / step) * -step) * turn;
}

// What can fade casts a shadow while all of it is there.
bool IsWhole(const DrawnPart& part) {
    const Material& look = *part.material;
    if (look.shader != "creature") return false;
    const float opacity = look.GetFloat("_Opacity") * look.GetFloat("_Alpha") * look.GetFloat("_IceOpacity");
    return opacity > 0.9f && look.GetFloat("_DissolveAmount") < 0.1f;
}

Vector4 AreaOfAll(const View& sun) {
    constexpr float margin = 0.05f; // for what bends out of its bounds
    Vector2 low(1), high(-1);
    for (Renderer* renderer : sun.seen) {
        if (!IsSolid(*renderer) && renderer->MaterialOf(0).shader != "creature") continue;
        const Bounds inMap = renderer->WorldBounds().Moved(sun.worldToClip);
        low = glm::min(low, Vector2(inMap.Low()) - margin);
        high = glm::max(high, Vector2(inMap.High()) + margin);
    }
    return glm::clamp(Vector4(low, glm::max(low, high)), -1.0f, 1.0f);
}

void PrepareMap(const View& sun, const Vector3& eye) {
    static std::vector<DrawnPart> transparent;
    Collect(sun, FrameBlock(), map.parts, transparent);
    std::ranges::copy_if(transparent, std::back_inserter(map.parts), IsWhole);
    std::ranges::sort(map.parts, {}, &DrawnPart::Kind);
    map.covered = AreaOfAll(sun);
    map.worldToClip = sun.worldToClip;
    map.eye = eye;
    map.frame = Time::frame;
}

void KeepTo(const Vector4& area) {
    const glm::ivec4 points(glm::round((area * 0.5f + 0.5f) * static_cast<float>(map.size)));
    glEnable(GL_SCISSOR_TEST);
    glScissor(points.x, points.y, points.z - points.x, points.w - points.y);
}

// At sea a boat alone throws a shadow, on a small part of the map. To clear a large part takes longer than all.
void ClearMap() {
    const Vector4 stained = std::exchange(map.stained, map.covered);
    if ((stained.z - stained.x) * (stained.w - stained.y) < 0.6f) KeepTo(stained);
    glClear(GL_DEPTH_BUFFER_BIT);
}

void DrawMap() {
    glBindFramebuffer(GL_FRAMEBUFFER, map.surface);
    glViewport(0, 0, map.size, map.size);
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    glDisable(GL_BLEND);
    glDepthMask(GL_TRUE);
    ClearMap();
    FrameBlock block;
    block.worldToClip = map.worldToClip;
    block.Upload();
    // So that faces don't shade themselves.
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(4, 8);
    KeepTo(map.covered);
    DrawDepth(map.parts);
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_POLYGON_OFFSET_FILL);
}

// While the camera hardly moves, as in a harbour, little else does: every second frame is enough.
bool IsFresh(const View& sun, const Vector3& eye) {
    constexpr float sway = 0.05f; // metres
    return map.worldToClip == sun.worldToClip && map.frame + 1 == Time::frame && glm::distance(eye, map.eye) < sway;
}

// Of the moon, a low sun and one behind thick clouds little light enters the water. Then shadows show only where they
// keep it from glittering, and that is towards the light.
bool DoesWaterShowShadows(const View& view, const FrameBlock& block) {
    constexpr float faintest = 0.15f;
    const float entering = block.sunColour.y * glm::smoothstep(0.0f, 0.5f, block.sunwards.y);
    const bool isAhead = view.ahead.x * block.sunwards.x + view.ahead.z * block.sunwards.z > 0;
    return entering > faintest || (isAhead && block.sunColour.w > faintest);
}

} // namespace

glm::mat4 FindShadows(View& view, const FrameBlock& block) {
    const Vector3 sunwards(block.sunwards);
    Resize(Quality::shadowSize);
    View sun(WorldToSun(view, sunwards), glm::orthoLH_NO(-reach, reach, -reach, reach, -height, height));
    Viewing::FindSeen(sun, LayerMask(LayerMask::all));
    std::erase_if(sun.seen, [](const Renderer* renderer) { return !renderer->castsShadow; });
    if (DoesWaterShowShadows(view, block)) {
        for (Renderer* renderer : sun.seen) view.busyWater.AddShadow(*renderer, sun, sunwards);
    }

    map.isDue = !IsFresh(sun, view.position);
    if (map.isDue) PrepareMap(sun, view.position);
    const glm::mat4 toHalf = glm::translate(glm::mat4(1), Vector3(0.5f)) * glm::scale(glm::mat4(1), Vector3(0.5f));
    return toHalf * sun.worldToClip;
}

void DrawShadows() {
    if (std::exchange(map.isDue, false)) {
        SettleTextures();
        DrawMap();
    }
    BindTexture(unit::shadow, map.texture);
}

} // namespace engine
