/*
 * Works out from a scene's colliders and sea floors how deep the water is, and writes or checks
 * the picture that holds it. A SeaWorld gathers the bodies and floors once. A SeaChart then takes
 * heights from the bodies, marks the shoals, measures how far each point is from them and blends
 * the floors into a depth there. SaveTexture and ShareOfWrongDepths both start from such a chart
 * and have to scale green by the same deepestWater.
 */
#include "authoring/sea_chart.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <iostream>
#include <stdexcept>

#include "boat/zone.h"
#include "engine/math/noise.h"
#include "engine/objects/transform.h"
#include "engine/physics/mesh_collider.h"
#include "engine/physics/rigid_body.h"
#include "engine/render/scatter.h"
#include "engine/render/shared_numbers.h"
#include "sea/sea_floor.h"

using namespace engine;

namespace authoring {
namespace {

constexpr float farthest = 400;    // metres from a shoal at an opacity of 1; from a tenth of it on, waves are whole
constexpr float shoal = 1.5f;      // metres of water; from there on the ground is a floor's
constexpr float beach = 15;        // metres from a shoal until half of a floor's slope is reached
constexpr float edge = 0.2f;       // of a floor's radius, on both sides, in which it turns into the next
constexpr float raggedness = 0.5f; // of that edge
constexpr float banks = 0.15f;     // of the depth, between high and low places of a floor

// Also what the game will strew there.
void FindBodies(const SceneObject& object, std::vector<murkwell::CombineInstance>& bodies) {
    // What is switched off or has a RigidBody is left out with everything below it, as the
    // children are only visited further down.
    if (!object.IsActiveSelf() || object.Get<RigidBody>()) return;
    const auto collider = object.Get<MeshCollider>();
    if (collider && collider->mesh && !collider->isTrigger) {
        bodies.push_back({collider->mesh, 0, object.transform->LocalToWorld()});
    }
    for (const auto& child : object.Children()) FindBodies(*child, bodies);
    const auto scatter = object.Get<Scatter>();
    if (!scatter || object.InScene()) return;
    // The copy has a Scatter as well, so the InScene test above has to hold for it, or this would
    // copy without end. It stays inactive until land, growths and seed are set.
    const auto copy = SceneObject::Make(object.name);
    copy->SetActive(false);
    copy->transform->SetPose(object.transform->Position(), object.transform->Rotation());
    const auto strewing = copy->Add<Scatter>();
    strewing->land = scatter->land;
    strewing->growths = scatter->growths;
    strewing->seed = scatter->seed;
    copy->SetActive(true);
    FindBodies(*copy, bodies);
}

SeaWorld::Floor Measure(const murkwell::SeaFloor& floor) {
    const auto zone = floor.object->Get<murkwell::Zone>();
    // A floor without a radius of its own borrows that of the zone on the same object: 0 beside a
    // zoneRadius of 300 gives 300.
    const float radius = floor.radius > 0 || !zone ? floor.radius : zone->zoneRadius;
    return {{floor.Position().x, floor.Position().z}, radius, floor.depth, floor.slope};
}

float DepthAt(const SeaWorld& world, const Vector2& place, float fromShoal) {
    const float ragged = raggedness * (Noise(place.x / 80, place.y / 80) - 0.5f);
    float depth = 0, slope = 0;
    for (const SeaWorld::Floor& floor : world.floors) {
        const float away = std::isinf(floor.radius) ? 0 : glm::distance(place, floor.centre) / floor.radius + ragged;
        // Floors come largest first and each is laid over the result so far, so a small one wins
        // inside a large one. Without raggedness the share is 1 up to 0.8 of the radius, 0.5 at
        // the radius itself and 0 from 1.2 on.
        const float share = 1 - glm::smoothstep(1 - edge, 1 + edge, away);
        depth = std::lerp(depth, floor.depth, share);
        slope = std::lerp(slope, floor.slope, share);
    }
    depth *= 1 + banks * (Noise(place.x / 45, place.y / 45) - 0.5f);
    // Keeps the ground from dropping off beside a shoal. With a slope of 0.5, 15 metres away, the
    // limit is 1.5 + 0.5 * 225 / 30 = 5.25 metres; at a distance of 0 it is the shoal's 1.5.
    return std::min(depth, shoal + slope * fromShoal * fromShoal / (fromShoal + beach));
}

} // namespace

SeaWorld::SeaWorld(const SceneContent& scene) {
    for (const auto& root : scene.objects) {
        FindBodies(*root, bodies);
        for (const auto& floor : root->GetAllInChildren<murkwell::SeaFloor>(true)) floors.push_back(Measure(*floor));
    }
    // DepthAt needs this order. Floors of equal radius stay in scene order, so the later one
    // prevails.
    std::ranges::stable_sort(floors, std::greater(), &Floor::radius);
}

SeaChart::SeaChart(const SeaWorld& world, const Area& area, int pixels) : ground(world.bodies, area, pixels) {
    std::vector<bool> isShoal(ground.heights.size());
    for (std::size_t at = 0; at < isShoal.size(); ++at) isShoal[at] = ground.heights[at] > -shoal;
    distances = DistancesTo(isShoal, pixels);
    depths.resize(distances.size());
    for (std::size_t at = 0; at < depths.size(); ++at) {
        // From pixels to metres, which DepthAt, called next, and SaveTexture count in.
        distances[at] *= ground.metresAPixel;
        const float depth = DepthAt(world, ground.PlaceOf(at), distances[at]);
        // On a shoal the real ground decides: a height of -1.2 gives 1.2 metres, unless the floor
        // is shallower still, and land above the water gives 0.
        depths[at] = isShoal[at] ? std::clamp(-ground.heights[at], 0.0f, depth) : depth;
    }
}

void RenderWaveMask::SaveTexture(const SeaWorld& world, const Area& area, const Texture& waveMask) const {
    const SeaChart chart(world, area, imageDimensions);
    Texture picture;
    picture.SetSize(imageDimensions, imageDimensions);
    for (int y = 0; y < imageDimensions; ++y) {
        for (int x = 0; x < imageDimensions; ++x) {
            const std::size_t at = static_cast<std::size_t>(y) * imageDimensions + x;
            // Rows are counted against the direction of Sample: of 1024 rows, row 0 is sampled at
            // 1023.5 / 1024.
            const Vector2 place(x + 0.5f, imageDimensions - y - 0.5f);
            Colour colour{0, 0, 0, std::min(chart.distances[at] / farthest, 1.0f)};
            if (onlyOverwriteGreenChannel) colour = waveMask.Sample(place / static_cast<float>(imageDimensions));
            colour.g = chart.depths[at] / deepestWater;
            picture.SetTexel(x, y, colour);
        }
    }
    SavePicture(picture, waveMask.address);
}

float ShareOfWrongDepths(const SeaWorld& world, const Area& area, const Texture& waveMask) {
    constexpr float plain = 3; // metres
    const SeaChart chart(world, area, waveMask.width);
    int count = 0;
    for (std::size_t at = 0; at < chart.depths.size(); ++at) {
        const int x = static_cast<int>(at) % waveMask.width, y = static_cast<int>(at) / waveMask.width;
        // A green of 1 stands for deepestWater, so deeper places of the chart are cut to that
        // before they are compared.
        if (std::abs(waveMask.Texel(x, y).g * deepestWater - std::min(chart.depths[at], deepestWater)) > plain) ++count;
    }
    return static_cast<float>(count) / static_cast<float>(chart.depths.size());
}

void SavePicture(const Texture& picture, const std::string& address) {
    const std::string file = Assets::Folder() + "/" + address + ".png";
    if (!WritePng(picture, file)) throw std::runtime_error("can't write " + file);
    std::cout << file << "\n";
}

} // namespace authoring
