/*
 * Turns a bait from the hold into a ball of fish beside the boat. Each bait id has a rule for
 * which fish it attracts; FishThatCouldCome applies it to all known fish, GetFishForBait cuts the
 * list to size, and Gather fills the stock from it. The info panel rates a bait through
 * FishThatCouldCome, so changing a rule changes the rating too. The bait is spent only after a
 * ball has been placed.
 */
#include "abilities/bait_ability.h"

#include <algorithm>

#include "abilities/ability_data.h"
#include "boat/boat_model_proxy.h"
#include "boat/player.h"
#include "boat/player_stats.h"
#include "boat/player_zone_detector.h"
#include "core/custom_debug.h"
#include "core/enum_helper.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/math/random.h"
#include "engine/math/rotations.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "fishing/bait_poi_data_model.h"
#include "fishing/harvest_poi.h"
#include "fishing/harvester.h"
#include "items/item_manager.h"
#include "places/culling_brain.h"
#include "platform/achievement_id.h"
#include "platform/achievement_manager.h"
#include "saves/save_data.h"
#include "sound/vibration_manager.h"
#include "start/game_scene_initializer.h"
#include "story/quest_data.h"
#include "story/quest_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

bool LivesHere(const FishItemData& fish) {
    return EnumHelper::Contains(fish.zonesFoundIn, Game().Player->PlayerZoneDetector->GetCurrentZone());
}

// The fish has to belong to the player's current zone, and the world must have reached its
// vexPhase; a fish with phase 2 also comes in phase 3.
bool CanComeNow(const FishItemData& fish) { return LivesHere(fish) && Record().VEXWorldPhase() >= fish.vexPhase; }

bool HasGearFor(const FishItemData& fish) {
    return Game().PlayerStats->GetHasEquipmentForHarvestType(fish.harvestableType, fish.requiresAdvancedEquipment);
}

bool ComesToBait(const FishItemData& fish) {
    return !fish.isAberration && fish.canAppearInBaitBalls && fish.canBeCaughtByRod && CanComeNow(fish) &&
           HasGearFor(fish);
}

bool ComesToExoticBait(const FishItemData& fish) {
    // Neither the player's gear nor canAppearInBaitBalls counts here, unlike with plain bait.
    return fish.locationHiddenUntilCaught && fish.canBeCaughtByRod && !fish.isAberration && CanComeNow(fish);
}

// Only aberrations of what the player knows.
bool ComesToAberrantBait(const FishItemData& fish) {
    const auto& parent = fish.nonAberrationParent;
    // Whether it may appear in bait balls is asked of the parent, not of the aberration. The
    // parent is tested for null before it is used, and must have been caught at least once. Two
    // phases have to be reached: vexPhase in CanComeNow and minWorldPhaseRequired here.
    return Record().CanCatchAberrations() && fish.isAberration && !fish.locationHiddenUntilCaught && parent &&
           parent->canAppearInBaitBalls && fish.canBeCaughtByRod && CanComeNow(fish) && HasGearFor(fish) &&
           Record().GetCaughtCountById(parent->id) > 0 && Record().WorldPhase() >= fish.minWorldPhaseRequired;
}

bool ComesToCrabBait(const FishItemData& fish) {
    // No check of the player's gear, since these are caught by pot.
    return fish.canBeCaughtByPot && !fish.isAberration && fish.canAppearInBaitBalls && CanComeNow(fish);
}

// One row for each kind of bait. The id must equal that of the item. Without shuffling, cutting
// the list keeps the species that the item manager lists first.
struct Bait {
    const char* id;
    bool (*attracts)(const FishItemData&);
    bool isShuffled;
};
constexpr Bait baits[] = {{"bait", ComesToBait, true},
                          {"bait-exotic", ComesToExoticBait, false},
                          {"bait-ab", ComesToAberrantBait, true},
                          {"bait-crab", ComesToCrabBait, true}};

// Gives null for no bait and for an id that is not in the table, so callers have one case to
// handle.
const Bait* KindOf(const Asset<SpatialItemData>& bait) {
    const Bait* kind = bait ? std::ranges::find(baits, bait->id, &Bait::id) : std::end(baits);
    return kind == std::end(baits) ? nullptr : kind;
}

} // namespace

void BaitAbility::OnItemInventoryChanged(Asset<SpatialItemData> spatialItemData) {
    CustomDebug::EditorLog("[BaitAbility] OnItemInventoryChanged(" + (spatialItemData ? spatialItemData->name : "") +
                           ")");
    if (!AbilityData->allowItemCycling) return;
    // A change without an item may concern anything, so it refreshes too; an item that is no bait
    // cannot alter the list.
    if (!spatialItemData || std::ranges::count(baitItems, spatialItemData) > 0) RefreshItemCyclingCollection();
}

void BaitAbility::RefreshItemCyclingCollection() {
    CustomDebug::EditorLog("[BaitAbility] RefreshItemCyclingCollection()");
    UniqueItemDatasUsedByAbility = KindsOf(Hold().spatialItems);
    std::erase_if(UniqueItemDatasUsedByAbility,
                  [this](const auto& kind) { return std::ranges::count(baitItems, kind) == 0; });
    // Sorted after the filter, so the cycling order goes by id and not by where the baits lie in
    // the hold.
    SortById(UniqueItemDatasUsedByAbility);
    CycleItem(0);
}

// Looks the bait up in the hold afresh, as the selection is only a kind of item and not a
// particular piece.
Shared<SpatialItemInstance> BaitAbility::SelectedBait() const {
    if (!CurrentlySelectedItem) return {};
    return Record().GetItemInstanceById<SpatialItemInstance>({CurrentlySelectedItem->id}, true, Hold());
}

bool BaitAbility::Activate() {
    CustomDebug::EditorLog("[BaitAbility] Activate()");
    if (const auto bait = SelectedBait()) {
        isActive = true;
        DeployBait(bait);
        Shake(AbilityData->primaryVibration);
    } else {
        CustomDebug::LogWarning(
            "[BaitAbility] Activate() found no bait to deploy. Shouldn't have been able to "
            "activate this ability.");
    }
    Ability::Activate();
    Deactivate();
    // True in every case, also when no bait was found or no fish came.
    return true;
}

// Leaves nothing to chance: the same place, progress and gear give the same list. An unknown bait
// gives an empty one.
BaitAbility::Fish BaitAbility::FishThatCouldCome(const Asset<SpatialItemData>& bait) const {
    const Bait* kind = KindOf(bait);
    if (!kind) return {};
    Fish found;
    for (const auto& item : Items().GetSpatialItemDataBySubtype(ItemSubtype::FISH)) {
        const auto fish = item.As<FishItemData>();
        if (fish && kind->attracts(*fish)) found.push_back(fish);
    }
    return found;
}

BaitAbility::Fish BaitAbility::GetFishForBait(const Asset<SpatialItemData>& bait) const {
    Fish found = FishThatCouldCome(bait);
    // Shuffled before the cut, so that each species has a chance of staying. A list that is not
    // empty proves that KindOf found a row, so the pointer can be used.
    if (!found.empty() && KindOf(bait)->isShuffled) Random::Shuffle(found);
    // A negative limit would become a huge number in the cast to size_t. With a limit of 3, 7
    // species are cut to 3; with -1 none is left.
    const int most = std::max(Config().numFishSpeciesInBaitBall, 0);
    if (found.size() > static_cast<std::size_t>(most)) found.resize(static_cast<std::size_t>(most));
    return found;
}

void BaitAbility::DeployBait(const Shared<SpatialItemInstance>& bait) {
    CustomDebug::EditorLog("[BaitAbility] DeployBait()");
    Fish fish = GetFishForBait(bait->GetItemData<SpatialItemData>());
    // Returns before the bait is removed, so a failed attempt costs nothing. It also ensures that
    // Gather gets at least one species.
    if (fish.empty()) return Screens().ShowNotification(NotificationType::ERROR, "notification.bait-failed");
    int count = Random::Range(Config().numFishInBaitBallMin, Config().numFishInBaitBallMax);
    // With one fish, Gather takes the first of the list, and exotic bait is not shuffled.
    if (bait->id == "bait-exotic") count = 1;
    // The id is compared first, so other baits never draw for the deep form. It replaces the whole
    // list and comes alone.
    if (bait->id == "bait-ab" && DoesDeepFormCome()) {
        fish = {deepFormItemData};
        count = 1;
    }
    PlaceBall(Gather(fish, count), bait->id == "bait-crab");
    // Gather deals the species out in turn, so both numbers above 2 mean at least three different
    // species in the ball. Three species with a count of 2 would give only two.
    if (fish.size() > 2 && count > 2) {
        Game().AchievementManager->SetAchievementState(MurkwellAchievementId::ABILITY_BAIT, true);
    }
    Hold().RemoveObjectFromGridData(bait, true);
    // Sent after the removal, so listeners that look into the hold no longer find the bait there.
    Events().TriggerItemInventoryChanged(CurrentlySelectedItem);
}

// Needs the item with its quest, the finished quest and the right zone before it draws a number.
// With a baitChanceOverride of 0.25 a draw of 0.2 succeeds and 0.3 does not.
bool BaitAbility::DoesDeepFormCome() const {
    if (!deepFormItemData || !deepFormItemData->questCompleteRequired) return false;
    return Quests().IsQuestCompleted(deepFormItemData->questCompleteRequired->name) && LivesHere(*deepFormItemData) &&
           Random::Value() <= deepFormItemData->baitChanceOverride;
}

Shared<BaitPOIDataModel> BaitAbility::Gather(const Fish& fish, int count) const {
    const auto stock = MakeShared<BaitPOIDataModel>();
    stock->doesRestock = false;
    stock->usesTimeSpecificStock = false;
    // Deals the species out in turn: A, B and C with a count of 5 give A, B, C, A, B. The list
    // must not be empty, as its size is the divisor.
    for (int i = 0; i < count; ++i) stock->itemStock.push_back(fish[static_cast<std::size_t>(i) % fish.size()]);
    // The ball starts full, at 5 of 5 in that example, and with doesRestock off it is not meant to
    // fill up again.
    stock->startStock = stock->maxStock = static_cast<float>(stock->itemStock.size());
    return stock;
}

void BaitAbility::PlaceBall(const Shared<BaitPOIDataModel>& stock, bool isForPotFish) {
    const Player& player = *Game().Player;
    const Transform& place = *player.BoatModelProxy->DeployPosition;
    const Vector3 position = place.Position();
    // Placed at height 0 and turned only about the vertical axis, so the ball does not take on the
    // boat's pitch, roll or height.
    const auto ball =
        Instantiate(baitBallTemplate, {position.x, 0, position.z}, FromEuler({0, place.EulerAngles().y, 0}),
                    GameSceneInitializer::Instance->harvestPoiContainer);
    const auto spot = ball->Get<HarvestPOI>();
    if (spot) {
        spot->harvestable = stock;
        spot->harvestPOIData = stock;
    }
    CullingBrain::AddMade(*ball);
    // A ball for rod fishing is just left in the water. For crab bait the harvester is opened on
    // it at once, with the spot and the mode set before it is enabled.
    if (!isForPotFish) return;
    Harvester& harvester = *player.Harvester;
    harvester.CurrentHarvestPOI = spot;
    harvester.IsCrabBaitMode = true;
    harvester.SetEnabled(true);
}

void BaitAbility::Describe(TypeBuilder<BaitAbility>& type) {
    type.Base<Ability>();
    type.Fields<&BaitAbility::baitBallTemplate, &BaitAbility::baitItems, &BaitAbility::deepFormItemData>();
}

} // namespace murkwell
