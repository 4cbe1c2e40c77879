#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class AbilityData;
class SpatialItemData;
class SpatialItemInstance;
class UpgradeData;
class VibrationData;

// What particular items do beyond what all items do: bait, nets and pots bring abilities, repair kits and the teleport
// anchor act when the player discards them.
class ItemLogicHandler final : public Component {
public:
    Asset<UpgradeData> netUnlockUpgradeData; // completes the research of the net
    Asset<SpatialItemData> netItemData;
    std::vector<Asset<SpatialItemData>> baitItems;
    Asset<SpatialItemData> teleportAnchorItemData;
    Asset<SpatialItemData> repairBoatItemData;
    Asset<SpatialItemData> repairDurabilityItemData;
    Asset<SpatialItemData> repairSanityItemData;
    Asset<VibrationData> repairBoatVibrationData;
    Asset<VibrationData> repairDurabilityVibrationData;
    Asset<VibrationData> repairSanityVibrationData;
    Asset<AbilityData> trawlAbilityData;
    Asset<AbilityData> potAbilityData;
    Asset<AbilityData> baitAbilityData;
    Asset<ObjectTemplate> teleportAnchorPOIPrefab;

    // None when the item can do here what it does when it is discarded.
    const char* ReasonAgainstUse(const SpatialItemData& itemData) const;
    void CreateTeleportAnchor(const Vector3& position, bool showNotification);

    static void Describe(TypeBuilder<ItemLogicHandler>& type);

private:
    void OnCreated() override;
    void OnFirstFrame() override;

    void OnItemSeen(Shared<SpatialItemInstance> item);
    void OnItemAdded(Shared<SpatialItemInstance> item, bool belongsToPlayer);
    void OnUpgradesChanged(Asset<UpgradeData> upgrade);
    void OnSpecialItemHandlerRequested(Asset<SpatialItemData> itemData);
    void RepairDurability();
    void RepairSanity();
};

} // namespace murkwell
