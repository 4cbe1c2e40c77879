#include "windows/message_detail_window.h"

#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "saves/save_data.h"

namespace murkwell {

void MessageDetailWindow::Init(const MessageItemData& message) {
    localizedTitleString->SetReference(message.itemNameKey);
    localizedBodyString->SetReference(message.messageBodyKey);
    containerCanvasGroup->SetAlpha(1);
    GameEvents::Instance->TriggerMessageRead(message.id);
}

void MessageDetailWindow::Show() {
    GameEvents::Instance->TriggerDetailPopupShowChange(true);
    PopupWindow::Show();
}

void MessageDetailWindow::Hide(WindowHideMode windowHideMode) {
    PopupWindow::Hide(windowHideMode);
    GameEvents::Instance->TriggerDetailPopupShowChange(false);
}

void MessageDetailWindow::Describe(TypeBuilder<MessageDetailWindow>& type) {
    using Me = MessageDetailWindow;
    type.Base<PopupWindow>();
    type.Fields<&Me::localizedTitleString, &Me::localizedBodyString, &Me::containerCanvasGroup>();
}

void MessagesTab::OnEnabled() {
    Listen(GameEvents::Instance->OnHasUnseenItemsChanged, &MessagesTab::RefreshUnseenIcon);
    RefreshUnseenIcon();
}

void MessagesTab::RefreshUnseenIcon() {
    unseenItemIcon->SetActive(GameManager::Instance->SaveData()->GetHasUnseenMessages(set));
}

void MessagesTab::Describe(TypeBuilder<MessagesTab>& type) {
    type.Base<Component>();
    type.Fields<&MessagesTab::set, &MessagesTab::unseenItemIcon>();
}

} // namespace murkwell
