/*
 * Lets a script open a quest grid, wait for the player to leave it, read the result and then clear
 * or sell what was laid in. ShowQuestGrid is a routine that opens the panel, subscribes the runner
 * to the panel's exit event and waits until that event has no listeners. OnQuestGridExit stores
 * the result and unsubscribes, which lets the routine close the panel and the talk go on. The
 * result stays on the runner until the next exit.
 */
#include <algorithm>

#include "core/custom_debug.h"
#include "core/data_loader.h"
#include "core/game_manager.h"
#include "engine/async/waits.h"
#include "input/murkwell_input_manager.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "story/dialogue_words.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/murkwell_dialogue_view.h"
#include "story/quest_grid_config.h"
#include "story/quest_grid_panel.h"
#include "ui/player_tabs.h"
#include "ui/ui_controller.h"

// Words for the grids into which the player lays what somebody asks for.
namespace murkwell {
namespace {

Asset<QuestGridConfig> FindGridConfig(const std::string& word, const std::string& name) {
    const std::string call = "[MurkwellDialogueRunner] " + word + "(" + name + ")";
    CustomDebug::EditorLog(call);
    const auto& grids = Game().DataLoader->allQuestGrids;
    const auto found = std::ranges::find(grids, name, [](const auto& grid) { return grid->name; });
    if (found != grids.end()) return *found;
    CustomDebug::LogError(call + " could not find matching QuestGridConfig");
    return {};
}

// Null if the config was not found or has no key, so the clearing and selling words do nothing
// then.
Shared<SerializableGrid> SavedGrid(const Asset<QuestGridConfig>& config) {
    return config && config->gridKey != GridKey::NONE ? Record().GetGridByKey(config->gridKey) : nullptr;
}

Event<int>& ExitEvent() { return Screens().questGridPanel->ExitEvent; }

void OpenGrid(const Asset<QuestGridConfig>& config) {
    UIController& screens = Screens();
    Input().SetActiveActionLayer(ActionLayer::UI_WINDOW);
    // Hides the dialogue box at once and marks it to fade in again with the next line.
    screens.dialogueView->StepAside();
    screens.SetIsShowingQuestGrid(true);
    screens.questGridPanel->Show(config, true);
    std::vector<int> tabs{PlayerTab::CABIN, PlayerTab::CARGO, PlayerTab::NET};
    if (config->allowStorageAccess) tabs.push_back(PlayerTab::STORAGE);
    screens.ToggleInventoryAll(true, true, tabs);
}

void CloseGrid() {
    UIController& screens = Screens();
    screens.questGridPanel->Hide();
    screens.ToggleInventoryAll(false, false, {});
    screens.SetIsShowingQuestGrid(false);
    Input().SetActiveActionLayer(ActionLayer::DIALOGUE);
}

// The talk goes on once the grid is full, or the player has left it.
Routine ShowQuestGrid(std::string name) {
    const auto config = FindGridConfig("ShowQuestGrid", name);
    if (!config) co_return;
    OpenGrid(config);
    ExitEvent().Add(&Runner(), &MurkwellDialogueRunner::OnQuestGridExit);
    // The emptied listener list is the signal to go on, so another listener left on this event
    // would keep the talk waiting.
    co_await Until([] { return !ExitEvent().HasListeners(); });
    CloseGrid();
}

void ClearQuestGrid(const std::string& name) {
    if (const auto grid = SavedGrid(FindGridConfig("ClearQuestGrid", name))) grid->Clear(true);
}

void SellAllItemsInQuestGrid(const std::string& name, float sellModifier) {
    const auto grid = SavedGrid(FindGridConfig("SellAllItemsInQuestGrid", name));
    if (grid && !grid->spatialItems.empty()) Items().SellItems(grid->spatialItems, sellModifier, false);
}

} // namespace

// The result is stored before unsubscribing, so it is in place when the waiting routine sees the
// list empty.
void MurkwellDialogueRunner::OnQuestGridExit(int result) {
    LastQuestGridResult = static_cast<QuestGridResult>(result);
    ExitEvent().Remove(this, &MurkwellDialogueRunner::OnQuestGridExit);
}

void AddGridWords(MurkwellDialogueRunner& runner) {
    runner.AddCommand("ShowQuestGrid", &runner, &ShowQuestGrid);
    runner.AddFunction("GetLastQuestGridResult", &runner,
                       [&runner] { return static_cast<int>(runner.LastQuestGridResult); });
    runner.AddCommand("ClearQuestGrid", &runner, &ClearQuestGrid);
    runner.AddCommand("SellAllItemsInQuestGrid", &runner, &SellAllItemsInQuestGrid);
}

} // namespace murkwell
