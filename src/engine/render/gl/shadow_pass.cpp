#include "engine/render/gl/shadow_pass.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>
#include <iterator>
#include <optional>
#include <utility>
#include <vector>

#include "engine/math/rotations.h"
#include "engine/render/gl/drawn_parts.h"
#include "engine/render/gl/frame_block.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/session.h"
#include "engine/render/gl/shadow_map.h"
#include "engine/render/quality.h"
#include "engine/render/renderer.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

constexpr float reach = 60; // metres from the middle of the shaded area to its edges
constexpr float height = 250;

// What is to be drawn next.
glm::mat4 worldToMap;
std::vector<DrawnPart> casters;

ShadowMap& Map() {
    static std::optional<ShadowMap> map;
    static std::uint32_t session = 0;
    const bool isOld = std::exchange(session, DrawingSession()) != DrawingSession();
    if (isOld || map->size != Quality::shadowSize) map.emplace(Quality::shadowSize);
    return *map;
}

// The area moves by whole points of the map, so that the edges of shadows stay where they are, and by many at once, so
// that it seldom moves.
glm::mat4 WorldToSun(const View& view, const Vector3& sunwards) {
    const glm::mat4 turn = glm::mat4_cast(glm::conjugate(LookRotation(-sunwards)));
    const Vector3 ahead = glm::normalize(Vector3(view.ahead.x, 0, view.ahead.z) + Vector3(0, 0, 1e-4f));
    const Vector3 middle = turn * Vector4(view.position + ahead * (reach * 0.75f), 1);
    const float step = 16 * reach / static_cast<float>(Quality::shadowSize);
    return glm::translate(glm::mat4(1), glm::round(middle / step) * -step) * turn;
}

// What can fade casts a shadow while all of it is there.
bool IsWhole(const DrawnPart& part) {
    const Material& look = *part.material;
    if (look.shader != "creature") return false;
    const float opacity = look.GetFloat("_Opacity") * look.GetFloat("_Alpha") * look.GetFloat("_IceOpacity");
    return opacity > 0.9f && look.GetFloat("_DissolveAmount") < 0.1f;
}

void FindCasters(const View& sun) {
    static std::vector<DrawnPart> transparent;
    Collect(sun, FrameBlock(), casters, transparent);
    std::ranges::copy_if(transparent, std::back_inserter(casters), IsWhole);
    worldToMap = sun.worldToClip;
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

glm::mat4 FindShadows(View& view, const FrameBlock& block) {
    const Vector3& sunwards = block.sunwards;
    View sun(WorldToSun(view, sunwards), glm::orthoLH_NO(-reach, reach, -reach, reach, -height, height));
    sun.shadedView = &view;
    Viewing::FindSeen(sun, LayerMask(LayerMask::all));
    std::erase_if(sun.seen, [](const Renderer* renderer) { return !renderer->castsShadow; });
    if (DoesWaterShowShadows(view, block)) {
        for (Renderer* renderer : sun.seen) view.busyWater.AddShadow(*renderer, sun, sunwards);
    }
    FindCasters(sun);
    const glm::mat4 toHalf = glm::translate(glm::mat4(1), Vector3(0.5f)) * glm::scale(glm::mat4(1), Vector3(0.5f));
    return toHalf * sun.worldToClip;
}

void DrawShadows() {
    SettleTextures();
    Map().Draw(worldToMap, casters);
    BindTexture(unit::shadow, Map().Texture());
}

} // namespace engine
