/*
 * Takes the most durable pot of the selected kind from the hold and places it in the sea.
 * Activate() does it all in one go: DropBestPot() picks the pot, DeployCrabPot() enters it in the
 * save record and the scene, and only then does it leave the hold. The event sent afterwards lets
 * the list of kinds be rebuilt from what is still on board. A refusal on the way leaves the pot
 * where it was.
 */
#include "abilities/deploy_pot_ability.h"

#include <algorithm>

#include "abilities/ability_data.h"
#include "boat/boat_model_proxy.h"
#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/async/task.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "fishing/serialized_crab_pot_poi_data.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "sea/wave_controller.h"
#include "sound/vibration_manager.h"
#include "start/game_scene_initializer.h"
#include "texts/language_manager.h"
#include "texts/rich_text.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

std::vector<Shared<SpatialItemInstance>> PotsOnBoard() {
    return Hold().GetAllItemsOfType(ItemType::EQUIPMENT, ItemSubtype::POT);
}

void TellWornOut(const SpatialItemData& kind) {
    Screens().ShowNotificationWithItemName(NotificationType::ERROR, "notification.deploy-pot.none-with-durability",
                                           kind.itemNameKey, ColourOf(MurkwellColorTypeEnum::NEGATIVE));
}

// The name comes some time later; the depth is that of the drop.
Task<void> TellDeployed(LocalisedString itemName, std::string depth) {
    // Both parameters are taken by value, because the caller has long returned when the name
    // arrives.
    const LocalisedResult name = co_await Localisation::Load(itemName);
    const auto& game = GameManager::Instance;
    // The game may have ended during the wait, so its instance is looked up and checked only now.
    if (!name.isFound || !game || !game->UI) co_return;
    const std::string code = game->LanguageManager->GetColorCode(MurkwellColorTypeEnum::POSITIVE);
    const std::vector<TextArgument> arguments{Coloured(name.text, code), depth};
    game->UI->ShowNotification(NotificationType::CRAB_POT_DEPLOYED, "notification.crab-pot-deployed", arguments);
}

} // namespace

void DeployPotAbility::OnItemInventoryChanged(Asset<SpatialItemData> spatialItemData) {
    CustomDebug::EditorLog("[DeployPotAbility] OnItemInventoryChanged(" +
                           (spatialItemData ? spatialItemData->name : "") + ")");
    if (!AbilityData->allowItemCycling) return;
    // No item data means that the change isn't tied to one kind, so the list is rebuilt then too.
    if (!spatialItemData || spatialItemData->itemSubtype == ItemSubtype::POT) RefreshItemCyclingCollection();
}

void DeployPotAbility::RefreshItemCyclingCollection() {
    CustomDebug::EditorLog("[DeployPotAbility] RefreshItemCyclingCollection()");
    UniqueItemDatasUsedByAbility = KindsOf(PotsOnBoard());
    // Sorting makes the cycling order independent of the order in which the hold lists the pots.
    SortById(UniqueItemDatasUsedByAbility);
    CycleItem(0);
}

bool DeployPotAbility::Activate() {
    CustomDebug::EditorLog("[DeployPotAbility] Activate()");
    const bool isDropped = DropBestPot();
    // Nothing lasts here, so Deactivate() follows at once. The base class gets both calls even
    // after a refusal, and isActive then tells it that nothing was dropped.
    isActive = isDropped;
    Ability::Activate();
    Deactivate();
    return isDropped;
}

bool DeployPotAbility::DropBestPot() {
    // Kept as a copy, since the event at the end can lead to a new selection while the kind is
    // still in use.
    const auto kind = CurrentlySelectedItem;
    auto pots = PotsOnBoard();
    // With nothing selected every pot is removed, which ends in the warning below.
    std::erase_if(pots, [&](const auto& pot) { return !kind || pot->id != kind->id; });
    if (pots.empty()) {
        CustomDebug::LogWarning(
            "[DeployPotAbility] Activate() found no pots to deploy. Shouldn't have been able to "
            "activate this ability.");
        return false;
    }
    Shake(AbilityData->primaryVibration);
    // Needs the list not to be empty. Among equals the first wins: of 3, 7 and 7 it is the first
    // 7. If even the best is at 0, all pots of this kind are worn out.
    const auto best = *std::ranges::max_element(pots, {}, [](const auto& pot) { return pot->durability; });
    if (best->durability <= 0) {
        TellWornOut(*kind);
        return false;
    }
    if (!DeployCrabPot(best)) return false;
    // Only after a successful drop, or a refusal for too many pots would cost the player one. The
    // event comes last, so that its listeners find the hold without the pot.
    Hold().RemoveObjectFromGridData(best, true);
    Events().TriggerItemInventoryChanged(kind);
    return true;
}

// Leaves the hold alone: the caller has to remove the pot when this returns true.
bool DeployPotAbility::DeployCrabPot(const Shared<SpatialItemInstance>& potInstance) {
    CustomDebug::EditorLog("[DeployPotAbility] DeployCrabPot()");
    const GameManager& game = Game();
    auto& pots = Record().serializedCrabPotPOIs;
    // With a maximum of 10, the tenth pot is still accepted and the eleventh refused.
    if (static_cast<int>(pots.size()) >= game.GameConfigData->maxCrabPotCount) {
        game.UI->ShowNotification(NotificationType::CRAB_POT_DEPLOYED,
                                  "notification.crab-pot-deployment-failed-too-many");
        return false;
    }
    const Transform& place = *game.Player->BoatModelProxy->DeployPosition;
    const Vector3 position = place.Position();
    // Only the place on the water and the heading are kept, not the height.
    const auto pot = MakeShared<SerializedCrabPotPOIData>(*potInstance, position.x, position.z, place.EulerAngles().y);
    pot->lastUpdate = game.Time->TimeAndDay();
    // The record and the scene are given the same object, not two copies.
    pots.push_back(pot);
    GameSceneInitializer::Instance->CreatePlacedHarvestPOI(pot);

    const float depth = game.WaveController->SampleWaterDepthAtPlayerPosition();
    TellDeployed(potInstance->GetItemData()->itemNameKey, game.ItemManager->GetFormattedDepthString(depth));
    return true;
}

void DeployPotAbility::Describe(TypeBuilder<DeployPotAbility>& type) { type.Base<Ability>(); }

} // namespace murkwell
