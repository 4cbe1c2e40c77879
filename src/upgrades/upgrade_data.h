#pragma once

#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/localisation/localised_string.h"
#include "engine/render/texture.h"
#include "items/grid_configuration.h"
#include "upgrades/upgrade_cost.h"

namespace murkwell {

class QuestGridConfig;

struct UpgradeCost {
    Asset<ItemData> itemData;
    int num = 0;

    static void Describe(TypeBuilder<UpgradeCost>& type);
};

// An improvement of the boat that the player buys once.
class UpgradeData : public DataAsset, public IUpgradeCost {
public:
    std::string id;
    int tier = 0; // of the hull that it belongs to, or that it brings
    Asset<Sprite> sprite;
    Asset<QuestGridConfig> gridConfig; // takes the materials
    LocalisedString titleKey;
    LocalisedString descriptionKey;
    Decimal monetaryCost;
    std::vector<UpgradeCost> upgradeCost;
    std::vector<Shared<ItemCountCondition>> itemCost;
    std::vector<Asset<UpgradeData>> prerequisiteUpgrades;

    Decimal GetMonetaryCost() const override { return monetaryCost; }
    std::vector<Shared<ItemCountCondition>> GetItemCost() const override;
    GridKey GetGridKey() const override;
    virtual int GetNewCellCount() const = 0;

    static void Describe(TypeBuilder<UpgradeData>& type);
};

class HullUpgradeData final : public UpgradeData {
public:
    Asset<GridConfiguration> hullGridConfiguration;
    AssetReference<AudioClip> engineAudioClip;
    int newCellCount = 0;
    Asset<Sprite> hullSprite;

    int GetNewCellCount() const override { return newCellCount; }

    static void Describe(TypeBuilder<HullUpgradeData>& type);
};

class SlotUpgradeData final : public UpgradeData {
public:
    std::vector<CellGroupConfiguration> cellGroupConfigs; // what they change in the hold
    bool isOfUseLater = false; // larger hulls have these cells, but it brings more than cells

    int GetNewCellCount() const override;

    static void Describe(TypeBuilder<SlotUpgradeData>& type);
};

} // namespace murkwell
