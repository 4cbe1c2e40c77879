/*
 * Turns the events of the single slots into what the whole window allows. A click takes away the
 * back action and the buttons of all slots, and a failed load gives both back. A deletion takes
 * only the back action, until it is resolved.
 */
#include "saves/save_slot_window.h"

#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "saves/save_manager.h"
#include "saves/save_slot_ui.h"

namespace murkwell {

void SaveSlotWindow::OnCreated() {
    Game().SaveManager->LoadAllIntoMemory();
    PopupWindow::OnCreated();
    for (const auto& slot : saveSlots) {
        slot->SaveSlotClicked.Add(this, &SaveSlotWindow::OnSlotClicked);
        slot->SaveSlotSelected.Add(this, &SaveSlotWindow::OnSlotSelected);
        slot->SaveSlotDeleteRequested.Add(this, &SaveSlotWindow::RemoveActionListener);
        slot->SaveSlotDeleteResolved.Add(this, &SaveSlotWindow::OnDeleteResolved);
        slot->SaveSlotUnableToLoad.Add(this, &SaveSlotWindow::OnSlotUnableToLoad);
    }
}

void SaveSlotWindow::OnSlotClicked() {
    RemoveActionListener();
    // The clicked slot is among them. OnSlotUnableToLoad must undo exactly what is done here, or
    // the window stays without input.
    for (const auto& slot : saveSlots) slot->DisableButtons();
}

void SaveSlotWindow::OnSlotUnableToLoad() {
    AddActionListener();
    for (const auto& slot : saveSlots) slot->EnableButtons();
}

// The scene changes with the window still open.
void SaveSlotWindow::OnSlotSelected() {
    Input().SetActiveActionLayer(ActionLayer::SYSTEM);
    // The false reports the window as closed, though it is still open.
    ApplicationEvents::Instance->TriggerUIWindowToggled(windowType, false);
}

void SaveSlotWindow::OnDeleteResolved() {
    // Memory may still hold the deleted save, so all are read again. This also happens when the
    // player kept it.
    Game().SaveManager->LoadAllIntoMemory();
    AddActionListener();
}

void SaveSlotWindow::AddActionListener() { Input().AddActionListener({backAction}, ActionLayer::POPUP_WINDOW); }

void SaveSlotWindow::RemoveActionListener() { Input().RemoveActionListener({backAction}, ActionLayer::POPUP_WINDOW); }

void SaveSlotWindow::Describe(TypeBuilder<SaveSlotWindow>& type) {
    type.Base<PopupWindow>();
    type.Fields<&SaveSlotWindow::saveSlots>();
}

} // namespace murkwell
