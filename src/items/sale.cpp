#include "items/sale.h"

#include <algorithm>

#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"

namespace murkwell {
namespace {

constexpr const char* partnersShop = "destination.gm-fishmonger";

void AddToSaleTotals(const SpatialItemData& itemData, const Decimal& value) {
    if (itemData.itemSubtype == ItemSubtype::FISH) Record().SetFishSaleTotal(Record().FishSaleTotal() + value);
    if (itemData.itemSubtype == ItemSubtype::TRINKET) Record().SetTrinketSaleTotal(Record().TrinketSaleTotal() + value);
}

Decimal PartnersShare(const Decimal& income) {
    const Decimal share = income * Config().rezazurAzerirDebtRepaymentProportion;
    return Decimal(std::min(RemainingDebt().ToFloat(), share.ToFloat())).Rounded(2);
}

} // namespace

Proceeds BookSale(const std::vector<SoldItem>& sold, const std::string& shopId, bool isRefund) {
    Proceeds proceeds;
    for (const auto& [item, value] : sold) {
        proceeds.total += value;
        Items().SetItemSeen(item);
        item->SetIsOnDamagedCell(false);
        Record().RecordItemTransaction(item->id, true);
        if (!isRefund) AddToSaleTotals(*item->GetItemData<SpatialItemData>(), value);
    }
    if (!shopId.empty()) {
        Record().RecordShopTransaction(shopId, Clock().Day, isRefund ? -proceeds.total : proceeds.total);
    }
    if (shopId == partnersShop && !isRefund) {
        proceeds.repaid = PartnersShare(proceeds.total);
        RepayDebt(proceeds.repaid);
    }
    Game().AddFunds(proceeds.Gained());
    for (const auto& one : sold) Events().TriggerItemSold(one.item->GetItemData<SpatialItemData>());
    return proceeds;
}

Decimal RemainingDebt() {
    const Decimal debt = Config().rezazurAzerirDebt - Record().RezazurAzerirRepayments();
    return debt > 0 ? debt : Decimal(0);
}

Decimal RepaidShareOfDebt() {
    const Decimal debt = Config().rezazurAzerirDebt;
    return debt == 0 ? Decimal(0) : Record().RezazurAzerirRepayments() / debt;
}

void RepayDebt(const Decimal& amount) {
    Record().SetRezazurAzerirRepayments(Record().RezazurAzerirRepayments() + amount);
}

} // namespace murkwell
