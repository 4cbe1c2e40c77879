#pragma once

#include "engine/canvas/selectable.h"
#include "ui/popup_window.h"

namespace murkwell {

class CanvasGroupDisabler;
class ControllerFocusGrabber;
class TabbedPanelContainer;

// Base of windows with lists in tabs, over which the details of an entry open. The lists rest until these are closed;
// then the focus is back at the entry.
class ListWindow : public PopupWindow {
public:
    void OnCreated() override;
    void Hide(WindowHideMode windowHideMode) override;

    static void Describe(TypeBuilder<ListWindow>& type);

protected:
    void ShowWithTabs();
    void ShowDetails(const Ref<PopupWindow>& details, const Ref<Selectable>& entry);

    Ref<TabbedPanelContainer> tabbedPanelContainer;
    Ref<ControllerFocusGrabber> controllerFocusGrabber;
    Ref<CanvasGroupDisabler> canvasGroupDisabler;

private:
    void OnDetailsHidden();

    Ref<PopupWindow> openDetails;
};

} // namespace murkwell
