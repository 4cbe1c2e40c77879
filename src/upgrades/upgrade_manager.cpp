/*
 * Keeps the list of upgrade data and turns what the player gets into changes of his hold.
 * AddUpgrade takes the money and writes ownership into the save; the hold is changed in the
 * handler of the OnUpgradesChanged event, which either opens cells or moves everything into a new
 * hull. Look-ups by id or hull tier find nothing until LoadData has ended, while those for slots
 * read the owned upgrades in the save.
 */
#include "upgrades/upgrade_manager.h"

#include <algorithm>
#include <array>

#include "boat/player_stats.h"
#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "saves/save_data.h"

namespace murkwell {
namespace {

void ApplyTo(SerializableGrid& grid, const SlotUpgradeData& upgrade) {
    for (const auto& group : upgrade.cellGroupConfigs) grid.ApplyCellGroupConfig(group);
}

int SizeOf(const Shared<SpatialItemInstance>& item) {
    const auto data = item->GetItemData<SpatialItemData>();
    return data ? data->GetSize() : 0;
}

// The hull's own tier isn't outgrown, and below it a slot upgrade with isOfUseLater is spared.
// With hullTier 3, a hull of tier 2 is outgrown and one of tier 3 is not.
bool IsOutgrownBy(int hullTier, const UpgradeData& upgrade) {
    const auto* slots = dynamic_cast<const SlotUpgradeData*>(&upgrade);
    return upgrade.tier < hullTier && !(slots && slots->isOfUseLater);
}

// What is hardest to do without or to place finds its place in a new hull first.
int PlaceInLine(const Shared<SpatialItemInstance>& item) {
    // The result is an index into the five groups of ChangeHull, so it must stay within 0 to 4.
    // Equipment gives 0, 1 or 3; everything else, and an item without data, gives 2, but fish 4.
    const auto data = item->GetItemData();
    if (!data || data->itemType != ItemType::EQUIPMENT) {
        return data && data->itemSubtype == ItemSubtype::FISH ? 4 : 2;
    }
    if (data->itemSubtype == ItemSubtype::MURKWELL) return 0;
    return data->itemSubtype == ItemSubtype::POT ? 3 : 1;
}

} // namespace

void UpgradeManager::OnEnabled() {
    CustomDebug::EditorLog("[UpgradeManager] OnEnabled()");
    Listen(ApplicationEvents::Instance->OnGameLoaded, &UpgradeManager::OnGameLoaded);
    Listen(ApplicationEvents::Instance->OnGameUnloaded, &UpgradeManager::OnGameUnloaded);
}

void UpgradeManager::OnDisabled() { CustomDebug::EditorLog("[UpgradeManager] OnDisabled()"); }

void UpgradeManager::OnGameLoaded() {
    CustomDebug::EditorLog("[UpgradeManager] OnGameLoaded()");
    Events().OnUpgradesChanged.Add(this, &UpgradeManager::OnUpgradesChanged);
    Console::Add(this, {{"upgrade.list", &UpgradeManager::ListUpgrades, 0, 0, "Lists all upgrade ids."},
                        {"upgrade.add", &UpgradeManager::GrantUpgrade, 1, 1,
                         "Adds an upgrade by id e.g. upgrade.add tier-1-fishing-1"}});
}

void UpgradeManager::OnGameUnloaded() {
    CustomDebug::EditorLog("[UpgradeManager] OnGameUnloaded()");
    Console::RemoveAllOf(*this);
}

Task<void> UpgradeManager::LoadData() {
    CustomDebug::EditorLog("[UpgradeManager] LoadData()");
    const std::string label = upgradeDataAssetLabelReference;
    auto upgrades = co_await Assets::LoadLabelled<UpgradeData>(label);
    // The flag is set after the list is filled, so whoever sees it true finds the whole list. If
    // the load throws, both lines are skipped and the flag keeps its value.
    allUpgradeData = std::move(upgrades);
    hasLoadedUpgradeData = true;
}

Asset<UpgradeData> UpgradeManager::GetUpgradeDataById(const std::string& id) const {
    for (const auto& upgrade : allUpgradeData) {
        if (upgrade->id == id) return upgrade;
    }
    return {};
}

Asset<HullUpgradeData> UpgradeManager::GetHullUpgradeDataByTier(int tier) const {
    for (const auto& upgrade : allUpgradeData) {
        // The cast comes up empty for other kinds, so a slot upgrade of the same tier isn't taken
        // for the hull.
        const auto hull = upgrade.As<HullUpgradeData>();
        if (hull && hull->tier == tier) return hull;
    }
    return {};
}

std::vector<Asset<SlotUpgradeData>> UpgradeManager::GetSlotUpgradesForTier(int tier) const {
    std::vector<Asset<SlotUpgradeData>> upgrades;
    for (const auto& owned : Record().GetOwnedUpgrades()) {
        const auto upgrade = owned.As<SlotUpgradeData>();
        if (upgrade && upgrade->tier == tier) upgrades.push_back(upgrade);
    }
    return upgrades;
}

std::vector<Asset<SlotUpgradeData>> UpgradeManager::GetSlotUpgradesForCurrentTier() const {
    return GetSlotUpgradesForTier(Record().HullTier());
}

void UpgradeManager::ApplyOwnedSlotUpgrades() {
    CustomDebug::EditorLog("[UpgradeManager] ApplyOwnedSlotUpgrades()");
    for (const auto& upgrade : GetSlotUpgradesForCurrentTier()) ApplyTo(Hold(), *upgrade);
}

bool UpgradeManager::IsOutgrown(const UpgradeData& upgradeData) const {
    return IsOutgrownBy(Record().HullTier(), upgradeData);
}

void UpgradeManager::AddUpgrade(Asset<UpgradeData> upgradeData, bool free) {
    if (!upgradeData) return CustomDebug::EditorLogError("[UpgradeManager] AddUpgrade() null upgradeData");
    if (Record().GetIsUpgradeOwned(*upgradeData)) return;
    // ChangeHull refuses a hull without a layout, so the same check stands here before the money
    // is taken. Otherwise the player would pay for a hull he can't get.
    if (const auto hull = upgradeData.As<HullUpgradeData>(); hull && !GetHullLayout(hull->tier)) return;
    CustomDebug::EditorLog("[UpgradeManager] AddUpgrade() added " + upgradeData->id);
    if (!free) Game().AddFunds(-upgradeData->monetaryCost);
    Record().SetUpgradeOwned(upgradeData, true);
    Record().SetUpgradeBought(true);
}

void UpgradeManager::OnUpgradesChanged(Asset<UpgradeData> upgradeData) {
    CustomDebug::EditorLog("[UpgradeManager] OnUpgradesChanged()");
    if (const auto slots = upgradeData.As<SlotUpgradeData>()) {
        ApplyTo(Hold(), *slots);
        Hold().TriggerRefreshEvent();
    }
    if (const auto hull = upgradeData.As<HullUpgradeData>()) ChangeHull(hull->tier);
}

Asset<GridConfiguration> UpgradeManager::GetHullLayout(int tier) {
    const auto layout = Config().GetGridConfigForHullTier(tier);
    if (!layout) {
        CustomDebug::EditorLogError("[SaveData] SetInventoryTier(" + std::to_string(tier) +
                                    ") could not find matching grid config for key.");
    }
    return layout;
}

void UpgradeManager::ChangeHull(int tier) {
    const auto layout = GetHullLayout(tier);
    if (!layout) return;
    // Everything is gathered before Init lays out the hold anew, and then goes back group by
    // group, 0 first and 4 last, so fish take what room is left.
    std::array<std::vector<Shared<SpatialItemInstance>>, 5> line;
    for (const auto& item : Hold().spatialItems) line[PlaceInLine(item)].push_back(item);
    for (const auto& item : TakeBackMaterials(tier)) line[PlaceInLine(item)].push_back(item);
    Hold().Init(layout, true);
    for (auto& group : line) {
        // Large items go first, while there is still connected room for them: sizes 2, 6, 2 become
        // 6, 2, 2, and equal sizes keep their order.
        std::stable_sort(group.begin(), group.end(),
                         [](const auto& a, const auto& b) { return SizeOf(a) > SizeOf(b); });
        Grids().AddBulkItemInstancesToGrid(group, true, Hold(), &Record().Storage());
    }
    // Until here the save has the old tier, which is why TakeBackMaterials gets the new one as an
    // argument.
    Record().SetHullTier(tier);
    Game().PlayerStats->CalculateDamageThreshold();
    Events().TriggerOnPlayerDamageChanged();
}

std::vector<Shared<SpatialItemInstance>> UpgradeManager::TakeBackMaterials(int newTier) const {
    SaveData& save = Record();
    std::vector<Shared<SpatialItemInstance>> materials;
    for (const auto& upgrade : allUpgradeData) {
        // With newTier 3, an upgrade of tier 2 that has a grid and isn't owned gives its materials
        // back; one of tier 3 keeps them.
        if (!IsOutgrownBy(newTier, *upgrade) || save.GetIsUpgradeOwned(*upgrade) || !upgrade->gridConfig) continue;
        const auto grid = save.GetGridByKey(upgrade->GetGridKey());
        if (!grid) continue;
        // The items are copied out before the grid is cleared; left in it, they would lie in two
        // grids once ChangeHull puts them in the hold.
        materials.insert(materials.end(), grid->spatialItems.begin(), grid->spatialItems.end());
        grid->Clear(true);
    }
    return materials;
}

void UpgradeManager::ListUpgrades() {
    std::string ids;
    for (const auto& upgrade : allUpgradeData) ids += upgrade->id + ", ";
    CustomDebug::EditorLog(ids);
}

void UpgradeManager::GrantUpgrade(const ConsoleArguments& arguments) {
    // An unknown id gives an empty asset, which AddUpgrade logs and drops. Being free skips the
    // charge, but not the checks for ownership and layout.
    AddUpgrade(GetUpgradeDataById(arguments.front().Text()), true);
}

void UpgradeManager::Describe(TypeBuilder<UpgradeManager>& type) {
    type.Base<Component>();
    type.Fields<&UpgradeManager::upgradeDataAssetLabelReference>();
    type.Property<&UpgradeManager::HasLoadedUpgradeData>("HasLoadedUpgradeData");
}

} // namespace murkwell
