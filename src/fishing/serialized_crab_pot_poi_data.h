#pragma once

#include "engine/math/vectors.h"
#include "engine/objects/shared.h"
#include "fishing/catches.h"
#include "items/serializable_grid.h"
#include "points/harvestable.h"

namespace murkwell {

// A crab pot that lies in the sea, and its catch. While it holds out it tries its luck at fixed times. Times are in
// game days.
class SerializedCrabPotPOIData final : public Trackable, public IHarvestable {
public:
    float x = 0;
    float z = 0;
    std::string deployableItemId;
    float durability = 0;
    float timeUntilNextCatchRoll = 0;
    float lastUpdate = 0;
    Shared<SerializableGrid> grid; // its catch

    // Not saved.
    Asset<DeployableItemData> deployableItemData; // none when the game no longer knows the pot
    float yRotation = 0;
    float depth = 0;
    Catches items; // what it can catch where it lies

    SerializedCrabPotPOIData() = default;
    SerializedCrabPotPOIData(const SpatialItemInstance& pot, float x, float z, float yRotation);

    void Init();
    void RefreshCatchableItems();
    Vector2 GetPosition() const { return {x, z}; }
    bool IsForMaterials() const; // and not for crabs

    void Init(float /*currentInGameTime*/) override {} // AdjustStockLevels adds what it caught meanwhile
    std::string GetId() const override { return ""; }
    bool GetDoesRestock() const override { return true; }
    HarvestQueryEnum IsHarvestable() const override { return HarvestQueryEnum::VALID; }
    float GetStockCount(bool ignoreTimeOfDay) const override;
    bool AdjustStockLevels(float newGameTime) override;
    bool AdjustDurability(float newGameTime) override;
    float GetDurability() const override { return durability; }
    void SetDurability(float newDurability) override { durability = newDurability; }
    void AtrophyStock() override { grid->Clear(true); }
    std::vector<float> GetItemWeights() const override { return WeightsOf(items); }
    Asset<HarvestableItemData> GetRandomHarvestableItem() override { return DrawOneOf(items); }
    Asset<HarvestableItemData> GetNextHarvestableItem() override { return GetRandomHarvestableItem(); }
    Asset<HarvestableItemData> GetFirstHarvestableItem() const override;

    Asset<HarvestableItemData> GetActiveFirstHarvestableItem() const override { return nullptr; }
    Asset<ItemData> GetFirstItem() const override { return nullptr; }
    Asset<ObjectTemplate> GetParticleTemplate() const override { return nullptr; }
    bool ContainsItem(const ItemData& /*itemData*/) const override { return false; }
    bool GetIsAdvancedHarvestType() const override { return false; }
    bool GetUsesTimeSpecificStock() const override { return false; }
    bool CanBeSpecial() const override { return false; }
    bool RollForSpecial() override { return false; }
    ItemSubtype GetHarvestableItemSubType() const override { return ItemSubtype::NONE; }
    HarvestableType GetHarvestType() const override { return HarvestableType::NONE; }

    // The player empties the grid instead; these throw.
    std::vector<float> GetNightItemWeights() const override { RefuseCall("GetNightItemWeights"); }
    std::vector<Asset<ItemData>> GetItems() const override { RefuseCall("GetItems"); }
    std::vector<Asset<ItemData>> GetNightItems() const override { RefuseCall("GetNightItems"); }
    float GetStartStock() const override { RefuseCall("GetStartStock"); }
    float GetMaxStock() const override { RefuseCall("GetMaxStock"); }
    void OnHarvested(bool /*deductFromStock*/, bool /*countTowardsDepletionAchievement*/) override {
        RefuseCall("OnHarvested");
    }
    void AddStock(float /*count*/, bool /*normalDepletion*/) override { RefuseCall("AddStock"); }

    static void Describe(TypeBuilder<SerializedCrabPotPOIData>& type);

private:
    bool CanCatch(const HarvestableItemData& item) const;
    bool TryToCatch(const HarvestableItemData& drawn); // false when there is no room

    bool hadDurabilityRemaining = false; // before the last wear
};

} // namespace murkwell
