#pragma once

#include <vector>

#include "core/prelude.h"
#include "ui/popup_window.h"
#include "upgrades/upgrade_data.h"

namespace murkwell {

class ControllerFocusGrabber;
class TabbedPanelContainer;
class UpgradeNodeUI;

// The tree of the boat's upgrades, a tab for each hull. A chosen one opens its grid for materials, with the cargo
// beside it; meanwhile the tree rests.
class UpgradeWindow final : public PopupWindow {
public:
    void SetAllowHullTier5Content(bool allow) { allowHullTier5Content = allow; } // before it is shown
    void Show() override;
    void Hide(WindowHideMode windowHideMode) override;

    static void Describe(TypeBuilder<UpgradeWindow>& type);

private:
    void OnCreated() override;
    void OnEntrySelected(Ref<UpgradeNodeUI> node);
    void OnEntryHovered(Ref<UpgradeNodeUI> node);
    void OnEntryUnhovered(Ref<UpgradeNodeUI> node);

    void ShowUpgradeGrid(Asset<UpgradeData> upgradeData);
    void OnQuestGridExitEvent(int response);
    void OnUpgradeGridPanelClosed();
    void OnInventoryGridPanelClosed();
    void EvaluateSidePanelsClosed();
    void OnSideGridsClosed();
    void SetNodesInteractable(bool interactable) const;
    void FadeScrim(bool show);
    void OnScrimFaded();

    Ref<TabbedPanelContainer> tabbedPanel;
    std::vector<Ref<UpgradeNodeUI>> allNodes;
    Subscriptions ofNodes;
    Ref<CanvasGroup> coverScrimCanvasGroup;
    Ref<ControllerFocusGrabber> controllerFocusGrabber;
    std::vector<Ref<SceneObject>> hullTier5Content;
    bool allowHullTier5Content = false;
    Shared<MurkwellPlayerActionPress> enterAction;
    Tween coverScrimTween;
    bool questGridShowing = false; // or still on its way out
    bool inventoryGridShowing = false;
};

} // namespace murkwell
