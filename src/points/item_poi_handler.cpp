/*
 * Offers the collect action for one item and, on a press, moves that item into the hold or refuses
 * for lack of room. PlayerPOIInteraction chooses the item through Activate and withdraws it
 * through Deactivate.
 */
#include "points/item_poi_handler.h"

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "input/murkwell_player_action.h"
#include "items/item_manager.h"
#include "points/item_poi.h"
#include "saves/save_data.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

// What takes no cells goes to the cabin, which is never full.
bool HasRoomFor(const Asset<ItemData>& item) {
    const auto spatial = item.As<SpatialItemData>();
    IntVector3 place;
    // The place found is dropped; only whether there is one matters here.
    return !spatial || Hold().FindPositionForObject(spatial.Get(), place);
}

} // namespace

void ItemPOIHandler::OnCreated() {
    collectItemAction = MakeShared<MurkwellPlayerActionPress>("prompt.collect-item", Input().Controls->Interact);
    collectItemAction->showInControlArea = true;
    collectItemAction->allowPreholding = true;
    collectItemAction->OnPressComplete.Add(this, &ItemPOIHandler::OnPressComplete);
}

void ItemPOIHandler::Activate(Ref<murkwell::ItemPOI> itemPOI) {
    CustomDebug::EditorLog("[ItemPOIHandler] Activate(" + itemPOI->Name() + ")");
    // Set before the listener is added, and cleared in Deactivate only after it is removed,
    // because OnPressComplete uses ItemPOI without a null check.
    ItemPOI = itemPOI;
    IsHandlerActive = true;
    Input().KeepActionListener({collectItemAction}, ActionLayer::BASE);
}

void ItemPOIHandler::Deactivate() {
    CustomDebug::EditorLog("[ItemPOIHandler] Deactivate()");
    Input().RemoveActionListener({collectItemAction}, ActionLayer::BASE);
    ItemPOI = nullptr;
    IsHandlerActive = false;
}

void ItemPOIHandler::OnPressComplete() {
    CustomDebug::EditorLog("[ItemPOIHandler] OnPressComplete()");
    const auto item = ItemPOI->Harvestable()->GetFirstItem();
    // Checked before anything changes, so a refusal leaves stock, sign and action as they were and
    // the player can press again after making room.
    if (!HasRoomFor(item)) {
        return Screens().ShowNotification(NotificationType::ERROR, "notification.quick-move-failed");
    }
    // InteractPointUI listens to this and hides the sign.
    Events().TriggerPlayerInteractedWithPOI();
    Items().AddItemById(item->id, &Hold(), true);
    ItemPOI->OnHarvested(true);
    // Takes away only the action. IsHandlerActive stays true, so PlayerPOIInteraction still finds
    // this handler to deactivate when it next selects something else.
    Input().RemoveActionListener({collectItemAction}, ActionLayer::BASE);
}

void ItemPOIHandler::Describe(TypeBuilder<ItemPOIHandler>& type) { type.Base<Component>(); }

} // namespace murkwell
