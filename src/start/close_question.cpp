/*
 * Handles the request to close the window: it quits, or saves first, or puts a question to the
 * player and pauses the game. The answer either quits or restores the state noted in Ask.
 */
#include "start/close_question.h"

#include "core/game_manager.h"
#include "core/time_helper.h"
#include "engine/async/background.h"
#include "engine/audio/audio.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/services/application.h"
#include "saves/save_data.h"
#include "saves/save_manager.h"
#include "ui/dialog_manager.h"

namespace murkwell {

void CloseQuestion::OnEnabled() { Listen(Application::closing, &CloseQuestion::OnClosing); }

void CloseQuestion::OnClosing() {
    GameManager& game = Game();
    if (isAsking || !game.IsPlaying) return Application::PauseAndQuit();
    if (!game.SaveManager->CanSaveNow()) return Ask("popup.confirm-quit");
    game.Save();
    // The background work has to be finished before hasSaveFailed is read, or the result of this
    // save might not be known yet.
    Background::Finish();
    game.SaveManager->hasSaveFailed ? Ask("popup.confirm-quit-unsaved") : Application::Quit();
}

void CloseQuestion::Ask(const std::string& text) {
    GameManager& game = Game();
    isAsking = true;
    const auto lastSaved = Record().lastSavedTime;
    // A game that was never saved gets its own text, whichever one the caller asked for, as there
    // is no time to name.
    const DialogOptions question{.text = lastSaved == 0 ? "popup.confirm-quit-never-saved" : text,
                                 .textArguments = {TimeHelper::FormattedTimeString(lastSaved)},
                                 .buttonOptions = CancelOrConfirm(false)};
    game.DialogManager->ShowDialog(question, {this, &CloseQuestion::OnAnswered}); // ends the wheel's slow motion
    // Noted after the dialog has ended the slow motion and before PauseLite, so that Stay brings
    // back neither the slowed time nor this pause.
    interrupted = {engine::Time::scale, Audio::isListenerPaused, game.IsPaused};
    game.PauseLite();
}

void CloseQuestion::OnAnswered(const DialogButtonOptions& answer) {
    answer.id == confirmButton ? Application::PauseAndQuit() : Stay();
}

void CloseQuestion::Stay() {
    // From here on, closing the window tries to save again instead of quitting at once.
    isAsking = false;
    engine::Time::scale = interrupted.timeScale;
    Audio::isListenerPaused = interrupted.isSilent;
    Game().IsPaused = interrupted.isPaused;
}

void CloseQuestion::Describe(TypeBuilder<CloseQuestion>& type) { type.Base<Component>(); }

} // namespace murkwell
