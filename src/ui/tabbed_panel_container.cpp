/*
 * Runs a row of tabs, of which one panel is current, and the input that changes it. An owner calls
 * ShowStart, ShowFinish, HideStart and HideFinish in that order, and each is passed on to the
 * current panel. Clicks and the left and right actions both end in ShowNewPanel, which hides the
 * other panels and redraws the tabs. Tab input is live only while the container is showing,
 * focused and enabled, and the methods that change one of these set it up again or take it away.
 * The list showablePanelIndexes limits which tabs take part, and each tab's query can refuse
 * further.
 */
#include "ui/tabbed_panel_container.h"

#include <algorithm>
#include <numeric>

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/canvas/button.h"
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "input/control_prompt_icon.h"
#include "input/murkwell_input_manager.h"
#include "ui/interface_sound.h"
#include "ui/screen_side_switcher.h"
#include "ui/tab_show_query.h"
#include "ui/tabbed_panel.h"

namespace murkwell {

void TabbedPanelContainer::OnCreated() { Init(); }

// The controls are there from the first frame of the game on.
void TabbedPanelContainer::Init() {
    const auto& controls = Input().Controls;
    // Without controls isInit stays false, so the call from ShowStart can try again. Once it has
    // succeeded, later calls do nothing, which keeps the click handlers from being added twice.
    if (isInit || !controls) return;
    isInit = true;
    if (extendTopBarOnMobile) ExtendTopBar();
    currentIndex = defaultPanelIndex;
    leftActionPress = MakeShared<MurkwellPlayerActionPress>("Tab Left", controls->TabLeft);
    rightActionPress = MakeShared<MurkwellPlayerActionPress>("Tab Right", controls->TabRight);
    leftActionPress->evaluateWhenPaused = rightActionPress->evaluateWhenPaused = evaluateWhenPaused;
    for (int index = 0; index < TabCount(); ++index) {
        tabbedPanels[index].panel->ScreenSide = screenSide;
        // The index is captured by value, so each button keeps its own number after the loop.
        // Permission is asked at the click, since a query's answer may have changed by then.
        tabbedPanels[index].tab->button->onClick.Add(this, [this, index] {
            if (CanNavigateToTab(index)) ShowNewPanel(index, true);
        });
    }
}

void TabbedPanelContainer::ExtendTopBar() {
    topBar->SetHeight(mobileExtendedTopBarHeight);
    // Only the top edge moves: a height of 120 puts it at -120, just under the bar, while the
    // bottom and the sides keep their offsets.
    panels->SetOffsets(panels->OffsetMin(), {panels->OffsetMax().x, -mobileExtendedTopBarHeight});
}

void TabbedPanelContainer::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnSliderFocusToggled, &TabbedPanelContainer::OnSliderFocusToggled);
    Listen(Input().OnInputChanged, &TabbedPanelContainer::OnInputChanged);
    if (GameEvents::Instance) {
        GameEvents& events = Events();
        Listen(events.OnDetailPopupShowChange, &TabbedPanelContainer::OnDetailPopupShowChange);
        Listen(events.OnItemPickedUp, &TabbedPanelContainer::RefreshTabShortcuts);
        Listen(events.OnItemPlaceComplete, &TabbedPanelContainer::RefreshTabShortcuts);
        Listen(events.OnItemRemovedFromCursor, &TabbedPanelContainer::RefreshTabShortcuts);
    }
    ToggleSwitchIcon(false);
    if (isShowing) JoinSide(); // after the panel that it is on
    RefreshTabInput();
}

void TabbedPanelContainer::OnDisabled() {
    ToggleSwitchIcon(false);
    RemoveTabInput();
}

void TabbedPanelContainer::ShowStart() {
    Init();
    // CurrentPanel and the fallback to the first showable tab need at least one entry; ShowFinish
    // makes the same test.
    if (showablePanelIndexes.empty()) {
        return CustomDebug::LogError("[TabbedPanelContainer] ShowStart() " + object->Path() + " has no tabs to show");
    }
    JoinSide();
    leftControlPrompt->Init(leftActionPress);
    rightControlPrompt->Init(rightActionPress);
    if (!rememberLastPanelVisited) currentIndex = defaultPanelIndex;
    // The fallback is the first showable tab, and its query is not asked, so it may open on a tab
    // that would refuse a click.
    if (!CanNavigateToTab(currentIndex)) currentIndex = showablePanelIndexes.front();
    // False leaves the current panel's own steps to the owner's sequence: its ShowStart follows
    // here and its ShowFinish comes with the container's. This call hides leftovers and redraws
    // the tabs.
    ShowNewPanel(currentIndex, false);
    CurrentPanel().ShowStart();
    ApplicationEvents::Instance->TriggerUIWindowToggled(windowType, true);
    Input().SetActiveActionLayer(controlPromptActionLayer, false);
}

void TabbedPanelContainer::ShowFinish() {
    if (showablePanelIndexes.empty()) return;
    CurrentPanel().ShowFinish();
    // This must precede RefreshTabInput, because AddTabInput does nothing while isShowing is
    // false.
    isShowing = true;
    RefreshTabInput();
    for (const TabConfig& config : tabbedPanels) {
        if (!config.tab->tabShowQuery) continue;
        config.tab->tabShowQuery->canNavigateChanged.Add(this, &TabbedPanelContainer::OnQueryChanged);
        config.tab->tabShowQuery->canShowChanged.Add(this, &TabbedPanelContainer::OnQueryChanged);
    }
}

void TabbedPanelContainer::HideStart() {
    LeaveSide();
    CurrentPanel().HideStart();
    // From here on item events that refresh the shortcuts find the container closed and leave them
    // off, even though the panel may still be sliding out.
    isShowing = false;
    RemoveTabInput();
    for (const TabConfig& config : tabbedPanels) {
        if (!config.tab->tabShowQuery) continue;
        config.tab->tabShowQuery->canNavigateChanged.Remove(this, &TabbedPanelContainer::OnQueryChanged);
        config.tab->tabShowQuery->canShowChanged.Remove(this, &TabbedPanelContainer::OnQueryChanged);
    }
}

void TabbedPanelContainer::HideFinish() {
    CurrentPanel().HideFinish();
    // Makes every tab showable again: three tabs give 0, 1, 2. An owner's narrower choice
    // therefore lasts for one showing and has to be made again before the next ShowStart.
    showablePanelIndexes.resize(tabbedPanels.size());
    std::iota(showablePanelIndexes.begin(), showablePanelIndexes.end(), 0);
    ApplicationEvents::Instance->TriggerUIWindowToggled(windowType, false);
}

void TabbedPanelContainer::JoinSide() {
    if (screenSide == ScreenSide::NONE) return;
    auto& sides = *Game().ScreenSideSwitcher;
    sides.RegisterActivationResponder(this, screenSide);
    // Activation is registered whenever there is a side, but switching only on request, as another
    // responder may answer for that. LeaveSide drops both without asking.
    if (handleSideSwitching) sides.RegisterSwitchResponder(this, screenSide);
}

void TabbedPanelContainer::LeaveSide() {
    if (screenSide == ScreenSide::NONE) return;
    auto& sides = *Game().ScreenSideSwitcher;
    sides.UnregisterActivationResponder(this, screenSide);
    sides.UnregisterSwitchResponder(this, screenSide);
}

void TabbedPanelContainer::ShowNewPanel(int newPanelIndex, bool showImmediate) {
    const int previousIndex = std::exchange(currentIndex, newPanelIndex);
    // ShowStart passes the index that is already current, so with forbidSameTabReselection set the
    // event is not raised on opening, only on a real change.
    if (!forbidSameTabReselection || previousIndex != newPanelIndex) OnTabChanged.Raise(newPanelIndex);
    for (const TabConfig& config : tabbedPanels) {
        // The current panel is skipped, so choosing the same tab again repeats its show steps
        // without hiding it first.
        if (config.panel.Get() == &CurrentPanel() || !config.panel->IsShowing()) continue;
        config.panel->HideStart();
        config.panel->HideFinish();
    }
    if (showImmediate) {
        CurrentPanel().ShowStart();
        CurrentPanel().ShowFinish();
    }
    RefreshTabUIStates();
}

TabbedPanel& TabbedPanelContainer::CurrentPanel() const { return *tabbedPanels.at(currentIndex).panel; }

// Owners may ask for tabs that this one doesn't have.
bool TabbedPanelContainer::IsShowable(int index) const {
    // The range test lets callers pass any number, such as the -1 that FindTab tries when it steps
    // left from tab 0.
    return index >= 0 && index < TabCount() && std::ranges::count(showablePanelIndexes, index) > 0;
}

bool TabbedPanelContainer::CanNavigateToTab(int index) const {
    if (!IsShowable(index)) return false;
    const auto& query = tabbedPanels[index].tab->tabShowQuery;
    return !query || query->GetCanNavigate();
}

bool TabbedPanelContainer::CanShowTab(int index) const {
    if (!IsShowable(index)) return false;
    const auto& query = tabbedPanels[index].tab->tabShowQuery;
    return !query || query->GetCanShow();
}

void TabbedPanelContainer::RefreshTabUIStates() {
    for (int index = 0; index < TabCount(); ++index) {
        const TabUI& tab = *tabbedPanels[index].tab;
        const auto picture = tab.button->object->Get<Image>();
        if (index == currentIndex) {
            picture->SetSprite(tab.selectedSprite);
            // The current tab keeps its selected picture whatever its query says, and its active
            // state is not touched here.
            continue;
        }
        const bool isThere = CanShowTab(index);
        // A tab that may be shown but not entered gets the locked picture; one that may not be
        // shown is switched off.
        if (isThere) picture->SetSprite(CanNavigateToTab(index) ? tab.unselectedSprite : tab.lockedSprite);
        tab.object->SetActive(isThere);
    }
    // FindTab returns the current index when there is nowhere else to go, and then both prompts
    // are hidden.
    const bool hasOtherTab = FindTab(1) != currentIndex;
    for (const auto& prompt : {leftControlPrompt, rightControlPrompt}) prompt->object->SetActive(hasOtherTab);
}

void TabbedPanelContainer::SetTabImage(int index, const Asset<Sprite>& sprite) {
    // This is the tab's icon, separate from the button's picture that RefreshTabUIStates replaces.
    tabbedPanels.at(index).tab->tabImage->SetSprite(sprite);
}

void TabbedPanelContainer::StepThroughTabs(int step) {
    const int found = FindTab(step);
    if (found == currentIndex) return;
    ShowNewPanel(found, true);
    PlayInterfaceSound(panelSwapSFX);
}

// The next tab that can be entered, beyond the last one from the other end on. The current one when there is no other.
int TabbedPanelContainer::FindTab(int step) const {
    static constexpr int mostTests = 10;
    if (showablePanelIndexes.size() < 2) return currentIndex;
    int candidate = currentIndex + step;
    for (int tests = 0; tests < mostTests; ++tests) {
        // With tabs 0 to 2 open and 2 current, a step of 1 tries 3, which is not showable, moves
        // on to 4, wraps to 0 and returns it. Wrapping takes front and back as the lowest and
        // highest index, so the list must be in ascending order. The limit on tests ends the
        // search when no tab can be entered.
        if (CanNavigateToTab(candidate)) return candidate;
        candidate += step;
        if (candidate < 0) candidate = showablePanelIndexes.back();
        if (candidate > showablePanelIndexes.back()) candidate = showablePanelIndexes.front();
    }
    return currentIndex;
}

void TabbedPanelContainer::SetHasFocus(bool focus) {
    hasFocus = focus;
    RefreshTabInput();
}

void TabbedPanelContainer::OnSliderFocusToggled(bool isFocused) {
    // A focused slider takes the tab input away only from a player with a controller; in the other
    // cases the tabs keep it.
    SetTabInput(!isFocused || !Input().IsUsingController());
}

void TabbedPanelContainer::SetTabInput(bool isWanted) { isWanted ? AddTabInput() : RemoveTabInput(); }

void TabbedPanelContainer::RefreshTabInput() {
    // Removing first clears what an earlier call set up, and leaves the tabs off if AddTabInput
    // then declines.
    RemoveTabInput();
    AddTabInput();
}

// Tabs of a hidden container would hear the player too: all containers of a layer share its controls.
void TabbedPanelContainer::AddTabInput() {
    if (!isShowing || !hasFocus || !IsActiveAndEnabled()) return;
    RefreshTabShortcuts();
    for (int index = 0; index < TabCount(); ++index) {
        // A locked tab can still be pressed, as only showability counts here; the click handler
        // turns it down.
        tabbedPanels[index].tab->button->SetInteractable(IsShowable(index));
    }
    auto& input = Input();
    // Remembered for RemoveTabInput, because the player may have changed to touch by the time the
    // listener has to go.
    tabInputWasSetUp = !input.IsUsingTouchInput();
    if (tabInputWasSetUp) input.AddActionListener({leftActionPress, rightActionPress}, controlPromptActionLayer);
}

void TabbedPanelContainer::RemoveTabInput() {
    DisableTabShortcuts();
    for (const TabConfig& config : tabbedPanels) config.tab->button->SetInteractable(false);
    if (!tabInputWasSetUp) return;
    Input().RemoveActionListener({leftActionPress, rightActionPress}, controlPromptActionLayer);
}

// A controller's bumpers turn what the player holds.
bool TabbedPanelContainer::CanUseTabShortcuts() const {
    const auto& game = Game();
    if (!isShowing || !hasFocus || !IsActiveAndEnabled()) return false;
    const bool isHolding = game.GridManager && game.GridManager->IsCurrentlyHoldingObject();
    // Holding an item blocks the shortcuts only on a controller; with other input they go on
    // working.
    if (isHolding && game.Input->IsUsingController()) return false;
    return screenSide == ScreenSide::NONE || game.ScreenSideSwitcher->CanSideBeActive(screenSide);
}

void TabbedPanelContainer::RefreshTabShortcuts() {
    CanUseTabShortcuts() ? EnableTabShortcuts() : DisableTabShortcuts();
}

void TabbedPanelContainer::EnableTabShortcuts() {
    // OnEnabled can lead here before the controls exist, when the two presses have not been made
    // yet.
    if (!isInit) return;
    // Refreshing happens on every pick-up and placement. Without clearing, the callbacks would
    // pile up and one press could step several tabs.
    leftActionPress->ClearListeners();
    leftActionPress->OnPressComplete.Add(this, &TabbedPanelContainer::OnLeftPressComplete);
    leftActionPress->Enable();
    rightActionPress->ClearListeners();
    rightActionPress->OnPressComplete.Add(this, &TabbedPanelContainer::OnRightPressComplete);
    rightActionPress->Enable();
}

void TabbedPanelContainer::DisableTabShortcuts() {
    if (!isInit) return;
    for (const auto& action : {leftActionPress, rightActionPress}) {
        action->Disable(true);
        action->ClearListeners();
    }
}

// The container is what registers for the side, so it passes the switch on to the panel in view.
void TabbedPanelContainer::SwitchToSide() { CurrentPanel().SwitchToSide(); }

void TabbedPanelContainer::ToggleSwitchIcon(bool show) {
    if (sideSwitchIcon) sideSwitchIcon->SetActive(show);
}

void TabbedPanelContainer::Describe(TypeBuilder<TabbedPanelContainer>& type) {
    type.Base<Component>();
    type.Fields<&TabbedPanelContainer::leftControlPrompt, &TabbedPanelContainer::rightControlPrompt,
                &TabbedPanelContainer::controlPromptActionLayer, &TabbedPanelContainer::evaluateWhenPaused,
                &TabbedPanelContainer::tabbedPanels, &TabbedPanelContainer::windowType,
                &TabbedPanelContainer::defaultPanelIndex, &TabbedPanelContainer::rememberLastPanelVisited,
                &TabbedPanelContainer::panelSwapSFX, &TabbedPanelContainer::screenSide,
                &TabbedPanelContainer::sideSwitchIcon, &TabbedPanelContainer::handleSideSwitching,
                &TabbedPanelContainer::forbidSameTabReselection, &TabbedPanelContainer::topBar,
                &TabbedPanelContainer::panels, &TabbedPanelContainer::extendTopBarOnMobile,
                &TabbedPanelContainer::mobileExtendedTopBarHeight, &TabbedPanelContainer::showablePanelIndexes>();
    type.Property<&TabbedPanelContainer::currentIndex>("currentIndex");
    type.Property<&TabbedPanelContainer::IsShowing>("isShowing");
    // The four steps are registered by name along with SetHasFocus, so renaming a method in C++
    // need not change the name it is registered under.
    type.Method<&TabbedPanelContainer::ShowStart>("ShowStart");
    type.Method<&TabbedPanelContainer::ShowFinish>("ShowFinish");
    type.Method<&TabbedPanelContainer::HideStart>("HideStart");
    type.Method<&TabbedPanelContainer::HideFinish>("HideFinish");
    type.Method<&TabbedPanelContainer::SetHasFocus>("SetHasFocus");
    type.Method<&TabbedPanelContainer::OnGridChangedActiveStatus>("OnGridChangedActiveStatus");
}

} // namespace murkwell
