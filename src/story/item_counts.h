#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/objects/shared.h"

namespace murkwell {

class FishItemInstance;
class SerializableGrid;

// What the player has, as scripts and quests count it. Items that lie under others never count.
struct ItemCounts {
    static int InInventory(const std::string& id);
    static int InStorage(const std::string& id);
    static int InTrawlNet(const std::string& id); // the one on board

    using FishTest = bool (FishItemInstance::*)() const;
    static std::vector<Shared<FishItemInstance>> Fish(const SerializableGrid* grid, FishTest test);
    // On board, in the trawl net and in storage.
    static int FishAnywhere(FishTest test);
};

} // namespace murkwell
