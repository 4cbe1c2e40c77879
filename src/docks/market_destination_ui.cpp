/*
 * Runs the screen of a shop. ShowMainUI picks the shelves on offer, opens the panels and starts to
 * listen for tab changes, which OnLeavePressComplete undoes. ConfigureActionHandlers gives the
 * grid manager the handlers for trading and repair, and maintenance mode takes the trading ones
 * away and brings them back. The grid key of marketGridUI is shared state: OfferShelves and tab
 * changes set it, and the panel code reads NONE as a shop without a shelf to show. The prompt to
 * sell everything follows the active action set and the input device.
 */
#include "docks/market_destination_ui.h"

#include "boat/player.h"
#include "core/enum_helper.h"
#include "core/game_manager.h"
#include "docks/market_destination.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "hold/buy_mode_action_handler.h"
#include "hold/grid_manager.h"
#include "hold/grid_ui.h"
#include "hold/repair_action_handler.h"
#include "hold/sell_mode_action_handler.h"
#include "input/murkwell_input_manager.h"
#include "input/murkwell_player_action_set.h"
#include "input/on_screen_control_manager.h"
#include "texts/language_manager.h"
#include "ui/player_tabs.h"
#include "ui/slide_panel.h"
#include "ui/tabbed_panel_container.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

void SetAllActive(const std::vector<Ref<SceneObject>>& objects, bool active) {
    for (const auto& object : objects) object->SetActive(active);
}

} // namespace

// The destination must be set and be a market. The cast is to a reference, so another type throws
// std::bad_cast instead of giving null.
MarketDestination& MarketDestinationUI::Market() const { return dynamic_cast<MarketDestination&>(*destination); }

void MarketDestinationUI::OnEnabled() {
    BaseDestinationUI::OnEnabled();
    Listen(Input().OnPlayerActionSetChanged, &MarketDestinationUI::UpdateSellAllPrompt);
    Listen(Input().OnInputChanged, &MarketDestinationUI::OnInputChanged);
    // The events report later changes only, so the set that is active now has to be applied by
    // hand.
    UpdateSellAllPrompt(Input().GetActiveActionSet());
}

void MarketDestinationUI::ConfigureActionHandlers() {
    GridManager& grids = Grids();
    // This method runs again when maintenance ends, and the repair handler is still registered
    // then. The lookup keeps a second one from being added.
    if (Market().allowRepairs && !grids.GetActionHandlerOfType<RepairActionHandler>())
        repairActionHandler = grids.AddGridActionHandler(GridMode::MAINTENANCE).As<RepairActionHandler>();
    // In repair mode the trading handlers stay out; OnMaintenanceModeToggled calls this method
    // again once the mode is over.
    if (grids.IsInRepairMode) return;
    AddTradingHandlers();
}

void MarketDestinationUI::AddTradingHandlers() {
    GridManager& grids = Grids();
    grids.AddGridActionHandler(GridMode::DEFAULT);
    grids.AddGridActionHandler(GridMode::EQUIPMENT);
    if (Market().allowStorageAccess) grids.AddGridActionHandler(GridMode::STORAGE);
    Game().Player->CanMoveInstalledItems = true;

    if (const auto buying = grids.AddGridActionHandler(GridMode::BUY).As<BuyModeActionHandler>())
        buying->SetDestination(destination);
    // Mirrors MarketDestination::Buys: a list of specific items rules out selling by type, so just
    // one of the two modes is added.
    const GridMode sellMode = Market().specificItemsBought.empty() ? GridMode::SELL_TYPE : GridMode::SELL_SPECIFIC;
    if (const auto selling = grids.AddGridActionHandler(sellMode).As<SellModeActionHandler>()) {
        selling->SetDestination(destination);
        selling->SetDestinationUI(this);
    }
}

void MarketDestinationUI::OnMaintenanceModeToggled(bool isActive) {
    // IsInRepairMode must already be false at this point, or ConfigureActionHandlers returns
    // before it restores trading.
    if (!isActive) return ConfigureActionHandlers();
    // MAINTENANCE is left out, since its handler has to keep working during repairs. Both sell
    // modes are named because the one in use depends on the shop.
    for (const GridMode mode : {GridMode::DEFAULT, GridMode::EQUIPMENT, GridMode::STORAGE, GridMode::BUY,
                                GridMode::SELL_SPECIFIC, GridMode::SELL_TYPE})
        Grids().RemoveGridActionHander(mode);
}

void MarketDestinationUI::ShowMainUI() {
    BaseDestinationUI::ShowMainUI();
    Screens().HideDialogueView();
    // Sets the shop's own name first; OnMarketTabChanged later replaces it with the title of the
    // chosen shelf.
    if (localizedTitleString && !destination->titleKey.IsEmpty())
        localizedTitleString->SetReference(destination->titleKey);
    if (repairButtons) repairButtons->SetActive(Market().allowRepairs);
    // Must come before ShowMarketPanel, which reads the grid key chosen here.
    OfferShelves();
    Screens().playerTabbedPanel->RequestShowablePanels(destination->playerInventoryTabIndexesToShow);
    Screens().playerTabbedPanel->OnTabChanged.Add(this, &MarketDestinationUI::OnPlayerTabChanged);
    inventorySlidePanel->Toggle(true, false, false);
    ShowMarketPanel();
}

// A shelf shows once its talks were had; one without shows with the shelf before it.
void MarketDestinationUI::OfferShelves() {
    // Clears the key of an earlier visit, so that the loop can tell whether a shelf has been
    // chosen yet.
    marketGridUI->gridKey = GridKey::NONE;
    const auto& tabs = Market().marketTabs;
    std::vector<int> shownTabs;
    bool isShown = true;
    for (int i = 0; i < static_cast<int>(tabs.size()); ++i) {
        // The flag carries over to the shelves after this one. If shelf 0 is locked by dialogue,
        // shelf 1 has no such lock and shelf 2 is unlocked by dialogue, the flag runs false,
        // false, true and only shelf 2 is shown. Plain shelves at the start show, since the flag
        // begins as true.
        if (tabs[i].isUnlockedBasedOnDialogue) isShown = tabs[i].IsUnlocked();
        if (isShown) {
            // The first shown shelf with a key supplies the opening grid; later ones leave it
            // alone.
            if (marketGridUI->gridKey == GridKey::NONE) marketGridUI->gridKey = tabs[i].gridKey;
            if (marketTabbedPanel) marketTabbedPanel->SetTabImage(i, tabs[i].tabSprite);
            shownTabs.push_back(i);
        }
        // Without a tabbed panel there is nothing to switch with, so the first shelf alone is
        // considered.
        if (!marketTabbedPanel) return;
    }
    marketTabbedPanel->RequestShowablePanels(shownTabs);
    marketTabbedPanel->OnTabChanged.Add(this, &MarketDestinationUI::OnMarketTabChanged);
}

void MarketDestinationUI::ShowMarketPanel() {
    if (marketGridUI->gridKey != GridKey::NONE) return marketSlidePanel->Toggle(true, false, false);
    // A shop with no grid still opens this panel under touch controls, provided that its window is
    // of the MARKET type.
    const bool isTouched = OnScreenControlManager::IsInUse();
    if (isTouched && windowType == UIWindowType::MARKET) marketSlidePanel->Toggle(true, false, true);
}

void MarketDestinationUI::OnMarketTabChanged(int index) {
    // The index counts through marketTabs, hidden shelves included, because SetTabImage and
    // shownTabs use the same numbering. An index out of range throws.
    const MarketTabConfig& tab = Market().marketTabs.at(index);
    marketGridUI->gridKey = tab.gridKey;
    if (localizedTitleString) localizedTitleString->SetReference(tab.titleKey);
}

void MarketDestinationUI::OnPlayerTabChanged(int index) {
    // The handler is null where this screen added none, as in a shop without repairs.
    if (repairActionHandler) repairActionHandler->SetIsOnCargoTab(index == PlayerTab::CARGO);
}

void MarketDestinationUI::OnInputChanged() {
    // Runs the stored set through again, so that the prompt is rebuilt for the new device.
    UpdateSellAllPrompt(activeActionSet);
    // With no grid the panel depends on touch input alone, so it opens or closes as the player
    // changes device.
    if (marketGridUI->gridKey == GridKey::NONE) marketSlidePanel->Toggle(Input().IsUsingTouchInput(), false, true);
}

bool MarketDestinationUI::SellsAll(const MurkwellPlayerActionBase& action) const {
    // The destination is tested first because Market dereferences it, and an action set can change
    // while none is set. An action is recognised by its prompt string, which must equal the one in
    // the shop's data.
    return destination && Market().allowBulkSell && action.promptString == Market().bulkSellPromptString;
}

// The button belongs to the last action of the set, which is the one that sells everything, if there is one.
void MarketDestinationUI::UpdateSellAllPrompt(Shared<MurkwellPlayerActionSet> actionSet) {
    // Kept before the early return, so that OnInputChanged works with the latest set.
    activeActionSet = std::move(actionSet);
    if (!activeActionSet || activeActionSet->PlayerActions().empty()) return;
    for (const auto& action : activeActionSet->PlayerActions()) {
        const bool sellsAll = SellsAll(*action);
        if (sellsAll) ShowSellAllButton(*action);
        // Each pass overwrites the one before. In a set of two where only the first sells
        // everything, the button is switched on and then off again.
        if (sellAllButton) sellAllButton->SetActive(sellsAll);
    }
}

void MarketDestinationUI::ShowSellAllButton(const MurkwellPlayerActionBase& action) {
    // The icons come in two groups and one is shown: a bulk sale that includes fish gets the fish
    // icons, even if it covers other subtypes too.
    const bool isForFish = EnumHelper::Contains(Market().bulkItemSubtypesBought, ItemSubtype::FISH);
    SetAllActive(fishIcons, isForFish);
    SetAllActive(trinketIcons, !isForFish);
    for (const auto& text : sellAllStrings) {
        text->SetArguments(action.LocalizationArguments);
        text->SetReference(LanguageManager::STRING_TABLE, action.promptString);
        text->Refresh();
    }
}

void MarketDestinationUI::OnLeavePressComplete() {
    inventorySlidePanel->Toggle(false, false, false);
    marketSlidePanel->Toggle(false, false, false);
    // Undoes the subscriptions from ShowMainUI and OfferShelves. Left in place, they would let tab
    // changes reach this screen after it was left.
    if (marketTabbedPanel) marketTabbedPanel->OnTabChanged.Remove(this, &MarketDestinationUI::OnMarketTabChanged);
    Screens().playerTabbedPanel->OnTabChanged.Remove(this, &MarketDestinationUI::OnPlayerTabChanged);
    repairActionHandler = nullptr;
    BaseDestinationUI::OnLeavePressComplete();
}

void MarketDestinationUI::Describe(TypeBuilder<MarketDestinationUI>& type) {
    type.Base<BaseDestinationUI>();
    type.Fields<&MarketDestinationUI::inventorySlidePanel, &MarketDestinationUI::marketSlidePanel,
                &MarketDestinationUI::marketTabbedPanel, &MarketDestinationUI::marketGridUI,
                &MarketDestinationUI::localizedTitleString, &MarketDestinationUI::sellAllStrings,
                &MarketDestinationUI::fishIcons, &MarketDestinationUI::trinketIcons,
                &MarketDestinationUI::sellAllButton, &MarketDestinationUI::repairButtons>();
}

} // namespace murkwell
