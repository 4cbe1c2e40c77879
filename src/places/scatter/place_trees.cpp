/*
 * Plants trees by casting rays down at random spots and keeping those that hit this very object on
 * fairly level ground above height 0, where the noise is high enough. Each kept spot gets an
 * instance, leaned, scaled and parented to the object, and the caller receives the instances along
 * with their templates.
 */
#include "places/scatter/place_trees.h"

#include "engine/math/noise.h"
#include "engine/math/random.h"
#include "engine/math/rotations.h"
#include "engine/objects/transform.h"
#include "engine/physics/physics.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

std::vector<PlacedPrefab> PlaceTrees::DoPlace() const {
    constexpr float flat = 0.8f, woods = 0.5f;
    constexpr float leaning = 0.25f; // of the way from upright to the ground's normal
    std::vector<PlacedPrefab> placed;
    const Bounds island = object->Get<MeshRenderer>()->WorldBounds();
    const Vector3 size = island.extents * 2.0f;
    // Rejected spots use up a try too, so NumberOfTries is the upper limit and not the number of
    // trees. Without templates the loop never starts, and Pick is never given an empty list.
    for (int count = 0; count < NumberOfTries && !trees.empty(); ++count) {
        // The range reaches a full size to either side, so it covers the bounds even if the
        // position lies at their edge.
        const float x = Position().x + Random::Range(-size.x, size.x);
        const float z = Position().z + Random::Range(-size.z, size.z);
        const auto hit = Physics::Cast(
            {.origin = {x, island.High().y + 20, z}, .direction = -up, .layers = LayerMask(LayerMask::all)});
        // A normal with y = 0.8 belongs to a slope of about 37 degrees; steeper ground is dropped.
        if (!hit || hit->collider->object != object || hit->point.y <= 0 || hit->normal.y <= flat) continue;
        if (Noise(x * noiseScale + noiseOffset.x, z * noiseScale + noiseOffset.y) <= woods) continue;
        const auto& tree = Random::Pick(trees);
        const Quaternion upright{1, 0, 0, 0};
        const Quaternion lean = Slerp(upright, Quaternion(up, hit->normal), leaning);
        const auto item = Instantiate(tree, hit->point, lean)->transform;
        item->SetLocalScale(Vector3(Random::Range(treeSize - treeSizeVariation, treeSize + treeSizeVariation)));
        item->object->SetParent(object);
        placed.push_back({item, tree});
    }
    return placed;
}

void PlaceTrees::Describe(TypeBuilder<PlaceTrees>& type) {
    type.Base<Component>();
    type.Fields<&PlaceTrees::trees, &PlaceTrees::NumberOfTries, &PlaceTrees::noiseScale, &PlaceTrees::noiseOffset,
                &PlaceTrees::treeSize, &PlaceTrees::treeSizeVariation, &PlaceTrees::seed>();
}

} // namespace murkwell
