/*
 * Keeps what can be seen, heard and touched of a floating item in step with its stock. The first
 * frame registers the point and makes its particles, and a harvest takes one from the stock; both
 * then go through OnStockUpdated, which needs a Harvestable.
 */
#include "points/item_poi.h"

#include <cmath>

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvestable_particles.h"
#include "points/poi_manager.h"
#include "sound/world_sfx.h"

namespace murkwell {

void ItemPOI::OnFirstFrame() {
    Game().POIManager->AddPOI(POIType::Item, this);
    if (!Harvestable()) return;
    const auto source = harvestParticleTemplate ? harvestParticleTemplate : Harvestable()->GetParticleTemplate();
    if (source) {
        // Made before OnStockUpdated below, which sets their amount, so an item without stock
        // starts with none.
        harvestParticles = Instantiate<HarvestableParticles>(source, object);
        if (harvestParticles) harvestParticles->useOozeParticles = false;
    }
    OnStockUpdated();
}

void ItemPOI::OnStockUpdated() {
    const bool isThere = Harvestable()->IsHarvestable() == HarvestQueryEnum::VALID;
    if (poiCollider) poiCollider->SetEnabled(isThere);
    if (intermittentSFXPlayer) intermittentSFXPlayer->SetEnabled(isThere);
    // Only whole units count: a stock of 1 gives 1, 0.4 gives 0.
    if (harvestParticles) harvestParticles->SetParticlesAmount(static_cast<int>(std::floor(Stock())));
    OnStockUpdatedAction.Raise();
}

void ItemPOI::OnHarvested(bool deductFromStock) {
    CustomDebug::EditorLog("[ItemPOI: " + Name() + "] OnHarvested(" + Written(deductFromStock) + ")");
    // Without a deduction the stock is unchanged, so nothing is refreshed and OnStockUpdatedAction
    // isn't raised.
    if (!deductFromStock) return;
    Harvestable()->AddStock(-1, false);
    OnStockUpdated();
}

bool ItemPOI::CanBeGhostWindTarget() const {
    return canBeGhostWindTarget && Harvestable() && Harvestable()->GetStockCount(false) >= 1;
}

void ItemPOI::Describe(TypeBuilder<ItemPOI>& type) {
    type.Base<POI>();
    type.Fields<&ItemPOI::intermittentSFXPlayer, &ItemPOI::poiCollider, &ItemPOI::itemPOIData,
                &ItemPOI::harvestParticleTemplate>();
}

} // namespace murkwell
