/*
 * Answers queries about one spot from two catch lists, items and nightItems. The hour chooses
 * between them only while usesTimeSpecificStock is set; without it, items serves by day and by
 * night. HasNothingNow tells when the list of the hour is empty, and both GetStockCount and
 * IsHarvestable ask it first. Type, subtype, equipment and particles come from
 * GetFirstHarvestableItem, which ignores the hour. The special roll builds on the two chance
 * getters, which are 0 where the leading fish has no aberrations.
 */
#include "fishing/harvest_poi_data_model.h"

#include <algorithm>

#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "engine/math/random.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"

namespace murkwell {
namespace {

// Without a game or a clock it counts as day, so the model can be queried before either exists.
bool IsDay() {
    const auto& game = GameManager::Instance;
    return !game || !game->Time || game->Time->IsDaytime;
}

// The first entry speaks for the list: a fish with aberrations further down does not count, and a
// first entry that is no fish gives false.
bool FirstHasAberrations(const Catches& catches) {
    if (catches.empty()) return false;
    const auto fish = catches.front().As<FishItemData>();
    return fish && !fish->aberrations.empty();
}

} // namespace

std::vector<float> HarvestPOIDataModel::GetItemWeights() const { return WeightsOf(items); }
std::vector<float> HarvestPOIDataModel::GetNightItemWeights() const { return WeightsOf(nightItems); }

std::vector<Asset<ItemData>> HarvestPOIDataModel::GetItems() const { return {items.begin(), items.end()}; }
std::vector<Asset<ItemData>> HarvestPOIDataModel::GetNightItems() const {
    return {nightItems.begin(), nightItems.end()};
}

// Items wins at night too; nightItems is a fallback for a spot that has no other catches. That
// keeps the type and particles of a spot the same around the clock.
Asset<HarvestableItemData> HarvestPOIDataModel::GetFirstHarvestableItem() const {
    if (!items.empty()) return items.front();
    return nightItems.empty() ? nullptr : nightItems.front();
}

// May be null although the spot has catches: by night with time-specific stock and no nightItems,
// or without time-specific stock when just nightItems is filled.
Asset<HarvestableItemData> HarvestPOIDataModel::GetActiveFirstHarvestableItem() const {
    if (!items.empty() && (!usesTimeSpecificStock || IsDay())) return items.front();
    if (!nightItems.empty() && usesTimeSpecificStock && !IsDay()) return nightItems.front();
    return nullptr;
}

// Compares addresses, so another object with the same id does not match. Both lists are searched
// whatever the hour.
bool HarvestPOIDataModel::ContainsItem(const ItemData& itemData) const {
    const auto isIt = [&](const auto& item) { return item.Get() == &itemData; };
    return std::ranges::any_of(items, isIt) || std::ranges::any_of(nightItems, isIt);
}

Asset<HarvestableItemData> HarvestPOIDataModel::GetRandomHarvestableItem() {
    return DrawOneOf(usesTimeSpecificStock && !IsDay() ? nightItems : items);
}

Asset<ObjectTemplate> HarvestPOIDataModel::GetParticleTemplate() const {
    const auto first = GetFirstHarvestableItem();
    return first ? first->harvestParticlePrefab : nullptr;
}

ItemSubtype HarvestPOIDataModel::GetHarvestableItemSubType() const {
    const auto first = GetFirstHarvestableItem();
    return first ? first->itemSubtype : ItemSubtype::NONE;
}

HarvestableType HarvestPOIDataModel::GetHarvestType() const {
    const auto first = GetFirstHarvestableItem();
    return first ? first->harvestableType : HarvestableType::NONE;
}

bool HarvestPOIDataModel::GetIsAdvancedHarvestType() const {
    const auto first = GetFirstHarvestableItem();
    return first && first->requiresAdvancedEquipment;
}

// Tells of the wrong hour, not of missing content: without time-specific stock it is false even if
// items is empty. With the flag set, items filled and nightItems empty, it is false by day and
// true by night.
bool HarvestPOIDataModel::HasNothingNow() const {
    return usesTimeSpecificStock && (IsDay() ? items : nightItems).empty();
}

float HarvestPOIDataModel::GetStockCount(bool ignoreTimeOfDay) const {
    if (!ignoreTimeOfDay && HasNothingNow()) return 0;
    return POIDataModel::GetStockCount(ignoreTimeOfDay);
}

HarvestQueryEnum HarvestPOIDataModel::IsHarvestable() const {
    // Has to come first: GetStockCount is 0 at the wrong hour as well, and the answer would then
    // be INVALID_NO_STOCK.
    if (HasNothingNow()) return HarvestQueryEnum::INVALID_INCORRECT_TIME;
    // Stock can be a fraction, and less than one whole catch is none: 0.5 gives INVALID_NO_STOCK,
    // 1 gives VALID.
    return GetStockCount(false) < 1 ? HarvestQueryEnum::INVALID_NO_STOCK : HarvestQueryEnum::VALID;
}

bool HarvestPOIDataModel::MainItemsHaveAberrations() const { return FirstHasAberrations(items); }
bool HarvestPOIDataModel::NighttimeItemsHaveAberrations() const { return FirstHasAberrations(nightItems); }

float HarvestPOIDataModel::GetDaytimeSpecialChance() const {
    if (!MainItemsHaveAberrations()) return 0;
    if (overrideDefaultDaySpecialChance) return overriddenDaytimeSpecialChance;
    return Config().specialSpotChanceDay;
}

float HarvestPOIDataModel::GetNighttimeSpecialChance() const {
    // Without time-specific stock the spot gives items at night too, so their aberrations decide.
    if (!(usesTimeSpecificStock ? NighttimeItemsHaveAberrations() : MainItemsHaveAberrations())) return 0;
    if (overrideDefaultNightSpecialChance) return overriddenNighttimeSpecialChance;
    return Config().specialSpotChanceNight;
}

// Looks at both times of day, so it may be true while a roll at this hour cannot succeed.
bool HarvestPOIDataModel::CanBeSpecial() const {
    return GetDaytimeSpecialChance() > 0 || GetNighttimeSpecialChance() > 0;
}

bool HarvestPOIDataModel::RollForSpecial() {
    if (GetHarvestType() == HarvestableType::MURKWELL) return false;
    if (!Record().CanCatchAberrations()) return false;
    const float chance = IsDay() ? GetDaytimeSpecialChance() : GetNighttimeSpecialChance();
    // A chance of 0.1 succeeds on a draw of 0.05 and fails on 0.1. With a chance of 0 no random
    // number is drawn.
    return chance > 0 && Random::Value() < chance;
}

void HarvestPOIDataModel::Describe(TypeBuilder<HarvestPOIDataModel>& type) {
    using Model = HarvestPOIDataModel;
    type.Base<POIDataModel>();
    type.Fields<&Model::items, &Model::nightItems, &Model::startStock, &Model::maxStock, &Model::doesRestock,
                &Model::usesTimeSpecificStock, &Model::overrideDefaultDaySpecialChance,
                &Model::overriddenDaytimeSpecialChance, &Model::overrideDefaultNightSpecialChance,
                &Model::overriddenNighttimeSpecialChance>();
}

} // namespace murkwell
