/*
 * Ends the program, or leads from the game back to the title after a question. QuitToMenuButton
 * decides when it is enabled whether leaving will save, and its label, its question and Leave all
 * follow that one decision. The answer arrives in OnConfirmationResult, which goes on to Leave or
 * Stay. If the save fails the player is told and remains in the game.
 */
#include "start/quit_buttons.h"

#include "boat/player.h"
#include "core/application_events.h"
#include "core/game_manager.h"
#include "core/time_helper.h"
#include "engine/async/background.h"
#include "engine/canvas/event_system.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/services/application.h"
#include "saves/save_data.h"
#include "saves/save_manager.h"
#include "start/scene_loader.h"
#include "ui/basic_button_wrapper.h"
#include "ui/dialog_manager.h"

namespace murkwell {

void QuitGameButton::OnFirstFrame() { button->OnClick.Add(this, &QuitGameButton::OnClick); }

void QuitGameButton::OnClick() {
    // Taken off first, so a second click before the program has ended doesn't ask to quit again.
    button->OnClick.Remove(this, &QuitGameButton::OnClick);
    Application::Quit();
}

void QuitGameButton::Describe(TypeBuilder<QuitGameButton>& type) {
    type.Base<Component>();
    type.Fields<&QuitGameButton::button>();
}

void GameQuitter::QuitGame() { Application::Quit(); }

void GameQuitter::Describe(TypeBuilder<GameQuitter>& type) {
    type.Base<Component>();
    type.Method<&GameQuitter::QuitGame>("QuitGame");
}

void QuitToMenuButton::OnEnabled() {
    // Settled once per enabling, so what the player reads on the button is what Leave does. A
    // missing player counts as not docked.
    willSave = Game().Player && Game().Player->IsDocked && !Record().ForbidSave;
    basicButtonWrapper->localizedString->SetReference(willSave ? saveAndQuitString : quitString);
}

void QuitToMenuButton::OnClick() {
    OnPopupShown.Raise();
    ApplicationEvents::Instance->TriggerSettingsConfirmationToggled(true);
    const auto lastSaved = Record().lastSavedTime;
    // A lastSavedTime of 0 stands for no save yet and picks its own wording. This text is only
    // used when leaving won't save; otherwise the question below replaces it.
    const std::string loss = lastSaved == 0 ? "popup.confirm-quit-never-saved" : "popup.confirm-quit";
    const DialogOptions question{.text = willSave ? "popup.confirm-save-and-quit" : loss,
                                 .textArguments = {TimeHelper::FormattedTimeString(lastSaved)},
                                 .buttonOptions = CancelOrConfirm(false)};
    // While this is false GamePauseListener closes the settings neither for a press nor for the
    // player's death, so the question keeps its background.
    Game().CanUnpause = false;
    Game().DialogManager->ShowDialog(question, {this, &QuitToMenuButton::OnConfirmationResult});
}

void QuitToMenuButton::OnConfirmationResult(const DialogButtonOptions& answer) {
    // Restored for both answers, since after Stay the player must be able to close the settings
    // again.
    Game().CanUnpause = true;
    answer.id == confirmButton ? Leave() : Stay();
}

void QuitToMenuButton::Stay() {
    OnPopupDismissed.Raise();
    ApplicationEvents::Instance->TriggerSettingsConfirmationToggled(false);
    // The dialog had the selection, so it comes back to this button for players without a pointer.
    EventSystem::Select(object);
}

void QuitToMenuButton::Leave() {
    GameManager& game = Game();
    if (!willSave) return game.Loader->LoadTitleFromGame();
    game.Save();
    Background::Finish(); // before the player can do something else
    // Read only after the background work has finished, because before that the outcome of the
    // save isn't settled.
    if (!game.SaveManager->hasSaveFailed) return game.Loader->LoadTitleFromGame();
    StartRoutine(TellOfFailure());
}

Routine QuitToMenuButton::TellOfFailure() {
    co_await NextFrame(); // the question has still to take its answer
    Game().DialogManager->DismissDialogs();
    // The note has a single button, and it leads to Stay, so a failed save doesn't cost the player
    // the running game.
    const DialogOptions note{.text = "popup.save-failed", .buttonOptions = {{"prompt.confirm", 0, true, true}}};
    Game().DialogManager->ShowDialog(note, {this, &QuitToMenuButton::Stay});
}

void QuitToMenuButton::Describe(TypeBuilder<QuitToMenuButton>& type) {
    type.Base<Component>();
    type.Fields<&QuitToMenuButton::quitString, &QuitToMenuButton::saveAndQuitString,
                &QuitToMenuButton::basicButtonWrapper, &QuitToMenuButton::OnPopupShown,
                &QuitToMenuButton::OnPopupDismissed>();
    type.Method<&QuitToMenuButton::OnClick>("OnClick");
}

} // namespace murkwell
