#pragma once

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/events/event.h"
#include "engine/objects/shared.h"
#include "fishing/harvest_poi_data_model.h"
#include "points/poi.h"

namespace engine {
class Collider;
}

namespace murkwell {

class HarvestableParticles;

// A place in the sea where something can be caught: a fishing or salvage spot, a bait ball, a placed crab pot.
class HarvestPOI : public POI {
public:
    Ref<Collider> poiCollider; // what the boat notices; off while there is nothing to catch
    Shared<HarvestPOIDataModel> harvestPOIData;
    Asset<ObjectTemplate> harvestParticleTemplate; // else the one of its first item
    Ref<SceneObject> buoyancyContainer;            // of the particles
    Shared<IHarvestable> harvestable;              // the stock in use: harvestPOIData, or a pot's record
    Ref<HarvestableParticles> harvestParticles;
    bool isCurrentlySpecial = false; // its next fish may well be an aberration
    float realTimeBetweenStockChecksSec = 1;
    bool useOozeParticles = false;
    Event<> OnStockUpdatedAction;

    Shared<IHarvestable> Harvestable() const;
    void SetHarvestable(Shared<IHarvestable> newHarvestable) { harvestable = std::move(newHarvestable); }
    float Stock() const { return Harvestable()->GetStockCount(false); }
    float MaxStock() const { return Harvestable()->GetMaxStock(); }
    HarvestQueryEnum IsHarvestable() const { return Harvestable()->IsHarvestable(); }
    bool IsCrabPotPOI() const;
    bool IsBaitPOI() const;
    bool IsMurkwellPOI() const; // salvage
    bool IsWithinReach() const; // of what the boat has for its kind of catch

    void AddStock(float count, bool countTowardsDepletionAchievement);
    void OnHarvested(bool deductFromStock);
    virtual void OnStockUpdated(); // shows how much is left
    void SetIsCurrentlySpecial(bool val);
    bool CanBeGhostWindTarget() const override;

    static void Describe(TypeBuilder<HarvestPOI>& type);

protected:
    void OnCreated() override;
    virtual void AdjustStockLevels(float newGameTime);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void MakeParticles();
    void CheckStock();
    void CheckTimeOfDay(float gameTime);
    void OnDayNightChanged();

    double prevRealTimeOfStockCheck = 0; // scaled seconds
    bool cachedWasDaytime = false;
    float cachedDaytimeCheckTime = 0; // game days
    bool shouldUpdateSpecialParticles = false;
};

} // namespace murkwell
