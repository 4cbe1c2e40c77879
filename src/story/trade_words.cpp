/*
 * Lets dialogue scripts ask about and change money, debt, shop history, buildings and what docks
 * offer. AddTradeWords binds names to answers and acts at the runner; they take effect later, when
 * a script uses them. Answers come mostly from the save record and the debt helpers, while the
 * acts change the record, raise events or call the building and screen controllers. The helpers
 * above it work out day counts from a shop's history, and ChangeFunds and RepayDebt also tell the
 * player what happened to the money.
 */
#include <algorithm>

#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/dock_ui.h"
#include "items/debt.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "story/dialogue_words.h"
#include "story/murkwell_dialogue_runner.h"
#include "texts/number_text.h"
#include "ui/ui_controller.h"
#include "upgrades/constructable_building_manager.h"

// Words for money and debts, for shops, and for what docks offer.
namespace murkwell {
namespace {

ConstructableBuildingManager& Buildings() { return *Game().ConstructableBuildingManager; }

void NotifyOfMoney(NotificationType type, const char* key, const char* sign, const Decimal& amount,
                   MurkwellColorTypeEnum colour) {
    Screens().ShowNotification(type, key, {MoneyText(amount, colour, sign)});
}

int Today() { return Clock().Day; }

using Days = std::vector<int> SerializedShopHistory::*;

// The member pointer picks which list of the history is counted, so visits and transactions share
// this code. An unknown shop counts 0.
int CountDays(const std::string& shopId, Days days) {
    const auto history = Record().GetShopHistoryById(shopId);
    return history ? static_cast<int>(((*history).*days).size()) : 0;
}

// The search starts from today, so an unknown shop or an empty list gives 0. With days 3 and 5 on
// day 9 the answer is 6; the order of the list doesn't matter.
int DaysSinceFirst(const std::string& shopId, Days days) {
    const auto history = Record().GetShopHistoryById(shopId);
    int first = Today();
    if (history) {
        for (const int day : (*history).*days) first = std::min(first, day);
    }
    return Today() - first;
}

// Of a shop without one, but with a history, it is as if there had been one on day 0.
int DaysSinceLast(const std::string& shopId, Days days) {
    const auto history = Record().GetShopHistoryById(shopId);
    // An unknown shop answers 0, just like one visited today; a script that must tell them apart
    // has to ask for the count too.
    if (!history) return 0;
    int last = 0;
    for (const int day : (*history).*days) last = std::max(last, day);
    return Today() - last;
}

void SetListed(Set<std::string>& list, const std::string& id, bool listed) {
    if (listed) {
        list.Add(id);
    } else {
        list.Remove(id);
    }
}

} // namespace

// The amount's sign picks the notification, and zero goes through without one. A loss is passed on
// as a negative amount with no extra sign, whereas RepayDebt passes a positive amount and "-".
void MurkwellDialogueRunner::ChangeFunds(const Decimal& changeAmount) {
    Game().AddFunds(changeAmount);
    if (changeAmount > 0) {
        NotifyOfMoney(NotificationType::MONEY_GAINED, "notification.funds-added", "", changeAmount,
                      MurkwellColorTypeEnum::POSITIVE);
    }
    if (changeAmount < 0) {
        NotifyOfMoney(NotificationType::MONEY_LOST, "notification.funds-removed", "", changeAmount,
                      MurkwellColorTypeEnum::NEGATIVE);
    }
}

void MurkwellDialogueRunner::RepayDebt(DockProgressType type, Decimal amount) {
    if (type != DockProgressType::GM_REPAYMENTS) return;
    const Decimal remainder = RemainingDebt();
    // -1 stands for the whole remaining debt, and a larger amount is cut down to it. This comes
    // before the check of the funds: with a debt of 300 and funds of 350, a request for 500 pays
    // 300.
    amount = amount == -1 ? remainder : std::min(amount, remainder);
    // Nothing is paid in part: with funds of 200 and 300 to pay, neither funds nor debt change. A
    // debt that is already gone ends here as well.
    if (amount <= 0 || Record().Funds() < amount) return;
    Game().AddFunds(-amount);
    // Without the namespace the name would find this member function instead of the free one.
    murkwell::RepayDebt(amount);
    NotifyOfMoney(NotificationType::DEBT_REPAID, "notification.debt-adjusted", "-", amount,
                  MurkwellColorTypeEnum::NEGATIVE);
}

void AddTradeWords(MurkwellDialogueRunner& runner) {
    const auto function = [&runner](const char* name, auto answer) { runner.AddFunction(name, &runner, answer); };
    const auto command = [&runner](const char* name, auto act) { runner.AddCommand(name, &runner, act); };
    using Text = std::string;

    function("GetFunds", [] { return Record().Funds(); });
    command("ChangeFunds", &MurkwellDialogueRunner::ChangeFunds);
    command("RepayDebt", &MurkwellDialogueRunner::RepayDebt);
    // Other kinds of progress answer zero, here and in the next function.
    function("GetDockProportionalProgress", [](DockProgressType type) {
        return type == DockProgressType::GM_REPAYMENTS ? RepaidShareOfDebt() : Decimal();
    });
    function("GetDockProgressRemainingRaw", [](DockProgressType type) {
        return type == DockProgressType::GM_REPAYMENTS ? RemainingDebt() : Decimal();
    });

    // As constants these can be used in the lambdas below without a capture; ordinary locals could
    // not.
    constexpr Days visits = &SerializedShopHistory::visitDays;
    constexpr Days transactions = &SerializedShopHistory::transactionDays;
    // Reads the visit counter, not the list of days that GetNumShopVisitDaysUnique measures.
    function("GetNumShopVisits", [](const Text& shopId) {
        const auto history = Record().GetShopHistoryById(shopId);
        return history ? history->visits : 0;
    });
    function("GetShopTransactionTotalById", [](const Text& id) { return Record().GetShopTransactionTotalById(id); });
    function("GetNumShopVisitDaysUnique", [](const Text& id) { return CountDays(id, visits); });
    function("GetNumShopTransactionDaysUnique", [](const Text& id) { return CountDays(id, transactions); });
    function("GetDaysSinceFirstVisit", [](const Text& id) { return DaysSinceFirst(id, visits); });
    function("GetDaysSinceLastVisit", [](const Text& id) { return DaysSinceLast(id, visits); });
    function("GetDaysSinceFirstTransaction", [](const Text& id) { return DaysSinceFirst(id, transactions); });
    function("GetDaysSinceLastTransaction", [](const Text& id) { return DaysSinceLast(id, transactions); });

    command("RequestImmediateShopRestock", [] { Events().TriggerShopRestockRequested(); });

    command("ConstructBuildingTier", [](const Text& tier) { Buildings().SetIsBuildingConstructed(tier, true, true); });
    function("GetIsBuildingTierConstructed",
             [](BuildingTierId tier) { return Record().GetIsBuildingConstructed(tier); });
    function("GetCanBuildingTierBeConstructed",
             [](BuildingTierId tier) { return Buildings().GetCanBuildingBeConstructed(tier); });
    command("SetDestinationAvailable",
            [](const Text& id, bool available) { SetListed(Record().availableDestinations, id, available); });
    function("GetSpeakerAvailability", [](const Text& id) { return Record().availableSpeakers.Contains(id); });
    command("SetSpeakerAvailability",
            [](const Text& id, bool available) { SetListed(Record().availableSpeakers, id, available); });
    command("RequestExitDestination", [] { Screens().exitDestinationRequested = true; });
    command("RefreshDockVCams", [] { Screens().dockUI->RefreshVCams(); });
}

} // namespace murkwell
