#include "authoring/ooze_mask.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/gtx/transform.hpp>
#include <stdexcept>

#include "engine/math/noise.h"
#include "engine/objects/transform.h"
#include "engine/render/texture.h"
#include "ooze/ooze_patch.h"

using namespace engine;

namespace authoring {
namespace {

constexpr int imageDimensions = 1024; // pixels from side to side
constexpr float raggedness = 0.3f;    // of the outline, in shares of the patch's size

// As if the patch lay in the middle of the world and looked north.
std::vector<murkwell::CombineInstance> BodiesAround(const Transform& patch, const SeaWorld& world) {
    const glm::mat4 toPatch = glm::inverse(glm::translate(patch.Position()) * glm::mat4_cast(patch.Rotation()));
    auto bodies = world.bodies;
    for (auto& body : bodies) body.placement = toPatch * body.placement;
    return bodies;
}

// From the edge of the patch to a place in it, which are both in shares of its size.
float FromOutline(const Vector2& place, const Vector3& patch) {
    const Vector2 pattern = place * 4.0f + Vector2(patch.x, patch.z); // else all patches would be alike
    return 0.5f - raggedness * Noise(pattern.x, pattern.y) - glm::length(place);
}

} // namespace

void DrawOozeMask(const SeaWorld& world, const murkwell::OozePatch& patch) {
    if (!patch.baseShapeDistanceField) {
        throw std::runtime_error(patch.oozePatchId + " has no baseShapeDistanceField; any picture beside it will do");
    }
    const Ground ground(BodiesAround(*patch.transform, world), {{0, 0}, patch.patchSize}, imageDimensions);
    std::vector<bool> isLand(ground.heights.size());
    for (std::size_t at = 0; at < isLand.size(); ++at) isLand[at] = ground.heights[at] > 0;
    const std::vector<float> fromLand = DistancesTo(isLand, imageDimensions);
    Texture picture;
    picture.SetSize(imageDimensions, imageDimensions);
    for (std::size_t at = 0; at < isLand.size(); ++at) {
        const float inside = FromOutline(ground.PlaceOf(at) / patch.patchSize, patch.Position());
        const float depth = std::clamp(2 * std::min(inside, fromLand[at] / imageDimensions), 0.0f, 1.0f);
        const int x = static_cast<int>(at) % imageDimensions, y = static_cast<int>(at) / imageDimensions;
        picture.SetTexel(imageDimensions - 1 - x, y, {depth, depth, depth, 1}); // patches show their pictures mirrored
    }
    const std::string& beside = patch.baseShapeDistanceField->address;
    SavePicture(picture, beside.substr(0, beside.rfind('/') + 1) + patch.oozePatchId);
}

} // namespace authoring
