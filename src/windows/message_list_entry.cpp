/*
 * Shows one letter as a row and passes on its submission. Init ties the row to the saved item and
 * its data, and the unseen image follows the item's isNew flag from then on.
 */
#include "windows/message_list_entry.h"

#include "core/game_events.h"
#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "items/item_instance.h"
#include "items/item_manager.h"

namespace murkwell {

void MessageListEntry::Init(Shared<NonSpatialItemInstance> message) {
    messageItemInstance = std::move(message);
    MessageItemData = Items().GetItemDataById<murkwell::MessageItemData>(messageItemInstance->id);
    localizedTitleField->SetReference(MessageItemData->itemNameKey);
    localizedDescriptionField->SetReference(MessageItemData->messageBodyKey);
    RefreshUnseenImage();
}

// Doesn't refresh here, since a fresh row has no message until Init.
void MessageListEntry::OnEnabled() { Listen(Events().OnHasUnseenItemsChanged, &MessageListEntry::RefreshUnseenImage); }

void MessageListEntry::RefreshUnseenImage() { unseenImage->SetActive(messageItemInstance->isNew); }

void MessageListEntry::OnSubmit(const CanvasEvent& /*event*/) {
    // Marks the letter before raising the event, so listeners find it already seen.
    Items().MarkNonSpatialItemAsSeen(messageItemInstance);
    OnEntrySubmitted.Raise(this);
}

void MessageListEntry::Describe(TypeBuilder<MessageListEntry>& type) {
    type.Base<Component>();
    type.Fields<&MessageListEntry::localizedTitleField, &MessageListEntry::localizedDescriptionField,
                &MessageListEntry::unseenImage>();
    type.Field<&MessageListEntry::Button>("button");
}

} // namespace murkwell
