/*
 * Listens to game events about items and adds the further effects that a few of them have. The
 * subscriptions made on the first frame lead to handlers that compare an item with the configured
 * assets, or look at its subtype, and then unlock an ability, advance research, repair something
 * or place a teleport anchor. ReasonAgainstUse has to be asked before an item is used, as
 * CreateTeleportAnchor places one without asking it. Both meet in the save: one writes there that
 * an anchor exists, the other reads it.
 */
#include "items/item_logic_handler.h"

#include <algorithm>

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "boat/player.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/player_sanity.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "fishing/occasional_grid_panel.h"
#include "items/item_manager.h"
#include "points/dock_poi.h"
#include "points/teleport_anchor_poi.h"
#include "saves/save_data.h"
#include "sound/vibration_manager.h"
#include "start/auto_splitter_data.h"
#include "texts/language_manager.h"
#include "ui/ui_controller.h"
#include "upgrades/upgrade_data.h"

namespace murkwell {
namespace {

void Unlock(const Asset<AbilityData>& ability) { Abilities().UnlockAbility(ability->abilityKey); }

} // namespace

void ItemLogicHandler::OnCreated() { Game().ItemLogicHandler = this; }

void ItemLogicHandler::OnFirstFrame() {
    GameEvents& events = Events();
    events.OnItemSeen.Add(this, &ItemLogicHandler::OnItemSeen);
    events.OnItemAdded.Add(this, &ItemLogicHandler::OnItemAdded);
    events.OnUpgradesChanged.Add(this, &ItemLogicHandler::OnUpgradesChanged);
    events.OnSpecialItemHandlerRequested.Add(this, &ItemLogicHandler::OnSpecialItemHandlerRequested);
}

// ItemManager::SetItemSeen announces an item once only, as its seen flag then stays set. So a
// relic raises the counter by one, however often it is moved afterwards.
void ItemLogicHandler::OnItemSeen(Shared<SpatialItemInstance> item) {
    const auto itemData = item ? item->GetItemData<SpatialItemData>() : nullptr;
    if (!itemData) return;
    // Bait is known by its place in the configured list, not by a subtype, so a new kind of bait
    // brings the ability only once it is entered there.
    if (std::ranges::count(baitItems, itemData) > 0) Unlock(baitAbilityData);
    if (itemData->itemSubtype == ItemSubtype::RELIC) ++AutoSplitterData::relicsAcquired;
}

void ItemLogicHandler::OnItemAdded(Shared<SpatialItemInstance> item, bool belongsToPlayer) {
    const auto itemData = item->GetItemData();
    if (!belongsToPlayer || !itemData) return;
    if (itemData->itemSubtype == ItemSubtype::NET) Unlock(trawlAbilityData);
    if (itemData->itemSubtype == ItemSubtype::POT) Unlock(potAbilityData);
}

void ItemLogicHandler::OnUpgradesChanged(Asset<UpgradeData> upgrade) {
    // The test for an empty upgrade comes first: if netUnlockUpgradeData were not set either, the
    // two would compare equal and the research would be completed.
    if (!upgrade || upgrade != netUnlockUpgradeData) return;
    // Hands over the full requirement in one step, 3 for a net that needs 3 points, whatever
    // progress there is already.
    Record().AdjustResearchProgress(*netItemData, netItemData->researchPointsRequired);
}

void ItemLogicHandler::OnSpecialItemHandlerRequested(Asset<SpatialItemData> itemData) {
    if (itemData == teleportAnchorItemData) return CreateTeleportAnchor(Game().Player->Position(), true);
    if (itemData == repairBoatItemData) {
        Items().UseRepairKit();
        return Shake(repairBoatVibrationData);
    }
    if (itemData == repairDurabilityItemData) return RepairDurability();
    if (itemData == repairSanityItemData) RepairSanity();
}

void ItemLogicHandler::RepairDurability() {
    const GameManager& game = Game();
    game.ItemManager->RepairAllItemDurability();
    // The panel may be absent. The message and the shaking follow either way.
    if (game.UI->occasionalGridPanel) game.UI->occasionalGridPanel->TryRepairCurrentCrabPot();
    game.UI->ShowNotification(NotificationType::ANY_REPAIR_KIT_USED, "notification.durability-repaired");
    Shake(repairDurabilityVibrationData);
}

void ItemLogicHandler::RepairSanity() {
    Game().Player->Sanity->ChangeSanity(1);
    Screens().ShowNotification(NotificationType::ANY_REPAIR_KIT_USED, "notification.panic-repaired");
    Shake(repairSanityVibrationData);
}

// Only the teleport anchor can be refused. The saved flag is asked before the berths, so with an
// anchor already out, the answer near a mooring is still that it is in use.
const char* ItemLogicHandler::ReasonAgainstUse(const SpatialItemData& itemData) const {
    if (&itemData != teleportAnchorItemData.Get()) return nullptr;
    if (Record().GetHasTeleportAnchor()) return "notification.teleport-anchor-in-use";
    // Else whoever comes to moor is carried away.
    return DockPOI::IsBerthNear(Game().Player->Position()) ? "notification.too-near-moorings" : nullptr;
}

void ItemLogicHandler::CreateTeleportAnchor(const Vector3& position, bool showNotification) {
    const auto anchor = Instantiate(teleportAnchorPOIPrefab, position, Quaternion(1, 0, 0, 0));
    // The prefab must carry a TeleportAnchorPOI, as the result of the search is used at once.
    anchor->GetInChildren<TeleportAnchorPOI>()->canBeRetrieved = true;
    Events().TriggerTeleportAnchorAdded();
    if (showNotification) {
        Screens().ShowNotificationWithItemName(
            NotificationType::TELEPORT_ANCHOR_PLACED, "notification.teleport-anchor-placed",
            teleportAnchorItemData->itemNameKey, ColourOf(MurkwellColorTypeEnum::CRITICAL));
    }
    SaveData& save = Record();
    save.SetHasTeleportAnchor(true);
    // The height is not kept: an anchor at (12, 0.5, -7) is saved as 12 and -7.
    save.SetTeleportAnchorPosition(position.x, position.z);
}

void ItemLogicHandler::Describe(TypeBuilder<ItemLogicHandler>& type) {
    type.Base<Component>();
    type.Fields<&ItemLogicHandler::netUnlockUpgradeData, &ItemLogicHandler::netItemData, &ItemLogicHandler::baitItems,
                &ItemLogicHandler::teleportAnchorItemData, &ItemLogicHandler::repairBoatItemData,
                &ItemLogicHandler::repairDurabilityItemData, &ItemLogicHandler::repairSanityItemData,
                &ItemLogicHandler::repairBoatVibrationData, &ItemLogicHandler::repairDurabilityVibrationData,
                &ItemLogicHandler::repairSanityVibrationData, &ItemLogicHandler::trawlAbilityData,
                &ItemLogicHandler::potAbilityData, &ItemLogicHandler::baitAbilityData,
                &ItemLogicHandler::teleportAnchorPOIPrefab>();
}

} // namespace murkwell
