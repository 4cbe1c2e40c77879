/*
 * Triggers the deploy animation of a new bait ball, if it has an animator, and then lets the base
 * class set itself up.
 */
#include "fishing/bait_harvest_poi.h"

#include "engine/animation/animator.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void BaitHarvestPOI::OnCreated() {
    if (animator) animator->SetTrigger("deploy");
    HarvestPOI::OnCreated();
}

void BaitHarvestPOI::Describe(TypeBuilder<BaitHarvestPOI>& type) {
    type.Base<HarvestPOI>();
    type.Fields<&BaitHarvestPOI::animator>();
}

} // namespace murkwell
