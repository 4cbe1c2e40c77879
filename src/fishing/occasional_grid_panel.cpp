/*
 * Runs the panel of a placed crab pot, working directly on the pot's saved record and its grid.
 * Show takes the record from the harvest spot, counts what is new, links the grid and fills in
 * depth and durability. The item events are heard from Show to Hide, the buttons only from the end
 * of the slide in to the start of the slide out. The record is let go when the slide out has
 * finished. Taking everything or picking up the pot goes through MoveToHold and then checks
 * whether the grid is empty.
 */
#include "fishing/occasional_grid_panel.h"

#include <algorithm>

#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/canvas/image.h"
#include "engine/localisation/localised_text.h"
#include "engine/reflection/type_builder.h"
#include "fishing/catches.h"
#include "fishing/harvest_poi.h"
#include "fishing/harvester.h"
#include "fishing/serialized_crab_pot_poi_data.h"
#include "hold/grid_ui.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "sound/audio_player.h"
#include "texts/language_manager.h"
#include "ui/basic_button_wrapper.h"
#include "ui/slide_panel.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

void Refuse() { Screens().ShowNotification(NotificationType::ERROR, "notification.crab-pot-pickup-failed"); }

} // namespace

void OccasionalGridPanel::OnEnabled() {
    // Without a slide panel nothing would ever connect the buttons, as that happens in
    // OnShowFinish.
    if (!slidePanel) return;
    Listen(slidePanel->OnShowFinish, &OccasionalGridPanel::OnShowFinish);
    Listen(slidePanel->OnHideStart, &OccasionalGridPanel::OnHideStart);
    Listen(slidePanel->OnHideFinish, &OccasionalGridPanel::OnHideFinish);
}

void OccasionalGridPanel::Show(Ref<HarvestPOI> newHarvestPOI) {
    harvestPOI = newHarvestPOI;
    placedPOIData = harvestPOI->Harvestable().As<SerializedCrabPotPOIData>();
    // Leaves before any event is subscribed, so a failed Show needs no Hide to undo it.
    if (!placedPOIData) return CustomDebug::LogError("[OccasionalGridPanel] There is no pot at " + harvestPOI->Name());
    GameEvents& events = Events();
    events.OnItemPlaceComplete.Add(this, &OccasionalGridPanel::OnItemPlaceComplete);
    events.OnItemRemovedFromCursor.Add(this, &OccasionalGridPanel::OnItemRemovedFromCursor);
    deployableItemData = Items().GetItemDataById<DeployableItemData>(placedPOIData->deployableItemId);
    deployableNameTextField->SetReference(deployableItemData->itemNameKey);
    CountNewCatches();

    gridUI->SetLinkedGrid(placedPOIData->grid);
    container->SetActive(true);
    slidePanel->Toggle(true, false, false);
    events.TriggerFishCaught();
    ShowDepth();
    // Reads the grid linked to gridUI, so it has to follow SetLinkedGrid.
    RefreshButtonValidity();
    RefreshDurabilityUI();
    if (const auto& audio = Game().AudioPlayer) audio->PlaySFX(openSFX, AudioLayer::SFX_UI, 1, 1);
}

// The grid's view marks them as seen, so that each counts once.
void OccasionalGridPanel::CountNewCatches() {
    for (const auto& item : placedPOIData->grid->spatialItems) {
        if (item->seen) continue;
        const auto kind = item->GetItemData<SpatialItemData>();
        // Only fish add to the tally, but every unseen item raises the event. Three new items, two
        // of them fish, add 2 and raise it three times.
        if (kind && kind->itemSubtype == ItemSubtype::FISH) Record().SetPotCrabsCaught(Record().PotCrabsCaught() + 1);
        Events().TriggerPotCatch(item);
    }
}

void OccasionalGridPanel::ShowDepth() {
    const float depth = placedPOIData->depth;
    RectTransform& bar = depthBar->Rectangle();
    // At a depth of 0.5, with a full height of 400 and an offset of 20, the bar is 180 high. The
    // icon then goes 180 below the bar's anchored position and keeps its own x.
    bar.SetHeight(depth * depthBarFullHeight - depthBarIconOffsetY);
    RectTransform& icon = depthBarIcon->Rectangle();
    icon.SetAnchoredPosition({icon.AnchoredPosition().x, bar.AnchoredPosition().y - bar.Height()});
    depthBarText->SetText(Items().GetFormattedDepthString(depth));
}

void OccasionalGridPanel::Hide() {
    // The spot and the record stay set while the panel slides out; OnHideFinish drops the record.
    GameEvents& events = Events();
    events.OnItemPlaceComplete.Remove(this, &OccasionalGridPanel::OnItemPlaceComplete);
    events.OnItemRemovedFromCursor.Remove(this, &OccasionalGridPanel::OnItemRemovedFromCursor);
    slidePanel->Toggle(false, false, false);
}

void OccasionalGridPanel::OnShowFinish() {
    // Clicks count only once the panel is fully in. Both handlers use placedPOIData without a
    // check, so they must not outlast it.
    takeAllButton->OnClick.Add(this, &OccasionalGridPanel::OnTakeAllButtonClicked);
    pickupButton->OnClick.Add(this, &OccasionalGridPanel::OnPickupButtonClicked);
}

void OccasionalGridPanel::OnHideStart() {
    takeAllButton->OnClick.Remove(this, &OccasionalGridPanel::OnTakeAllButtonClicked);
    pickupButton->OnClick.Remove(this, &OccasionalGridPanel::OnPickupButtonClicked);
}

void OccasionalGridPanel::OnHideFinish() {
    container->SetActive(false);
    placedPOIData = nullptr;
}

void OccasionalGridPanel::TryRepairCurrentCrabPot() {
    // A closed panel has no record, and then there is nothing to repair.
    if (!placedPOIData) return;
    placedPOIData->SetDurability(deployableItemData->maxDurabilityDays);
    RefreshDurabilityUI();
}

void OccasionalGridPanel::RefreshDurabilityUI() {
    const float left = placedPOIData->GetDurability();
    const float most = deployableItemData->maxDurabilityDays;
    Game().LanguageManager->FormatTimeStringForDurability(left, most, durabilityTextField,
                                                          "label.deployable.durability-value");
    durabilityTextField->SetEnabled(true);
    // 3 days left of 4 fill the bar to 0.75. A maximum of 0 gives an empty bar instead of a
    // division by zero.
    durabilityBar->SetFillAmount(most > 0 ? left / most : 0);
}

void OccasionalGridPanel::RefreshButtonValidity() {
    takeAllButton->SetInteractable(!gridUI->linkedGrid->spatialItems.empty());
}

void OccasionalGridPanel::OnItemPlaceComplete(Ref<GridObject> /*gridObject*/, bool result) {
    // The spot is told even when the placement failed; the button needs a new look only after a
    // success.
    if (harvestPOI) harvestPOI->OnStockUpdated();
    if (result) RefreshButtonValidity();
}

void OccasionalGridPanel::OnItemRemovedFromCursor() {
    if (harvestPOI) harvestPOI->OnStockUpdated();
    RefreshButtonValidity();
}

void OccasionalGridPanel::EmptyDeployableIntoInventory() {
    // What finds no room stays in the pot's grid, so callers look at the grid afterwards to learn
    // whether all of it went.
    MoveToHold(*placedPOIData->grid);
    harvestPOI->OnStockUpdated();
    RefreshButtonValidity();
}

void OccasionalGridPanel::OnTakeAllButtonClicked() {
    CustomDebug::EditorLog("[OccasionalGridPanel] OnTakeAllButtonClicked()");
    EmptyDeployableIntoInventory();
    // The player leaves the spot only if the pot is empty. Otherwise the panel stays open with the
    // rest and a notice appears.
    placedPOIData->grid->spatialItems.empty() ? Game().Player->Harvester->RequestExit() : Refuse();
}

void OccasionalGridPanel::OnPickupButtonClicked() {
    CustomDebug::EditorLog("[OccasionalGridPanel] OnPickupButtonClicked()");
    // Once the pot is picked up its record is off the list, so a further click during the same
    // visit does nothing.
    if (!IsDeployed()) return;
    if (!placedPOIData->grid->spatialItems.empty()) EmptyDeployableIntoInventory();
    IntVector3 place;
    // Room for the pot is sought after the catch has moved, because the catch may take that very
    // place. If there is none, the catch stays in the hold and the pot in the water.
    const bool hasRoom = Hold().FindPositionForObject(deployableItemData.Get(), place);
    placedPOIData->grid->spatialItems.empty() && hasRoom ? PickUp(place) : Refuse();
}

bool OccasionalGridPanel::IsDeployed() const {
    return std::ranges::count(Record().serializedCrabPotPOIs, placedPOIData) > 0;
}

// Harvest mode ends first, while its spot is still there; it goes on while the player holds something.
void OccasionalGridPanel::PickUp(const IntVector3& place) {
    Harvester& harvester = *Game().Player->Harvester;
    harvester.RequestExit();
    // If the harvester is still at work the exit was turned down, and the pot is left where it is.
    if (harvester.IsEnabled()) return;
    ItemManager& items = Items();
    const auto pot = items.CreateItem<SpatialItemInstance>(deployableItemData.Get());
    // The new item takes over the wear of the pot, so picking it up does not repair it.
    pot->durability = placedPOIData->GetDurability();
    RemoveDeployable();
    items.AddObjectToInventory(pot, place, true);
}

void OccasionalGridPanel::RemoveDeployable() {
    // Both have to go: the record, or IsDeployed would still find the pot, and the object, which
    // stands for it in the scene.
    std::erase(Record().serializedCrabPotPOIs, placedPOIData);
    Destroy(harvestPOI->object);
}

void OccasionalGridPanel::Describe(TypeBuilder<OccasionalGridPanel>& type) {
    using Panel = OccasionalGridPanel;
    type.Base<Component>();
    type.Fields<&Panel::container, &Panel::slidePanel, &Panel::gridUI, &Panel::deployableNameTextField,
                &Panel::durabilityTextField, &Panel::takeAllButton, &Panel::pickupButton, &Panel::durabilityBar,
                &Panel::depthBar, &Panel::depthBarIcon, &Panel::depthBarFullHeight, &Panel::depthBarText,
                &Panel::depthBarIconOffsetY, &Panel::openSFX>();
}

} // namespace murkwell
