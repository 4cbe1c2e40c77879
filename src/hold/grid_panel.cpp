/*
 * Ties a grid's input, selection and cursor to the showing and hiding of its page. Input is
 * switched on when showing finishes and off as soon as hiding starts, and other code hears of both
 * through the window event. The net's page builds on this: it chooses its grid first, then keeps
 * the title and durability up to date for as long as it listens for repairs.
 */
#include "hold/grid_panel.h"

#include "core/application_events.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "hold/cursor_proxy.h"
#include "hold/grid_manager.h"
#include "hold/grid_ui.h"
#include "items/item_data.h"
#include "saves/save_data.h"
#include "texts/language_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {

void GridPanel::ShowStart() {
    TabbedPanel::ShowStart();
    Grids().ClearLastSelectedCell();
}

void GridPanel::ShowFinish() {
    // Set before any cell is selected below, and written on each showing, so a value from an
    // earlier harvest doesn't linger.
    Grids().suppressNextSelectUpdate = Screens().IsHarvesting;
    Grids().cursorProxy->UpdateShouldShowCursor();
    ApplicationEvents::Instance->TriggerUIWindowToggled(windowType, true);
    grid->EnableInput();
    if (selectFirstCellOnShow) grid->SelectFirstPlaceableCell();
    Grids().ClearLastSelectedCell();
    Grids().TrySelectCellUnderCursor();
}

void GridPanel::HideStart() {
    TabbedPanel::HideStart();
    grid->DisableInput();
    Grids().cursorProxy->Hide();
    ApplicationEvents::Instance->TriggerUIWindowToggled(windowType, false);
}

void GridPanel::HideFinish() {
    Grids().ClearLastSelectedCell();
    TabbedPanel::HideFinish();
}

void GridPanel::SwitchToSide() { grid->SelectFirstPlaceableCell(); }

void NetPanel::ShowStart() {
    // The key must be in place before the grid's view is switched on, because the view looks up
    // its saved grid by it at that moment.
    gridUI->gridKey = Record().GetCurrentTrawlNetGridKey();
    GridPanel::ShowStart();
    // Called once by hand, since the event reports only later repairs.
    RefreshUI();
    Events().OnItemsRepaired.Add(this, &NetPanel::RefreshUI);
}

void NetPanel::HideStart() {
    GridPanel::HideStart();
    Events().OnItemsRepaired.Remove(this, &NetPanel::RefreshUI);
}

void NetPanel::RefreshUI() {
    const auto net = Record().EquippedTrawlNetInstance();
    localizedTitleTextField->object->SetActive(bool(net));
    localizedDurabilityTextField->object->SetActive(bool(net));
    // Without a net there is nothing to read, and the lines below would follow an empty reference.
    if (!net) return;
    const auto kind = net->GetItemData<DeployableItemData>();
    localizedTitleTextField->SetReference(kind->itemNameKey);
    durabilityBar->SetFillAmount(net->durability / kind->maxDurabilityDays);
    Game().LanguageManager->FormatTimeStringForDurability(
        net->durability, kind->maxDurabilityDays, *localizedDurabilityTextField, "label.deployable.durability-value");
}

void GridPanel::Describe(TypeBuilder<GridPanel>& type) {
    type.Base<TabbedPanel>();
    type.Fields<&GridPanel::grid, &GridPanel::windowType, &GridPanel::selectFirstCellOnShow>();
}

void NetPanel::Describe(TypeBuilder<NetPanel>& type) {
    type.Base<GridPanel>();
    type.Fields<&NetPanel::localizedTitleTextField, &NetPanel::localizedDurabilityTextField, &NetPanel::durabilityBar,
                &NetPanel::gridUI>();
}

} // namespace murkwell
