#include "ui/ui_controller.h"

#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void UIController::OnCreated() { GameManager::Instance->UI = this; }

void UIController::ShowNotification(NotificationType notificationType, const std::string& key,
                                    std::vector<TextArgument>) {
    GameEvents::Instance->TriggerNotification(notificationType, key);
}

void UIController::ShowNotificationWithColor(NotificationType notificationType, const std::string& key,
                                             const std::string&) {
    ShowNotification(notificationType, key);
}

void UIController::ShowNotificationWithItemName(NotificationType notificationType, const std::string& key,
                                                const LocalisedString&, const Colour&) {
    ShowNotification(notificationType, key);
}

void UIController::PrepareItemNameForSellNotification(NotificationType notificationType, const LocalisedString&,
                                                      const Decimal&, const Decimal& debtRepaymentAmount,
                                                      bool isRefund) {
    if (debtRepaymentAmount > 0) return ShowNotification(notificationType, "notification.sell-fish-debt");
    ShowNotification(notificationType, isRefund ? "notification.refund-item" : "notification.sell-item");
}

void UIController::Describe(TypeBuilder<UIController>& type) { type.Base<Component>(); }

} // namespace murkwell
