#pragma once

#include "points/harvestable.h"

namespace murkwell {

// A spot whose stock is kept in the save, under the spot's id. Once touched, a spot refills as game time passes.
class POIDataModel : public Trackable, public IHarvestable {
public:
    std::string id;
    float lastUpdate = 0; // game days

    std::string GetId() const final { return id; }
    bool GetUsesTimeSpecificStock() const override { return false; }
    bool CanBeSpecial() const override { return false; }
    bool RollForSpecial() override { return false; }
    float GetStockCount(bool ignoreTimeOfDay) const override;
    void OnHarvested(bool deductFromStock, bool countTowardsDepletionAchievement) final;
    void AddStock(float count, bool normalDepletion) override;
    void AtrophyStock() override;
    bool AdjustStockLevels(float newGameTime) final;
    void Init(float currentInGameTime) final { lastUpdate = currentInGameTime; }

    // Only placed pots wear down; these throw.
    bool AdjustDurability(float newGameTime) final;
    float GetDurability() const final;
    void SetDurability(float newDurability) final;

    static void Describe(TypeBuilder<POIDataModel>& type);

protected:
    void CountDepletion() const;

private:
    void StoreStock(float stock) const;
};

} // namespace murkwell
