#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"

namespace engine {
class Material;
class MeshRenderer;
} // namespace engine

namespace murkwell {

class UpgradeData;

// What the boat can be dressed in.
class PlayerCustomizationData final : public DataAsset {
public:
    std::vector<Colour> roofColors;
    std::vector<Colour> hullColors;
    Dictionary<int, int> defaultRoofColorIndices; // by hull tier
    Dictionary<int, int> defaultHullColorIndices;
    std::vector<Asset<Material>> flagMaterials; // of the styles from 1 on

    static void Describe(TypeBuilder<PlayerCustomizationData>& type);
};

// Paints the model of the boat and puts its flag and bunting up, as the save says.
class PlayerColorCustomizer final : public Component {
public:
    static void Describe(TypeBuilder<PlayerColorCustomizer>& type);

private:
    void OnEnabled() override;

    void RefreshBoatColors();
    void RefreshBoatBunting();
    void RefreshBoatFlag();
    void OnBoatColorsChanged(int area, int index);
    void OnBoatBuntingChanged(bool enabled);
    void OnBoatFlagChanged(int index);
    void OnUpgradesChanged(Asset<UpgradeData> upgrade);

    Asset<PlayerCustomizationData> playerCustomizationData;
    std::vector<Ref<MeshRenderer>> meshRenderers;
    std::vector<Ref<SceneObject>> buntingObjects;
    std::vector<Ref<MeshRenderer>> buntingMeshRenderers;
    std::vector<Ref<SceneObject>> flagObjects;
    std::vector<Ref<MeshRenderer>> flagMeshRenderers;
};

} // namespace murkwell
