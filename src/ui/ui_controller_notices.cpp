/*
 * Turns text keys into notices on the screen. Each public method starts a coroutine that loads the
 * needed texts and ends in Notify, which raises the notification event. Where a notice contains
 * another text, that text is loaded first and passed as an argument to the notice itself. No
 * caller waits for the outcome, and a notice whose own text isn't found is dropped silently.
 */
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/localisation/localisation.h"
#include "texts/language_manager.h"
#include "texts/number_text.h"
#include "texts/rich_text.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

LocalisedString Strings(const std::string& key, std::vector<TextArgument> arguments = {}) {
    return {LanguageManager::STRING_TABLE, key, std::move(arguments)};
}

// The game may have ended before the text came.
void Notify(NotificationType notificationType, const std::string& text) {
    if (GameEvents::Instance) Events().TriggerNotification(notificationType, text);
}

// The parameters are values, not references, because the caller's strings may be gone by the time
// the load completes.
Task<void> NotifyWhenFound(NotificationType notificationType, LocalisedString key, std::string colorCode) {
    const LocalisedResult found = co_await Localisation::Load(key);
    if (!found.isFound) co_return;
    Notify(notificationType, colorCode.empty() ? found.text : Coloured(found.text, colorCode));
}

// The first text becomes the argument of the second.
Task<void> NotifyWith(NotificationType notificationType, std::string key, LocalisedString argument,
                      std::string colorCode) {
    const LocalisedResult found = co_await Localisation::Load(argument);
    // An argument that isn't found doesn't stop the notice, which is still built and looked up.
    const std::string name = found.isFound ? found.text : "";
    const LocalisedString notice = Strings(key, {colorCode.empty() ? name : Coloured(name, colorCode)});
    NotifyWhenFound(notificationType, notice, "");
}

Task<void> NotifyOfSale(NotificationType notificationType, LocalisedString itemNameKey, Decimal income, Decimal debt,
                        bool isRefund) {
    const LocalisedResult name = co_await Localisation::Load(itemNameKey);
    // Unlike in NotifyWith, an item name that isn't found ends the whole notice.
    if (!name.isFound) co_return;
    std::vector<TextArgument> arguments{name.text, MoneyText(income, MurkwellColorTypeEnum::POSITIVE, "+")};
    std::string key = isRefund ? "notification.refund-item" : "notification.sell-item";
    // A debt overrides the choice above, refund or not, and adds a third argument. With an income
    // of 40 and a debt of 10 the arguments are the name, 40 marked "+" and 10 marked "-"; with no
    // debt the last is left out.
    if (debt > 0) {
        key = "notification.sell-fish-debt";
        arguments.emplace_back(MoneyText(debt, MurkwellColorTypeEnum::NEGATIVE, "-"));
    }
    const LocalisedString notice = Strings(key, arguments);
    NotifyWhenFound(notificationType, notice, "");
}

} // namespace

void UIController::ShowNotification(NotificationType notificationType, const std::string& key,
                                    std::vector<TextArgument> arguments) {
    NotifyWhenFound(notificationType, Strings(key, std::move(arguments)), "");
}

void UIController::ShowNotificationWithColor(NotificationType notificationType, const std::string& key,
                                             MurkwellColorTypeEnum color) {
    NotifyWhenFound(notificationType, Strings(key), Game().LanguageManager->GetColorCode(color));
}

void UIController::ShowNotificationWithSubstitution(NotificationType notificationType, const std::string& key,
                                                    const std::string& substitutionKey) {
    NotifyWith(notificationType, key, Strings(substitutionKey), "");
}

void UIController::ShowNotificationWithItemName(NotificationType notificationType, const std::string& key,
                                                const LocalisedString& itemNameKey, const Colour& itemNameColor) {
    // itemNameKey brings its own table, so the name needn't come from "Strings" as the notice
    // does.
    NotifyWith(notificationType, key, itemNameKey, LanguageManager::ColorCode(itemNameColor));
}

void UIController::PrepareItemNameForSellNotification(NotificationType notificationType,
                                                      const LocalisedString& itemNameKey, const Decimal& incomeAmount,
                                                      const Decimal& debtRepaymentAmount, bool isRefund) {
    NotifyOfSale(notificationType, itemNameKey, incomeAmount, debtRepaymentAmount, isRefund);
}

} // namespace murkwell
