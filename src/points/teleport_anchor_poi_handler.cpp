/*
 * Turns button presses near a teleport anchor into a journey to its partner or into taking the
 * anchor back into the hold. OnCreated builds the actions once; Activate and Deactivate then only
 * add them to the input manager and remove them again, together with the anchor they refer to. The
 * press handlers work on that stored anchor, so they depend on Activate having been called before.
 */
#include "points/teleport_anchor_poi_handler.h"

#include "boat/player.h"
#include "boat/player_teleport.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "input/murkwell_player_action.h"
#include "items/item_manager.h"
#include "points/teleport_anchor_poi.h"
#include "saves/save_data.h"
#include "texts/language_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr float holdSeconds = 0.5f;
constexpr float sanityChange = -0.5f; // by a journey
constexpr const char* anchorItem = "teleport-anchor";

} // namespace

// Both retrieve actions lead to the same handler and differ in their control. Only the first is
// shown in the control area, so the prompt appears there once.
void TeleportAnchorPOIHandler::OnCreated() {
    const auto& controls = *Input().Controls;
    retrieveAction = MakeShared<MurkwellPlayerActionPress>("prompt.retrieve", controls.InteractSecondary);
    retrieveAction->showInControlArea = true;
    retrieveActionSecondary = MakeShared<MurkwellPlayerActionPress>("prompt.retrieve", controls.RetrieveItemSecondary);
    for (const auto& action : {retrieveAction, retrieveActionSecondary}) {
        action->OnPressComplete.Add(this, &TeleportAnchorPOIHandler::OnPressRetrieveComplete);
    }
    teleportAction = MakeShared<MurkwellPlayerActionHold>("prompt.travel", controls.Interact, holdSeconds);
    teleportAction->showInControlArea = true;
    teleportAction->OnPressComplete.Add(this, &TeleportAnchorPOIHandler::OnPressTeleportComplete);
}

void TeleportAnchorPOIHandler::Activate(Ref<murkwell::TeleportAnchorPOI> anchor) {
    CustomDebug::EditorLog("[TeleportAnchorPOIHandler] Activate(" + anchor->Name() + ")");
    TeleportAnchorPOI = anchor;
    IsHandlerActive = true;
    MurkwellInputManager& input = Input();
    const MurkwellInputManager::Actions retrieving{retrieveAction, retrieveActionSecondary};
    // Removing matters as well as adding: Activate may follow another Activate without a
    // Deactivate between them, and the earlier anchor may have been retrievable.
    anchor->canBeRetrieved ? input.KeepActionListener(retrieving, ActionLayer::BASE)
                           : input.RemoveActionListener(retrieving, ActionLayer::BASE);
    input.KeepActionListener({teleportAction}, ActionLayer::BASE);
}

void TeleportAnchorPOIHandler::Deactivate() {
    CustomDebug::EditorLog("[TeleportAnchorPOIHandler] Deactivate()");
    Input().RemoveActionListener({teleportAction, retrieveAction, retrieveActionSecondary}, ActionLayer::BASE);
    TeleportAnchorPOI = nullptr;
    IsHandlerActive = false;
}

void TeleportAnchorPOIHandler::OnPressTeleportComplete() {
    CustomDebug::EditorLog("[TeleportAnchorPOIHandler] OnPressTeleportComplete()");
    // Comes before the early return, so that the hold action is reset even when there is no
    // partner to travel to.
    teleportAction->Reset();
    if (!TeleportAnchorPOI || !TeleportAnchorPOI->PairedAnchor) return;
    Game().Player->PlayerTeleport->Teleport(TeleportAnchorPOI->PairedAnchor->Position(), sanityChange, nullptr);
}

void TeleportAnchorPOIHandler::OnPressRetrieveComplete() {
    CustomDebug::EditorLog("[TeleportAnchorPOIHandler] OnPressRetrieveComplete()");
    GameManager& game = Game();
    const auto kind = game.ItemManager->GetItemDataById<SpatialItemData>(anchorItem);
    // The item is placed in the hold before the anchor is touched. When there is no room, the
    // anchor stays and its prompts remain active.
    if (!Hold().FindSpaceAndAddObjectToGridData(kind.Get(), true)) {
        return game.UI->ShowNotification(NotificationType::ERROR, "notification.quick-move-failed");
    }
    // Needs the stored anchor, which Deactivate clears, so these two calls can't change places.
    RemoveAnchor();
    Deactivate();
    game.UI->ShowNotificationWithItemName(NotificationType::TELEPORT_ANCHOR_RETRIEVED,
                                          "notification.teleport-anchor-retrieved", itemData->itemNameKey,
                                          ColourOf(MurkwellColorTypeEnum::CRITICAL));
    Record().SetHasTeleportAnchor(false);
}

void TeleportAnchorPOIHandler::RemoveAnchor() {
    // Set before the object is destroyed and before the events are raised, so that listeners which
    // still find the anchor on a list see it marked.
    TeleportAnchorPOI->PendingDelete = true;
    Destroy(TeleportAnchorPOI->object);
    Events().TriggerPlayerInteractedWithPOI();
    Events().TriggerTeleportAnchorRemoved();
}

void TeleportAnchorPOIHandler::Describe(TypeBuilder<TeleportAnchorPOIHandler>& type) {
    type.Base<Component>();
    type.Fields<&TeleportAnchorPOIHandler::itemData>();
}

} // namespace murkwell
