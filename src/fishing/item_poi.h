#pragma once

#include "engine/objects/shared.h"
#include "fishing/item_poi_data_model.h"
#include "fishing/poi.h"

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
