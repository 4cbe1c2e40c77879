/*
 * Keeps track of which half of the screen is current and passes the focus between the panels
 * registered there. A press goes through SwitchToSide to the switch responder of that half, which
 * takes the focus. When the focus moves by other means, OnSideBecomeActive records it and tells
 * the activation responders. Both ways share currentScreenSide, which also decides which half
 * shows its mark. The two actions listen only between the loading and the unloading of a game.
 */
#include "ui/screen_side_switcher.h"

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "input/murkwell_input_manager.h"
#include "saves/save_data.h"
#include "ui/interface_sound.h"
#include "ui/player_tabs.h"
#include "ui/tabbed_panel_container.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

const std::string usedVariable = "has-used-side-switchers";

// The cabin and the net are left by their tabs only.
bool IsBoundToOneSide() {
    const auto& screens = Game().UI;
    // Without a UI there is nothing that could bind the player, so switching stays possible.
    if (!screens) return false;
    const bool isNetOpen = screens->playerTabbedPanel && screens->playerTabbedPanel->currentIndex == PlayerTab::NET;
    return isNetOpen || screens->IsShowing(UIWindowType::CABIN);
}

} // namespace

void ScreenSideSwitcher::OnCreated() {
    Game().ScreenSideSwitcher = this;
    Input().OnInputChanged.Add(this, &ScreenSideSwitcher::RefreshShowSwitchIcons);
    ApplicationEvents::Instance->OnGameLoaded.Add(this, &ScreenSideSwitcher::OnGameLoaded);
    ApplicationEvents::Instance->OnGameUnloaded.Add(this, &ScreenSideSwitcher::OnGameUnloaded);
}

void ScreenSideSwitcher::OnGameLoaded() {
    auto& game = Game();
    // Made at the first load and kept for later ones, so that unloading removes the same objects
    // that loading added.
    if (!selectLeftSide) MakeActions();
    game.Input->AddActionListener({selectLeftSide, selectRightSide}, ActionLayer::UI_WINDOW);
    Events().OnGameWindowToggled.Add(this, &ScreenSideSwitcher::RefreshShowSwitchIcons);
    Events().OnHarvestModeToggled.Add(this, &ScreenSideSwitcher::OnHarvestModeToggled);
    if (const auto save = game.SaveData()) hasUsedSideSwitchers = save->GetBoolVariable(usedVariable, false);
}

void ScreenSideSwitcher::OnGameUnloaded() {
    Input().RemoveActionListener({selectLeftSide, selectRightSide}, ActionLayer::UI_WINDOW);
}

void ScreenSideSwitcher::MakeActions() {
    const auto& controls = *Input().Controls;
    selectLeftSide = MakeShared<MurkwellPlayerActionPress>("prompt.select-left", controls.SelectLeft);
    selectLeftSide->OnPressComplete.Add(this, &ScreenSideSwitcher::SwitchToLeft);
    selectRightSide = MakeShared<MurkwellPlayerActionPress>("prompt.select-right", controls.SelectRight);
    selectRightSide->OnPressComplete.Add(this, &ScreenSideSwitcher::SwitchToRight);
}

void ScreenSideSwitcher::OnHarvestModeToggled(bool showing) {
    if (!showing) return;
    // Set directly, so no responder is asked to take the focus or told of the change; only the
    // marks follow.
    currentScreenSide = ScreenSide::RIGHT;
    RefreshShowSwitchIcons();
}

void ScreenSideSwitcher::RegisterSwitchResponder(Ref<IScreenSideSwitchResponder> responder, ScreenSide side) {
    if (side != ScreenSide::NONE) HalfAt(side).switchResponder = responder;
}

void ScreenSideSwitcher::UnregisterSwitchResponder(Ref<IScreenSideSwitchResponder> responder, ScreenSide side) {
    // A panel that closes late may find its successor registered already. The comparison keeps it
    // from removing that one.
    if (side == ScreenSide::NONE || HalfAt(side).switchResponder != responder) return;
    HalfAt(side).switchResponder = nullptr;
}

void ScreenSideSwitcher::RegisterActivationResponder(Ref<IScreenSideActivationResponder> responder, ScreenSide side) {
    if (side != ScreenSide::NONE) HalfAt(side).activationResponder = responder;
}

void ScreenSideSwitcher::UnregisterActivationResponder(Ref<IScreenSideActivationResponder> responder, ScreenSide side) {
    if (side == ScreenSide::NONE || HalfAt(side).activationResponder != responder) return;
    HalfAt(side).activationResponder = nullptr;
}

void ScreenSideSwitcher::SwitchToSide(ScreenSide side) {
    if (side == currentScreenSide || IsBoundToOneSide()) return;
    const auto responder = side == ScreenSide::NONE ? nullptr : HalfAt(side).switchResponder;
    if (responder && CanSwitchTo(side, *responder)) SwitchTo(*responder);
    // Set after the responder has run. If taking the focus leads it to call OnSideBecomeActive,
    // that call must still find the old side here, or it would return before telling the
    // activation responders.
    currentScreenSide = side;
}

bool ScreenSideSwitcher::CanSwitchTo(ScreenSide side, IScreenSideSwitchResponder& responder) const {
    const auto grids = Game().GridManager;
    // The responder is asked only while an object is held; with empty hands, or without a grid
    // manager, the switch is free.
    if (!grids || !grids->currentlyHeldObject || responder.GetCanSwitchToThisIfHoldingItem()) return true;
    CustomDebug::EditorLog("[ScreenSideSwitcher] SwitchToSide(" + NameOf(side) +
                           ") can't switch to this side when holding an item.");
    return false;
}

void ScreenSideSwitcher::SwitchTo(IScreenSideSwitchResponder& responder) {
    // Yields the old value while setting the new one, so the save is written only at the first
    // switch. It has to happen before the responder runs, because a mark that is enabled then
    // reads this flag to decide whether to pulse.
    if (!std::exchange(hasUsedSideSwitchers, true)) {
        Record().SetBoolVariable(usedVariable, true);
    }
    responder.SwitchToSide(); // the other half's mark comes up, and pulses no more
    PlayInterfaceSound(switchSFX);
}

void ScreenSideSwitcher::OnSideBecomeActive(ScreenSide side) {
    if (side == currentScreenSide) return;
    // Changed before the responders are told, so that a call from one of them for the same side
    // ends at the test above.
    currentScreenSide = side;
    const auto entered = side == ScreenSide::NONE ? nullptr : HalfAt(side).activationResponder;
    const auto departed = OtherHalf(side).activationResponder;
    // The half that is left hears of it only if the entered one has a responder. For NONE there is
    // none, so nobody is told.
    if (entered) {
        entered->OnSideBecomeActive();
        if (departed) departed->OnSideBecomeInactive();
    }
    RefreshShowSwitchIcons();
}

// Until the player has been to one of two halves, it is the one with his own things.
bool ScreenSideSwitcher::CanSideBeActive(ScreenSide side) const {
    if (side == ScreenSide::NONE) return false;
    const Half& other = side == ScreenSide::LEFT ? right : left;
    // With no side current yet, RIGHT passes, while LEFT passes only if the right half has no
    // activation responder.
    const ScreenSide current = currentScreenSide == ScreenSide::NONE ? ScreenSide::RIGHT : currentScreenSide;
    return side == current || !other.activationResponder;
}

void ScreenSideSwitcher::RefreshShowSwitchIcons() {
    const auto& game = Game();
    // The marks are for controllers, and would promise a switch that SwitchToSide refuses while
    // the player is bound to one side.
    if (!game.Input->IsUsingController() || IsBoundToOneSide()) return HideAllSwitchIcons();
    // They mark the half that can be switched to.
    if (right.switchResponder) right.switchResponder->ToggleSwitchIcon(currentScreenSide == ScreenSide::LEFT);
    // While the current side is NONE both comparisons are false, so neither half is marked.
    if (left.switchResponder) left.switchResponder->ToggleSwitchIcon(currentScreenSide == ScreenSide::RIGHT);
}

void ScreenSideSwitcher::HideAllSwitchIcons() {
    if (right.switchResponder) right.switchResponder->ToggleSwitchIcon(false);
    if (left.switchResponder) left.switchResponder->ToggleSwitchIcon(false);
}

void ScreenSideSwitcher::Describe(TypeBuilder<ScreenSideSwitcher>& type) {
    type.Base<Component>();
    type.Fields<&ScreenSideSwitcher::switchSFX>();
    type.Property<&ScreenSideSwitcher::currentScreenSide>("currentScreenSide");
    type.Property<&ScreenSideSwitcher::hasUsedSideSwitchers>("hasUsedSideSwitchers");
}

} // namespace murkwell
