/*
 * Counts items and fish in the hold, the storage and the current trawl net, reading the save
 * record afresh on each call and keeping no state.
 */
#include "story/item_counts.h"

#include "core/managers.h"
#include "saves/save_data.h"

namespace murkwell {
namespace {

Shared<SerializableGrid> TrawlNet() { return Record().GetGridByKey(Record().GetCurrentTrawlNetGridKey()); }

} // namespace

int ItemCounts::InInventory(const std::string& id) { return Record().GetNumItemInGridById(id, &Hold()); }
int ItemCounts::InStorage(const std::string& id) { return Record().GetNumItemInGridById(id, &Record().Storage()); }
int ItemCounts::InTrawlNet(const std::string& id) { return Record().GetNumItemInGridById(id, TrawlNet().Get()); }

// A null grid gives an empty list, so callers may pass a trawl net that is not there.
std::vector<Shared<FishItemInstance>> ItemCounts::Fish(const SerializableGrid* grid, FishTest test) {
    if (!grid) return {};
    auto fish = grid->GetAllItemsOfType<FishItemInstance>(ItemType::GENERAL, ItemSubtype::FISH);
    std::erase_if(fish, [test](const auto& one) { return !((*one).*test)(); });
    return fish;
}

int ItemCounts::FishAnywhere(FishTest test) {
    int count = 0;
    // With two passing fish in the hold, no net and one in storage, this adds 2, 0 and 1 and
    // returns 3.
    for (const SerializableGrid* grid :
         {&Hold(), static_cast<SerializableGrid*>(TrawlNet().Get()), &Record().Storage()})
        count += static_cast<int>(Fish(grid, test).size());
    return count;
}

} // namespace murkwell
