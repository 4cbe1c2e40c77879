#include "core/game_manager.h"
#include "story/dialogue_words.h"
#include "story/item_counts.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {

void AddItemWords(MurkwellDialogueRunner& runner) {
    const auto function = [&runner](const char* name, auto answer) { runner.AddFunction(name, &runner, answer); };
    using Text = std::string;

    function("GetNumItemInInventoryById", [](const Text& id) { return ItemCounts::InInventory(id); });
}

} // namespace murkwell
