/*
 * Fills a fresh grid with a spot's catch, by atrophy or by crab bait, and lets the player move it
 * to the hold. Show sets the mode and the spot first, since the texts and the filling depend on
 * them, then links the grid and slides the panel in. Item events are heard from Show to Hide and
 * keep the take-all button in step with the grid. The visit ends by itself only when taking
 * everything has emptied the grid.
 */
#include "fishing/quick_harvest_grid_panel.h"

#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/canvas/image.h"
#include "engine/localisation/localised_text.h"
#include "engine/reflection/type_builder.h"
#include "fishing/catches.h"
#include "fishing/harvest_poi.h"
#include "fishing/harvester.h"
#include "hold/grid_ui.h"
#include "ui/basic_button_wrapper.h"
#include "ui/slide_panel.h"

namespace murkwell {
namespace {

void Trace(const char* text) { CustomDebug::EditorLog(std::string("[QuickHarvestGridPanel] ") + text); }

} // namespace

void QuickHarvestGridPanel::OnEnabled() {
    // Connected when the panel is enabled, not with each Show, so Hide leaves these two alone.
    Listen(slidePanel->OnHideFinish, &QuickHarvestGridPanel::OnHideFinish);
    Listen(takeAllButton->OnClick, &QuickHarvestGridPanel::OnTakeAllButtonClicked);
}

void QuickHarvestGridPanel::Show(Ref<HarvestPOI> newHarvestPOI, QuickHarvestGridMode newMode) {
    mode = newMode;
    harvestPOI = newHarvestPOI;
    ShowTexts();
    GameEvents& events = Events();
    events.OnItemPlaceComplete.Add(this, &QuickHarvestGridPanel::OnItemPlaceComplete);
    events.OnItemRemovedFromCursor.Add(this, &QuickHarvestGridPanel::RefreshTakeAllButton);

    gridContents = MakeShared<SerializableGrid>();
    // Both modes use the grid layout stored under the ATROPHY key, crab bait too.
    gridContents->Init(Config().GetGridConfigForKey(GridKey::ATROPHY), false);
    // Filled before it is linked and announced, so that the view and the listeners of
    // TriggerQuickHarvest get the finished catch.
    mode == QuickHarvestGridMode::ATROPHY ? PopulateGridForAtrophy() : PopulateGridForCrabBait();

    gridUI->SetLinkedGrid(gridContents);
    container->SetActive(true);
    slidePanel->Toggle(true, false, false);
    events.TriggerFishCaught();
    events.TriggerQuickHarvest(gridContents->spatialItems, mode);
    // Comes after SetLinkedGrid, because the button is judged by the grid that gridUI shows.
    RefreshTakeAllButton();
}

void QuickHarvestGridPanel::ShowTexts() {
    const bool isAtrophy = mode == QuickHarvestGridMode::ATROPHY;
    // Whatever is not ATROPHY gets the crab bait texts and picture, the same split as in Show.
    titleTextField->SetReference(isAtrophy ? atrophyTitleText : crabBaitTitleText);
    descriptionTextField->SetReference(isAtrophy ? atrophyDescriptionText : crabBaitDescriptionText);
    gridBackgroundImage->SetSprite(isAtrophy ? atrophyBackgroundImage : crabPotBackgroundImage);
}

void QuickHarvestGridPanel::Hide() {
    GameEvents& events = Events();
    events.OnItemPlaceComplete.Remove(this, &QuickHarvestGridPanel::OnItemPlaceComplete);
    events.OnItemRemovedFromCursor.Remove(this, &QuickHarvestGridPanel::RefreshTakeAllButton);
    slidePanel->Toggle(false, false, false);
}

void QuickHarvestGridPanel::PopulateGridForAtrophy() {
    Trace("PopulateGridForAtrophy()");
    CatchAllByAtrophy(*harvestPOI, *gridContents);
}

void QuickHarvestGridPanel::PopulateGridForCrabBait() {
    Trace("PopulateGridForCrabBait()");
    CatchAllByCrabBait(*harvestPOI, *gridContents);
}

void QuickHarvestGridPanel::EmptyGridIntoInventory() {
    Trace("EmptyGridIntoInventory()");
    MoveToHold(*gridContents);
}

void QuickHarvestGridPanel::OnTakeAllButtonClicked() {
    Trace("OnTakeAllButtonClicked()");
    EmptyGridIntoInventory();
    RefreshTakeAllButton();
    // Items that found no room keep the panel open, so that the player can still place them by
    // hand.
    if (gridContents->spatialItems.empty()) Game().Player->Harvester->RequestExit();
}

void QuickHarvestGridPanel::OnItemPlaceComplete(Ref<GridObject> /*gridObject*/, bool result) {
    // A placement that failed leaves the button as it was.
    if (result) RefreshTakeAllButton();
}

void QuickHarvestGridPanel::RefreshTakeAllButton() {
    takeAllButton->SetInteractable(!gridUI->linkedGrid->spatialItems.empty());
}

void QuickHarvestGridPanel::Describe(TypeBuilder<QuickHarvestGridPanel>& type) {
    using Panel = QuickHarvestGridPanel;
    type.Base<Component>();
    type.Fields<&Panel::container, &Panel::slidePanel, &Panel::gridUI, &Panel::takeAllButton, &Panel::titleTextField,
                &Panel::descriptionTextField, &Panel::atrophyTitleText, &Panel::atrophyDescriptionText,
                &Panel::crabBaitTitleText, &Panel::crabBaitDescriptionText, &Panel::atrophyBackgroundImage,
                &Panel::crabPotBackgroundImage, &Panel::gridBackgroundImage>();
}

} // namespace murkwell
