/*
 * Builds a row for each listed action and runs the rebinding, unbinding and resetting that start
 * there. Enabling loads the bindings, creates and links the rows and registers the listeners;
 * disabling stops any listening action and clears the rows. A submitted cell makes its action
 * listen, and events about changed bindings then refresh the matching row and store the bindings
 * in the settings. The last hovered cell is shared state: it decides whether the unbind prompt is
 * offered and what it removes. Links between buttons depend on which cells are visible, so they
 * are made again when the input changes.
 */
#include "settings/control_mapping_container.h"

#include <algorithm>

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/managers.h"
#include "engine/async/waits.h"
#include "engine/canvas/event_system.h"
#include "engine/canvas/image.h"
#include "engine/input/devices.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "settings/settings_save_data.h"
#include "settings/settings_scrollview.h"
#include "ui/basic_button_wrapper.h"
#include "ui/controller_focus_grabber.h"

namespace murkwell {
namespace {

MurkwellControlBindings& Controls() { return *Input().Controls; }

bool Contains(const std::vector<Shared<InputAction>>& actions, const Shared<InputAction>& action) {
    return std::ranges::find(actions, action) != actions.end();
}

// A button keeps its other neighbours.
void Link(const Ref<BasicButtonWrapper>& from, Ref<Selectable> SelectionLinks::*way,
          const Ref<BasicButtonWrapper>& to) {
    // The links are changed in a copy, so they count only once SetNavigation has written them
    // back.
    SelectionLinks links = from->Navigation();
    links.mode = SelectionLinks::EXPLICIT;
    links.*way = to->button;
    from->SetNavigation(links);
}

void LinkDown(const Ref<BasicButtonWrapper>& upper, const Ref<BasicButtonWrapper>& lower) {
    Link(upper, &SelectionLinks::down, lower);
    Link(lower, &SelectionLinks::up, upper);
}

void LinkRight(const Ref<BasicButtonWrapper>& left, const Ref<BasicButtonWrapper>& right) {
    Link(left, &SelectionLinks::right, right);
    Link(right, &SelectionLinks::left, left);
}

} // namespace

void ControlMappingContainer::OnEnabled() {
    const auto& platforms = Config().platformsSupportingControlRebindings;
    // Has to be known before PopulateGrid, which uses it to choose the rows, their flags and their
    // links.
    allowRebinding = std::ranges::find(platforms, "Android") != platforms.end();
    // Comes before the grid, because the rows read the bindings both to decide whether they are
    // listed and to show them.
    Input().LoadAllBindings();
    PopulateGrid();
    itemEntryContainer->SetAnchoredPosition({itemEntryContainer->AnchoredPosition().x, 0});
    UpdateFooter();
    Listen(Input().OnInputChanged, &ControlMappingContainer::OnInputChanged);
    Listen(Input().OnNewTouchStarted, &ControlMappingContainer::StopListening); // a finger has nothing to bind
    Listen(ApplicationEvents::Instance->OnDialogToggled, &ControlMappingContainer::OnDialogToggled);
    Input().SetCancelBindingReload(true);
    // Without rebinding these handlers aren't registered, so the button that resets all does
    // nothing here and no bindings are stored.
    if (allowRebinding) {
        auto& events = *ApplicationEvents::Instance;
        Listen(events.OnPlayerActionBindingChanged, &ControlMappingContainer::OnPlayerActionBindingChanged);
        Listen(events.OnPlayerActionBindingEnded, &ControlMappingContainer::OnPlayerActionBindingEnded);
        Listen(events.OnSettingChanged, &ControlMappingContainer::OnSettingChanged);
        Listen(resetAllButton->OnClick, &ControlMappingContainer::OnResetAllClicked);
    }
    LinkFooter();
    UpdateMouseAndKeyboardHeaders();
}

void ControlMappingContainer::OnFirstFrame() {
    if (!allowRebinding) return;
    unbindAction = MakeShared<MurkwellPlayerActionPress>("prompt.unbind", Controls().UnbindControl);
    unbindAction->showInControlArea = unbindAction->evaluateWhenPaused = true;
    unbindAction->priority = 1;
    unbindAction->OnPressComplete.Add(this, &ControlMappingContainer::OnUnbindPressComplete);
    UpdateLastHoveredBindingEntry(lastHoveredBindingEntry); // the page opens with one
}

void ControlMappingContainer::OnDisabled() {
    // Withdraws the unbind prompt from the input manager, where it would otherwise outlive the
    // page.
    UpdateLastHoveredBindingEntry({});
    // LinkFooter gave these buttons explicit links up to this page's reset button. Automatic mode
    // frees them from it once the page is closed.
    for (const auto& button : {resumeButton, saveAndQuitButton, resetAllSettingsButton}) {
        SelectionLinks links = button->Navigation();
        links.mode = SelectionLinks::AUTOMATIC;
        button->SetNavigation(links);
    }
    // Walks controlEntries, so it must run before Clear empties them, or an action could go on
    // listening after the page has closed.
    StopListening();
    Clear();
    Input().SetCancelBindingReload(false);
    // Fingers use the usual ones. The player's own wait in the settings for his next device.
    if (Input().CurrentDeviceStyle() == DeviceStyle::TOUCH) Input().ResetAllBindings(false);
}

void ControlMappingContainer::PopulateGrid() {
    CustomDebug::EditorLog("[ControlMappingContainer] PopulateGrid()");
    // Makes the method repeatable: a second call replaces the rows instead of adding to them.
    Clear();
    for (const auto& action : Controls().Actions()) {
        if (Contains(Controls().hidden, action)) continue;
        const bool rebindable = allowRebinding && !Contains(Controls().unRebindable, action);
        const bool unbindable = allowRebinding && !Contains(Controls().unUnbindable, action);
        // A rebindable action is listed even without a binding, so that the player can give it
        // one. A fixed one needs a binding to show. Where rebinding is off, every action counts as
        // fixed.
        const bool isListed = rebindable || Input().GetHasBindingForAction(*action, InputSourceKind::DEVICE, false);
        if (isListed) AddRow(action, rebindable, unbindable);
    }
    LinkControlEntries(allowRebinding);
    StartRoutine(OnLoaded());
}

void ControlMappingContainer::AddRow(const Shared<InputAction>& action, bool rebindable, bool unbindable) {
    const auto row = Instantiate(controlEntryPrefab, itemEntryContainer->object);
    // Keeps what follows the last dot, so "prompt.unbind" would become "unbind". Without a dot,
    // rfind returns npos, adding 1 wraps to 0, and the whole name is kept.
    row->name = action->name.substr(action->name.rfind('.') + 1);
    const auto background = row->Get<Image>();
    // The row isn't in the list yet, so the size equals its index: rows 0, 2 and 4 become
    // transparent, while 1 and 3 keep their background.
    if (background && controlEntries.size() % 2 == 0) background->SetColour({0, 0, 0, 0});
    const auto entry = row->Get<ControlEntryUI>();
    entry->Init(action, rebindable, unbindable);
    for (const auto& cell : entry->controlBindingEntryUIs) {
        // Fixed actions report selection too, since scrolling and focus must follow them; only
        // their submission goes unheard.
        cell->OnEntrySelected.Add(this, &ControlMappingContainer::OnEntrySelected);
        if (rebindable) cell->OnEntrySubmitted.Add(this, &ControlMappingContainer::OnEntrySubmitted);
    }
    controlEntries.push_back(entry);
    // The first cell of the first row is the starting point for a controller, until a later
    // selection replaces it.
    if (controlEntries.size() == 1) {
        controllerFocusGrabber->SetSelectable(entry->controlBindingEntryUIs.front()->ButtonWrapper()->button);
    }
    if (!allowRebinding || !entry->resetEntryUI) return;
    entry->resetEntryUI->Init(action, rebindable);
    entry->resetEntryUI->OnEntrySelected.Add(this, &ControlMappingContainer::OnResetEntrySelected);
    entry->resetEntryUI->OnEntrySubmitted.Add(this, &ControlMappingContainer::OnResetEntrySubmitted);
    resetEntries.push_back(entry->resetEntryUI);
}

void ControlMappingContainer::Clear() {
    CustomDebug::EditorLog("[ControlMappingContainer] Clear()");
    DestroyChildren(*itemEntryContainer->object);
    controlEntries.clear();
    resetEntries.clear();
}

Routine ControlMappingContainer::OnLoaded() {
    co_await EndOfFrame();
    // With mouse or touch no button is selected in advance.
    if (Input().IsUsingController()) SelectFirstGridEntry();
}

void ControlMappingContainer::SelectFirstGridEntry() {
    if (controlEntries.empty()) return;
    controlEntries.front()->controlBindingEntryUIs.front()->ButtonWrapper()->button->Select();
}

void ControlMappingContainer::LinkControlEntries(bool withRebinding) {
    for (std::size_t row = 0; row < controlEntries.size(); ++row) {
        std::vector<Ref<BasicButtonWrapper>> buttons = ButtonsOf(row, withRebinding);
        const bool isLast = row + 1 == controlEntries.size();
        // Below the last row every column leads to the same button. Each LinkDown overwrites that
        // button's link up, so with three columns it ends at the third.
        const auto below = isLast ? std::vector(buttons.size(), resetAllButton) : ButtonsOf(row + 1, withRebinding);
        for (std::size_t column = 0; column < buttons.size(); ++column) {
            if (column > 0) LinkRight(buttons[column - 1], buttons[column]);
            // Reads the lower row by this row's column, so both need equally many buttons. They
            // have them because the rows share a prefab and hide their columns by the same test.
            LinkDown(buttons[column], below[column]);
        }
    }
}

// Without keyboard and mouse their cells are hidden.
std::vector<Ref<BasicButtonWrapper>> ControlMappingContainer::ButtonsOf(std::size_t row, bool withReset) const {
    std::vector<Ref<BasicButtonWrapper>> buttons;
    for (const auto& cell : controlEntries[row]->controlBindingEntryUIs) {
        if (cell->object->IsActiveSelf()) buttons.push_back(cell->ButtonWrapper());
    }
    // Needs one reset button for each row, in the same order. Without rebinding the list is empty,
    // so withReset must be false then.
    if (withReset) buttons.push_back(resetEntries[row]->ButtonWrapper());
    return buttons;
}

// The three buttons below stand side by side; the title lacks one of them.
void ControlMappingContainer::LinkFooter() {
    Ref<BasicButtonWrapper> last;
    for (const auto& button : {resetAllSettingsButton, saveAndQuitButton, resumeButton}) {
        // A missing button leaves last as it was, so its neighbours are joined across the gap:
        // without saveAndQuitButton, resetAllSettingsButton links straight to resumeButton.
        if (!button->IsActiveAndEnabled()) continue;
        Link(button, &SelectionLinks::up, resetAllButton);
        if (last) LinkRight(last, button);
        last = button;
    }
    Link(resetAllButton, &SelectionLinks::down, resumeButton);
}

void ControlMappingContainer::UpdateFooter() {
    const bool isListening = Controls().IsListening();
    if (idleFooter) idleFooter->SetActive(!isListening);
    if (listeningFooter) listeningFooter->SetActive(isListening);
}

void ControlMappingContainer::UpdateMouseAndKeyboardHeaders() {
    for (const auto& header : mouseAndKeyboardHeaders) header->SetActive(HasKeyboardOrMouse());
}

void ControlMappingContainer::RefreshEntries() {
    for (const auto& entry : controlEntries) entry->Refresh();
}

void ControlMappingContainer::OnEntrySelected(Ref<ControlBindingEntryUI> entry) {
    UpdateLastHoveredBindingEntry(entry);
    // An empty entry means that a cell was left. The unbind prompt goes, but the scroll position
    // and the focus stay where they were.
    if (entry) OnSomethingSelected(*entry->ButtonWrapper());
}

void ControlMappingContainer::OnResetEntrySelected(Ref<ResetControlEntryUI> entry) {
    // A reset button offers nothing to unbind, so the prompt of the cell before it is dropped.
    UpdateLastHoveredBindingEntry({});
    OnSomethingSelected(*entry->ButtonWrapper());
}

void ControlMappingContainer::OnSomethingSelected(const BasicButtonWrapper& wrapper) {
    scrollview->OnEntrySelected(wrapper.button->transform);
    controllerFocusGrabber->SetSelectable(wrapper.button);
}

void ControlMappingContainer::UpdateLastHoveredBindingEntry(Ref<ControlBindingEntryUI> entry) {
    lastHoveredBindingEntry = entry;
    // A cell can be selected before OnFirstFrame has made the action. It is remembered all the
    // same, and OnFirstFrame passes it in again to register the prompt.
    if (!unbindAction) return;
    // Removing first keeps the prompt from being registered twice when one unbindable cell follows
    // another.
    Input().RemoveActionListener({unbindAction}, ActionLayer::SYSTEM);
    if (entry && entry->Unbindable) Input().AddActionListener({unbindAction}, ActionLayer::SYSTEM);
}

void ControlMappingContainer::OnEntrySubmitted(Ref<ControlBindingEntryUI> entry) {
    const auto action = entry->PlayerAction;
    CustomDebug::EditorLog("[ControlMappingContainer] OnEntrySubmitted(" + action->name + ")");
    // Submitting again while the action already waits for input changes nothing.
    if (!entry->Rebindable || action->IsListening()) return;
    ApplicationEvents::Instance->TriggerPlayerActionBindingRequested(action.Get());
    action->ListenForBinding();
    // Has to follow ListenForBinding, because the footer is chosen by whether an action is
    // listening.
    UpdateFooter();
}

void ControlMappingContainer::StopListening() {
    // The page keeps no record of which action is listening, so it tells all of them to stop.
    for (const auto& entry : controlEntries) {
        if (entry) entry->PlayerAction->StopListening();
    }
}

// No key is taken or taken away behind a question.
void ControlMappingContainer::OnDialogToggled(bool isShowing) {
    if (!isShowing) return;
    StopListening();
    UpdateLastHoveredBindingEntry({});
}

void ControlMappingContainer::OnPlayerActionBindingChanged(Ref<InputAction> action) {
    for (const auto& entry : controlEntries) {
        // Rows are matched by the action object itself, not by its name.
        if (entry->PlayerAction.Get() == action.Get()) entry->Refresh();
    }
}

void ControlMappingContainer::OnPlayerActionBindingEnded() {
    UpdateFooter();
    if (!Devices::Touches().empty()) StartRoutine(LetGo());
}

// The finger that leaves a key as it is presses no button.
Routine ControlMappingContainer::LetGo() {
    co_await EndOfFrame();
    EventSystem::Reset();
}

void ControlMappingContainer::OnUnbindPressComplete() {
    if (!lastHoveredBindingEntry) return;
    const auto action = lastHoveredBindingEntry->PlayerAction;
    // Picks the binding for the hovered cell's kind of device; the action keeps those for other
    // devices.
    const Binding* binding = Input().GetBindingForAction(*action, lastHoveredBindingEntry->bindingSourceType, false);
    // The cell may be empty already, and then no change is announced or stored.
    if (!binding) return;
    action->RemoveBinding(*binding);
    // Hands over the action and not the cell, since another cell may be hovered by the end of the
    // frame.
    StartRoutine(DelayedRefreshBinding(action));
}

// Its row, prompts and the player's record follow.
Routine ControlMappingContainer::DelayedRefreshBinding(Shared<InputAction> action) {
    co_await EndOfFrame();
    // The first event comes back to OnPlayerActionBindingChanged and refreshes the row, the second
    // to OnSettingChanged, which stores the bindings.
    ApplicationEvents::Instance->TriggerPlayerActionBindingChanged(action.Get());
    ApplicationEvents::Instance->TriggerSettingChanged(SettingType::CONTROL_BINDINGS);
}

void ControlMappingContainer::OnResetEntrySubmitted(Ref<ResetControlEntryUI> entry) {
    if (entry->Rebindable) Input().ResetBinding(entry->PlayerAction);
    ApplicationEvents::Instance->TriggerSettingChanged(SettingType::CONTROL_BINDINGS);
}

void ControlMappingContainer::OnResetAllClicked() {
    Input().ResetAllBindings(true);
    // Any row may have changed. The rows themselves stay, so their links needn't be made again.
    RefreshEntries();
}

// At once, for the player may leave the game from here.
void ControlMappingContainer::OnSettingChanged(SettingType setting) {
    if (setting != SettingType::CONTROL_BINDINGS) return;
    Settings().controlBindings = Controls().SaveBindings();
}

void ControlMappingContainer::OnInputChanged() {
    if (Input().CurrentDeviceStyle() == DeviceStyle::TOUCH) return;
    // The order matters: refreshing shows or hides the keyboard and mouse cells, and linking then
    // takes only the visible ones. The other way round, links could lead to cells that are about
    // to vanish.
    RefreshEntries();
    LinkControlEntries(allowRebinding);
    UpdateMouseAndKeyboardHeaders();
}

void ControlMappingContainer::Describe(TypeBuilder<ControlMappingContainer>& type) {
    using Page = ControlMappingContainer;
    type.Base<Component>();
    // The rows, the unbind action and the rebinding flag are left out, as the page sets them
    // itself while running.
    type.Fields<&Page::controllerFocusGrabber, &Page::controlEntryPrefab, &Page::itemEntryContainer, &Page::scrollview,
                &Page::idleFooter, &Page::listeningFooter, &Page::resetAllSettingsButton, &Page::resetAllButton,
                &Page::resumeButton, &Page::saveAndQuitButton, &Page::mouseAndKeyboardHeaders>();
}

} // namespace murkwell
