/*
 * Fills a popup with the title and body of one letter, and keeps the unread sign of a tab up to
 * date. Init must be given the letter, and it reports the letter as read even before Show is
 * called.
 */
#include "windows/message_detail_window.h"

#include "core/game_events.h"
#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "saves/save_data.h"

namespace murkwell {

void MessageDetailWindow::Init(const MessageItemData& message) {
    localizedTitleString->SetReference(message.itemNameKey);
    localizedBodyString->SetReference(message.messageBodyKey);
    containerCanvasGroup->SetAlpha(1);
    Events().TriggerMessageRead(message.id);
}

void MessageDetailWindow::Show() {
    Events().TriggerDetailPopupShowChange(true);
    PopupWindow::Show();
}

// Announces the close after the base class has hidden the popup, the reverse of Show, which
// announces first.
void MessageDetailWindow::Hide(WindowHideMode windowHideMode) {
    PopupWindow::Hide(windowHideMode);
    Events().TriggerDetailPopupShowChange(false);
}

void MessageDetailWindow::Describe(TypeBuilder<MessageDetailWindow>& type) {
    using Me = MessageDetailWindow;
    type.Base<PopupWindow>();
    type.Fields<&Me::localizedTitleString, &Me::localizedBodyString, &Me::containerCanvasGroup>();
}

void MessagesTab::OnEnabled() {
    Listen(Events().OnHasUnseenItemsChanged, &MessagesTab::RefreshUnseenIcon);
    // The event tells only of later changes, so the icon is set once on enabling.
    RefreshUnseenIcon();
}

void MessagesTab::RefreshUnseenIcon() { unseenItemIcon->SetActive(Record().GetHasUnseenMessages(set)); }

void MessagesTab::Describe(TypeBuilder<MessagesTab>& type) {
    type.Base<Component>();
    type.Fields<&MessagesTab::set, &MessagesTab::unseenItemIcon>();
}

} // namespace murkwell
