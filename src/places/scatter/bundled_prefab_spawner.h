#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/objects/component.h"

namespace murkwell {

struct PrefabData {
    AssetReference<ObjectTemplate> prefabReference;
    Vector3 position{0, 0, 0}; // in the world, as the rotation
    Quaternion rotation{1, 0, 0, 0};

    static void Describe(TypeBuilder<PrefabData>& type);
};

class BundledPrefabData final : public DataAsset {
public:
    std::vector<PrefabData> prefabData;

    static void Describe(TypeBuilder<BundledPrefabData>& type);
};

// Puts all that a bundle lists into the scene, each as soon as it is loaded.
class BundledPrefabSpawner final : public Component {
public:
    AssetReference<BundledPrefabData> bundledPrefabDataReference;

    static void Describe(TypeBuilder<BundledPrefabSpawner>& type);

private:
    void OnCreated() override;
    void OnDataLoaded(Asset<BundledPrefabData> bundledPrefabData);
    void LoadPrefabAddressable(const PrefabData& prefabData);
};

} // namespace murkwell
