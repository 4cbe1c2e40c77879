#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/console/console.h"
#include "engine/objects/component.h"
#include "items/serializable_grid.h"

namespace murkwell {

// Knows every kind of item, makes items, and deals with them: catches, prices, sales, repairs and rot.
class ItemManager final : public Component {
public:
    std::string itemDataAssetLabelReference;
    std::vector<Asset<ObjectTemplate>> coroutineRunners; // made anew with each game
    float DebugNextFishSize = -1;                        // of all new fish, unless it is -1

    // Ends when all kinds are there, with an error when they can't be loaded.
    Task<void> Load();
    bool HasLoaded() const { return hasLoaded; }

    // The first kind with the id decides: empty when it is of another class.
    template <class T>
    Asset<T> GetItemDataById(const std::string& id) const {
        return FindItemData(id).template As<T>();
    }
    template <class T>
    std::vector<Asset<T>> GetAllItemsOfType() const {
        std::vector<Asset<T>> found;
        for (const auto& item : allItems) {
            if (auto match = item.template As<T>()) found.push_back(std::move(match));
        }
        return found;
    }
    std::vector<Asset<SpatialItemData>> GetSpatialItemDataBySubtype(ItemSubtype itemSubtype) const; // exactly this one

    // A new item that lies nowhere yet, or none when it would be of another class.
    template <class T>
    Shared<T> CreateItem(const ItemData* itemData) const {
        return MakeItem(itemData).template As<T>();
    }
    template <class T>
    Shared<T> CreateItem(const std::string& itemId) {
        return MakeItem(itemId).template As<T>();
    }
    // May bring an aberrant fish in place of the asked one.
    Shared<FishItemInstance> CreateFishItem(std::string itemId, FishAberrationGenerationMode aberrationMode,
                                            bool isSpecialSpot, FishSizeGenerationMode sizeMode,
                                            float aberrationBonusMultiplier);
    void ReplaceFishWithAberration(Shared<FishItemInstance> fish, SerializableGrid& grid, bool autoInfect,
                                   bool allowUndiscovered);

    // Into the grid, or the cabin. Without room the new item lies nowhere, and nobody is told.
    Shared<ItemInstance> AddItemById(const std::string& itemId, SerializableGrid* grid, bool dispatchEvent);
    void AddObjectToInventory(Shared<SpatialItemInstance> item, const IntVector3& position, bool notify);
    void SetItemSeen(Shared<SpatialItemInstance> item); // the first time, a fish counts as caught
    void MarkNonSpatialItemAsSeen(Shared<NonSpatialItemInstance> item);
    void SetActiveResearchableItem(Shared<ItemInstance> item); // none puts all books away

    float GetInstallTimeForItem(const SpatialItemData& itemData) const; // in game hours
    std::string GetFormattedDepthString(float depthRaw) const;
    static std::string GetFormattedDepthString(float depthRaw, const GameConfigData& config);
    std::string GetFormattedFishSizeString(float size, const FishItemData& fish) const;

    // Of one item. The modifier is the buyer's, and never lowers the price of a fish.
    Decimal GetItemValue(const SpatialItemInstance& item, BuySellMode mode, float sellValueModifier = 1) const;
    void SellItems(std::vector<Shared<SpatialItemInstance>> items, float valueMultiplier, bool tryRemoveFromGrids);

    std::vector<Shared<SpatialItemInstance>> GetDamagedDeployables() const;
    Decimal GetRepairCost(const SpatialItemInstance& item) const; // a broken cell of the hull, or worn equipment
    Decimal GetRepairAllCost() const;
    void RepairHullDamage(bool free);
    void RepairAllItemDurability();
    void UseRepairKit();
    void ReplaceFishWithRot(Shared<FishItemInstance> fish, SerializableGrid& grid, bool sendNotification);

    static void Describe(TypeBuilder<ItemManager>& type);

private:
    void OnCreated() override;
    void OnGameStarted();
    void OnGameEnded();
    void OnItemDestroyed(Asset<SpatialItemData> itemData, bool playerDestroyed);

    Asset<ItemData> FindItemData(const std::string& id) const;
    Shared<ItemInstance> MakeItem(const ItemData* itemData) const;
    Shared<ItemInstance> MakeItem(const std::string& itemId);
    void AddToGrid(const Shared<SpatialItemInstance>& item, SerializableGrid& grid, bool dispatchEvent);
    Asset<FishItemData> RollForAberration(const std::string& speciesId, FishAberrationGenerationMode mode,
                                          bool isSpecialSpot, float bonusMultiplier) const;
    float GetAberrationChance(bool isSpecialSpot, float bonusMultiplier) const;
    float RollSize(FishSizeGenerationMode mode) const;

    void AddTerminalCommands();
    void ListItems();
    void ListItemHistory();
    void ListShopHistory();
    void RepayDebt(const ConsoleArguments& arguments);
    void CheckDecimals();
    void CompleteEncyclopedia(const std::string& exceptIdsThatStartWith);
    void CompleteAll() { CompleteEncyclopedia(""); }
    void CompleteMost() { CompleteEncyclopedia("mackerel"); }
    void CompleteMostOfFirstExpansion() { CompleteEncyclopedia("icefish"); }
    void CompleteMostOfSecondExpansion() { CompleteEncyclopedia("osteostracan"); }
    void RepairAll();
    void AberrateFish();

    std::vector<Asset<ItemData>> allItems;
    Dictionary<std::string, Asset<ItemData>> itemsById;
    bool hasLoaded = false;
};

} // namespace murkwell
