/*
 * Keeps a spot's stock in step with the game clock and shows the result through the collider, the
 * particles and an event. OnFrame checks at intervals, lets the stock refill and looks for a
 * change of day and night; OnStockUpdated passes a changed stock on to the display. The special
 * state is rolled at such a change but reaches the particles in OnLateFrame, by way of
 * shouldUpdateSpecialParticles.
 */
#include "fishing/harvest_poi.h"

#include <cmath>
#include <limits>

#include "boat/player_stats.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/objects/time.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"
#include "fishing/bait_poi_data_model.h"
#include "fishing/harvestable_particles.h"
#include "fishing/poi_manager.h"
#include "fishing/serialized_crab_pot_poi_data.h"
#include "sea/time_controller.h"

namespace murkwell {

Shared<IHarvestable> HarvestPOI::Harvestable() const {
    // A stock that was set wins over harvestPOIData. The result is null if both are missing, and
    // Stock, MaxStock and IsHarvestable must not be called then.
    return harvestable ? harvestable : Shared<IHarvestable>(harvestPOIData);
}

bool HarvestPOI::IsCrabPotPOI() const { return bool(Harvestable().As<SerializedCrabPotPOIData>()); }
bool HarvestPOI::IsBaitPOI() const { return bool(Harvestable().As<BaitPOIDataModel>()); }
bool HarvestPOI::IsMurkwellPOI() const {
    const auto stock = Harvestable();
    return stock && stock->GetHarvestType() == HarvestableType::MURKWELL;
}

void HarvestPOI::OnCreated() {
    // Replaces a stock set earlier if the spot has data of its own, so SetHarvestable has to come
    // after creation for such a spot.
    if (harvestPOIData) harvestable = harvestPOIData;
    MakeParticles();
}

void HarvestPOI::MakeParticles() {
    auto source = harvestParticleTemplate;
    if (!source && Harvestable()) source = Harvestable()->GetParticleTemplate();
    if (!source) return;
    harvestParticles = Instantiate<HarvestableParticles>(source, buoyancyContainer ? buoyancyContainer : object);
    const auto first = harvestPOIData ? harvestPOIData->GetFirstHarvestableItem() : nullptr;
    // The first item overrules the value set on the spot, which stands only when there is no such
    // item.
    if (first) useOozeParticles = first->requiresAdvancedEquipment;
    if (harvestParticles) harvestParticles->useOozeParticles = useOozeParticles;
}

void HarvestPOI::OnEnabled() {
    if (harvestParticles) harvestParticles->ShowParticles();
    OnStockUpdated();
    shouldUpdateSpecialParticles = true;
}

void HarvestPOI::OnDisabled() {
    if (harvestParticles) harvestParticles->HideParticles();
}

void HarvestPOI::OnFirstFrame() {
    const auto first = harvestParticles && Harvestable() ? Harvestable()->GetFirstItem() : nullptr;
    if (first && first->overrideHarvestParticleDepth) {
        harvestParticles->SetHarvestParticleOverride(first->harvestParticleDepthOffset, first->flattenParticleShape);
    }
    OnDayNightChanged();
    // Minus infinity makes the first check due in the next OnFrame, whatever the clock reads.
    prevRealTimeOfStockCheck = -std::numeric_limits<double>::infinity();
    const TimeController& time = Clock();
    // Taken after the roll above, so the first check does not see a false change and roll again.
    cachedWasDaytime = time.IsDaytime;
    cachedDaytimeCheckTime = time.TimeAndDay();
    if (harvestable) harvestable->Init(time.TimeAndDay());
    Game().POIManager->AddPOI(POIType::Harvest, this);
}

void HarvestPOI::OnFrame() {
    if (Time::now <= prevRealTimeOfStockCheck + realTimeBetweenStockChecksSec) return;
    prevRealTimeOfStockCheck = Time::now;
    if (Harvestable()) CheckStock();
}

void HarvestPOI::CheckStock() {
    const float gameTime = Clock().TimeAndDay();
    const auto stock = Harvestable();
    if (stock->GetDoesRestock()) AdjustStockLevels(gameTime);
    if (IsCrabPotPOI()) return;
    if (stock->GetUsesTimeSpecificStock() || stock->CanBeSpecial()) CheckTimeOfDay(gameTime);
}

// Where time was passed by force, a whole night may lie between two checks.
void HarvestPOI::CheckTimeOfDay(float gameTime) {
    const bool isDaytime = Clock().IsDaytime;
    // Game time counts in days. If the last check was at 3.4 and time is pushed to 4.4, both in
    // daylight, the flag alone shows no change, but 4.4 > 3.9 still brings a new roll.
    if (isDaytime != cachedWasDaytime || gameTime > cachedDaytimeCheckTime + 0.5f) {
        cachedWasDaytime = isDaytime;
        OnDayNightChanged();
    }
    cachedDaytimeCheckTime = gameTime;
}

void HarvestPOI::OnLateFrame() {
    // The flag stays set while there are no particles, and several changes in one frame end in a
    // single update.
    if (!shouldUpdateSpecialParticles || !harvestParticles) return;
    harvestParticles->SetSpecialStatus(isCurrentlySpecial);
    shouldUpdateSpecialParticles = false;
}

void HarvestPOI::OnDayNightChanged() {
    if (!Harvestable()) {
        CustomDebug::LogWarning("OnDayNightChanged() harvestable is null, exiting early.");
        return;
    }
    OnStockUpdated();
    const bool wasSpecial = isCurrentlySpecial;
    isCurrentlySpecial = Harvestable()->RollForSpecial();
    if (isCurrentlySpecial != wasSpecial) shouldUpdateSpecialParticles = true;
}

void HarvestPOI::OnStockUpdated() {
    if (!Harvestable()) return;
    if (poiCollider) poiCollider->SetEnabled(IsHarvestable() == HarvestQueryEnum::VALID);
    // A stock of 2.9 gives an amount of 2. The event follows last, so its listeners find the
    // collider and particles up to date.
    if (harvestParticles) harvestParticles->SetParticlesAmount(static_cast<int>(std::floor(Stock())));
    OnStockUpdatedAction.Raise();
}

void HarvestPOI::AdjustStockLevels(float newGameTime) {
    if (Harvestable()->AdjustStockLevels(newGameTime)) OnStockUpdated();
}

bool HarvestPOI::IsWithinReach() const {
    // Reads the spot's own data, not the stock in use, so a spot that has only a pot's record
    // counts as within reach.
    const auto& stock = harvestPOIData;
    return !stock || Game().PlayerStats->GetHasEquipmentForHarvestType(stock->GetHarvestType(),
                                                                       stock->GetIsAdvancedHarvestType());
}

void HarvestPOI::AddStock(float count, bool countTowardsDepletionAchievement) {
    harvestable = Harvestable();
    if (!harvestable) return;
    harvestable->AddStock(count, countTowardsDepletionAchievement && !IsMurkwellPOI());
    OnStockUpdated();
}

void HarvestPOI::OnHarvested(bool deductFromStock) {
    // A catch that costs no stock changes nothing here and raises no update.
    if (!deductFromStock) return;
    Harvestable()->OnHarvested(true, !IsMurkwellPOI());
    OnStockUpdated();
}

void HarvestPOI::SetIsCurrentlySpecial(bool val) {
    isCurrentlySpecial = val;
    shouldUpdateSpecialParticles = true;
}

// Harvestable is tested before Stock, which needs one; with 0.9 left the spot is no target.
bool HarvestPOI::CanBeGhostWindTarget() const { return canBeGhostWindTarget && Harvestable() && Stock() >= 1; }

void HarvestPOI::Describe(TypeBuilder<HarvestPOI>& type) {
    type.Base<POI>();
    type.Fields<&HarvestPOI::poiCollider, &HarvestPOI::harvestPOIData, &HarvestPOI::harvestParticleTemplate,
                &HarvestPOI::buoyancyContainer, &HarvestPOI::realTimeBetweenStockChecksSec,
                &HarvestPOI::useOozeParticles>();
    type.Property<&HarvestPOI::Stock>("Stock");
    type.Property<&HarvestPOI::isCurrentlySpecial>("isCurrentlySpecial");
}

} // namespace murkwell
