#pragma once

#include "abilities/ability.h"

namespace murkwell {

class SpatialItemInstance;

// Drops a pot of the chosen kind beside the boat: the one that will last longest.
class DeployPotAbility final : public Ability {
public:
    void OnItemInventoryChanged(Asset<SpatialItemData> spatialItemData) override;
    void RefreshItemCyclingCollection() override;
    bool Activate() override;

    bool DeployCrabPot(const Shared<SpatialItemInstance>& potInstance); // false when it must not lie there

    static void Describe(TypeBuilder<DeployPotAbility>& type);

private:
    bool DropBestPot();
};

} // namespace murkwell
