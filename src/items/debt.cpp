/*
 * Works out what is owed from the configured debt and the repayments in the save, and takes a
 * share of a sale's income towards it. Only the repayments are written; the rest is worked out
 * afresh each time.
 */
#include "items/debt.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/managers.h"
#include "docks/market_destination.h"
#include "saves/save_data.h"

namespace murkwell {

Decimal RemainingDebt() {
    const Decimal debt = Config().rezazurAzerirDebt - Record().RezazurAzerirRepayments();
    // Repayments above the debt would give a negative rest, so it ends at 0.
    return debt > 0 ? debt : Decimal(0);
}

Decimal RepaidShareOfDebt() {
    const Decimal debt = Config().rezazurAzerirDebt;
    return debt == 0 ? Decimal(0) : Record().RezazurAzerirRepayments() / debt;
}

void RepayDebt(const Decimal& amount) {
    Record().SetRezazurAzerirRepayments(Record().RezazurAzerirRepayments() + amount);
}

Decimal RepayFromSale(const MarketDestination& shop, const Decimal& income) {
    if (!shop.keepsShareForDebt) return 0;
    CustomDebug::EditorLog("[SellModeActionHandler] ProcessDebtRepayment(" + income.ToText() + ")");
    const Decimal share = income * Config().rezazurAzerirDebtRepaymentProportion;
    // The last share is cut to what is left: 50 at a proportion of 0.1 gives 5, but with 3 still
    // owed only 3 is kept.
    const Decimal repaid(std::min(RemainingDebt().ToFloat(), share.ToFloat()));
    RepayDebt(repaid.Rounded(2));
    CustomDebug::EditorLog("[SellModeActionHandler] ProcessDebtRepayment() income: " + income.ToText() +
                           ", residual: " + (income - repaid).ToText() + ", repaid: " + repaid.ToText());
    return repaid;
}

} // namespace murkwell
