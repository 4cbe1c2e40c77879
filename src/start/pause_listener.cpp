/*
 * Makes the pause and unpause actions and keeps the state that the title's and the game's
 * listeners share. Actions are offered and withdrawn on the SYSTEM layer, apart from whether
 * anyone reacts to them: that begins with ObeyPresses, which each subclass runs at its own moment.
 * Events about credits, dialogs and confirmation windows then lock the listener or take the
 * unpause action away for a while.
 */
#include "start/pause_listener.h"

#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/audio/audio_clip.h"
#include "engine/objects/scene.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"

namespace murkwell {

void PauseListener::OnCreated() {
    GameManager& game = Game();
    // A listener created later takes the place of the earlier one here.
    game.PauseListener = this;
    const auto& controls = *game.Input->Controls;
    pauseAction = MakeShared<MurkwellPlayerActionPress>("prompt.pause", controls.Pause);
    const bool isInTitle = bool(Scenes::Find("title"));
    unpauseAction =
        MakeShared<MurkwellPlayerActionPress>(isInTitle ? "prompt.back" : "prompt.resume", controls.Unpause);
    unpauseAction->showInControlArea = true;
    // This press has to count while the game is paused, since it is the one that ends the pause.
    unpauseAction->evaluateWhenPaused = true;
    unpauseAction->SubmitAudioClip = game.DefaultSubmitAudio();
    ApplicationEvents::Instance->OnCreditsToggled.Add(this, &PauseListener::OnCreditsToggled);
}

void PauseListener::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnSettingsConfirmationWindowToggled,
           &PauseListener::OnSettingsConfirmationWindowToggled);
}

void PauseListener::Offer(const Shared<MurkwellPlayerActionPress>& action) {
    Input().AddActionListener({action}, ActionLayer::SYSTEM);
}

void PauseListener::Withdraw(const Shared<MurkwellPlayerActionPress>& action) {
    Input().RemoveActionListener({action}, ActionLayer::SYSTEM);
}

void PauseListener::ObeyPresses() {
    // Both handlers are virtual, so a press reaches the subclass's override although the base is
    // named here.
    pauseAction->OnPressComplete.Add(this, &PauseListener::OnPausePressComplete);
    unpauseAction->OnPressComplete.Add(this, &PauseListener::OnUnpausePressComplete);
}

void PauseListener::OnPausePressComplete() { Withdraw(pauseAction); }
void PauseListener::OnUnpausePressComplete() { Withdraw(unpauseAction); }

void PauseListener::CanShowUnpauseAction(bool canShow) {
    if (canShow) {
        Offer(unpauseAction);
    } else {
        Withdraw(unpauseAction);
    }
}

void PauseListener::OnDialogToggled(bool isShowing) {
    isAsking = isShowing;
    // Outside the settings a dialog only sets isAsking. Within them the unpause action goes when
    // the dialog comes and returns when it closes, by way of the virtual method, so the game's
    // check for a pause applies too.
    if (showingSettings) CanShowUnpauseAction(!isShowing);
}

void PauseListener::Describe(TypeBuilder<PauseListener>& type) { type.Base<Component>(); }

} // namespace murkwell
