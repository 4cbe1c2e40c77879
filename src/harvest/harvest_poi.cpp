/*
 * Hands added stock on to harvestable. Without one AddStock does nothing, whereas Stock needs one.
 */
#include "harvest/harvest_poi.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void HarvestPOI::AddStock(float count, bool countTowardsDepletionAchievement) {
    if (harvestable) harvestable->AddStock(count, countTowardsDepletionAchievement);
}

void HarvestPOI::Describe(TypeBuilder<HarvestPOI>& type) { type.Base<Component>(); }

} // namespace murkwell
