/*
 * Puts four buttons on a tabbed panel and opens the window that belongs to the one clicked.
 * ShowFinish attaches the handlers and HideStart detaches them, so clicks are answered only
 * between the two. Each click handler hands its window and button to Open, which lets go of the
 * inventory tab, remembers the window and listens for the end of its hiding. OnWindowHidden then
 * drops that listener and takes the tab up again.
 */
#include "ui/cabin_panel.h"

#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "hold/inventory_panel_tab.h"
#include "ui/basic_button_wrapper.h"
#include "ui/controller_focus_grabber.h"
#include "ui/popup_window.h"
#include "ui/screen_side_switcher.h"
#include "ui/ui_controller.h"

namespace murkwell {

void CabinPanel::ShowFinish() {
    ApplicationEvents::Instance->TriggerUIWindowToggled(windowType, true);
    TabbedPanel::ShowFinish();
    FollowButtons(true);
    const auto& screens = Screens();
    // A button whose window isn't there is switched off. Open relies on this, since it uses the
    // window without a check of its own.
    mapButton->SetInteractable(bool(screens.mapWindow));
    journalButton->SetInteractable(bool(screens.journalWindow));
    messagesButton->SetInteractable(bool(screens.messagesWindow));
    encyclopediaButton->SetInteractable(bool(screens.encyclopediaWindow));
}

void CabinPanel::HideStart() {
    // The handlers go first, so that a click while the panel hides can't open a window.
    FollowButtons(false);
    ApplicationEvents::Instance->TriggerUIWindowToggled(windowType, false);
    TabbedPanel::HideStart();
}

void CabinPanel::FollowButtons(bool follow) {
    // The new state is stored and the old one compared in one step. A second FollowButtons(true)
    // finds true already there and returns, so no handler is added twice.
    if (std::exchange(hasAddedListeners, follow) == follow) return;
    const auto toggle = [&](const Ref<BasicButtonWrapper>& button, auto handler) {
        follow ? button->OnClick.Add(this, handler) : button->OnClick.Remove(this, handler);
        auto& selected = button->OnSelectAction;
        follow ? selected.Add(this, &CabinPanel::OnButtonSelected)
               : selected.Remove(this, &CabinPanel::OnButtonSelected);
    };
    toggle(mapButton, &CabinPanel::OnMapClicked);
    toggle(journalButton, &CabinPanel::OnJournalClicked);
    toggle(messagesButton, &CabinPanel::OnMessagesClicked);
    toggle(encyclopediaButton, &CabinPanel::OnEncyclopediaClicked);
}

void CabinPanel::OnButtonSelected() { Game().ScreenSideSwitcher->OnSideBecomeActive(ScreenSide); }

void CabinPanel::OnMapClicked() { Open(Screens().mapWindow, mapButton); }
void CabinPanel::OnJournalClicked() { Open(Screens().journalWindow, journalButton); }
void CabinPanel::OnMessagesClicked() { Open(Screens().messagesWindow, messagesButton); }
void CabinPanel::OnEncyclopediaClicked() { Open(Screens().encyclopediaWindow, encyclopediaButton); }

// The cargo can't be closed under the window.
void CabinPanel::Open(const Ref<PopupWindow>& window, const Ref<BasicButtonWrapper>& button) {
    // The next time that the grabber gives out the focus, it goes to the button that was clicked.
    button->SetSelectable(controllerFocusGrabber);
    Screens().inventoryPanelTab->Unsubscribe();
    openedWindow = window;
    // Added before Show, so that no hiding can go unheard. OnWindowHidden takes it off through
    // openedWindow, which must therefore still hold this window when it hides.
    openedWindow->OnHideComplete.Add(this, &CabinPanel::OnWindowHidden);
    openedWindow->Show();
}

void CabinPanel::OnWindowHidden() {
    // Open adds this listener at every click. If it stayed on, the next hiding of the same window
    // would be answered twice.
    openedWindow->OnHideComplete.Remove(this, &CabinPanel::OnWindowHidden);
    Screens().inventoryPanelTab->Subscribe();
}

void CabinPanel::Describe(TypeBuilder<CabinPanel>& type) {
    type.Base<TabbedPanel>();
    type.Fields<&CabinPanel::mapButton, &CabinPanel::journalButton, &CabinPanel::messagesButton,
                &CabinPanel::encyclopediaButton, &CabinPanel::controllerFocusGrabber, &CabinPanel::windowType>();
}

} // namespace murkwell
