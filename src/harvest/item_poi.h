#pragma once

#include "engine/objects/shared.h"
#include "harvest/item_poi_data_model.h"
#include "harvest/poi.h"

namespace murkwell {

// A floating item that the boat can collect.
class ItemPOI final : public POI {
public:
    Shared<ItemPOIDataModel> itemPOIData;
    Shared<IHarvestable> harvestable; // takes the place of itemPOIData

    Shared<IHarvestable> Harvestable() const { return harvestable ? harvestable : Shared<IHarvestable>(itemPOIData); }
    void OnHarvested(bool deductFromStock);
    bool CanBeGhostWindTarget() const override;

    static void Describe(TypeBuilder<ItemPOI>& type);

private:
    void OnFirstFrame() override;
};

} // namespace murkwell
