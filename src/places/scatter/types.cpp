/*
 * Hands the types used for scattering to Types::Add one by one, so a new one gets a line of its
 * own here.
 */
#include "places/scatter/types.h"

#include "engine/reflection/type_builder.h"
#include "places/scatter/bundled_prefab_spawner.h"
#include "places/scatter/object_scatter.h"
#include "places/scatter/place_trees.h"

namespace murkwell {

void AddScatterTypes() {
    Types::Add<BundledPrefabData>();
    Types::Add<BundledPrefabSpawner>();
    Types::Add<ObjectScatterPath>();
    Types::Add<ObjectScatter>();
    Types::Add<PlaceTrees>();
}

} // namespace murkwell
