// The developer's commands for items.

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {
namespace {

// The separator follows every number, so the days 3 and 5 become "[3, 5, ]", and an empty list
// becomes "[]".
std::string Listed(const std::vector<int>& days) {
    std::string text = "[";
    for (const int day : days) text += std::to_string(day) + ", ";
    return text + "]";
}

// Looks in the hold alone; fish that lie in other grids are not among them.
std::vector<Shared<FishItemInstance>> FishOnBoard() {
    return Hold().GetAllItemsOfType<FishItemInstance>(ItemType::GENERAL, ItemSubtype::FISH);
}

} // namespace

// Called by OnGameStarted for each game. The commands are registered with this manager as their
// owner, and OnGameEnded takes them away again through that same owner, so a new command needs no
// removal of its own.
void ItemManager::AddTerminalCommands() {
    Console::Add(
        this, {{"item.list", &ItemManager::ListItems, 0, 0, "Lists all item ids"},
               {"history.items", &ItemManager::ListItemHistory, 0, 0, "Lists the item transaction history"},
               {"history.shops", &ItemManager::ListShopHistory, 0, 0, "Lists the shop visit history"},
               {"debt.pay", &ItemManager::RepayDebt, 1, 1, "Repays debt at Rezazur Azerir. e.g. debt.pay 100"},
               {"checkdecimals", &ItemManager::CheckDecimals, 0, 0,
                "Prints the value of all decimals stored in the save file."},
               {"ency.all", &ItemManager::CompleteAll, 0, 0,
                "Completes the encyclopedia (increments the catch and sell counters of all species by 1)."},
               {"ency.most", &ItemManager::CompleteMost, 0, 0,
                "Almost completes the encyclopedia (increments the catch and sell counters of all species by 1, "
                "except mackerel)."},
               {"ency.most.dlc1", &ItemManager::CompleteMostOfFirstExpansion, 0, 0,
                "Almost completes the encyclopedia for DLC1 (increments the catch and sell counters of all species by "
                "1, except icefish)."},
               {"ency.most.dlc2", &ItemManager::CompleteMostOfSecondExpansion, 0, 0,
                "Almost completes the encyclopedia for DLC2 (increments the catch and sell counters of all species by "
                "1, except osteostracan)."},
               {"repair", &ItemManager::RepairAll, 0, 0, "Repairs all damage to the boat."},
               {"aberrate", &ItemManager::AberrateFish, 0, 0, "Aberrates a random fish in your inventory."}});
}

void ItemManager::ListItems() {
    std::string ids;
    // Goes through allItems rather than the table by id, so an id that two definitions share is
    // printed twice.
    for (const auto& item : allItems) ids += item->id + ", ";
    CustomDebug::Log(ids);
}

void ItemManager::ListItemHistory() {
    CustomDebug::Log("====== ITEM HISTORY ======");
    for (const auto& item : Record().itemTransactions) {
        CustomDebug::Log(item->itemId + " [Bought: " + std::to_string(item->bought) +
                         "] [Sold: " + std::to_string(item->sold) + "]");
    }
    CustomDebug::Log("========== END ==========");
}

void ItemManager::ListShopHistory() {
    CustomDebug::Log("====== SHOP HISTORY ======");
    for (const auto& shop : Record().shopHistories) {
        CustomDebug::Log(shop->id + " [VisitCount: " + std::to_string(shop->visits) + "] [VisitDays: " +
                         Listed(shop->visitDays) + "] [TransactionDays: " + Listed(shop->transactionDays) +
                         "] [TotalValue: " + shop->totalTransactionValue.ToText() + "]");
    }
    CustomDebug::Log("========== END ==========");
}

void ItemManager::RepayDebt(const ConsoleArguments& arguments) {
    const float amount = arguments.front().Float();
    // Written as a negated comparison so that NaN is refused along with zero and negative amounts:
    // any ordering test with NaN is false, and "amount <= 0" would let it through.
    if (!(amount > 0)) return CustomDebug::LogError("[ItemManager] RepayDebt() no negative numbers please");
    // The funds come before the repayment, so the player needn't own the amount: debt.pay 100
    // first adds 100, then repays 100.
    Game().AddFunds(Decimal(amount));
    Runner().RepayDebt(DockProgressType::GM_REPAYMENTS, Decimal(amount));
}

void ItemManager::CheckDecimals() {
    for (const auto& [key, value] : Record().decimalVariables) {
        CustomDebug::Log(key + ": " + value.ToText());
    }
}

void ItemManager::CompleteEncyclopedia(const std::string& exceptIdsThatStartWith) {
    SaveData& save = Record();
    for (const auto& fish : GetAllItemsOfType<FishItemData>()) {
        // An empty prefix means no exception. It needs its own test, because every id starts with
        // the empty string and all fish would be skipped. A prefix covers variants too: "icefish"
        // also passes over an id such as "icefish-2".
        if (!exceptIdsThatStartWith.empty() && fish->id.starts_with(exceptIdsThatStartWith)) continue;
        // The counters are raised, not set, so a second run adds one more to each. No fish is made
        // and SetItemSeen isn't involved, so no sizes are recorded and no item is announced as
        // seen.
        save.IncrementCaughtCounterById(fish->id);
        save.RecordItemTransaction(fish->id, true);
    }
}

void ItemManager::RepairAll() {
    // The hull and the wear of equipment are repaired separately, so it takes both calls. The
    // argument makes the hull repair free.
    RepairHullDamage(true);
    RepairAllItemDurability();
}

void ItemManager::AberrateFish() {
    for (const auto& fish : FishOnBoard()) {
        if (fish->IsAberrant()) continue;
        // Takes the first fish that isn't aberrant yet and stops there, so the loop never goes on
        // after the hold has changed. If all are aberrant, nothing happens.
        return ReplaceFishWithAberration(fish, Hold(), false, true);
    }
}

} // namespace murkwell
