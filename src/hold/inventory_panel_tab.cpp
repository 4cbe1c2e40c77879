/*
 * Opens and closes the cargo for a toggle control, two back controls and a click on the tab. They
 * meet in OnTogglePressComplete, where the state of the screens decides what a press does. The
 * close actions are registered while the cargo opened here is showing, which isUsingAltAction
 * remembers. Events about held and hovered items switch the toggle action off while they last, and
 * OfferToggle brings it back along with its icon.
 */
#include "hold/inventory_panel_tab.h"

#include "abilities/spyglass_ui.h"
#include "boat/player.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/destination.h"
#include "docks/dock.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvester.h"
#include "hold/base_grid_mode_action_handler.h"
#include "hold/grid_manager.h"
#include "hold/net_tab.h"
#include "input/control_prompt_icon.h"
#include "input/murkwell_input_manager.h"
#include "story/murkwell_dialogue_runner.h"
#include "ui/slide_panel.h"
#include "ui/ui_controller.h"

namespace murkwell {

void InventoryPanelTab::OnCreated() {
    const MurkwellControlBindings& controls = *Input().Controls;
    const auto makeCloseAction = [](const Shared<InputAction>& control) {
        const auto action = MakeShared<MurkwellPlayerActionPress>("alt-close-cargo-action", control);
        action->SubmitAudioClip = Game().DefaultSubmitAudio();
        return action;
    };
    toggleAction = MakeShared<MurkwellPlayerActionPress>("prompt.cargo", controls.ToggleCargo);
    altCloseAction = makeCloseAction(controls.Back);
    altCloseActionSecondary = makeCloseAction(controls.BackSecondary);
    controlPromptIcon->Init(toggleAction);
}

InventoryPanelTab::Actions InventoryPanelTab::CloseActions() const { return {altCloseAction, altCloseActionSecondary}; }

void InventoryPanelTab::OnEnabled() {
    for (const auto& action : {toggleAction, altCloseAction, altCloseActionSecondary})
        Listen(action->OnPressComplete, &InventoryPanelTab::OnTogglePressComplete);
    GameEvents& events = Events();
    Listen(events.OnItemPickedUp, &InventoryPanelTab::OnItemPickedUp);
    Listen(events.OnItemPlaceComplete, &InventoryPanelTab::OnItemPlaceComplete);
    Listen(events.OnItemRemovedFromCursor, &InventoryPanelTab::OnItemRemovedFromCursor);
    Listen(events.OnItemHoveredChanged, &InventoryPanelTab::LeaveButtonToCatch);
    Listen(Input().OnInputChanged, &InventoryPanelTab::OnInputChanged);
    Listen(events.OnSpyglassToggled, &InventoryPanelTab::OnSpyglassToggled);
    Listen(events.OnTeleportBegin, &InventoryPanelTab::OnTeleportBegin);
    Listen(events.OnTeleportComplete, &InventoryPanelTab::OnTeleportComplete);
    // OnDisabled takes the close actions away but keeps the flag, so they have to be registered
    // again if the tab comes back while its cargo is still open.
    if (isUsingAltAction) Input().AddActionListener(CloseActions(), ActionLayer::PERSISTENT);
    Subscribe();
    OnSpyglassToggled(SpyglassUI::IsInUse()); // which a window may have put away
}

void InventoryPanelTab::OnDisabled() {
    Input().RemoveActionListener(CloseActions(), ActionLayer::PERSISTENT);
    Unsubscribe();
}

void InventoryPanelTab::Subscribe() { Input().AddActionListener({toggleAction}, ActionLayer::PERSISTENT); }
void InventoryPanelTab::Unsubscribe() { Input().RemoveActionListener({toggleAction}, ActionLayer::PERSISTENT); }

void InventoryPanelTab::OnTogglePressComplete() {
    const bool isLoading = !Game().Player;
    const auto& talks = Game().DialogueRunner; // have the controls before their first line hides the tab
    // Without a player the lines below, and OpenStorageOfDock, would have nothing to work on, so
    // loading has to be ruled out first.
    if (isTeleporting || isLoading || (talks && talks->IsDialogueRunning())) return;
    if (Screens().IsHarvesting) return Game().Player->Harvester->RequestExit();
    if (Screens().IsShowingQuestGrid) return;
    if (Screens().inventorySlidePanel->isShowing) {
        Close();
    } else {
        Open();
    }
}

void InventoryPanelTab::Open() {
    const SlidePanel& panel = *Screens().inventorySlidePanel;
    // OpenStorageOfDock has to stand last, for it shows a screen as a side effect. If it does, the
    // dock's storage takes the place of the plain cargo, and neither the close actions nor the
    // flag are set here.
    if (panel.isShowing || panel.willShow || OpenStorageOfDock()) return;
    Input().AddActionListener(CloseActions(), ActionLayer::PERSISTENT);
    isUsingAltAction = true;
    Grids().AddGridActionHandler(GridMode::DEFAULT);
    Screens().ToggleInventory(true);
}

bool InventoryPanelTab::OpenStorageOfDock() {
    const auto& dock = Game().Player->CurrentDock;
    if (!dock) return false;
    for (const auto& destination : dock->GetDestinations()) {
        if (!dynamic_cast<StorageDestination*>(destination.Get()) || !destination->IsAvailable()) continue;
        Screens().ShowDestination(destination);
        return true;
    }
    return false;
}

void InventoryPanelTab::Close() {
    // The cargo stays open while an item is in hand, so even a back button does nothing then.
    if (!Screens().inventorySlidePanel->isShowing || Grids().currentlyHeldObject) return;
    Screens().ToggleInventory(false);
    Grids().ClearActionHandlers();
    Input().RemoveActionListener(CloseActions(), ActionLayer::PERSISTENT);
    isUsingAltAction = false;
}

void InventoryPanelTab::OfferToggle() {
    toggleAction->Enable();
    controlPromptIcon->Init(toggleAction);
}

void InventoryPanelTab::OnItemPickedUp(Ref<GridObject> gridObject) {
    OfferToggle();
    if (gridObject) toggleAction->Disable(false);
}

void InventoryPanelTab::OnItemPlaceComplete(Ref<GridObject>, bool result) {
    // A failed placement leaves the item in hand, so the toggle stays off. In a swap this turns it
    // on, and the pick-up of the other item that follows turns it off again.
    if (result) OfferToggle();
}

void InventoryPanelTab::OnItemRemovedFromCursor(Ref<GridObject>) {
    // The item may have been merely hovered while another is held; then the toggle stays off.
    if (!Grids().currentlyHeldObject) OfferToggle();
}

// Controllers and fingers have the same button to take on board what lies in the net. Another one still closes it.
void InventoryPanelTab::LeaveButtonToCatch() {
    const GridManager& grids = Grids();
    // OnItemPickedUp has switched the toggle off for a held item, and hovering must not turn it on
    // again.
    if (grids.currentlyHeldObject) return;
    const auto& pointedAt = grids.currentlyHoveredObject;
    const bool isForCatch = pointedAt && !Input().IsUsingKeyboardMouse() && IsInNet(*pointedAt);
    if (!isForCatch) return OfferToggle();
    toggleAction->Disable(false);
    controlPromptIcon->Init(altCloseAction);
}

// The key that takes over from a controller counts, too. An action that has just been enabled would miss it.
void InventoryPanelTab::OnInputChanged() {
    const bool wasEnabled = toggleAction->Enabled();
    LeaveButtonToCatch();
    // Going from off to on here means that the action could not hear the press, so it is passed on
    // by hand. If it was on before, the action reports the press itself and a second call would
    // undo the first.
    const bool isFreeAgain = !wasEnabled && toggleAction->Enabled();
    if (isFreeAgain && Input().Controls->ToggleCargo->WasPressed()) OnTogglePressComplete();
}

void InventoryPanelTab::OnSpyglassToggled(bool enabled) {
    if (tabContainer) tabContainer->SetActive(!enabled);
}

void InventoryPanelTab::Describe(TypeBuilder<InventoryPanelTab>& type) {
    type.Base<Component>();
    type.Fields<&InventoryPanelTab::controlPromptIcon, &InventoryPanelTab::tabContainer>();
}

} // namespace murkwell
