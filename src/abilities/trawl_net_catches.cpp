// What comes into the net, and how it sounds.
#include "abilities/trawl_net_ability.h"
#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/math/random.h"
#include "fishing/harvest_zone_detector.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "sea/wave_controller.h"
#include "sound/vibration_manager.h"

namespace murkwell {

// The item must allow nets, and its type must be among those that this net takes. Without a net
// nothing passes.
bool TrawlNetAbility::CheckCanBeCaughtByThisNet(const HarvestableItemData& item) const {
    return item.canBeCaughtByNet && trawlNetItemData &&
           std::ranges::count(trawlNetItemData->harvestableTypes, item.harvestableType) > 0;
}

void TrawlNetAbility::AddTrawlItem() {
    CustomDebug::EditorLog("[TrawlNetAbility] AddTrawlItem()");
    // The net may still be out and rolling during the finale, but each roll ends here, as does the
    // console command.
    if (isInFinale) {
        return CustomDebug::EditorLog("[TrawlNetAbility] AddTrawlItem() can't add items during the finale.");
    }
    const auto item = ChooseCatch();
    if (!item) return;
    IntVector3 place;
    // Fills in the place when there is one. If the item does not fit, it is lost: no smaller one
    // is tried, and neither sound nor count follows.
    if (!Record().TrawlNet().FindPositionForObject(item.Get(), place)) {
        return CustomDebug::LogWarning("[TrawlNetAbility] AddTrawlItem() failed to find space for item");
    }
    Keep(*item, place);
    PlaySound(GetCatchSFX(), catchSFXVolume);
    SaveData& save = Record();
    // RefreshTimeUntilNextCatchRoll reads this count to tell the first catch from later ones.
    // Material counts as well as fish.
    save.SetNetFishCaught(save.NetFishCaught() + 1);
}

Asset<HarvestableItemData> TrawlNetAbility::ChooseCatch() {
    const auto fits = [this](const HarvestableItemData& item) { return CheckCanBeCaughtByThisNet(item); };
    // The zones are asked with this net's own test, the depth under the boat and the time of day,
    // so the weights below only choose among what the net may take here and now.
    const auto& ids = Game().Player->HarvestZoneDetector->GetHarvestableItemIds(
        fits, Game().WaveController->SampleWaterDepthAtPlayerPosition(), Clock().IsDaytime);
    std::vector<float> weights;
    for (const auto& id : ids) {
        const auto item = Items().GetItemDataById<HarvestableItemData>(id);
        // An id without data still gets a weight, of 0, so that positions in weights and ids stay
        // the same. Weights of 3, 0 and 1 choose the first id three times in four.
        weights.push_back(item ? item->harvestItemWeight : 0);
    }
    const int chosen = Random::WeightedIndex(weights);
    // A negative index means that nothing could be chosen. It must not reach the cast below, which
    // would turn it into a huge position.
    if (chosen < 0) {
        CustomDebug::EditorLog("[TrawlNetAbility] AddTrawlItem() no nettable items in current zone(s)");
        return {};
    }
    const auto item = Items().GetItemDataById<HarvestableItemData>(ids[static_cast<std::size_t>(chosen)]);
    if (!item) CustomDebug::LogWarning("[TrawlNetAbility] AddTrawlItem() chosen item data could not be found");
    return item;
}

// Fish that nobody else can catch may be trophies, and are strange more often.
Shared<SpatialItemInstance> TrawlNetAbility::MakeCatch(const HarvestableItemData& item) const {
    ItemManager& items = Items();
    if (trawlMode == TrawlMode::TRAWL_MATERIAL) return items.CreateItem<SpatialItemInstance>(&item);
    // Being fit for either pot or rod is enough to rule out big trophies and to keep the factor at
    // 1.
    const bool isForNetsOnly = !item.canBeCaughtByPot && !item.canBeCaughtByRod;
    return items.CreateFishItem(item.id, FishAberrationGenerationMode::RANDOM_CHANCE, false,
                                isForNetsOnly ? FishSizeGenerationMode::ANY : FishSizeGenerationMode::NO_BIG_TROPHY,
                                isForNetsOnly ? 2.0f : 1.0f);
}

void TrawlNetAbility::Keep(const HarvestableItemData& item, const IntVector3& place) {
    if (trawlMode != TrawlMode::TRAWL && trawlMode != TrawlMode::TRAWL_MATERIAL) return;
    const auto caught = MakeCatch(item);
    if (!caught) return;
    // Put into the grid before the events go out, so that their listeners find the catch in its
    // place.
    Record().TrawlNet().AddObjectToGridData(caught, place, true);
    Items().SetItemSeen(caught);
    const bool isFish = trawlMode == TrawlMode::TRAWL;
    // This event is for fish alone; the next one tells of material too.
    if (isFish) Events().TriggerFishCaught();
    Events().TriggerTrawlNetCatch(caught);
    Shake(isFish ? fishAddedVibrationData : materialAddedVibrationData);
}

AssetReference<AudioClip> TrawlNetAbility::GetDeploySFX() const {
    // The mode decides, so it must be that of the net in question: PutOut refreshes it before
    // asking for this sound.
    if (trawlMode == TrawlMode::TRAWL_MATERIAL) return materialNetDeploySFX;
    return trawlMode == TrawlMode::TRAWL_OOZE ? oozeDeploySFX : deploySFX;
}

AssetReference<AudioClip> TrawlNetAbility::GetCatchSFX() const {
    if (trawlMode == TrawlMode::TRAWL_MATERIAL) return materialNetCatchSFX;
    // A siphon brings in no items, so it has no sound for a catch and gets an empty reference.
    return trawlMode == TrawlMode::TRAWL_OOZE ? AssetReference<AudioClip>() : catchSFX;
}

AssetReference<AudioClip> TrawlNetAbility::GetEndSFX() const {
    // Deactivate asks for this sound when the net has durability left, and for that of GetBreakSFX
    // when it has none.
    if (trawlMode == TrawlMode::TRAWL_MATERIAL) return materialNetRetractSFX;
    return trawlMode == TrawlMode::TRAWL_OOZE ? oozeRetractSFX : retractSFX;
}

AssetReference<AudioClip> TrawlNetAbility::GetBreakSFX() const {
    if (trawlMode == TrawlMode::TRAWL_MATERIAL) return materialNetBreakSFX;
    return trawlMode == TrawlMode::TRAWL_OOZE ? oozeBreakSFX : breakSFX;
}

} // namespace murkwell
