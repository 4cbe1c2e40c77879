/*
 * Switches the focus and the back actions between a window with tabbed lists and the details
 * opened over it. ShowDetails hands them over, and OnDetailsHidden takes them back once the
 * details report that they are hidden.
 */
#include "windows/list_window.h"

#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "ui/canvas_group_disabler.h"
#include "ui/controller_focus_grabber.h"
#include "ui/tabbed_panel_container.h"

namespace murkwell {

void ListWindow::OnCreated() {
    controllerFocusGrabber->SetEnabled(false);
    PopupWindow::OnCreated();
}

void ListWindow::ShowWithTabs() {
    controllerFocusGrabber->SetEnabled(true);
    PopupWindow::Show();
    tabbedPanelContainer->ShowStart();
    tabbedPanelContainer->ShowFinish();
}

void ListWindow::Hide(WindowHideMode windowHideMode) {
    // The details go first. If they report back during this call, OnDetailsHidden enables the
    // grabber, and the next line turns it off again.
    if (openDetails) openDetails->Hide(windowHideMode);
    controllerFocusGrabber->SetEnabled(false);
    PopupWindow::Hide(windowHideMode);
    tabbedPanelContainer->HideStart();
    tabbedPanelContainer->HideFinish();
}

// A way back shall close the details only.
void ListWindow::ShowDetails(const Ref<PopupWindow>& details, const Ref<Selectable>& entry) {
    // The entry is stored before the grabber is disabled, ready for when it is enabled again.
    controllerFocusGrabber->SetSelectable(entry);
    canvasGroupDisabler->Disable();
    controllerFocusGrabber->SetEnabled(false);
    Input().RemoveActionListener({backAction, backActionSecondary}, ActionLayer::POPUP_WINDOW);
    openDetails = details;
    // Listening starts before Show, so that no hiding is missed.
    details->OnHideComplete.Add(this, &ListWindow::OnDetailsHidden);
    details->Show();
}

void ListWindow::OnDetailsHidden() {
    // Empties openDetails, so that Hide won't hide these details again, and unsubscribes, because
    // the same details window may be opened for the next entry and would otherwise report twice.
    std::exchange(openDetails, {})->OnHideComplete.Remove(this, &ListWindow::OnDetailsHidden);
    Input().AddActionListener({backAction, backActionSecondary}, ActionLayer::POPUP_WINDOW);
    controllerFocusGrabber->SetEnabled(true);
    canvasGroupDisabler->Enable();
}

void ListWindow::Describe(TypeBuilder<ListWindow>& type) {
    type.Base<PopupWindow>();
    type.Fields<&ListWindow::tabbedPanelContainer, &ListWindow::controllerFocusGrabber,
                &ListWindow::canvasGroupDisabler>();
}

} // namespace murkwell
