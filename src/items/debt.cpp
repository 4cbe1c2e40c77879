#include "items/debt.h"

#include <algorithm>

#include "core/game_config_data.h"
#include "core/managers.h"
#include "saves/save_data.h"

namespace murkwell {

Decimal RemainingDebt() {
    const Decimal debt = Config().rezazurAzerirDebt - Record().RezazurAzerirRepayments();
    return debt > 0 ? debt : Decimal(0);
}

Decimal RepaidShareOfDebt() {
    const Decimal debt = Config().rezazurAzerirDebt;
    return debt == 0 ? Decimal(0) : Record().RezazurAzerirRepayments() / debt;
}

Decimal PartnersShare(const Decimal& income) {
    const Decimal share = income * Config().rezazurAzerirDebtRepaymentProportion;
    return Decimal(std::min(RemainingDebt().ToFloat(), share.ToFloat())).Rounded(2);
}

void RepayDebt(const Decimal& amount) {
    Record().SetRezazurAzerirRepayments(Record().RezazurAzerirRepayments() + amount);
}

} // namespace murkwell
