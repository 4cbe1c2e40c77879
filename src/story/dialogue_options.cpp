/*
 * Options become buttons that can't be clicked for a short while, and a click, or the back button
 * where an option allows it, sends the chosen index to the callback that RunOptions was given.
 * While options are open the continue action is off, and choosing one turns it on again.
 * ClearOptions undoes everything that RunOptions registers with the input, so it runs both before
 * new options and after old ones.
 */
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/canvas/event_system.h"
#include "input/murkwell_input_manager.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/murkwell_dialogue_view.h"
#include "story/text_option_button.h"
#include "ui/basic_button_wrapper.h"

// The dialogue view's presses, and the answers that the player can give.
namespace murkwell {
namespace {

constexpr double secondsBeforeClicks = 0.75; // so that a press for the line before chooses nothing

Shared<MurkwellPlayerActionPress> MakePress(const char* prompt, const Shared<InputAction>& control, int priority) {
    auto press = MakeShared<MurkwellPlayerActionPress>(prompt, control);
    press->priority = priority;
    return press;
}

} // namespace

void MurkwellDialogueView::MakeActions() {
    const MurkwellControlBindings& controls = *Input().Controls;
    continueLineAction = MakePress("prompt.continue", controls.Confirm, 0);
    continueLineAction->showInControlArea = true;
    continueLineAction->OnPressComplete.Add(this, &MurkwellDialogueView::OnContinuePressed);
    exitLineAction = MakePress("prompt.back", controls.Back, 1);
    exitLineAction->showInControlArea = true;
    // A second control for the same exit. It isn't put in the control area, so the prompt appears
    // there once.
    exitLineActionSecondary = MakePress("prompt.back", controls.BackSecondary, 1);
    for (const auto& press : {exitLineAction, exitLineActionSecondary}) {
        press->SubmitAudioClip = Game().DefaultSubmitAudio();
        press->OnPressComplete.Add(this, &MurkwellDialogueView::OnExitPressed);
    }
}

void MurkwellDialogueView::RunOptions(const std::vector<DialogueOption>& options, std::function<void(int)> chosen) {
    ClearOptions();
    if (needsEnabling) FadeIn();
    for (std::size_t index = 0; index < options.size(); ++index) {
        // The index is the place in the full list, not among the shown buttons. If the second of
        // three options is hidden, the buttons carry the indices 0 and 2 but the numbers 1 and 2.
        if (options[index].isAvailable || Runner().ShouldShowUnavailableOptions)
            AddOptionButton(options[index], static_cast<int>(index));
    }
    onOptionSelected = std::move(chosen);
    optionsContainer->SetActive(true);
    // Otherwise a confirming press could also continue the line while the player is choosing.
    DeactivateContinueAction();
    Events().TriggerDialogueOptionsToggled(true);
    optionsRoutine = StartRoutine(LetOptionsBeChosen());
    if (std::ranges::any_of(allButtons, [](const auto& button) { return button->HasQuickExit; }))
        Input().AddActionListener({exitLineAction, exitLineActionSecondary}, ActionLayer::DIALOGUE);
    Input().OnInputChanged.Add(this, &MurkwellDialogueView::OnInputChanged);
}

void MurkwellDialogueView::AddOptionButton(const DialogueOption& option, int index) {
    const auto button = Instantiate<TextOptionButton>(optionButtonPrefab, optionsContainer);
    button->Init(option, index, static_cast<int>(allButtons.size()) + 1,
                 [this](int chosen) { OnOptionClicked(chosen); });
    allButtons.push_back(button);
    // Remembers the first option that can really be chosen, for controllers to start on. It stays
    // null if there is none.
    if (!firstValidOptionButton && option.isAvailable) firstValidOptionButton = button->BasicButtonWrapper;
}

void MurkwellDialogueView::ClearOptions() {
    // Stopped first, because the routine would otherwise go on to use buttons that are destroyed
    // below.
    optionsRoutine.Stop();
    for (const auto& button : optionsContainer->Children()) Destroy(button);
    Input().RemoveActionListener({exitLineAction, exitLineActionSecondary}, ActionLayer::DIALOGUE);
    Input().OnInputChanged.Remove(this, &MurkwellDialogueView::OnInputChanged);
    allButtons.clear();
    firstValidOptionButton = nullptr;
}

Routine MurkwellDialogueView::LetOptionsBeChosen() {
    // A controller needs a selected button to move from, while a pointer doesn't. The selection
    // waits for the end of the frame in which the buttons may just have been made.
    if (firstValidOptionButton && Input().IsUsingController()) {
        co_await EndOfFrame();
        EventSystem::Select(firstValidOptionButton->button->object);
        firstValidOptionButton->ManualOnSelect();
    }
    co_await RealSeconds(secondsBeforeClicks);
    for (const auto& button : allButtons) button->BasicButtonWrapper->SetCanBeClicked(true);
}

void MurkwellDialogueView::OnInputChanged() {
    // With something selected the player can already go on. Otherwise the routine starts over,
    // which gives a controller its first button and also begins the 0.75 seconds anew.
    if (EventSystem::Selected()) return;
    optionsRoutine.Stop();
    optionsRoutine = StartRoutine(LetOptionsBeChosen());
}

// They are also there when a talk was stopped before the player has answered.
void MurkwellDialogueView::CloseOptions() {
    // An inactive container means that the options are already closed, so the event isn't sent a
    // second time.
    if (!optionsContainer->IsActiveSelf()) return;
    optionsContainer->SetActive(false);
    Events().TriggerDialogueOptionsToggled(false);
    ClearOptions();
}

void MurkwellDialogueView::OnOptionClicked(int index) {
    // Closing and turning the continue action on come before the callback, because the callback
    // may show the next options at once. In the other order these lines would close those and turn
    // on what RunOptions had just turned off.
    CloseOptions();
    ActivateContinueAction();
    if (onOptionSelected) onOptionSelected(index);
}

void MurkwellDialogueView::OnExitPressed() {
    const auto exit = std::ranges::find_if(allButtons, [](const auto& button) { return button->HasQuickExit; });
    // The reference is copied before the selection, because choosing an option clears allButtons
    // and would leave the iterator pointing at nothing. With several quick exits the first one is
    // taken.
    if (exit != allButtons.end()) Ref<TextOptionButton>(*exit)->DoSelect();
}

void MurkwellDialogueView::ActivateContinueAction() {
    // The flag makes repeated calls harmless: the listener is added only when it changes from
    // false to true, and removed only on the way back.
    if (std::exchange(isContinueActionActive, true)) return;
    Input().AddActionListener({continueLineAction}, ActionLayer::DIALOGUE);
}
void MurkwellDialogueView::DeactivateContinueAction() {
    if (!std::exchange(isContinueActionActive, false)) return;
    Input().RemoveActionListener({continueLineAction}, ActionLayer::DIALOGUE);
}

} // namespace murkwell
