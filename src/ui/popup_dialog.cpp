/*
 * Shows a dialog that takes over input, and reports the chosen button to a callback. Show stores
 * the pause flag and action layer, listens for back and builds the buttons; a button, a back
 * action or the dismisser then leads to OnButtonPressComplete, which accepts one answer. Hide
 * gives pausing back and calls Dismiss, which destroys the object, so an instance isn't shown
 * again after that.
 */
#include "ui/popup_dialog.h"

#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/canvas/event_system.h"
#include "engine/console/log.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "texts/language_manager.h"
#include "ui/back_action.h"
#include "ui/basic_button.h"
#include "ui/basic_button_wrapper.h"
#include "ui/dialog_manager.h"
#include "ui/interface_sound.h"

namespace murkwell {

void PopupDialog::OnCreated() {
    if (popupDismisser) popupDismisser->onClick.Add(this, &PopupDialog::OnDismisserClicked);
}

void PopupDialog::Show(const DialogOptions& options, DialogAnswer answered) {
    auto& game = Game();
    // Both values have to be read before the lines below overwrite them. CanUnpause isn't stored,
    // and Hide always sets it to true.
    cachedCanPause = game.CanPause;
    cachedActionLayer = game.Input->GetActiveActionLayer();
    game.CanPause = game.CanUnpause = false;
    game.Input->SetActiveActionLayer(ActionLayer::SYSTEM);
    ApplicationEvents::Instance->TriggerDialogToggled(true);
    if (options.showScrim) scrimTransitionEffect->Show();
    dialogOptions = options;
    callback = answered;
    // This comes before the back listeners and the dismisser, since both depend on backOption.
    FindBackOption();
    if (backOption) ListenForBack();
    // A click beside the dialog must have one clear meaning: the back option or the only button.
    // With two buttons and no back option the dismisser is off.
    if (popupDismisser) popupDismisser->object->SetActive(backOption || options.buttonOptions.size() == 1);
    for (const auto& button : options.buttonOptions) AddButton(button);
    LinkButtons();
    localizedString->SetReference({LanguageManager::STRING_TABLE, options.text, options.textArguments});
    StartRoutine(SelectButton());
}

void PopupDialog::Hide() {
    Game().CanUnpause = true;
    Game().CanPause = cachedCanPause;
    Dismiss();
}

// Called without Hide, this leaves the pause flags as Show set them. Neither of the two restores
// the action layer; OnButtonPressComplete does that.
void PopupDialog::Dismiss() {
    ApplicationEvents::Instance->TriggerDialogToggled(false);
    StopListeningForBack();
    Destroy(object);
}

void PopupDialog::FindBackOption() {
    const auto& options = dialogOptions.buttonOptions;
    for (std::size_t index = 0; index < options.size(); ++index) {
        // There is no break, so the last option marked as back wins.
        if (options[index].isBackOption) backOption = index;
    }
}

void PopupDialog::ListenForBack() {
    const auto& input = Game().Input;
    closeAction = MakeBackAction(input->Controls->Back);
    closeAction->showInControlArea = true;
    closeActionSecondary = MakeBackAction(input->Controls->BackSecondary);
    closeAction->OnPressComplete.Add(this, &PopupDialog::OnCloseActionPressed);
    closeActionSecondary->OnPressComplete.Add(this, &PopupDialog::OnCloseActionPressed);
    input->AddActionListener({closeAction, closeActionSecondary}, ActionLayer::SYSTEM);
}

void PopupDialog::StopListeningForBack() {
    Input().RemoveActionListener({closeAction, closeActionSecondary}, ActionLayer::SYSTEM);
}

void PopupDialog::AddButton(const DialogButtonOptions& options) {
    const auto button = Instantiate(buttonTemplate, buttonContainer);
    if (const auto plain = button->Get<BasicButton>()) plain->_preventSelectedStateForTouchInput = true;
    const auto wrapper = button->Get<BasicButtonWrapper>();
    if (!wrapper) return;
    wrapper->localizedString->SetReference(LanguageManager::STRING_TABLE, options.buttonString);
    // All buttons come from one template, so either each has a wrapper or none has, and this index
    // is also the option's place in buttonOptions.
    const std::size_t index = buttons.size();
    wrapper->button->isFirstChoice = index == 0;
    wrapper->OnClick.Add(this, [this, index] { OnButtonPressComplete(index); });
    buttons.push_back(wrapper);
}

// The ends keep the neighbours that the template has.
void PopupDialog::LinkButtons() {
    for (std::size_t index = 0; index < buttons.size(); ++index) {
        SelectionLinks links = buttons[index]->Navigation();
        links.mode = SelectionLinks::EXPLICIT;
        // Neighbours are linked in order, which needs the full list: of three buttons, the middle
        // one gets both links and the first only a right one.
        if (index > 0) links.left = buttons[index - 1]->button;
        if (index + 1 < buttons.size()) links.right = buttons[index + 1]->button;
        buttons[index]->SetNavigation(links);
    }
}

Routine PopupDialog::SelectButton() {
    EventSystem::Select({});
    // With keyboard and mouse no button starts out selected.
    if (buttons.empty() || Input().IsUsingKeyboardMouse()) co_return;
    co_await EndOfFrame();
    buttons.front()->button->Select();
}

// The answer may come once.
void PopupDialog::OnButtonPressComplete(std::size_t index) {
    if (std::exchange(isAnswered, true)) return;
    StopListeningForBack();
    // A copy stays valid even if the callback changes dialogOptions.
    const DialogButtonOptions chosen = dialogOptions.buttonOptions.at(index);
    // The layer is restored before the callback, because a dialog opened in there stores the
    // active layer and sets its own. Restoring afterwards would take input away from that dialog.
    if (chosen.hideOnButtonPress) Input().SetActiveActionLayer(cachedActionLayer);
    try {
        callback(chosen);
    } catch (...) {
        Log::Caught("[PopupDialog] OnButtonPressComplete()");
        // After a failed callback the dialog closes even if the option says to stay open, so the
        // player isn't stuck in it.
        Input().SetActiveActionLayer(cachedActionLayer);
        return Hide();
    }
    if (chosen.hideOnButtonPress) Hide();
}

void PopupDialog::OnCloseActionPressed() {
    // Of several stacked dialogs only the top one answers. Reading backOption is valid here, as
    // the listeners exist only with one and OnDismisserClicked checks for it.
    if (DialogManager::IsOnTop(*object)) OnButtonPressComplete(*backOption);
}

void PopupDialog::OnDismisserClicked() {
    if (backOption) {
        // Show creates closeAction whenever backOption is set, so it exists in this branch.
        PlayInterfaceSound(closeAction->SubmitAudioClip);
        OnCloseActionPressed();
    } else if (dialogOptions.buttonOptions.size() == 1) {
        OnButtonPressComplete(0);
    }
}

void PopupDialog::Describe(TypeBuilder<PopupDialog>& type) {
    type.Base<Component>();
    type.Fields<&PopupDialog::localizedString, &PopupDialog::buttonTemplate, &PopupDialog::buttonContainer,
                &PopupDialog::scrimTransitionEffect, &PopupDialog::popupDismisser>();
}

} // namespace murkwell
