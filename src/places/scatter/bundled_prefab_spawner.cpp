/*
 * Loads a bundle and then each template that it lists, and puts a copy of each at its stored
 * position and rotation. Control runs through callbacks: OnCreated asks for the bundle,
 * OnDataLoaded asks for one template per entry, and each of those loads places its own copy.
 */
#include "places/scatter/bundled_prefab_spawner.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void BundledPrefabSpawner::OnCreated() {
    Assets::Load(bundledPrefabDataReference, {this, &BundledPrefabSpawner::OnDataLoaded});
}

void BundledPrefabSpawner::OnDataLoaded(Asset<BundledPrefabData> bundledPrefabData) {
    if (!bundledPrefabData) return;
    for (const PrefabData& prefab : bundledPrefabData->prefabData) LoadPrefabAddressable(prefab);
}

void BundledPrefabSpawner::LoadPrefabAddressable(const PrefabData& prefabData) {
    // Copies the position and rotation, so that the callback doesn't depend on the entry still
    // being there when the load ends.
    const auto place = [position = prefabData.position, rotation = prefabData.rotation](Asset<ObjectTemplate> prefab) {
        if (prefab) Instantiate(prefab, position, rotation);
    };
    Assets::Load(prefabData.prefabReference, {this, place});
}

void PrefabData::Describe(TypeBuilder<PrefabData>& type) {
    type.Fields<&PrefabData::prefabReference, &PrefabData::position, &PrefabData::rotation>();
}
void BundledPrefabData::Describe(TypeBuilder<BundledPrefabData>& type) {
    type.Base<DataAsset>();
    type.Fields<&BundledPrefabData::prefabData>();
}
void BundledPrefabSpawner::Describe(TypeBuilder<BundledPrefabSpawner>& type) {
    type.Base<Component>();
    type.Fields<&BundledPrefabSpawner::bundledPrefabDataReference>();
}

} // namespace murkwell
