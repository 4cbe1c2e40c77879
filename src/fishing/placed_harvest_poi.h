#pragma once

#include "fishing/harvest_poi.h"

namespace engine {
class Animator;
}

namespace murkwell {

// A crab pot in the water. Its stock is the pot's record in the save.
class PlacedHarvestPOI final : public HarvestPOI {
public:
    Ref<SceneObject> idleObj;
    Ref<SceneObject> readyObj; // has a catch
    Ref<SceneObject> brokenObj;
    Ref<Animator> animator;
    bool didJustBreak = false;
    bool isDeployed = false;

    static void Describe(TypeBuilder<PlacedHarvestPOI>& type);

private:
    void OnCreated() override;
    void OnStockUpdated() override;
    void AdjustStockLevels(float newGameTime) override;
};

} // namespace murkwell
