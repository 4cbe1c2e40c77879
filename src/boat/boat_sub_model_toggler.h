#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "items/item_enums.h"

namespace engine {
class MeshRenderer;
}

namespace murkwell {

class AbilityData;
class BoatModelProxy;
class SerializableGrid;

// What stands on deck for each installed piece of a kind.
struct BoatSubModelConfig {
    ItemSubtype itemSubtype = ItemSubtype::NONE;
    std::vector<Ref<SceneObject>> gameObjects;
    bool showDamagedItems = false;

    static void Describe(TypeBuilder<BoatSubModelConfig>& type);
};

// Shows on the boat's model what is on board and how damaged the hull is.
class BoatSubModelToggler final : public Component {
public:
    std::vector<BoatSubModelConfig> subModelConfigs;
    std::vector<Ref<SceneObject>> advancedLightModels;
    std::vector<Ref<SceneObject>> fishContainers;
    Ref<BoatModelProxy> boatModelProxy;
    Ref<MeshRenderer> hull;
    Ref<SceneObject> hullCriticalEffects;
    Ref<SceneObject> icebreaker;

    static void Describe(TypeBuilder<BoatSubModelToggler>& type);

private:
    void OnEnabled() override;

    void RefreshFishContainers();
    void RefreshEquipment();
    void RefreshNets();
    void RefreshHullDamage();
    void RefreshIcebreaker();
    void OnPlayerAbilitiesChanged(Asset<AbilityData> abilityData);

    Shared<SerializableGrid> inventory;
    bool hasAdvancedLights = false;
};

} // namespace murkwell
