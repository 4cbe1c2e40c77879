#include "engine/render/gl/shadow_pass.h"

#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>
#include <optional>
#include <utility>

#include "engine/math/rotations.h"
#include "engine/render/gl/frame_block.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/session.h"
#include "engine/render/gl/shadow_map.h"
#include "engine/render/quality.h"
#include "engine/render/renderer.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

constexpr float reach = 64;     // metres from the middle of the map to its edges
constexpr float shadowStep = 8; // by which it moves
constexpr float sunHeight = 250;

ShadowMap& Map() {
    static std::optional<ShadowMap> map;
    static std::uint32_t session = 0;
    const bool isOld = std::exchange(session, DrawingSession()) != DrawingSession();
    if (isOld || map->size != Quality::shadowSize) map.emplace(Quality::shadowSize);
    return *map;
}

// So that the sun's view stays the same for a while. Nobody sees by how little shadows move then.
Vector3 InSteps(const Vector3& sunwards) {
    constexpr float steps = 500;
    return glm::normalize(glm::round(sunwards * steps));
}

Vector3 MiddleOfShadows(const View& view) {
    const Vector3 ahead = glm::normalize(Vector3(view.ahead.x, 0, view.ahead.z) + Vector3(0, 0, 1e-4f));
    return view.position + ahead * 45.0f;
}

// The map moves by many of its points at once: so it seldom does, and the edges of shadows stay where they are.
glm::mat4 WorldToSun(const Vector3& middle, const Vector3& sunwards) {
    const glm::mat4 turn = glm::mat4_cast(glm::conjugate(LookRotation(-sunwards)));
    const Vector3 place = turn * Vector4(middle, 1);
    return glm::translate(glm::mat4(1), glm::round(place / shadowStep) * -shadowStep) * turn;
}

// Of the moon, a low sun and one behind thick clouds little light enters the water. Then shadows show only where they
// keep it from glittering, and that is towards the light.
bool DoesWaterShowShadows(const View& view, const FrameBlock& block) {
    constexpr float faintest = 0.15f;
    const float entering = block.sunColour.y * glm::smoothstep(0.0f, 0.5f, block.sunwards.y);
    const bool isAhead = view.ahead.x * block.sunwards.x + view.ahead.z * block.sunwards.z > 0;
    return entering > faintest || (isAhead && block.seenDisc > faintest);
}

} // namespace

void FindShadows(View& view, FrameBlock& block) {
    const Vector3 sunwards = InSteps(block.sunwards), middle = MiddleOfShadows(view);
    View sun(WorldToSun(middle, sunwards), glm::orthoLH_NO(-reach, reach, -reach, reach, -sunHeight, sunHeight));
    sun.shadedView = &view;
    Viewing::FindSeen(sun, LayerMask(LayerMask::all));
    std::erase_if(sun.seen, [](const Renderer* renderer) { return !renderer->castsShadow; });
    if (DoesWaterShowShadows(view, block)) {
        for (Renderer* renderer : sun.seen) view.shadedWater.AddShadow(*renderer, sun, sunwards);
    }
    Map().Find(sun);
    const glm::mat4 toHalf = glm::translate(glm::mat4(1), Vector3(0.5f)) * glm::scale(glm::mat4(1), Vector3(0.5f));
    block.worldToShadow = toHalf * sun.worldToClip;
    block.shadowMiddle = Vector2(block.worldToShadow * Vector4(middle, 1));
}

std::span<const DrawnPart> MovingCasters() { return Map().Moving(); }

std::uint32_t StillShadowsVersion() { return Map().Version(); }

void DrawShadows() {
    SettleTextures();
    Map().Draw();
    BindTexture(unit::shadow, Map().Texture());
}

} // namespace engine
