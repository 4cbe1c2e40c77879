/*
 * Ties a destination to a popup window, so that the window's life decides the visit. ShowMainUI in
 * the two derived types hides the dialogue view and hands a window to Open, which shows it and
 * waits for it to be hidden. OnWindowHideComplete then leaves the destination.
 */
#include "docks/popup_destination_ui.h"

#include "core/custom_debug.h"
#include "core/managers.h"
#include "docks/destination.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "ui/ui_controller.h"
#include "windows/research_window.h"
#include "windows/upgrade_window.h"

namespace murkwell {

void PopupDestinationUI::Open(const Ref<PopupWindow>& newWindow) {
    window = newWindow;
    window->Show();
    window->OnHideComplete.Add(this, &PopupDestinationUI::OnWindowHideComplete);
}

void PopupDestinationUI::OnWindowHideComplete() {
    CustomDebug::EditorLog("[" + Name() + "] OnWindowHideComplete()");
    // Open subscribes at each visit, so this removal keeps one callback per opening.
    window->OnHideComplete.Remove(this, &PopupDestinationUI::OnWindowHideComplete);
    Input().SetActiveActionLayer(ActionLayer::UI_WINDOW);
    // Leaves on the player's behalf, as the constructor turned this screen's own input off.
    OnLeavePressComplete();
}

void ResearchDestinationUI::ShowMainUI() {
    BaseDestinationUI::ShowMainUI();
    Screens().HideDialogueView();
    Open(Screens().researchWindow);
}

void UpgradeDestinationUI::ShowMainUI() {
    BaseDestinationUI::ShowMainUI();
    UIController& screens = Screens();
    screens.HideDialogueView();
    const auto place = destination.As<UpgradeDestination>();
    // Set before Open shows the window. A destination of another type gives a null place, and the
    // content stays off.
    screens.upgradeWindow.As<UpgradeWindow>()->SetAllowHullTier5Content(place && place->allowHullTier5Content);
    Open(screens.upgradeWindow);
}

void PopupDestinationUI::Describe(TypeBuilder<PopupDestinationUI>& type) { type.Base<BaseDestinationUI>(); }
void ResearchDestinationUI::Describe(TypeBuilder<ResearchDestinationUI>& type) { type.Base<PopupDestinationUI>(); }
void UpgradeDestinationUI::Describe(TypeBuilder<UpgradeDestinationUI>& type) { type.Base<PopupDestinationUI>(); }

} // namespace murkwell
