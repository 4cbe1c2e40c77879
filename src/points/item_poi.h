#pragma once

#include "engine/events/event.h"
#include "engine/objects/shared.h"
#include "points/item_poi_data_model.h"
#include "points/poi.h"

namespace engine {
class Collider;
}

namespace murkwell {

class HarvestableParticles;
class IntermittentSFXPlayer;

// A floating item that the boat can collect, once.
class ItemPOI final : public POI {
public:
    Ref<IntermittentSFXPlayer> intermittentSFXPlayer; // on while the item is there
    Ref<Collider> poiCollider;                        // likewise
    Ref<HarvestableParticles> harvestParticles;       // what can be seen of the item
    Asset<ObjectTemplate> harvestParticleTemplate;    // else the one of its item
    Shared<ItemPOIDataModel> itemPOIData;
    Shared<IHarvestable> harvestable; // takes the place of itemPOIData
    Event<> OnStockUpdatedAction;

    Shared<IHarvestable> Harvestable() const { return harvestable ? harvestable : Shared<IHarvestable>(itemPOIData); }
    float Stock() const { return Harvestable()->GetStockCount(true); }
    void OnHarvested(bool deductFromStock);
    bool CanBeGhostWindTarget() const override;

    static void Describe(TypeBuilder<ItemPOI>& type);

private:
    void OnFirstFrame() override;
    void OnStockUpdated();
};

} // namespace murkwell
