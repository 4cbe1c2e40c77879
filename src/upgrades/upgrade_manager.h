#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/console/console.h"
#include "engine/objects/component.h"
#include "upgrades/upgrade_data.h"

namespace murkwell {

class SpatialItemInstance;

// Knows all improvements of the boat, and changes its hold when the player gets one.
class UpgradeManager final : public Component {
public:
    std::string upgradeDataAssetLabelReference;
    std::vector<Asset<UpgradeData>> allUpgradeData;

    // Once a run. It ends when they are there, with an error when they can't be loaded.
    Task<void> LoadData();
    bool HasLoadedUpgradeData() const { return hasLoadedUpgradeData; }

    Asset<UpgradeData> GetUpgradeDataById(const std::string& id) const;
    Asset<HullUpgradeData> GetHullUpgradeDataByTier(int tier) const;
    std::vector<Asset<SlotUpgradeData>> GetSlotUpgradesForTier(int tier) const; // those owned
    std::vector<Asset<SlotUpgradeData>> GetSlotUpgradesForCurrentTier() const;

    // It is a smaller hull, or a part of one, and would do harm to this one.
    bool IsOutgrown(const UpgradeData& upgradeData) const;

    void ApplyOwnedSlotUpgrades(); // to the hold, after it was laid out
    // Whoever calls has seen to it that the player can pay. Nobody pays for what he has, or for a hull without a
    // layout.
    void AddUpgrade(Asset<UpgradeData> upgradeData, bool free);

    static void Describe(TypeBuilder<UpgradeManager>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnGameLoaded();
    void OnGameUnloaded();
    void OnUpgradesChanged(Asset<UpgradeData> upgradeData);
    static Asset<GridConfiguration> GetHullLayout(int tier);
    void ChangeHull(int tier);
    // What was laid in for places that the new hull won't get.
    std::vector<Shared<SpatialItemInstance>> TakeBackMaterials(int newTier) const;
    void ListUpgrades();
    void GrantUpgrade(const ConsoleArguments& arguments);

    bool hasLoadedUpgradeData = false;
};

} // namespace murkwell
