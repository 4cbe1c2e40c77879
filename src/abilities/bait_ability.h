#pragma once

#include "abilities/ability.h"
#include "engine/assets/object_template.h"

namespace murkwell {

class BaitPOIDataModel;
class FishItemData;
class SpatialItemInstance;

// Throws bait into the sea, and fish gather around it: which ones depends on the bait, the place and what the player
// has seen of the world.
class BaitAbility final : public Ability {
public:
    void OnItemInventoryChanged(Asset<SpatialItemData> spatialItemData) override;
    void RefreshItemCyclingCollection() override;
    bool Activate() override;

    using Fish = std::vector<Asset<FishItemData>>;
    Fish FishThatCouldCome(const Asset<SpatialItemData>& bait) const; // here and now
    Fish GetFishForBait(const Asset<SpatialItemData>& bait) const;    // some of these, drawn anew each time
    void DeployBait(const Shared<SpatialItemInstance>& bait);

    static void Describe(TypeBuilder<BaitAbility>& type);

private:
    Shared<SpatialItemInstance> SelectedBait() const;
    bool DoesDeepFormCome() const;
    Shared<BaitPOIDataModel> Gather(const Fish& fish, int count) const;
    void PlaceBall(const Shared<BaitPOIDataModel>& stock, bool isForPotFish);

    Asset<ObjectTemplate> baitBallTemplate;
    std::vector<Asset<SpatialItemData>> baitItems;
    Asset<FishItemData> deepFormItemData; // comes to one bait, seldom
};

} // namespace murkwell
