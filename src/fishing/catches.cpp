/*
 * Turns what a harvest spot holds into items. Land makes the one item of a won game and reports
 * whether the stock should fall, without lowering it. The two CatchAll functions take everything:
 * they list the ids, make the fish, strew them over a grid and empty the spot. LandFish and
 * GrantTrophyNotch share two counts in the save record, which each landed fish moves and which
 * decide when a trophy is due.
 */
#include "fishing/catches.h"

#include <cmath>
#include <string>

#include "boat/player_stats.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "engine/math/random.h"
#include "fishing/harvest_poi.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "upgrades/research_helper.h"

namespace murkwell {
namespace {

constexpr int randomTries = 5; // to strew a fish, before it goes to the first free place

using Fishes = std::vector<Shared<FishItemInstance>>;

Landing LandFish(const HarvestableItemData& next, HarvestPOI& spot, bool isTrophy) {
    using enum FishAberrationGenerationMode;
    const bool isSpecial = spot.isCurrentlySpecial;
    // The last fish of a special spot is sure to be aberrant: a stock of 1.9 forces it, while at 2
    // it is still left to chance.
    const auto fish = Items().CreateFishItem(
        next.id, isSpecial && spot.Stock() < 2 ? FORCE : RANDOM_CHANCE, isSpecial,
        isTrophy ? FishSizeGenerationMode::FORCE_BIG_TROPHY : FishSizeGenerationMode::NO_BIG_TROPHY, 1);
    // With a modifier of 0.2, a draw of 0.15 spares the stock and one of 0.5 lowers it. Kinds that
    // sustain doesn't affect always lower it.
    const bool lowersStock =
        !next.affectedByFishingSustain || Random::Value() > Game().PlayerStats->ResearchedFishingSustainModifier;
    if (fish->IsAberrant()) spot.SetIsCurrentlySpecial(false);
    // This may sink below zero while no trophy is granted, so GrantTrophyNotch asks for zero or
    // less.
    Record().SetFishUntilNextTrophyNotch(Record().FishUntilNextTrophyNotch() - 1);
    Record().SetRodFishCaught(Record().RodFishCaught() + 1);
    return {fish, lowersStock};
}

// A bait ball gives each fish that it holds, any other spot as many of one kind as its stock counts.
std::vector<std::string> TakeAllFrom(HarvestPOI& spot) {
    std::vector<std::string> ids;
    const auto stock = spot.Harvestable();
    if (spot.IsBaitPOI()) {
        // The loop ends only because AddStock lowers the count. The item is read first, since
        // AddStock then drops it from the pile. A configured maximum below 1 yields nothing.
        while (Config().numFishInBaitBallMax >= 1 && stock->GetStockCount(false) > 0) {
            if (const auto item = stock->GetNextHarvestableItem()) ids.push_back(item->id);
            stock->AddStock(-1, true);
        }
    } else if (const auto item = stock->GetNextHarvestableItem()) {
        // Only whole fish count: a stock of 3.7 gives three times the same id.
        ids.assign(static_cast<std::size_t>(std::floor(spot.Stock())), item->id);
    }
    return ids;
}

bool FindPlaceFor(const SpatialItemData& item, SerializableGrid& grid, IntVector3& place) {
    const GridConfiguration& layout = *grid.GridConfiguration();
    for (int tries = 0; tries < randomTries; ++tries) {
        const int x = Random::Range(0, layout.columns);
        const int y = Random::Range(0, layout.rows);
        if (grid.TestPos(item, x, y, Random::Range(0, 4) * 90, place)) return true;
    }
    return grid.FindPositionForObject(&item, place);
}

void Strew(const Fishes& fishes, SerializableGrid& grid) {
    for (const auto& fish : fishes) {
        IntVector3 place;
        // A fish that finds no room is left out, and the spot is emptied all the same.
        if (FindPlaceFor(*fish->GetItemData<SpatialItemData>(), grid, place)) {
            grid.AddObjectToGridData(fish, place, false);
        }
    }
}

void Empty(HarvestPOI& spot) {
    spot.Harvestable()->AtrophyStock();
    // The spot hears of it after the stock is gone, so whatever it reads now is the new count.
    spot.OnStockUpdated();
}

} // namespace

std::vector<float> WeightsOf(const Catches& catches) {
    std::vector<float> weights;
    for (const auto& item : catches) weights.push_back(item->harvestItemWeight);
    return weights;
}

Asset<HarvestableItemData> DrawOneOf(const Catches& catches) {
    // The weights stand in the order of the catches, so the drawn index fits both. A negative
    // index means that nothing was drawn.
    const int drawn = Random::WeightedIndex(WeightsOf(catches));
    return drawn < 0 ? nullptr : catches[static_cast<std::size_t>(drawn)];
}

const SpatialItemData& OrResearchItem(const HarvestableItemData& caught, float chance) {
    const auto& research = Game().ResearchHelper;
    if (!caught.canBeReplacedWithResearchItem || !research || !research->researchItemData) return caught;
    // With a chance of 0.1 a draw of 0.05 swaps the item, and one of 0.1 or more keeps it.
    if (Random::Value() >= chance) return caught;
    return *research->researchItemData;
}

Landing Land(const HarvestableItemData& next, HarvestPOI& spot, bool isTrophy) {
    if (next.itemSubtype == ItemSubtype::FISH) return LandFish(next, spot, isTrophy);
    const SpatialItemData& kind = OrResearchItem(next, Config().researchItemMurkwellSpotSpawnChance);
    // OrResearchItem returns its argument itself when nothing is swapped, so equal addresses mean
    // the spot's own item came up. A research item leaves the stock alone.
    return {Items().CreateItem<SpatialItemInstance>(&kind), &kind == &next};
}

bool GrantTrophyNotch(const HarvestPOI& spot, bool hasRod) {
    if (spot.IsMurkwellPOI()) return false;
    // The draw for bait happens only with a rod at a bait ball. If it fails, the ordinary way
    // below may still grant a trophy.
    const bool isBaited = hasRod && spot.IsBaitPOI() && Random::Value() < Config().baitedTrophyNotchSpawnChance;
    const bool isDue = !isBaited && Record().RodFishCaught() >= 1 && Record().FishUntilNextTrophyNotch() <= 0;
    if (!isBaited && !(isDue && Random::Value() < Config().trophyNotchSpawnChance)) return false;
    // The countdown starts anew once a trophy is offered, whether or not it is then landed.
    Record().SetFishUntilNextTrophyNotch(Config().fishToCatchBetweenTrophyNotches);
    return true;
}

void CatchAllByAtrophy(HarvestPOI& spot, SerializableGrid& grid) {
    using enum FishAberrationGenerationMode;
    int guaranteed = Config().atrophyGuaranteedAberrationCount;
    const bool hasParasite = Random::Value() < Config().atrophyTotalParasiteChance;
    Fishes fishes;
    for (const auto& id : TakeAllFrom(spot)) {
        // With a count of 2 the first two ids are forced and the rest left to chance. An id that
        // yields no fish uses up its share too.
        const auto fish = Items().CreateFishItem(id, guaranteed-- > 0 ? FORCE : RANDOM_CHANCE, false,
                                                 FishSizeGenerationMode::NO_BIG_TROPHY, 1);
        if (!fish) continue;
        fish->freshness = Random::Range(Config().atrophyConditionMin, Config().atrophyConditionMax);
        fishes.push_back(fish);
    }
    // One draw covers the whole catch, so at most one fish is infected here.
    if (hasParasite && !fishes.empty()) Random::Pick(fishes)->Infect();
    Strew(fishes, grid);
    Empty(spot);
}

void CatchAllByCrabBait(HarvestPOI& spot, SerializableGrid& grid) {
    Fishes fishes;
    for (const auto& id : TakeAllFrom(spot)) {
        const auto fish = Items().CreateFishItem(id, FishAberrationGenerationMode::RANDOM_CHANCE, false,
                                                 FishSizeGenerationMode::ANY, 1);
        if (fish) fishes.push_back(fish);
    }
    Strew(fishes, grid);
    Empty(spot);
}

void MoveToHold(SerializableGrid& grid) {
    const auto items = grid.spatialItems; // the list changes as they go
    for (auto item = items.rbegin(); item != items.rend(); ++item) {
        IntVector3 place;
        const auto kind = (*item)->GetItemData<SpatialItemData>();
        // The place is found before the item leaves the grid, so one without room in the hold
        // stays where it is.
        if (!kind || !Hold().FindPositionForObject(kind.Get(), place)) continue;
        grid.RemoveObjectFromGridData(*item, true);
        Items().AddObjectToInventory(*item, place, true);
    }
}

} // namespace murkwell
