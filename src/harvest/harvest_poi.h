#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "harvest/harvestable.h"

namespace murkwell {

// A place in the sea where something can be caught.
class HarvestPOI final : public Component {
public:
    Shared<IHarvestable> harvestable;

    float Stock() const { return harvestable->GetStockCount(false); }
    void AddStock(float count, bool countTowardsDepletionAchievement);

    static void Describe(TypeBuilder<HarvestPOI>& type);
};

} // namespace murkwell
