#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class MurkwellPlayerActionPress;

// Turns the controls for pause and return into opened and closed settings. There is one in the title and one in the
// game.
class PauseListener : public Component {
public:
    virtual void OnPausePressComplete();
    virtual void OnUnpausePressComplete();
    virtual void OnSettingsToggled(bool /*open*/) {} // the settings have come up, or are gone
    virtual void CanShowUnpauseAction(bool canShow);

    static void Describe(TypeBuilder<PauseListener>& type);

protected:
    void OnCreated() override;
    void OnEnabled() override;

    void Offer(const Shared<MurkwellPlayerActionPress>& action);
    void Withdraw(const Shared<MurkwellPlayerActionPress>& action);
    void ObeyPresses();
    void OnDialogToggled(bool isShowing);

    Shared<MurkwellPlayerActionPress> pauseAction;
    Shared<MurkwellPlayerActionPress> unpauseAction;
    bool showingSettings = false;
    bool isAsking = false; // a dialog, which hears the same keys
    bool isLocked = false; // while the credits show

private:
    void OnSettingsConfirmationWindowToggled(bool open) { CanShowUnpauseAction(!open); }
    void OnCreditsToggled(bool showing) { isLocked = showing; }
};

class MenuPauseListener final : public PauseListener {
public:
    static constexpr int order = -1; // it hears of a question that the title begins with

    void OnPausePressComplete() override;
    void OnUnpausePressComplete() override;
    void OnSettingsToggled(bool open) override;

    static void Describe(TypeBuilder<MenuPauseListener>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    bool IsDeaf() const;

    Ref<SceneObject> confirmationPopup;
    Ref<SceneObject> selectedBefore; // the question
};

class GamePauseListener final : public PauseListener {
public:
    void OnPausePressComplete() override;
    void OnUnpausePressComplete() override;
    void OnSettingsToggled(bool open) override;
    void CanShowUnpauseAction(bool canShow) override;

    static void Describe(TypeBuilder<GamePauseListener>& type);

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnGameEnded();
    void OnPlayerDeath();
    void CloseSettings();
};

} // namespace murkwell
