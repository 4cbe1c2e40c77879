/*
 * Keeps the look of a placed crab pot in step with its record. A whole pot shows readyObj from a
 * stock of 1 and idleObj below that; one with no durability left shows brokenObj.
 */
#include "fishing/placed_harvest_poi.h"

#include "engine/animation/animator.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "start/game_scene_initializer.h"

namespace murkwell {

// Pots that come with a loaded game lie there already.
void PlacedHarvestPOI::OnCreated() {
    const auto& scene = GameSceneInitializer::Instance;
    if (!isDeployed && animator && scene && scene->IsDone()) animator->SetTrigger("deploy");
    isDeployed = true;
    HarvestPOI::OnCreated();
}

void PlacedHarvestPOI::AdjustStockLevels(float newGameTime) {
    HarvestPOI::AdjustStockLevels(newGameTime);
    // True only for the update in which the pot breaks. The look is then refreshed at once.
    didJustBreak = Harvestable()->AdjustDurability(newGameTime);
    if (didJustBreak) OnStockUpdated();
}

void PlacedHarvestPOI::OnStockUpdated() {
    HarvestPOI::OnStockUpdated();
    // A pot without a record counts as broken, which also spares it the look at its stock.
    const bool isWhole = Harvestable() && Harvestable()->GetDurability() > 0;
    const bool hasCatch = isWhole && Stock() >= 1;
    if (readyObj) readyObj->SetActive(hasCatch);
    if (idleObj) idleObj->SetActive(isWhole && !hasCatch);
    if (brokenObj) brokenObj->SetActive(!isWhole);
}

void PlacedHarvestPOI::Describe(TypeBuilder<PlacedHarvestPOI>& type) {
    type.Base<HarvestPOI>();
    type.Fields<&PlacedHarvestPOI::idleObj, &PlacedHarvestPOI::readyObj, &PlacedHarvestPOI::brokenObj,
                &PlacedHarvestPOI::animator>();
}

} // namespace murkwell
