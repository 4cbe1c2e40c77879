#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "engine/render/texture.h"
#include "input/action_layer.h"
#include "ui/screen_side_responder.h"
#include "ui/tab_ui.h"
#include "ui/ui_enums.h"

namespace engine {
class AudioClip;
class RectTransform;
} // namespace engine

namespace murkwell {

class ControlPromptIcon;
class MurkwellPlayerActionPress;

// A screen of several panels, of which one shows at a time, with a row of tabs that lead to them. Who owns it says
// which tabs there are and calls the four steps of showing and hiding; windows animate between a start and its finish.
class TabbedPanelContainer final : public Component,
                                   public IScreenSideSwitchResponder,
                                   public IScreenSideActivationResponder {
public:
    std::vector<TabConfig> tabbedPanels;
    std::vector<int> showablePanelIndexes; // the tabs that there are this time; hiding brings all of them back
    int currentIndex = 0;                  // the current tab
    Event<int> OnTabChanged;

    void RequestShowablePanels(std::vector<int> indexes) { showablePanelIndexes = std::move(indexes); }
    void ShowStart();
    void ShowFinish();
    void HideStart();
    void HideFinish();
    bool IsShowing() const { return isShowing; }

    void ShowNewPanel(int newPanelIndex, bool showImmediate); // even if players can't enter it
    void ForgetLastPanelIndex() { currentIndex = 0; }
    void SetTabImage(int index, const Asset<Sprite>& sprite);
    bool HasFocus() const { return hasFocus; }
    void SetHasFocus(bool focus);
    void EnableTabShortcuts();
    void DisableTabShortcuts();
    void OnGridChangedActiveStatus(bool isActive) { SetTabInput(isActive); }

    void SwitchToSide() override;
    void ToggleSwitchIcon(bool show) override;
    bool GetCanSwitchToThisIfHoldingItem() override { return true; }
    void OnSideBecomeActive() override { RefreshTabShortcuts(); }
    void OnSideBecomeInactive() override { DisableTabShortcuts(); }

    static void Describe(TypeBuilder<TabbedPanelContainer>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnSliderFocusToggled(bool isFocused);
    void OnDetailPopupShowChange(bool isShowingPopup) { SetTabInput(!isShowingPopup); }
    void OnInputChanged() { RefreshTabInput(); }
    void OnQueryChanged(bool) { RefreshTabUIStates(); }
    void OnLeftPressComplete() { StepThroughTabs(-1); }
    void OnRightPressComplete() { StepThroughTabs(1); }

    void Init();
    void ExtendTopBar();
    void JoinSide();
    void LeaveSide();

    int TabCount() const { return static_cast<int>(tabbedPanels.size()); }
    TabbedPanel& CurrentPanel() const;
    bool IsShowable(int index) const;
    bool CanNavigateToTab(int index) const;
    bool CanShowTab(int index) const;
    void RefreshTabUIStates();
    void StepThroughTabs(int step);
    int FindTab(int step) const;

    void SetTabInput(bool isWanted);
    void RefreshTabInput();
    void AddTabInput();
    bool CanUseTabShortcuts() const;
    void RefreshTabShortcuts();
    void RemoveTabInput();

    Ref<ControlPromptIcon> leftControlPrompt;
    Ref<ControlPromptIcon> rightControlPrompt;
    ActionLayer controlPromptActionLayer = ActionLayer::NONE; // live while it shows
    bool evaluateWhenPaused = false;
    UIWindowType windowType = UIWindowType::NONE;
    int defaultPanelIndex = 0;
    bool rememberLastPanelVisited = false;
    AssetReference<AudioClip> panelSwapSFX;
    ScreenSide screenSide = ScreenSide::NONE;
    Ref<SceneObject> sideSwitchIcon;
    bool handleSideSwitching = true;
    bool forbidSameTabReselection = false;
    Ref<RectTransform> topBar;
    Ref<RectTransform> panels;
    bool extendTopBarOnMobile = false;
    float mobileExtendedTopBarHeight = 100;

    Shared<MurkwellPlayerActionPress> leftActionPress;
    Shared<MurkwellPlayerActionPress> rightActionPress;
    bool isInit = false;
    bool tabInputWasSetUp = false;
    bool isShowing = false;
    bool hasFocus = true;
};

} // namespace murkwell
