/*
 * Opens the settings from within the game and closes them again. A pause press must pass several
 * checks before it pauses the game, announces the settings and withdraws its own action. An
 * unpause press goes back through CloseSettings, which the player's death uses as well. The
 * unpause action is not offered by the press but by OnSettingsToggled, which swaps the offer to
 * match what is open.
 */
#include "core/application_events.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_player_action.h"
#include "start/pause_listener.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

// The dock's own screen doesn't keep the player from the settings.
bool IsWindowInTheWay() {
    const auto& showing = Screens().showingWindowTypes;
    // An empty list gives false, and so does DOCK alone. DOCK with a second window gives true, as
    // does any other single window.
    return !showing.empty() && (showing.size() > 1 || showing.front() != UIWindowType::DOCK);
}

} // namespace

void GamePauseListener::OnEnabled() {
    PauseListener::OnEnabled();
    Listen(Game().OnGameEnded, &GamePauseListener::OnGameEnded);
    Listen(Events().OnPlayerDeath, &GamePauseListener::OnPlayerDeath);
    // Press handlers are attached only when this event comes, so the pause action offered on the
    // first frame has no effect before it.
    Listen(ApplicationEvents::Instance->OnGameStartable, &GamePauseListener::ObeyPresses);
    Listen(ApplicationEvents::Instance->OnDialogToggled, &GamePauseListener::OnDialogToggled);
}

void GamePauseListener::OnFirstFrame() { Offer(pauseAction); }

void GamePauseListener::OnGameEnded() {
    Withdraw(pauseAction);
    Withdraw(unpauseAction);
}

void GamePauseListener::OnSettingsToggled(bool open) {
    showingSettings = open;
    Offer(open ? unpauseAction : pauseAction);
}

// An input of the settings may let go of the controls after they have closed.
void GamePauseListener::CanShowUnpauseAction(bool canShow) {
    // If the game is no longer paused, the base gets false and withdraws the action instead of
    // offering it.
    PauseListener::CanShowUnpauseAction(canShow && Game().IsPaused);
}

void GamePauseListener::OnPausePressComplete() {
    GameManager& game = Game();
    if (isLocked || game.IsPaused || !game.CanPause) return;
    // A window that changed in this frame blocks the press, so the press that closed it doesn't
    // also pause.
    if (game.UI->showingWindowTypesChangedThisFrame || IsWindowInTheWay()) return;
    game.PauseAndShowSettings();
    ApplicationEvents::Instance->TriggerToggleSettings(true);
    Withdraw(pauseAction);
}

void GamePauseListener::OnUnpausePressComplete() {
    GameManager& game = Game();
    if (isLocked || !game.IsPaused || !game.CanUnpause || game.UI->showingWindowTypesChangedThisFrame) return;
    CloseSettings();
}

void GamePauseListener::CloseSettings() {
    Withdraw(unpauseAction);
    Game().UnpauseAndDismissSettings();
    ApplicationEvents::Instance->TriggerToggleSettings(false);
}

// They may have been asked for in the same frame.
void GamePauseListener::OnPlayerDeath() {
    // CanUnpause is false while the question about quitting is open, and then the settings stay.
    if (Game().IsPaused && Game().CanUnpause) CloseSettings();
}

void GamePauseListener::Describe(TypeBuilder<GamePauseListener>& type) { type.Base<PauseListener>(); }

} // namespace murkwell
