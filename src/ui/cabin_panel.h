/*
 * Declares a tabbed panel whose four buttons each open a window, with the state that keeps its
 * listeners in pairs.
 */
#pragma once

#include "core/prelude.h"
#include "ui/tabbed_panel.h"
#include "ui/ui_enums.h"

namespace murkwell {

class BasicButtonWrapper;
class ControllerFocusGrabber;
class PopupWindow;

// The player's cabin, from where he opens the map, his journal, his messages and the encyclopedia.
class CabinPanel final : public TabbedPanel {
public:
    void ShowFinish() override;
    void HideStart() override;

    static void Describe(TypeBuilder<CabinPanel>& type);

private:
    void OnButtonSelected();
    void OnMapClicked();
    void OnJournalClicked();
    void OnMessagesClicked();
    void OnEncyclopediaClicked();
    void Open(const Ref<PopupWindow>& window, const Ref<BasicButtonWrapper>& button);
    void OnWindowHidden();
    void FollowButtons(bool follow);

    Ref<BasicButtonWrapper> mapButton;
    Ref<BasicButtonWrapper> journalButton;
    Ref<BasicButtonWrapper> messagesButton;
    Ref<BasicButtonWrapper> encyclopediaButton;
    Ref<ControllerFocusGrabber> controllerFocusGrabber;
    UIWindowType windowType = UIWindowType::CABIN;
    // True while the handlers are attached. Only FollowButtons changes it.
    bool hasAddedListeners = false;
    // The window opened last. It stays set after the hiding, until Open puts another in its place.
    Ref<PopupWindow> openedWindow;
};

} // namespace murkwell
