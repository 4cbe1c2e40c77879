#pragma once

#include "core/prelude.h"
#include "engine/async/routine.h"
#include "engine/events/event.h"
#include "engine/localisation/localised_string.h"
#include "engine/objects/component.h"

namespace murkwell {

class BasicButtonWrapper;
struct DialogButtonOptions;

// Ends the program.
class QuitGameButton final : public Component {
public:
    static void Describe(TypeBuilder<QuitGameButton>& type);

private:
    void OnFirstFrame() override;
    void OnClick();

    Ref<BasicButtonWrapper> button;
};

// The same for any control that content wires to it.
class GameQuitter final : public Component {
public:
    void QuitGame();

    static void Describe(TypeBuilder<GameQuitter>& type);
};

// Leads from the game's settings back to the title, once the player has agreed. At a dock the game is saved first.
class QuitToMenuButton final : public Component {
public:
    void OnClick();

    static void Describe(TypeBuilder<QuitToMenuButton>& type);

private:
    void OnEnabled() override;
    void OnConfirmationResult(const DialogButtonOptions& answer);
    void Leave();
    void Stay();
    Routine TellOfFailure();

    LocalisedString quitString;
    LocalisedString saveAndQuitString;
    Ref<BasicButtonWrapper> basicButtonWrapper;
    Event<> OnPopupShown;
    Event<> OnPopupDismissed;
    bool willSave = false;
};

} // namespace murkwell
